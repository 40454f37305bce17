import { crashHooks } from '@/platform/crashHooks';
import { keyValue } from '@/platform/keyValue';
import { isRecord, type JsonRecord } from '@/core/util/json';
import { SerialQueue } from '@/core/util/serialQueue';
import { SingleFlight } from '@/core/util/singleFlight';
import { AUTH_DIAGNOSTICS_UPLOAD_TAGS, logAuthDiagnostics } from './authDiagnosticsLog';
import { logCrashDiagnostics } from './crashDiagnostics';
import { toCrashReason } from './diagnosticReasons';
import {
  buildDiagnosticsUploadBody,
  buildLegacyDiagnosticsUploadBody,
  describeReason,
  postDiagnosticsUploadBody,
  type PendingAuthDiagnosticsUpload,
} from './diagnosticsUpload';
import { serializeErrorForDiagnostics } from './diagnosticSummaries';
import { clearTaggedLogs, getTaggedLogsForUpload, prepareTaggedLogsUploadBody } from './TaggedLogger';

export {
  AUTH_DIAGNOSTICS_TAG,
  AUTH_DIAGNOSTICS_UPLOAD_TAGS,
  CRASH_DIAGNOSTICS_TAG,
  logAuthDiagnostics,
  SINGULAR_ATTRIBUTION_DIAGNOSTICS_TAG,
} from './authDiagnosticsLog';
export { buildCrashDiagnosticsPayload, logCrashDiagnostics } from './crashDiagnostics';
export {
  getKnownDiagnosticReasonMeta,
  shouldAutoUploadAuthDiagnostics,
  shouldRecordFailureDiagnosticsForReason,
} from './diagnosticReasons';
export {
  fingerprintStringForDiagnostics,
  sanitizeUrlForDiagnostics,
  serializeErrorForDiagnostics,
  summarizeTokenForDiagnostics,
  type ErrorSummary,
  type TokenSummary,
} from './diagnosticSummaries';
export {
  getAuthStoreSnapshotForDiagnostics,
  getRuntimeSnapshotForDiagnostics,
  getSecureTokenSnapshotForDiagnostics,
  setNavigationSnapshotGetter,
} from './snapshots';

/**
 * Diagnostics that must reach the back end even if the app ends now or has no network: the latest failure is kept on
 * the device, and the next starts of the app send it.
 */
const PENDING_KEY = 'pending_auth_diagnostics_upload_v1';
const UPLOAD_LIMIT_MS = 8000;

