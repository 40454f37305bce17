/*
 * Mounts up to three hidden surfaces, each only while the capture state asks for it: a web page
 * that draws a whole document, a native Markdown view, and a composite of a finished picture with
 * the footer below it. The two native ones are photographed through refs. Their load and error
 * events go back to the handlers in `share`, which also supplies the requests.
 */
import { Image, StyleSheet, View } from 'react-native';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { PictureWatch } from '@/ui/media/awaitedPictures';
import { PHOTOGRAPH_PADDING } from './AssetShare';
import { AssetShareFooter } from './AssetShareFooter';
import { DoctypeShareImageCapture } from './capture/DoctypeShareImageCapture';
import type { AssetShareCapture } from './useAssetShareImageCapture';

interface ShareSurfacesProps {
  share: AssetShareCapture;
  /** Of the picture. */
  width: number;
  /** Empty for a whole HTML document: that draws itself. */
  content: string;
  locale: string;
  /**
   * Painted behind both native surfaces. The web page takes its colour from its own request.
   */
  backgroundColor: string;
  /**
   * Goes into the composite's footer only; the Markdown view is drawn without one.
   */
  disclaimerText: string;
  disclaimerColor: string;
}

/** What is photographed for a share, while it is needed. It lies behind the caller's own content. */
export function ShareSurfaces({
  share,
  width,
  content,
  locale,
  backgroundColor,
  disclaimerText,
  disclaimerColor,
}: ShareSurfacesProps) {
  const { shareRef, shareCompositeRef, ...capture } = share;
  // Either is empty when there is nothing to draw, which unmounts its surface. The composite's
  // load handlers send back the `requestKey` they were drawn with, so a late load can be told from
  // one of the current request. Its height already follows the picture's proportions: 1170 by 2340
  // pixels at a width of 390 gives 780, so stretching does not distort it.
  const { doctypeShareCaptureRequest: page, shareCompositeRequest: composite } = capture;
  return (
    <>
      {page && (
        <DoctypeShareImageCapture
          key={page.requestKey}
          request={page}
          onMessage={capture.handleDoctypeShareCaptureMessage}
          onError={capture.handleDoctypeShareCaptureError}
        />
      )}
      {capture.shouldRenderNativeShareCapture && content !== '' && (
        <View ref={shareRef} {...unseen} style={[styles.photographed, { width, backgroundColor }]}>
          <View style={styles.content}>
            <PictureWatch value={capture.awaitSharedPicture}>
              <MarkdownCustom
                locale={locale}
                type={TextEnum.Body_medium}
                contentWidth={width - 2 * PHOTOGRAPH_PADDING}
                tablesFit
                showImagePlaceholders
              >
                {content}
              </MarkdownCustom>
            </PictureWatch>
          </View>
        </View>
      )}
      {composite && (
        <View
          ref={shareCompositeRef}
          {...unseen}
          style={[styles.photographed, { width: composite.width, backgroundColor }]}
        >
          <Image
            source={{ uri: composite.contentUri }}
            resizeMode="stretch"
            resizeMethod="none"
            fadeDuration={0}
            style={{ width: composite.width, height: composite.height }}
            onLoad={() => capture.handleShareCompositeImageLoad(composite.requestKey)}
            onError={capture.handleShareCompositeImageError}
          />
          <AssetShareFooter
            disclaimerText={disclaimerText}
            disclaimerColor={disclaimerColor}
            qrCodeUri={composite.qrCodeUri}
            onQrLoad={() => capture.handleShareCompositeQrLoad(composite.requestKey)}
            onQrError={capture.handleShareCompositeQrError}
          />
        </View>
      )}
    </>
  );
}

/**
 * Android may drop a view that only does layout, and the ref would then have no native view to
 * photograph; `collapsable: false` prevents that. The rest keeps touches and screen readers away
 * from the copy.
 */
const unseen = {
  collapsable: false,
  pointerEvents: 'none',
  'aria-hidden': true,
  importantForAccessibility: 'no-hide-descendants',
} as const;

/**
 * Absolute, so that a surface coming or going does not move the caller's layout. The Markdown's
 * `contentWidth` subtracts the same padding twice, so both must change together.
 */
const styles = StyleSheet.create({
  photographed: { position: 'absolute', top: 0, left: 0 },
  content: { padding: PHOTOGRAPH_PADDING },
});
