import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD, SERIF_REGULAR } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import SelectColumn, { type SelectColumnProps } from '../pickers/SelectColumn';

const ROW_HEIGHT = 42;
const ROWS = 7;

/** Where the wheels of a step stand, and whom they tell. */
export interface WheelStage {
  /** Their step comes into view: they may glide to their values. */
  isOnStage: boolean;
  reduceMotion: boolean;
  /** A wheel is held, or still turns. */
  onUse: (isInUse: boolean) => void;
}

/** The board that wheels lie on side by side, with the band behind their chosen rows. */
export function WheelBoard({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return (
    <View style={styles.board}>
      <View style={[styles.band, { borderColor: colors.BORDER.PRIMARY }]} />
      {children}
    </View>
  );
}

interface StepWheelProps<Value> extends SelectColumnProps<Value> {
  stage: WheelStage;
  /** Milliseconds after which it starts to glide. */
  delay: number;
}

export function StepWheel<Value>({ stage, delay, ...column }: StepWheelProps<Value>) {
  const { colors } = useTheme();
  const { isOnStage, reduceMotion, onUse } = stage;
  return (
    <View style={styles.wheel}>
      <SelectColumn
        {...column}
        itemHeight={ROW_HEIGHT}
        visibleItems={ROWS}
        itemFontSize={16}
        selectedFontSize={22}
        fontFamily={SERIF_REGULAR}
        selectedFontFamily={SERIF_BOLD}
        itemTextColor={PAPER_TEXT}
        selectedTextColor={colors.TEXT.QUATERNARY}
        selectionBackgroundColor="transparent"
        maskColor="transparent"
        showIndicator={false}
        onInteractionStart={() => onUse(true)}
        onInteractionEnd={() => onUse(false)}
        entranceAnimation={{ active: isOnStage, reduceMotion, delay }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  board: { flexDirection: 'row', height: ROW_HEIGHT * ROWS },
  band: {
    position: 'absolute',
    top: (ROW_HEIGHT * (ROWS - 1)) / 2,
    left: 0,
    right: 0,
    height: ROW_HEIGHT,
    borderRadius: 14,
    borderWidth: 1,
    backgroundColor: 'rgba(255, 255, 255, 0.72)',
  },
  wheel: { flex: 1, paddingHorizontal: 4 },
});
