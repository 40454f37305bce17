/*
 * Shows the list to people who are signed in and the guest view to others, but asks isLoading
 * first, so that the guest view does not flash up before the sign-in is known.
 */
import { useAuth } from '@/auth/useAuth';
import { useTranslation } from '@/i18n/useTranslation';
import { MatchingLoader, MatchingPage } from '../MatchingPage';
import { GuestView } from './GuestView';
import { MatchListView } from './MatchListView';

/** The entrance to the matches. */
export default function RelationshipMatchScreen() {
  const { getTranslation: t } = useTranslation();
  const { isAuthenticated, isLoading } = useAuth();
  return (
    <MatchingPage title={t('relationship_match:actions.back')}>
      {isLoading ? <MatchingLoader /> : isAuthenticated ? <MatchListView /> : <GuestView />}
    </MatchingPage>
  );
}
