import { ScrollView, type ScrollViewProps } from 'react-native';
import type { Ref } from 'react';

interface NoScrollBarScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollView>;
}

export default function NoScrollBarScrollView(props: NoScrollBarScrollViewProps) {
  return (
    <ScrollView showsHorizontalScrollIndicator={false} showsVerticalScrollIndicator={false} {...props} />
  );
}
