import { useSignInFirst } from '@/auth/useSignInFirst';
import { FEEDBACK_ROUTE, FeedbackForm } from './FeedbackForm';

/** What people have to say to the maker. It takes an account, so that somebody can answer. */
export default function FeedbackScreen() {
  return useSignInFirst(FEEDBACK_ROUTE) ? <FeedbackForm /> : null;
}
