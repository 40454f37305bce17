/*
 * Draws one conversation and lets it be opened, renamed, deleted or ticked. The same content goes
 * into one of two frames: a box to tick while several are being deleted, or else a face that
 * slides to the left off its buttons. The row keeps no selection of its own and reports each
 * action to its parent. A comparison written by hand decides whether a row is drawn again, so
 * whatever a row shows has to be covered there.
 */
import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import { BackSwipeArea } from '@/profiles/list/BackSwipeArea';
import type { SwipedRow } from '@/profiles/list/SwipedRow';
import { useRowPull } from '@/profiles/list/useRowPull';
import CheckBox from '@/ui/controls/CheckBox';
import { PAPER } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AgentAvatar } from '../agents/AgentAvatar';
import { messagePreview, type ChatHistoryRow } from './chatHistoryRows';
import { HistoryActions, THREAD_SWIPE_ACTION_WIDTH } from './HistoryActions';

interface ChatRowProps {
  item: ChatHistoryRow;
  /** As the row shows it: it ages while the list stands. */
  timeText: string;
  /** Rows are ticked to be deleted, and don't swipe. */
  isBatchDeleteMode: boolean;
  isSelected: boolean;
  swiped: SwipedRow;
  /**
   * The callbacks are compared by identity: a parent that makes new ones each time has all rows
   * drawn again.
   */
  onPressItem: (item: ChatHistoryRow) => void;
  onRequestRename: (item: ChatHistoryRow) => void;
  onRequestDelete: (item: ChatHistoryRow) => void;
  onToggleSelect: (threadId: string) => void;
}

/** The list makes all rows anew with each thread that changes: only those that look different are drawn. */
export const ChatRow = memo(function ChatRow(props: ChatRowProps) {
  const { item, timeText, isBatchDeleteMode, isSelected, onToggleSelect } = props;
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  // The ticked colour needs both conditions, so a selection that is left over doesn't tint the row
  // once the mode has ended.
  const surface = { backgroundColor: isBatchDeleteMode && isSelected ? BACKGROUND.OCTONARY : PAPER };
  // The comparison below calls the same function, so it judges by the very text that is shown
  // here.
  const message = messagePreview(item);
  // Built once for both frames. Changing the mode swaps one component for another, so the
  // swipeable part is unmounted and starts afresh afterwards.
  const content = (
    <View style={styles.content}>
      <AgentAvatar agent={item.agent} fallback={item.agent.name ?? ''} size={48} />
      <View style={[styles.texts, { borderBottomColor: BORDER.CHART }]}>
        <View style={styles.line}>
          <Text numberOfLines={1} maxFontSizeMultiplier={1.3} style={[styles.title, { color: TEXT.PRIMARY }]}>
            {item.threadTitle}
          </Text>
          <Text maxFontSizeMultiplier={1.2} style={[styles.time, { color: TEXT.MEDIUM_GREY }]}>
            {timeText}
          </Text>
        </View>
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[styles.message, { color: TEXT.SECONDARY }]}
        >
          {message}
        </Text>
      </View>
    </View>
  );
  // Reads the row out as one phrase. Empty parts drop out: a title "Tea", a time "10:30" and no
  // message give "Tea, 10:30", without a comma at the end.
  const label = [item.threadTitle, timeText, message].filter(Boolean).join(', ');
  return (
    <View style={[styles.row, surface]}>
      {isBatchDeleteMode ? (
        <CheckBox
          accessibilityLabel={label}
          isChecked={isSelected}
          onChange={() => onToggleSelect(item.threadId)}
          label={content}
          size={18}
          style={styles.ticked}
        />
      ) : (
        <SwipeableChat {...props} label={label} surface={surface}>
          {content}
        </SwipeableChat>
      )}
    </View>
  );
}, areChatRowsEqual);

interface SwipeableChatProps extends ChatRowProps {
  label: string;
  /**
   * Needed on the sliding face itself: the background of the row lies behind the buttons and
   * couldn't cover them.
   */
  surface: ViewStyle;
  children: ReactNode;
}

