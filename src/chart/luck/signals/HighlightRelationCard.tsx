/*
 * Draws one relation as a card: the translated event with the pillars involved, its explanation,
 * and a small diagram of two pillars joined by a line between the stems and one between the
 * branches. The names in the note are resolved to stems and branches from the profile, the chosen
 * luck and the context. Chinese terms serve as keys throughout and are translated when they are
 * rendered, so lookups don't depend on the user's language.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getColorForWuXing, getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { UNKNOWN_TIME_PILLAR_TEXT } from '@/bazi/pillars';
import { useTranslation } from '@/i18n/useTranslation';
import type { Profile } from '@/profiles/types';
import { ShrinkingText } from '@/ui/theme/ShrinkingText';
import { useTheme } from '@/ui/theme/ThemeContext';
import { CardText } from '../../cards/CardText';
import { useIsWide } from '../../pageWidth';
import { pillarNames, resolvePillar, type DiagramPillar, type RelationHighlight } from './relationNotes';
import type { SignalPanelProps } from './SignalLevels';
import { useTermTexts } from './useTermTexts';

/**
 * What the card doesn't take out by name is gathered in `selection` and handed to resolvePillar,
 * so a prop added here ends up there too unless it is destructured.
 */
interface HighlightRelationCardProps extends SignalPanelProps {
  highlight: RelationHighlight;
  details?: Profile;
}

const TEXTS = 'dashboard:pillarRelationsChanges';

/** A relation that touches both stem and branch, with its first two pillars drawn. */
export function HighlightRelationCard({
  highlight: { item },
  details,
  context,
  ...selection
}: HighlightRelationCardProps) {
  const { getTranslation } = useTranslation();
  const { textOr } = useTermTexts();
  const { BORDER, TEXT } = useTheme().colors;
  const isWide = useIsWide();
  const names = pillarNames(item);
  // Names that can't be resolved drop out, so the diagram shows the first two that can: of three
  // names with the second unresolved, the first and third. With fewer than two left there is no
  // diagram, and the text stands alone.
  const pillars = names.flatMap((name) => resolvePillar(name, details, selection, context) ?? []);
  // Made from all names, including those that have no pillar to draw. When there are none, the
  // title is the event without brackets.
  const involved = names
    .map((name) => textOr(`${TEXTS}.pillars.`, name))
    .join(getTranslation(`${TEXTS}.relationSeparator`));
  const event = textOr(`${TEXTS}.events.`, item.事件);

  return (
    <View style={[styles.card, isWide && styles.wideCard, { borderColor: BORDER.CHART }]}>
      <View style={isWide && styles.wideText}>
        <Text selectable style={[styles.title, { color: TEXT.QUATERNARY }]}>
          {involved ? `${event} (${involved})` : event}
        </Text>
        <CardText>{item.描述}</CardText>
      </View>
      {pillars[0] && pillars[1] && (
        <View style={isWide ? styles.wideDiagram : styles.diagram}>
          <PillarRelationMiniDiagram event={item.事件} pillars={[pillars[0], pillars[1]]} />
        </View>
      )}
    </View>
  );
}

/** What joins the stems, and what the branches. */
const LINES = new Map([
  ['天克地冲', ['overcome', 'clash']],
  ['天地双合', ['combine', 'combine']],
  ['伏吟', ['same', 'same']],
  ['岁运并临', ['same', 'same']],
]);

/**
 * Needs the event as the Chinese term, not its translation, because LINES is keyed by it. 天克地冲
 * gives 'overcome' between the stems and 'clash' between the branches; an event that LINES lacks
 * leaves both lines without a label.
 */
function PillarRelationMiniDiagram({
  event,
  pillars: [first, second],
}: {
  event: string;
  pillars: [DiagramPillar, DiagramPillar];
}) {
  const [stems, branches] = LINES.get(event) ?? [];
  return (
    <View style={styles.pillars}>
      <DiagramPillarColumn pillar={first} />
      <View style={styles.lines}>
        <RelationLine label={stems} />
        <RelationLine label={branches} />
      </View>
      <DiagramPillarColumn pillar={second} />
    </View>
  );
}

function DiagramPillarColumn({ pillar: { label, tiangan, dizhi } }: { pillar: DiagramPillar }) {
  const { textOr } = useTermTexts();
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.column}>
      <TranslatedGanZhiValue type="tiangan" value={tiangan} />
      <TranslatedGanZhiValue type="dizhi" value={dizhi} />
      <ShrinkingText selectable minimumFontScale={0.75} style={[styles.small, { color: TEXT.QUINARY }]}>
        {textOr(`${TEXTS}.pillars.`, label)}
      </ShrinkingText>
    </View>
  );
}

/**
 * Draws nothing for an empty value or the sign for an unknown hour. The element, and with it the
 * colour, is found from the Chinese character itself, before translation; without a colour for it
 * the theme's primary text colour is used.
 */
function TranslatedGanZhiValue({ type, value }: { type: 'tiangan' | 'dizhi'; value: string }) {
  const { translateGanZhi } = useTermTexts();
  const { TEXT } = useTheme().colors;
  if (!value || value === UNKNOWN_TIME_PILLAR_TEXT) return null;
  const element = type === 'tiangan' ? getWuXingFromTiangan(value) : getWuXingFromDiZhi(value);
  return (
    <ShrinkingText
      selectable
      minimumFontScale={0.72}
      style={[styles.character, { color: getColorForWuXing(element) ?? TEXT.PRIMARY }]}
    >
      {translateGanZhi(type, value)}
    </ShrinkingText>
  );
}

/**
 * With a label the rule stands on both sides of it and each half takes an equal share of the
 * width; without one a single rule fills the line.
 */
function RelationLine({ label }: { label?: string }) {
  const { getTranslation } = useTranslation();
  const { BORDER, TEXT } = useTheme().colors;
  const rule = <View style={[styles.rule, { backgroundColor: BORDER.PRIMARY }]} />;
  return (
    <View style={styles.line}>
      {rule}
      {label !== undefined && (
        <>
          <Text style={[styles.small, { color: TEXT.QUINARY }]}>
            {getTranslation(`${TEXTS}.lineLabels.${label}`)}
          </Text>
          {rule}
        </>
      )}
    </View>
  );
}

/**
 * `line` is as high as the line height of `character`, 28, and `pillars` aligns its children at
 * the top. That puts the first line level with the stems and the second with the branches, so the
 * two values must change together.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 8, padding: 12, gap: 12 },
  wideCard: { flexDirection: 'row', alignItems: 'center' },
  wideText: { flex: 1 },
  title: { fontSize: 14, lineHeight: 24, fontWeight: '600' },
  diagram: { width: '100%', maxWidth: 240, alignSelf: 'center' },
  wideDiagram: { width: 220 },
  pillars: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  column: { flex: 1, alignItems: 'center' },
  character: { fontSize: 18, lineHeight: 28, textAlign: 'center' },
  small: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
  lines: { flex: 1 },
  line: { height: 28, flexDirection: 'row', alignItems: 'center', gap: 4 },
  rule: { flex: 1, height: 1 },
});
