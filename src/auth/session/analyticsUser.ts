import singularService from '@/analytics/attribution/SingularService';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';

/** Tells the analytics services whose doings they see from now on; nobody's, without an id. */
export function bindAnalyticsUser(userId: string | undefined): void {
  if (userId) singularService.setUserId(userId);
  else singularService.unsetUserId();
  void firebaseAnalytics.setUserId(userId || null);
}
