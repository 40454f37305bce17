// The reports of the profile that a dashboard shows. While one is being written and somebody looks, the server is asked
// for news. Every answer belongs to the profile that it was asked for: it is dropped once another one is shown.
import { createStore } from 'zustand/vanilla';
import { isCancellation } from '@/core/http/cancelToken';
import { settleSentOnce } from '@/core/http/sentOnce';
import { throttle } from '@/core/util/Helpers';
import { SingleFlights } from '@/core/util/singleFlight';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import i18n from '@/i18n/i18n';
import { device } from '@/platform/device';
import ToastManager from '@/ui/overlay/ToastManager';
import { usePollingTask as createPoller } from '@/ui/util/usePollingTask';
import { createFreeReports } from './api/createFreeReports';
import { createReports } from './api/createReports';
import { fixReport } from './api/fixReport';
import type { ReportAnswer } from './api/requestReports';
import { searchReports, type ReportSearchAnswer } from './api/searchReports';
import {
  DEEP_REPORT_REQUEST,
  findTabReport,
  mergeReports,
  shouldRefreshTabReports,
  shouldStartPolling,
} from './reportList';
import type { Report, ReportFixRequest, ReportGenerateRequest } from './types';

const POLLING = { interval: 10_000, timeout: 3_600_000 };
const POLLING_DELAY_MS = 100;
const REFRESH_PAUSE_MS = 5_000;

export interface ReportFeedState {
  profileId: string | null;
  /** The same list until something in it can be seen to have changed. */
  reports: readonly Report[];
  /** The newest list couldn't be had: what is missing in this one may be there all the same. */
  isIncomplete: boolean;
}

export class ReportFeed {
  readonly state = createStore<ReportFeedState>()(() => ({
    profileId: null,
    reports: [],
    isIncomplete: false,
  }));
  private readonly poller = createPoller();
  /** Whoever asks for the same meanwhile waits for that. */
  private readonly orders = new SingleFlights<void>();
  private isVisible = true;
  private isLoading = true;
  private pollingStart: ReturnType<typeof setTimeout> | undefined;
  private cancelWaitingApply = () => {};
  /** Searches by their number. An answer that a later one has overtaken tells of the past. */
  private newestSearch = 0;
  private shownSearch = 0;

  /** The dashboard begins to load a profile: nothing of the one before stays. */
  open(profileId: string | null): void {
    this.isLoading = true;
    this.cancelWaitingApply();
    this.state.setState(({ reports }) => ({
      profileId,
      reports: mergeReports(reports, []),
      isIncomplete: false,
    }));
    this.reconsiderPolling();
  }

  /** The dashboard has loaded, with what the search brought. Without an answer the search goes on. */
  settle(reports: readonly Report[] | undefined): void {
    this.isLoading = false;
    if (reports) this.show(reports);
    else this.state.setState({ isIncomplete: true });
    this.reconsiderPolling();
  }

  setVisible(isVisible: boolean): void {
    if (isVisible === this.isVisible) return;
    this.isVisible = isVisible;
    this.reconsiderPolling();
  }

  /** Nobody looks any more: what is still under way may end, but starts nothing. */
  close(): void {
    this.cancelWaitingApply();
    this.setVisible(false);
  }

  /** Nothing when another profile, or a newer answer, is shown by now. */
  async search(): Promise<ReportSearchAnswer | undefined> {
    const { profileId } = this.state.getState();
    const number = ++this.newestSearch;
    const answer = await searchReports({ filter: { profileIds: profileId ?? '' } });
    if (answer.code !== 1) throw answer;
    if (profileId !== this.state.getState().profileId || number < this.shownSearch) return undefined;
    this.shownSearch = number;
    return answer;
  }

  /** For a tab that has come to the front, and for an app that has: what it shows may be out of date. */
  refreshTab(tab: string, subTab?: string): void {
    const { profileId, reports } = this.state.getState();
    const isStale = findTabReport(reports, tab, subTab) && shouldRefreshTabReports(reports, tab, subTab);
    if (isStale && profileId && !this.isLoading) this.refreshThrottled();
  }

