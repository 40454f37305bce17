import type { ScrollViewProps } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';

export const FieldScroller = (props: ScrollViewProps) => (
  <KeyboardAwareScrollView bottomOffset={ROOM_BELOW_FIELD} {...props} />
);

const ROOM_BELOW_FIELD = 24;
