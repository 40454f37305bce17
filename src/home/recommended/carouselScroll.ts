// How far a row of cards is scrolled, and where its arrows lead.

export interface CarouselScroll {
  offset: number;
  /** Width of what is seen, and of all cards together. 0 until they are known. */
  viewport: number;
  content: number;
}

export const AT_START: CarouselScroll = { offset: 0, viewport: 0, content: 0 };

/** Closer to an end than this there is nothing left to see. */
const TOLERANCE = 2;

const endOf = ({ viewport, content }: CarouselScroll) => Math.max(0, content - viewport);

const within = (scroll: CarouselScroll, offset: number) => Math.min(endOf(scroll), Math.max(0, offset));

/** `jumpTo` is set when the row has become shorter than it is scrolled. */
export function scrolled(
  before: CarouselScroll,
  changes: Partial<CarouselScroll>,
): { scroll: CarouselScroll; jumpTo?: number } {
  const now = { ...before, ...changes };
  const offset = within(now, now.offset);
  const isShort = changes.offset === undefined && now.offset > endOf(now) + TOLERANCE;
  return { scroll: { ...now, offset }, ...(isShort && { jumpTo: offset }) };
}

/** Whether there is more to see on either side. */
export function arrowsOf(scroll: CarouselScroll): { back: boolean; on: boolean } {
  const { offset, viewport, content } = scroll;
  const end = endOf(scroll);
  const isKnown = viewport > 0 && content > 0;
  return {
    back: isKnown && offset > TOLERANCE,
    on: isKnown && end > TOLERANCE && offset < end - TOLERANCE,
  };
}

export const steppedBy = (scroll: CarouselScroll, distance: number): number =>
  within(scroll, scroll.offset + distance);
