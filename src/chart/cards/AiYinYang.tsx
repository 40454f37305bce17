/*
 * Turns the yin and yang shares of a profile into slices for a pie chart and puts the explanation
 * below it. Each slice gets its colours from a small table here and its texts from the
 * translations. Without the section the chart gets an empty list and the text is left out.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { CardText } from './CardText';
import { GuideText } from './CardGuide';
import PieChart from './PieChart';

/**
 * The two looks mirror each other, light with dark text and dark with light text. The light one
 * has a visible border to set it off from a pale background.
 */
const LOOKS = {
  阳: { bgColor: '#ffffff', textColor: '#454545', borderColor: '#E2E2E2' },
  阴: { bgColor: '#454545', textColor: '#ffffff', borderColor: 'transparent' },
};
/**
 * Used for a key that is neither 阳 nor 阴, so that such a slice still has all three colours.
 */
const UNKNOWN = { bgColor: '#000000', textColor: '#000000', borderColor: 'transparent' };

/** The balance of yin and yang in the chart. */
export default function AiYinYang({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  const section = data?.basicInfo?.阴阳情况分析;
  // Keeps the order of the object's keys: `{ 阳: 60, 阴: 40 }` gives a slice of 60 and then one of
  // 40. The default of 0 applies to an undefined share only. The comparison with both keys also
  // narrows `key`, without which `LOOKS[key]` would not compile.
  const slices = Object.entries(section?.阴阳能量分布 ?? {}).map(([key, percentage = 0]) => ({
    key,
    percentage,
    ...(key === '阳' || key === '阴' ? LOOKS[key] : UNKNOWN),
    label: getTranslation(`dashboard:yinyang.${key === '阳' ? '阳' : '阴'}`),
    legendLabel: getTranslation(`dashboard:yinyang.${key}`),
  }));

  return (
    <AnalysisCard
      title="dashboard:type.yinyang"
      wiki={[WikiContentType.OTHERITEMS, '阴阳']}
      guide="dashboard:yinyang.guideDes"
      guideSections={['analysis', 'exploration']}
      guideMore={<GuideText text="dashboard:xiYongShen.guideDes.analysisReference.content" />}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.body}>
        <PieChart data={slices} />
        <CardText>{section?.知识点T}</CardText>
      </View>
    </AnalysisCard>
  );
}

const styles = StyleSheet.create({ body: { gap: 12 } });
