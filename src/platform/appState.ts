/** Hears whenever the app comes to the front or leaves it; `device.appState()` tells which. */
export interface AppStateEvents {
  listen(onChange: () => void): () => void;
}

const listeners = new Set<() => void>();

export const appStateEvents: AppStateEvents = {
  listen(onChange) {
    listeners.add(onChange);
    return () => void listeners.delete(onChange);
  },
};

/** Plain Node is always in front: tests say with this that `device.appState()` has changed. */
export const playAppStateChange = () => [...listeners].forEach((onChange) => onChange());
