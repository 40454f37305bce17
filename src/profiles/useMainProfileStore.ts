import { create } from 'zustand';
import { attempt } from '@/core/logs/logFailure';
import { PROFILE_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { isRecord, parseJson } from '@/core/util/json';
import { SerialQueue } from '@/core/util/serialQueue';
import { keyValue } from '@/platform/keyValue';
import type { MainProfile } from './types';

interface MainProfileState {
  /** The user's default profile, as the home screen shows it. */
  mainProfile: MainProfile | null;
  /** The stored profile has been looked for. */
  isInitialized: boolean;
  /** When the home screen was asked to load the default profile again, in milliseconds; 0 when it wasn't. */
  defaultProfileRefreshRequestedAt: number;
  /** A load that began under another version is out of date, and its result is dropped. */
  defaultProfileRefreshVersion: number;
}

/** What is asynchronous here shows at once, settles after its write, and never fails. */
interface MainProfileActions {
  setMainProfile(profile?: MainProfile | null): Promise<void>;
  clearMainProfile(): Promise<void>;
  initMainProfile(): Promise<void>;
  /** For who changed the default profile elsewhere. */
  requestDefaultProfileRefresh(): void;
  /** For who changed it and will install the new one itself. */
  invalidateDefaultProfileRefresh(): void;
  clearDefaultProfileRefreshRequest(): void;
}

// In the order of the calls: a profile that was cleared must not be the one that the next start finds.
const storage = new SerialQueue();
// Counts them, so that a stored profile which is still being read can't bring back what they replaced.
let changes = 0;

export const useMainProfileStore = create<MainProfileState & MainProfileActions>()((set, get) => ({
  mainProfile: null,
  isInitialized: false,
  defaultProfileRefreshRequestedAt: 0,
  defaultProfileRefreshVersion: 0,

  async setMainProfile(profile) {
    if (!profile) return get().clearMainProfile();
    changes++;
    set({ mainProfile: profile });
    await attemptInTurn('保存档案失败:', () => keyValue.set(PROFILE_STORAGE_KEY, JSON.stringify(profile)));
  },

  async clearMainProfile() {
    changes++;
    set({ mainProfile: null });
    await attemptInTurn('清除档案失败:', () => keyValue.remove(PROFILE_STORAGE_KEY));
  },

  async initMainProfile() {
    const before = changes;
    await attemptInTurn('初始化档案失败:', async () => {
      const text = await keyValue.get(PROFILE_STORAGE_KEY);
      if (text === null) return;
      const stored = parseJson(text);
      if (!isRecord(stored)) throw new Error('The stored profile is damaged');
      if (changes === before) set({ mainProfile: stored as unknown as MainProfile });
    });
    set({ isInitialized: true });
  },

  requestDefaultProfileRefresh: () =>
    set(({ defaultProfileRefreshVersion: version }) => ({
      defaultProfileRefreshRequestedAt: Date.now(),
      defaultProfileRefreshVersion: version + 1,
    })),
  invalidateDefaultProfileRefresh: () =>
    set(({ defaultProfileRefreshVersion: version }) => ({
      defaultProfileRefreshRequestedAt: 0,
      defaultProfileRefreshVersion: version + 1,
    })),
  clearDefaultProfileRefreshRequest: () => set({ defaultProfileRefreshRequestedAt: 0 }),
}));

const attemptInTurn = (complaint: string, step: () => Promise<void>) =>
  attempt(complaint, () => storage.run(step));
