/*
 * Offers start questions as buttons and hands the pressed one to the caller. It finds the agent,
 * gets its prompts, and keeps a selection of them in state until the prompts themselves change.
 * Dedicated agents get the large look, others get small chips.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { useTheme } from '@/ui/theme/ThemeContext';
import { isDedicatedAgent, QUILMAR_TIME_AGENT_ID } from '../../engine/AgentIds';
import { useAgentsStore } from '../../engine/useAgentsStore';
import { pickPrompts, startPromptsOf } from './startPrompts';

interface ShortcutButtonsProps {
  onClick: (prompt: string) => void;
  /** Left out: the agent that is open. */
  agentId?: string;
}

/** First questions for an empty chat. */
export function ShortcutButtons({ onClick, agentId }: ShortcutButtonsProps) {
  const { getTranslation: t } = useTranslation();
  // Without an `agentId` this normally finds nothing, and the open agent is used instead.
  const listed = useAgentsStore(({ listData }) => listData.find(({ id }) => id === agentId));
  const current = useAgentsStore(({ currentAgent }) => currentAgent);
  // The open agent may stand in only if it is the one asked for. With agent 'x' asked for, 'y'
  // open and 'x' not in the list, the result is undefined, not the prompts of 'y'.
  const agent = agentId === undefined || current?.id === agentId ? (listed ?? current) : listed;
  const id = agentId ?? current?.id ?? '';
  const prompts = startPromptsOf(id, agent, {
    birthTime: t('newHome:birthTime.chatQuickStart'),
    elements: t('newHome:xiYongShen.chatStartButton'),
  });

  // Chosen anew only for other questions: the screen around them is drawn again and again while its greeting is typed.
  const key = JSON.stringify(prompts);
  // The key compares by content, so a new array with the same questions keeps the selection.
  // Picking can be random, hence the state.
  const [picked, setPicked] = useState(() => ({ key, prompts: pickPrompts(prompts) }));
  // Set while drawing, so React draws again with the new selection before anything shows. The
  // condition is needed: without it this would repeat without end.
  if (picked.key !== key) setPicked({ key, prompts: pickPrompts(prompts) });

  if (isDedicatedAgent(id)) {
    // Only the text on the button changes: a press still sends the prompt.
    const label = id === QUILMAR_TIME_AGENT_ID ? t('newHome:birthTime.chatStartButton') : undefined;
    return <Buttons prompts={picked.prompts} label={label} isLarge onClick={onClick} />;
  }
  return <Buttons prompts={picked.prompts} onClick={onClick} />;
}

interface ButtonsProps {
  prompts: readonly string[];
  /** In place of the prompt itself. */
  label?: string;
  isLarge?: boolean;
  onClick: (prompt: string) => void;
}

/**
 * Draws either look from the same list. The index serves as key, so two equal prompts don't clash,
 * and nothing in a button depends on its place.
 */
function Buttons({ prompts, label, isLarge = false, onClick }: ButtonsProps) {
  const { BUTTON, CHAT } = useTheme().colors;
  const colors = isLarge ? BUTTON.SOFT_PRIMARY : CHAT.QUESTIONS;
  return (
    <View style={styles.column}>
      {prompts.map((prompt, index) => (
        <NativePressable
          key={index}
          onPress={() => onClick(prompt)}
          style={[isLarge ? styles.button : styles.chip, { backgroundColor: colors.BACKGROUND }]}
        >
          <Text style={[isLarge ? styles.buttonText : styles.chipText, { color: colors.TEXT }]}>
            {label ?? prompt}
          </Text>
        </NativePressable>
      ))}
    </View>
  );
}

/**
 * Chips may shrink and wrap their text; `maxWidth` keeps long questions within the column.
 */
const styles = StyleSheet.create({
  column: { width: '100%', alignItems: 'flex-start', gap: 6, paddingBottom: 6 },
  button: {
    maxWidth: '100%',
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 28,
    paddingVertical: 11,
    borderRadius: 10,
  },
  buttonText: { fontSize: 16, lineHeight: 24, textAlign: 'center' },
  chip: { maxWidth: '100%', paddingHorizontal: 10, paddingVertical: 12, borderRadius: 8 },
  chipText: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
});
