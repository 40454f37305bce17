import { cubicBezier } from 'react-native-reanimated';

const easeOutQuadratic = cubicBezier(0.5, 1, 0.89, 1);

/** Steps back while something else has the user's attention, and can't be touched then. */
export const dimming = (isDimmed: boolean) =>
  ({
    opacity: isDimmed ? 0.24 : 1,
    pointerEvents: isDimmed ? 'none' : 'auto',
    transitionProperty: 'opacity',
    transitionDuration: 100,
    transitionTimingFunction: easeOutQuadratic,
  }) as const;
