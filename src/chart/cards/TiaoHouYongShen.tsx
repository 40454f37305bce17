/*
 * Shows the stems or branches a chart needs for its climate as a row of chips. The list says what
 * is needed, and the current situation says where each one is found. A chip combines the two into
 * a status line and a look: coloured border and fill when present, dashed and grey when lacking.
 */
import { StyleSheet, Text, View } from 'react-native';
import { isTianGan } from '@/bazi/Bazi';
import type { LanguageEnum } from '@/i18n/languages';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { climateColours } from './elementColours';
import { withoutBreaks } from './termTexts';

interface TiaoHouYongShenProps {
  /**
   * A name may occur twice, as the chips are keyed by position.
   */
  yongShenList: readonly string[];
  /** Which of them the chart has: among its stems, and hidden in its branches. */
  currentSituation?: { 透干?: readonly string[]; 支藏?: readonly string[] };
}

/**
 * The template type turns the enum into its string values, so each language must have a width.
 * Fixed widths keep the chips of one language equally wide.
 */
const CHIP_WIDTHS: Readonly<Record<`${LanguageEnum}`, number>> = {
  en: 158,
  zh_cn: 80,
  zh_tw: 80,
  ko: 100,
  ja: 120,
  vi: 120,
};

/** What the chart needs for its climate; what it lacks is drawn faintly. */
export const TiaoHouYongShen = ({ yongShenList, currentSituation }: TiaoHouYongShenProps) => (
  <View style={styles.chips}>
    {yongShenList.map((name, index) => (
      <Chip
        key={index}
        name={name}
        isInStems={currentSituation?.透干?.includes(name) ?? false}
        isInBranches={currentSituation?.支藏?.includes(name) ?? false}
      />
    ))}
  </View>
);

function Chip({
  name,
  isInStems,
  isInBranches,
}: {
  name: string;
  /**
   * False also when the situation is unknown, so without one each chip counts as lacking.
   */
  isInStems: boolean;
  isInBranches: boolean;
}) {
  const { getTranslation, language } = useTranslation();
  const isPresent = isInStems || isInBranches;
  const { color, fill } = climateColours(name);
  // Both places give 干支同现, the stems alone 透于天干, the branches alone 藏于地支, and neither 缺少. The
  // result is a translation key.
  const status = isInStems ? (isInBranches ? '干支同现' : '透于天干') : isInBranches ? '藏于地支' : '缺少';
  // Stems and branches have separate translation tables. Whatever is not a stem is looked up among
  // the branches.
  const table = isTianGan(name) ? 'tiangan' : 'dizhi';
  return (
    <View
      style={[
        styles.chip,
        { width: CHIP_WIDTHS[language] },
        isPresent ? { borderWidth: 2, borderColor: color, backgroundColor: fill } : styles.absent,
      ]}
    >
      <MarkdownCustom type={TextEnum.Body_small} color={isPresent ? color : '#9CA3AF'}>
        {withoutBreaks(getTranslation(`global:bazi.${table}.${name}`))}
      </MarkdownCustom>
      <Text style={[styles.status, isPresent && styles.present]}>
        {getTranslation(`dashboard:tiaoHou.yongShen.${status}`)}
      </Text>
    </View>
  );
}

/**
 * present is listed after status on the text, so its darker grey replaces the faint one.
 */
const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { borderRadius: 12, padding: 8, alignItems: 'center', gap: 4 },
  absent: { borderWidth: 1, borderStyle: 'dashed', borderColor: '#E5E7EB', backgroundColor: '#f9fafb' },
  status: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: '#9CA3AF' },
  present: { color: '#6B7280', fontWeight: '500' },
});
