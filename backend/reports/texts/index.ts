// What the writers of reports send back: canned, and true to any chart in general terms. The texts hold every kind of
// diagram, chart and markup that the app has to draw.
import { toTraditional } from '../../chart/traditional';
import { en } from './en';
import { ja } from './ja';
import { ko } from './ko';
import { vi } from './vi';
import { zh } from './zh';

export type ReportType = keyof typeof en;

type Paragraph = readonly [title: string, text: string];
export type ReportTexts = { [Type in ReportType]: Record<keyof (typeof en)[Type], Paragraph> };

const TEXTS = new Map<string, ReportTexts>(Object.entries({ en, zh, 'zh-TW': zh, ja, ko, vi }));

/** The paragraphs of a report in the reader's language. English for one that the app doesn't have. */
export function reportParagraphs(
  type: ReportType,
  locale = 'en',
): { key: string; title: string; text: string }[] {
  const write = locale === 'zh-TW' ? toTraditional : String;
  return Object.entries<Paragraph>((TEXTS.get(locale) ?? en)[type]).map(([key, [title, text]]) => ({
    key,
    title: write(title),
    text: write(text),
  }));
}
