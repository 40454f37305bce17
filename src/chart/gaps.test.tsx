// The back end may write null for anything that it doesn't know.
import { act, render, screen } from '@testing-library/react-native';
import { basicInfoOf } from '../../backend/chart/basicInfo';
import { readChart } from '../../backend/chart/chart';
import { sayIn } from '../../backend/chart/words';
import { findLuck } from '../../backend/luckCycles';
import { newProfile } from '../../backend/profiles';
import { SubTabsNameEnum } from '@/bazi/Bazi';
import { transport } from '@/platform/transport';
import { getProfileDetails } from '@/profiles/api/getProfileDetails';
import type { Profile } from '@/profiles/types';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { ChartTab } from './dashboard/ChartTab';
import { FortuneYears } from './luck/FortuneYears';
import { useLuckLists } from './luck/useLuckLists';
import { InDepthReports } from './reports/InDepthReports';
import { PersonalityReports } from './reports/PersonalityReports';
import type { Report } from './reports/types';

// Jest lifts these mocks above the imports, so the components already get them when they load.
jest.mock('@/auth/useAuth', () => ({ useAuth: () => ({ isAuthenticated: true }) }));
jest.mock('expo-router', () => ({ useRouter: jest.fn(), useNavigation: jest.fn() }));
jest.mock('@/ui/paging/Gradually', () => ({ Gradually: ({ children }: { children: unknown }) => children }));
// A mock factory may not use variables from the module around it, so it fetches the real modules
// itself. Markdown becomes a plain Text, while TextEnum stays real for the code that reads its
// values.
jest.mock('@/rich-text/MarkdownCustom', () => {
  const { Text } = jest.requireActual<typeof import('react-native')>('react-native');
  const { TextEnum } = jest.requireActual<typeof import('@/rich-text/textStyles')>('@/rich-text/textStyles');
  return { __esModule: true, default: Text, TextEnum };
});

const solarTime = { year: 1984, month: 5, day: 9, hour: 12, minute: 10 };
const birth = newProfile.parse({ nickname: 'Lan', gender: 1, solarTime, location: 'Shanghai' });
const chart = readChart(birth);
const { trueSolarTime, bazi, zodiac } = chart;
/**
 * Has no basicInfo yet: the tests add it, whole or with gaps, so it isn't among the names that the
 * first test sets to null one by one.
 */
const profile = { id: 'lan', ...birth, trueSolarTime, bazi, zodiac };
const basicInfo = basicInfoOf(chart, sayIn('en'));
/**
 * Made by the back end's own code, so the shape that the gaps are cut into is the one it really
 * answers with.
 */
const luck = findLuck(profile, { luckDepth: '流年', fromDate: { year: 2027 } }, sayIn('en'));

beforeEach(() => {
  // Needs Jest's fake timers, as the advancing in drawLuck does. The year agrees with the fromDate
  // of the luck above.
  jest.setSystemTime(new Date(2027, 0, 1, 12));
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
});
afterEach(() => jest.restoreAllMocks());

/** The profile as the app gets it, when these are the answers that come over the line. */
async function receive(details: object, results: unknown = luck): Promise<Profile> {
  // Only the sending is replaced, so getProfileDetails runs for real on JSON text, in which null
  // survives. The mock stays after this function returns, so a request made later while drawing is
  // answered too, until the next call replaces it.
  jest.spyOn(transport, 'send').mockImplementation(async ({ url }) => {
    const data = url.endsWith('get-luck-cycles') ? { results } : details;
    return {
      ...{ status: 200, statusText: '', headers: { 'content-type': 'application/json' } },
      ...{ text: async () => JSON.stringify({ code: 1, data }), bytes: jest.fn(), stream: jest.fn() },
    };
  });
  return (await getProfileDetails({ profileId: 'lan' })).data!;
}

/**
 * There is nothing to expect here: the test fails if drawing throws. Unmounting keeps the many
 * rounds of the loops from piling up.
 */
function drawChart(data: Profile) {
  const deeds = { onClickAskAI: jest.fn(), onRefreshProfile: jest.fn(), setDetails: jest.fn() };
  render(<ChartTab data={data} onChangeTipProps={jest.fn()} {...deeds} />, { wrapper: PhoneScreen });
  screen.unmount();
}

