/*
 * Draws the chart as a table that scrolls sideways: a header, then one row for each kind of fact.
 * The luck selection is turned into columns once per render, and the header and all rows get that
 * same list, which keeps them in line with each other. Nothing is loaded here; a press on a term
 * goes out through onChangeTipProps.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { StartYunTime } from '@/bazi/utils';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { ShowTip } from '../termTip';
import { CangGan } from './CangGanRow';
import { CommonRowElement } from './CommonRowElement';
import { GanZhiRow } from './GanZhiRow';
import { luckColumns, natalColumns, type LuckColumn } from './luckColumns';
import type { LuckSelection } from './luckSelection';
import { useColumnWidths } from './NatalRow';
import { ShenShaRow } from './ShenShaRow';
import { ZhuXing } from './ZhuXing';

/**
 * The selection's fields come in flat beside the chart's own props. The component names its own
 * and gathers the rest as the selection, so a new prop must be named there too, or it ends up in
 * the selection.
 */
interface BaziNatalChartProps extends LuckSelection {
  details: Profile;
  startYunTime?: StartYunTime;
  /** Shows the rows below the hidden stems. */
  openContent: boolean;
  onChangeTipProps: ShowTip;
}

/** The chart of the birth, with a column before it for each period of luck that is chosen. */
export function BaziNatalChart({
  details,
  startYunTime,
  openContent,
  onChangeTipProps,
  ...selection
}: BaziNatalChartProps) {
  // Kept here and not in the row, because the row is unmounted while openContent is false and
  // would forget whether it was open.
  const [openShenSha, setOpenShenSha] = useState(true);
  const luck = luckColumns(selection, startYunTime);
  const row = { details, luck, onChangeTipProps };
  return (
    <NoScrollBarScrollView horizontal contentContainerStyle={styles.content}>
      <View role="table">
        <BaziNatalChartHeader luck={luck} />
        <ZhuXing {...row} />
        <GanZhiRow {...row} type="tiangan" />
        <GanZhiRow {...row} type="dizhi" />
        <CangGan {...row} />
        {openContent && (
          <>
            <CommonRowElement {...row} type="nayin" />
            <CommonRowElement {...row} type="xingyun" />
            <CommonRowElement {...row} type="zizuo" />
            <CommonRowElement {...row} type="kongwang" />
            <ShenShaRow {...row} openShenSha={openShenSha} setOpenShenSha={setOpenShenSha} />
          </>
        )}
      </View>
    </NoScrollBarScrollView>
  );
}

function BaziNatalChartHeader({ luck }: { luck: readonly LuckColumn[] }) {
  const { getTranslation } = useTranslation();
  const { TABLE } = useTheme().colors;
  // Luck comes first, then the birth. The header names also serve as React keys below, so no two
  // columns may share one.
  const headers = [...luck, ...natalColumns()].map(({ header }) => header);
  // The widths depend on the number of columns, so luck has to be counted too. The empty cell in
  // front takes the title width and stands above the row titles.
  const widths = useColumnWidths(headers.length);
  return (
    <View role="row" style={[styles.header, { backgroundColor: TABLE.BACKGROUND.PRIMARY }]}>
      <View role="cell" style={{ width: widths.title }} />
      {headers.map((header) => (
        <Text
          key={header}
          role="columnheader"
          style={[styles.title, { width: widths.cell, color: TABLE.TEXT.PRIMARY }]}
        >
          {getTranslation(`dashboard:header.${header}`)}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { minWidth: '100%' },
  header: { flexDirection: 'row', paddingVertical: 8 },
  title: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
});
