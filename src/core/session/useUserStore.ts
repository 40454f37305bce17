import { create } from 'zustand';
import { subscribeWithSelector } from 'zustand/middleware';
import { keyValue } from '@/platform/keyValue';
import { clearChatListCache, loadChatListFromCache } from '@/core/storage/chatListCache';
import { USER_INFO_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { clearThreadsCache, loadThreadsFromCache } from '@/core/storage/threadCache';
import { runSignOutStep } from './signOutRegistry';

/** The signed-in user as the server describes them. Further fields of the server stay in the record. */
export interface UserInfo {
  id: string;
  phone?: string;
  email?: string;
  avatar?: string;
  /** The user's own, to be given to friends. */
  inviteCode?: string;
  /** Empty until the user accepts somebody's code. */
  invitedBy?: string;
  /** Who accepted this user's code. */
  invitedUserIds?: string[];
  /** ISO 8601 */
  createdAt?: string;
  /** A new time makes the avatar load afresh. */
  updatedAt?: string;
}

interface UserState {
  userInfo: UserInfo | null;
  /** The stored record has been looked for. */
  isInitialized: boolean;
}

/** None of them fails its caller. */
interface UserActions {
  /** A new user shows only once the caches of the one before are empty. */
  setUserInfo(userInfo: UserInfo): Promise<void>;
  /** Does nothing while nobody is signed in. */
  updateUserInfo(patch: Partial<UserInfo>): Promise<void>;
  clearUserInfo(): Promise<void>;
  initUserInfo(): Promise<void>;
}

// Counts the sign-outs: a record that was on its way before one must not bring the user back.
let generation = 0;

export const useUserStore = create<UserState & UserActions>()(
  subscribeWithSelector((set, get) => ({
    userInfo: null,
    isInitialized: false,

    async setUserInfo(userInfo) {
      const before = generation;
      const held = get().userInfo;
      if (held) await (held.id === userInfo.id ? dropCachesOfOthers(held.id) : emptyCaches());
      if (generation !== before) return;
      set({ userInfo });
      await persist(userInfo);
    },

    async updateUserInfo(patch) {
      const held = get().userInfo;
      if (!held) return;
      const userInfo = { ...held, ...patch };
      set({ userInfo });
      await persist(userInfo);
    },

    async clearUserInfo() {
      generation++;
      void runSignOutStep('assets');
      set({ userInfo: null });
      await attempt('清除用户信息失败:', () => keyValue.remove(USER_INFO_STORAGE_KEY));
    },

    async initUserInfo() {
      const before = generation;
      await attempt('初始化用户信息失败:', async () => {
        const text = await keyValue.get(USER_INFO_STORAGE_KEY);
        if (text && generation === before) set({ userInfo: JSON.parse(text) as UserInfo });
      });
      set({ isInitialized: true });
    },
  })),
);

const persist = (userInfo: UserInfo) =>
  attempt('保存用户信息失败:', () => keyValue.set(USER_INFO_STORAGE_KEY, JSON.stringify(userInfo)));

async function emptyCaches() {
  console.log('检测到用户切换，清空缓存');
  await attempt('清空缓存失败:', async () => {
    await clearChatListCache();
    await clearThreadsCache();
    await runSignOutStep('assets');
  });
}

/** Reading a cache in somebody's name removes what belongs to another. */
const dropCachesOfOthers = (userId: string) =>
  attempt('验证缓存失败:', async () => {
    await loadChatListFromCache(userId);
    await loadThreadsFromCache(userId);
  });

async function attempt(failure: string, step: () => Promise<void>) {
  try {
    await step();
  } catch (error) {
    console.error(failure, error);
  }
}
