import type { CrashHooks } from './crashHooks';

export const crashHooks: CrashHooks = {
  onScriptError: (listener) => {
    window.addEventListener('error', (event) => listener(event.error ?? event.message, false));
    return { installed: true, hasErrorHook: true };
  },
  onUnhandledRejection: (listener) =>
    window.addEventListener('unhandledrejection', (event) => listener(event.reason || event)),
};
