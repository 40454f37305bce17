import type { OnboardingProfileDraft, Profile } from '@/profiles/types';
import { localBackend } from '@/testing/localBackend';
import { withConfiguration } from '@/testing/withConfiguration';

// What a dashboard stands on, against the local back end.
const backend = localBackend();
let app: ReturnType<typeof launch>;
let leave: jest.Mock;
let page: InstanceType<typeof app.ShownProfile>;
/** Mei's profiles by their names. */
let ids: Record<string, string>;

const launch = () =>
  withConfiguration(
    { APP_ENV: 'development', API_BASE_URL_DEFAULT: backend.url, API_BASE_URL_BACKUP: backend.url },
    () => ({
      ...jest.requireActual<typeof import('@/testing/sessionModules')>('@/testing/sessionModules'),
      ...jest.requireActual<typeof import('@/chat/engine/useAgentsStore')>('@/chat/engine/useAgentsStore'),
      ...jest.requireActual<typeof import('@/chat/engine/Conversation')>('@/chat/engine/Conversation'),
      ...jest.requireActual<typeof import('@/chat/engine/entry/ChartFocus')>(
        '@/chat/engine/entry/ChartFocus',
      ),
      ...jest.requireActual<typeof import('@/profiles/profileListCache')>('@/profiles/profileListCache'),
      ...jest.requireActual<typeof import('@/profiles/useProfilesDashboard')>(
        '@/profiles/useProfilesDashboard',
      ),
      ...jest.requireActual<typeof import('@/profiles/useMainProfileStore')>(
        '@/profiles/useMainProfileStore',
      ),
      ...jest.requireActual<typeof import('@/profiles/useProfilesByUserStore')>(
        '@/profiles/useProfilesByUserStore',
      ),
      ...jest.requireActual<typeof import('@/home/homeProfile')>('@/home/homeProfile'),
      ...jest.requireActual<typeof import('../birth/profileEdit')>('../birth/profileEdit'),
      ...jest.requireActual<typeof import('../birth/saveProfile')>('../birth/saveProfile'),
      ...jest.requireActual<typeof import('../inChat/BaziFocus')>('../inChat/BaziFocus'),
      ...jest.requireActual<typeof import('../inChat/profileRequestCache')>('../inChat/profileRequestCache'),
      ...jest.requireActual<typeof import('../luck/LuckSignals')>('../luck/LuckSignals'),
      ...jest.requireActual<typeof import('../reports/ReportDownload')>('../reports/ReportDownload'),
      ...jest.requireActual<typeof import('./chooseOwnProfile')>('./chooseOwnProfile'),
      ...jest.requireActual<typeof import('./onboardingProfile')>('./onboardingProfile'),
      ...jest.requireActual<typeof import('./ownProfile')>('./ownProfile'),
      ...jest.requireActual<typeof import('./profileChat')>('./profileChat'),
      ...jest.requireActual<typeof import('./ShownProfile')>('./ShownProfile'),
    }),
  );

beforeEach(async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const { password } = (await backend.post('/test/seed')).data;
  app = launch();
  app.connectApiService();
  await app.checkAuthStatus();
  await app.signIn('password', { identifier: 'mei@example.com', password });
  const stored: Profile[] = (await backend.get('/test/stored/profiles')).data;
  const own = stored.filter(({ userId }) => userId === stored[0]?.userId);
  ids = Object.fromEntries(own.map(({ id, nickname }) => [nickname, id]));
  leave = jest.fn();
  page = new app.ShownProfile(leave);
});
afterEach(() => {
  page.close();
  app.stopRefreshing();
  if (app.ToastManager.current) app.ToastManager.hide(app.ToastManager.current);
  jest.restoreAllMocks();
});

const fault = (path: string, more: object) => backend.post('/test/faults', { path, ...more });
const calls = async (path: string): Promise<number> => (await backend.get('/test/calls')).data[path] ?? 0;
const shown = () => {
  const { details, isLoading, hasFailed } = page.state.getState();
  return {
    name: details?.nickname,
    reports: page.reports.state.getState().reports.length,
    isLoading,
    hasFailed,
  };
};
const toast = () => app.ToastManager.current?.message;

