/*
 * Draws the options of a field as chips that behave as radio buttons or as checkboxes, depending
 * on the component. The whole answer lives in the field's first slot, even where several options
 * may hold. A press passes the slot's value through pressOption and stores the result, and the
 * store then redraws the chips.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/i18n/useTranslation';
import NativePressable from '@/ui/controls/NativePressable';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { SlotsProps } from './InstructionField';
import { localizeSkillText, optionsIn, pressOption, takesSeveralOptions } from './slots';

/** The choices of a field, of which one holds or several. */
export function OptionChips({ component, form, slots, title, isAlone }: SlotsProps) {
  const { colors } = useTheme();
  const { language } = useTranslation();
  const [slot = ''] = slots;
  const chosen = useStore(form.store, (state) => state.values[slot]);
  const takesSeveral = takesSeveralOptions(component);
  return (
    <View
      role={takesSeveral ? 'group' : 'radiogroup'}
      aria-label={title}
      style={[styles.options, isAlone && styles.centred]}
    >
      {(component.options ?? []).map((option, index) => {
        const value = option.value ?? null;
        // A missing value counts as null on both sides, so in a single choice an option without a
        // value is the checked one as long as the slot is unset.
        const isSelected = takesSeveral ? optionsIn(chosen).includes(value) : (chosen ?? null) === value;
        // The press reads the slot anew instead of using chosen, so a second press before the
        // redraw builds on the first.
        return (
          <NativePressable
            key={index}
            accessibilityRole={takesSeveral ? 'checkbox' : 'radio'}
            accessibilityState={{ checked: isSelected }}
            onPress={() => form.setSlotValue(slot, pressOption(component, form.getSlotValue(slot), value))}
            style={[
              styles.option,
              { borderColor: isSelected ? colors.TEXT.QUINARY : colors.BORDER.PRIMARY },
              isSelected && { backgroundColor: colors.TEXT.QUINARY },
            ]}
          >
            <Text style={[styles.label, { color: isSelected ? '#FFFFFF' : colors.TEXT.QUATERNARY }]}>
              {localizeSkillText(option.label, language) || String(option.value || '')}
            </Text>
          </NativePressable>
        );
      })}
    </View>
  );
}

/**
 * Short labels still get a chip large enough to touch; long ones wrap within the row's width.
 */
const styles = StyleSheet.create({
  options: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.S },
  centred: { justifyContent: 'center' },
  option: {
    minHeight: 44,
    minWidth: 64,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.L,
    paddingVertical: SPACE.S,
    borderWidth: 1,
    borderRadius: RADIUS.PILL,
  },
  label: { fontSize: 15, lineHeight: 20, textAlign: 'center' },
});
