import { isRecord, textOf, type JsonRecord } from '@/core/util/json';
import { CRASH_DIAGNOSTICS_TAG } from './authDiagnosticsLog';
import { getCrashSourceMeta } from './diagnosticReasons';
import { serializeErrorForDiagnostics } from './diagnosticSummaries';
import { getAuthStoreSnapshotForDiagnostics, getRuntimeSnapshotForDiagnostics } from './snapshots';
import { taggedError } from './TaggedLogger';

export type CrashDiagnosticsPayload = ReturnType<typeof buildCrashDiagnosticsPayload>;

/** A crash as its reader meets it: what it means, then what was thrown and where, then the state of the app. */
export function buildCrashDiagnosticsPayload(source: string, error: unknown, details?: JsonRecord) {
  const { title, summary, likelyCause, nextStep } = getCrashSourceMeta(source);
  const { name, stack } = isRecord(error) ? error : {};
  const errorSummary = serializeErrorForDiagnostics(error);
  const errorMessage = errorSummary?.message ?? String(error);
  const errorMessagePreview = previewOf(errorMessage);
  const primaryMessage = `${title}：${summary}${errorMessagePreview ? ` 错误信息：${errorMessagePreview}` : ''}`;
  const stackFrames = linesOf(stack, 24);
  const componentStackFrames = linesOf(details?.componentStack, 30);
  // The log's readers look for the same texts under several names.
  return {
    displayCategory: '崩溃诊断',
    displayTitle: title,
    displaySummary: summary,
    primaryMessage,
    crashReadableMessage: primaryMessage,
    diagnosticHint: likelyCause,
    diagnosticNextStep: nextStep,
    source,
    crashSourceCode: source,
    sourceTitle: title,
    sourceSummary: summary,
    crashTitle: title,
    crashSummary: summary,
    crashSourceTitle: title,
    crashSourceSummary: summary,
    at: new Date().toISOString(),
    error: errorSummary,
    errorName: name,
    errorMessage,
    errorMessagePreview,
    stackTopFrame: stackFrames[0] ?? null,
    stackFrames,
    componentTopFrame: componentStackFrames[0] ?? null,
    componentStackFrames,
    runtime: getRuntimeSnapshotForDiagnostics(),
    authStoreSnapshot: getAuthStoreSnapshotForDiagnostics(),
    details,
  };
}

/** Into the log alone; `markPendingCrashDiagnosticsUpload` also saves it for the back end. */
export function logCrashDiagnostics(
  source: string,
  error: unknown,
  details?: JsonRecord,
): CrashDiagnosticsPayload {
  const crash = buildCrashDiagnosticsPayload(source, error, details);
  taggedError(CRASH_DIAGNOSTICS_TAG, crash.primaryMessage, crash);
  return crash;
}

function previewOf(message: string): string | null {
  if (message === '') return null;
  return message.length <= 240 ? message : `${message.slice(0, 240)}...`;
}

const linesOf = (stack: unknown, limit: number) =>
  textOf(stack)
    .split('\n')
    .map((line) => line.trim())
    .filter((line) => line !== '')
    .slice(0, limit);
