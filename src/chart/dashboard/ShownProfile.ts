// Whose page the dashboard is: the profile with its chart and its reports. Other screens may move the dashboard on to
// another profile at any moment, so whatever arrives late for the one before is dropped here.
import { createStore, type StoreApi } from 'zustand/vanilla';
import { API_ERROR_CODES } from '@/core/config/ApiConfig';
import { logFailure } from '@/core/logs/logFailure';
import { isRecord } from '@/core/util/json';
import { LatestRun } from '@/core/util/LatestRun';
import i18n from '@/i18n/i18n';
import { getProfileDetails } from '@/profiles/api/getProfileDetails';
import { changeKnown, knownProfile } from '@/profiles/knownProfiles';
import type { Profile } from '@/profiles/types';
import ToastManager from '@/ui/overlay/ToastManager';
import { ReportFeed } from '../reports/ReportFeed';

export interface ShownProfileState {
  profileId: string | null;
  /** With its chart; always the profile of that id. While it loads, as it was known before. */
  details: Profile | null;
  isLoading: boolean;
  /** The last load ended without an answer, or nobody was found. What was known before still shows. */
  hasFailed: boolean;
}

export class ShownProfile {
  readonly state: StoreApi<ShownProfileState>;
  readonly reports = new ReportFeed();
  private readonly loads = new LatestRun();
  /** Ways by which details change while a profile is shown. The newest counts. */
  private readonly changes = new LatestRun();
  private hasSaidNotFound = false;

  /** `leave` goes away from the page of a profile that doesn't exist any more. */
  constructor(
    private readonly leave: () => void,
    profileId: string | null = null,
  ) {
    this.state = createStore(() => loading(profileId));
  }

  /** Loads a profile with its reports, unless it is the one that is shown already. */
  async load(profileId: string | null): Promise<void> {
    const { details: shown, isLoading } = this.state.getState();
    const isShown = profileId !== null && profileId === shown?.id;
    if (isShown && !isLoading) return;
    const isLatest = this.loads.begin();
    this.changes.end();
    if (!isShown) this.state.setState(loading(profileId));
    const { details: known } = this.state.getState();
    this.reports.open(profileId);

    const [read, search] = profileId
      ? await Promise.all([this.read(profileId), this.searchReports()])
      : [null];
    if (!isLatest()) return;
    const { details: held } = this.state.getState();
    // Without an answer it stays as it was known. What was changed here meanwhile is newer than the answer.
    const details = read === undefined || (read && held !== known) ? held : read;
    if (profileId && read === null) changeKnown(profileId, undefined);
    this.state.setState({ details, hasFailed: !read || !details, isLoading: false });
    this.reports.settle(details ? search && (search.data?.results ?? []) : []);
  }

  /** `null` for a profile that is gone, and nothing without an answer. */
  private async read(profileId: string): Promise<Profile | null | undefined> {
    try {
      return (await this.getProfileInfo(profileId)) ?? null;
    } catch (error) {
      logFailure('加载档案详情失败:', error);
      return isRecord(error) && Number(error.code) === API_ERROR_CODES.NOT_FOUND ? null : undefined;
    }
  }

  private searchReports() {
    return this.reports.search().catch((error: unknown) => void logFailure('加载报告列表失败:', error));
  }

  /** Loads everything anew, also what is shown: it may be that it can't be drawn. */
  readonly retry = (): void => {
    this.state.setState({ isLoading: true, hasFailed: false });
    void this.load(this.state.getState().profileId);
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

  /** Reads the profile anew: after something about it was saved, or it couldn't be had. Fails as the request fails. */
  readonly handleRefreshProfile = async (): Promise<void> => {
    const { profileId } = this.state.getState();
    if (!profileId) return;
    const isLatest = this.changes.begin();
    const details = (await this.getProfileInfo(profileId)) ?? null;
    if (isLatest()) this.state.setState({ details, hasFailed: !details });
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

const loading = (profileId: string | null): ShownProfileState => ({
  profileId,
  details: knownProfile(profileId) ?? null,
  isLoading: true,
  hasFailed: false,
});
