/*
 * Shows an HTML document in a web frame and keeps a loading skeleton over it until the first of
 * three signals: the page's own ready message, the end of loading, or an error. The outer
 * component only builds a key from what is written into the page, so a change there mounts the
 * inner one afresh, with a new request id, start time and hidden state. The inner one prepares its
 * page once, and the first signal both lifts the skeleton and reports the time taken.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { parseJson, recordOf } from '@/core/util/json';
import { useTranslation } from '@/i18n/useTranslation';
import { WebFrame } from '@/platform/webFrame';
import { ASSET_WEBVIEW_BASE_URL, prepareAssetHtmlForDisplay } from '@/rich-text/text/assetContent';
import type { ThemeColors } from '@/ui/theme/Colors';
import { COLUMN_WIDTH } from '@/ui/theme/Measures';
import { outOfReach } from '@/ui/util/outOfReach';
import { AssetDetailLoading } from './AssetDetailLoading';
import { ASSET_HTML_READY_MESSAGE, prepareAssetHtmlLoading } from './prepareAssetHtmlLoading';

interface AssetHtmlViewerProps {
  /** As web views show it. */
  html: string;
  /** Stands at its end. */
  disclaimer: string;
  /**
   * Colours only the views around the page and is not part of the key, so a change of it alone
   * does not start the document again.
   */
  backgroundColor: string;
  colors: ThemeColors;
  loadingLabel: string;
}

/** Shows a whole document in a page of its own, as soon as its text can be read. */
export function AssetHtmlViewer(props: AssetHtmlViewerProps) {
  const { html, disclaimer, colors } = props;
  // Another page starts hidden, and its messages are told from those of the last one.
  const key = [disclaimer, colors.SKELETON.BACKGROUNDCOLOR, colors.TEXT.QUATERNARY, html].join('\n');
  return <AssetHtmlDocument key={key} {...props} />;
}

/**
 * Lives outside the component and so outlasts remounts: the first page is `asset-detail-1`, the
 * next `asset-detail-2`, and a late message from the first does not match the second.
 */
let documents = 0;

function AssetHtmlDocument({
  html,
  disclaimer,
  backgroundColor,
  colors,
  loadingLabel,
}: AssetHtmlViewerProps) {
  const { getTranslation } = useTranslation();
  // The initialiser runs at mount, so later renders hand over the same `source` object. The clock
  // starts after the HTML is prepared; that work is not in the reported time.
  const [document] = useState(() => {
    const requestId = `asset-detail-${++documents}`;
    const page = prepareAssetHtmlLoading(prepareAssetHtmlForDisplay(html, disclaimer), {
      requestId,
      backgroundColor: colors.SKELETON.BACKGROUNDCOLOR,
      iconColor: colors.TEXT.QUATERNARY,
    });
    return { requestId, startedAt: Date.now(), source: { html: page, baseUrl: ASSET_WEBVIEW_BASE_URL } };
  });
  const [isHidden, setIsHidden] = useState(true);

  // Kept in state so that `isReported` survives renders. If the ready message comes first and
  // `load_end` follows, only `document` is tracked. An error lifts the skeleton too, or it would
  // stay for good.
  const [reveal] = useState(() => {
    let isReported = false;
    return (source: 'document' | 'load_end' | 'error') => {
      if (isReported) return;
      isReported = true;
      setIsHidden(false);
      void firebaseAnalytics.trackAssetDetailRender(Date.now() - document.startedAt, source);
    };
  });

  return (
    <View style={[styles.fill, { backgroundColor }]}>
      <View
        {...outOfReach(isHidden)}
        importantForAccessibility={isHidden ? 'no-hide-descendants' : 'auto'}
        pointerEvents={isHidden ? 'none' : 'auto'}
        style={[styles.fill, styles.page, isHidden && styles.hidden]}
      >
        <WebFrame
          isForeign
          source={document.source}
          title={getTranslation('global:richText.document')}
          onMessage={(text) => {
            // The document's own scripts may post messages as well, so both the type and this
            // page's id have to match.
            const { type, requestId } = recordOf(parseJson(text));
            if (type === ASSET_HTML_READY_MESSAGE && requestId === document.requestId) reveal('document');
          }}
          onLoadEnd={() => reveal('load_end')}
          onError={() => reveal('error')}
          phone={PHONE}
          style={[styles.fill, { backgroundColor }]}
        />
      </View>
      {isHidden && (
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundColor }]}>
          <AssetDetailLoading colors={colors} label={loadingLabel} />
        </View>
      )}
    </View>
  );
}

const PHONE = {
  scrollEnabled: true,
  bounces: false,
  overScrollMode: 'never',
  showsVerticalScrollIndicator: false,
  automaticallyAdjustContentInsets: false,
} as const;

const styles = StyleSheet.create({
  fill: { flex: 1, minHeight: 0 },
  page: { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  // Browsers draw nothing in a frame that can't be seen at all, and it would never say that it is ready.
  hidden: { opacity: 0.01 },
});
