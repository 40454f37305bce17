import { defaultSystemFonts } from '@native-html/render';
import { PRIMARY } from '@/ui/theme/Colors';
import { openRichTextLink } from '../openRichTextLink';
import { HEADING_FONT_FAMILY } from '../textStyles';

const list = {
  enableDynamicMarkerBoxWidth: true,
  markerBoxStyle: { paddingRight: 8 },
  markerTextStyle: { color: PRIMARY },
};

/** What all HTML has in common. The library builds its engine anew for other records. */
export const engineSettings = {
  // The library would have its texts follow the font size of the phone, which no other text does.
  defaultTextProps: { allowFontScaling: false },
  systemFonts: [...defaultSystemFonts, HEADING_FONT_FAMILY],
  // All others show at least their words.
  ignoredDomTags: 'svg iframe object embed template head title datalist colgroup audio video canvas'.split(
    ' ',
  ),
  renderersProps: {
    a: { onPress: (_: unknown, address: string) => openRichTextLink(address) },
    ul: list,
    ol: list,
  },
};
