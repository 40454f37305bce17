/*
 * Loads the match named by the route and shows its report, a loader or a failure with a retry
 * button. The id and the mode come from the route; sign-in comes first, and its result goes to
 * useMatch along with the id. Once there is a match, a conversation about it can be opened by the
 * header button or, in the mode "ai", by an effect. Both ways go through the same openChat, but
 * only the button can lead back to a conversation that is already open.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import RefreshCw from 'lucide-react-native/icons/refresh-cw';
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useFirebaseCoreView } from '@/analytics/useFirebaseCoreView';
import { useSignInFirst } from '@/auth/useSignInFirst';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { useTranslation } from '@/i18n/useTranslation';
import Button from '@/ui/controls/Button';
import NativePressable from '@/ui/controls/NativePressable';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD, withNarrowApostrophes } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { LiveText } from '@/ui/util/LiveText';
import { MatchingLoader, MatchingPage } from '../MatchingPage';
import { isPairwiseRelationMatchData } from '../matchRecord';
import type { RelationMatchData } from '../types';
import { useOpenRelationshipMatchChat } from '../useOpenRelationshipMatchChat';
import { GroupZodiacSummary } from './GroupZodiacSummary';
import { PairReports } from './PairReports';
import { ParticipantOverview } from './ParticipantOverview';
import { ResultReport } from './ResultReport';
import { useMatch } from './useMatch';

/** A match and its report. With the mode "ai" the conversation about it opens by itself, once. */
export default function RelationshipMatchResultScreen() {
  const { getTranslation: t } = useTranslation();
  const router = useRouter();
  const params = useLocalSearchParams();
  const id = firstOf(params.id);
  const isForChat = firstOf(params.mode) === 'ai';
  // Rebuilds the path of this page with its mode. The id is encoded because it may contain
  // characters that mean something in a path: "a/b" in the mode "ai" gives
  // "/relationship/a%2Fb?mode=ai". An empty id leaves just "/relationship".
  const isSignedIn = useSignInFirst(
    `/relationship${id && `/${encodeURIComponent(id)}`}${isForChat ? '?mode=ai' : ''}`,
  );
  const { match, isLoading, retry } = useMatch(id, isSignedIn);
  const { openChat, isOpeningChat } = useOpenRelationshipMatchChat();
  // The condition holds once loading is over and the match at hand has the id of the route, so a
  // match that belongs to another id doesn't meet it.
  useFirebaseCoreView('relationship_view', id, !isLoading && match?.id === id, !isForChat);

  // Holds the id of the match whose conversation has been opened by itself. It is a ref because
  // writing to it must not cause a render.
  const openedFor = useRef('');
  useEffect(() => {
    if (!isForChat || !match || openedFor.current === match.id) return;
    // The id is noted before the call and not after it. The effect runs again when match or
    // openChat changes, and while the first call is still under way this note keeps it from
    // opening a second conversation. A match with another id passes the test again.
    openedFor.current = match.id;
    void openChat(match, { origin: 'report' });
  }, [isForChat, match, openChat]);

  const askAI = () => {
    if (!match) return;
    // People who have come from the conversation about it go back there.
    const chatThreadId = firstOf(params.returnToAgentChatThreadId).trim();
    // The store is read at the moment of the press, without a subscription, so changes in the chat
    // do not render this screen again.
    const openThreadId = useAgentsStore.getState().agentChatUserId?.threadId?.trim();
    // Going back needs three things: a thread id in the route, the same thread still open in the
    // store, and a page to go back to. If one is missing, for example after a direct start at this
    // address, the conversation is opened through openChat.
    if (chatThreadId && chatThreadId === openThreadId && router.canGoBack()) return router.back();
    void openChat(match, { origin: 'report' });
  };

  return (
    <MatchingPage
      title={t('relationship_match:result.breadcrumbTitle')}
      right={match && <AskButton isBusy={isOpeningChat} onPress={askAI} />}
    >
      {isLoading ? (
        <MatchingLoader />
      ) : match ? (
        <NoScrollBarScrollView contentContainerStyle={styles.content}>
          <Result data={match.data} />
        </NoScrollBarScrollView>
      ) : (
        <View style={styles.failure}>
          <LiveText style={styles.failureText}>{t('relationship_match:states.resultError')}</LiveText>
          <Button variant="secondary" leftIcon={<RefreshCw size={16} color={PAPER_TEXT} />} onPress={retry}>
            {t('relationship_match:actions.retry')}
          </Button>
        </View>
      )}
    </MatchingPage>
  );
}

/**
 * Route parameters can be a string, a list or missing. Wrapping and flattening makes one list of
 * them all: "a" gives "a", ["a", "b"] gives "a", and undefined or an empty list gives an empty
 * string.
 */
const firstOf = (param: string | string[] | undefined): string => [param].flat()[0] ?? '';

/**
 * The button is disabled while the conversation opens, so a second press does nothing. Its label
 * is also set for accessibility, which keeps the button named while the spinner replaces the text.
 * With a hitSlop of 6 above and below, the minimum height of 32 becomes a touch height of 44.
 */
function AskButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const label = t('relationship_match:actions.aiInterpretation');
  return (
    <NativePressable
      accessibilityLabel={label}
      disabled={isBusy}
      hitSlop={6}
      onPress={onPress}
      style={[styles.ask, { backgroundColor: colors.BACKGROUND.QUINARY }]}
    >
      {isBusy ? (
        <LoadingIndicator isLoading size={16} />
      ) : (
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[styles.askText, { color: colors.TEXT.QUATERNARY }]}
        >
          {label}
        </Text>
      )}
    </NativePressable>
  );
}

/**
 * The check on the data also tells TypeScript which kind of signals it has: pairwise data carries
 * group signals and gets the zodiac summary with reports by pair, other data has basic signals for
 * a single report.
 */
function Result({ data }: { data: RelationMatchData }) {
  const { colors } = useTheme();
  return (
    <>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.TEXT.QUATERNARY }]}>
        {withNarrowApostrophes(data.title)}
      </Text>
      <ParticipantOverview participants={data.participants} />
      {isPairwiseRelationMatchData(data) ? (
        <>
          <GroupZodiacSummary signal={data.groupCompatibilitySignals.zodiac} />
          <PairReports data={data} />
        </>
      ) : (
        <ResultReport participants={data.participants} signals={data.basicCompatibilitySignals} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: 840,
    alignSelf: 'center',
    gap: SPACE.XL,
    padding: SPACE.L,
    paddingBottom: 40,
  },
  title: { fontFamily: SERIF_BOLD, fontSize: 22, lineHeight: 32, textAlign: 'center' },
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACE.L, padding: SPACE.XL },
  failureText: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: PAPER_TEXT },
  ask: {
    minWidth: 56,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.M,
    borderRadius: RADIUS.PILL,
  },
  askText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
});
