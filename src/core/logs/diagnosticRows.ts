/** What a code in the logs means, for the people who read them. */
export interface DiagnosticReasonMeta {
  title: string;
  summary: string;
  likelyCause?: string;
  nextStep?: string;
  severity?: 'error' | 'warn';
}

export type DiagnosticTable = Readonly<Record<string, DiagnosticReasonMeta>>;

type Row = readonly [title: string, summary: string, nextStep?: string, likelyCause?: string];

/** Rows of one severity, each in the order in which a reader meets its texts. */
export const rowsOf = (
  severity: DiagnosticReasonMeta['severity'],
  rows: Readonly<Record<string, Row>>,
): DiagnosticTable =>
  Object.fromEntries(
    Object.entries(rows).map(([code, [title, summary, nextStep, likelyCause]]) => [
      code,
      { title, summary, likelyCause, nextStep, severity },
    ]),
  );
