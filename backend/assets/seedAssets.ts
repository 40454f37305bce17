// The documents and pictures that people of the seed have, and many more for those who want to see a long list.
import { RELATION_TYPES } from '../../src/matching/types';
import { addAsset, RETRIES_ALLOWED } from '../assets';
import type { Store } from '../lib/store';
import { SAMPLE_NAMES, sampleNamed } from './samples';

const HOUR_MS = 60 * 60_000;

/** One of each sample, the first the newest; before them one that is being made and one that went wrong. */
export function seedAssets(store: Store, userId: string, profileNames: readonly string[]): void {
  const [own = ''] = profileNames;
  const made = SAMPLE_NAMES.map((sample) => ({ sample, data: { profileName: own } }));
  const others = [
    { sample: 'moving', status: 'FAILED', data: { profileName: profileNames[1] ?? own } },
    { sample: 'garden', readyAt: Date.now() + HOUR_MS, data: { profileName: own } },
  ] as const;
  [...made.reverse(), ...others].forEach((given, index, { length }) => {
    const at = new Date(Date.now() - (length - index) * 7 * HOUR_MS).toISOString();
    addAsset(store, userId, { type: sampleNamed(given.sample)?.type, createdAt: at, updatedAt: at, ...given });
  });
}

export function seedManyAssets(store: Store, userId: string, count: number): void {
  const names = ['Mei', 'Jun', '外婆', 'Olivia Hartley-Bennington', '小龙'];
  for (let index = 0; index < count; index++) {
    const at = new Date(Date.now() - (100 + index) * HOUR_MS).toISOString();
    const sample = SAMPLE_NAMES[index % SAMPLE_NAMES.length] ?? 'notes';
    const isMatch = index % 5 === 4;
    addAsset(store, userId, {
      name: `No. ${index + 1}`,
      type: isMatch ? 'RELATION_MATCH' : sampleNamed(sample)?.type,
      sample,
      data: {
        profileName: names[index % names.length],
        ...(isMatch && { relationType: RELATION_TYPES[index % RELATION_TYPES.length] }),
      },
      thumbnailUrl: `/files/assets/pictures/square/n${index + 1}.png`,
      // Nobody may try these again.
      ...(index % 40 === 39 && { status: 'FAILED', retryCount: RETRIES_ALLOWED }),
      createdAt: at,
      updatedAt: at,
    });
  }
}
