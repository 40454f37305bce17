import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { WebFrame, type PhoneSettings } from '@/platform/webFrame';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ASSET_WEBVIEW_BASE_URL, prepareAssetHtmlForWebView } from '../text/assetContent';
import { HEIGHT_SCRIPT } from './heightScript';

interface HtmlDocumentProps {
  html: string;
  /** The server's code of the reader's language. */
  locale?: string;
  /** As high as its content, in place of filling the space and scrolling in it. */
  autoHeight?: boolean;
  onHeightChange?: (height: number) => void;
  style?: StyleProp<ViewStyle>;
  androidLayerType?: PhoneSettings['androidLayerType'];
}

/** A whole document, in a page of its own. */
export function HtmlDocument(props: HtmlDocumentProps) {
  const page = prepareAssetHtmlForWebView(props.html, { locale: props.locale });
  // Another document starts from no height.
  return <Page key={page} {...props} page={page} />;
}

function Page({
  page,
  autoHeight,
  onHeightChange,
  style,
  androidLayerType,
}: HtmlDocumentProps & { page: string }) {
  const { colors } = useTheme();
  const { getTranslation } = useTranslation();
  const [height, setHeight] = useState(0);

  const applyHeight = (message: string) => {
    const next = Math.ceil(Number(message));
    if (!Number.isFinite(next) || next <= 0 || Math.abs(next - height) <= 1) return;
    setHeight(next);
    onHeightChange?.(next);
  };

  return (
    <WebFrame
      source={{ html: page, baseUrl: ASSET_WEBVIEW_BASE_URL }}
      title={getTranslation('global:richText.document')}
      scriptBeforeContent={autoHeight ? HEIGHT_SCRIPT : undefined}
      onMessage={autoHeight ? applyHeight : undefined}
      phone={{
        bounces: false,
        androidLayerType,
        scrollEnabled: !autoHeight,
        showsVerticalScrollIndicator: !autoHeight,
      }}
      style={[
        styles.page,
        { backgroundColor: colors.BACKGROUND.CARD_LIGHT },
        autoHeight ? { flex: 0, height: Math.max(1, height) } : styles.filling,
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  page: { width: '100%' },
  // In a list there is no space to fill.
  filling: { flex: 1, minHeight: 400 },
});
