import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { appStateEvents } from '@/platform/appState';
import { device } from '@/platform/device';
import { networkReturn } from '@/platform/networkReturn';
import * as agentCalls from './api/agents';

/** What surrounds a conversation: the server, the time, the app and its user. Tests put their own in its place. */
export interface ChatWorld {
  calls: typeof agentCalls;
  clock: Clock;
  /** "active", "inactive" or "background". */
  appState(): string;
  onAppStateChange(listener: () => void): () => void;
  /** The device is in a network again. */
  onNetworkReturn(listener: () => void): () => void;
  /** The device knows that nothing can leave it. */
  isOffline(): Promise<boolean>;
  /** Empty while nobody is signed in. */
  userId(): string;
}

export interface Clock {
  now(): number;
  /** Answers what calls it off. */
  after(ms: number, task: () => void): () => void;
}

export const chatWorld: ChatWorld = {
  calls: agentCalls,
  clock: {
    now: () => Date.now(),
    after(ms, task) {
      const timer = setTimeout(task, ms);
      return () => clearTimeout(timer);
    },
  },
  appState: () => device.appState(),
  onAppStateChange: (listener) => appStateEvents.listen(listener),
  onNetworkReturn: (listener) => networkReturn.listen(listener),
  isOffline: () => networkReturn.isAwaited(),
  // A sign-out takes the session first.
  userId: () => (useAuthStore.getState().isAuthenticated && useUserStore.getState().userInfo?.id) || '',
};

/** Hears when the app comes back to the front, and when its network does: much may have happened on the server. */
export function onReturn(
  { appState, onAppStateChange, onNetworkReturn }: ChatWorld,
  listener: () => void,
): () => void {
  let wasActive = appState() === 'active';
  const stopListening = [
    onNetworkReturn(listener),
    onAppStateChange(() => {
      const isActive = appState() === 'active';
      if (isActive && !wasActive) listener();
      wasActive = isActive;
    }),
  ];
  return () => stopListening.forEach((stop) => stop());
}

export const pause = (clock: Clock, ms: number): Promise<void> =>
  new Promise((resolve) => void clock.after(ms, resolve));

/** Settles as the work does, or fails with the message once the limit has passed; the work itself runs on. */
export function withTimeout<T>(clock: Clock, work: Promise<T>, ms: number, message: string): Promise<T> {
  return new Promise((resolve, reject) => {
    const callOff = clock.after(ms, () => reject(new Error(message)));
    work.then(resolve, reject).finally(callOff);
  });
}
