/*
 * Shows the score of a period as a gauge with its comment below, inside a card that can explain
 * itself through a guide. The signals come in as a prop and are read, never changed. As long as
 * there are none, a translated notice takes the place of gauge and comment.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import MarkdownCustom, { TextEnum } from '@/rich-text/MarkdownCustom';
import { useTheme } from '@/ui/theme/ThemeContext';
import BaziCard from '../../cards/BaziCard';
import { CardGuide, GuideText } from '../../cards/CardGuide';
import type { FortuneSignals } from '../luckCycleTypes';
import { toNumber } from './numbers';
import { ScoreGauge } from './ScoreGauge';

/**
 * Prefix of the guide's keys: the title and both paragraphs are looked up below it, and CardGuide
 * gets it as well.
 */
const GUIDE = 'dashboard:scoring.guideDes';

/** How good a period is, in one number and one sentence. */
export function ComprehensiveScoring({ fortunesSignals }: { fortunesSignals?: FortuneSignals }) {
  const { getTranslation } = useTranslation();
  const { TEXT } = useTheme().colors;
  // May be missing although there are signals. The card decides by the signals alone, so it then
  // shows the gauge and an empty comment box, not the notice.
  const score = fortunesSignals?.运势计分;
  return (
    <BaziCard
      title={getTranslation('dashboard:scoring.title')}
      showRightContent
      explainTitle={getTranslation(`${GUIDE}.title`)}
      explain={
        <CardGuide texts={GUIDE} gap={20}>
          <GuideText text={`${GUIDE}.paragraph1`} />
          <GuideText text={`${GUIDE}.paragraph2`} />
        </CardGuide>
      }
    >
      {fortunesSignals ? (
        <View style={styles.body}>
          <ScoreGauge score={toNumber(score?.综合评分)} />
          <View style={styles.comment}>
            <Text selectable style={[styles.text, { color: TEXT.QUATERNARY }]}>
              {score?.评语}
            </Text>
          </View>
        </View>
      ) : (
        <MarkdownCustom type={TextEnum.Tip_small} color="#7e7e7e">
          {getTranslation('dashboard:scoring.notice')}
        </MarkdownCustom>
      )}
    </BaziCard>
  );
}

/**
 * `body` centres its children, which would shrink the comment's box to its text if it weren't for
 * the full width.
 */
const styles = StyleSheet.create({
  body: { alignItems: 'center', gap: 16 },
  comment: {
    width: '100%',
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#fef3c7',
    backgroundColor: '#fffbeb',
    padding: 12,
  },
  text: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
