import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { useTheme } from '@/ui/theme/ThemeContext';
import { BasicInfoShare, IDLE, type Capture } from './BasicInfoShare';
import { offScreen } from './offScreen';

interface BasicInfoShareOptions {
  /** Sharing is possible now. */
  enabled: boolean;
  /** Names what would be shared. A change calls a running request off. */
  captureKey: string;
}

/**
 * Shares the chart as a picture. `capture` belongs to `BaziShareCapture`, which must be mounted meanwhile; `captureView`
 * belongs into the caller's root view.
 */
export function useBasicInfoShare({ enabled, captureKey }: BasicInfoShareOptions) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const [{ busy, preparing, composite }, setState] = useState(IDLE);
  const [share] = useState(() => new BasicInfoShare(setState));
  const compositeRef = useRef<View>(null);
  const contentRef: Capture['contentRef'] = useRef(null);
  const sectionRefs: Capture['sectionRefs'] = useRef([]);
  const contentStatusRef: Capture['contentStatusRef'] = useRef({ ready: false });
  const capture: Capture = { contentRef, sectionRefs, contentStatusRef };
  useEffect(() => () => share.end(), [share, enabled, captureKey]);

  const captureView = composite && (
    <View
      ref={compositeRef}
      {...offScreen}
      style={[
        offScreen.style,
        { width: composite.width, height: composite.height, backgroundColor: colors.BACKGROUND.ROOT },
      ]}
      onLayout={() => composite.drawing.hasArrived('layout')}
    >
      {composite.bands.map(({ uri, layout: { x, y, width, height } }, index) => (
        <Image
          key={uri}
          source={{ uri }}
          resizeMode="stretch"
          resizeMethod="none"
          fadeDuration={0}
          style={[styles.band, { left: x, top: y, width, height }]}
          onLoad={() => composite.drawing.hasArrived(index)}
          onError={() => composite.drawing.hasFailed()}
        />
      ))}
    </View>
  );

  return {
    shareBasicInfo: async () => {
      if (enabled) await share.share(capture, compositeRef, getTranslation);
    },
    busy,
    preparing,
    captureView,
    capture,
  };
}

const styles = StyleSheet.create({ band: { position: 'absolute' } });
