import { StyleSheet } from 'react-native';
import { AppImage } from '@/ui/media/AppImage';
import { BACKGROUNDS } from '@/ui/theme/Images';

/** Fills the window behind a dialog that comes before any screen does. */
export const Landscape = () => (
  <AppImage
    source={BACKGROUNDS.HOME_BG}
    contentFit="cover"
    contentPosition="bottom"
    style={StyleSheet.absoluteFill}
  />
);
