// Whose page the dashboard is: the profile with its chart and its reports. Other screens may move the dashboard on to
// another profile at any moment, so whatever arrives late for the one before is dropped here.
import { createStore } from 'zustand/vanilla';
import { logFailure } from '@/core/logs/logFailure';
import { LatestRun } from '@/core/util/LatestRun';
import i18n from '@/i18n/i18n';
import { getProfileDetails } from '@/profiles/api/getProfileDetails';
import type { Profile } from '@/profiles/types';
import ToastManager from '@/ui/overlay/ToastManager';
import { ReportFeed } from '../reports/ReportFeed';

export interface ShownProfileState {
  profileId: string | null;
  /** With its chart; always the profile of that id. */
  details: Profile | null;
  isLoading: boolean;
  /** The last load ended without details. */
  hasFailed: boolean;
}

export class ShownProfile {
  readonly state = createStore<ShownProfileState>()(() => ({
    profileId: null,
    details: null,
    isLoading: true,
    hasFailed: false,
  }));
  readonly reports = new ReportFeed();
  private readonly loads = new LatestRun();
  /** Ways by which details change while a profile is shown. The newest counts. */
  private readonly changes = new LatestRun();
  private hasSaidNotFound = false;

  /** `leave` goes away from the page of a profile that doesn't exist any more. */
  constructor(private readonly leave: () => void) {}

  /** Loads a profile with its reports, unless it is the one that is shown already. */
  async load(profileId: string | null): Promise<void> {
    const { details, isLoading } = this.state.getState();
    if (profileId && profileId === details?.id) {
      if (isLoading) this.state.setState({ isLoading: false });
      return;
    }
    const isLatest = this.loads.begin();
    this.changes.end();
    this.state.setState({ profileId, details: null, isLoading: true, hasFailed: false });
    this.reports.open(profileId);

    const [info, search] = profileId
      ? await Promise.allSettled([this.getProfileInfo(profileId), this.reports.search()])
      : [];
    if (!isLatest()) return;
    if (info?.status === 'rejected') logFailure('加载档案详情失败:', info.reason);
    const loaded = info?.status === 'fulfilled' ? info.value : undefined;
    if (loaded && search?.status === 'rejected') logFailure('加载报告列表失败:', search.reason);
    const found = search?.status === 'fulfilled' ? (search.value?.data?.results ?? []) : undefined;
    this.state.setState({ details: loaded ?? null, hasFailed: !loaded, isLoading: false });
    this.reports.settle(loaded ? found : []);
  }

  readonly retry = (): void => {
    const { profileId } = this.state.getState();
    this.state.setState({ details: null });
    void this.load(profileId);
  };

  /** Reads a profile from the server. One that is gone is told of once, and the dashboard is left. */
  readonly getProfileInfo = async (profileId: string): Promise<Profile | undefined> => {
    const { code, data } = await getProfileDetails({ profileId });
    if (code !== 404 && data?.id === profileId) return data;
    if (!this.hasSaidNotFound && profileId === this.state.getState().profileId) {
      this.hasSaidNotFound = true;
      ToastManager.show(i18n.t('global:error.reportNotFound'));
      this.leave();
    }
    return undefined;
  };

  /** After something about the profile was saved. Fails as the request fails. */
  readonly handleRefreshProfile = async (): Promise<void> => {
    const { profileId } = this.state.getState();
    if (!profileId) return;
    const isLatest = this.changes.begin();
    const details = await this.getProfileInfo(profileId);
    if (isLatest()) this.state.setState({ details: details ?? null });
  };

  /** Takes what a form has saved or read anew; of another profile only while that one is shown. */
  readonly setDetails = (details: Profile): void => {
    if (details.id !== this.state.getState().profileId) return;
    this.changes.end();
    this.state.setState({ details });
  };

  close(): void {
    this.loads.end();
    this.changes.end();
    this.reports.close();
  }
}
