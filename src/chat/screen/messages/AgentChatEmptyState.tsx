import { Trans } from 'react-i18next';
import { StyleSheet, Text, View } from 'react-native';
import { isDedicatedAgent } from '@/chat/engine/AgentIds';
import { keyboard } from '@/platform/keyboard';
import Typewriter from '@/rich-text/typewriter/Typewriter';
import { useTapOnlyTouch } from '@/ui/controls/useTapOnlyPress';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SERIF_BOLD, withNarrowApostrophes } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShortcutButtons } from '../composer/ShortcutButtons';
import { WelcomeCard } from './WelcomeCard';

interface AgentChatEmptyStateProps {
  agentId: string;
  /** Whom the agent greets. */
  defaultProfileName: string;
  /** The user is writing: greeting and suggestions make room. */
  focused: boolean;
  /** The greeting has been read out once on this screen. */
  showEmptyShortcuts: boolean;
  setShowEmptyShortcuts: (isShown: boolean) => void;
  onSend: (prompt: string) => void;
}

/** A conversation that hasn't begun: the agent says hello, and suggests how to begin. */
export function AgentChatEmptyState({
  agentId,
  defaultProfileName,
  focused,
  showEmptyShortcuts,
  setShowEmptyShortcuts,
  onSend,
}: AgentChatEmptyStateProps) {
  const isDedicated = isDedicatedAgent(agentId);
  const { handlers, markTouchMoved } = useTapOnlyTouch(() => keyboard.hide());
  return (
    <View {...handlers} style={styles.page}>
      <View style={styles.space} />
      <NoScrollBarScrollView alwaysBounceVertical={false} onScrollBeginDrag={markTouchMoved}>
        <View style={focused && styles.unseen}>
          {isDedicated ? (
            <WelcomeCard agentId={agentId} />
          ) : (
            <Greeting name={defaultProfileName} onSaid={() => setShowEmptyShortcuts(true)} />
          )}
        </View>
        {(isDedicated || showEmptyShortcuts) && !focused && (
          <View style={[styles.shortcuts, isDedicated && styles.dedicated]}>
            <ShortcutButtons agentId={agentId} onClick={onSend} />
          </View>
        )}
      </NoScrollBarScrollView>
    </View>
  );
}

function Greeting({ name, onSaid }: { name: string; onSaid: () => void }) {
  const { CHAT, TEXT } = useTheme().colors;
  return (
    <Typewriter
      intervalMs={60}
      onComplete={onSaid}
      textStyle={{ color: CHAT.ANSWER.TEXT }}
      text={
        <Trans
          // Before their first profile people have no name here.
          i18nKey={name ? 'agent:agentchat.defaultQuestion' : 'agent:agentchat.defaultQuestionUnnamed'}
          values={{ name: withNarrowApostrophes(name) }}
          components={[
            <Text key="0" maxFontSizeMultiplier={1.35} style={[styles.line, { color: TEXT.QUATERNARY }]} />,
            <Text key="1" maxFontSizeMultiplier={1.35} style={[styles.line, styles.question]} />,
          ]}
        />
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, width: '100%' },
  // On a small phone the suggestions need all of it before anything has to be scrolled.
  space: { flexShrink: 1000, height: 45 },
  unseen: { opacity: 0 },
  line: { fontFamily: SERIF_BOLD, fontSize: 30, lineHeight: 42 },
  question: { color: '#AEAEB0' },
  shortcuts: { marginTop: 20 },
  dedicated: { width: '100%', maxWidth: 640, alignSelf: 'center' },
});
