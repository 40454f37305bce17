import {
  FIREBASE_FIRST_REPORT_PENDING_KEY,
  FIREBASE_REPORT_PENDING_KEY,
  FIREBASE_SKILL_ASSET_PENDING_KEY,
} from '@/core/storage/StorageKeys';
import type { FirebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValue } from '@/platform/keyValue';
import { FirebaseAnalyticsService } from './FirebaseAnalyticsService';
import type { GeneratedReport } from './generationLedgers';

const NOW = Date.parse('2026-03-01T08:00:00Z');
const DAY_MS = 24 * 60 * 60 * 1000;

let sent: [string, Record<string, string | number>][];
let service: FirebaseAnalyticsService;

/** Also plays a restart: what is stored stays. */
function launch() {
  const analytics: FirebaseAnalytics = {
    setAnalyticsCollectionEnabled: async () => {},
    setUserId: async () => {},
    logEvent: async (...event) => void sent.push(event),
    getAppInstanceId: async () => null,
  };
  service = new FirebaseAnalyticsService(async () => analytics);
  void service.initialize();
}

beforeEach(async () => {
  jest.useFakeTimers({ now: NOW });
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation();
  await keyValue.removeMany(await keyValue.keys());
  sent = [];
  launch();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const ledger = async (key: string): Promise<Record<string, unknown>[]> =>
  JSON.parse((await keyValue.get(key)) ?? '[]');

/** The outcomes sent so far; forgets them. */
const outcomes = () =>
  sent
    .splice(0)
    .filter(([name]) => /complete|fail|success/.test(name))
    .map(([name, { failure_reason }]) => (failure_reason ? `${name}: ${failure_reason}` : name));

const report = (
  version: GeneratedReport['version'],
  text = '正文',
  profileIds = ['p1'],
): GeneratedReport => ({
  type: 'LOVE',
  profileIds,
  version: { content: { paragraphs: [{ text: ' ' }, { text }] }, ...version },
});
const at = (offset: number) => new Date(NOW + offset).toISOString();

describe('reports', () => {
  const ask = async () => {
    const attempts = service.beginReportRequest('p1', ['LOVE']);
    await service.acceptReportRequest(attempts);
    return attempts;
  };

  test.each<[string, GeneratedReport, string[]]>([
    [
      'a version made since',
      report({ id: 'v1', status: 'SUCCESS', createdAt: at(0) }),
      ['report_generate_complete'],
    ],
    [
      'a failed one',
      report({ id: 'v1', status: 'FAILED', createdAt: at(1) }),
      ['report_generate_fail: server_error'],
    ],
    ['one that is still written', report({ id: 'v1', status: 'PROCESSING', createdAt: at(1) }), []],
    ['one without content', report({ id: 'v1', status: 'SUCCESS', createdAt: at(1) }, ' '), []],
    ['an older one', report({ id: 'v1', status: 'SUCCESS', createdAt: at(-1) }), []],
    ['one of unknown age', report({ id: 'v1', status: 'SUCCESS' }), []],
    ['one of somebody else', report({ id: 'v1', status: 'SUCCESS', createdAt: at(1) }, '正文', ['p2']), []],
    ['one of nobody', report({ id: 'v1', status: 'SUCCESS', createdAt: at(1) }, '正文', []), []],
  ])('a first request is settled, or not, by %s', async (_version, found, expected) => {
    await ask();
    await service.observeReportResults([found, found]);
    await service.observeReportResults([found]);
    expect(outcomes()).toEqual(expected);
    expect(await ledger(FIREBASE_REPORT_PENDING_KEY)).toHaveLength(expected.length === 0 ? 1 : 0);
  });

  test('a renewed report is settled by another version than the one before, also after a restart', async () => {
    const old = report({ id: 'v1', status: 'SUCCESS', createdAt: at(-DAY_MS) }, '正文', []);
    await service.observeReportResults([old], 'p1');
    const [attempt] = await ask();
    expect(attempt).toMatchObject({ previousVersion: 'v1', generationType: 'regenerate' });
    expect(sent.at(-1)).toEqual([
      'report_generate_start',
      expect.objectContaining({ report_type: '婚恋报告', generation_type: 'regenerate' }),
    ]);
    launch();
    jest.setSystemTime(NOW + 60_000);
    await service.observeReportResults([old], 'p1');
    expect(outcomes()).toEqual([]);
    await service.observeReportResults([report({ id: 'v2', status: 'SUCCESS' }, '正文', [])], 'p1');
    expect(sent).toEqual([['report_generate_complete', expect.objectContaining({ duration_ms: 60_000 })]]);
  });

  test('a newer request takes the place of the older one, the ledger keeps 64, and a week ends the wait', async () => {
    const profiles = Array.from({ length: 65 }, (_, index) => `p${index}`);
    for (const profile of [...profiles, 'p5'])
      await service.acceptReportRequest(service.beginReportRequest(profile, ['LOVE', 'LOVE']));
    const waiting = (await ledger(FIREBASE_REPORT_PENDING_KEY)).map(({ profileId }) => profileId);
    expect(waiting).toEqual([...profiles.slice(1).filter((profile) => profile !== 'p5'), 'p5']);

    jest.setSystemTime(NOW + 7 * DAY_MS);
    await service.observeReportResults([report({ id: 'v1', status: 'SUCCESS', createdAt: at(1) })]);
    expect(outcomes()).toEqual([]);
    expect(await ledger(FIREBASE_REPORT_PENDING_KEY)).toEqual([]);
  });

  test('the first report of an installation is told once, ahead of its completion', async () => {
    const found = report({ id: 'v1', status: 'SUCCESS', createdAt: at(1) });
    await ask();
    await service.rememberFirstReportRequest('p1', ['LOVE', 'LOVE', '']);
    expect(await ledger(FIREBASE_FIRST_REPORT_PENDING_KEY)).toEqual([{ profileId: 'p1', type: 'LOVE' }]);
    await service.observeReportResults([report({ id: 'v0', status: 'SUCCESS' }, ' '), found]);
    expect(outcomes()).toEqual(['first_report_generate_success', 'report_generate_complete']);

    launch();
    await service.rememberFirstReportRequest('p1', ['LOVE']);
    await service.observeReportResults([found]);
    expect(outcomes()).toEqual([]);
    expect(await keyValue.get(FIREBASE_FIRST_REPORT_PENDING_KEY)).toBeNull();
  });

  test('nobody waits any more for what belonged to a deleted account', async () => {
    await ask();
    await service.rememberFirstReportRequest('p1', ['LOVE']);
    await service.forgetRequests();
    expect(JSON.stringify(await keyValue.getMany(await keyValue.keys()))).not.toContain('p1');
  });

  test('nothing is sent that could not be crossed off before, and a damaged ledger stops nothing else', async () => {
    await ask();
    jest.spyOn(keyValue, 'set').mockRejectedValueOnce(new Error('full'));
    const found = report({ id: 'v1', status: 'SUCCESS', createdAt: at(1) });
    await service.observeReportResults([found]);
    expect(outcomes()).toEqual([]);
    await service.observeReportResults([found]);
    expect(outcomes()).toEqual(['report_generate_complete']);

    await keyValue.set(FIREBASE_REPORT_PENDING_KEY, '[{');
    await ask();
    await service.trackLogin('sms');
    expect(sent.map(([name]) => name)).toEqual(['report_generate_start', 'login']);
    expect(await keyValue.get(FIREBASE_REPORT_PENDING_KEY)).toBe('[{');
  });

  test('a refused request fails at once', () => {
    const attempts = service.beginReportRequest('p1', ['LOVE', 'OTHER']);
    service.failReportRequest(attempts, 'request_rejected');
    return service.trackLogin('sms').then(() => {
      expect(sent[3]).toEqual([
        'report_generate_fail',
        expect.objectContaining({
          report_type: '其他报告',
          failure_reason: 'request_rejected',
          duration_ms: 0,
        }),
      ]);
    });
  });
});

describe('skills', () => {
  const deliver = (id: string, status?: string, requestKey = 'run') =>
    service.rememberSkillAsset(requestKey, { id, status }, { feature: 'skill', skill_id: 'liuyao' }, NOW);

  test.each<[string, string | undefined, string[]]>([
    ['finished', undefined, ['skill_generate_complete']],
    ['failed', 'FAILED', ['skill_generate_fail: server_error']],
    ['deleted', 'DELETED', ['skill_generate_fail: server_error']],
    ['still in work', 'PROCESSING', []],
  ])('a run has its outcome once its last asset is %s', async (_fate, status, expected) => {
    await deliver('a1', 'SUCCESS');
    await deliver('a2', 'PROCESSING');
    await service.closeSkillAssetRequest('run');
    expect(outcomes()).toEqual([]);

    launch();
    const found = [{ id: 'a2', status }, { id: 'another' }];
    await service.observeSkillAssetResults(found);
    await service.observeSkillAssetResults(found);
    expect(outcomes()).toEqual(expected);
  });

  test('a run whose assets are all there is complete as it ends; later news of it change nothing', async () => {
    await deliver('a1');
    await service.observeSkillAssetResults([{ id: 'a1' }]);
    expect(outcomes()).toEqual([]);
    jest.setSystemTime(NOW + 1500);
    await service.closeSkillAssetRequest('run');
    expect(sent).toEqual([
      [
        'skill_generate_complete',
        expect.objectContaining({ skill_id: 'liuyao', completion_source: '资产结果', duration_ms: 1500 }),
      ],
    ]);
    sent = [];
    await deliver('a2', 'PROCESSING');
    await service.failSkillAssetRequest('run', 'network');
    await service.closeSkillAssetRequest('run');
    expect(sent).toEqual([]);
    expect(await ledger(FIREBASE_SKILL_ASSET_PENDING_KEY)).toMatchObject([{ assets: { a1: 'SUCCESS' } }]);
  });

  test('a run that fails says why, whatever it has delivered', async () => {
    await deliver('a1');
    await service.failSkillAssetRequest('run', 'timeout');
    await service.failSkillAssetRequest('unknown', 'timeout');
    await service.closeSkillAssetRequest('run');
    expect(outcomes()).toEqual(['skill_generate_fail: timeout']);
  });
});
