// What the writers of reports send back: canned, and true to any chart in general terms. The texts hold every kind of
// diagram, chart and markup that the app has to draw.
import { en } from './en';
import { vi } from './vi';
import { zh } from './zh';

export type ReportType = keyof typeof en;

type Paragraph = readonly [title: string, text: string];
export type ReportTexts = { [Type in ReportType]: Record<keyof (typeof en)[Type], Paragraph> };

/** The paragraphs of a report in the reader's language, else in English. */
export function reportParagraphs(
  type: ReportType,
  locale = 'en',
): { key: string; title: string; text: string }[] {
  const texts: ReportTexts = locale.startsWith('zh') ? zh : locale.startsWith('vi') ? vi : en;
  return Object.entries<Paragraph>(texts[type]).map(([key, [title, text]]) => ({ key, title, text }));
}
