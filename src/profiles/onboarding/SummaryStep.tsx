import type { LucideIcon } from 'lucide-react-native';
import Calendar from 'lucide-react-native/icons/calendar';
import Clock from 'lucide-react-native/icons/clock';
import MapPin from 'lucide-react-native/icons/map-pin';
import Moon from 'lucide-react-native/icons/moon';
import Sun from 'lucide-react-native/icons/sun';
import User from 'lucide-react-native/icons/user';
import { StyleSheet, Text, View } from 'react-native';
import { getLocalizedLunarDayName, getLocalizedLunarMonthName, getLunarPickerLocale } from '@/bazi/DateUtils';
import { padZero } from '@/bazi/time';
import type { Lookup } from '@/i18n/textLookup';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD, SERIF_REGULAR, withNarrowApostrophes } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import type { BirthEntry } from './birthEntry';
import { StepFooter, StepScene, type StepProps } from './StepScene';

/** All that was entered, to be read once more. */
export function SummaryStep({ entry, onNext, onLayout }: StepProps & { entry: BirthEntry }) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  const textOf = (key: string) => getTranslation(`onboarding:${key}`);
  const isMale = entry.gender === '男';
  return (
    <StepScene
      title={textOf('summaryTitle')}
      footer={<StepFooter label={textOf('startJourney')} onPress={onNext} hasHaptic />}
      onLayout={onLayout}
    >
      <ShrinkingText minimumFontScale={0.84} style={[styles.subtitle, { color: PAPER_TEXT }]}>
        {textOf('summarySubTitle')}
      </ShrinkingText>
      <View style={[styles.card, { borderColor: colors.BORDER.PRIMARY }]}>
        <SummaryRow icon={Calendar} label={textOf('birthDate')} value={dateText(entry, getTranslation)} />
        <SummaryRow icon={Clock} label={textOf('birthTime')} value={timeText(entry, getTranslation)} />
        <SummaryRow
          icon={isMale ? Sun : Moon}
          label={textOf('genderLabel')}
          value={textOf(isMale ? 'genderMale' : 'genderFemale')}
        />
        <SummaryRow
          icon={MapPin}
          label={textOf('birthPlace')}
          value={entry.location.trim() || textOf('emptyValue')}
        />
        <SummaryRow
          icon={User}
          label={textOf('nickname')}
          value={entry.nickname.trim() || textOf('emptyValue')}
        />
      </View>
    </StepScene>
  );
}

interface SummaryRowProps {
  icon: LucideIcon;
  label: string;
  value: string;
}

function SummaryRow({ icon: Icon, label, value }: SummaryRowProps) {
  const { getTranslation } = useTranslation();
  const { colors } = useTheme();
  return (
    <View accessible style={styles.row}>
      <Icon size={20} color={colors.BORDER.SELECT_CARD} />
      <View style={styles.line}>
        <Text style={[styles.label, { color: PAPER_TEXT }]}>
          {label}
          {/* A plain space at the end of a text may take no room. */}
          {getTranslation('onboarding:labelSeparator').replace(/ $/, '\u00a0')}
        </Text>
        <Text numberOfLines={2} style={[styles.value, { color: colors.TEXT.QUATERNARY }]}>
          {withNarrowApostrophes(value.slice(0, MORE_THAN_FITS))}
        </Text>
      </View>
    </View>
  );
}

/** Characters for two lines. A browser would break a whole pasted book into lines first, for seconds. */
const MORE_THAN_FITS = 300;

function dateText({ dateKind, year, month, day }: BirthEntry, getTranslation: Lookup): string {
  if (dateKind === 'solar') return getTranslation('onboarding:format.solarDate', { year, month, day });
  const locale = getLunarPickerLocale(getTranslation);
  return getTranslation('onboarding:format.lunarDate', {
    year,
    monthName: getLocalizedLunarMonthName(month, locale),
    dayName: getLocalizedLunarDayName(day, locale),
  });
}

function timeText({ hasNoTime, hour, minute }: BirthEntry, getTranslation: Lookup): string {
  if (hasNoTime) return getTranslation('onboarding:unknownTime');
  return getTranslation('onboarding:format.time', { hour: padZero(hour), minute: padZero(minute) });
}

const styles = StyleSheet.create({
  subtitle: {
    marginTop: -16,
    fontFamily: SERIF_REGULAR,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
  },
  card: {
    marginTop: 28,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.72)',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52, paddingVertical: 4 },
  /** A value that doesn't fit beside its label goes below it as a whole: a date is hard to read in two pieces. */
  line: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
  label: { fontFamily: SERIF_REGULAR, fontSize: 16, lineHeight: 24 },
  value: { flexShrink: 1, fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 24 },
});
