/*
 * Shows the current holiday region as a small button and opens a sheet with one radio row for each
 * entry of `CHINESE_REGIONS`. The choice itself belongs to the caller: a pressed row reports its
 * region through `onChange`, and the mark moves only when the new `value` comes back. Only whether
 * the sheet is open is kept here.
 */
import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LanguageEnum } from '@/i18n/languages';
import NativePressable from '@/ui/controls/NativePressable';
import AppModal from '@/ui/overlay/AppModal';
import ModalHeader from '@/ui/overlay/ModalHeader';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import { CHINESE_REGIONS, type ChineseRegion } from './data/chineseRegions';
import { useAlmanacText } from './useAlmanacText';

interface AlmanacHolidayRegionSelectProps {
  /**
   * Also names the text: the region is the last part of the key `regions.…`, so each entry of
   * `CHINESE_REGIONS` needs a text of that name.
   */
  value: ChineseRegion;
  onChange: (region: ChineseRegion) => void;
  locale: LanguageEnum;
}

/** Whose public holidays the almanac shows, for readers of traditional Chinese. */
export function AlmanacHolidayRegionSelect({ value, onChange, locale }: AlmanacHolidayRegionSelectProps) {
  const { text } = useAlmanacText(locale);
  const { colors } = useTheme();
  // The sheet keeps at least 16 points free at its foot: an inset of 34 gives 34, an inset of 0
  // gives 16.
  const { bottom } = useSafeAreaInsets();
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  // Serves three times: in the button's spoken label, before the current region, as the title of
  // the sheet, and as the name of the radio group.
  const label = text('actions.selectHolidayRegion');
  return (
    <>
      <NativePressable
        accessibilityLabel={`${label}, ${text(`regions.${value}`)}`}
        accessibilityState={{ expanded: isOpen }}
        hitSlop={8}
        onPress={() => setIsOpen(true)}
        style={styles.trigger}
      >
        <Typography variant="b3" color="QUATERNARY">
          {text(`regions.${value}`)}
        </Typography>
        <ChevronDown size={12} color={colors.TEXT.QUATERNARY} />
      </NativePressable>
      <AppModal
        visible={isOpen}
        variant="sheet"
        animationType="fade"
        onRequestClose={close}
        onBackdropPress={close}
        contentStyle={[styles.sheet, { paddingBottom: Math.max(bottom, 16) }]}
      >
        <ModalHeader variant="sheet" title={label} />
        <View role="radiogroup" aria-label={label}>
          {CHINESE_REGIONS.map((region) => (
            <NativePressable
              key={region}
              accessibilityRole="radio"
              accessibilityState={{ checked: region === value }}
              onPress={() => {
                // Called for the row that is already chosen too, since nothing is compared here.
                // The sheet closes after either press.
                onChange(region);
                close();
              }}
              style={styles.row}
            >
              <Typography variant="b1" color="PRIMARY" style={region === value && styles.chosen}>
                {text(`regions.${region}`)}
              </Typography>
              {region === value && (
                <View style={styles.check}>
                  <Check size={20} color={colors.TEXT.QUATERNARY} />
                </View>
              )}
            </NativePressable>
          ))}
        </View>
      </AppModal>
    </>
  );
}

/**
 * The check mark is placed absolutely, so a region's name stays in the middle of its row whether
 * it is chosen or not. With a `hitSlop` of 8 above and below, the button of 30 points can be
 * pressed over 46.
 */
const styles = StyleSheet.create({
  trigger: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 30 },
  sheet: { height: 360 },
  row: { minHeight: 72, alignItems: 'center', justifyContent: 'center', paddingHorizontal: SPACE.XL },
  chosen: { fontWeight: '700' },
  check: { position: 'absolute', right: SPACE.XL },
});
