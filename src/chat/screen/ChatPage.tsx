/*
 * Lays out the conversation page: the messages in a centred column, and the composer floating over
 * its foot. The composer is positioned absolutely and takes no space of its own, so the room store
 * is told the heights of the area and of the box, and gives back a spacer height and a limit for
 * the composer. Messages follows the streaming reply, while Composer follows a small selection of
 * the state, so a growing answer need not redraw the field. An edit in progress dims what stands
 * above the composer.
 */
import { useState, type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { BaziFocusPanel } from '@/chart/inChat/BaziFocusPanel';
import { isDedicatedAgent } from '@/chat/engine/AgentIds';
import type { ChatSession } from '@/chat/engine/ChatSession';
import { canLocalStop, type ConversationState } from '@/chat/engine/Conversation';
import { getListRows } from '@/chat/engine/edits/rowStates';
import { isBusy } from '@/chat/engine/edits/workGates';
import { defaultProfileName } from '@/chat/engine/entry/ChartFocus';
import { instructionQueueItems } from '@/chat/engine/flow/instructionTasks';
import { rowText } from '@/chat/engine/rows';
import { useTranslation } from '@/i18n/useTranslation';
import { RelationshipMatchChatAttachment } from '@/matching/inChat/RelationshipMatchChatAttachment';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import LoadingIndicator from '@/ui/loading/LoadingIndicator';
import { useLoadingDots } from '@/ui/loading/useLoadingDots';
import { COLUMN_WIDTH } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AgentChatBottom } from './composer/AgentChatBottom';
import { AgentChatList } from './list/AgentChatList';
import { ChatKeyboardMessageArea, ComposerKeyboardFloatingView } from './list/ChatKeyboardLayout';
import { composerLimit, reservedHeight } from './list/ComposerRoom';
import { AgentChatEmptyState } from './messages/AgentChatEmptyState';
import type { ScreenHandles } from './ScreenHandles';
import type { useChartFocus } from './useChartFocus';
import type { useConversationRows } from './useConversationRows';
import { titleNameOf } from './useChatSession';

/**
 * ChatPage passes these props whole to both Messages and Composer, and each picks what it needs.
 */
interface ChatPageProps {
  session: ChatSession;
  handles: ScreenHandles;
  /**
   * Built by the screen and not here, because the share picture and the long-press menu outside
   * this page use the same object.
   */
  rows: ReturnType<typeof useConversationRows>;
  focus: ReturnType<typeof useChartFocus>;
  isInputDisabled: boolean;
  isAuthenticated: boolean;
  onGoDashboard: () => void;
  onRequestLogin: () => void;
}

/** What has been said, and where the user writes. */
export function ChatPage(props: ChatPageProps) {
  const { room } = props.handles;
  // The spacer under the column takes this height, and the column, which flexes, shrinks by as
  // much: in an area of 700 with 120 reserved, the messages get 580. At 0 the style is false,
  // which React Native ignores, and the empty view takes no height.
  const reserved = useStore(room.state, reservedHeight);
  const { BACKGROUND } = useTheme().colors;
  const ground = { backgroundColor: BACKGROUND.SECONDEROOT };
  return (
    <View style={styles.fill}>
      <ChatKeyboardMessageArea>
        <View
          style={[styles.fill, ground]}
          onLayout={({ nativeEvent }) => room.onAreaLayout(nativeEvent.layout.height)}
        >
          <View style={styles.column}>
            <Messages {...props} />
          </View>
          <View style={reserved > 0 && { height: reserved, minHeight: reserved }} />
        </View>
      </ChatKeyboardMessageArea>
      <Composer {...props} />
    </View>
  );
}

/**
 * Chooses between three bodies in a fixed order: the list if there are rows, else the spinner
 * while loading, else the greeting. Rows come first, so loading again doesn't take away messages
 * that are already on screen.
 */
