import { StyleSheet, View } from 'react-native';
import AppModal from '../overlay/AppModal';
import LoadingIndicator from './LoadingIndicator';

/** Holds the whole app while something must not be interrupted. */
export default function FullScreenLoader({ isLoading }: { isLoading: boolean }) {
  return (
    <AppModal
      visible={isLoading}
      variant="fullscreen"
      animationType="fade"
      backdropVisible={false}
      contentStyle={styles.clear}
      onRequestClose={() => {}}
    >
      <View style={styles.center}>
        <LoadingIndicator isLoading size={40} />
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  clear: { flex: 1, backgroundColor: 'transparent' },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
