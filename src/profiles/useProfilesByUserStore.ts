import { create } from 'zustand';
import { DEFAULT_PROFILE_SORT_RULE, pinDefaultProfile } from './profileList';
import { PROFILE_SEARCH_PAGE_SIZE } from './profileSearch';
import type { Profile, ProfileSortRule } from './types';

export { SortOptionEnum } from './types';

/** What the list screen is doing besides showing profiles. */
export type ProfilesTool = '' | 'add' | 'sort' | 'delete';

export interface ProfilesNums {
  pagination: { limit: number; offset: number; total: number };
}

interface ProfilesByUserState {
  /** The signed-in user's profiles as last loaded, the default one first. */
  profilesByUser: Profile[];
  profilesNums: ProfilesNums;
  /** Here, since the user signed in or the app began. */
  deletedIds: readonly string[];
  tool: ProfilesTool;
  /** Ticked to be deleted. */
  checkDeleteData: Profile[];
  sortRule: ProfileSortRule;
}

interface ProfilesByUserActions {
  updateProfilesByUser(profiles: readonly Profile[]): void;
  updateProfilesNums(nums: ProfilesNums): void;
  addDeletedId(id: string): void;
  updateTool(tool: ProfilesTool): void;
  updateCheckDeleteData(profiles: Profile[]): void;
  updateSortRule(rule: ProfileSortRule): void;
  clearUserProfiles(): void;
}

const initialState: ProfilesByUserState = {
  profilesByUser: [],
  profilesNums: { pagination: { limit: PROFILE_SEARCH_PAGE_SIZE, offset: 0, total: 0 } },
  deletedIds: [],
  tool: '',
  checkDeleteData: [],
  sortRule: DEFAULT_PROFILE_SORT_RULE,
};

export const useProfilesByUserStore = create<ProfilesByUserState & ProfilesByUserActions>()((set) => ({
  ...initialState,
  updateProfilesByUser: (profiles) => set({ profilesByUser: pinDefaultProfile(profiles) }),
  updateProfilesNums: (profilesNums) => set({ profilesNums }),
  addDeletedId: (id) => set(({ deletedIds }) => ({ deletedIds: [...deletedIds, id] })),
  updateTool: (tool) => set({ tool }),
  updateCheckDeleteData: (checkDeleteData) => set({ checkDeleteData }),
  updateSortRule: (sortRule) => set({ sortRule }),
  clearUserProfiles: () => set(initialState),
}));
