/*
 * Draws the strip under a shared picture: a QR code on the left and, beside it, a brand line above
 * the disclaimer. The code's image is reported as awaited from the first render until it has
 * loaded, and the same load event is passed on to the caller, which may be waiting to photograph
 * the view. A missing or empty code address selects the bundled code.
 */
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useAwaitedPicture } from '@/ui/media/awaitedPictures';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { AI_ICONS } from '@/ui/theme/Images';

interface AssetShareFooterProps {
  disclaimerText: string;
  disclaimerColor: string;
  /** In place of the app's own. */
  qrCodeUri?: string;
  /**
   * Left out, it gives way to the translated text. An empty string is kept and leaves the line
   * blank.
   */
  brandText?: string;
  brandColor?: string;
  horizontalPadding?: number;
  paddingTop?: number;
  paddingBottom?: number;
  onQrLoad?: () => void;
  onQrError?: () => void;
}

/** What stands under every picture that leaves the app: where it comes from, and that it was made by AI. */
export function AssetShareFooter({
  disclaimerText,
  disclaimerColor,
  qrCodeUri,
  brandText,
  brandColor = '#AEAEB0',
  horizontalPadding = 16,
  paddingTop = 28,
  paddingBottom = 16,
  onQrLoad,
  onQrError,
}: AssetShareFooterProps) {
  const { getTranslation } = useTranslation();
  const [isCodeDrawn, setIsCodeDrawn] = useState(false);
  useAwaitedPicture(!isCodeDrawn);
  return (
    <View style={[styles.row, { paddingHorizontal: horizontalPadding, paddingTop, paddingBottom }]}>
      {/* Not `AppImage`, which still fades in when it says that it has loaded: views with this are photographed. */}
      <Image
        source={qrCodeUri ? { uri: qrCodeUri } : AI_ICONS.QUILMAR_QRCODE}
        resizeMode="contain"
        fadeDuration={0}
        style={styles.code}
        onLoad={() => {
          setIsCodeDrawn(true);
          onQrLoad?.();
        }}
        onError={onQrError}
      />
      <View style={styles.lines}>
        <Text
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          style={[styles.line, styles.brand, { color: brandColor }]}
        >
          {brandText ?? getTranslation('global:share.createdBy')}
        </Text>
        <Text
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          style={[styles.line, styles.disclaimer, { color: disclaimerColor }]}
        >
          {disclaimerText}
        </Text>
      </View>
    </View>
  );
}

/**
 * Limits how far the system's text size enlarges the lines: a font size of 10 grows to 12 at most.
 */
const MAX_FONT_SCALE = 1.2;

/**
 * `CANVAS_FOOTER` repeats these sizes for pictures drawn in a web page, so a change here belongs
 * there too. At a width of 390 with the default padding, the text gets 390 - 2 * 16 - 58 - 8 =
 * 292.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  code: { width: 58, height: 62, marginRight: 8 },
  lines: { flex: 1, justifyContent: 'center' },
  line: { fontSize: 10, lineHeight: 14, textAlign: 'left', includeFontPadding: false },
  brand: { fontFamily: SERIF_REGULAR, fontWeight: '400' },
  disclaimer: { fontFamily: SERIF_BOLD, fontWeight: '600' },
});
