import { create } from 'zustand';

/** Which profile the chart dashboard shows, and the chat that it opened about it. */
export interface DashboardProfile {
  id: string | null;
  nickname: string;
  /** The question with which to open the chat. */
  content: string;
  /** Drawn anew each time the dashboard opens: a later question of the same opening continues the thread. */
  profileChatSessionId?: string;
  profileChatProfileId?: string;
  profileChatThreadId?: string;
}

interface ProfilesDashboard {
  profileUserId: DashboardProfile;
  /** Keeps the fields that aren't given. */
  updateProfileUserId(changes: Partial<DashboardProfile>): void;
  clearAllData(): void;
}

const nobody: DashboardProfile = { id: null, nickname: '', content: '' };

export const useProfilesDashboard = create<ProfilesDashboard>()((set) => ({
  profileUserId: nobody,
  updateProfileUserId: (changes) =>
    set(({ profileUserId }) => ({ profileUserId: { ...profileUserId, ...changes } })),
  clearAllData: () => set({ profileUserId: nobody }),
}));
