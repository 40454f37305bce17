import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FieldScroller } from '@/platform/fieldScroller';
import { Landscape } from '@/ui/media/Landscape';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { PAPER } from '@/ui/theme/Colors';
import { COLUMN_WIDTH, SPACE } from '@/ui/theme/Measures';
import ScreenHeader from './ScreenHeader';

interface ScreenProps {
  title?: string;
  /** The title may take two lines. */
  allowTitleWrap?: boolean;
  /** Beside the title. */
  right?: ReactNode;
  /** Replaces the header's own way back. */
  onBack?: () => void;
  /** Without it the content begins below the status area. */
  hasHeader?: boolean;
  showBack?: boolean;
  children: ReactNode;
  /** Paper; paper with mountains at its foot, for short screens; or whatever lies behind the screen. */
  ground?: 'paper' | 'landscape' | 'clear';
  /** There is something to write: the fields stay above the keyboard. */
  hasFields?: boolean;
  /** The content scrolls by itself, as lists do, and reaches down to the edge of the screen. */
  isList?: boolean;
  /** Of the column. */
  contentStyle?: StyleProp<ViewStyle>;
}

/** What pushed screens have in common: the bar at the top, the ground, and one column that a wide window doesn't stretch. */
export function Screen({
  title,
  allowTitleWrap,
  right,
  onBack,
  hasHeader = true,
  showBack,
  children,
  ground = 'paper',
  hasFields = false,
  isList = false,
  contentStyle,
}: ScreenProps) {
  const { top, bottom } = useSafeAreaInsets();
  const Scroller = hasFields ? FieldScroller : NoScrollBarScrollView;
  return (
    <View style={[styles.fill, ground !== 'clear' && styles.paper, !hasHeader && { paddingTop: top }]}>
      {ground === 'landscape' && <Landscape opacity={0.7} />}
      {hasHeader && (
        <ScreenHeader
          title={title}
          allowTitleWrap={allowTitleWrap}
          right={right}
          onBack={onBack}
          showBack={showBack}
          backgroundColor="transparent"
          containerStyle={styles.header}
        />
      )}
      {isList ? (
        <View style={[styles.fill, styles.column, contentStyle]}>{children}</View>
      ) : (
        <Scroller
          {...(hasFields && FOR_FIELDS)}
          // A touch beside the fields closes the keyboard.
          keyboardShouldPersistTaps="handled"
          style={styles.fill}
          contentContainerStyle={[
            styles.column,
            styles.padded,
            { paddingBottom: Math.max(bottom, SPACE.M) + SPACE.XL },
            contentStyle,
          ]}
        >
          {children}
        </Scroller>
      )}
    </View>
  );
}

const FOR_FIELDS = {
  bounces: false,
  overScrollMode: 'never',
  showsVerticalScrollIndicator: false,
} as const;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  paper: { backgroundColor: PAPER },
  header: { borderBottomWidth: 0 },
  column: { width: '100%', maxWidth: COLUMN_WIDTH, alignSelf: 'center' },
  padded: { flexGrow: 1, gap: SPACE.L, paddingHorizontal: SPACE.L, paddingTop: SPACE.S },
});