  private readonly refreshThrottled = throttle(async () => {
    // Nobody asked for it, so nobody is told of a failure.
    const answer = await this.search().catch(() => undefined);
    if (answer) this.showAfterInteractions(answer);
  }, REFRESH_PAUSE_MS);

  /** Never fails: a message says when nothing was begun. */
  readonly handleGenerateReport = async ({ free, types }: ReportGenerateRequest): Promise<void> => {
    if (types.length !== 1 && types.length !== 4) return;
    const profileId = this.state.getState().profileId ?? '';
    const request =
      types.length === 4
        ? () => createReports({ types: DEEP_REPORT_REQUEST, profileId })
        : types[0] === 'PERSONALITY' && free
          ? () => createFreeReports({ profileId })
          : () => createReports({ types, profileId });
    await this.orders.run(`${profileId} ${types.join()}`, async () => {
      try {
        const isBegun = (await request()).data?.result === true;
        if (isBegun) await this.followUp(profileId || null);
        else complain();
      } catch (error) {
        if (!isCancellation(error)) complain();
      }
    });
  };

  /** Fails as the request fails: the view then offers the same again. */
  readonly handleFixReport = (request: ReportFixRequest): Promise<void> =>
    this.orders.run(`fix ${request.reportVersionId}`, async () => {
      const { profileId } = this.state.getState();
      const answer = await settleSentOnce(
        `report fix ${request.reportVersionId}`,
        () => fixReport(request),
        () => findMended(profileId ?? '', request),
      );
      if (answer.data?.result === true) await this.followUp(profileId);
      else complain();
    });

  /** Shows what was begun, unless the user has gone on to somebody else. */
  private async followUp(profileId: string | null): Promise<void> {
    const isShown = () => profileId === this.state.getState().profileId;
    if (!isShown()) return;
    const answer = await this.search().catch(() => {
      if (isShown()) this.settle(undefined);
    });
    if (!answer) return;
    this.show(answer.data?.results ?? []);
    this.poller.stop();
    if (this.isVisible && shouldStartPolling(answer)) this.startPolling();
  }

  readonly poll = async (): Promise<void> => {
    if (!this.isVisible) return this.poller.stop();
    if (device.appState() !== 'active') return;
    // After a failure the next turn tries again.
    const answer = await this.search().catch(() => undefined);
    if (!answer) return;
    this.showAfterInteractions(answer);
    if (!shouldStartPolling(answer)) this.poller.stop();
  };

  private startPolling(): void {
    this.poller.start({ task: this.poll, ...POLLING });
  }

  private reconsiderPolling(): void {
    clearTimeout(this.pollingStart);
    if (!this.isVisible || this.isLoading || !this.state.getState().profileId) return this.poller.stop();
    this.pollingStart = setTimeout(() => {
      const { reports, isIncomplete } = this.state.getState();
      if (isIncomplete || reports.some(({ version }) => version?.status === 'PROCESSING'))
        this.startPolling();
    }, POLLING_DELAY_MS);
  }

  private showAfterInteractions({ data }: ReportSearchAnswer): void {
    this.cancelWaitingApply();
    this.cancelWaitingApply = scheduleAfterInteractions(() => this.show(data?.results ?? []));
  }

  private show(next: readonly Report[]): void {
    this.cancelWaitingApply();
    const { reports: held, isIncomplete } = this.state.getState();
    const reports = mergeReports(held, next);
    if (reports === held && !isIncomplete) return;
    this.state.setState({ reports, isIncomplete: false });
    this.reconsiderPolling();
  }
}

async function findMended(
  profileIds: string,
  { reportId }: ReportFixRequest,
): Promise<ReportAnswer | undefined> {
  const { data } = await searchReports({ filter: { profileIds } });
  const report = data?.results?.find(({ id }) => id === reportId);
  return report && report.version.status !== 'FAILED' ? { code: 1, data: { result: true } } : undefined;
}

const complain = () => void ToastManager.show(i18n.t('global:error.custom'));
