/*
 * Compares the energy of the elements at birth with that under a period. The two sets of values
 * come from energyChanges, and without them there is no card. EnergyChart draws them on a radar in
 * scaled form and opens a dialog on a tap, where a table gives the unscaled figures. Below the
 * chart stand a legend, the favourable elements and the written readings, and the last two are
 * left out when empty.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { WU_XING_LIST } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import NativePressable from '@/ui/controls/NativePressable';
import MessageDialog, { MessageDialogBody } from '@/ui/overlay/MessageDialog';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import BaziCard from '../../cards/BaziCard';
import { getWuXingColor } from '../../cards/elementColours';
import { WuXingIcon } from '../../cards/WuXingIcon';
import type { FortuneSignals } from '../luckCycleTypes';
import {
  energyChanges,
  onRadarScale,
  readingsOf,
  type ElementValues,
  type EnergyValues,
} from './energyChanges';
import { CURRENT_COLOR, NATAL_COLOR, WuXingRadarChart } from './WuXingRadarChart';

/**
 * Both props may be undefined, for example while nothing is loaded. They go to energyChanges as
 * they are, and the optional chains below allow for their absence.
 */
interface WuXingEnergyChangesProps {
  details?: Profile;
  fortunesSignals?: FortuneSignals;
}

/** How a period shifts the elements of the birth, and what that means for the favourable ones. */
export function WuXingEnergyChanges({ details, fortunesSignals }: WuXingEnergyChangesProps) {
  const { getTranslation } = useTranslation();
  const text = (key: string) => getTranslation(`dashboard:luckCycleEnergy.${key}`);
  const { TEXT } = useTheme().colors;
  const values = energyChanges(details, fortunesSignals);
  // The check looks at the values alone, so readings or favourable elements without values do not
  // bring up a card. It follows the hooks, whose order must not change between renders.
  if (!values) return null;

  // Any gap along this path ends in an empty list, which hides the box of favourable elements.
  const favourable = details?.basicInfo?.喜用神分析?.综合推荐?.喜用五行 ?? [];
  // Each reading is rendered as Markdown in a block of its own, and the index serves as key
  // because the texts need not be unique.
  const readings = readingsOf(fortunesSignals?.喜用神事件);
  // Shared by the headings and the legend. It is built during the render since the theme is known
  // only here, while the sizes stay in the style sheet.
  const color = { color: TEXT.QUATERNARY };

  return (
    <BaziCard title={text('title')}>
      <View style={styles.body}>
        <EnergyChart values={values} />
        <Text numberOfLines={2} style={[styles.tip, { color: TEXT.GRAY }]}>
          {text('clickChartTip')}
        </Text>
        <View style={styles.legend}>
          {[
            { name: 'natal', ground: NATAL_COLOR },
            { name: 'current', ground: CURRENT_COLOR },
          ].map(({ name, ground }) => (
            <View key={name} style={styles.series}>
              <View style={[styles.bar, { backgroundColor: ground }]} />
              <Text style={[styles.small, color]}>{text(name)}</Text>
            </View>
          ))}
        </View>
        {favourable.length > 0 && (
          <View style={[styles.box, styles.favourable]}>
            <Text style={[styles.boxTitle, color]}>{text('favorableElements')}</Text>
            <View style={styles.elements}>
              {favourable.map((element) => (
                <View key={element} style={styles.element}>
                  <WuXingIcon element={element} color={getWuXingColor(element)} />
                  <ShrinkingText
                    minimumFontScale={0.82}
                    style={[styles.small, { color: getWuXingColor(element) }]}
                  >
                    {getTranslation(`dashboard:xiYongShen.${element}`)}
                  </ShrinkingText>
                </View>
              ))}
            </View>
          </View>
        )}
        {readings.length > 0 && (
          <View style={[styles.box, styles.readings]}>
            <Text style={[styles.boxTitle, color]}>{text('interpretationTitle')}</Text>
            {readings.map((reading, index) => (
              <MarkdownCustom key={index} type={TextEnum.Body_small} color={TEXT.QUATERNARY}>
                {reading}
              </MarkdownCustom>
            ))}
          </View>
        )}
      </View>
    </BaziCard>
  );
}

