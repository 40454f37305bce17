// Terms of a match stay Chinese in its record. The glossary may give a character with its reading on a second line, or
// with marks around the short name; each place shows as much of that as it has room for.
import type { Lookup } from '@/i18n/textLookup';

type Table = 'shenxiao' | 'tiangan' | 'dizhi' | 'wuxing' | 'shensha' | 'nayin';

/** A term that no language knows is shown as the server sent it. */
const lookUp = (term: string, table: Table, t: Lookup): string =>
  t(`global:bazi.${table}.${term}`, { defaultValue: term });

const withoutTags = (text: string): string => text.replace(/<[^>]*>/g, '').trim();
const markedName = (text: string): string | undefined =>
  /<2>(.+?)<\/2>/.exec(text)?.[1] ?? /<1>(.+?)<\/1>/.exec(text)?.[1];

/** Character and reading, each on its line. */
export const termText = (term: string, table: Table, t: Lookup): string =>
  withoutTags(lookUp(term, table, t));

/** The short name where one is marked, else all of it. */
export function shortTerm(term: string, table: Table, t: Lookup): string {
  const text = lookUp(term, table, t);
  return (markedName(text) ?? withoutTags(text)).trim();
}

/** A stem or branch as people of this language read it: "Jia", "Giáp", "甲". */
export function translateBaziCharacter(term: string, table: 'tiangan' | 'dizhi', t: Lookup): string {
  const text = lookUp(term, table, t);
  const name = markedName(text) ?? readingOf(withoutTags(text));
  return name.replace(/^\s*[(（](.*)[)）]\s*$/s, '$1').trim();
}

function readingOf(text: string): string {
  const [first, second] = text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);
  return second ?? first ?? text;
}
