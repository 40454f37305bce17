import { isRecord, parseJson, recordOf, textOf, withoutNulls } from '@/core/util/json';
import { normalizeResourceType } from '../rows';
import type { AgentChatStreamError } from '../sending';
import type { MessageResource } from '../types';

/** A piece of a reply. Any of it may be missing, and any of it may come together. */
export interface AgentStreamEvent {
  /** The server has taken the question. */
  accepted?: boolean;
  /** Names the running reply, for stopping it. Never blank. */
  traceId?: string;
  stoppable?: boolean;
  /** More text. */
  t?: string;
  /** The text so far as a whole. */
  message?: string;
  resource?: MessageResource;
  /** What the user might ask next. Also an empty list says something. */
  questions?: readonly string[];
  /** What the agent is doing. */
  process?: string;
  done?: boolean;
  error?: unknown;
  code?: unknown;
}

/** Callers compare `businessErrorCode` with these. */
export const AGENT_CHAT_STREAM_ERROR_CODE = {
  ANNUAL_REPORT_YEAR_BEFORE_BIRTH: 'ANNUAL_REPORT_YEAR_BEFORE_BIRTH',
} as const;

/** Unreadable data makes an event that says nothing. */
export function readStreamEvent(data: unknown): AgentStreamEvent {
  const event = parseJson(textOf(data));
  if (!isRecord(event)) return {};
  const { stoppable, resource, questions, message, error, code } = event;
  return {
    accepted: !!event.accepted,
    traceId: textOf(event.traceId).trim() || undefined,
    stoppable: typeof stoppable === 'boolean' ? stoppable : undefined,
    t: textOf(event.t) || undefined,
    message: typeof message === 'string' ? message : undefined,
    resource: isRecord(resource) && textOf(resource.type) !== '' ? withPlainType(resource) : undefined,
    questions: Array.isArray(questions)
      ? questions.filter((question) => typeof question === 'string')
      : undefined,
    process: textOf(event.process).trim() || undefined,
    done: !!event.done,
    error,
    code,
  };
}

const withPlainType = (resource: MessageResource): MessageResource => ({
  ...recordOf(withoutNulls(resource)),
  type: normalizeResourceType(resource.type),
});

export function getAgentChatStreamError(event?: AgentStreamEvent | null): AgentChatStreamError {
  if (!event) return { hasError: false };
  const error = isRecord(event.error) ? event.error : {};
  const errorCode = Number(error.code ?? event.code);
  const businessErrorCode = textOf(error.errorCode);
  const errorMessage = textOf(error.errorMessage);
  return {
    hasError: (event.error ?? null) !== null || errorCode >= 400,
    ...(Number.isFinite(errorCode) && { errorCode }),
    ...(businessErrorCode && { businessErrorCode }),
    ...(errorMessage && { errorMessage }),
  };
}
