import {
  FIREBASE_FIRST_REPORT_PENDING_KEY,
  FIREBASE_REPORT_PENDING_KEY,
  FIREBASE_SKILL_ASSET_PENDING_KEY,
} from '@/core/storage/StorageKeys';
import type { FirebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValue } from '@/platform/keyValue';
import { FirebaseChannel, logCoreEvent } from './FirebaseChannel';
import { FIREBASE_REPORT_NAMES, wholeMilliseconds, type CoreEventParams } from './FirebaseCoreEvents';
import {
  finishedRequests,
  hasSucceeded,
  isComplete,
  outcomeOf,
  profilesOf,
  readFirstReportCandidates,
  readPending,
  statusOf,
  writeLedger,
  type FirstReportCandidate,
  type GeneratedAsset,
  type GeneratedReport,
  type ReportGenerationAttempt,
  type SkillAssetRequest,
} from './generationLedgers';
import { screenName, screenRoute } from './screenNames';

const MAX_REPORT_VERSIONS = 128;

/** What the app reports to Firebase Analytics. Call it and go on: no operation fails, and none needs to be awaited. */
export class FirebaseAnalyticsService extends FirebaseChannel {
  private lastScreenRoute?: string;
  /** The last version seen of each report, by profile and type. */
  private readonly reportVersions = new Map<string, string>();

  setUserId(userId: string | null | undefined): Promise<void> {
    return this.enqueue((analytics) => analytics.setUserId(userId ?? null));
  }

  trackLogin(method: string): Promise<void> {
    return this.enqueue((analytics) => analytics.logEvent('login', { method }));
  }

  trackSignUp(userId: string, method: string): Promise<void> {
    return this.enqueue(async (analytics) => {
      await analytics.setUserId(userId);
      await analytics.logEvent('sign_up', { method });
    });
  }

  trackScreen(path: string): Promise<void> {
    return this.enqueue(async (analytics) => {
      const route = screenRoute(path);
      if (route === this.lastScreenRoute) return;
      const name = screenName(route);
      await analytics.logEvent('screen_view', { screen_name: name, screen_class: name });
      this.lastScreenRoute = route;
    });
  }

  trackShare(content_type: string, method: string, share_outcome: string): Promise<void> {
    return this.enqueue((analytics) => analytics.logEvent('share', { content_type, method, share_outcome }));
  }

  trackPdfSharePreparationCancelled(report_kind: string): Promise<void> {
    return this.enqueue((analytics) => analytics.logEvent('pdf_share_prepare_cancel', { report_kind }));
  }

  trackAssetDetailRender(durationMs: number, ready_source: string): Promise<void> {
    return this.enqueue((analytics) =>
      analytics.logEvent('asset_detail_render', {
        content_type: 'html_document',
        duration_ms: wholeMilliseconds(durationMs),
        ready_source,
        render_outcome: ready_source === 'error' ? 'error' : 'ready',
      }),
    );
  }

  /** For an account that is deleted: nobody asks for its reports and assets any more. */
  forgetRequests(): Promise<void> {
    return this.enqueue(async () => {
      this.reportVersions.clear();
      await keyValue.removeMany([
        FIREBASE_FIRST_REPORT_PENDING_KEY,
        FIREBASE_REPORT_PENDING_KEY,
        FIREBASE_SKILL_ASSET_PENDING_KEY,
      ]);
    });
  }

  // Reports: begin, then accept or fail; the outcome comes with a later search.

  beginReportRequest(profileId: string, types: readonly string[]): ReportGenerationAttempt[] {
    const attempts = [...new Set(types)].map((type): ReportGenerationAttempt => {
      const previousVersion = this.reportVersions.get(`${profileId}:${type}`);
      const startedAt = Date.now();
      return previousVersion
        ? { profileId, type, startedAt, previousVersion, generationType: 'regenerate' }
        : { profileId, type, startedAt, generationType: 'initial' };
    });
    for (const attempt of attempts) void this.trackCoreEvent('report_generate_start', paramsOf(attempt));
    return attempts;
  }

