import type { RefObject } from 'react';
import type { View } from 'react-native';
import { nextFrame } from '@/core/util/nextFrame';
import { takeSnapshot } from '@/platform/viewSnapshot';

const MOUNT_FRAMES = 6;
const LOOK_MS = 100;
const QUIET_LOOKS = 3;
const MOST_LOOKS = 150;

interface Content {
  /** Shows it. */
  ref: RefObject<View | null>;
  /** Of the view while there is nothing in it. */
  emptyHeight: number;
  /** Some of its pictures are still on their way. */
  isLoading: () => boolean;
}

/** Photographs a view that is only now being mounted. The caller releases the file. */
export async function photographContent(
  { ref, emptyHeight, isLoading }: Content,
  signal: AbortSignal,
): Promise<string> {
  for (let frame = 0; frame < MOUNT_FRAMES && !ref.current; frame++) await nextFrame();
  // Texts and pictures come in one after the other, and each makes the view higher.
  let height = 0;
  for (let look = 0, quiet = 0; look < MOST_LOOKS && quiet < QUIET_LOOKS && !signal.aborted; look++) {
    await new Promise((resolve) => setTimeout(resolve, LOOK_MS));
    const next = await heightOf(ref.current);
    quiet = next > emptyHeight && next === height && !isLoading() ? quiet + 1 : 0;
    height = next;
  }
  if (signal.aborted || !ref.current) throw new Error('asset detail native share capture did not mount');
  if (height <= emptyHeight || isLoading()) throw new Error('The content has not come');
  return takeSnapshot(ref.current, { renderInContext: true });
}

const heightOf = (view: View | null) =>
  new Promise<number>((resolve) => {
    if (view) view.measure((_x, _y, _width, height) => resolve(height));
    else resolve(0);
  });
