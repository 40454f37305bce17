/*
 * Shows the Korean clash, the ruling signs and the moon in one row of cells, and the good and bad
 * spirits in another. The details answer to two switches, so they take the switches themselves,
 * while the spirits are switched by the page. Wording comes from the texts, looked up by the keys
 * in the model.
 */
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel, Luck } from '../../engine';
import type { AlmanacVisibleSections } from '../../visibleSections';
import { Cells, Headed, Rows } from '../parts/Table';
import { godNames } from '../../termNames';

interface DayDetailsProps {
  model: AlmanacDayModel;
  sections: AlmanacVisibleSections;
  texts: AlmanacText;
}

/** Whom the day clashes with, what rules it, and the moon. */
export function DayDetails({ model, sections, texts: { text, term } }: DayDetailsProps) {
  const { clash, dayMeta, seasonalCalendar } = model;
  // Either the finished cell or the switch's false, which React draws as nothing, so it can be
  // placed below without a further test.
  const moon = sections.seasonalCalendar && (
    <Headed title={text('sections.moonPhase')} titleColor="SECONDARY">
      {term('phases', seasonalCalendar.phase.name)}
    </Headed>
  );
  // With dayMeta off the moon stands alone, without the cells around it. If both switches were off
  // this would return false and draw nothing.
  if (!sections.dayMeta) return moon;
  // Three cells: the clash, a stack of duty, sound and moon, and the mansion. With the moon off,
  // the stack has two rows.
  return (
    <Cells isCentred>
      <Headed title={text('sections.koreanClash')} titleColor="SECONDARY">
        {text('templates.koreanClash', {
          dayZodiac: term('zodiac', clash.dayZodiac),
          zodiac: term('zodiac', clash.zodiac),
        })}
      </Headed>
      <Rows isDashed>
        <Headed title={text('sections.duty')} titleColor="SECONDARY">
          {term('duty', dayMeta.duty)}
        </Headed>
        <Headed title={text('sections.sound')} titleColor="SECONDARY">
          {term('sounds', dayMeta.sound)}
        </Headed>
        {moon}
      </Rows>
      <Headed title={text('sections.star')} titleColor="SECONDARY">
        {term('twentyEightStars', dayMeta.twentyEightStar)}
      </Headed>
    </Cells>
  );
}

/** The good and the bad spirits of the day. */
export function Spirits({ gods, texts }: Pick<AlmanacDayModel, 'gods'> & { texts: AlmanacText }) {
  const { text } = texts;
  // No god of that luck makes the joined text '', and "||" then puts the empty text in its place.
  const names = (luck: Luck) => godNames(gods, luck, texts).join('  ') || text('ui.empty');
  return (
    <Cells isDashed>
      <Headed title={text('sections.koreanAuspiciousGods')} titleColor="SECONDARY">
        {names('吉')}
      </Headed>
      <Headed title={text('sections.koreanInauspiciousGods')} titleColor="SECONDARY">
        {names('凶')}
      </Headed>
    </Cells>
  );
}
