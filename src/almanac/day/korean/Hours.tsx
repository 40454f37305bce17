/*
 * Fills the hour strip with cells that show the branch of each double hour in Korean, one
 * character to a word, with its time range. The strip handles the scrolling and reports touches to
 * the page.
 */
import type { AlmanacText } from '../../almanacText';
import type { AlmanacHour } from '../../engine';
import { branchColor, HourCell, timeRange } from '../parts/HourCell';
import { HourStrip } from '../parts/HourStrip';

interface HoursProps {
  hours: readonly AlmanacHour[];
  texts: AlmanacText;
  onScrollActiveChange?: (isActive: boolean) => void;
}

/** The double hours by their branches, written from top to bottom. */
export function Hours({ hours, texts, onScrollActiveChange }: HoursProps) {
  return (
    <HourStrip
      hours={hours}
      cellWidth={38}
      onScrollActiveChange={onScrollActiveChange}
      renderHour={({ startHour, sixtyCycle }) => {
        // The cycle is written as stem then branch, so '甲子' gives '子'. The branch chooses both the
        // name and the colour.
        const branch = sixtyCycle.charAt(1);
        const name = texts.text('templates.koreanHour', { branch: texts.term('earthBranches', branch) });
        // Spaces are taken out first, or they would become blank words of their own. The spread
        // then splits the name by character: '자 시' gives '자' and '시', in the same colour.
        return (
          <HourCell
            words={[...name.replace(/\s/g, '')].map((text) => ({ text, color: branchColor(branch) }))}
            range={timeRange(startHour, texts, 2)}
          />
        );
      }}
    />
  );
}
