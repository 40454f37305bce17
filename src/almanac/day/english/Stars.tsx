/*
 * Lists the day's gods by luck in two cells, with the two Peng Zu sentences beneath. Missing
 * wording is replaced by a set text, so a title does not stand over a blank.
 */
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel, Luck } from '../../engine';
import { Cells, Headed, Rows } from '../parts/Table';
import { godNames } from '../../termNames';

interface StarsProps {
  model: AlmanacDayModel;
  texts: AlmanacText;
}

/** The lucky and the unlucky stars, and what Peng Zu advises against. */
export function Stars({ model: { gods, dayMeta }, texts }: StarsProps) {
  const { text, optionalTerm } = texts;
  // Joining an empty list gives '', which is falsy, so "||" brings in the unavailable text. Two
  // names are joined with two spaces between them.
  const names = (luck: Luck) => godNames(gods, luck, texts).join('  ') || text('ui.unavailable');
  // The stem's sentence comes first, then the branch's. One that has no term is replaced by
  // itself, so there are two lines even when one is missing.
  const taboos = [dayMeta.pengZu.heavenStem, dayMeta.pengZu.earthBranch].map(
    (sentence) => optionalTerm('pengZu', sentence) ?? text('ui.empty'),
  );
  return (
    <Rows>
      <Cells isDashed>
        <Headed title={text('sections.auspiciousGods')}>{names('吉')}</Headed>
        <Headed title={text('sections.inauspiciousGods')}>{names('凶')}</Headed>
      </Cells>
      <Headed title={text('sections.pengZu')}>{taboos.join('\n')}</Headed>
    </Rows>
  );
}
