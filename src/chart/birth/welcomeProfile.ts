import { requestReviewAfterProfileCreated } from '@/analytics/AppReviewService';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { useProfilesByUserStore } from '@/profiles/useProfilesByUserStore';
import { useProfilesDashboard } from '@/profiles/useProfilesDashboard';

/** The rest of the app hears of a new profile, and the dashboard shows it. */
export function welcomeProfile(profile: { id: string; nickname: string }): void {
  const { profilesNums, profilesByUser } = useProfilesByUserStore.getState();
  // As many as there were before this one.
  void requestReviewAfterProfileCreated(Math.max(profilesNums.pagination.total ?? 0, profilesByUser.length));
  useProfilesDashboard.getState().updateProfileUserId(profile);
  useMainProfileStore.getState().requestDefaultProfileRefresh();
}
