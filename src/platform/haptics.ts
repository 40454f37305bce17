/** Short vibrations under the finger. Browsers and plain Node have none. */
export interface Haptics {
  /** "Taken": the answer to a press that did something. Rejects on devices that can't. */
  confirm(): Promise<void>;
}

export const haptics: Haptics = { confirm: async () => {} };
