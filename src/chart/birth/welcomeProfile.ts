import { requestReviewAfterProfileCreated } from '@/analytics/AppReviewService';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';

/** The rest of the app hears of a new profile. */
export function welcomeProfile(): void {
  const { profilesNums, profilesByUser } = useProfilesByUserStore.getState();
  // As many as there were before this one.
  void requestReviewAfterProfileCreated(Math.max(profilesNums.pagination.total ?? 0, profilesByUser.length));
  useMainProfileStore.getState().requestDefaultProfileRefresh();
}
