/*
 * Draws the top bar of a conversation, with the agent's portrait and name as one pressable title
 * and the conversation buttons on the right. It keeps no state of its own: the props decide what
 * is drawn, and presses go back to the caller through callbacks. Whether there are messages
 * decides if the clearing button exists, and the title makes way for it. A disabled input locks
 * the buttons on the right, while the way back and the portrait still answer.
 */
import MessageCirclePlus from 'lucide-react-native/icons/message-circle-plus';
import Paintbrush from 'lucide-react-native/icons/paintbrush';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import ScreenHeader from '@/ui/controls/ScreenHeader';
import { buildAppImageCacheKey, getStableImageCacheKeyPart } from '@/ui/media/imageCacheKey';
import { Portrait } from '@/ui/media/Portrait';
import { useTheme } from '@/ui/theme/ThemeContext';

interface AgentChatHeaderProps {
  avatar?: string;
  nickname: string;
  /** Stands in for a missing picture. */
  fallbackInitial: string;
  /**
   * Only compared with zero. Above it the clearing button appears and the title gets its extra
   * padding, and both must follow the same condition.
   */
  messagesLength: number;
  isInputDisabled: boolean;
  onAvatarPress: () => void;
  onCleanChat: () => void;
  onNewChat: () => void;
  onBack: () => void;
}

/** With whom the user talks, and how to begin afresh. */
export function AgentChatHeader({
  avatar,
  nickname,
  fallbackInitial,
  messagesLength,
  isInputDisabled,
  onAvatarPress,
  onCleanChat,
  onNewChat,
  onBack,
}: AgentChatHeaderProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, ICON, TEXT } = useTheme().colors;
  // Both icons turn the same translucent grey in every theme when the buttons are locked. The last
  // two hex digits are the opacity: 60 is 96 of 255, about 38 percent.
  const colorOf = (color: string) => (isInputDisabled ? '#22222260' : color);
  return (
    <ScreenHeader
      align="left"
      backgroundColor={BACKGROUND.PRIMARY}
      onBack={onBack}
      title={
        <View role="heading" style={[styles.title, messagesLength > 0 && styles.besideTwoButtons]}>
          <NativePressable pressOpacity={0.7} onPress={onAvatarPress} style={styles.agent}>
            <Portrait
              picture={avatar}
              cacheKey={buildAppImageCacheKey(
                'public',
                'agent-chat-header-avatar',
                nickname,
                getStableImageCacheKeyPart(avatar),
              )}
              name={fallbackInitial}
              size={36}
              letterStyle={styles.letter}
            />
            <Text numberOfLines={1} style={[styles.name, { color: TEXT.PRIMARY }]}>
              {nickname}
            </Text>
          </NativePressable>
        </View>
      }
      right={
        <View style={styles.buttons}>
          {messagesLength > 0 && (
            <NativePressable
              accessibilityLabel={getTranslation('agent:agentchat.clearConversation')}
              disabled={isInputDisabled}
              disabledOpacity={null}
              hitSlop={8}
              onPress={onCleanChat}
            >
              <Paintbrush size={24} strokeWidth={1} color={colorOf(ICON.SECONDARY)} />
            </NativePressable>
          )}
          <NativePressable
            accessibilityLabel={getTranslation('agent:agentchat.newConversation')}
            disabled={isInputDisabled}
            disabledOpacity={null}
            hitSlop={8}
            onPress={onNewChat}
          >
            <MessageCirclePlus size={24} strokeWidth={1} color={colorOf(NEW_CHAT)} />
          </NativePressable>
        </View>
      }
    />
  );
}

/**
 * Not taken from the theme, so it stays the same when the theme changes. It may stand below the
 * component because it is read only on rendering, after the whole module has run.
 */
const NEW_CHAT = '#5D4421';

/**
 * Both agent and name may shrink, so a long nickname is cut to its one line instead of pushing
 * against the buttons. The pressable title is at least 44 high, more than the 36 of the portrait.
 */
const styles = StyleSheet.create({
  title: { maxWidth: '100%' },
  // The header leaves room for one.
  besideTwoButtons: { paddingRight: 24 },
  agent: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1, minHeight: 44, paddingLeft: 8 },
  letter: { fontSize: 16, fontWeight: '600' },
  name: { flexShrink: 1, fontSize: 16, fontWeight: '500' },
  buttons: { flexDirection: 'row', gap: 12 },
});