test('shows the profile that was asked for last, whatever arrives for the one before', async () => {
  const loaded = (name: string, reports: number) => ({ name, reports, isLoading: false, hasFailed: false });
  await page.load(ids.Mei!);
  expect(shown()).toEqual(loaded('Mei', 6));

  await fault(`/rest/profiles/${ids.Mei}`, { delay: 300, times: 1 });
  const late = page.handleRefreshProfile();
  const loading = page.load(ids.小龙!);
  expect(shown()).toEqual({ name: undefined, reports: 0, isLoading: true, hasFailed: false });
  page.setDetails({ id: ids.Mei!, nickname: 'Mei', gender: 0, solarTime: { year: 1990, month: 5, day: 17 } });
  await loading;
  await late;
  expect(shown()).toEqual(loaded('小龙', 1));

  const asked = await calls(`/rest/profiles/${ids.小龙}`);
  await page.load(ids.小龙!);
  expect(await calls(`/rest/profiles/${ids.小龙}`)).toBe(asked);
});

test('offers a retry after a failure, and leaves the page of a profile that is another one', async () => {
  await page.load(null);
  expect(shown()).toMatchObject({ isLoading: false, hasFailed: true });
  const path = `/rest/profiles/${ids.Mei}`;
  await fault(path, { times: 1, code: 404 });
  await page.load(ids.Mei!);
  expect(shown()).toEqual({ name: undefined, reports: 0, isLoading: false, hasFailed: true });
  expect(leave).not.toHaveBeenCalled();

  await fault('/rest/reports/search', { times: 1, code: 400 });
  page.retry();
  await new Promise<void>((done) => page.state.subscribe(({ isLoading }) => isLoading || done()));
  expect(shown()).toMatchObject({ name: 'Mei', reports: 0, hasFailed: false });

  // What is shown may be impossible to draw.
  await fault(path, { times: 1, data: { id: ids.Mei, nickname: 'Mei Wu' } });
  page.retry();
  await new Promise<void>((done) => page.state.subscribe(({ isLoading }) => isLoading || done()));
  expect(shown()).toMatchObject({ name: 'Mei Wu', reports: 6 });

  await fault(path, { data: { id: 'another' } });
  await page.handleRefreshProfile();
  await page.handleRefreshProfile();
  expect(toast()).toMatch(/not found/);
  expect(leave).toHaveBeenCalledTimes(1);
});

test('shows a chart that was read before at once, and what became of it since', async () => {
  const { Mei, 小龙 } = ids as { Mei: string; 小龙: string };
  const reopen = (id: string) => new app.ShownProfile(leave, id);
  const nameIn = ({ state }: typeof page) => state.getState().details?.nickname;
  await page.load(Mei);
  const details = page.state.getState().details!;

  const again = reopen(Mei);
  expect(again.state.getState()).toMatchObject({ isLoading: true, details });
  await again.load(Mei);
  expect(again.state.getState()).toEqual({ profileId: Mei, details, isLoading: false, hasFailed: false });
  expect(again.state.getState().details).toBe(details);

  // Without an answer it stays, until it can be read again.
  const path = `/rest/profiles/${Mei}`;
  await fault(path, { times: 1, code: 400 });
  const offline = reopen(Mei);
  await offline.load(Mei);
  expect(offline.state.getState()).toMatchObject({ details, isLoading: false, hasFailed: true });
  await fault(path, { times: 1, data: { ...details, nickname: 'Mei Wu' } });
  await offline.handleRefreshProfile();
  expect([nameIn(offline), offline.state.getState().hasFailed]).toEqual(['Mei Wu', false]);

  // Who has asked before hears what was before.
  await fault(path, { delay: 300, times: 1, data: { ...details, nickname: 'Mei Wu' } });
  const late = offline.handleRefreshProfile();
  await page.handleRefreshProfile();
  await late;
  expect(nameIn(reopen(Mei))).toBe('Mei');

  // An edit is newer than the answer that was on its way.
  await fault(path, { delay: 300, times: 1 });
  const edited = reopen(Mei);
  const loading = edited.load(Mei);
  edited.setDetails({ ...details, nickname: 'Mei Lin' });
  await loading;
  expect(nameIn(edited)).toBe('Mei Lin');
  await app.saveProfile(details, { ...app.startEdit(details, ''), name: 'Mei Li' });
  expect(nameIn(reopen(Mei))).toBe('Mei Li');

  // Deleted elsewhere, deleted here, and of somebody who has signed out.
  await fault(path, { times: 1, code: 404 });
  const gone = reopen(Mei);
  await gone.load(Mei);
  expect([gone.state.getState().hasFailed, nameIn(gone), nameIn(reopen(Mei))]).toEqual([
    true,
    undefined,
    undefined,
  ]);
  await page.load(小龙);
  await app.deleteShownProfile(小龙, null);
  expect(nameIn(reopen(小龙))).toBeUndefined();
  await page.load(Mei);
  expect(nameIn(reopen(Mei))).toBe('Mei Li');
  await app.useAuthStore.getState().clearAuthState();
  expect(nameIn(reopen(Mei))).toBeUndefined();
});

