import { ScrollView, type ScrollViewProps } from 'react-native';

/** Scrolls a form so that the keyboard never covers the field in use. Browsers do that by themselves. */
export const FieldScroller = (props: ScrollViewProps) => <ScrollView {...props} />;
