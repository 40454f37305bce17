/*
 * Turns outcomes in a conversation into what the user notices: error toasts, a copied text with
 * its confirmation, and signals for the app's rating prompt. The screen is passed in for toasts,
 * translations and tracking, so nothing here holds state of its own.
 */
import { recordAiReviewPositiveSignal } from '@/analytics/AppReviewService';
import type { TrackingEvent } from '@/analytics/TrackingEvents';
import { clipboard } from '@/platform/clipboard';
import type { ChatScreenPort } from '../ports';
import { rowText } from '../rows';
import type { AgentChatStreamError } from '../sending';
import { AGENT_CHAT_STREAM_ERROR_CODE } from '../stream/streamEvents';
import type { AgentMessage } from '../types';

type Screen = Pick<ChatScreenPort, 'toast' | 'translate'>;

/** What the user is told when something in a conversation has failed. */
export function failureToasts(screen: Screen) {
  // Returns a function, so the text is translated when the failure happens and not when the
  // handlers are made.
  const toast = (text: string) => () => screen.toast('error', screen.translate(text));
  const pleaseRetry = toast('agent:agentchat.generateFailedPleaseRetry');
  return {
    onChatSendFailed: pleaseRetry,
    onInstructionError({ businessErrorCode }: AgentChatStreamError): void {
      if (businessErrorCode === AGENT_CHAT_STREAM_ERROR_CODE.ANNUAL_REPORT_YEAR_BEFORE_BIRTH) {
        toast('agent:agentchat.annualReportYearBeforeBirth')();
      } else {
        pleaseRetry();
      }
    },
  };
}

/** A good moment to ask for a rating, now and then. */
export const onAiResponseCompleted = (): Promise<boolean> =>
  recordAiReviewPositiveSignal('ai_response_completed', { shouldRequestReview: true });

/** Words of an agent never leave the app without saying whose they are. */
export async function copyMessageText(
  message: AgentMessage,
  given: string,
  screen: Screen & { trackEvent(event: TrackingEvent): void },
): Promise<void> {
  // An empty `given` falls back to the row's own text. One of spaces alone doesn't: it is trimmed
  // to nothing, and nothing is copied.
  const text = (given || rowText(message)).trim();
  if (!text) return;
  const isFromAgent = message.from === 'AI';
  const disclaimer = screen.translate('agent:agentchat.aiDisclaimer');
  // An answer that already contains the disclaimer doesn't get it a second time, and the user's
  // own words go without.
  const isComplete = !isFromAgent || text.includes(disclaimer);
  try {
    await clipboard.set(isComplete ? text : `${text}\n\n${disclaimer}`);
  } catch {
    // After a failed copy there is neither a tracking event nor a success toast.
    return;
  }
  screen.trackEvent('CHAT_CLICK_FEEDBACK_COPY');
  screen.toast('success', screen.translate('agent:tool.copied'));
  // Not awaited, so copying is done without waiting for the signal. An answer that is still
  // loading doesn't count.
  if (isFromAgent && !message.loading) void recordAiReviewPositiveSignal('copied_ai_reply');
}
