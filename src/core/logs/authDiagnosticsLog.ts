import { AUTH_DIAGNOSTIC_EVENTS } from './diagnosticEvents';
import { getDiagnosticReasonMeta, getKnownDiagnosticReasonMeta, unknownRow } from './diagnosticReasons';
import { taggedError, taggedLog, taggedWarn } from './TaggedLogger';

export const AUTH_DIAGNOSTICS_TAG = 'AuthDiagnostics';
export const CRASH_DIAGNOSTICS_TAG = 'CrashDiagnostics';
export const SINGULAR_ATTRIBUTION_DIAGNOSTICS_TAG = 'SingularAttributionDiagnostics';

/** Entries that travel with every upload. */
export const AUTH_DIAGNOSTICS_UPLOAD_TAGS = [
  AUTH_DIAGNOSTICS_TAG,
  CRASH_DIAGNOSTICS_TAG,
  SINGULAR_ATTRIBUTION_DIAGNOSTICS_TAG,
];

const writers = { log: taggedLog, warn: taggedWarn, error: taggedError };

/**
 * Writes what happened, with texts that a reader understands without the code at hand. A `reason` in the details
 * says why, and when it is a known one its texts come first. Details carry tokens, errors and addresses only as the
 * summaries of this module.
 */
export function logAuthDiagnostics(
  event: string,
  details: Readonly<Record<string, unknown>> = {},
  level: keyof typeof writers = 'log',
): void {
  const eventRow = AUTH_DIAGNOSTIC_EVENTS[event] ?? unknownRow('诊断事件', event);
  const reason = typeof details.reason === 'string' ? details.reason : null;
  const reasonRow = reason ? getDiagnosticReasonMeta(reason) : undefined;
  const display = (reason && getKnownDiagnosticReasonMeta(reason)) || eventRow;

  writers[level](AUTH_DIAGNOSTICS_TAG, {
    displayTitle: display.title,
    displaySummary: display.summary,
    diagnosticHint: display.likelyCause,
    diagnosticNextStep: display.nextStep,
    event,
    eventCode: event,
    eventTitle: eventRow.title,
    eventSummary: eventRow.summary,
    eventSeverity: eventRow.severity ?? (level === 'log' ? 'info' : level),
    reasonCode: reason,
    reasonTitle: reasonRow?.title,
    reasonSummary: reasonRow?.summary,
    reasonSeverity: reasonRow?.severity,
    at: new Date().toISOString(),
    ...details,
  });
}
