import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/useAuth';
import AITab from '@/profiles/list/AITab';

/** Guests, who only a link or a reload brings here, have no tab bar: they need the way back. */
export function ProfilesTab() {
  const { isAuthenticated } = useAuth();
  return (
    <View style={styles.fill}>
      <AITab isTabRoot={isAuthenticated} />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
