/*
 * Shows an agent chat as a pager with the conversation first and the chart dashboard second, under
 * a shared header. The outer component waits until useChatSession gives a session with its screen
 * handles; the inner one reads the session's stores and passes the results down. The object from
 * useConversationRows feeds the chat page, the share picture and the long-press menu, so all of
 * them act on the same rows and the same editing state.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/useAuth';
import { useSignIn } from '@/auth/useSignIn';
import Dashboard from '@/chart/dashboard/Dashboard';
import { isInputDisabled } from '@/chat/engine/edits/workGates';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { AssetDetailModal } from '@/creations/detail/AssetDetailModal';
import { useTranslation } from '@/i18n/useTranslation';
import ActionConfirmModal from '@/ui/overlay/ActionConfirmModal';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import Pager from '@/ui/paging/Pager';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ChatKeyboardLayout } from './list/ChatKeyboardLayout';
import { ChatPage } from './ChatPage';
import { AgentChatHeader } from './messages/AgentChatHeader';
import { MessageLongPressMenu } from './messages/MessageLongPressMenu';
import { MessageShareCapture } from './messages/MessageShareCapture';
import { useAssetDetail } from './useAssetDetail';
import { useChartFocus } from './useChartFocus';
import { useChartPage } from './useChartPage';
import { useChatSession, type OpenChat } from './useChatSession';
import { useClearConversation } from './useClearConversation';
import { useConversationRows } from './useConversationRows';

/** A conversation with an agent, and beside it the chart that it is about. */
export default function AgentChatScreen() {
  const { BACKGROUND } = useTheme().colors;
  // Kept above Conversation because useChatSession gets a callback that raises it, and that hook
  // runs before there is a session to show. The composer raises the same flag through
  // onRequestLogin.
  const [isSignInTipShown, setIsSignInTipShown] = useState(false);
  const chat = useChatSession(() => setIsSignInTipShown(true));
  // Conversation calls its hooks with a session in hand. Returning here, in a separate component,
  // keeps the number of hooks in each component the same from render to render.
  if (!chat) return <View style={[styles.screen, { backgroundColor: BACKGROUND.SECONDEROOT }]} />;
  return (
    <Conversation {...chat} isSignInTipShown={isSignInTipShown} setIsSignInTipShown={setIsSignInTipShown} />
  );
}

/**
 * What useChatSession returns for an open chat, together with the sign-in flag that the parent
 * owns.
 */
interface ConversationProps extends OpenChat {
  isSignInTipShown: boolean;
  setIsSignInTipShown: (isShown: boolean) => void;
}

