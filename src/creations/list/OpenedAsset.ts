// The document or picture that is being read. Lists don't bring its content: it comes when it is opened for the first time.
import { createStore } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import { listenForReturn } from '@/core/util/listenForReturn';
import { readAsset } from '../api/assetActions';
import { getAssetStatus } from '../assetGeneration';
import type { Asset } from '../types';

/** The sheet still shows its content while it goes. */
const LEAVING_MS = 300;

interface ShownAsset {
  assetId?: string;
  assetType?: string;
  content: string;
  downloadUrl?: string;
}

interface OpenedAssetState {
  isVisible: boolean;
  isLoading: boolean;
  shown: ShownAsset | null;
}

export class OpenedAsset {
  readonly state = createStore<OpenedAssetState>()(() => ({
    isVisible: false,
    isLoading: false,
    shown: null,
  }));
  private readonly runs = new LatestRun();
  private loadingId: string | undefined;
  private leaving: ReturnType<typeof setTimeout> | undefined;
  private stopWaiting = () => {};
  /** By id, each with the time of the change that it shows. */
  private readonly read = new Map<string, { version: string; shown: ShownAsset }>();

  readonly open = async (item: Asset): Promise<void> => {
    const { id, type, updatedAt: version = '' } = item;
    if (getAssetStatus(item) !== 'SUCCESS' || this.loadingId === id) return;
    clearTimeout(this.leaving);
    this.stopWaiting();
    const isCurrent = this.runs.begin();
    this.loadingId = undefined;
    const known: ShownAsset = {
      assetId: id,
      assetType: type,
      content: item.appScreen || item.widget || item.name || '',
      downloadUrl: item.assetUrl,
    };
    if (item.appScreen) return this.show(known);
    const kept = this.read.get(id);
    if (kept?.version === version) return this.show(kept.shown);

    this.loadingId = id;
    this.state.setState({ isVisible: true, isLoading: true, shown: null });
    try {
      const found = await readAsset(id);
      if (!isCurrent()) return;
      const { appScreen } = found ?? {};
      const shown: ShownAsset = {
        assetId: found?.id || id,
        assetType: found?.type || type,
        content: appScreen || known.content,
        downloadUrl: found?.assetUrl || known.downloadUrl,
      };
      if (found && getAssetStatus(found) !== 'SUCCESS') return this.close();
      if (appScreen) this.read.set(id, { version, shown });
      this.show(shown);
    } catch (error) {
      if (!isCurrent()) return;
      logFailure('[asset] searchAssets for detail failed:', error);
      this.show(known);
      // That may be no more than its name.
      if (known.content) this.stopWaiting = listenForReturn(() => void this.open(item));
    }
  };

  /** Whatever is still on its way comes too late. */
  readonly close = (): void => {
    this.runs.end();
    this.stopWaiting();
    this.loadingId = undefined;
    this.state.setState({ isVisible: false, isLoading: false });
    clearTimeout(this.leaving);
    this.leaving = setTimeout(() => this.state.setState({ shown: null }), LEAVING_MS);
  };

  private show(shown: ShownAsset): void {
    this.loadingId = undefined;
    if (shown.content) this.state.setState({ isVisible: true, isLoading: false, shown });
    else this.close();
  }
}
