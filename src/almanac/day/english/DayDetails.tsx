/*
 * Turns the day's clash and ruling signs into three stacked rows: the clash, then a dashed row of
 * signs, then a row with the mansion and the fetus. Values from the model are keys, and the
 * wording comes from the texts handed in by the page. Nothing is kept between renders.
 */
import type { AlmanacText } from '../../almanacText';
import type { AlmanacDayModel } from '../../engine';
import { Clash } from '../parts/Clash';
import { Cells, Headed, Rows } from '../parts/Table';
import { fetusText } from '../../termNames';

interface DayDetailsProps {
  model: AlmanacDayModel;
  texts: AlmanacText;
}

/** Whom the day clashes with, and what rules it. */
export function DayDetails({ model: { clash, dayMeta }, texts }: DayDetailsProps) {
  const { text, term } = texts;
  const ecliptic = text('templates.eclipticDay', { ecliptic: term('ecliptic', dayMeta.ecliptic) });
  // Luck is read as good on an exact '吉'. Whatever else the engine gives, '凶' for one, is worded
  // as bad.
  const mansionLuck = text(dayMeta.twentyEightStarLuck === '吉' ? 'luck.good' : 'luck.bad');
  return (
    <Rows>
      <Clash {...clash} texts={texts} />
      <Cells isDashed>
        <Headed title={text('sections.dayMeta')}>{`${ecliptic}\n${term('duty', dayMeta.duty)}`}</Headed>
        <Headed title={text('labels.sound')}>
          {text('templates.soundValue', { sound: term('sounds', dayMeta.sound) })}
        </Headed>
        <Headed title={text('sections.twelveStar')}>{term('twelveStars', dayMeta.twelveStar)}</Headed>
      </Cells>
      <Cells>
        <Headed title={text('sections.star')}>
          {`${term('twentyEightStars', dayMeta.twentyEightStar)}\n${mansionLuck}`}
        </Headed>
        <Headed title={text('sections.fetus')}>{fetusText(dayMeta.fetus, texts)}</Headed>
      </Cells>
    </Rows>
  );
}
