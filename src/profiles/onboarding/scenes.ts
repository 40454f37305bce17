// The scenes of the onboarding in their order. All but the introduction are steps.
export const SCENES = ['intro', 'date', 'time', 'gender', 'location', 'name', 'summary', 'login'] as const;

export type Scene = (typeof SCENES)[number];

/** What a scene reports before it may come in. */
export type ReadyPart = 'layout' | 'logo' | 'year' | 'month' | 'day' | 'hour' | 'minute';

export function getSceneReadyParts(scene: Scene): readonly ReadyPart[] {
  switch (scene) {
    case 'intro':
      return ['layout', 'logo'];
    case 'date':
      return ['layout', 'year', 'month', 'day'];
    case 'time':
      return ['layout', 'hour', 'minute'];
    default:
      return ['layout'];
  }
}

/** Their wheels take a moment to build. */
export const PREWARM_SCENES: readonly Scene[] = ['date', 'time'];
