/*
 * Keeps the state of the sheet that shows an asset, and decides whether a press opens that sheet,
 * leads to a match or reports a failure. A known asset is shown at once; another is fetched, and
 * the reply is sorted into shown, match or refused. Opening, closing and disposing all touch the
 * same run and timer, so that a late reply or a late clean-up can't disturb what is on screen now.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { readAsset } from '@/creations/api/assetActions';
import { getAssetStatus } from '@/creations/assetGeneration';
import type { Asset } from '@/creations/types';

/** What the sheet shows. */
export interface ShownAsset {
  assetId: string;
  assetType: string;
  appScreen: string;
  assetUrl?: string;
  locale?: string;
}

interface AssetDetailState {
  visible: boolean;
  isLoading: boolean;
  /** Stays while the sheet goes. */
  shown: ShownAsset | null;
}

interface AssetDetailParts {
  isKnownMatch(assetId: string): boolean;
  openMatch(assetId: string): void;
  /** With the key of the text. */
  onFailure(textKey: string): void;
}

/**
 * An opening within this time must cancel the timer, or the clean-up would wipe the new content.
 */
const CLOSING_MS = 300;
const MATCH = 'RELATION_MATCH';

/** Opens what an agent has made, from its card in the conversation. */
export class AssetDetail {
  readonly state: StoreApi<AssetDetailState> = createStore(() => ({
    visible: false,
    isLoading: false,
    shown: null,
  }));
  /**
   * Keyed by the id that was asked for, which may differ from the asset's own. The locale is left
   * out because each call brings its own. Refused assets aren't kept, so another press fetches
   * them again.
   */
  private readonly known = new Map<string, Omit<ShownAsset, 'locale'>>();
  private readonly requests = new LatestRun();
  /**
   * The id being fetched, empty when there is none. It makes a second press on the same card do
   * nothing.
   */
  private loadingId = '';
  private closing?: ReturnType<typeof setTimeout>;

  constructor(private readonly parts: AssetDetailParts) {}

  async open({ resourceId, locale }: { resourceId: string; locale?: string }): Promise<void> {
    const id = resourceId.trim();
    if (!id || id === this.loadingId) return;
    const known = this.known.get(id);
    if (this.parts.isKnownMatch(id) || known?.assetType === MATCH) return this.parts.openMatch(id);

    clearTimeout(this.closing);
    // Begun even when the asset is known. If A is still loading and the known B is opened, the
    // reply for A must no longer count, or it would replace B.
    const isCurrent = this.requests.begin();
    this.loadingId = '';
    if (known) return this.state.setState({ visible: true, isLoading: false, shown: { ...known, locale } });

    this.loadingId = id;
    this.state.setState({ visible: true, isLoading: true, shown: null });
    // A failure becomes a value of its own, because undefined already means that the asset is gone
    // and has a different text.
    const asset = await readAsset(id).catch((failure: unknown) => {
      logFailure('[agentChat] searchAssets for detail failed:', failure);
      return 'failed' as const;
    });
    // Checked before anything is written: a stale reply would otherwise clear the loadingId of a
    // newer request.
    if (!isCurrent()) return;
    this.loadingId = '';
    this.show(id, asset, locale);
  }

  readonly close = (): void => {
    this.requests.end();
    this.loadingId = '';
    this.state.setState({ visible: false, isLoading: false });
    clearTimeout(this.closing);
    this.closing = setTimeout(() => this.state.setState({ shown: null }), CLOSING_MS);
  };

  /** It has been made again, or has gone. */
  forget(assetId: string): void {
    // Affects the next opening, which fetches afresh. A sheet that is already open keeps its
    // content.
    this.known.delete(assetId);
  }

  dispose(): void {
    this.requests.end();
    clearTimeout(this.closing);
  }

  /**
   * The order matters. A match is recognised before the check for an empty appScreen, since it is
   * opened elsewhere and needs none.
   */
  private show(id: string, asset: Asset | undefined | 'failed', locale: string | undefined) {
    const refuse = (textKey: string) => {
      this.state.setState({ visible: false, isLoading: false });
      this.parts.onFailure(textKey);
    };
    if (!asset) return refuse('agent:agentchat.assetDeletedUnavailable');
    if (asset === 'failed' || getAssetStatus(asset) !== 'SUCCESS') return refuse('global:error.custom');

    const { assetUrl, appScreen = '' } = asset;
    // The type may stand in either place. It is stored as one value, so that open has a single
    // field to compare next time.
    const isMatch = asset.type === MATCH || asset.data?.assetType === MATCH;
    const found = {
      assetId: asset.id || id,
      assetType: isMatch ? MATCH : (asset.type ?? ''),
      appScreen,
      assetUrl,
    };
    if (isMatch) {
      this.known.set(id, found);
      this.state.setState({ visible: false, isLoading: false });
      return this.parts.openMatch(id);
    }
    if (!appScreen) return refuse('global:error.custom');
    this.known.set(id, found);
    this.state.setState({ isLoading: false, shown: { ...found, locale } });
  }
}
