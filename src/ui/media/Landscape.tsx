import { StyleSheet } from 'react-native';
import { BACKGROUNDS } from '../theme/Images';
import { AppImage } from './AppImage';

/** Mountains at the foot of a window, under a wide sky: the ground of what has room to spare. */
export const Landscape = ({ opacity = 1 }: { opacity?: number }) => (
  <AppImage
    aria-hidden
    source={BACKGROUNDS.HOME_BG}
    contentFit="cover"
    // On a wide window, too, the mountains rise only in its lower third.
    contentPosition={{ top: '70%' }}
    style={[StyleSheet.absoluteFill, { opacity }]}
  />
);
