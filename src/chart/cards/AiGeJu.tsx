/*
 * Turns the `格局信息` section of the record into a card: name, level and factors in one pressable
 * block, then the knowledge text, then a wrapping row of talents. The block and the talents open
 * their tips through the same `showTermTip`, which passes them on by way of `onChangeTipProps`. A
 * missing section doesn't remove the card, since the values taken from it fall back to empty text
 * or empty lists. `MoreOfTheGuide` adds to the card's guide and reuses `GeJuTag` there as a plain
 * sample that takes no press.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { HEADING_FONT_FAMILY } from '@/rich-text/textStyles';
import NativePressable from '@/ui/controls/NativePressable';
import { useTermTip } from '../termTip';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { GuideHeading, GuideText } from './CardGuide';
import { GeJuTag } from './GeJuTag';
import { HighlightedTitle } from './HighlightedTitle';
import { AmberBox, MarkedText } from './KnowledgeBox';

/** The chart's pattern: its name and level, what feeds and what breaks it, and the rarer talents beside it. */
export default function GeJU({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  const showTermTip = useTermTip(onChangeTipProps);
  const section = data?.basicInfo?.格局信息;
  const pattern = section?.格局 ?? '';
  // An empty pattern stays an empty string, so no translation is asked for a key that ends in a
  // bare dot.
  const name = pattern && getTranslation(`global:bazi.geju.${pattern}`);
  // Stays undefined without a section, which is why the brackets below fall back to '' and show 【】
  // rather than the word "undefined".
  const level = section?.格局等级 && getTranslation(`global:bazi.geju_level.${section.格局等级}`);
  // Joins both lists into one, with the level that each tag gets through the spread below. Two
  // texts in the first list and one in the second give 流通, 流通, 破格, in that order.
  const factors = [
    ...(section?.格局流通情况T ?? []).map((text) => ({ level: '流通', text })),
    ...(section?.格局破格情况T ?? []).map((text) => ({ level: '破格', text })),
  ];

  // The block is a single button to a screen reader, so its label joins the name, the level and
  // the factor texts; `filter(Boolean)` drops the empty ones and so avoids stray commas. A tip
  // gets the translated text to show and the untranslated term beside it, so both have to be
  // passed on.
  return (
    <AnalysisCard
      title="dashboard:type.geju"
      wiki={['geju', '格局介绍']}
      guide="dashboard:geJuCard.guideDes"
      guideSections={['core']}
      guideMore={<MoreOfTheGuide />}
      guideNotice={false}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.body}>
        <MarkdownCustom type={TextEnum.Tip_small}>
          {getTranslation('dashboard:geJuCard.subtitle')}
        </MarkdownCustom>
        <NativePressable
          accessibilityLabel={[name, level, ...factors.map(({ text }) => text)].filter(Boolean).join(', ')}
          onPress={() => showTermTip(name, 'geju', pattern)}
          style={styles.pattern}
        >
          <View style={styles.centred}>
            <HighlightedTitle style={styles.name}>{name}</HighlightedTitle>
          </View>
          <Text style={styles.level}>{`【${level ?? ''}】`}</Text>
          {factors.map((factor, index) => (
            <GeJuTag key={index} {...factor} disableCursor />
          ))}
        </NativePressable>
        <AmberBox>
          <MarkedText text={(section?.知识点T ?? []).join('\n')} color="#EF4444" />
        </AmberBox>
        <Text style={styles.heading}>{getTranslation('dashboard:geJuCard.other')}</Text>
        <View style={styles.talents}>
          {section?.其他格局天赋?.map(({ 格局标签: term = '', 格局标签T: text = '', 稀有度 }, index) => (
            <GeJuTag
              key={index}
              level={稀有度}
              text={text}
              onPress={() => showTermTip(text, WikiContentType.OTHER_GEJU, term)}
            />
          ))}
        </View>
      </View>
    </AnalysisCard>
  );
}

/**
 * The same path as the `guide` prop of `GeJU`, so the two have to change together.
 */
const GUIDE = 'dashboard:geJuCard.guideDes';
/**
 * The order is tied to the translations: the first level takes `tag_1` and the fifth, 破格, takes
 * `tag_5`. Moving or inserting a level without renumbering the texts would put a wrong explanation
 * beside it.
 */
const TAG_LEVELS = ['传说', '珍品', '奇品', '流通', '破格'];

/**
 * The first paragraph's key holds its text directly, while paragraphs 2 to 4 keep theirs one step
 * deeper, under `content`.
 */
function MoreOfTheGuide() {
  const { getTranslation, language } = useTranslation();
  return (
    <>
      <GuideHeading text={`${GUIDE}.level.title`} />
      <GuideText text={`${GUIDE}.level.paragraph_1`} />
      <View style={styles.indented}>
        {[2, 3, 4].map((number) => (
          <GuideText key={number} text={`${GUIDE}.level.paragraph_${number}.content`} />
        ))}
      </View>
      <GuideHeading text={`${GUIDE}.otherGeJu.title`} />
      <GuideText text={`${GUIDE}.otherGeJu.content`} />
      <GuideHeading text={`${GUIDE}.labelExplanation.title`} />
      {TAG_LEVELS.map((level, index) => {
        const tag = `${GUIDE}.labelExplanation.tag_${index + 1}`;
        return (
          <View key={level} style={styles.explained}>
            <GeJuTag
              level={level}
              text={getTranslation(`${tag}.tag`)}
              className={language === 'en' && styles.wideTag}
            />
            <View style={styles.explanation}>
              <GuideText text={`${tag}.explanation`} />
            </View>
          </View>
        );
      })}
    </>
  );
}

/**
 * `explanation` takes the width that the tag leaves, so a long text wraps beside the tag.
 */
const styles = StyleSheet.create({
  body: { gap: 12 },
  pattern: { alignItems: 'center', gap: 8, paddingVertical: 8 },
  centred: { alignItems: 'center' },
  name: { fontFamily: HEADING_FONT_FAMILY, fontSize: 16, fontWeight: '600', textAlign: 'center' },
  level: { color: '#B45309', fontSize: 14, lineHeight: 20 },
  heading: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  talents: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  indented: { paddingLeft: 16 },
  explained: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 8 },
  wideTag: { minWidth: 140 },
  explanation: { flex: 1 },
});
