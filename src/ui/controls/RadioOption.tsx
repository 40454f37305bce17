import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import NativePressable from './NativePressable';

interface RadioOptionProps {
  label: string;
  /** What the label alone doesn't say. Screen readers hear it too. */
  description?: string;
  /** Drawn in place of the description. */
  children?: ReactNode;
  isSelected: boolean;
  onPress: () => void;
}

/** One of several choices, on a card of its own. They stand in a view of the role "radiogroup", which has a name. */
export function RadioOption({ label, description, children, isSelected, onPress }: RadioOptionProps) {
  const { colors } = useTheme();
  const mark = isSelected ? colors.BORDER.SELECT_CARD : colors.BORDER.PRIMARY;
  return (
    <NativePressable
      accessibilityLabel={description ? `${label}, ${description}` : label}
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      onPress={onPress}
      style={[
        styles.option,
        { borderColor: mark, backgroundColor: colors.BACKGROUND[isSelected ? 'QUATERNARY' : 'CARD'] },
      ]}
    >
      <View style={[styles.ring, { borderColor: mark }]}>
        {isSelected && <View style={[styles.dot, { backgroundColor: mark }]} />}
      </View>
      <View style={styles.texts}>
        <Typography variant="b1" color="PRIMARY">
          {label}
        </Typography>
        {children ??
          (description !== undefined && (
            <Typography variant="b2" color="SECONDARY">
              {description}
            </Typography>
          ))}
      </View>
    </NativePressable>
  );
}

const RING = 20;
const DOT = 10;

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.M,
    paddingHorizontal: SPACE.L,
    paddingVertical: SPACE.M,
    borderWidth: 1,
    borderRadius: RADIUS.BOX,
  },
  ring: {
    width: RING,
    height: RING,
    borderRadius: RING / 2,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2 },
  texts: { flex: 1, gap: 2 },
});
