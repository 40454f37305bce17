import { loadAsync } from 'expo-font';
import { SERIF_BOLD, SERIF_REGULAR } from './Fonts';

/** Brings in the two serif fonts. Nothing waits for it: texts stand in the device's font until then. */
export const loadSerifFonts = () =>
  loadAsync({
    [SERIF_BOLD]: require('../../../assets/fonts/NotoSerifCJK-Bold.otf'),
    [SERIF_REGULAR]: require('../../../assets/fonts/NotoSerifCJK-Regular.otf'),
  });
