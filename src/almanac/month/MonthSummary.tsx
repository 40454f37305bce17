/*
 * Shows the selected day in a dashed box: a title, lines of text, then advice if that section is
 * visible, and a disclaimer in Korean. The words come from `summaryTexts`, and the advice picks
 * its form by the language. The props go on to it whole, which is why its components share one
 * props type.
 */
import { StyleSheet, View } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import { RADIUS, SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../almanacText';
import type { AlmanacDayModel } from '../engine';
import { KoreanReferences } from '../KoreanReferences';
import type { AlmanacVisibleSections } from '../visibleSections';
import { DayActivities, JapaneseDayGuide } from './DayActivities';
import { summaryTexts } from './summaryTexts';

/**
 * `DayActivities` takes this type from here while its components are imported above. The import
 * there is type-only and vanishes at run time; importing a value the same way would make a real
 * cycle.
 */
export interface MonthSummaryProps {
  model: AlmanacDayModel;
  language: LanguageEnum;
  sections: AlmanacVisibleSections;
  texts: AlmanacText;
  isTight: boolean;
}

/** The selected day in a few lines. */
export function MonthSummary(props: MonthSummaryProps) {
  const { model, language, sections, texts, isTight } = props;
  const { BORDER, STATUS } = useTheme().colors;
  // The text of a line is also its key below, so no two lines of a summary may be equal.
  const { title, lines } = summaryTexts(language, model, texts, sections);
  return (
    <View style={[styles.box, isTight && styles.tight, { borderColor: BORDER.INPUT }]}>
      <Typography
        variant="h5"
        color="QUATERNARY"
        accessibilityRole="header"
        style={language === 'vi' && styles.capitals}
      >
        {title}
      </Typography>
      {lines.map(({ text, isRed }) => (
        <Typography key={text} variant="b3" color={isRed ? STATUS.ERROR : 'SECONDARY'}>
          {text}
        </Typography>
      ))}
      {sections.recommendations && <Advice {...props} />}
      {language === 'ko' && (
        <Typography variant="b3" color="TERTIARY">
          {texts.text('descriptions.koreanDisclaimer')}
        </Typography>
      )}
    </View>
  );
}

/** What the day is good for, in the manner of the culture. */
function Advice(props: MonthSummaryProps) {
  // Japanese and Korean have forms of their own; the other languages, Vietnamese among them, fall
  // through to the two badges.
  if (props.language === 'ja') return <JapaneseDayGuide {...props} />;
  if (props.language === 'ko') return <KoreanAdvice {...props} />;
  return <DayActivities {...props} />;
}

function KoreanAdvice({ model, texts }: MonthSummaryProps) {
  const { STATUS, TEXT } = useTheme().colors;
  // `korean` can be absent from a model. The heading then goes too, but the disclaimer in the box
  // stays, as it depends on the language alone.
  if (!model.korean) return null;
  return (
    <View style={styles.section}>
      <Typography variant="b2" color="PRIMARY" accessibilityRole="header">
        {texts.text('sections.koreanSelectionReference')}
      </Typography>
      <KoreanReferences
        references={model.korean.selectionReferences}
        texts={texts}
        titleColor={(status) =>
          ({ preferred: STATUS.SUCCESS, caution: STATUS.ERROR, information: TEXT.PRIMARY })[status]
        }
      />
    </View>
  );
}

/**
 * `tight` comes after `box` in the list of styles, so its gap and padding replace those of the
 * box; in the reverse order it would do nothing.
 */
const styles = StyleSheet.create({
  box: {
    gap: SPACE.XS,
    padding: SPACE.M,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: RADIUS.CARD,
  },
  tight: { gap: 2, padding: SPACE.S },
  capitals: { textTransform: 'uppercase' },
  section: { gap: SPACE.S, marginTop: SPACE.XS },
});
