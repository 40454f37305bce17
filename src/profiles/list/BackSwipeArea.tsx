import { StyleSheet, View } from 'react-native';

/** From here a finger goes back to the screen before, and neither presses nor swipes a row. */
export const BACK_SWIPE_WIDTH = 50;

/** Lies over the start of a row and keeps touches from it. The list still scrolls. */
export const BackSwipeArea = () => <View collapsable={false} style={styles.area} />;

const styles = StyleSheet.create({
  area: { position: 'absolute', top: 0, bottom: 0, left: 0, width: BACK_SWIPE_WIDTH },
});
