import type { BackButton } from './backButton';

export function createBackListeners(): Omit<BackButton, 'leavesApp'> {
  const listeners: { onBack: () => boolean }[] = [];
  return {
    listen(onBack) {
      // A record of its own, so that one function may listen twice.
      const listener = { onBack };
      listeners.push(listener);
      return () => {
        const index = listeners.indexOf(listener);
        if (index >= 0) listeners.splice(index, 1);
      };
    },
    press: () => [...listeners].reverse().some(({ onBack }) => onBack()),
  };
}
