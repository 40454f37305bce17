import type { NetworkReturn } from './networkReturn';

export const networkReturn: NetworkReturn = {
  listen(onReturn) {
    window.addEventListener('online', onReturn);
    return () => window.removeEventListener('online', onReturn);
  },
  isAwaited: async () => !navigator.onLine,
};
