/** Hears of failures that nothing caught. Who listened before still hears of them. */
export interface CrashHooks {
  onScriptError(listener: (error: unknown, isFatal: boolean) => void): {
    installed: boolean;
    /** False when the runtime has no such hook at all. */
    hasErrorHook: boolean;
  };
  /** May throw when the runtime refuses the listener. */
  onUnhandledRejection(listener: (reason: unknown) => void): void;
}

// Plain Node ends with a failure that nothing caught, and says so itself.
export const crashHooks: CrashHooks = {
  onScriptError: () => ({ installed: false, hasErrorHook: false }),
  onUnhandledRejection: () => undefined,
};
