import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebFrame, type PhoneSettings } from '@/platform/webFrame';
import { ASSET_WEBVIEW_BASE_URL } from '@/rich-text/text/assetContent';
import { captureDocument, type ShareCaptureRequest } from './captureDocument';

interface DoctypeShareImageCaptureProps {
  request: ShareCaptureRequest;
  /** The picture comes in pieces. */
  onMessage: (message: string) => void;
  onError: (description: string) => void;
}

/**
 * Draws a whole document, also what lies below the first screen, in a page that nobody sees. It lives for one request:
 * give it the request's key.
 */
export function DoctypeShareImageCapture({ request, onMessage, onError }: DoctypeShareImageCaptureProps) {
  const { width, backgroundColor } = request;
  // Another text would load the page anew.
  const source = useMemo(
    () => ({ html: captureDocument(request), baseUrl: ASSET_WEBVIEW_BASE_URL }),
    [request],
  );
  const size = { width, height: Math.max(640, Math.round(width * 1.6)) };
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      pointerEvents="none"
      style={[styles.unseen, size]}
    >
      <WebFrame
        isForeign
        source={source}
        title=""
        onMessage={onMessage}
        onError={({ description }) => onError(description || 'share capture webview error')}
        phone={PHONE}
        style={[size, { backgroundColor }]}
      />
    </View>
  );
}

const PHONE: PhoneSettings = {
  androidLayerType: 'software',
  domStorageEnabled: true,
  javaScriptEnabled: true,
  mixedContentMode: 'always',
  scrollEnabled: false,
  showsHorizontalScrollIndicator: false,
  showsVerticalScrollIndicator: false,
};

// Browsers and phones don't draw what lies off the screen or can't be seen at all.
const styles = StyleSheet.create({
  unseen: {
    position: 'absolute',
    top: 0,
    left: 0,
    zIndex: 0,
    elevation: 0,
    opacity: 0.01,
    overflow: 'hidden',
  },
});
