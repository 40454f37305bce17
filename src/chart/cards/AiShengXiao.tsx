/*
 * Shows the zodiac animal's picture in a ring, its name and an emblem beside it, and a reading
 * below. The name and the emblem share one colour, taken from the record's colour zodiac. The
 * picture is found from `zodiac` on the record itself and the texts from `basicInfo`, so one can
 * appear without the other.
 */
import { StyleSheet, Text, View } from 'react-native';
import { getPinyinByColor } from '@/bazi/Bazi';
import { useTranslation } from '@/i18n/useTranslation';
import { WikiContentType } from '@/profiles/MapWikiUrl';
import { AppImage } from '@/ui/media/AppImage';
import { useTheme } from '@/ui/theme/ThemeContext';
import { getZodiacIconSource } from '@/ui/theme/zodiacIcon';
import { AnalysisCard, type ChartCardProps } from './AnalysisCard';
import { CardText } from './CardText';

/** The zodiac animal together with the day master. */
export default function AiShengXiao({ data, onChangeTipProps }: ChartCardProps) {
  const { getTranslation } = useTranslation();
  const { BACKGROUND, BORDER } = useTheme().colors;
  // For 青鼠 with the animal 鼠, taking the animal away leaves 青, and that is what `getPinyinByColor`
  // is given. Without a colour zodiac it is given an empty string.
  const { 生肖: animal = '', 颜色生肖: colourZodiac, 颜色生肖解读: reading } = data?.basicInfo ?? {};
  // The colour zodiac (青鼠) is never read: it lends its colour.
  const color = getPinyinByColor((colourZodiac?.[0] ?? '').replace(animal, ''));
  // A name to translate, not text to show: it completes the key of the emblem below.
  const emblem = reading?.颜色生肖说明;
  // Undefined leaves the ring in place without a picture, so the names beside it don't move.
  const picture = getZodiacIconSource(data?.zodiac);

  // The test for white compares two results of `getPinyinByColor`, so it holds whatever value that
  // function gives for 白.
  return (
    <AnalysisCard
      title="dashboard:type.shengxiao"
      wiki={[WikiContentType.OTHERITEMS, '生肖']}
      guide="dashboard:shenXiaoCard.guideDes"
      guideSections={['analysis', 'exploration']}
      onChangeTipProps={onChangeTipProps}
    >
      <View style={styles.body}>
        <View style={styles.row}>
          <View style={[styles.circle, { borderColor: BORDER.CHART, backgroundColor: BACKGROUND.SENARY }]}>
            {picture !== undefined && (
              <AppImage source={picture} resizeMode="contain" style={styles.picture} />
            )}
          </View>
          <View style={styles.names}>
            <Text style={[styles.animal, { color }, color === WHITE && styles.outlined]}>
              {animal && getTranslation(`global:bazi.shenxiao.${animal}`)}
            </Text>
            <Text style={[styles.emblem, { color }]}>
              {emblem && getTranslation(`global:bazi.color_shenxiao_wuxing_list.${emblem}`)}
            </Text>
          </View>
        </View>
        <CardText>{reading?.知识点T}</CardText>
      </View>
    </AnalysisCard>
  );
}

/** Letters of this colour need a shadow to be read. */
const WHITE = getPinyinByColor('白');

/**
 * The ring's radius is half its side of 120, and `overflow` clips the square picture to it; a new
 * size needs a new radius. The shadow of `outlined` has no offset, so it spreads evenly around the
 * letters like an outline.
 */
const styles = StyleSheet.create({
  body: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  circle: { width: 120, height: 120, borderRadius: 60, borderWidth: 4, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  names: { flex: 1, gap: 8 },
  animal: { fontSize: 22 },
  outlined: { textShadowColor: '#000000', textShadowOffset: { width: 0, height: 0 }, textShadowRadius: 2.5 },
  emblem: { fontSize: 14 },
});
