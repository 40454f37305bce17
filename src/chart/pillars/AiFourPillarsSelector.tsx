/*
 * Lays out the pillar table by stacking a header and seven rows in a bordered box. The rows
 * receive the same props untouched, so the profile data and the callback for tips pass straight
 * through to them. Only the header reads its own texts.
 */
import { StyleSheet, Text, View } from 'react-native';
import { FOUR_PILLAR_HEADER_KEYS } from '@/bazi/pillars';
import { useTranslation } from '@/i18n/useTranslation';
import { Gradually } from '@/ui/paging/Gradually';
import { useTheme } from '@/ui/theme/ThemeContext';
import { KongWang, NaYin, ShenSha, XingYun, ZiZuo } from './LabelRows';
import { DiZhi, TianGan } from './CharacterRows';
import type { PillarRowProps } from './PillarRow';

/** The chart itself: a column for each pillar, a row for each kind of term. */
export function AiFourPillarsSelector(props: PillarRowProps) {
  const { BACKGROUND, BORDER } = useTheme().colors;
  return (
    <View style={[styles.container, { backgroundColor: BACKGROUND.QUATERNARY }]}>
      <View role="table" style={[styles.table, { borderColor: BORDER.PRIMARY }]}>
        <Gradually first={3}>
          <TableHeader />
          <TianGan {...props} />
          <DiZhi {...props} />
          <NaYin {...props} />
          <XingYun {...props} />
          <ZiZuo {...props} />
          <KongWang {...props} />
          <ShenSha {...props} />
        </Gradually>
      </View>
    </View>
  );
}

/**
 * Its columns follow FOUR_PILLAR_HEADER_KEYS, so the rows must show their pillars in the same
 * order for titles and terms to match.
 */
function TableHeader() {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  // The empty first cell stands above the row titles; without it the pillar titles would move one
  // column to the left.
  return (
    <View role="row" style={[styles.header, { backgroundColor: BACKGROUND.SENARY }]}>
      <View role="cell" style={styles.cell} />
      {FOUR_PILLAR_HEADER_KEYS.map((key) => (
        <Text key={key} role="columnheader" style={[styles.cell, styles.title, { color: TEXT.QUATERNARY }]}>
          {getTranslation(`dashboard:header.${key}`)}
        </Text>
      ))}
    </View>
  );
}

/**
 * The header's cells share the width equally through flex: 1. Hidden overflow clips the row
 * backgrounds to the table's rounded corners.
 */
const styles = StyleSheet.create({
  container: { marginTop: 12, padding: 16 },
  table: { borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  header: { flexDirection: 'row', paddingVertical: 6 },
  cell: { flex: 1 },
  title: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
