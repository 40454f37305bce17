/*
 * Shows the six star of the day in two ways: as a name with a short meaning for the hero, and as a
 * panel of the periods it makes good or bad. Both take the same star key and build their text keys
 * from it or from the periods that the engine returns for it.
 */
import { StyleSheet, View } from 'react-native';
import { SERIF_BOLD } from '@/ui/theme/Fonts';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import { getJapaneseSixStarPeriods } from '../../engine';
import { Cells } from '../parts/Table';
import { Panel } from './Panel';

interface SixStarProps {
  sixStar: string;
  texts: AlmanacText;
}

/** The day's place in the round of six, with what it means in a few words. */
export function SixStar({ sixStar, texts: { text, term } }: SixStarProps) {
  const { STATUS } = useTheme().colors;
  // The summary is one text with its parts set apart by '、', and each part becomes a line. 'A、B、'
  // splits into 'A', 'B' and an empty string, which the filter drops. The lines serve as React
  // keys, so a summary must not repeat a part.
  const summary = text(`sixStarSummaries.${sixStar}`).split('、').filter(Boolean);
  return (
    <View style={styles.star}>
      <Typography color={STATUS.ERROR} style={styles.name}>
        {term('sixStars', sixStar)}
      </Typography>
      {summary.map((line) => (
        <Typography key={line} variant="b3" color="SECONDARY">
          {line}
        </Typography>
      ))}
    </View>
  );
}

/** When the day is good and when it isn't. */
export function SixStarHours({ sixStar, texts: { text } }: SixStarProps) {
  const { STATUS } = useTheme().colors;
  // The engine gives the periods with their luck; their labels and times come from the texts under
  // the period's name. A new period therefore needs both a label and a time there.
  const periods = getJapaneseSixStarPeriods(sixStar);
  // Colour and word test the luck separately and must agree: '吉' gives green and good, anything
  // else red and bad.
  return (
    <Panel title={text('sections.sixStarHours')}>
      <Cells>
        {periods.map(({ period, luck }) => (
          <View key={period} style={styles.period}>
            <Typography variant="b2" color="PRIMARY">
              {text(`sixStarPeriods.${period}.label`)}
            </Typography>
            <Typography variant="b3" color="SECONDARY">
              {text(`sixStarPeriods.${period}.time`)}
            </Typography>
            <Typography color={luck === '吉' ? STATUS.SUCCESS : STATUS.ERROR} style={styles.luck}>
              {text(luck === '吉' ? 'luck.good' : 'luck.bad')}
            </Typography>
          </View>
        ))}
      </Cells>
    </Panel>
  );
}

/**
 * The two serif styles set their own size and line height, as the texts that use them name no
 * variant.
 */
const styles = StyleSheet.create({
  star: { alignItems: 'center' },
  name: { marginBottom: SPACE.XS, fontFamily: SERIF_BOLD, fontSize: 20, lineHeight: 28 },
  period: { alignItems: 'center', paddingVertical: SPACE.S },
  luck: { fontFamily: SERIF_BOLD, fontSize: 18, lineHeight: 26 },
});
