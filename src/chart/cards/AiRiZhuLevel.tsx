/*
 * Shows the day pillar's level, its two characters in the colours of their elements, six features
 * in a grid, and a reading with a poem. The characters come from the record's pillars and the rest
 * from `日柱等级信息`, so either can be there without the other. Names pass through the local `term` to
 * be translated, while the server's texts are shown as they come. `DangAnItem` chooses between
 * Markdown and plain text for each feature, and `MoreOfTheGuide` lists the tiers for the card's
 * guide.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import NoScrollBarScrollView from '@/ui/paging/NoScrollBarScrollView';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { useTheme } from '@/ui/theme/ThemeContext';
import { WholeWords } from '@/ui/theme/WholeWords';
import { usePageWidth } from '../pageWidth';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { GuideHeading, GuideText } from './CardGuide';
import { getWuXingColor } from './elementColours';
import { AmberBox, MarkedText } from './KnowledgeBox';
import { DAY_PILLAR_TIERS, LevelTag } from './LevelTag';
import { withoutBreaks, withoutTags } from './termTexts';

/** How the day pillar ranks, and what kind of pillar it is. */
export default function RiZhuLevel({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  const section = data?.basicInfo?.日柱等级信息;
  // The empty object lets the destructuring work on a record without a day pillar; both names are
  // then undefined and `term` turns them into empty text.
  const { 天干: stem, 地支: branch } = data?.basicInfo?.八字各柱信息?.日 ?? {};
  // Looks a name up in one table of the translations: `term('nayin', name)` reads
  // `global:bazi.nayin.` followed by the name. A missing name gives '' without a lookup, so a
  // feature keeps its title and has an empty value.
  const term = (table: string, name: string | undefined) =>
    name ? withoutTags(getTranslation(`global:bazi.${table}.${name}`)) : '';

  // Only the first entry of `吉神` and of `凶神` is shown, however many the record lists. The poem is
  // cut at its line breaks and each line gets a `Text` of its own, so that the lines are centred
  // one by one; without a poem the title stands alone.
  return (
    <AnalysisCard
      title="dashboard:type.riZhuLevel"
      wiki={[WikiContentType.OTHERITEMS, '日柱等级']}
      guide="dashboard:riZhuLevel.guideDes"
      guideSections={['theorySource', 'level']}
      guideMore={<MoreOfTheGuide />}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.body}>
        <View style={styles.level}>
          <LevelTag level={section?.等级} />
          <View style={styles.pillar}>
            <Text style={[styles.character, { color: getWuXingColor(getWuXingFromTiangan(stem)) }]}>
              {withoutBreaks(term('tiangan', stem))}
            </Text>
            <Text style={[styles.character, { color: getWuXingColor(getWuXingFromDiZhi(branch)) }]}>
              {withoutBreaks(term('dizhi', branch))}
            </Text>
          </View>
          <Text style={[styles.trait, { color: TEXT.QUATERNARY }]}>{section?.日特点T}</Text>
        </View>
        <SectionHeading text="dashboard:riZhuLevel.日柱档案" />
        <AmberBox>
          <View style={styles.grid}>
            <DangAnItem title="干支关系" content={section?.干支关系T} />
            <DangAnItem title="吉神" content={term('shensha', section?.吉神?.[0])} />
            <DangAnItem title="凶神" content={term('shensha', section?.凶神?.[0])} />
            <DangAnItem title="十二运" content={term('xingyun', section?.十二运)} />
            <DangAnItem title="纳音" content={term('nayin', section?.纳音)} />
            <DangAnItem title="类象" content={section?.类象T} />
          </View>
        </AmberBox>
        <SectionHeading text="dashboard:riZhuLevel.日柱解读" />
        <AmberBox>
          <MarkedText text={section?.知识点T ?? ''} color="#f66c6d" />
          <View style={styles.poem}>
            <Text style={styles.poemTitle}>{`【${getTranslation('dashboard:riZhuLevel.诗曰')}】`}</Text>
            {section?.诗T?.split('\n').map((line, index) => (
              <Text key={index} style={styles.poemLine}>
                {line}
              </Text>
            ))}
          </View>
        </AmberBox>
      </View>
    </AnalysisCard>
  );
}

/**
 * `text` is a translation key, not the words themselves.
 */
function SectionHeading({ text }: { text: string }) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  return (
    <View style={styles.sectionHeading}>
      <MarkdownCustom type={TextEnum.Body_small} color={TEXT.QUATERNARY}>
        {getTranslation(text)}
      </MarkdownCustom>
    </View>
  );
}

