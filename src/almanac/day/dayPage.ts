import type { AlmanacDayModel } from '../engine';
import type { AlmanacVisibleSections } from '../visibleSections';

/** What the day page of every culture gets. */
export interface DayPageProps {
  model: AlmanacDayModel;
  /** 0 or absent: none. */
  minimumHeight?: number;
  visibleSections: AlmanacVisibleSections;
}

/** For pages with a strip that scrolls sideways. */
export interface StripPageProps extends DayPageProps {
  /** Hears when a finger comes down on the strip, and when it leaves. */
  onHorizontalScrollActiveChange?: (isActive: boolean) => void;
}