test('has reports written and mended for the profile that is shown, once, also when the answer is lost', async () => {
  const statuses = () =>
    page.reports.state.getState().reports.map(({ type, version }) => `${type} ${version.status}`);
  await page.load(ids.小龙!);
  const [failed] = page.reports.state.getState().reports;
  const wanted = { reportId: failed!.id, reportVersionId: failed!.version.id };
  await fault('/rest/reports/fix', { lost: true, times: 1 });
  await Promise.all([page.reports.handleFixReport(wanted), page.reports.handleFixReport(wanted)]);
  expect([statuses(), toast()]).toEqual([['PERSONALITY PROCESSING'], undefined]);
  await page.reports.handleFixReport(wanted);
  expect(toast()).toMatch(/try again later/);

  const creating = '/rest/reports/create-single-profile-reports';
  await page.reports.handleGenerateReport({ free: false, types: ['WEALTH', 'LOVE', 'CAREER', 'LIFE'] });
  expect(statuses().slice(1)).toEqual(
    ['LIFE', 'CAREER', 'LOVE', 'WEALTH'].map((type) => `${type} PROCESSING`),
  );
  await fault(creating, { lost: true });
  await page.reports.handleGenerateReport({ free: false, types: ['YEAR2026'] });
  expect([statuses().at(-1), await calls(creating)]).toEqual(['YEAR2026 PROCESSING', 2]);

  // The answer comes when somebody else is shown.
  await fault('/rest/reports/create-free-personality-report', { delay: 200 });
  await page.load(ids.外婆!);
  const begun = page.reports.handleGenerateReport({ free: true, types: ['PERSONALITY'] });
  await page.load(ids.Jun!);
  await begun;
  expect(shown()).toMatchObject({ name: 'Jun', reports: 0 });
});

test('the home screen follows the profile that is made the own one, and gets another when that is deleted', async () => {
  const own = () => app.useMainProfileStore.getState().mainProfile?.nickname;
  const listed = () => app.useProfilesByUserStore.getState().profilesByUser.map(({ nickname }) => nickname);
  await page.load(ids.Jun!);
  await app.setAsSelf(ids.Jun!, page.getProfileInfo, page.setDetails);
  expect([own(), listed()[0], page.state.getState().details?.isDefault]).toEqual(['Jun', 'Jun', true]);
  expect(app.useMainProfileStore.getState().defaultProfileRefreshRequestedAt).toBe(0);
  await fault(`/rest/profiles/${ids.Jun}`, { times: 1, code: 400 });
  await app.setAsSelf(ids.Jun!, page.getProfileInfo, page.setDetails);
  expect(toast()).toMatch(/^Successfully/);

  const asked = await calls('/rest/profiles/search');
  expect(await app.deleteShownProfile(ids.小龙!, null)).toBe(true);
  expect([own(), listed().includes('小龙'), await calls('/rest/profiles/search')]).toEqual([
    'Jun',
    false,
    asked,
  ]);

  await fault('/rest/profiles/delete', { times: 1, code: 400 });
  await expect(app.deleteShownProfile(ids.Jun!, null)).rejects.toMatchObject({ code: 400 });
  expect(own()).toBe('Jun');
  expect(await app.deleteShownProfile(ids.Jun!, null)).toBe(true);
  const [next] = listed();
  expect(next).not.toBe('Jun');
  expect(own()).toBe(next);
  // Without a list nobody knows who is next: the home screen asks by itself.
  await fault('/rest/profiles/search', { code: 400 });
  expect(await app.deleteShownProfile(ids[next!]!, null)).toBe(true);
  expect([own(), listed().includes(next!)]).toEqual([undefined, false]);
});

