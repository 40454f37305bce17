import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope } from '@/core/http/types';
import { prepareTaggedLogsUploadBody, type TaggedLogEntry } from './TaggedLogger';

/** Sends the log that the user asked to send, even when it could not be cut to the budget. */
export const uploadTaggedLogs = (body: {
  tags: readonly string[];
  logs: readonly TaggedLogEntry[];
  timestamp: number;
}) =>
  apiService.getHttpClient().post<ApiEnvelope>('/rest/contents/log', prepareTaggedLogsUploadBody(body), {
    enableLog: true,
    retry: 0,
  });