/** Saves the log for `reason`, in place of what was saved before. Never fails its caller. */
export async function markPendingAuthDiagnosticsUpload(reason: string, details?: JsonRecord): Promise<void> {
  const texts = describeReason(reason);
  try {
    // Written first, so that it is among the entries.
    logAuthDiagnostics('auth_diagnostics_pending_upload_marked', { reason, ...texts, details }, 'warn');
    const timestamp = Date.now();
    const tags = AUTH_DIAGNOSTICS_UPLOAD_TAGS;
    const logs = await getTaggedLogsForUpload(tags);
    const fitted = prepareTaggedLogsUploadBody({ tags, logs, timestamp, reason, ...texts });
    const record: PendingAuthDiagnosticsUpload = {
      id: `${timestamp.toString(36)}-${Math.random().toString(36).slice(2, 8)}`,
      reason,
      ...texts,
      details,
      tags,
      logs: fitted.logs,
      uploadMeta: fitted.uploadMeta,
      timestamp,
      createdAt: new Date(timestamp).toISOString(),
      attemptCount: 0,
    };
    await storeSteps.run(() => keyValue.set(PENDING_KEY, JSON.stringify(record)));
  } catch (error) {
    const { reasonTitle, reasonSummary } = texts;
    const failure = { reason, reasonTitle, reasonSummary, error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('auth_diagnostics_pending_upload_mark_failed', failure, 'error');
  }
}

export async function markPendingCrashDiagnosticsUpload(
  source: string,
  error: unknown,
  details?: JsonRecord,
): Promise<void> {
  const crash = logCrashDiagnostics(source, error, details);
  const { crashTitle, crashSummary, crashReadableMessage, crashSourceCode } = crash;
  await markPendingAuthDiagnosticsUpload(toCrashReason(source), {
    crashTitle,
    crashSummary,
    crashReadableMessage,
    crashSourceCode,
    crash,
  });
}

/** For an account that is deleted: nothing that was recorded of it is kept, or sent any more. */
export const forgetDiagnostics = (): Promise<void> =>
  storeSteps.run(async () => {
    await clearTaggedLogs();
    await keyValue.remove(PENDING_KEY);
  });

const flush = new SingleFlight<boolean>();

/** True when a saved record was uploaded. `trigger` tells the reader who asked. */
export const flushPendingAuthDiagnosticsUpload = (trigger: string): Promise<boolean> =>
  flush.run(() => uploadPending(trigger));

async function uploadPending(trigger: string): Promise<boolean> {
  let pending: PendingAuthDiagnosticsUpload | null;
  try {
    pending = await readPending();
  } catch (error) {
    const failure = { error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('auth_diagnostics_pending_upload_read_failed', failure, 'error');
    return false;
  }
  if (!pending) return false;

  const { id, reason, createdAt, logs } = pending;
  const attemptCount = (pending.attemptCount ?? 0) + 1;
  const attempt = { ...pending, attemptCount, lastAttemptAt: Date.now() };
  const texts = describeReason(reason, pending);
  const about = { trigger, pendingId: id, reason };
  try {
    // Before anything is sent: an attempt that the app doesn't survive counts too.
    await replacePending(id, attempt);
    const started = { ...about, ...texts, createdAt, attemptCount, logCount: logs.length };
    logAuthDiagnostics('auth_diagnostics_pending_upload_start', started, 'warn');
    await send(attempt, trigger, about);
    await replacePending(id, null);
  } catch (error) {
    const failure = { ...about, ...texts, attemptCount, error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('auth_diagnostics_pending_upload_failed', failure, 'warn');
    return false;
  }
  const { reasonTitle, reasonSummary } = texts;
  logAuthDiagnostics('auth_diagnostics_pending_upload_success', {
    ...about,
    reasonTitle,
    reasonSummary,
    attemptCount,
  });
  return true;
}

/** The full body, or else the entries alone. Both share one deadline. */
async function send(
  attempt: PendingAuthDiagnosticsUpload,
  trigger: string,
  about: JsonRecord,
): Promise<void> {
  const deadline = new AbortController();
  const timer = setTimeout(() => deadline.abort('auth diagnostics upload timeout'), UPLOAD_LIMIT_MS);
  try {
    await postDiagnosticsUploadBody(buildDiagnosticsUploadBody(attempt, trigger), deadline.signal);
  } catch (error) {
    const failure = { ...about, error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('auth_diagnostics_pending_upload_full_body_failed', failure, 'warn');
    await postDiagnosticsUploadBody(buildLegacyDiagnosticsUploadBody(attempt), deadline.signal);
  } finally {
    clearTimeout(timer);
  }
}

const storeSteps = new SerialQueue();

async function readPending(): Promise<PendingAuthDiagnosticsUpload | null> {
  const text = await keyValue.get(PENDING_KEY);
  const record: unknown = text ? JSON.parse(text) : null;
  const isPending = isRecord(record) && typeof record.id === 'string' && Array.isArray(record.logs);
  return isPending ? (record as unknown as PendingAuthDiagnosticsUpload) : null;
}

/** Leaves a newer record alone, which a failure during the upload may have saved. */
const replacePending = (id: string, next: PendingAuthDiagnosticsUpload | null): Promise<void> =>
  storeSteps.run(async () => {
    if ((await readPending())?.id !== id) return;
    await (next ? keyValue.set(PENDING_KEY, JSON.stringify(next)) : keyValue.remove(PENDING_KEY));
  });

let isInstalled = false;

/** From now on a failure that nothing catches is saved for the back end. */
export function installGlobalCrashDiagnostics(): void {
  if (isInstalled) return;
  isInstalled = true;

  const { installed, hasErrorHook } = crashHooks.onScriptError((error, isFatal) =>
    saveCrash('global_script_error', error, { isFatal, handler: 'global_error_handler' }),
  );
  if (!installed) logAuthDiagnostics('crash_global_error_handler_unavailable', { hasErrorHook }, 'warn');

  try {
    crashHooks.onUnhandledRejection((reason) =>
      saveCrash('global_unhandled_promise_rejection', reason, { handler: 'unhandledrejection_listener' }),
    );
  } catch (error) {
    const failure = { error: serializeErrorForDiagnostics(error) };
    logAuthDiagnostics('crash_unhandled_rejection_handler_install_failed', failure, 'warn');
  }
}

/** Catches its own failure, which would otherwise come back here as one more that nothing caught. */
const saveCrash = (source: string, error: unknown, details: JsonRecord) => {
  markPendingCrashDiagnosticsUpload(source, error, details).catch((failure) =>
    console.error('记录崩溃诊断失败:', failure),
  );
};
