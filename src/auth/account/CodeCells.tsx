import { useState, type Ref } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';

interface CodeCellsProps {
  ref: Ref<TextInput>;
  code: string;
  cellCount: number;
  editable: boolean;
  /** Receives what was typed, pasted or filled in by the phone, as it came. */
  onChangeText: (text: string) => void;
  accessibilityLabel: string;
}

/** A cell for each digit of a code. One text field that can't be seen lies over them and takes what is typed. */
export function CodeCells({ ref, code, cellCount, ...input }: CodeCellsProps) {
  const { colors } = useTheme();
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View style={styles.row}>
      {Array.from({ length: cellCount }, (_, index) => {
        const isNext = isFocused && index === code.length;
        const borderColor = isNext ? colors.BORDER.SELECT_CARD : colors.BORDER.PRIMARY;
        return (
          <View
            key={index}
            aria-hidden
            style={[styles.cell, { backgroundColor: colors.BACKGROUND.CARD, borderColor }]}
          >
            {isNext ? (
              <Animated.View
                style={[styles.cursor, blinking, { backgroundColor: colors.BORDER.SELECT_CARD }]}
              />
            ) : (
              <Typography variant="h4" color="PRIMARY">
                {code[index]}
              </Typography>
            )}
          </View>
        );
      })}
      <TextInput
        ref={ref}
        {...input}
        autoFocus
        autoComplete="one-time-code"
        caretHidden
        inputMode="numeric"
        keyboardType="number-pad"
        onBlur={() => setIsFocused(false)}
        onFocus={() => setIsFocused(true)}
        style={styles.input}
        value={code}
      />
    </View>
  );
}

const blinking = {
  animationName: { '0%, 55%': { opacity: 1 }, '60%, 100%': { opacity: 0 } },
  animationDuration: 1000,
  animationIterationCount: 'infinite',
} as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 8, overflow: 'hidden' },
  cell: {
    flex: 1,
    maxWidth: 52,
    height: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
  },
  cursor: { width: 2, height: 22, borderRadius: 1 },
  // The text begins left of the cells: wherever they are touched, typing goes on at its end.
  input: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: -120,
    padding: 0,
    fontSize: 16,
    color: 'transparent',
    backgroundColor: 'transparent',
    outlineWidth: 0,
  },
});
