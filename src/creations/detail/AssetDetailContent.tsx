/*
 * Renders one asset in a sheet and runs its download and its sharing. A full HTML document goes to
 * its own viewer, everything else through Markdown. The share hook gets the same content, width
 * and colors, and its phase decides whether the waiting cover is up and what a step back does.
 * Download and share keep each other out through isDownloading and isPreparingShare.
 */
import { useState } from 'react';
import { PixelRatio, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { logFailure } from '@/core/logs/logFailure';
import { mapSupportedLangsToLocale } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import {
  escapeHtml,
  prepareAssetHtmlForWebView,
  resolveAssetContentType,
} from '@/rich-text/text/assetContent';
import ToastManager from '@/ui/overlay/ToastManager';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { COLUMN_WIDTH, SPACE } from '@/ui/theme/Measures';
import { getAnnualReportDownloadFileName } from '../annualReportFileName';
import { waitForAnnualReportExport } from '../api/annualReportExport';
import { downloadDocument } from '../share/downloadDocument';
import { downloadImage } from '../share/downloadImage';
import { getUrlExtension } from '../share/imageAddresses';
import { ShareSurfaces } from '../share/ShareSurfaces';
import { useAssetShareImageCapture } from '../share/useAssetShareImageCapture';
import { AssetDetailHeader } from './AssetDetailHeader';
import { AssetDetailLoading } from './AssetDetailLoading';
import type { AssetDetailModalProps } from './AssetDetailModal';
import { AssetHtmlViewer } from './AssetHtmlViewer';
import { DetailSheet } from './DetailSheet';
import { PdfWaitOverlay } from './PdfWaitOverlay';
import { ShareFormatSheet } from './ShareFormatSheet';

/** Shows what an agent has made, and lets it leave the app: as a saved picture, or shared as a picture or a PDF. */
export function AssetDetailContent({
  visible,
  content,
  isLoading = false,
  locale: contentLocale,
  onClose,
  colors,
  getTranslation: t,
  downloadImageUrl = '',
  assetId,
  assetType,
}: AssetDetailModalProps) {
  const { language } = useTranslation();
  // Capped for wide screens. The hook, the share surfaces and the Markdown all work from this one
  // width.
  const width = Math.min(useWindowDimensions().width, COLUMN_WIDTH);
  // The content's own locale wins over the language of the app; the names of report files follow
  // the app's language instead.
  const locale = contentLocale ?? mapSupportedLangsToLocale[language];
  // The PDF of a report comes from an export that has to be waited for, not from downloadImageUrl,
  // so this flag also takes the download button away.
  const isAnnualReport = assetType === 'ANNUAL_REPORT';
  const contentType = resolveAssetContentType(content, downloadImageUrl);
  const isDocument = contentType === 'htmlDocument';
  // As an element a picture fills the width. A bare address is drawn as small as one inside a text.
  const text = contentType === 'imageUrl' && content ? `<img src="${escapeHtml(content.trim())}">` : content;
  const page = isDocument ? prepareAssetHtmlForWebView(content, { locale }) : '';
  const disclaimerText = t('agent:agentchat.aiDisclaimer');
  const [isDownloading, setIsDownloading] = useState(false);
  const [isChoosingFormat, setIsChoosingFormat] = useState(false);

  // Gives null when there is nothing to fetch: no downloadImageUrl for an ordinary asset, no id or
  // no downloadUrl for a report. Only the wait for an export takes the signal, since the other
  // branch answers at once.
  const resolvePdfDownloadSource = async (signal: AbortSignal) => {
    if (!isAnnualReport) return downloadImageUrl ? { url: downloadImageUrl } : null;
    const made = assetId ? await waitForAnnualReportExport(assetId, signal) : null;
    if (!made?.downloadUrl) return null;
    return { url: made.downloadUrl, fileName: getAnnualReportDownloadFileName(made.fileName, language) };
  };
  const share = useAssetShareImageCapture({
    visible,
    content,
    locale,
    windowWidth: width,
    pixelRatio: PixelRatio.get(),
    backgroundColor: colors.BACKGROUND.CARD_LIGHT,
    footerDisclaimerColor: colors.TEXT.QUATERNARY,
    disclaimerText,
    isDoctypeWebViewContent: isDocument,
    doctypeWebViewContent: page,
    isDownloading,
    pdfShareKey: assetId || downloadImageUrl,
    pdfShareStartsWithExport: isAnnualReport,
    fallbackPdfFileName: isAnnualReport ? getAnnualReportDownloadFileName(undefined, language) : undefined,
    resolvePdfDownloadSource,
    getTranslation: t,
  });
  const { isPreparingShare, pdfSharePhase } = share;
  // Only a report puts the cover over the sheet. While it is up, the share button doesn't show
  // itself as busy as well.
  const isWaitingForPdf = isAnnualReport && (pdfSharePhase === 'exporting' || pdfSharePhase === 'checking');

  // State is set during rendering here: React drops this pass and renders again at once, and by
  // then the condition is false, so it can't loop. Otherwise a format sheet left open would be
  // back when the same instance is shown again.
  if (!visible && isChoosingFormat) setIsChoosingFormat(false);

  // Once visible is false, a late tap must not call onClose a second time.
  const requestClose = () => {
    if (visible) onClose();
  };
  // The cancellation is tracked only when the hook reports that it did call something off.
  const cancelPdf = () => {
    if (!share.cancelPdfShare()) return;
    void firebaseAnalytics.trackPdfSharePreparationCancelled(isAnnualReport ? 'annual' : 'other');
  };
  const download = async () => {
    // The same flags run the other way on the share button, which is disabled while a download is
    // going on.
    if (!downloadImageUrl || isDownloading || isPreparingShare) return;
    setIsDownloading(true);
    try {
      // Among pictures a document would be a broken one.
      const isPdf = getUrlExtension(downloadImageUrl) === 'pdf';
      // Awaited so that a rejection of either function lands in the catch below. An address whose
      // extension isn't pdf is treated as a picture.
      await (isPdf ? downloadDocument : downloadImage)(downloadImageUrl, t);
    } catch (error) {
      logFailure('download error:', error);
      ToastManager.show(t('global:download.saveFailed'));
    }
    // Reached after success and failure alike, as the catch doesn't rethrow. If the flag stayed
    // set, each later download would return early and sharing would stay disabled.
    setIsDownloading(false);
  };

  // ShareSurfaces gets empty content for a document, because the hook has already received the
  // prepared page. While the content loads neither button is offered, but going back still works.
  return (
    <DetailSheet
      visible={visible}
      name={t('global:richText.document')}
      colors={colors}
      onRequestClose={requestClose}
      // The first step back calls off what is under way, the next one closes.
      onBack={pdfSharePhase ? cancelPdf : requestClose}
      header={
        <AssetDetailHeader
          colors={colors}
          getTranslation={t}
          onBack={requestClose}
          download={
            isLoading || isAnnualReport || !downloadImageUrl
              ? undefined
              : { isBusy: isDownloading, isDisabled: isPreparingShare, onPress: () => void download() }
          }
          share={
            isLoading
              ? undefined
              : {
                  isBusy: isPreparingShare && !isWaitingForPdf,
                  isDisabled: !content || isPreparingShare || isDownloading,
                  isFaded: !content,
                  // Only opens the choice of format. Sharing starts in the callbacks of
                  // ShareFormatSheet, which look at visible again so that nothing begins once the
                  // asset is hidden.
                  onPress: () => setIsChoosingFormat(true),
                }
          }
        />
      }
      cover={
        isWaitingForPdf && (
          <PdfWaitOverlay
            colors={colors}
            label={t(
              pdfSharePhase === 'exporting'
                ? 'global:share.preparingPdfExport'
                : 'global:share.checkingPdfFile',
            )}
            onCancel={cancelPdf}
          />
        )
      }
    >
      <ShareSurfaces
        share={share}
        width={width}
        content={isDocument ? '' : text}
        locale={locale}
        backgroundColor={colors.BACKGROUND.CARD_LIGHT}
        disclaimerText={disclaimerText}
        disclaimerColor={colors.TEXT.QUATERNARY}
      />
      <View style={[styles.fill, { backgroundColor: colors.BACKGROUND.CARD_LIGHT }]}>
        {isLoading ? (
          <AssetDetailLoading colors={colors} label={t('assets:assets.loadingContent')} />
        ) : isDocument ? (
          <AssetHtmlViewer
            html={page}
            disclaimer={disclaimerText}
            backgroundColor={colors.BACKGROUND.CARD_LIGHT}
            colors={colors}
            loadingLabel={t('assets:assets.loadingContent')}
          />
        ) : (
          <NoScrollBarScrollView style={styles.fill} contentContainerStyle={styles.text}>
            {content !== '' && (
              <>
                <MarkdownCustom
                  locale={locale}
                  type={TextEnum.Body_medium}
                  cacheStaticContent
                  showImagePlaceholders
                  contentWidth={width - 2 * SPACE.L}
                >
                  {text}
                </MarkdownCustom>
                <Text
                  maxFontSizeMultiplier={1.2}
                  style={[styles.disclaimer, { color: colors.TEXT.QUATERNARY }]}
                >
                  {disclaimerText}
                </Text>
              </>
            )}
          </NoScrollBarScrollView>
        )}
      </View>
      <ShareFormatSheet
        visible={isChoosingFormat}
        colors={colors}
        getTranslation={t}
        isDisabled={isPreparingShare || isDownloading}
        onClose={() => setIsChoosingFormat(false)}
        onShareImage={() => void (visible && share.handleShare())}
        onSharePdf={() => void (visible && share.handleSharePdf())}
      />
    </DetailSheet>
  );
}

/**
 * The horizontal padding of text has to agree with contentWidth above, which subtracts SPACE.L
 * twice; change one alone and pictures no longer fit the column. In fill, minHeight 0 lets the
 * area shrink to the sheet, so that long content scrolls inside it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, minHeight: 0 },
  text: {
    width: '100%',
    maxWidth: COLUMN_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: SPACE.L,
    paddingBottom: SPACE.XL,
  },
  disclaimer: { marginTop: SPACE.XL, fontSize: 10, lineHeight: 14, textAlign: 'center' },
});
