import type { clipboard as Clipboard } from './clipboard';

export const clipboard: typeof Clipboard = {
  set: (value) => navigator.clipboard.writeText(value),
  get: () => navigator.clipboard.readText(),
};
