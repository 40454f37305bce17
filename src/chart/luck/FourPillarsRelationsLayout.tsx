/*
 * Draws pillars as columns, with lines above them for the relations of the stems and lines below
 * for those of the branches. layOutRelations turns the relations into segments, each with a lane,
 * and gives the height they need together; Connections draws that area and a Connection for each
 * segment. Columns are listed from the left but relations number them from the right, so each
 * number is turned round before it is used as an index. Positions are percentages of the width, so
 * nothing has to be measured.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { UNKNOWN_TIME_PILLAR_TEXT } from '@/bazi/pillars';
import type { PillarRelation } from '@/bazi/utils/xing-chong-he-hui';
import { useChineseLanguage } from '@/i18n/useChineseLanguage';
import { useTranslation } from '@/i18n/useTranslation';
import { AppImage } from '@/ui/media/AppImage';
import { AI_ICONS } from '@/ui/theme/Images';
import { useTheme } from '@/ui/theme/ThemeContext';
import type { RelationColumn } from '../pillars/relationDiagram';
import { UnknownTimePlaceholder } from '../pillars/UnknownTimePlaceholder';
import { layOutRelations, topOfLane, type Segment } from './relationLanes';

interface FourPillarsRelationsLayoutProps {
  /** From left to right. */
  columns: readonly RelationColumn[];
  /** Their numbers count from the right. */
  tianganRelations: readonly PillarRelation[];
  dizhiRelations: readonly PillarRelation[];
}

/** Pillars side by side, tied together by what their stems (above) and branches (below) are to each other. */
export function FourPillarsRelationsLayout({
  columns,
  tianganRelations,
  dizhiRelations,
}: FourPillarsRelationsLayoutProps) {
  const { getTranslation } = useTranslation();
  const { isChinese } = useChineseLanguage();
  const { TEXT } = useTheme().colors;
  // Translates a whole row at once, because its height depends on all of its texts. Missing and
  // unknown values get an empty text; for the unknown ones PillarValue draws a placeholder.
  const valuesOf = (kind: Kind) => {
    const texts = columns.map((column) => {
      const value = column[kind];
      return value && value !== UNKNOWN_TIME_PILLAR_TEXT
        ? getTranslation(`global:bazi.${kind}.${value}`)
        : '';
    });
    // One text with a line break makes the row count as two lines. A placeholder in it is then 2 *
    // 24 = 48 high, level with its neighbours.
    return { kind, texts, lines: texts.some((text) => text.includes('\n')) ? 2 : 1 };
  };
  const stems = valuesOf('tiangan');
  const branches = valuesOf('dizhi');

  return (
    <View>
      <Connections kind="tiangan" columns={columns} relations={tianganRelations} />
      <View style={styles.columns}>
        {columns.map(({ i18nKey, tiangan, dizhi }, index) => (
          <View key={index} style={[styles.column, !isChinese && styles.wideColumn]}>
            <Text style={[styles.header, { color: TEXT.PRIMARY }]}>{getTranslation(i18nKey)}</Text>
            <PillarValue {...stems} value={tiangan} text={stems.texts[index]} />
            <View style={styles.betweenValues} />
            <PillarValue {...branches} value={dizhi} text={branches.texts[index]} />
          </View>
        ))}
      </View>
      <Connections kind="dizhi" columns={columns} relations={dizhiRelations} />
    </View>
  );
}

type Kind = 'tiangan' | 'dizhi';

/**
 * Shared by the text style and the placeholder's height, which must change together to keep the
 * columns level.
 */
const LINE_HEIGHT = 24;

interface PillarValueProps {
  kind: Kind;
  value: string;
  text?: string;
  /** Height of the row. */
  lines: number;
}

function PillarValue({ kind, value, text, lines }: PillarValueProps) {
  // Checked before the element is looked up, as this text is neither a stem nor a branch.
  if (value === UNKNOWN_TIME_PILLAR_TEXT) {
    return (
      <View style={[styles.unknown, { height: lines * LINE_HEIGHT }]}>
        <UnknownTimePlaceholder />
      </View>
    );
  }
  const element = kind === 'tiangan' ? getWuXingFromTiangan(value) : getWuXingFromDiZhi(value);
  return <Text style={[styles.value, { color: getColorForWuXing(element) }]}>{text}</Text>;
}

function Connections({
  kind,
  columns,
  relations,
}: {
  kind: Kind;
  columns: readonly RelationColumn[];
  relations: readonly PillarRelation[];
}) {
  // Without any height the background is left out as well, so a row with no relations takes no
  // room.
  const { segments, height } = layOutRelations(relations);
  if (height === 0) return null;
  return (
    <View style={{ height }}>
      <AppImage source={AI_ICONS.FORTUNE_GAN_BG} contentFit="cover" style={styles.ground} />
      {segments.map((segment, index) => (
        <Connection key={index} kind={kind} columns={columns} segment={segment} />
      ))}
    </View>
  );
}

