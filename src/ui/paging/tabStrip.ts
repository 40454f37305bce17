import { Platform } from 'react-native';
import type { KeyPress } from '@/ui/controls/keyboard';
import { tabAfterKey } from './tabKeys';

/** Arrow keys on the view that holds the tabs, in the browser: they move along the strip and select. */
export function moveAlongTabs(event: KeyPress, select: (index: number) => void): void {
  if (!event.key) return;
  const tabs = Array.from(event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]'));
  const focused = tabs.findIndex((tab) => tab === event.target);
  const next = tabAfterKey(event.key, focused, tabs.length);
  if (next === null) return;
  event.preventDefault();
  // The strip brings the tab into view by itself, and more gently.
  tabs[next]?.focus({ preventScroll: true });
  select(next);
}

/** The Tab key stops once at a strip in the browser: at its selected tab, or at the first when none is. */
export const isTabStop = (index: number, selected: number) =>
  Platform.OS !== 'web' || index === Math.max(selected, 0);
