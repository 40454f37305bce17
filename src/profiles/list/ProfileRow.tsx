import { memo, useEffect, useRef, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import ReanimatedSwipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Profile } from '../types';
import { BACK_SWIPE_WIDTH, BackSwipeArea } from './BackSwipeArea';
import { ContainerView } from './ContainerView';
import { describeProfile, formatBirthTime } from './profileTexts';
import { PROFILE_SWIPE_ACTION_WIDTH, RightActionComponent } from './RightActionComponent';
import type { SwipeableRow, SwipedRow } from './SwipedRow';

export const PROFILE_ROW_HEIGHT = 72;

interface ProfileRowProps {
  item: Profile;
  /** Rows are ticked to be deleted, and don't swipe. */
  isDeleting: boolean;
  isSelected: boolean;
  swiped: SwipedRow;
  onPressItem: (profile: Profile) => void;
  onRequestDelete: (profile: Profile) => void;
  checkClickHandle: (profile: Profile) => void;
}

/** The list asks for every row again whenever it adds some: only those that change are drawn. */
export const ProfileRow = memo(function ProfileRow(props: ProfileRowProps) {
  const { item, isDeleting, isSelected, checkClickHandle } = props;
  const { colors, isDarkMode } = useTheme();
  const { getTranslation: t } = useTranslation();
  const birthTime = formatBirthTime(item.solarTime);
  const label = describeProfile(item, birthTime, t);
  const content = <ContainerView item={item} birthTime={birthTime} />;

  const { ROOT, PRIMARY } = colors.BACKGROUND;
  const tint = isDarkMode ? '#313131' : '#FFF9F1';
  const surface = { backgroundColor: isDeleting && isSelected ? tint : item.isDefault ? ROOT : PRIMARY };
  return (
    <View style={[styles.row, surface, { borderBottomColor: colors.BORDER.LIGHT }]}>
      {isDeleting ? (
        <CheckBox
          accessibilityLabel={label}
          isChecked={isSelected}
          onChange={() => checkClickHandle(item)}
          label={content}
          size={18}
          style={styles.content}
        />
      ) : (
        <SwipeableProfile {...props} label={label} surface={surface}>
          {content}
        </SwipeableProfile>
      )}
    </View>
  );
});

interface SwipeableProfileProps extends Pick<
  ProfileRowProps,
  'item' | 'swiped' | 'onPressItem' | 'onRequestDelete'
> {
  label: string;
  surface: ViewStyle;
  children: ReactNode;
}

/** Opens its profile, and can be pulled to the left, off its delete button. */
function SwipeableProfile(props: SwipeableProfileProps) {
  const { item, swiped, onPressItem, onRequestDelete, label, surface, children } = props;
  const { getTranslation: t } = useTranslation();
  const methods = useRef<SwipeableMethods>(null);
  // A button that can't be seen must not be found by a keyboard or a screen reader either.
  const [isUncovered, setIsUncovered] = useState(false);
  const [row] = useState<SwipeableRow>(() => ({ close: () => methods.current?.close() }));
  useEffect(() => () => swiped.leave(row), [swiped, row]);
  // Made once: with other functions the gesture would be set up anew in the middle of a swipe.
  const [events] = useState(() => ({
    onSwipeableOpenStartDrag: () => {
      swiped.startMoving(row);
      setIsUncovered(true);
    },
    onSwipeableCloseStartDrag: () => swiped.startMoving(row),
    onSwipeableWillOpen: () => swiped.startOpening(row),
    onSwipeableWillClose: () => swiped.startClosing(row),
    onSwipeableOpen: () => swiped.comeToRest(row),
    onSwipeableClose: () => {
      swiped.comeToRest(row);
      setIsUncovered(false);
    },
  }));

  const deleteChange = () => {
    row.close();
    onRequestDelete(item);
  };

  return (
    <>
      <ReanimatedSwipeable
        ref={methods}
        {...events}
        friction={1.65}
        dragOffsetFromRightEdge={12}
        rightThreshold={32}
        overshootRight={false}
        enableTrackpadTwoFingerGesture
        hitSlop={SWIPE_AREA}
        containerStyle={styles.fill}
        childrenContainerStyle={styles.fill}
        renderRightActions={(_progress, drag) => (
          <View style={styles.action}>
            {isUncovered && <RightActionComponent drag={drag} deleteChange={deleteChange} />}
          </View>
        )}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={label}
          // Who can't swipe finds the action here.
          accessibilityActions={[{ name: 'delete', label: t('main:delete') }]}
          onAccessibilityAction={() => onRequestDelete(item)}
          onPress={() => onPressItem(item)}
          style={({ pressed }) => [styles.content, surface, pressed && !isUncovered && styles.pressed]}
        >
          {children}
        </Pressable>
      </ReanimatedSwipeable>
      <BackSwipeArea />
    </>
  );
}

const SWIPE_AREA = { left: -BACK_SWIPE_WIDTH };

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // What lies outside a row, such as the touch margin of its check box, belongs to the next one.
  row: { height: PROFILE_ROW_HEIGHT, borderBottomWidth: 1, overflow: 'hidden' },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  pressed: { opacity: 0.72 },
  action: { width: PROFILE_SWIPE_ACTION_WIDTH, flexDirection: 'row' },
});
