/*
 * The result screen runs here inside a real router with small neighbouring routes, while the HTTP
 * client's post is spied on. Each test queues its answers first, then calls open, which sets the
 * session, renders the routes and lets pending work finish. After a press, settle has to run again
 * before the path or the texts are checked. Texts are matched by their translation keys.
 */
import { act, fireEvent } from '@testing-library/react-native';
import { Stack, useRouter } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';
import { AuthContext, type AuthContextValue } from '@/auth/AuthContext';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { useAuthStore } from '@/core/session/useAuthStore';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { RelationshipMatchLayout } from '../RelationshipMatchLayout';
import RelationshipMatchResultScreen from './RelationshipMatchResultScreen';

const post = jest.spyOn(apiService.getHttpClient(), 'post');
const person = (profileId: string) => {
  return { profileId, profileName: profileId, role: profileId, roleLabel: profileId, zodiac: '虎' };
};
/**
 * Empty signals and people without an element distribution leave the report with nothing to show,
 * which is why the first test expects the noSignals text.
 */
const match = {
  id: 'm',
  type: 'RELATION_MATCH',
  data: {
    assetType: 'RELATION_MATCH',
    analysisMode: 'single_pair',
    locale: 'en',
    title: 'Lan × Bo',
    subTitle: '',
    relationType: 'lover',
    relationLabel: '',
    generatedAt: '2027-01-01',
    participants: [person('Lan'), person('Bo')],
    profileIds: ['Lan', 'Bo'],
    basicCompatibilitySignals: {},
  },
};
const answer = (...results: object[]) => ({ data: { code: 1, data: { results } } }) as never;

/**
 * Pressing the text goes back, which lets a test return to the result screen as a user would.
 */
function Chat() {
  const router = useRouter();
  return <Text onPress={() => router.back()}>the chat</Text>;
}

/**
 * The session is set in the store and in the context alike, and before rendering, so that the
 * first render already sees it.
 */
async function open(url: string, isAuthenticated = true) {
  useAuthStore.setState({ isAuthenticated });
  useAgentsStore.getState().updateListData([{ id: 'quilmar' }]);
  const auth = { isAuthenticated, isLoading: false } as AuthContextValue; // all that the screen reads
  const screen = renderRouter(
    {
      _layout: () => (
        <AuthContext value={auth}>
          <PhoneScreen>
            <Stack screenOptions={{ headerShown: false }} />
          </PhoneScreen>
        </AuthContext>
      ),
      'relationship/_layout': RelationshipMatchLayout,
      'relationship/[id]': RelationshipMatchResultScreen,
      'ai/reports/agentChat': Chat,
      '(auth)/login': () => <Text>sign in</Text>,
    },
    { initialUrl: url },
  );
  await settle();
  return screen;
}
/**
 * Advancing the timers asynchronously also lets promises resolve between them, and act applies the
 * state updates that follow.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));

// Calls and queued answers would otherwise carry over, and the guest test's check that nothing was
// posted would count earlier requests.
beforeEach(() => post.mockReset());

it('shows a match after another try', async () => {
  // The order matters: the first request fails and brings up the retry button, the second delivers
  // the match.
  post.mockRejectedValueOnce({ code: 'NETWORK_ERROR' }).mockResolvedValueOnce(answer(match));
  const screen = await open('/relationship/m');
  fireEvent.press(screen.getByText('relationship_match:actions.retry'));
  await settle();
  screen.getByText('Lan × Bo');
  screen.getByText('relationship_match:result.noSignals');
  expect(screen.getPathname()).toBe('/relationship/m');
});

it('opens the conversation by itself, but only once', async () => {
  post.mockResolvedValue(answer(match));
  const screen = await open('/relationship/m?mode=ai');
  fireEvent.press(screen.getByText('the chat'));
  await settle();
  // The address still says mode=ai after going back, yet the chat must not open again, or nobody
  // could get back to the result. The button still opens it.
  expect(screen.getPathname()).toBe('/relationship/m');
  fireEvent.press(screen.getByRole('button', { name: 'relationship_match:actions.aiInterpretation' }));
  await settle();
  expect(screen.getPathname()).toBe('/ai/reports/agentChat');
});

it('lets guests sign in, and remembers what they wanted', async () => {
  const screen = await open('/relationship/m?mode=ai', false);
  expect(screen.getPathname()).toBe('/login');
  // The query is kept in the address to return to, so mode=ai survives the sign-in.
  expect(useAuthStore.getState().loginRedirectBackURL).toBe('/relationship/m?mode=ai');
  expect(post).not.toHaveBeenCalled();
});
