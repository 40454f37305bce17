import { create } from 'zustand';
import { logFailure } from '@/core/logs/logFailure';
import { HOME_RECENT_CONVERSATIONS_VISIBLE_KEY } from '@/core/storage/StorageKeys';
import { keyValue } from '@/platform/keyValue';

interface HomePreferencesState {
  /** Means something only once the store is initialized. */
  showRecentConversations: boolean;
  /** The stored value was read, or can't be. */
  isInitialized: boolean;
  isSaving: boolean;
}

/** Neither fails its caller. */
interface HomePreferencesActions {
  initHomePreferences(): Promise<void>;
  /** Shows at once. Answers whether the value was stored; if not, the old one comes back. */
  setShowRecentConversations(value: boolean): Promise<boolean>;
}

/** How this device shows its home screen, whoever is signed in. */
export const useHomePreferencesStore = create<HomePreferencesState & HomePreferencesActions>()(
  (set, get) => ({
    showRecentConversations: true,
    isInitialized: false,
    isSaving: false,

    async initHomePreferences() {
      if (get().isInitialized) return;
      try {
        const stored = await keyValue.get(HOME_RECENT_CONVERSATIONS_VISIBLE_KEY);
        set({ showRecentConversations: stored !== 'false' });
      } catch (error) {
        logFailure('初始化首页偏好失败:', error);
      }
      set({ isInitialized: true });
    },

    async setShowRecentConversations(value) {
      const { isSaving, showRecentConversations: before } = get();
      if (isSaving || value === before) return false;
      set({ showRecentConversations: value, isSaving: true });
      try {
        await keyValue.set(HOME_RECENT_CONVERSATIONS_VISIBLE_KEY, String(value));
        set({ isSaving: false });
        return true;
      } catch (error) {
        logFailure('保存首页偏好失败:', error);
        set({ showRecentConversations: before, isSaving: false });
        return false;
      }
    },
  }),
);