  /** Of two requests for the same report, the newer one is waited for. */
  acceptReportRequest(attempts: readonly ReportGenerationAttempt[]): Promise<void> {
    return this.enqueue(async () => {
      const pending = await readPending<ReportGenerationAttempt>(FIREBASE_REPORT_PENDING_KEY);
      const kept = pending.filter((entry) => !attempts.some((attempt) => isSameReport(entry, attempt)));
      await writeLedger(FIREBASE_REPORT_PENDING_KEY, [...kept, ...attempts]);
    });
  }

  failReportRequest(attempts: readonly ReportGenerationAttempt[], failure_reason: string): void {
    for (const attempt of attempts)
      void this.trackCoreEvent('report_generate_fail', {
        ...paramsOf(attempt),
        failure_reason,
        duration_ms: Date.now() - attempt.startedAt,
      });
  }

  /** For every answer of a report search. `profileId`: whose reports were searched for, when it was one profile's. */
  observeReportResults(reports: readonly GeneratedReport[], profileId?: string | null): Promise<void> {
    void this.observeFirstReportResults(reports, profileId);
    return this.enqueue(async (analytics) => {
      const pending = await readPending<ReportGenerationAttempt>(FIREBASE_REPORT_PENDING_KEY);
      const settled = new Map<ReportGenerationAttempt, 'complete' | 'fail'>();
      for (const report of reports) {
        for (const profile of profilesOf(report, profileId)) {
          this.rememberReportVersion(profile, report);
          const attempt = pending.find((entry) =>
            isSameReport(entry, { profileId: profile, type: report.type }),
          );
          const outcome = attempt && outcomeOf(attempt, report);
          if (outcome && !settled.has(attempt)) settled.set(attempt, outcome);
        }
      }
      await writeLedger(
        FIREBASE_REPORT_PENDING_KEY,
        pending.filter((attempt) => !settled.has(attempt)),
      );
      for (const [attempt, outcome] of settled)
        await logCoreEvent(analytics, `report_generate_${outcome}`, {
          ...paramsOf(attempt),
          ...(outcome === 'fail' && { failure_reason: 'server_error' }),
          duration_ms: Date.now() - attempt.startedAt,
        });
    });
  }

  private rememberReportVersion(profileId: string, { type, version }: GeneratedReport) {
    if (version?.id) this.reportVersions.set(`${profileId}:${type}`, version.id);
    const [oldest] = this.reportVersions.keys();
    if (this.reportVersions.size > MAX_REPORT_VERSIONS && oldest) this.reportVersions.delete(oldest);
  }

  /** Whichever of these reports arrives first is the first of this installation. */
  rememberFirstReportRequest(profileId: string, types: readonly string[]): Promise<void> {
    return this.enqueue(async () => {
      if (!profileId || (await this.hasFirstEvent('first_report_generate_success'))) return;
      const candidates = await readFirstReportCandidates(FIREBASE_FIRST_REPORT_PENDING_KEY);
      for (const type of types) {
        const candidate: FirstReportCandidate = { profileId, type };
        if (type && !candidates.some((known) => isSameReport(known, candidate))) candidates.push(candidate);
      }
      await writeLedger(FIREBASE_FIRST_REPORT_PENDING_KEY, candidates);
    });
  }

  private observeFirstReportResults(reports: readonly GeneratedReport[], searched?: string | null) {
    return this.enqueue(async (analytics) => {
      if (await this.hasFirstEvent('first_report_generate_success')) return;
      const candidates = await readFirstReportCandidates(FIREBASE_FIRST_REPORT_PENDING_KEY);
      const first = reports.find(
        (report) =>
          hasSucceeded(report) &&
          profilesOf(report, searched).some((profileId) =>
            candidates.some((candidate) => isSameReport(candidate, { profileId, type: report.type })),
          ),
      );
      if (!first) return;
      const params = { report_type: reportName(first.type) };
      await this.logFirstEvent(analytics, 'first_report_generate_success', params);
      await keyValue.remove(FIREBASE_FIRST_REPORT_PENDING_KEY);
    });
  }

