/*
 * Lists the instruction tasks that are waiting, folded to the first one or unfolded to all. The
 * caller owns both the list and the folded state: the header only reports a press, and a cross
 * only reports the id of its task. What is on view follows from the props of the next render.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { COLUMN_WIDTH, RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { InstructionQueueItem } from '../../../engine/flow/instructionTasks';
import { RemoveButton } from './RemoveButton';

interface InstructionQueuePanelProps {
  /**
   * Order matters: folded, the panel shows the item at index 0.
   */
  items: readonly InstructionQueueItem[];
  isExpanded: boolean;
  onHeaderPress: () => void;
  /**
   * Gets the taskId that also serves as the row's key, so two tasks with the same displayName stay
   * apart.
   */
  onRemoveQueuedInstructionTask: (taskId: string) => void;
}

/** The skills that wait for their turn. */
export function InstructionQueuePanel({
  items,
  isExpanded,
  onHeaderPress,
  onRemoveQueuedInstructionTask,
}: InstructionQueuePanelProps) {
  const { colors } = useTheme();
  // The key for the fold hint is put together from a stem and 'Collapse' or 'Expand', so a search
  // for either full key won't lead here.
  const { getTranslation: t } = useTranslation();
  // With a single task there is nothing to unfold: the header is disabled, the hint and chevron
  // go, and no expanded state is announced. isExpanded may still be true then, since
  // ComposerAccessory resets it only at zero. A queue that drops from three to one and grows again
  // thus shows all its rows at once.
  const hasMore = items.length > 1;
  const Chevron = isExpanded ? ChevronUp : ChevronDown;
  const quiet = { color: colors.TEXT.SECONDARY };

  return (
    <View
      style={[
        styles.panel,
        { backgroundColor: colors.BACKGROUND.CARD_LIGHT, borderColor: colors.BORDER.PRIMARY },
      ]}
    >
      <NativePressable
        accessibilityState={{ expanded: hasMore ? isExpanded : undefined }}
        disabled={!hasMore}
        disabledOpacity={null}
        onPress={onHeaderPress}
        style={styles.header}
      >
        <Text style={[styles.title, { color: colors.TEXT.QUATERNARY }]}>
          {t('agent:agentchat.instructionQueueTitle')}
        </Text>
        {hasMore && (
          <>
            <Text style={[styles.note, quiet]}>
              {t(`agent:agentchat.instructionQueue${isExpanded ? 'Collapse' : 'Expand'}`)}
            </Text>
            <Chevron size={16} color={colors.TEXT.SECONDARY} />
          </>
        )}
      </NativePressable>
      <NoScrollBarScrollView keyboardShouldPersistTaps="handled" style={styles.rows}>
        {(isExpanded ? items : items.slice(0, 1)).map(({ taskId, displayName }) => (
          <View key={taskId} style={styles.row}>
            <Text numberOfLines={1} style={[styles.name, { color: colors.TEXT.PRIMARY }]}>
              {displayName}
            </Text>
            <View style={[styles.badge, { backgroundColor: colors.BACKGROUND.OCTONARY }]}>
              <Text style={[styles.note, { color: colors.TEXT.QUATERNARY }]}>
                {t('agent:agentchat.instructionQueueWaiting')}
              </Text>
            </View>
            <RemoveButton name={displayName} onPress={() => onRemoveQueuedInstructionTask(taskId)} />
          </View>
        ))}
      </NoScrollBarScrollView>
    </View>
  );
}

/**
 * The rows area holds five rows at their least height, 5 × 36 = 180. Seven waiting tasks would
 * need 252, so the rest is reached by scrolling while the header stays in place.
 */
const styles = StyleSheet.create({
  panel: {
    width: '94%',
    maxWidth: COLUMN_WIDTH,
    alignSelf: 'center',
    marginVertical: SPACE.XS,
    paddingHorizontal: SPACE.M,
    paddingBottom: SPACE.XS,
    borderWidth: 1,
    borderRadius: RADIUS.CARD,
  },
  header: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: SPACE.XS },
  title: { flexGrow: 1, flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '600' },
  note: { fontSize: 12, lineHeight: 16 },
  /** Ten tasks at most may wait: more than a small screen has room for. */
  rows: { flexGrow: 0, maxHeight: 180 },
  row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  name: { flex: 1, fontSize: 14, lineHeight: 20 },
  badge: { paddingHorizontal: SPACE.S, paddingVertical: 2, borderRadius: RADIUS.PILL },
});
