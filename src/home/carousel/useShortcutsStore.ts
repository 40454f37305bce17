/*
 * Keeps the home shortcuts as they were handed in, with a loading flag that is set apart from
 * them. A new list replaces the old one as a whole, and clearing resets the flag too.
 */
import { create } from 'zustand';
import type { HomeShortcut } from '../featureConfig/homeFeatureConfig';

interface ShortcutsState {
  /** The banners of the home screen, also those that can't be shown yet. */
  shortcuts: readonly HomeShortcut[];
  isShortcutsLoading: boolean;
  setShortcuts(shortcuts: readonly HomeShortcut[]): void;
  setShortcutsLoading(isLoading: boolean): void;
  clearShortcuts(): void;
}

export const useShortcutsStore = create<ShortcutsState>()((set) => ({
  shortcuts: [],
  isShortcutsLoading: false,
  setShortcuts: (shortcuts) => set({ shortcuts }),
  setShortcutsLoading: (isShortcutsLoading) => set({ isShortcutsLoading }),
  clearShortcuts: () => set({ shortcuts: [], isShortcutsLoading: false }),
}));
