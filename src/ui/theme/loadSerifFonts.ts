import { loadAsync } from 'expo-font';
import { SERIF_BOLD, SERIF_REGULAR } from './Fonts';

/** Brings in the two serif fonts. Nothing waits for it: texts stand in the device's font until then. */
export const loadSerifFonts = () =>
  loadAsync({
    [SERIF_BOLD]: require('../../../assets/fonts/NotoSerifSC-Bold.otf'),
    [SERIF_REGULAR]: require('../../../assets/fonts/NotoSerifSC-Regular.otf'),
  });
