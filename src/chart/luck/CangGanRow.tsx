/*
 * Builds the table row that shows the hidden stems of each column, every stem paired with its ten
 * god. SOURCE tells how to read the pairs from a birth pillar and from a luck column, natalCells
 * makes the cells from it, and NatalRow draws them with the render function given here. A press on
 * a ten god opens its explanation.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getColorForWuXing, getWuXingFromTiangan } from '@/bazi/Bazi';
import { useChineseLanguage } from '@/i18n/useChineseLanguage';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { CellWord } from '@/ui/controls/Cell';
import { useTheme } from '@/ui/theme/ThemeContext';
import { breaksToBlanks, withoutFirstBreak } from '../cards/termTexts';
import { pairHiddenStems, type HiddenStem } from '../pillars/hiddenStems';
import { useTermTip } from '../termTip';
import { natalCells, type RowSource } from './natalCells';
import { NatalRow, type NatalRowProps } from './NatalRow';

const SOURCE: RowSource<'八字各柱信息', HiddenStem> = {
  section: '八字各柱信息',
  // A pillar that is missing hands undefined for both lists to pairHiddenStems instead of throwing
  // here.
  ofBirth: (pillars, key) => pairHiddenStems(pillars[key]?.地支藏干, pillars[key]?.地支十神),
  ofLuck: ({ hiddenHeavenStemsName, earthBranchTenStar }) =>
    pairHiddenStems(hiddenHeavenStemsName, earthBranchTenStar),
};

/** The stems hidden in each branch, with their ten gods. */
export function CangGan({ details, luck, onChangeTipProps }: NatalRowProps) {
  const { getTranslation } = useTranslation();
  const { isChinese } = useChineseLanguage();
  const { TABLE } = useTheme().colors;
  const showTermTip = useTermTip(onChangeTipProps);
  return (
    <NatalRow
      title="dashboard:type.canggan"
      align="flex-start"
      cells={natalCells(SOURCE, details, luck)}
      renderItem={({ stem, tenGod }) => {
        const key = `global:bazi.shishen.${tenGod}`;
        const translated = getTranslation(key);
        // Falls back to the untranslated ten god when the translation is empty or merely repeats
        // the key. The cell shows this name as it is, while the tip gets it without its first line
        // break and also receives the untranslated term.
        const name = translated === '' || translated === key ? tenGod : translated;
        return (
          <View style={isChinese ? styles.sideBySide : styles.stacked}>
            <Text style={[styles.term, { color: getColorForWuXing(getWuXingFromTiangan(stem)) }]}>
              {stem && breaksToBlanks(getTranslation(`global:bazi.tiangan.${stem}`))}
            </Text>
            <CellWord
              onPress={() => showTermTip(withoutFirstBreak(name), WikiContentType.SHISHEN, tenGod)}
              numberOfLines={1}
              style={[styles.term, { color: TABLE.TEXT.PRIMARY }]}
            >
              {name}
            </CellWord>
          </View>
        );
      }}
    />
  );
}

const styles = StyleSheet.create({
  sideBySide: { flexDirection: 'row', gap: 2 },
  stacked: { alignItems: 'center' },
  term: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