function Connection({
  kind,
  columns,
  segment: { left, right, lane, label, pillars },
}: {
  kind: Kind;
  columns: readonly RelationColumn[];
  segment: Segment;
}) {
  const { getTranslation } = useTranslation();
  const { BORDER, TEXT } = useTheme().colors;
  // Numbers count from the right: with four columns, left 3 and right 0 become the indexes 0 and
  // 3.
  const leftColumn = columns.length - 1 - left;
  const rightColumn = columns.length - 1 - right;
  const [from, to] = [columns[leftColumn], columns[rightColumn]];
  // A number beyond the columns gives a negative index and so undefined, and the segment is not
  // drawn. With four columns, number 4 becomes -1.
  if (!from || !to) return null;

  // Share of one column in percent. With four columns it is 25: a line from the first to the last
  // starts at 12.5%, the middle of its column, and is 75% wide, ending at 87.5%.
  const width = 100 / columns.length;
  const circle = [styles.circle, { borderColor: BORDER.PRIMARY }];
  const character = [styles.character, { color: TEXT.PRIMARY }];
  const name = label && getTranslation(`dashboard:dayun.relations.${label}`);
  // Names all pillars of the relation for a screen reader, not just the two at the ends. A pillar
  // without a column is skipped, and a line break in a value is read as a blank.
  const joined = pillars.flatMap((pillar) => {
    const column = columns[columns.length - 1 - pillar];
    if (!column) return [];
    const value = getTranslation(`global:bazi.${kind}.${column[kind]}`).replace('\n', ' ');
    return `${getTranslation(column.i18nKey)} ${value}`;
  });
  // Lower lanes lie on top: lane 0 gets zIndex 20, and from lane 19 on it stays at 1. The label's
  // margins are percentages of the line's width, hence the division by the span: over one column
  // -50%, over two -25%, which is half a column each time.
  return (
    <View
      {...(name && { accessible: true, role: 'img', 'aria-label': `${name}: ${joined.join(', ')}` })}
      style={[
        styles.connection,
        {
          left: `${leftColumn * width + width / 2}%`,
          width: `${(rightColumn - leftColumn) * width}%`,
          top: topOfLane(lane),
          zIndex: Math.max(1, 20 - lane),
        },
      ]}
    >
      <View style={[styles.line, { backgroundColor: BORDER.PRIMARY }]} />
      <View style={[circle, styles.atLeft]}>
        <Text style={character}>{from[kind]}</Text>
      </View>
      <View style={[circle, styles.atRight]}>
        <Text style={character}>{to[kind]}</Text>
      </View>
      {name && (
        // Half a column beyond either end: so far no neighbour's name comes.
        <View style={[styles.label, { marginHorizontal: `${-50 / (rightColumn - leftColumn)}%` }]}>
          <Text numberOfLines={2} style={[character, styles.labelText]}>
            {name}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The circles are shifted outwards by half of this, 12, so that their centres lie on the ends of
 * the line.
 */
const CIRCLE = 24;

const styles = StyleSheet.create({
  /** Some headers need two lines. */
  columns: { flexDirection: 'row', alignItems: 'flex-end', gap: 2, marginVertical: 12 },
  column: { flex: 1, alignItems: 'center' },
  /** For a reading below each character. */
  wideColumn: { minWidth: 60 },
  header: { fontSize: 12, lineHeight: 16, marginBottom: 8, textAlign: 'center' },
  betweenValues: { height: 16 },
  value: { fontSize: 16, lineHeight: LINE_HEIGHT, fontWeight: 'bold', textAlign: 'center' },
  unknown: { alignItems: 'center', justifyContent: 'center' },
  ground: { position: 'absolute', left: 0, right: 0, top: '50%', bottom: 0 },
  connection: { position: 'absolute', height: 40, justifyContent: 'center' },
  line: { height: StyleSheet.hairlineWidth },
  circle: {
    position: 'absolute',
    width: CIRCLE,
    height: CIRCLE,
    borderRadius: CIRCLE / 2,
    borderWidth: 1,
    backgroundColor: '#fff0da',
    alignItems: 'center',
    justifyContent: 'center',
  },
  atLeft: { left: -CIRCLE / 2 },
  atRight: { right: -CIRCLE / 2 },
  character: { fontSize: 12, lineHeight: 16 },
  label: { position: 'absolute', bottom: 28, left: 0, right: 0, alignItems: 'center' },
  labelText: { textAlign: 'center' },
});
