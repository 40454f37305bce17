import { StyleSheet, View } from 'react-native';
import AITab from '@/profiles/list/AITab';

export const ProfilesTab = () => (
  <View style={styles.fill}>
    <AITab isTabRoot />
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
