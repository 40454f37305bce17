import { useContext } from 'react';
import { StyleSheet, Text } from 'react-native';
import { DialogTitle } from './dialogTitle';

/** Names a window without a visible title for screen readers. */
export function DialogName({ children }: { children: string }) {
  return (
    <Text nativeID={useContext(DialogTitle)} style={styles.unseen}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ unseen: { display: 'none' } });