function Messages({ session, handles, rows, focus, onGoDashboard }: ChatPageProps) {
  const { getTranslation } = useTranslation();
  const { conversation } = session;
  const messages = useStore(conversation, (chat) => chat.messages);
  // Emptiness is judged by these rows and not by the raw messages, so a conversation whose
  // messages yield no rows is treated as empty. The deleted ids are an input of their own:
  // removing an asset can change the list while the messages stay the same.
  const shown = getListRows(messages, rows.deletedAssetIds);
  const reply = useStore(conversation, (chat) => chat.reply);
  const isLoading = useStore(conversation, (chat) => chat.isLoading);
  const isLoadingOlder = useStore(conversation, (chat) => chat.isLoadingOlder);
  const questions = useStore(conversation, (chat) => chat.questions);
  // A finished answer is still compared with the server's: nothing more is to come then.
  const isComing = reply.thinking !== 'output' || messages.some(({ loading }) => loading);
  // All three must hold for the loading line. With thinking at 'output' and no row loading,
  // isComing is false and the line stays away even if isBusy is still true; once text is
  // streaming, the text itself shows the progress.
  const isWaiting = useStore(conversation, isBusy) && !reply.hasStreamingText && isComing;
  // The reply's own progress text wins, and an empty one falls back to the general phrase. The
  // list gets '' instead of this text whenever isWaiting is false.
  const { text: loadingText } = useLoadingDots({
    baseText: reply.loadingProcessText || getTranslation('agent:chatting'),
    enabled: isWaiting,
  });
  // During an edit the focus panel fades to 0.24 opacity, takes no touches and is hidden from
  // screen readers, and the list is told that all its messages are dimmed.
  const { isEditing } = rows;
  // Who comes back to an empty conversation has been greeted.
  const [hasGreeted, setHasGreeted] = useState(false);
  const { list, stream, forceStickToBottom } = handles;
  return (
    <>
      <View
        aria-hidden={isEditing}
        importantForAccessibility={isEditing ? 'no-hide-descendants' : 'auto'}
        style={isEditing && styles.dimmed}
      >
        <BaziFocusPanel
          defaultBazi={focus.byItself}
          baziFocus={focus.chosenHere}
          onGoDashboard={onGoDashboard}
          clearFocus={() => session.focus.choose()}
        />
      </View>
      {shown.length > 0 ? (
        <AgentChatList
          ref={list}
          data={shown}
          thinking={reply.thinking}
          loadingMessage={isWaiting ? loadingText : ''}
          isLoadingMore={isLoadingOlder}
          questions={questions}
          hasSentMessage={reply.hasSentMessage}
          hasStreamingText={reply.hasStreamingText}
          messageFocusActive={isEditing}
          isMessageDimmed={isEditing ? everyMessage : noMessage}
          renderMessage={rows.renderMessage}
          getMessageRenderSignature={rows.getMessageRenderSignature}
          streamRef={stream}
          forceStickToBottomRef={forceStickToBottom}
          onStreamingTextDisplay={session.onStreamingTextDisplay}
          onScrollBegin={session.history.onScrollBegin}
          onMomentumBegin={session.history.onScrollBegin}
          onViewableItemsChanged={session.history.onViewableItemsChanged}
          onIsNearBottomChange={handles.onIsNearBottomChange}
          quickQuestionPress={handles.appendQuestion}
        />
      ) : isLoading ? (
        <LoadingIndicator isLoading size={28} style={styles.loading} />
      ) : (
        <EmptyConversation
          session={session}
          handles={handles}
          focus={focus}
          showEmptyShortcuts={hasGreeted}
          setShowEmptyShortcuts={setHasGreeted}
        />
      )}
    </>
  );
}

type EmptyConversationProps = Pick<ChatPageProps, 'session' | 'handles' | 'focus'> &
  Pick<ComponentProps<typeof AgentChatEmptyState>, 'showEmptyShortcuts' | 'setShowEmptyShortcuts'>;

/**
 * This component goes away as soon as rows or the spinner take its place, so the flag for the
 * greeting is kept in Messages and arrives here through the rest props. A suggestion is sent at
 * once for a dedicated agent; for others it is added to the text in the composer, where the user
 * can still change it.
 */
function EmptyConversation({ session, handles, focus, ...greeting }: EmptyConversationProps) {
  const entry = useStore(session.conversation, (chat) => chat.entry);
  const agentId = useStore(session.conversation, (chat) => chat.agentId);
  const isWriting = useStore(handles.room.state, (room) => room.isFocused);
  const nickname = useMainProfileStore((state) => state.mainProfile?.nickname);
  return (
    <AgentChatEmptyState
      agentId={agentId}
      defaultProfileName={defaultProfileName({ entry }, focus, nickname)}
      focused={isWriting}
      {...greeting}
      onSend={isDedicatedAgent(agentId) ? (text) => void session.handleSend(text) : handles.appendQuestion}
    />
  );
}

/** What the composer shows of the conversation. The words of an answer aren't part of it. */
const composedOf = (chat: ConversationState) => ({
  entry: chat.entry,
  threadId: chat.threadId,
  selectedProfiles: chat.selectedProfiles,
  waitingInstructions: chat.waitingInstructions,
  isSubmittingEdit: chat.isSubmittingEdit,
  isBusy: isBusy(chat),
  canStop: chat.reply.showStop || canLocalStop(chat),
});

