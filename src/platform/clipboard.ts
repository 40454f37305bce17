/** The device's clipboard; in Node and the component tests one of their own. */
let text = '';

export const clipboard = {
  /** Fails where the device doesn't let it. */
  async set(value: string): Promise<void> {
    text = value;
  },
  get: async (): Promise<string> => text,
};
