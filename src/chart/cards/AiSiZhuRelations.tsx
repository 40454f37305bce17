/*
 * Draws a card of pillar pairs, each in a box with a coloured pill, an explanation and a drawing
 * of the relation. The pairs are derived from one section of the profile, then cut down to those
 * whose two pillars are both visible; with no profile, no section or no pair left, nothing is
 * rendered. The pair's `relation` ties the parts together: it picks the pill's colours, its
 * translated name and the matching explanation. The same pill heads the sections of the guide, so
 * a kind looks alike in both places.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getVisiblePillarKeys } from '@/bazi/pillars';
import { getChongHeYinRelations, type ChongHeYinRelation } from '@/bazi/utils/xing-chong-he-hui';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { GuideText } from './CardGuide';
import { CardText } from './CardText';
import { GanZhiRealtions } from './GanZhiRealtions';
import { AmberBox } from './KnowledgeBox';

/** Pairs of pillars that are alike, combine or clash both above and below. A chart without any has no such card. */
export default function AiSiZhuRelations({ data, onChangeTipProps }: ChartCardProps) {
  // The component itself calls no hook, which is why it may return early below; a hook added here
  // has to stand above those returns.
  const section = data?.basicInfo?.刑冲合会;
  if (!data || !section) return null;
  // Widened to plain strings so that `includes` accepts the `from` and `to` of a relation whatever
  // their declared type.
  const visible: readonly string[] = getVisiblePillarKeys(data);
  // Both ends must be visible: a pair with one hidden pillar is dropped whole.
  const pairs = getChongHeYinRelations(section).filter(
    ({ from, to }) => visible.includes(from) && visible.includes(to),
  );
  if (pairs.length === 0) return null;
  // Matches kind and direction: an entry stored from B to A is not found for a pair from A to B.
  // Without a match the result is undefined, and `CardText` then draws nothing while pill and
  // drawing remain.
  const explanationOf = (pair: ChongHeYinRelation) =>
    section.知识点T?.find(
      ({ from, to, type }) => from === pair.from && to === pair.to && type === pair.relation,
    )?.知识点T;

  return (
    <AnalysisCard
      title="dashboard:type.siZhuRelations"
      wiki={[WikiContentType.OTHERITEMS, '刑冲合会']}
      guide="dashboard:siZhuRelations.guideDes"
      guideMore={GUIDE_SECTIONS.map(({ kind, text }) => (
        <View key={kind} style={styles.section}>
          <KindPill kind={kind} text={`${text}.title`} />
          <GuideText text={`${text}.content`} />
        </View>
      ))}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.pairs}>
        {pairs.map((pair) => (
          <AmberBox key={`${pair.relation}${pair.from}${pair.to}`}>
            <KindPill kind={pair.relation} text={`dashboard:siZhuRelations.${pair.relation}`} />
            <CardText>{explanationOf(pair)}</CardText>
            <View style={styles.drawing}>
              <GanZhiRealtions relation={pair} data={data} />
            </View>
          </AmberBox>
        ))}
      </View>
    </AnalysisCard>
  );
}

/**
 * Taken from the relation type, so a kind added there makes `COLOURS` fail to compile until it has
 * colours too.
 */
type Kind = ChongHeYinRelation['relation'];

const COLOURS: Readonly<Record<Kind, { border: string; fill: string; text: string }>> = {
  双冲: { border: '#fecaca', fill: '#fee2e2', text: '#b91c1c' },
  伏吟: { border: '#ddd6fe', fill: '#ede9fe', text: '#5b21b6' },
  双合: { border: '#fde68a', fill: '#fef3c7', text: '#b45309' },
};

/**
 * `text` is a key prefix to which the card adds `.title` and `.content`. It can't be built from
 * `kind`, since 双冲 reads its texts under 天克地冲 and 双合 under 天地双合.
 */
const GUIDE_SECTIONS: readonly { kind: Kind; text: string }[] = [
  { kind: '双冲', text: 'dashboard:siZhuRelations.guideDes.天克地冲' },
  { kind: '伏吟', text: 'dashboard:siZhuRelations.guideDes.伏吟' },
  { kind: '双合', text: 'dashboard:siZhuRelations.guideDes.天地双合' },
];

/**
 * `text` is a translation key, not the finished words; `kind` only chooses the colours.
 */
function KindPill({ kind, text }: { kind: Kind; text: string }) {
  const { getTranslation } = useTranslation();
  const { border, fill, text: color } = COLOURS[kind];
  return (
    <View style={[styles.pill, { borderColor: border, backgroundColor: fill }]}>
      <Text style={[styles.kind, { color }]}>{getTranslation(text)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 12, gap: 4 },
  pairs: { gap: 12 },
  pill: {
    alignSelf: 'flex-start',
    borderRadius: 12,
    borderWidth: 1,
    paddingHorizontal: 10,
    paddingVertical: 2,
  },
  kind: { fontSize: 12, lineHeight: 18, fontWeight: '700' },
  drawing: { marginTop: 24, alignItems: 'center' },
});
