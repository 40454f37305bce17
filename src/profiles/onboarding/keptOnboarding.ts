import { isRecord } from '@/core/util/json';
import { keepOverReload, recallAfterReload } from '@/platform/stepHistory';
import { INITIAL_BIRTH_ENTRY, type BirthEntry } from './birthEntry';
import { SCENES, type Scene } from './scenes';

/** Where a guest is, and what was entered. It lives as long as the screen, and through a reload of its page. */
export interface KeptOnboarding {
  scene: Scene;
  birth: BirthEntry;
}

export const keepOnboarding = (kept?: KeptOnboarding): void => keepOverReload(kept);

export function recallOnboarding(): KeptOnboarding | undefined {
  const kept = recallAfterReload();
  if (!isRecord(kept) || !isBirthEntry(kept.birth)) return undefined;
  const scene = SCENES.find((each) => each === kept.scene);
  return scene && { scene, birth: kept.birth };
}

/** A newer version of the app may have found the record of an older one. */
const isBirthEntry = (value: unknown): value is BirthEntry =>
  isRecord(value) &&
  Object.entries(INITIAL_BIRTH_ENTRY).every(([part, example]) => typeof value[part] === typeof example);
