/*
 * Shows one ground of the advice on favourable elements as a panel with a heading, columns of
 * elements and a note. The basis selects a part of the profile's analysis, and each case adapts
 * that part to the same Panel and Column. The cases differ in what stands under an element:
 * nothing, its ten gods, or a stem. Column asks for these lines through a callback, so it needs no
 * knowledge of the basis.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { useTheme } from '@/ui/theme/ThemeContext';
import { wuxingColors } from './elementColours';
import { patternTenGods } from './favourableElements';
import { XiJiShen, type ElementRole } from './XiJiShen';
import { NoElements, XiJiTitle } from './XiJiShenGroup';

export type Basis = '日主强弱' | '格局' | '调候';

/** One of the three grounds of the advice: the day master's strength, the pattern, or the climate. */
export function XiYongBasis({ basis, profile }: { basis: Basis; profile?: Profile }) {
  const { getTranslation } = useTranslation();
  // May be undefined at several levels. Each case falls back to an empty object, so the panel
  // still appears, with NoElements in its columns and an empty note.
  const advice = profile?.basicInfo?.喜用神分析;

  switch (basis) {
    case '日主强弱': {
      const { 喜用五行, 忌用五行, 知识点T } = advice?.日主强弱推荐 ?? {};
      return (
        <Panel heading="dayMasterAnalysis" note={知识点T}>
          <Column type="喜" elements={喜用五行} />
          <Column type="忌" elements={忌用五行} />
        </Panel>
      );
    }
    case '格局': {
      const { 喜用五行, 忌用五行, 喜用十神, 忌用十神, 知识点T } = advice?.格局推荐 ?? {};
      // Called in two steps: first with the ten gods named for a column, which gives the function
      // that Column then calls for each element. Both columns share it, each with its own list.
      const tenGods = (named: readonly string[] | undefined) => (element: string) =>
        patternTenGods(profile, element, named).map((tenGod) =>
          getTranslation(`global:bazi.shishen.${tenGod}`),
        );
      // This note comes as a list of lines, unlike the other two, and is joined into one text.
      return (
        <Panel heading="geJuAnalysis" note={知识点T?.join('\n')}>
          <Column type="喜" elements={喜用五行} linesUnder={tenGods(喜用十神)} />
          <Column type="忌" elements={忌用五行} linesUnder={tenGods(忌用十神)} />
        </Panel>
      );
    }
    case '调候': {
      // Only favourable elements are read here, which is why this panel has a single column.
      const { 喜用五行, 喜用天干: stems, 知识点T } = advice?.调候推荐 ?? {};
      // Elements and stems are paired by position, so the element itself goes unused.
      const stem = (_: string, index: number) => {
        // When there are fewer stems than elements, the last stem serves for the rest: with two
        // elements and one stem, index 1 finds nothing and takes that stem again. With no stems at
        // all, no line is drawn.
        const name = stems?.[index] ?? stems?.at(-1);
        return name ? [getTranslation(`global:bazi.tiangan.${name}`)] : [];
      };
      return (
        <Panel heading="tiaoHouAnalysis" note={知识点T}>
          <Column type="喜" elements={喜用五行} linesUnder={stem} bold />
        </Panel>
      );
    }
  }
}

/**
 * An absent note becomes an empty string, and its box is drawn all the same.
 */
function Panel({ heading, note = '', children }: { heading: string; note?: string; children: ReactNode }) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER, TEXT } = useTheme().colors;
  return (
    <View style={[styles.panel, { borderColor: BORDER.CHART }]}>
      <Text style={[styles.heading, { color: TEXT.PRIMARY }]}>
        {getTranslation(`dashboard:xiYongShen.${heading}`)}
      </Text>
      <View style={styles.columns}>{children}</View>
      <View style={[styles.note, { backgroundColor: BACKGROUND.SECONDARY }]}>
        <MarkdownCustom type={TextEnum.Body_small}>{note}</MarkdownCustom>
      </View>
    </View>
  );
}

interface ColumnProps {
  type: ElementRole;
  /**
   * Used as keys, so each element may occur once in a column.
   */
  elements?: readonly string[];
  /**
   * Receives the position as well as the element, for lists that run in parallel. The lines it
   * returns for one element must differ, as they are keys too.
   */
  linesUnder?: (element: string, index: number) => string[];
  bold?: boolean;
}

/**
 * The default covers undefined only, which is how missing advice arrives here.
 */
function Column({ type, elements = [], linesUnder, bold = false }: ColumnProps) {
  // The lines keep the element's own colour in a harmful column too, where the chip above them is
  // grey.
  return (
    <View style={styles.column}>
      <XiJiTitle type={type} />
      {elements.length === 0 && <NoElements />}
      <View style={styles.elements}>
        {elements.map((element, index) => (
          <View key={element} style={styles.element}>
            <XiJiShen type={type} element={element} />
            {linesUnder?.(element, index).map((line) => (
              <Text key={line} style={[styles.line, bold && styles.bold, { color: wuxingColors[element] }]}>
                {line}
              </Text>
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Elements wrap onto further rows when a column is narrow. A lone column fills the panel, and two
 * share it equally.
 */
const styles = StyleSheet.create({
  panel: { borderWidth: 1, borderRadius: 12, padding: 12, gap: 12 },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  columns: { flexDirection: 'row', gap: 12 },
  column: { flex: 1, alignItems: 'center', gap: 8 },
  elements: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  element: { alignItems: 'center', gap: 4 },
  line: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
  bold: { fontWeight: '600' },
  note: { borderRadius: 8, paddingHorizontal: 12, paddingVertical: 8 },
});
