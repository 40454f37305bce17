import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { AssetShare, type AssetShareInputs } from './AssetShare';

interface Inputs extends AssetShareInputs {
  /** The content is on the screen. */
  visible: boolean;
  /** The server's code of the content's language. */
  locale: string;
  /** Names what is shared. A change calls a running share off. */
  pdfShareKey: string;
}

/** Shares what an agent has made. The caller places the views that this asks for; `ShareSurfaces` does. */
export function useAssetShareImageCapture({ visible, locale, pdfShareKey, ...inputs }: Inputs) {
  const [share] = useState(() => new AssetShare());
  const state = useStore(share.state);
  useEffect(() => share.end, [share, visible, pdfShareKey]);

  const { content, windowWidth, pixelRatio, backgroundColor } = inputs;
  useEffect(
    () => share.forgetImage,
    [share, visible, content, locale, windowWidth, pixelRatio, backgroundColor],
  );

  return {
    ...state,
    shareRef: share.shareRef,
    awaitSharedPicture: share.awaitPicture,
    shareCompositeRef: share.composite.ref,
    handleDoctypeShareCaptureMessage: share.page.handleMessage,
    handleDoctypeShareCaptureError: share.page.handleError,
    handleShareCompositeImageLoad: (requestKey: string) => share.composite.handleLoad('content', requestKey),
    handleShareCompositeImageError: share.composite.handleError,
    handleShareCompositeQrLoad: (requestKey: string) => share.composite.handleLoad('code', requestKey),
    handleShareCompositeQrError: share.composite.handleError,
    handleShare: () => share.shareImage(inputs),
    handleSharePdf: () => share.sharePdf(inputs),
    cancelPdfShare: share.cancelPdf,
  };
}

export type AssetShareCapture = ReturnType<typeof useAssetShareImageCapture>;
