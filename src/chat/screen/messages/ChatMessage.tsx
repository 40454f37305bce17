/*
 * Draws one message of a conversation. The message is first sorted into a kind, or into none, in
 * which case nothing is drawn; the kind then picks the body from a table, and the note for unsent
 * messages and the action bar follow below it. The surroundings are spread into every body, so a
 * card takes what it needs without further wiring. Nothing is stored here: presses leave through
 * the callbacks in the surroundings.
 */
import type { ReactNode, RefObject } from 'react';
import { Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';
import type { BaziFocus } from '@/chart/inChat/BaziFocus';
import { BaziMessage } from '@/chart/inChat/BaziMessage';
import type { ProfileResources } from '@/chart/inChat/useProfileResource';
import { getAgentMessageType } from '@/chat/engine/edits/messageEdit';
import { isAsset, wordsOf } from '@/chat/engine/rows';
import type { AgentMessage, MessageResource } from '@/chat/engine/types';
import { isRecord, type JsonRecord } from '@/core/util/json';
import { isAssetRetryCard } from '@/creations/assetGeneration';
import { AssetGenerationCard } from '@/creations/generation/AssetGenerationCard';
import type { Asset } from '@/creations/types';
import { useTranslation } from '@/i18n/useTranslation';
import { RelationshipMatchChatAttachment } from '@/matching/inChat/RelationshipMatchChatAttachment';
import type { Profile } from '@/profiles/types';
import { Answer } from '@/rich-text/Answer';
import { Question } from '@/rich-text/Question';
import { AssetDataCard } from './AssetDataCard';
import { InstructionCard } from './InstructionCard';
import type { MenuAnchor } from './menuPlace';
import type { MessageAction } from './MessageAction';
import { MessageActionBar } from './MessageActionBar';
import { UnsentNote } from './UnsentNote';

/** What the messages of a conversation need to know of it, and what they can ask of it. */
export interface MessageSurroundings {
  threadId: string;
  /**
   * A ref shared by the profile cards, so filling it doesn't make the messages render again.
   */
  resourceCacheRef: RefObject<ProfileResources>;
  /** Earlier cards of a profile that comes again. */
  hiddenResourceMessages: ReadonlySet<AgentMessage>;
  /**
   * Asked in addition to the resource's own status, so a document vanishes even while its message
   * still holds an older status.
   */
  deletedAssetIds: ReadonlySet<string>;
  /** Known to be results of a match. */
  relationshipMatchAssetIds: ReadonlySet<string>;
  /** Empty while the conversation is about nobody. */
  focusedProfileId: string;
  /**
   * By resource id. An id that isn't there counts as not running.
   */
  runningInstructions: Readonly<Record<string, boolean>>;
  /**
   * Locks the buttons in the cards and the sending again, but not the menu of a long press.
   */
  isInputDisabled: boolean;
  /** The system's share sheet is open, or just closing. */
  isSystemShareActive: boolean;
  /**
   * Holds for the whole conversation, whereas isMessageActionSuppressed is asked for each message.
   */
  disableMessageActions: boolean;
  /**
   * Hides the bar without removing it, so the messages keep their height.
   */
  suppressBottomActions?: boolean;
  getMessageMenuActions: (message: AgentMessage) => readonly MessageAction[];
  /**
   * When it is missing, no message is held back by it.
   */
  shouldShowBottomActions?: (message: AgentMessage) => boolean;
  /** It belongs to the turn that is still being answered. */
  isMessageActionSuppressed?: (message: AgentMessage) => boolean;

  onMenuOpen: (message: AgentMessage, anchor: MenuAnchor) => void;
  onSendAgain?: (message: AgentMessage) => void;
  onToggleFocus?: (focus: BaziFocus) => void;
  onOpenProfile: (profile: Profile) => void;
  onOpenAssetDetail: (asset: { resourceId: string; locale?: string }) => void;
  onAssetChange: (asset: Asset) => void;
  onGenerate: (instruction: { resourceId: string; instructionData: JsonRecord; displayName: string }) => void;
}

interface ChatMessageProps {
  message: AgentMessage;
  surroundings: MessageSurroundings;
  /**
   * The note under an unsent message depends on it too, not only the action bar.
   */
  showBottomActions: boolean;
  /** The message is drawn for a picture so wide. Nobody can scroll there: all must be seen. */
  pictureWidth?: number;
}

/**
 * Shorter than the half second that React Native waits by default.
 */
const LONG_PRESS_MS = 200;

/** One message: what was said, or a card for what it is about, and what can be done with it. */
export function ChatMessage({ message, surroundings, showBottomActions, pictureWidth }: ChatMessageProps) {
  const { disableMessageActions, shouldShowBottomActions, isMessageActionSuppressed } = surroundings;
  const isSuppressed = isMessageActionSuppressed?.(message) === true;
  // Blocked means that actions are off for any reason; suppressed is the narrower case of the
  // current turn. A blocked message still shows its bar, but disabled.
  const isBlocked = disableMessageActions || isSuppressed;
  // A message that is loading draws nothing, even if it already has text.
  const kind = message.loading ? null : kindOf(message, surroundings);
  if (!kind) return null;

  const isOwn = message.from === 'USER';
  // While a question is being answered its actions are out of reach. They keep their room, or the answer would jump.
  const hasRoom = !isSuppressed || isOwn;
  // While its turn is answered, a message from the agent fails hasRoom and gets no bar, whereas
  // the user's question passes and gets a hidden one. The card of a making never has a bar.
  const canAct =
    showBottomActions && hasRoom && kind !== 'generation' && (shouldShowBottomActions?.(message) ?? true);
  // The point is measured on the page, not within the message, so that the menu can be placed on
  // the screen. A missing coordinate counts as 0.
  const openMenu = (event: GestureResponderEvent) => {
    const { pageX = 0, pageY = 0 } = event.nativeEvent;
    surroundings.onMenuOpen(message, { x: pageX, y: pageY });
  };
  // Each kind is a component of its own. When a message changes its kind, say from generation to
  // asset, React mounts a new body and the state of the old one is lost.
  const Body = BODIES[kind];
  return (
    <>
      <Body
        message={message}
        resource={message.resource ?? {}}
        isOwn={isOwn}
        isBlocked={isBlocked}
        pictureWidth={pictureWidth}
        onLongPress={isBlocked ? undefined : openMenu}
        openMenu={openMenu}
        {...surroundings}
      />
      {message.isUnsent && showBottomActions && !isSuppressed && (
        <UnsentNote
          disabled={isBlocked || surroundings.isInputDisabled}
          onSendAgain={() => surroundings.onSendAgain?.(message)}
        />
      )}
      {canAct && (
        <MessageActionBar
          actions={surroundings.getMessageMenuActions(message)}
          isOwn={isOwn}
          disabled={isBlocked}
          isHidden={isSuppressed || surroundings.suppressBottomActions}
        />
      )}
    </>
  );
}

type Kind = 'text' | 'profile' | 'instruction' | 'generation' | 'match' | 'asset';

/** Nothing for what isn't shown. */
function kindOf(message: AgentMessage, surroundings: MessageSurroundings): Kind | null {
  const { resource } = message;
  // The checks run from general to special, and the first that fits decides. A kind added here
  // needs a body in the table below, or the types won't compile.
  const type = getAgentMessageType(message);
  if (type === 'TEXT') return textOfMessage(message).trim() ? 'text' : null;
  if (type !== 'RESOURCE' || !resource) return null;
  // Only the very same message object is hidden, as the set compares by identity. A copy of the
  // message would show again.
  if (resource.type === 'PROFILE') return surroundings.hiddenResourceMessages.has(message) ? null : 'profile';
  // An empty record is enough here; only a missing one hides the instruction.
  if (resource.type === 'INSTRUCTION') return resource.data ? 'instruction' : null;
  if (!isAsset(resource)) return null;

  const { id = '', status } = resource;
  if (status === 'DELETED' || surroundings.deletedAssetIds.has(id)) return null;
  // Must come before the check for PROCESSING, or a card that is being retried would vanish while
  // the work goes on. A document with PROCESSING and a retryCount of 0 isn't such a card, falls
  // through and shows nothing yet.
  if (isAssetRetryCard(resource)) return 'generation';
  if (status === 'PROCESSING') return null;
  // Either sign is enough. The set of ids catches a match whose message doesn't carry the data
  // that says so.
  const isMatch = matchDataOf(resource) !== undefined || surroundings.relationshipMatchAssetIds.has(id);
  return isMatch ? 'match' : 'asset';
}

interface BodyProps extends MessageSurroundings, Pick<ChatMessageProps, 'pictureWidth'> {
  message: AgentMessage;
  resource: MessageResource;
  isOwn: boolean;
  isBlocked: boolean;
  /** Missing while nothing may be done with the message. */
  onLongPress?: (event: GestureResponderEvent) => void;
  openMenu: (event: GestureResponderEvent) => void;
}

function TextBody({ message, isOwn, onLongPress, pictureWidth }: BodyProps) {
  // Read by the same function as in kindOf, so what was judged to be worth showing is also what is
  // drawn.
  const content = textOfMessage(message);
  // A table is scrolled sideways with the finger that would open the menu.
  const canHold = onLongPress !== undefined && !hasTable(content);
  // When drawn for a picture, the answer gets a fixed width and its tables must fit into it. While
  // the text is still streaming it isn't cached, since it changes with each piece.
  return (
    <Holdable onLongPress={canHold ? onLongPress : undefined} style={[styles.text, isOwn && styles.own]}>
      {isOwn ? (
        <Question content={content} />
      ) : (
        <Answer
          content={content}
          cacheStaticContent={!message.isStreaming}
          deferRichBlockRendering={message.isStreaming}
          contentWidth={pictureWidth}
          tablesFit={pictureWidth !== undefined}
        />
      )}
    </Holdable>
  );
}

function ProfileBody({ resource, isOwn, onLongPress, focusedProfileId, ...chat }: BodyProps) {
  // This also keeps the comparison with focusedProfileId honest: an empty one can't equal an id
  // that is known to be filled.
  if (!resource.id) return null;
  return (
    <View style={[styles.card, isOwn && styles.own]}>
      <BaziMessage
        resourceId={resource.id}
        cacheRef={chat.resourceCacheRef}
        from={isOwn ? 'USER' : 'AI'}
        onLongPress={onLongPress}
        onOpenProfile={chat.onOpenProfile}
        isFocused={focusedProfileId === resource.id}
        onToggleFocus={chat.onToggleFocus}
      />
    </View>
  );
}

function InstructionBody({ resource, isOwn, onLongPress, ...chat }: BodyProps) {
  const { getTranslation } = useTranslation();
  // The data is handed back unchanged when the user asks for the making. The widget is an optional
  // text above the card.
  const { id = '', widget, data = {} } = resource;
  return (
    <Holdable onLongPress={onLongPress} style={[styles.card, isOwn && styles.own]}>
      {widget && <Answer content={widget} cacheStaticContent />}
      <InstructionCard
        disabled={chat.runningInstructions[id] === true || chat.isInputDisabled}
        onGenerate={() =>
          chat.onGenerate({
            resourceId: id,
            instructionData: data,
            displayName: getTranslation('agent:agentchat.instructionTaskDefaultName'),
          })
        }
      />
    </Holdable>
  );
}

/**
 * The key joins conversation and asset, so another asset in the same place starts with a fresh
 * card instead of inheriting the state of the last. There is no long press here, hence no menu.
 */
function GenerationBody({ resource, isBlocked, ...chat }: BodyProps) {
  const { id = '', status, retryCount, retryable } = resource;
  return (
    <View style={styles.generation}>
      <AssetGenerationCard
        key={`${chat.threadId}:${id}`}
        id={id}
        status={status}
        retryCount={retryCount}
        retryable={retryable}
        disabled={chat.isInputDisabled || chat.isSystemShareActive || isBlocked}
        onChange={chat.onAssetChange}
      />
    </View>
  );
}

/**
 * A match known only by its id has no data to spread, and the card gets by with the assetId. The
 * props after the spread win over fields of the same name in the data.
 */
function MatchBody({ message, resource, isOwn, openMenu, ...chat }: BodyProps) {
  const { id } = resource;
  return (
    <View style={[styles.card, isOwn && styles.own]}>
      <RelationshipMatchChatAttachment
        {...matchDataOf(resource)}
        assetId={id ?? ''}
        disabled={chat.isSystemShareActive}
        onPress={id ? () => chat.onOpenAssetDetail({ resourceId: id, locale: message.locale }) : undefined}
        onLongPress={chat.disableMessageActions ? undefined : openMenu}
      />
    </View>
  );
}

function AssetBody({ message, resource, isOwn, onLongPress, ...chat }: BodyProps) {
  const { id, widget, data } = resource;
  // The data goes before the widget, which is only drawn as text when there is no data.
  if (!data && !widget) return null;
  const content = data ? (
    <AssetDataCard data={data} threadId={chat.threadId} messageId={message.id} />
  ) : (
    <Answer content={widget ?? ''} cacheStaticContent />
  );
  // Without an id there is nothing to open, so the content stands in a plain view that takes no
  // presses.
  return (
    <View style={[styles.card, isOwn && styles.own]}>
      {id ? (
        <Pressable
          accessibilityRole="button"
          disabled={chat.isSystemShareActive}
          delayLongPress={LONG_PRESS_MS}
          onLongPress={onLongPress}
          onPress={() => chat.onOpenAssetDetail({ resourceId: id, locale: message.locale })}
          style={styles.whole}
        >
          {content}
        </Pressable>
      ) : (
        <View style={styles.whole}>{content}</View>
      )}
    </View>
  );
}

/**
 * The record type demands an entry for each kind, so a forgotten one is found on compiling.
 */
const BODIES: Record<Kind, (props: BodyProps) => ReactNode> = {
  text: TextBody,
  profile: ProfileBody,
  instruction: InstructionBody,
  generation: GenerationBody,
  match: MatchBody,
  asset: AssetBody,
};

interface HoldableProps {
  /**
   * When it is missing, the whole wrapper is disabled.
   */
  onLongPress?: (event: GestureResponderEvent) => void;
  style: React.ComponentProps<typeof View>['style'];
  children: ReactNode;
}

/** It answers to a finger that stays. Links and buttons inside keep their own presses. */
const Holdable = ({ onLongPress, style, children }: HoldableProps) => (
  <Pressable
    accessible={false}
    tabIndex={-1}
    disabled={!onLongPress}
    delayLongPress={LONG_PRESS_MS}
    onLongPress={onLongPress}
    style={style}
  >
    {children}
  </Pressable>
);

/** An empty text counts, whatever else the message holds. */
const textOfMessage = ({ text, content }: AgentMessage): string => wordsOf(text ?? content);

/**
 * Looks for the line under a Markdown table's head, anywhere in the text. It needs two or more
 * cells of at least three dashes: '| --- | :---: |' matches, while a rule like '---' has no second
 * cell and doesn't.
 */
const hasTable = (content: string): boolean => /^ *\|? *:?-{3,}:? *(\| *:?-{3,}:? *)+\|? *$/m.test(content);

/** Of a match, whichever way the server has wrapped it. */
const matchDataOf = ({ data }: MessageResource) =>
  [data, data?.data].filter(isRecord).find(({ assetType }) => assetType === 'RELATION_MATCH');

/**
 * The style own comes last where it is used, so its alignment to the right replaces the one to the
 * left. The card of a making doesn't use it and grows with the screen up to 420.
 */
const styles = StyleSheet.create({
  own: { alignItems: 'flex-end' },
  text: { alignItems: 'flex-start', marginBottom: 18 },
  card: { alignItems: 'flex-start', gap: 12, marginTop: 8, marginBottom: 18 },
  generation: { width: '100%', maxWidth: 420, marginTop: 8, marginBottom: 18 },
  whole: { width: '100%' },
});
