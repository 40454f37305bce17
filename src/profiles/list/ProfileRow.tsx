import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/i18n/useTranslation';
import CheckBox from '@/ui/controls/CheckBox';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { Profile } from '../types';
import { BackSwipeArea } from './BackSwipeArea';
import { ContainerView } from './ContainerView';
import { describeProfile, formatBirthTime } from './profileTexts';
import { RightActionComponent } from './RightActionComponent';
import { PROFILE_SWIPE_ACTION_WIDTH } from './rowPull';
import type { SwipedRow } from './SwipedRow';
import { useRowPull } from './useRowPull';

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
  const { drag, isUncovered, gesture, close } = useRowPull(swiped);
  const place = useAnimatedStyle(() => ({ transform: [{ translateX: drag.get() }] }));
  const deleteChange = () => {
    close();
    onRequestDelete(item);
  };

  return (
    <>
      {/* A button that can't be seen must not be found by a keyboard or a screen reader either. */}
      {isUncovered && (
        <View style={styles.action}>
          <RightActionComponent drag={drag} deleteChange={deleteChange} />
        </View>
      )}
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <Animated.View style={[styles.fill, place]}>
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
        </Animated.View>
      </GestureDetector>
      <BackSwipeArea />
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // What lies outside a row, such as the touch margin of its check box, belongs to the next one.
  row: { height: PROFILE_ROW_HEIGHT, borderBottomWidth: 1, overflow: 'hidden' },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  pressed: { opacity: 0.72 },
  action: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: PROFILE_SWIPE_ACTION_WIDTH,
    flexDirection: 'row',
  },
});
