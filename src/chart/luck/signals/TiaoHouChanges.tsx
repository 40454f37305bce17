/*
 * Shows the climate notes of each selected period. SignalLevels supplies the frame and the
 * periods, and TiaoHouList filters the notes of each node and falls back to the empty box. Each
 * remaining note becomes a row with its event and description, preceded by a large character when
 * its name is a stem or a branch.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan, isDiZhi, isTianGan } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CardText } from '../../cards/CardText';
import { useIsWide } from '../../pageWidth';
import type { TiaoHouNote } from '../luckCycleTypes';
import { NoNotes, SignalLevels, type SignalPanelProps } from './SignalLevels';
import { useTermTexts } from './useTermTexts';

/** Whether the chosen periods bring what the chart needs for its climate. */
export const TiaoHouChanges = (props: SignalPanelProps) => (
  <SignalLevels
    {...props}
    texts="dashboard:tiaoHouChanges"
    renderNotes={(node) => <TiaoHouList items={node.运势信号?.调候留意} />}
  />
);

/**
 * An absent list, as from a node without signals, is treated like an empty one.
 */
function TiaoHouList({ items = [] }: { items?: readonly TiaoHouNote[] }) {
  const { getTranslation } = useTranslation();
  // One filled field out of name, event and description is enough to keep a note; it is dropped
  // only when all three are missing or blank. The item below therefore has to cope with a note
  // that lacks an event.
  const notes = items.filter((note) => [note.用神, note.事件, note.描述].some((text) => text?.trim()));
  if (notes.length === 0) return <NoNotes text={getTranslation('dashboard:tiaoHouChanges.empty')} />;
  return (
    <View style={styles.list}>
      {notes.map((note, index) => (
        <TiaoHouItem key={index} note={note} />
      ))}
    </View>
  );
}

/**
 * The event line is left out when the event is empty, so it takes up no height above the
 * description.
 */
function TiaoHouItem({ note: { 用神: name, 事件: event, 描述: text } }: { note: TiaoHouNote }) {
  const { BORDER, TEXT } = useTheme().colors;
  const { textOr } = useTermTexts();
  const isWide = useIsWide();
  return (
    <View style={[styles.note, { borderColor: BORDER.CHART, gap: isWide ? 14 : 10 }]}>
      <ClimateSymbol name={name} isWide={isWide} />
      <View style={styles.text}>
        {event ? (
          <Text selectable style={[styles.event, { color: TEXT.QUATERNARY }]}>
            {textOr('dashboard:tiaoHouChanges.events.', event)}
          </Text>
        ) : null}
        <CardText>{text}</CardText>
      </View>
    </View>
  );
}

/** Only a stem or a branch is written large. */
function ClimateSymbol({ name, isWide }: { name: string; isWide: boolean }) {
  const { translateGanZhi } = useTermTexts();
  // A stem and a branch need different lookups for both the element and the translation, so the
  // kind is settled first and reused for both.
  const isStem = isTianGan(name);
  // For any other name nothing is drawn, and the text column, which has flex 1, takes the full
  // width of the row.
  if (!isStem && !isDiZhi(name)) return null;
  // The element decides only the colour. The translated text is split at spaces so that each part
  // gets a line of its own: a text such as 乙 (Yi) becomes 乙 above (Yi).
  const element = isStem ? getWuXingFromTiangan(name) : getWuXingFromDiZhi(name);
  return (
    <View style={[styles.symbol, { width: isWide ? 84 : 68 }]}>
      {/* The character, and in most languages its reading. */}
      {translateGanZhi(isStem ? 'tiangan' : 'dizhi', name)
        .split(' ')
        .map((line) => (
          <ShrinkingText
            key={line}
            selectable
            minimumFontScale={0.66}
            style={[styles.character, { fontSize: isWide ? 34 : 30, color: getColorForWuXing(element) }]}
          >
            {line}
          </ShrinkingText>
        ))}
    </View>
  );
}

/**
 * The minimum height of 78 gives rows with a large character an even height, whether it comes with
 * a reading or not.
 */
const styles = StyleSheet.create({
  list: { gap: 10 },
  note: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 8, padding: 12 },
  symbol: { minHeight: 78, alignItems: 'center', justifyContent: 'center' },
  character: { fontFamily: HEADING_FONT_FAMILY, textAlign: 'center' },
  text: { flex: 1 },
  event: { fontSize: 14, lineHeight: 24, fontWeight: '600' },
});
