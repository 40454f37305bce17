import { appStateEvents } from '@/platform/appState';
import { device } from '@/platform/device';

/** Does something whenever the app comes back to the front. Answers how to end that. */
export const onAppReturn = (action: () => void): (() => void) =>
  appStateEvents.listen(() => {
    if (device.appState() === 'active') action();
  });
