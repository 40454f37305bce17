/*
 * Stacks the quick skills and the queue of waiting instructions above the text field, leaving out
 * either one when its list is empty. Whether the queue is unfolded is the only state, and it lives
 * here rather than in the panel, which is unmounted whenever the queue runs empty.
 */
import { useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import type { Skill } from '../../../engine/types';
import type { InstructionQueueItem } from '../../../engine/flow/instructionTasks';
import { InstructionQueuePanel } from './InstructionQueuePanel';
import { QuickSkillRail } from './QuickSkillRail';

interface ComposerAccessoryProps {
  skills: readonly Skill[];
  currentLocale: string;
  iconColor: string;
  disabled: boolean;
  onQuickSkillPress: (item: Skill, text: string) => void;
  queued: readonly InstructionQueueItem[];
  onRemoveQueuedInstructionTask: (taskId: string) => void;
  onLayout: (event: LayoutChangeEvent) => void;
}

/** What stands above the text field. */
export function ComposerAccessory({ skills, queued, onLayout, ...props }: ComposerAccessoryProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  // Folds the queue up again during render once it's empty, so that the next task finds it folded.
  // The check of isExpanded ends the repeated render: without it, each pass would set state again.
  if (queued.length === 0 && isExpanded) setIsExpanded(false);
  return (
    <View style={styles.area}>
      <View onLayout={onLayout} style={styles.content}>
        {skills.length > 0 && <QuickSkillRail {...props} items={skills} />}
        {queued.length > 0 && (
          <InstructionQueuePanel
            items={queued}
            isExpanded={isExpanded}
            onHeaderPress={() => setIsExpanded(!isExpanded)}
            onRemoveQueuedInstructionTask={props.onRemoveQueuedInstructionTask}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The outer area may shrink and clip, the content may not. So onLayout reports the full height of
 * the content even when part of it is cut off.
 */
const styles = StyleSheet.create({
  area: { flexShrink: 1, overflow: 'hidden' },
  content: { flexShrink: 0, paddingTop: 4 },
});