/**
 * Connects the composer to the session. Its setter for profiles accepts a list or a function of
 * the previous list, like React's setState, and runs the function inside conversation.setState so
 * that it works on the current list.
 */
function Composer({ session, handles, rows, focus, ...screen }: ChatPageProps) {
  // The entry of the session holds handlers, whereas chat.entry below is a value from the state;
  // the new name keeps the two apart.
  const { conversation, editing, queue, entry: opening } = session;
  // composedOf builds a new object on each call, so a plain comparison would take each read for a
  // change. The shallow one compares field by field: new text in an answer redraws nothing here
  // unless isBusy, canStop or another selected field turns out different.
  const chat = useStore(conversation, useShallow(composedOf));
  const limit = useStore(handles.room.state, composerLimit);
  const { BACKGROUND } = useTheme().colors;
  // An undefined limit means no cap at all. A limit of 300 holds for the floating view and for the
  // box inside it, which clips what goes beyond, so the height reported to onBoxLayout is at most
  // 300.
  const maxHeight = limit === undefined ? undefined : { maxHeight: limit };
  // A plain read at render time, not a subscription. The submit handler closes over this same
  // message, so the text goes to the message whose original the composer was shown; without one,
  // the original is '' and submitting does nothing.
  const edited = editing.getEditedMessage();
  return (
    <ComposerKeyboardFloatingView style={[styles.composer, maxHeight]}>
      <View
        onLayout={({ nativeEvent }) => handles.room.onBoxLayout(nativeEvent.layout.height)}
        style={[styles.composerBox, maxHeight, { backgroundColor: BACKGROUND.SECONDEROOT }]}
      >
        <AgentChatBottom
          agentChatUserId={chat.entry}
          selectedProfilesForChat={chat.selectedProfiles}
          setSelectedProfilesForChat={(next) =>
            conversation.setState(({ selectedProfiles }) => ({
              selectedProfiles: typeof next === 'function' ? next(selectedProfiles) : next,
            }))
          }
          inputValueRef={handles.text}
          textInputRef={handles.field}
          attachButtonRef={handles.attachButton}
          isInputDisabled={screen.isInputDisabled}
          isEditingMessage={rows.isEditing}
          editingMessageOriginalText={edited ? rowText(edited) : ''}
          editingMessageSubmitting={chat.isSubmittingEdit}
          showStopButton={chat.isBusy}
          stopButtonEnabled={chat.canStop}
          isAuthenticated={screen.isAuthenticated}
          activeFocusProfileId={focus.active?.id}
          activeFocusProfileName={focus.active?.name}
          defaultBaziProfileId={focus.byItself?.profileIdName.id}
          defaultBaziProfileName={focus.byItself?.profileIdName.name}
          threadTitleProfileName={titleNameOf(session)}
          onInstructionGenerate={queue.generateInstruction}
          instructionQueueItems={instructionQueueItems(chat)}
          onRemoveQueuedInstructionTask={queue.removeQueuedInstructionTask}
          handleSend={session.handleSend}
          onStop={session.stop}
          onRequestLogin={screen.onRequestLogin}
          onSubmitMessageEdit={(text) => edited && editing.submitMessageEdit(edited, text)}
          onCancelMessageEdit={() => void editing.cancelMessageEdit(true)}
          renderMatchAttachment={(match) => <RelationshipMatchChatAttachment {...match} />}
          onRemoveRelationshipMatch={opening.onRemoveRelationshipMatch}
          setFocused={handles.room.setFocused}
          onShortcutSkillConsumed={opening.onShortcutSkillConsumed}
          maxHeight={limit}
          onLayoutMetricsChange={handles.room.onLayoutMetricsChange}
        />
      </View>
    </ComposerKeyboardFloatingView>
  );
}

/**
 * These two stand outside the components so that the list receives the same function on each
 * render; an inline arrow would be a changed prop every time.
 */
const everyMessage = () => true;
const noMessage = () => false;

/**
 * The column's extra 48 is its two horizontal paddings of 24, so the messages themselves are at
 * most COLUMN_WIDTH wide.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: {
    flex: 1,
    width: '100%',
    maxWidth: COLUMN_WIDTH + 48,
    alignSelf: 'center',
    paddingTop: 10,
    paddingBottom: 16,
    paddingHorizontal: 24,
  },
  dimmed: { opacity: 0.24, pointerEvents: 'none' },
  loading: { alignSelf: 'center', marginVertical: 40 },
  composer: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  composerBox: { overflow: 'hidden' },
});
