import { dice } from './landscape';
import { path, place, round } from './pen';

/**
 * The fibres of xuan paper, one in each cell of a grid so that no cluster betrays the repetition. What lies near an
 * edge is drawn again beyond the opposite one, so that tiles join.
 */
function fibres(size: number): string {
  const cells = 13;
  const roll = dice(7);
  const pieces = Array.from({ length: cells * cells }, (_, index) => {
    const x = ((index % cells) + roll()) * (size / cells);
    const y = (Math.floor(index / cells) + roll()) * (size / cells);
    const turn = roll() * 360;
    const length = 7 + roll() * 24;
    const bend = (roll() - 0.5) * length * 0.7;
    const colour = roll() > 0.4 ? '#EBE0CC' : '#FFFFFF';
    const fibre = path(
      `M0 0 Q${round(length / 2)} ${round(bend)} ${round(length)} 0`,
      `fill="none" stroke="${colour}" stroke-width="${round(0.5 + roll() * 0.5)}" stroke-linecap="round" opacity="${round(0.3 + roll() * 0.4)}"`,
    );
    return [-size, 0, size]
      .flatMap((dx) => [-size, 0, size].map((dy) => place(fibre, x + dx, y + dy, 1, turn)))
      .join('');
  });
  return `<rect width="${size}" height="${size}" fill="#FCF8F3"/>${pieces.join('')}`;
}
export const PAPER_SIDE = 320;
export const paper = fibres(PAPER_SIDE);
