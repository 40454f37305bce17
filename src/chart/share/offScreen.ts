/** For a view that is there only to be photographed. */
export const offScreen = {
  /** It stays a view of its own in the system's eyes. */
  collapsable: false,
  pointerEvents: 'none',
  'aria-hidden': true,
  importantForAccessibility: 'no-hide-descendants',
  style: { position: 'absolute', left: -10_000, top: 0 },
} as const;