/** One of the pillar's features. Three stand in a row. */
function DangAnItem({ title, content = '' }: { title: string; content?: string }) {
  // `MARKUP` has no `g` flag, so `test` remembers no position between calls and the same content
  // takes the same branch on each render. With the flag, a shared expression could miss a match
  // every other time.
  const { getTranslation } = useTranslation();
  // On a page 390 wide this is (390 - 132) / 3 = 86. Three features and the two gaps of 16 then
  // take 290, which leaves 100 for the sides.
  const width = (usePageWidth() - SIDES_AND_GAPS) / 3;
  return (
    <View accessible style={[styles.feature, { width }]}>
      <WholeWords style={styles.featureTitle}>{getTranslation(`dashboard:riZhuLevel.${title}`)}</WholeWords>
      {MARKUP.test(content) ? (
        <MarkdownCustom type={TextEnum.H6} color={FEATURE_COLOR} style={{ text: styles.centred }}>
          {content}
        </MarkdownCustom>
      ) : (
        <WholeWords style={styles.featureText}>{content}</WholeWords>
      )}
    </View>
  );
}

/** The server's words may carry it. Plain ones are `WholeWords`, which tear no long word in so narrow a place. */
const MARKUP = /[*_`<&]/;

/**
 * The same path as the card's `guide` prop; it is read when the guide renders, for the tiers, the
 * poem and the notice.
 */
const GUIDE = 'dashboard:riZhuLevel.guideDes';

/**
 * The levels count down while the texts count up. With five tiers, the first row would show level
 * 5 with `tag_1` and the last one level 1 with `tag_5`, so a new tier needs its text numbered from
 * the top.
 */
function MoreOfTheGuide() {
  const { getTranslation } = useTranslation();
  // The tiers are copied before `reverse`, which works in place and would otherwise turn round the
  // array that is shared with the `LevelTag` module. Each row is keyed by its colour, so no two
  // tiers may have the same one.
  return (
    <>
      <NoScrollBarScrollView horizontal>
        <View style={styles.tiers}>
          {[...DAY_PILLAR_TIERS].reverse().map(({ color }, index) => (
            <View key={color} style={styles.tier}>
              <LevelTag level={DAY_PILLAR_TIERS.length - index} hideLabel />
              <Text style={[styles.tierName, { color }]}>
                {getTranslation(`${GUIDE}.level.tag_${index + 1}.tag`)}
              </Text>
              <Text style={styles.tierText}>
                {getTranslation(`${GUIDE}.level.tag_${index + 1}.explanation`)}
              </Text>
            </View>
          ))}
        </View>
      </NoScrollBarScrollView>
      <GuideHeading text={`${GUIDE}.poem.title`} />
      <GuideText text={`${GUIDE}.poem.content`} />
      <View style={styles.notice}>
        <MarkdownCustom style={{ text: styles.noticeText, strong: styles.noticeText }}>
          {getTranslation(`${GUIDE}.notice.content`)}
        </MarkdownCustom>
      </View>
    </>
  );
}

/**
 * Used for both the Markdown and the plain form of a feature, so that they match. It has to stand
 * above `styles`, which reads it while the module loads.
 */
const FEATURE_COLOR = '#6f4f28';

/** What stands between three features and the edges of the page. */
const SIDES_AND_GAPS = 132;

/**
 * The grid's gap of 16 is counted twice in `SIDES_AND_GAPS`. If it grows and that constant
 * doesn't, three features may no longer fit in a row.
 */
const styles = StyleSheet.create({
  body: { gap: 12 },
  level: { minHeight: 180, alignItems: 'center', justifyContent: 'center', gap: 12 },
  pillar: { alignItems: 'center' },
  character: { fontSize: 24, lineHeight: 34, textAlign: 'center' },
  trait: {
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#a1620726',
    backgroundColor: '#a1620714',
    paddingHorizontal: 12,
    paddingVertical: 6,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  sectionHeading: { borderLeftWidth: 3, borderLeftColor: '#f59e0b', paddingLeft: 8 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 16 },
  feature: { alignItems: 'center' },
  featureTitle: { fontSize: 14, lineHeight: 20, color: '#92400e' },
  featureText: { fontFamily: SERIF_BOLD, fontSize: 16, lineHeight: 24, color: FEATURE_COLOR },
  centred: { textAlign: 'center' },
  poem: {
    marginTop: 12,
    padding: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#e7e7e7',
    backgroundColor: '#f8f7f5',
  },
  poemTitle: { fontSize: 12, lineHeight: 22, textAlign: 'center', color: '#777777' },
  poemLine: { fontSize: 14, lineHeight: 24, textAlign: 'center', color: '#777777' },
  tiers: { gap: 4 },
  tier: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  tierName: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  tierText: { fontSize: 14, lineHeight: 20 },
  notice: {
    marginTop: 12,
    padding: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#fde68a',
    backgroundColor: '#fffbeb',
  },
  noticeText: { fontSize: 12, lineHeight: 16, color: '#92400e' },
});
