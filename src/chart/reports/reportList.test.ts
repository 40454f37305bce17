/*
 * Checks how report lists are compared by signature and how a tab is matched to its report and
 * judged stale. The fixtures differ only in type, status and text, so each expectation hangs on
 * one of these.
 */
import { getReportSignature, findTabReport, mergeReports, shouldRefreshTabReports } from './reportList';
import type { Report } from './types';

const report = (
  type: Report['type'],
  status: Report['version']['status'] = 'SUCCESS',
  text = 'text',
): Report => ({
  ...{ id: `r-${type}`, type, updatedAt: 'u' },
  version: {
    ...{ id: `v-${type}`, status, locale: 'en', createdAt: 'c', updatedAt: 'w' },
    content: { paragraphs: [{ key: 'k', title: 'ab', text }] },
  },
});

test('a list that shows nothing new is kept, in whatever order it comes', () => {
  // The last part is key, title length and text length: 'ab' gives 2 and 'text' gives 4.
  expect(getReportSignature(report('LIFE'))).toBe('r-LIFE|LIFE|u|v-LIFE|SUCCESS|en|w|k:2:4');
  const unreadable = {
    ...report('LIFE'),
    version: { ...report('LIFE').version, content: { paragraphs: {} } },
  };
  // An object in place of the paragraph list counts as no paragraphs, so nothing follows the last
  // bar.
  expect(getReportSignature(unreadable as unknown as Report)).toBe('r-LIFE|LIFE|u|v-LIFE|SUCCESS|en|w|');
  const held = [report('LIFE'), report('LOVE')];
  // toBe asks for the same array object, because an equal copy would still cause a redraw.
  expect(mergeReports(held, [report('LOVE'), report('LIFE')])).toBe(held);
  // Each differs from the held list in one way: a text of 6 characters instead of 4, another
  // status, or a report less.
  for (const next of [
    [report('LIFE'), report('LOVE', 'SUCCESS', 'longer')],
    [report('LIFE'), report('LOVE', 'PROCESSING')],
    [report('LIFE')],
  ]) {
    expect(mergeReports(held, next)).toBe(next);
  }
});

test('a tab has its report, and is stale while any is written or its own has failed', () => {
  const reports = [report('PERSONALITY'), report('LIFE', 'FAILED'), report('CAREER'), report('YEAR2026')];
  const shown = (tab: string, subTab?: string) => [
    findTabReport(reports, tab, subTab)?.type,
    shouldRefreshTabReports(reports, tab, subTab),
  ];
  expect(shown('personalityReport')).toEqual(['PERSONALITY', false]);
  expect(shown('year2026Reports')).toEqual(['YEAR2026', false]);
  expect(shown('inDepthReports', 'career')).toEqual(['CAREER', false]);
  expect(shown('inDepthReports', 'wealth')).toEqual([undefined, false]);
  // Every object inherits toString, so a bare lookup in the sub-tab table would find a function.
  // An unknown sub-tab must fall back to LIFE, which is stale here because it has failed.
  expect(shown('inDepthReports', 'toString')).toEqual(['LIFE', true]);
  expect(shown('basicInfo')).toEqual([undefined, false]);
  // One report in progress makes the personality tab stale although its own is finished; a tab
  // without a report type stays false even then.
  reports.push(report('LOVE', 'PROCESSING'));
  expect([shown('personalityReport'), shown('fortuneYears')]).toEqual([
    ['PERSONALITY', true],
    [undefined, false],
  ]);
});