test('a link to the dashboard leads to the profile shown last, and to the own one once that is deleted', async () => {
  const shownLast = () => app.useProfilesDashboard.getState().profileUserId.id;
  await app.refreshDefaultHomeProfile();
  app.useProfilesDashboard.getState().updateProfileUserId({ id: ids.Jun! });
  expect([app.chooseOwnProfile(), shownLast()]).toEqual([true, ids.Jun]);
  await app.deleteShownProfile(ids.Jun!, null);
  expect([app.chooseOwnProfile(), shownLast()]).toEqual([true, ids.Mei]);
});

test('a quick correction of the own profile reaches the home screen', async () => {
  const own = () => app.useMainProfileStore.getState().mainProfile;
  await app.refreshDefaultHomeProfile();
  await page.load(ids.Mei!);
  const details = page.state.getState().details!;
  const edit = app.startEdit(details, '');
  const solar = { year: 1991, month: 6, day: 7, hour: 8, minute: 9, formatedTime: '' };
  await app.saveProfile(details, { ...edit, name: 'Mei Lin', date: { ...edit.date, solar } });
  expect(own()).toMatchObject({ nickname: 'Mei Lin', solarTime: { year: 1991, month: 6, day: 7 } });

  // What hangs on the chart comes when the home screen is looked at, however short ago that was.
  expect(app.useMainProfileStore.getState().defaultProfileRefreshRequestedAt).toBeGreaterThan(0);
  await app.refreshDefaultHomeProfile();
  expect(own()?.日柱天干).toBe(own()?.bazi?.[4]);
  expect(own()?.日柱天干).not.toBe(details.bazi?.[4]);
});

test('who is renamed, and who is deleted, is so in conversations and on the device, too', async () => {
  const userId = app.useUserStore.getState().userInfo?.id;
  await page.load(ids.Jun!);
  const jun = page.state.getState().details!;
  await app.saveProfileListToCache([jun], userId);
  const conversation = app.createConversation('quilmar', 'thread', { id: 'quilmar', content: '' });
  const focus = new app.ChartFocus(conversation, new Map());
  focus.choose(app.focusOn(jun));
  const known = async () => [
    app.readFocus(conversation.getState(), focus.state.getState()).active?.name,
    ...(await app.loadProfileListFromCache(userId)).map(({ nickname }) => nickname),
  ];

  await app.saveProfile(jun, { ...app.startEdit(jun, ''), name: 'Junior' });
  expect(await known()).toEqual(['Junior', 'Junior']);
  await app.deleteShownProfile(jun.id, null);
  expect(await known()).toEqual([undefined]);
  focus.dispose();
});

test('makes a file of the finished reports, under the name of their person', async () => {
  const downloadFile = jest.fn(async () => ({ saved: true }));
  const download = new app.ReportDownload(downloadFile);
  const reached = (step: string) =>
    new Promise<void>((done) => {
      const look = () => download.state.getState().downloadStep === step && done();
      download.state.subscribe(look);
      look();
    });
  await page.load(ids.Mei!);
  const { reports } = page.reports.state.getState();
  await download.start({ profileId: ids.Mei!, nickname: '小 梅', reports, language: 'zh_cn' });
  expect(download.state.getState().downloadStep).toBe('generating');
  // The file is made in five seconds.
  const { now } = Date;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 10_000);
  await reached('generated');
  await download.startFileDownload();
  expect(downloadFile).toHaveBeenCalledWith(expect.objectContaining({ fileName: '小 梅的报告.pdf' }));
  expect(download.state.getState()).toMatchObject({ downloadStep: 'saved', downloadProgress: 1 });
  download.close();
});

