import type { CrashHooks } from './crashHooks';

/** The engine's own tracker: phones raise no event for a rejected promise. */
interface RejectionTracker {
  enablePromiseRejectionTracker?(options: {
    allRejections: boolean;
    onUnhandled(id: number, reason: unknown): void;
  }): void;
}

export const crashHooks: CrashHooks = {
  onScriptError: (listener) => {
    const hook: Partial<typeof ErrorUtils> | undefined =
      typeof ErrorUtils === 'object' ? ErrorUtils : undefined;
    if (!hook?.setGlobalHandler) return { installed: false, hasErrorHook: hook != null };
    const before = hook.getGlobalHandler?.();
    hook.setGlobalHandler((error: unknown, isFatal?: boolean) => {
      listener(error, isFatal === true);
      before?.(error, isFatal);
    });
    return { installed: true, hasErrorHook: true };
  },
  onUnhandledRejection: (listener) => {
    const engine: RejectionTracker | null = HermesInternal;
    engine?.enablePromiseRejectionTracker?.({
      allRejections: true,
      onUnhandled: (_id, reason) => {
        // The engine has one tracker. Development's own, which this replaces, showed the failure on the screen.
        if (__DEV__) console.error('Unhandled promise rejection:', reason);
        listener(reason);
      },
    });
  },
};
