import { FlatList, type FlatListProps } from 'react-native';
import type { Ref } from 'react';

interface NoScrollBarFlatListProps<Item> extends FlatListProps<Item> {
  ref?: Ref<FlatList<Item>>;
}

export default function NoScrollBarFlatList<Item>(props: NoScrollBarFlatListProps<Item>) {
  return <FlatList showsHorizontalScrollIndicator={false} showsVerticalScrollIndicator={false} {...props} />;
}
