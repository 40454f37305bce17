import { transport } from '@/platform/transport';
import { getCurrentApiBaseUrl } from '@/core/config/ApiConfig';
import { getXDeviceHeader } from '@/core/config/DeviceUtils';
import { isRecord, parseJson, type JsonRecord } from '@/core/util/json';
import { getDiagnosticReasonMeta, isCrashReason } from './diagnosticReasons';
import { getAuthStoreSnapshotForDiagnostics, getRuntimeSnapshotForDiagnostics } from './snapshots';
import { prepareTaggedLogsUploadBody, type TaggedLogEntry, type UploadMeta } from './TaggedLogger';

/** What the device keeps for the back end until it can be sent. */
export interface PendingAuthDiagnosticsUpload extends ReasonTexts {
  id: string;
  reason: string;
  details?: JsonRecord;
  tags: string[];
  logs: TaggedLogEntry[];
  uploadMeta: UploadMeta;
  timestamp: number;
  createdAt: string;
  attemptCount: number;
  lastAttemptAt?: number;
}

export interface ReasonTexts {
  reasonTitle: string;
  reasonSummary: string;
  diagnosticHint?: string;
  diagnosticNextStep?: string;
}

/** The texts saved with a record, or else those that this version of the app has for its reason. */
export function describeReason(reason: string, saved: Partial<ReasonTexts> = {}): ReasonTexts {
  const { title, summary, likelyCause, nextStep } = getDiagnosticReasonMeta(reason);
  return {
    reasonTitle: saved.reasonTitle ?? title,
    reasonSummary: saved.reasonSummary ?? summary,
    diagnosticHint: saved.diagnosticHint ?? likelyCause,
    diagnosticNextStep: saved.diagnosticNextStep ?? nextStep,
  };
}

/** Everything that is known. Details may make it too large, or name fields that a server refuses. */
export function buildDiagnosticsUploadBody(record: PendingAuthDiagnosticsUpload, trigger: string) {
  const { id, reason, details, createdAt, attemptCount = 0, lastAttemptAt } = record;
  const texts = describeReason(reason, record);
  return {
    ...buildLegacyDiagnosticsUploadBody(record),
    reason,
    ...texts,
    diagnostics: {
      id,
      trigger,
      reason,
      ...texts,
      createdAt,
      uploadedAt: new Date().toISOString(),
      attemptCount,
      lastAttemptAt: lastAttemptAt === undefined ? null : new Date(lastAttemptAt).toISOString(),
      pendingUploadMeta: record.uploadMeta,
      runtime: getRuntimeSnapshotForDiagnostics(),
      authStoreSnapshot: getAuthStoreSnapshotForDiagnostics(),
      details,
      crash: isCrashReason(reason) && isRecord(details) ? details.crash : undefined,
    },
  };
}

/** The entries alone, as the user's own log upload sends them. */
export const buildLegacyDiagnosticsUploadBody = ({
  tags,
  logs,
  timestamp,
}: PendingAuthDiagnosticsUpload) => ({
  tags,
  logs,
  timestamp,
});

/**
 * Sends a body past the HTTP client: what it reports is often that the client or the sign-in failed, so it needs
 * neither.
 */
export async function postDiagnosticsUploadBody(
  body: { logs: readonly TaggedLogEntry[] },
  signal: AbortSignal,
): Promise<void> {
  const fitted = prepareTaggedLogsUploadBody(body);
  const { overBudget, uploadedBytes, byteBudget } = fitted.uploadMeta;
  if (overBudget) throw new Error(`upload_body_over_budget_${uploadedBytes}_of_${byteBudget}`);

  const { status, text } = await transport.send({
    url: `${getCurrentApiBaseUrl()}/rest/contents/log`,
    method: 'POST',
    headers: {
      'Content-Type': 'application/json',
      Accept: 'application/json',
      'x-device': getXDeviceHeader(),
    },
    body: JSON.stringify(fitted),
    signal,
  });
  const answer = parseJson(await text());
  const code = isRecord(answer) ? (answer.code ?? undefined) : undefined;
  if (status < 200 || status > 299 || Number(code) >= 400) {
    throw new Error(`upload_failed_status_${status}_code_${code ?? 'unknown'}`);
  }
}
