/*
 * Shows how the pillars of two people relate, with one card for each panel that the report
 * supplies. For a panel the matching pillar of each participant is looked up, and the card sets
 * the two against each other, stem by stem and branch by branch, with the name of the relation
 * between them. Below that come the written interpretations, which can also concern the pillar as
 * a whole. Signals are keyed by the Chinese part names throughout, and translation happens only at
 * the point of drawing.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import type { Lookup } from '@/i18n/textLookup';
import { useTranslation } from '@/i18n/useTranslation';
import { PAPER_TEXT } from '@/ui/theme/Colors';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import { elementColour } from '../elements';
import { useMatchLayout } from '../useMatchLayout';
import { getPillar, isPillarKnown } from '../pillars';
import { PILLAR_PARTS } from '../signals';
import { translateBaziCharacter } from '../terms';
import type { PillarSignals, RelationMatchParticipant, RelationMatchPillar } from '../types';
import { knownRelation, uniqueStrings } from './reportData';
import { ReportCard, ReportSection, ReportTexts } from './ReportParts';

interface Panel {
  label: string;
  position: number;
  parts: PillarSignals;
}

interface PillarSectionProps {
  participants: readonly RelationMatchParticipant[];
  panels: readonly Panel[];
}

/**
 * The last part of the translation key for each interpretation title. The keys have to cover
 * whatever PILLAR_PARTS lists, because the panel looks up a title for each part from there that
 * has texts.
 */
const TITLES = { 天干: 'stem', 地支: 'branch', 整柱: 'whole' } as const;

/** The pillars of two people, each beside its counterpart. */
export function PillarSection({ participants, panels }: PillarSectionProps) {
  const { getTranslation: t } = useTranslation();
  return (
    <ReportSection title={t('relationship_match:result.pillarRelations')}>
      {panels.map(({ label, position, parts }) => {
        // The results keep the order of the participants, so the first is drawn on the left and
        // the second on the right. A pillar that isn't found stays in the list as undefined and
        // holds its side.
        const pillars = participants.map((person) => getPillar(person, label, position));
        // Only the hour panel (时柱) disappears when a pillar is missing or unknown, and one such
        // person is enough for that. Other panels stay, with a dash where a character is missing.
        const areKnown = pillars.every((pillar) => pillar && isPillarKnown(pillar));
        return label === '时柱' && !areKnown ? null : (
          <PillarPanel key={label} label={label} pillars={pillars} parts={parts} />
        );
      })}
    </ReportSection>
  );
}

interface PillarPanelProps {
  label: string;
  pillars: readonly (RelationMatchPillar | undefined)[];
  parts: PillarSignals;
}

function PillarPanel({ label, pillars: [left, right], parts }: PillarPanelProps) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const { isLargeText } = useMatchLayout();
  const side = isLargeText ? styles.wideSide : styles.side;
  // Both sides show the same pillar, so one element is made and placed twice. A label without a
  // translation is shown as it stands.
  const name = (
    <Text numberOfLines={isLargeText ? undefined : 2} style={[styles.name, side]}>
      {t(`dashboard:siZhuRelations.${label}`, { defaultValue: label })}
    </Text>
  );
  // The fixed width of the sides keeps names and characters in line from row to row. 整柱 has no
  // characters of its own to compare, so it is not among these rows and appears only in the
  // interpretations below.
  return (
    <ReportCard>
      <View style={styles.row}>
        {name}
        <View style={styles.between} />
        {name}
      </View>
      {(['天干', '地支'] as const).map((part) => (
        <View key={part} style={styles.row}>
          <View style={side}>
            <Character pillar={left} part={part} />
          </View>
          <View style={styles.between}>
            <View style={[styles.line, { backgroundColor: colors.BORDER.PRIMARY }]} />
            <Text style={[styles.relation, { color: colors.TEXT.QUATERNARY }]}>
              {relationName(knownRelation(parts[part]), t) || '-'}
            </Text>
            <View style={[styles.line, { backgroundColor: colors.BORDER.PRIMARY }]} />
          </View>
          <View style={side}>
            <Character pillar={right} part={part} />
          </View>
        </View>
      ))}
      {PILLAR_PARTS.map((part) => {
        const signal = parts[part];
        // Without texts there is no interpretation, even if the signal names a relation. For a
        // stem or branch that relation can still be read in the row above.
        if (!signal?.知识?.length) return null;
        const title = t(`relationship_match:result.pillarInterpretations.${TITLES[part]}`);
        const relation = relationName(knownRelation(signal), t);
        const separator = t('relationship_match:result.pillarInterpretations.relationSeparator');
        return (
          <View key={part} style={styles.details}>
            <Text style={[styles.detailsTitle, { color: colors.TEXT.PRIMARY }]}>
              {relation ? title + separator + relation : title}
            </Text>
            <ReportTexts texts={uniqueStrings(signal.知识)} />
          </View>
        );
      })}
    </ReportCard>
  );
}

/**
 * An empty relation is returned before any lookup, so callers can test the result and choose their
 * own replacement: a dash in the row, a title without separator in the details.
 */
const relationName = (relation: string, t: Lookup): string =>
  relation && t(`relationship_match:result.relationLabels.${relation}`, { defaultValue: relation });

function Character({ pillar, part }: { pillar: RelationMatchPillar | undefined; part: '天干' | '地支' }) {
  const { getTranslation: t } = useTranslation();
  const { colors } = useTheme();
  const isStem = part === '天干';
  const character = (isStem ? pillar?.stem : pillar?.branch) ?? '';
  // The operator || also passes over an empty string, so a blank element in the record leads to
  // the one derived from the character. If no colour comes of either, the normal text colour is
  // used.
  const element = isStem
    ? pillar?.stemElement || getWuXingFromTiangan(character)
    : pillar?.branchElement || getWuXingFromDiZhi(character);
  return (
    <Text style={[styles.character, { color: elementColour(element) ?? colors.TEXT.PRIMARY }]}>
      {character ? translateBaziCharacter(character, isStem ? 'tiangan' : 'dizhi', t) : '—'}
    </Text>
  );
}

/**
 * The two lines grow equally and so keep the relation in the middle, while a long relation may
 * shrink and wrap.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  side: { width: 64 },
  wideSide: { width: 96 },
  between: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: SPACE.S },
  line: { flex: 1, minWidth: SPACE.S, height: 1 },
  relation: { flexShrink: 1, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  name: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: PAPER_TEXT },
  character: { fontSize: 19, lineHeight: 27, fontWeight: '700', textAlign: 'center' },
  details: { gap: 2, marginTop: SPACE.XS },
  detailsTitle: { fontSize: 14, lineHeight: 21, fontWeight: '700' },
});