async function drawLuck(details: Profile) {
  render(<LuckTab details={details} />, { wrapper: PhoneScreen });
  // Lets half a second of timers and the promises between them run inside act, so that what
  // arrives late is drawn before the unmount.
  await act(() => jest.advanceTimersByTimeAsync(500));
  screen.unmount();
}

/**
 * A hook needs a component to run in. Nothing is drawn until the lists are there.
 */
function LuckTab({ details }: { details: Profile }) {
  const lists = useLuckLists(details, true);
  return lists && <FortuneYears details={details} {...lists} onChangeTipProps={jest.fn()} />;
}

type Branch = Record<string, unknown>;
/**
 * Collects the objects and arrays exactly that many steps below the value. For { a: { b: 1 }, c:
 * [2] } depth 0 gives the whole, depth 1 gives { b: 1 } and [2], and depth 2 gives nothing, which
 * ends the loop in withGaps.
 */
const branchesAt = (value: unknown, depth: number): Branch[] => {
  if (typeof value !== 'object' || value === null) return [];
  return depth === 0
    ? [value as Branch]
    : Object.values(value).flatMap((part) => branchesAt(part, depth - 1));
};

/** The value with each of its places null at least once, a fifth of those at one depth at a time. */
function* withGaps(value: unknown): Generator<unknown> {
  for (let depth = 0; branchesAt(value, depth).length > 0; depth++) {
    // Places are counted within each object. With seven keys, turn 0 clears places 0 and 5, turn 1
    // clears 1 and 6, and turns 2 to 4 clear one each.
    for (let turn = 0; turn < 5; turn++) {
      // Each turn starts from a new copy, since the gaps are written into it; otherwise they would
      // add up from turn to turn.
      const copy: unknown = JSON.parse(JSON.stringify(value));
      let hasGaps = false;
      for (const branch of branchesAt(copy, depth)) {
        for (const name of Object.keys(branch).filter((_, place) => place % 5 === turn)) {
          branch[name] = null;
          hasGaps = true;
        }
      }
      // When no object at this depth has more than three keys, turns 3 and 4 clear nothing and
      // would only repeat the whole value.
      if (hasGaps) yield copy;
    }
  }
}

test('a chart and its luck are drawn whatever the profile and its analysis lack', async () => {
  // The cleared name comes last in the object, so its null wins over the value spread before it.
  const profiles = Object.keys(profile).map((name) => ({ ...profile, basicInfo, [name]: null }));
  const analyses = [...withGaps(basicInfo)].map((gaps) => ({ ...profile, basicInfo: gaps }));
  // One after the other, because each receive replaces the answer that the requests of the round
  // before were given.
  for (const answer of [...profiles, ...analyses]) {
    const details = await receive(answer);
    drawChart(details);
    await drawLuck(details);
  }
});

test('luck is drawn whatever its signals lack', async () => {
  for (const gaps of withGaps(luck)) await drawLuck(await receive({ ...profile, basicInfo }, gaps));
});

test('a tab stays empty without anything to read, and without a report of its own among the others', () => {
  const version = { id: 'v', status: 'SUCCESS', locale: 'en', createdAt: '', updatedAt: '' } as const;
  const report = (type: Report['type']): Report => ({ id: type, type, updatedAt: '', version });
  const actions = { onGenerateReport: jest.fn(), onFixReport: jest.fn() };
  // The first report fits its tab but its version carries no text; the second is of another type
  // than the tab asks for.
  for (const view of [
    <PersonalityReports key="empty" reportDetails={[report('PERSONALITY')]} {...actions} />,
    <InDepthReports
      key="missing"
      reportDetails={[report('LIFE')]}
      subMenu={SubTabsNameEnum.Wealth}
      {...actions}
    />,
  ]) {
    render(view, { wrapper: PhoneScreen });
    // The pattern matches text of at least one character, so even a lone heading or button label
    // would fail the test.
    expect(screen.queryAllByText(/./)).toEqual([]);
  }
});
