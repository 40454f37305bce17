import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';

/** In place of the router's own, which shows nothing: the code of a screen takes a while on a slow network. */
export const SuspenseFallback = () => (
  <Animated.View style={[styles.page, late]}>
    <LoadingIndicator isLoading size={40} />
  </Animated.View>
);

const styles = StyleSheet.create({ page: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

/** Mostly the screen is there before. */
const late = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDelay: 500,
  animationDuration: 200,
  animationFillMode: 'both',
} as const;