/** Opens its conversation, and can be pulled to the left, off its buttons. */
function SwipeableChat(props: SwipeableChatProps) {
  const { item, swiped, onPressItem, onRequestRename, onRequestDelete, label, surface, children } = props;
  const { getTranslation: t } = useTranslation();
  // The row hands in the shared record of swiped rows, through which the list closes an open one
  // when it is scrolled.
  const { drag, isUncovered, gesture, close } = useRowPull(swiped, ACTIONS);
  // Follows the shared value in an animated style, so the face moves without React drawing the row
  // for each step of the finger.
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: drag.get() }] }));
  // Makes a handler for a button: the row slides shut first, then the action gets the item. The
  // accessibility actions call the callbacks directly, as they need no open row.
  const closeAnd = (act: (item: ChatHistoryRow) => void) => () => {
    close();
    act(item);
  };

  return (
    <>
      {/* Buttons that can't be seen must not be found by a keyboard or a screen reader either. */}
      {isUncovered && (
        <View style={styles.actions}>
          <HistoryActions
            drag={drag}
            renameChange={closeAnd(onRequestRename)}
            deleteChange={closeAnd(onRequestDelete)}
          />
        </View>
      )}
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <Animated.View style={[styles.fill, place]}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={label}
            // Who can't swipe finds the actions here.
            accessibilityActions={[
              { name: 'rename', label: t('agent:tool.rename') },
              { name: 'delete', label: t('main:delete') },
            ]}
            onAccessibilityAction={({ nativeEvent }) =>
              (nativeEvent.actionName === 'rename' ? onRequestRename : onRequestDelete)(item)
            }
            onPress={() => onPressItem(item)}
            style={({ pressed }) => [styles.fill, surface, pressed && !isUncovered && styles.pressed]}
          >
            {children}
          </Pressable>
        </Animated.View>
      </GestureDetector>
      <BackSwipeArea />
    </>
  );
}

/**
 * Made once, outside the component, so the hook gets the same object at each drawing. The width is
 * also that of the strip of buttons in the styles; the two must stay equal, or the face would
 * uncover too much or too little.
 */
const ACTIONS = { width: THREAD_SWIPE_ACTION_WIDTH, leastWay: 56 };

/**
 * True means that the row is left as it is. The item is compared field by field because it is a
 * new object each time, and the other props by identity. If only the time text goes from "1 min"
 * to "2 min", the row is drawn again. A row that is left alone also keeps its older item for its
 * callbacks, so a field that is newly shown, or that a callback relies on, has to be added here.
 */
export function areChatRowsEqual(before: ChatRowProps, after: ChatRowProps): boolean {
  const { item: a, ...others } = before;
  const { item: b, ...otherOnes } = after;
  return (
    (Object.keys(others) as (keyof typeof others)[]).every((key) => others[key] === otherOnes[key]) &&
    a.threadId === b.threadId &&
    a.threadTitle === b.threadTitle &&
    a.updatedAt === b.updatedAt &&
    a.agent.id === b.agent.id &&
    a.agent.name === b.agent.name &&
    a.agent.avatar === b.agent.avatar &&
    messagePreview(a) === messagePreview(b)
  );
}

/**
 * The list computes positions from this without measuring: row 10 starts at 760. A row of any
 * other height would put scrolling and the choice of drawn rows out of step.
 */
export const CHAT_ROW_HEIGHT = 76;

/**
 * The row cuts off what slides past its edge. The buttons are taken out of the flow and come
 * before the face in the tree, so they lie beneath it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { height: CHAT_ROW_HEIGHT, overflow: 'hidden' },
  ticked: { flex: 1, paddingLeft: SPACE.L },
  content: {
    flex: 1,
    // As high as the row, also beside a box to tick.
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    paddingLeft: SPACE.L,
  },
  texts: {
    flex: 1,
    height: '100%',
    justifyContent: 'center',
    gap: 2,
    paddingRight: SPACE.L,
    borderBottomWidth: 1,
  },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: SPACE.S },
  title: { flex: 1, fontSize: 16, lineHeight: 24, fontWeight: '500' },
  time: { fontSize: 12, lineHeight: 18 },
  message: { fontSize: 14, lineHeight: 20 },
  pressed: { opacity: 0.72 },
  actions: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: THREAD_SWIPE_ACTION_WIDTH,
    flexDirection: 'row',
  },
});