function Conversation({ session, handles, isSignInTipShown, setIsSignInTipShown }: ConversationProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const signIn = useSignIn();
  const { isAuthenticated } = useAuth();
  const { conversation } = session;

  const entry = useStore(conversation, (chat) => chat.entry);
  // A number compares equal while an answer grows inside an existing row, so this subscription
  // asks for a new render when rows come or go, not for each piece of text.
  const rowCount = useStore(conversation, (chat) => chat.messages.length);
  // The selector closes over isAuthenticated, so a sign-in is taken into account on the next
  // render even if the conversation itself hasn't changed.
  const isDisabled = useStore(conversation, (chat) => isInputDisabled(chat, isAuthenticated));
  const resizeContent = useStore(handles.room.state, (room) => room.resizeContent);
  // The order of the next hooks follows their inputs: useChartPage needs the focus, and
  // useConversationRows needs both assetDetail and chart.openProfile.
  const focus = useChartFocus(session);
  const { pager } = handles;
  const chart = useChartPage(session, focus, pager);
  const { assetDetail, shownAsset } = useAssetDetail(session);
  const rows = useConversationRows({
    session,
    handles,
    assetDetail,
    isInputDisabled: isDisabled,
    onOpenProfile: chart.openProfile,
  });
  const clearing = useClearConversation(session);

  // Undefined while the list doesn't hold this id. The entry's own name and avatar come first, and
  // the agent only fills what they leave empty.
  const agent = useAgentsStore((agents) => agents.listData.find(({ id }) => id === entry.id));
  // Empty strings are passed over like missing values: nickname '' and name 'Mei' give 'Mei'. The
  // header's initial is taken by code point, so a leading emoji made of a surrogate pair isn't cut
  // in half, and '' gives ''.
  const name = entry.nickname || entry.name || agent?.name || '';
  const startNewChat = () => {
    // The session may refuse to be left; the route then stays as it is.
    if (!session.leaveForNewChat()) return;
    // Replacing keeps the chat just left out of the back stack. The path can be the one already
    // open, so the time in r gives the route different params.
    router.replace({ pathname: '/ai/reports/agentChat', params: { r: String(Date.now()) } });
  };
  return (
    <View style={[styles.screen, { paddingBottom: bottom, backgroundColor: colors.BACKGROUND.SECONDEROOT }]}>
      <AgentChatHeader
        avatar={entry.avatar || agent?.avatar}
        nickname={name}
        fallbackInitial={[...name][0] ?? ''}
        messagesLength={rowCount}
        isInputDisabled={isDisabled || rows.isEditing}
        onAvatarPress={() => {
          if (!agent) return;
          // The route carries no params, so the choice of agent travels through the store and has
          // to be there before the push.
          useAgentsStore.getState().updateCurrentAgent(agent);
          router.push('/ai/agentDetail');
        }}
        onCleanChat={clearing.ask}
        onNewChat={startNewChat}
        onBack={chart.goBack}
      />
      <ChatKeyboardLayout resizeContent={resizeContent} onTransitionChange={handles.room.onTransitionChange}>
        <Pager
          ref={pager}
          scrollEnabled={chart.canSwipe && !rows.isEditing}
          onPageSelected={chart.onPageSelected}
        >
          <ChatPage
            session={session}
            handles={handles}
            rows={rows}
            focus={focus}
            isInputDisabled={isDisabled}
            isAuthenticated={isAuthenticated}
            onGoDashboard={chart.goToDashboard}
            onRequestLogin={() => setIsSignInTipShown(true)}
          />
          {chart.isDashboardShown ? (
            <Dashboard
              embedded
              embeddedProfileId={focus.shown?.id ?? null}
              embeddedProfileNickname={focus.shown?.name ?? ''}
              isVisible={chart.page === 1}
            />
          ) : (
            <View style={styles.screen} />
          )}
        </Pager>
        {clearing.dialog}
        <MessageShareCapture
          message={rows.captured}
          captureKey={rows.captureKey}
          avatarUri={entry.avatar || agent?.avatar}
          title={name || getTranslation('me:aboutUs.appName')}
          footerBrandText={getTranslation('global:share.createdBy')}
          footerTaglineText={getTranslation('agent:agentchat.aiDisclaimer')}
          renderMessage={(message, pictureWidth) =>
            rows.renderMessage(message, { showBottomActions: false, pictureWidth })
          }
          onRefChange={rows.share.onRefChange}
          onCaptureReady={rows.share.onCaptureReady}
        />
        <MessageLongPressMenu {...rows.menu} />
        <AssetDetailModal {...shownAsset} colors={colors} getTranslation={getTranslation} />
        <ActionConfirmModal
          visible={isSignInTipShown}
          title={getTranslation('agent:agentchat.loginTip')}
          cancelText={getTranslation('global:buttons.cancel')}
          confirmText={getTranslation('global:buttons.confirm')}
          onCancel={() => setIsSignInTipShown(false)}
          onConfirm={() => {
            // Nothing else lowers the flag on this path, so without this line the modal would stay
            // visible after the confirmation.
            setIsSignInTipShown(false);
            signIn('/ai/reports/agentChat');
          }}
        >
          <MarkdownCustom type={TextEnum.Body_small} color={colors.CHAT.ANSWER.TEXT}>
            {getTranslation('dashboard:chat.loginTip')}
          </MarkdownCustom>
        </ActionConfirmModal>
      </ChatKeyboardLayout>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