/** The web of the elements. A tap shows its figures. */
function EnergyChart({ values }: { values: EnergyValues }) {
  // getTranslation is kept under its own name next to the short helper, because the radar chart
  // takes the full function as a prop.
  const { getTranslation } = useTranslation();
  const text = (key: string) => getTranslation(`dashboard:luckCycleEnergy.${key}`);
  const { TEXT } = useTheme().colors;
  // The chart size follows the window: the width less 96, held between 160 and 260. A window of
  // 320 gives 224, one of 400 would give 304 and is cut to 260, and one of 240 would give 144 and
  // is raised to 160. The hook makes the chart resize when the window does.
  const { width } = useWindowDimensions();
  // The dialog is opened only by a press on the chart. Each visibility change it reports sets the
  // state to false, so the callback serves for closing alone.
  const [isOpen, setIsOpen] = useState(false);
  // Only the chart gets the scaled values. The table in the dialog must be given the original
  // ones, or its percentages would show the scale of the drawing instead of the energy.
  const scaled = onRadarScale(values);
  return (
    <>
      <NativePressable
        accessibilityLabel={text('chartAriaLabel')}
        onPress={() => setIsOpen(true)}
        style={styles.chart}
      >
        <WuXingRadarChart
          natalValues={scaled.natal}
          currentValues={scaled.current}
          size={Math.max(160, Math.min(260, width - 96))}
          getTranslation={getTranslation}
        />
      </NativePressable>
      <MessageDialog
        visible={isOpen}
        onVisibleChange={() => setIsOpen(false)}
        explainTitle={
          <ShrinkingText minimumFontScale={0.75} style={[styles.dialogTitle, { color: TEXT.PRIMARY }]}>
            {text('detailTitle')}
          </ShrinkingText>
        }
        explain={
          <MessageDialogBody>
            <WuXingEnergyDataPanel natalValues={values.natal} currentValues={values.current} />
          </MessageDialogBody>
        }
      />
    </>
  );
}

/**
 * The header and the rows use the same cell style with flex 1, which keeps the three columns
 * aligned without fixed widths. Rows follow WU_XING_LIST, and those at odd indexes get a ground
 * colour to guide the eye.
 */
function WuXingEnergyDataPanel({
  natalValues,
  currentValues,
}: {
  /**
   * Both records are read by element name for each entry of WU_XING_LIST. The figures pass through
   * percent, which multiplies by ten, rounds and divides again: 12.34 becomes 123.4, then 123, and
   * is shown as 12.3%, while 20 is shown as 20% without a decimal.
   */
  natalValues: ElementValues;
  currentValues: ElementValues;
}) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, TEXT } = useTheme().colors;
  const color = { color: TEXT.QUATERNARY };
  return (
    <View>
      <View style={[styles.tableRow, { backgroundColor: BACKGROUND.QUINARY }]}>
        {['element', 'natalShort', 'currentShort'].map((column) => (
          <Text key={column} style={[styles.tableCell, styles.bold, color]}>
            {getTranslation(`dashboard:luckCycleEnergy.${column}`)}
          </Text>
        ))}
      </View>
      {WU_XING_LIST.map((element, index) => (
        <View
          key={element}
          style={[styles.tableRow, index % 2 === 1 && { backgroundColor: BACKGROUND.QUATERNARY }]}
        >
          <Text style={[styles.tableCell, { color: getWuXingColor(element) }]}>
            {getTranslation(`dashboard:xiYongShen.${element}`)}
          </Text>
          <Text style={[styles.tableCell, color]}>{percent(natalValues[element])}</Text>
          <Text style={[styles.tableCell, styles.bold, styles.current]}>
            {percent(currentValues[element])}
          </Text>
        </View>
      ))}
    </View>
  );
}

/** One decimal, where there is one. */
const percent = (value: number) => `${Math.round(value * 10) / 10}%`;

/**
 * The boxes, the element pills and the figures of the current period use fixed colours, so they
 * look the same in every theme. The legend bars are only 2 high, like short pieces of line, and
 * take their colours from the constants exported with the chart, so legend and chart refer to one
 * source.
 */
const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 14 },
  chart: { width: '100%', alignItems: 'center' },
  tip: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 16 },
  series: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  bar: { width: 24, height: 2 },
  small: { fontSize: 12, lineHeight: 18 },
  box: { width: '100%', borderRadius: 8, borderWidth: 1, padding: 12, gap: 8 },
  favourable: { borderColor: '#f6dfab', backgroundColor: '#fffaf0' },
  readings: { borderColor: '#fef3c7', backgroundColor: '#fffbeb' },
  boxTitle: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  elements: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  element: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 14,
    backgroundColor: '#ffffff',
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  dialogTitle: { fontFamily: HEADING_FONT_FAMILY, fontSize: 16, lineHeight: 24, textAlign: 'center' },
  tableRow: { flexDirection: 'row', paddingVertical: 8 },
  tableCell: { flex: 1, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  bold: { fontWeight: '700' },
  current: { color: '#d98400' },
});
