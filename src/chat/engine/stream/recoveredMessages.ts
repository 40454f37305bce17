import { plainText, rowTime } from '../rows';
import type { AgentMessage } from '../types';

/** How long before the question a message may have been written that still counts as it. */
const ECHO_WINDOW_MS = 300_000;
/** Clocks differ. */
const REPLY_SLACK_MS = 2000;

/** What the newest messages of a thread say about a question whose connection was lost. */
export interface RecoveredMessageEvidence {
  /** The server has the question. */
  hasUserEcho: boolean;
  hasAiAfterUserEcho: boolean;
  hasAiAfterSubmittedAt: boolean;
}

/** `messages`: newest first. */
export function inspectRecoveredChatMessages(
  messages: readonly AgentMessage[],
  sentText: string,
  submittedAt: number,
): RecoveredMessageEvidence {
  const replies = messages.filter(
    (message) => message.from === 'AI' && (message.type ?? 'TEXT') === 'TEXT' && plainText(message) !== '',
  );
  const hasReplySince = (time: number, ofUnknownTime: boolean) =>
    replies.some((reply) => {
      const writtenAt = rowTime(reply);
      return writtenAt === undefined ? ofUnknownTime : writtenAt >= time - REPLY_SLACK_MS;
    });

  const question = plainText({ text: sentText });
  const echoTimes = messages
    .filter(
      (message) =>
        question !== '' &&
        message.from === 'USER' &&
        message.type !== 'RESOURCE' &&
        plainText(message) === question,
    )
    .map((echo) => rowTime(echo) ?? submittedAt)
    .filter((time) => time >= submittedAt - ECHO_WINDOW_MS);
  const hasUserEcho = echoTimes.length > 0;
  return {
    hasUserEcho,
    hasAiAfterUserEcho: hasUserEcho && hasReplySince(Math.max(...echoTimes), true),
    hasAiAfterSubmittedAt: hasReplySince(submittedAt, false),
  };
}
