import { haptics } from '@/platform/haptics';

/** A short vibration that confirms a press. It never holds up the press, and devices without it stay silent. */
export function triggerButtonHaptic(): void {
  haptics.confirm().catch(() => {});
}
