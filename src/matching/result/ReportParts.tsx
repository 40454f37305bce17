// What the sections of a report are made of.
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { FadingScrollView } from '@/ui/paging/FadingScrollView';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { SectionTitle } from '@/ui/theme/SectionTitle';
import { useTheme } from '@/ui/theme/ThemeContext';
import { useMatchLayout } from '../useMatchLayout';
import { ReportRichText } from './ReportRichText';

/**
 * The children become direct items of the section, so its gap applies between them and no section
 * has to set margins of its own.
 */
export function ReportSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <SectionTitle mark="marker">{title}</SectionTitle>
      {children}
    </View>
  );
}

export function ReportCard({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return <View style={[styles.card, { backgroundColor: colors.BACKGROUND.CARD }]}>{children}</View>;
}

/** What the server has to say about something, one text after the other. */
export function KnowledgeCard({ title, texts }: { title: string; texts: readonly string[] }) {
  const { colors } = useTheme();
  return (
    <ReportCard>
      <Text style={[styles.cardTitle, { color: colors.TEXT.QUATERNARY }]}>{title}</Text>
      <ReportTexts texts={texts} />
    </ReportCard>
  );
}

/**
 * Returns the texts without a container, so the spacing between them is the gap of whatever holds
 * them. An empty list draws nothing, which is why callers who want a dash pass one as a text. The
 * index is the key, since the same text may occur twice.
 */
export function ReportTexts({ texts }: { texts: readonly string[] }) {
  const { colors } = useTheme();
  return texts.map((text, index) => (
    <ReportRichText key={index} style={{ color: colors.TEXT.PRIMARY }}>
      {text}
    </ReportRichText>
  ));
}

interface ReportTableProps {
  names: readonly string[];
  /** One cell for each name, and one for the relation where there is such a column. */
  rows: readonly { label: string; cells: readonly ReactNode[] }[];
  /**
   * Adds the heading of the last column and nothing else. The rows have to bring the matching cell
   * themselves: with two names and this flag there are three headings, and each row needs three
   * cells.
   */
  hasRelation?: boolean;
}

/** Two people side by side. */
export function ReportTable({ names, rows, hasRelation = false }: ReportTableProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { hasScrollingTables } = useMatchLayout();
  // The relation comes after the names, so callers put its cell at the end of the row.
  const heads = [...names, ...(hasRelation ? [t('relationship_match:result.relationship')] : [])];
  const line = { borderColor: colors.BORDER.PRIMARY };
  // The table is built once and then returned as it is or inside a scroll view. Row labels serve
  // as React keys and must differ within a table. Each cell is wrapped in a Text, which is what
  // allows callers to pass plain strings or nested Texts.
  const table = (
    <View
      role="table"
      style={[
        styles.table,
        line,
        { backgroundColor: colors.BACKGROUND.CARD },
        hasScrollingTables && styles.roomy,
      ]}
    >
      <View role="row" style={[styles.row, { backgroundColor: colors.BACKGROUND.QUINARY }]}>
        <View role="cell" style={styles.labelCell} />
        {heads.map((head, index) => (
          <View key={index} role="columnheader" style={styles.cell}>
            <Text
              numberOfLines={hasScrollingTables ? undefined : 2}
              style={[styles.head, { color: colors.TEXT.QUATERNARY }]}
            >
              {head}
            </Text>
          </View>
        ))}
      </View>
      {rows.map(({ label, cells }) => (
        <View key={label} role="row" style={[styles.row, styles.bodyRow, line]}>
          <View role="rowheader" style={styles.labelCell}>
            <Text style={styles.label}>{label}</Text>
          </View>
          {cells.map((cell, index) => (
            <View key={index} role="cell" style={styles.cell}>
              <Text style={[styles.value, { color: colors.TEXT.PRIMARY }]}>{cell}</Text>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
  // Without scrolling the table has to fit the width it is given, and headings are limited to two
  // lines. With scrolling it can be wider than the screen, so headings may take as many lines as
  // they need.
  if (!hasScrollingTables) return table;
  return (
    <FadingScrollView nestedScrollEnabled contentContainerStyle={styles.scrolled}>
      {table}
    </FadingScrollView>
  );
}

/**
 * In a scrolling table, roomy comes later in the style list and replaces the width of 100% by 520,
 * while its minWidth still fills a wider place; flexGrow on the scrolled content gives it that
 * place to fill. Columns share the width as 1 to 1.1: with two people and a relation that makes
 * 4.3 parts, so at 520 the label gets about 120 and each cell about 132.
 */
const styles = StyleSheet.create({
  section: { gap: SPACE.M },
  card: { gap: SPACE.S, padding: SPACE.L, borderRadius: RADIUS.CARD },
  cardTitle: { fontFamily: SERIF_BOLD, fontSize: 15, lineHeight: 22 },
  scrolled: { flexGrow: 1 },
  table: { width: '100%', borderWidth: 1, borderRadius: RADIUS.CARD, overflow: 'hidden' },
  roomy: { width: 520, minWidth: '100%' },
  row: { flexDirection: 'row', alignItems: 'stretch' },
  bodyRow: { borderTopWidth: 1 },
  labelCell: { flex: 1, justifyContent: 'center', padding: SPACE.S },
  cell: {
    flex: 1.1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 10,
    paddingHorizontal: 6,
  },
  head: { fontSize: 13, lineHeight: 18, fontWeight: '600', textAlign: 'center' },
  label: { fontSize: 13, lineHeight: 18, color: PAPER_TEXT },
  value: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
