/*
 * Draws the gift at a fixed size; both variants of SwingingGift move it.
 */
import { AppImage } from '@/ui/media/AppImage';
import { HOME_ICONS } from '@/ui/theme/Images';

const SIZE = 36;

export const Gift = () => (
  <AppImage
    source={HOME_ICONS.OPEN_GIFT_PREMIUM}
    contentFit="contain"
    style={{ width: SIZE, height: SIZE }}
  />
);
