/*
 * Draws a card with two headed parts, a level and a list of what the chart needs, followed by an
 * explanation in an amber box. All three read the same section of the profile, and the two parts
 * are left to `TiaoHouLevel` and `TiaoHouYongShen`. The guide gets an extra block that explains
 * three levels, built here because its keys are numbered rather than named.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { useTheme } from '@/ui/theme/ThemeContext';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { GuideHeading, GuideLine } from './CardGuide';
import { CardText } from './CardText';
import { AmberBox } from './KnowledgeBox';
import { TiaoHouLevel } from './TiaoHouLevel';
import { TiaoHouYongShen } from './TiaoHouYongShen';

/** Whether the chart is cold or warm, what it needs against that, and how much of it it has. */
export default function AiTiaoHou({ data, onChangeTipProps }: ChartCardProps) {
  // May be undefined, and the card is drawn all the same: the level is then undefined, the list
  // falls back to an empty array, and `CardText` leaves the amber box without text.
  const section = data?.basicInfo?.调候信息;
  return (
    <AnalysisCard
      title="dashboard:type.tiaoHou"
      wiki={[WikiContentType.OTHERITEMS, '调候']}
      guide="dashboard:tiaoHou.guideDes"
      guideSections={['analysis']}
      guideMore={<LevelsOfTheGuide />}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.body}>
        <Heading text="dashboard:tiaoHou.level.title" />
        <TiaoHouLevel level={section?.调候湿燥等级} />
        <View style={styles.space} />
        <Heading text="dashboard:tiaoHou.yongShen.title" />
        <TiaoHouYongShen
          yongShenList={section?.调候用神 ?? []}
          currentSituation={section?.当前八字调候情况}
        />
        <AmberBox>
          <CardText>{section?.知识点T}</CardText>
        </AmberBox>
      </View>
    </AnalysisCard>
  );
}

/**
 * Takes a translation key and looks it up itself, so callers pass no finished text.
 */
function Heading({ text }: { text: string }) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  return <Text style={[styles.heading, { color: TEXT.QUINARY }]}>{getTranslation(text)}</Text>;
}

/**
 * Common prefix of the keys for the guide's levels; the title and each numbered tag hang below it.
 */
const LEVELS = 'dashboard:tiaoHou.guideDes.level';

/**
 * Number 2, for example, reads `tag_2.tag` and `tag_2.explanation` below the prefix and joins them
 * into one line, the tag in Markdown bold. That is why the lines go through `GuideLine`, which
 * takes finished text, while the title goes through `GuideHeading`, which takes a key.
 */
function LevelsOfTheGuide() {
  const { getTranslation } = useTranslation();
  return (
    <>
      <GuideHeading text={`${LEVELS}.title`} />
      {[1, 2, 3].map((number) => (
        <GuideLine key={number}>
          {`**·${getTranslation(`${LEVELS}.tag_${number}.tag`)}** ${getTranslation(`${LEVELS}.tag_${number}.explanation`)}`}
        </GuideLine>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: 8 },
  space: { height: 8 },
  heading: { fontSize: 14, lineHeight: 28, fontWeight: '600' },
});