  // Skills: remember each asset that a run delivers, then close or fail the run; the outcome may come with a later search.

  rememberSkillAsset(
    requestKey: string,
    asset: GeneratedAsset,
    params: CoreEventParams,
    startedAt: number,
  ): Promise<void> {
    return this.enqueue(async () => {
      const requests = await readSkillRequests();
      const known = requests.find((request) => request.requestKey === requestKey);
      if (known?.reported) return;
      const request: SkillAssetRequest = known ?? { requestKey, startedAt, params, assets: {} };
      if (!known) requests.push(request);
      request.assets[asset.id] = statusOf(asset);
      await writeLedger(FIREBASE_SKILL_ASSET_PENDING_KEY, requests);
    });
  }

  /** The run has ended, by itself or by the user: no further asset will come. */
  closeSkillAssetRequest(requestKey: string): Promise<void> {
    return this.enqueue(async (analytics) => {
      const requests = await readSkillRequests();
      const request = requests.find((each) => each.requestKey === requestKey);
      if (request) request.closed = true;
      await settleSkillAssets(requests, analytics);
    });
  }

  failSkillAssetRequest(requestKey: string, failure_reason: string): Promise<void> {
    return this.enqueue(async (analytics) => {
      const requests = await readSkillRequests();
      const request = requests.find((each) => each.requestKey === requestKey);
      if (!request || request.reported) return;
      request.reported = true;
      await writeLedger(FIREBASE_SKILL_ASSET_PENDING_KEY, requests);
      const duration_ms = Date.now() - request.startedAt;
      await logCoreEvent(analytics, 'skill_generate_fail', {
        ...request.params,
        failure_reason,
        duration_ms,
      });
    });
  }

  /** For every answer of an asset search. */
  observeSkillAssetResults(assets: readonly GeneratedAsset[]): Promise<void> {
    return this.enqueue(async (analytics) => {
      const requests = await readSkillRequests();
      if (requests.length === 0) return;
      for (const request of requests.filter(({ reported }) => !reported))
        for (const asset of assets) {
          if (Object.hasOwn(request.assets, asset.id)) request.assets[asset.id] = statusOf(asset);
        }
      await settleSkillAssets(requests, analytics);
    });
  }
}

export default new FirebaseAnalyticsService();

const reportName = (type: string) => FIREBASE_REPORT_NAMES[type] ?? '其他报告';

const paramsOf = ({ type, generationType }: ReportGenerationAttempt): CoreEventParams => ({
  report_type: reportName(type),
  generation_type: generationType,
});

const isSameReport = (a: FirstReportCandidate, b: FirstReportCandidate) =>
  a.profileId === b.profileId && a.type === b.type;

const readSkillRequests = () => readPending<SkillAssetRequest>(FIREBASE_SKILL_ASSET_PENDING_KEY);

/** Sends the outcome of every request that has just finished. It is marked first: no outcome is ever sent twice. */
async function settleSkillAssets(requests: SkillAssetRequest[], analytics: FirebaseAnalytics): Promise<void> {
  const finished = finishedRequests(requests);
  for (const request of finished) request.reported = true;
  await writeLedger(FIREBASE_SKILL_ASSET_PENDING_KEY, requests);
  for (const { assets, params, startedAt } of finished) {
    const outcome = { ...params, completion_source: '资产结果', duration_ms: Date.now() - startedAt };
    if (isComplete(assets)) await logCoreEvent(analytics, 'skill_generate_complete', outcome);
    else await logCoreEvent(analytics, 'skill_generate_fail', { ...outcome, failure_reason: 'server_error' });
  }
}
