import { create } from 'zustand';
import { signedInAccount } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/useAuthStore';
import type { OnboardingProfileDraft } from './types';

interface OnboardingProfileDraftStore {
  /** What a guest entered, until a profile is made of it. In memory only; a sign-out leaves it. */
  draft: OnboardingProfileDraft | null;
  /** The account that tried to make a profile of it. */
  claimedBy: string | null;
  setDraft(draft: OnboardingProfileDraft): void;
  clearDraft(): void;
  /** The draft, to be made a profile of the signed-in account. From now on no other account gets to see it. */
  claimDraft(): OnboardingProfileDraft | null;
}

export const useOnboardingProfileDraftStore = create<OnboardingProfileDraftStore>()((set, get) => ({
  draft: null,
  claimedBy: null,
  setDraft: (draft) => set({ draft, claimedBy: null }),
  clearDraft: () => set({ draft: null, claimedBy: null }),
  claimDraft() {
    if (get().draft) set({ claimedBy: signedInAccount() });
    return get().draft;
  },
}));

// Whoever signs in next on this phone may be somebody else. The draft is gone before anybody asks for it.
useAuthStore.subscribe(({ isAuthenticated }) => {
  const { claimedBy, clearDraft } = useOnboardingProfileDraftStore.getState();
  if (isAuthenticated && claimedBy !== null && claimedBy !== signedInAccount()) clearDraft();
});
