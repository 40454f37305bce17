import { StyleSheet, type ScrollViewProps } from 'react-native';
import NoScrollBarScrollView from '../paging/NoScrollBarScrollView';

/** What a dialog says above its buttons: as high as its content, and scrolling where there is no room for all of it. */
export const DialogBody = ({ style, ...props }: ScrollViewProps) => (
  <NoScrollBarScrollView bounces={false} overScrollMode="never" style={[styles.body, style]} {...props} />
);

const styles = StyleSheet.create({ body: { flexGrow: 0, flexShrink: 1 } });
