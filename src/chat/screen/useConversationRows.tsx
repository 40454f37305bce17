import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import type { ChatSession } from '@/chat/engine/ChatSession';
import type { ConversationState } from '@/chat/engine/Conversation';
import { copyMessageText } from '@/chat/engine/edits/notices';
import { describeRows, getMessageRowKey, getRelationshipMatchAssetIds } from '@/chat/engine/edits/rowStates';
import { areMessageActionsDisabled, isBusy } from '@/chat/engine/edits/workGates';
import { rowText } from '@/chat/engine/rows';
import { findThread } from '@/chat/engine/threadLists';
import type { AgentMessage } from '@/chat/engine/types';
import { useAssetsStore } from '@/creations/useAssetsStore';
import { useUserStore } from '@/core/session/useUserStore';
import { useTranslation } from '@/i18n/useTranslation';
import ToastManager from '@/ui/overlay/ToastManager';
import { useTheme } from '@/ui/theme/ThemeContext';
import { keepWhileTyping } from './keepWhileTyping';
import type { MenuAnchor } from './messages/menuPlace';
import type { MessageAction } from './messages/MessageAction';
import { MessageShare } from './messages/MessageShare';
import { useAgentChatRenderMessage } from './messages/useAgentChatRenderMessage';
import type { ScreenHandles } from './ScreenHandles';
import type { AssetDetail } from './messages/AssetDetail';
import { useChartFocus } from './useChartFocus';
import type { Profile } from '@/profiles/types';

const NONE: readonly string[] = [];

interface ConversationRows {
  session: ChatSession;
  handles: ScreenHandles;
  assetDetail: AssetDetail;
  isInputDisabled: boolean;
  onOpenProfile: (profile: Profile) => void;
}

/** All that says how rows look and what can be done with them, but for the rows themselves. */
const surroundingsOf = (chat: ConversationState) => ({
  agentId: chat.agentId,
  threadId: chat.threadId,
  entry: chat.entry,
  isBusy: isBusy(chat),
  isDeleting: chat.isDeleting,
  isReplacementActive: chat.isReplacementActive,
  canStartMessageSync: chat.canStartMessageSync,
  isEditing: chat.editedRowKey !== '',
  areActionsDisabled: areMessageActionsDisabled(chat),
  runningInstructions: chat.runningInstructions,
});

/** How each message of the conversation is drawn, and what can be done with it. A step of an answer changes none of it. */
export function useConversationRows({
  session,
  handles,
  assetDetail,
  isInputDisabled,
  onOpenProfile,
}: ConversationRows) {
  const { getTranslation, language } = useTranslation();
  const { colors } = useTheme();
  const userId = useUserStore((state) => state.userInfo?.id);
  const chat = useStore(session.conversation, useShallow(surroundingsOf));
  const [settle] = useState(keepWhileTyping);
  const messages = useStore(session.conversation, (state) => settle(state.messages));
  const focus = useChartFocus(session);
  const deleted = useAssetsStore((assets) => (assets.ownerUserId === userId ? assets.deletedAssetIds : NONE));
  const deletedAssetIds = new Set(deleted);
  const [profileCache] = useState(() => ({ current: session.profiles }));
  const [share] = useState(() => new MessageShare());
  useEffect(() => () => share.dispose(), [share]);
  const { sharingKey, captured, isSystemShareActive } = useStore(share.state);
  const [menu, setMenu] = useState<{ message: AgentMessage; anchor: MenuAnchor } | null>(null);

  const { isEditing } = chat;
  const relationshipMatchAssetIds = getRelationshipMatchAssetIds(
    chat.entry,
    findThread(chat.agentId, chat.threadId),
  );
  const focusedProfileId = focus.isFocused ? (focus.active?.id ?? '') : '';
  const states = describeRows({
    ...chat,
    messages,
    isInputDisabled,
    deletedAssetIds,
    relationshipMatchAssetIds,
    colours: [
      colors.TEXT.PRIMARY,
      colors.TEXT.SECONDARY,
      colors.TEXT.TERTIARY,
      colors.TEXT.QUATERNARY,
      colors.BACKGROUND.CARD_LIGHT,
      colors.ICON.MENU,
      colors.CHAT.ANSWER.TEXT,
    ],
    language,
    isSystemShareActive,
    sharedRowKey: sharingKey,
    baziFocused: focus.isFocused,
    activeFocusProfileId: focusedProfileId,
    instructionLoadingMap: chat.runningInstructions,
  });

  const getMessageMenuActions = (message: AgentMessage): MessageAction[] => {
    if (chat.isDeleting || chat.isReplacementActive || !chat.canStartMessageSync) return [];
    const text = rowText(message).trim();
    const key = getMessageRowKey(message);
    return [
      ...(states.canEditMessage(message)
        ? [
            {
              key: 'edit' as const,
              accessibilityLabel: getTranslation('agent:tool.edit'),
              onPress: () => session.editing.beginMessageEdit(message),
            },
          ]
        : []),
      {
        key: 'share',
        accessibilityLabel: getTranslation('agent:share'),
        isBusy: key !== '' && key === sharingKey,
        onPress: () =>
          void share.share(message, key, {
            title: getTranslation('agent:share'),
            onFailure: () => void ToastManager.show(getTranslation('global:error.custom')),
          }),
      },
      ...(message.type !== 'RESOURCE' && text
        ? [
            {
              key: 'copy' as const,
              accessibilityLabel: getTranslation('agent:tool.copy'),
              onPress: () => void copyMessageText(message, text, handles.port),
            },
          ]
        : []),
      {
        key: 'delete',
        accessibilityLabel: getTranslation('agent:tool.delete'),
        onPress: () => void session.deletion.deleteMessage(message),
      },
    ];
  };

  const renderMessage = useAgentChatRenderMessage({
    threadId: chat.threadId,
    resourceCacheRef: profileCache,
    hiddenResourceMessages: states.hiddenResourceMessages,
    deletedAssetIds,
    relationshipMatchAssetIds,
    focusedProfileId,
    runningInstructions: chat.runningInstructions,
    isInputDisabled: isInputDisabled || isEditing,
    isSystemShareActive,
    disableMessageActions: chat.areActionsDisabled,
    getMessageMenuActions,
    shouldShowBottomActions: states.shouldShowBottomActions,
    isMessageActionSuppressed: states.isMessageActionSuppressed,
    onMenuOpen: (message, anchor) => setMenu({ message, anchor }),
    onSendAgain: (message) => void session.sendAgain(message),
    onToggleFocus: chat.agentId ? session.focus.choose : undefined,
    onOpenProfile,
    onOpenAssetDetail: (asset) => void assetDetail.open(asset),
    onAssetChange: (asset) => {
      assetDetail.forget(asset.id);
      void session.onAssetChange(asset);
    },
    onGenerate: (wish) => void session.queue.generateInstruction(wish),
  });

  // It closes when a reply begins, and opens again for what was said before.
  const [wasBusy, setWasBusy] = useState(chat.isBusy);
  if (wasBusy !== chat.isBusy) {
    setWasBusy(chat.isBusy);
    if (chat.isBusy) setMenu(null);
  }
  if (menu && isEditing) setMenu(null);
  const menuActions = menu ? getMessageMenuActions(menu.message) : [];
  return {
    deletedAssetIds,
    renderMessage,
    getMessageRenderSignature: states.getMessageRenderSignature,
    isEditing,
    share,
    captured,
    captureKey: sharingKey,
    menu: {
      visible: menuActions.length > 0,
      anchor: menu?.anchor ?? null,
      actions: menuActions,
      onClose: () => setMenu(null),
    },
  };
}
