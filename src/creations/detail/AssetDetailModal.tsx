import { useState } from 'react';
import type { Lookup } from '@/i18n/textLookup';
import type { ThemeColors } from '@/ui/theme/Colors';
import { AssetDetailContent } from './AssetDetailContent';

export interface AssetDetailModalProps {
  visible: boolean;
  /** What the asset shows; empty while it loads. */
  content: string;
  /** The caller is still fetching it. */
  isLoading?: boolean;
  /** The server's code of the content's language; by default that of the app. */
  locale?: string;
  /** The caller then changes `visible`, and leaves the content in place while the sheet goes. */
  onClose: () => void;
  colors: ThemeColors;
  getTranslation: Lookup;
  downloadImageUrl?: string;
  assetId?: string;
  assetType?: string;
}

/**
 * The door to the sheet in which a document or picture is read and shared. All that draws, photographs and prints is
 * heavy: it stands from the first opening on.
 */
export function AssetDetailModal(props: AssetDetailModalProps) {
  const [wasOpened, setWasOpened] = useState(false);
  if (props.visible && !wasOpened) setWasOpened(true);
  return wasOpened ? <AssetDetailContent {...props} /> : null;
}
