import { SPACE } from '@/ui/theme/Measures';

/** About two cards stand side by side on a phone. */
export const cardWidthIn = (windowWidth: number): number =>
  Math.min(176, Math.max(156, (windowWidth - 30 - SPACE.M) / 2));
