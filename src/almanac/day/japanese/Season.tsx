/*
 * Shows the solar term, the phenology and a seasonal marker in three cells, with the moon's phase
 * and age beneath. The names come from the seasonal calendar as keys and are put into words by the
 * texts. The marker cell has three possible sources, and a helper picks one.
 */
import { StyleSheet } from 'react-native';
import { SPACE } from '@/ui/theme/Measures';
import { useTheme } from '@/ui/theme/ThemeContext';
import Typography from '@/ui/theme/Typography';
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import { Cells, Headed, Rows } from '../parts/Table';
import { Panel } from './Panel';

/**
 * Taken from the model's own type, so a change of shape in the engine shows up here when types are
 * checked.
 */
type SeasonalCalendar = AlmanacDayModel['seasonalCalendar'];

/** Where the day stands in the year of nature, and in the month of the moon. */
export function Season({ texts, ...season }: SeasonalCalendar & { texts: AlmanacText }) {
  const { text, term } = texts;
  const { solarTerm, phenology, phase } = season;
  const titleColor = useTheme().colors.STATUS.ERROR;
  // The moon's age is rounded to one decimal place and keeps it even when it is zero: 14.76 reads
  // 14.8, and 3 reads 3.0.
  return (
    <Panel title={text('sections.seasonalCalendar')}>
      <Rows>
        <Cells>
          <Headed title={text('labels.solarTerm')} titleColor={titleColor}>
            {term('solarTerms', solarTerm.name)}
          </Headed>
          <Headed title={text('labels.phenology')} titleColor={titleColor}>
            {term('phenologies', phenology.name)}
          </Headed>
          <Headed title={text('labels.seasonalMarker')} titleColor={titleColor}>
            {seasonalMarker(season, texts)}
          </Headed>
        </Cells>
        <Typography variant="b2" color="SECONDARY" style={styles.moon}>
          {text('templates.moonPhase', { phase: term('phases', phase.name), age: phase.moonAge.toFixed(1) })}
        </Typography>
      </Rows>
    </Panel>
  );
}

function seasonalMarker(
  { dogDay, plumRainDay, nineDay }: SeasonalCalendar,
  { text, term }: AlmanacText,
): string {
  // The order is a ranking: a dog day hides a plum rain day, and either hides a nine day. With
  // none of the three the cell shows the empty text, so it keeps its place in the row.
  if (dogDay) return term('dogDays', dogDay.name);
  if (plumRainDay) return term('plumRain', plumRainDay.name);
  return nineDay ? term('nineDays', nineDay.name) : text('ui.empty');
}

const styles = StyleSheet.create({ moon: { padding: SPACE.S, textAlign: 'center' } });