test('brings the signals of the last choice, and none from before the birth', async () => {
  await page.load(ids.Mei!);
  const details = page.state.getState().details!;
  const signals = new app.LuckSignals();
  const path = `/rest/profiles/${ids.Mei}/get-luck-cycles`;
  const choose = (year: number, month?: number) =>
    signals.updateFortunesSignals(
      details,
      { fromDate: { year, month }, luckDepth: month ? '流月' : '流年', limit: 1 },
      {},
    );
  const levels = () => Object.values(signals.outcome.getState().context).map(({ type }) => type);

  await fault(path, { delay: 200, times: 1 });
  await Promise.all([choose(2025), choose(2026, 3)]);
  expect(levels()).toEqual(['大运', '流年', '流月', '流月']);
  await fault(path, { delay: 200, times: 1 });
  await Promise.all([choose(2025), choose(1990, 4)]);
  expect([levels(), await calls(path)]).toEqual([[], 3]);

  await choose(1990);
  expect(levels()).toEqual(['大运', '流年', '流年']);
  await fault(path, { code: 500 });
  await choose(2030);
  expect(levels()).toEqual([]);
  expect(console.warn).toHaveBeenCalledWith(
    'Failed to load luck cycle signals:',
    expect.not.objectContaining({ config: expect.anything() }),
  );
});

test('makes the first profile of what was entered in the onboarding, and shows it', async () => {
  const draft: OnboardingProfileDraft = {
    ...{ dateKind: 'lunar', year: 2001, month: -4, day: 23, hour: 14, minute: 30 },
    ...{ location: '', nickname: ' Luna ', gender: '女' },
  };
  expect(await app.createProfileFromOnboardingDraft()).toBe('nothing');
  app.useOnboardingProfileDraftStore.getState().setDraft(draft);
  await fault('/rest/profiles', { times: 1, code: 400 });
  expect(await app.createProfileFromOnboardingDraft()).toBe('failed');
  expect(app.useOnboardingProfileDraftStore.getState().draft).toBe(draft);

  await fault('/rest/profiles', { times: 1, status: 503 });
  expect(await app.createProfileFromOnboardingDraft()).toBe('created');
  expect(app.useOnboardingProfileDraftStore.getState().draft).toBeNull();
  const { id, nickname } = app.useProfilesDashboard.getState().profileUserId;
  expect(nickname).toBe('Luna');
  await page.load(id);
  expect(page.state.getState().details).toMatchObject({
    nickname: 'Luna',
    gender: 0,
    solarTime: { year: 2001, month: 6, day: 14, hour: 14, minute: 30 },
  });
});

test('goes on with the chat of the same dashboard and the same person alone', () => {
  const { updateProfileUserId } = app.useProfilesDashboard.getState();
  const intent = () => {
    const { id, threadId, newChat, content, source } = app.useAgentsStore.getState().agentChatUserId;
    // Known before the agents are.
    expect(id).toBe('quilmar');
    return { threadId, newChat, content, source };
  };
  updateProfileUserId({ id: 'a', content: '' });
  const [own, other] = [app.createProfileChatId(), app.createProfileChatId()];
  app.prepareProfileChat(own, 'Why?');
  expect(intent()).toEqual({ threadId: '', newChat: true, content: 'Why?', source: 'profile' });
  // As the chat does.
  updateProfileUserId({ profileChatProfileId: 'a', profileChatThreadId: 't' });
  app.prepareProfileChat(own);
  expect(intent()).toEqual({ threadId: 't', newChat: false, content: 'Why?', source: 'profile' });

  updateProfileUserId({ id: 'b' });
  app.prepareProfileChat(own);
  expect(intent().newChat).toBe(true);
  updateProfileUserId({ id: 'a', profileChatProfileId: 'a', profileChatThreadId: 't' });
  app.prepareProfileChat(other);
  expect(intent().newChat).toBe(true);
});

test('looks each profile of a chat up once', async () => {
  const before = await calls('/rest/profiles/search');
  const found = await Promise.all([app.requestProfile(ids.Mei!), app.requestProfile(ids.Mei!)]);
  expect(found.map((profile) => profile?.nickname)).toEqual(['Mei', 'Mei']);
  expect(await calls('/rest/profiles/search')).toBe(before + 1);
  await fault('/rest/profiles/search', { code: 400 });
  expect([await app.requestProfile(ids.Jun!), app.profileRequestCache.size]).toEqual([null, 0]);
});
