// Reads birth data out of what somebody pasted, by patterns for the app's six languages. Whatever is found is cut out of
// the text, so that what follows can't mistake it for something else; a short rest is taken for the name.
import { getLunarDays, getSolarDays } from '../src/bazi/DateUtils';
import type { BirthDateTime, GanZhiTime } from '../src/bazi/types';
import { escapeRegExp } from '../src/core/http/search';
import { cityIn, countryNames } from './lib/cities';

type Type = 'solar' | 'lunar' | 'sizhu';
type Parts = Partial<BirthDateTime> & Partial<GanZhiTime>;
interface Answer {
  type: Type;
  params: Parts & { nickname?: string; gender?: number; location?: string };
}

/** `null` when the text holds nothing of use. */
export function readBirthText(input: string): Answer | null {
  const text = new Remainder(input.normalize('NFKC'));
  const pillars = takePillars(text);
  const isLunar = LUNAR.test(text.left) || LUNAR_DATE.test(text.left);
  // The word may stand in the middle of its date.
  text.left = text.left.replace(LUNAR, '');
  const date = takeDate(text, isLunar);
  const time = takeTime(text);
  const gender = takeGender(text);
  const place = cityIn(text.left);
  const location = place?.written;
  if (place) {
    for (const name of [place.written, ...countryNames(place.city)])
      text.take(new RegExp(escapeRegExp(name)));
  }
  const nickname = takeName(text);

  const params = { ...pillars, ...date, ...time, gender, location, nickname };
  const found = Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined));
  // A rest of the text alone may be anything.
  if (Object.keys(found).every((key) => key === 'nickname')) return null;
  return { type: pillars ? 'sizhu' : isLunar ? 'lunar' : 'solar', params: found };
}

const LUNAR = /农历|農曆|阴历|陰曆|旧暦|陰暦|음력|âm lịch|\blunar\b/i;
/** Leap months, and names of months and days that no other calendar has. */
const LUNAR_DATE = /[闰閏]|윤\s*\d|nhuận|[正冬腊臘]月|月初|月廿/;

class Remainder {
  constructor(public left: string) {}

  /** The groups of the first match, which leaves a comma where it stood. */
  take(pattern: RegExp): Record<string, string | undefined> | undefined {
    const match = pattern.exec(this.left);
    if (!match) return undefined;
    this.left = this.left.replace(match[0], ',');
    return match.groups ?? {};
  }
}

function takePillars(text: Remainder): Partial<GanZhiTime> | undefined {
  const pillar = (name: string, unit: string) =>
    `(?<${name}>[甲乙丙丁戊己庚辛壬癸][子丑寅卯辰巳午未申酉戌亥])${unit}?`;
  const three = [pillar('yearGanZhi', '年'), pillar('monthGanZhi', '月'), pillar('dayGanZhi', '日')].join(
    '\\s*',
  );
  return text.take(new RegExp(`${three}(?:\\s*${pillar('timeGanZhi', '[时時]')})?`));
}

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];
const MONTH_NAME = `(?<name>${MONTHS.join('|')})[a-z]*\\.?`;
const CHINESE_NUMBER = '[〇零一二三四五六七八九十]+';

/** The way each language writes a date; the plainest last. */
const DATES = [
  /(?<year>\d{4})\s*[年년]\s*(?<leap>闰|閏|윤)?\s*(?<month>\d{1,2})\s*[月월]\s*(?<day>\d{1,2})\s*[日号號일]?/,
  new RegExp(
    `(?<year>${CHINESE_NUMBER}|\\d{4})年(?<leap>[闰閏])?(?<month>${CHINESE_NUMBER}|[正冬腊臘])月初?(?<day>${CHINESE_NUMBER}|廿${CHINESE_NUMBER})[日号號]?`,
  ),
  /ngày\s+(?<day>\d{1,2})\s+tháng\s+(?<month>\d{1,2})(?<leap>\s+nhuận)?\s+năm\s+(?<year>\d{4})/i,
  new RegExp(`(?<day>\\d{1,2})(?:st|nd|rd|th)?\\s+(?:of\\s+)?${MONTH_NAME},?\\s+(?<year>\\d{4})`, 'i'),
  new RegExp(`\\b${MONTH_NAME}\\s+(?<day>\\d{1,2})(?:st|nd|rd|th)?,?\\s+(?<year>\\d{4})`, 'i'),
  /(?<year>\d{4})[-/.](?<month>\d{1,2})[-/.](?<day>\d{1,2})/,
  // Day first, as most of the world writes.
  /(?<day>\d{1,2})[-/.](?<month>\d{1,2})[-/.](?<year>\d{4})/,
];

/** Nothing for a day that its calendar doesn't have. */
function takeDate(text: Remainder, isLunar: boolean): Pick<Parts, 'year' | 'month' | 'day'> | undefined {
  for (const pattern of DATES) {
    const found = text.take(pattern);
    if (!found) continue;
    let month = found.name ? MONTHS.indexOf(found.name.toLowerCase()) + 1 : numberOf(found.month);
    let day = numberOf(found.day);
    if (month > 12) [month, day] = [day, month];
    if (found.leap) month = -month;
    const year = numberOf(found.year);
    const days = isLunar ? getLunarDays(year, month) : getSolarDays(year, month);
    return day >= 1 && day <= days.length ? { year, month, day } : undefined;
  }
  return undefined;
}

const HALF_DAY = '(?<half>上午|早上|凌晨|中午|下午|晚上|午前|午後|오전|오후)?\\s*';
const AFTERNOON = /下午|晚上|午後|오후|pm|chiều|tối/i;
/** With these, twelve is midnight. */
const NOT_NOON = /凌晨|晚上|午前|오전|am|sáng|tối/i;

const TIMES = [
  new RegExp(
    `${HALF_DAY}(?<hour>\\d{1,2})\\s*[:h]\\s*(?<minute>\\d{2})(?::\\d{2})?\\s*(?<late>[ap]m|sáng|chiều|tối)?`,
    'i',
  ),
  new RegExp(
    `${HALF_DAY}(?<hour>\\d{1,2}|两|兩|${CHINESE_NUMBER})\\s*[点點時时시](?:\\s*(?:(?<minute>\\d{1,2})\\s*[分분]?|(?<halfPast>半|반)))?`,
  ),
  /(?<hour>\d{1,2})\s*(?<late>[ap]m)\b/i,
];

function takeTime(text: Remainder): Pick<Parts, 'hour' | 'minute'> | undefined {
  for (const pattern of TIMES) {
    const found = text.take(pattern);
    if (!found) continue;
    const half = [found.half, found.late].join('');
    const hour = numberOf(found.hour) % 24;
    const minute = found.halfPast ? 30 : numberOf(found.minute);
    if (minute > 59) continue;
    if (AFTERNOON.test(half) && hour < 12) return { hour: hour + 12, minute };
    return { hour: hour === 12 && NOT_NOON.test(half) ? 0 : hour, minute };
  }
  return undefined;
}

function takeGender(text: Remainder): number | undefined {
  if (text.take(/女性?|여성|여자|\b(?:female|woman|girl)\b|(?<!\p{L})nữ(?!\p{L})/iu)) return 0;
  if (text.take(/男性?|남성|남자|\b(?:male|man|boy)\b|(?<!\p{L}|việt )nam(?!\p{L})/iu)) return 1;
  return undefined;
}

function takeName(text: Remainder): string | undefined {
  const named = text.take(
    /(?:姓名|名字|名前|이름|họ tên|tên|\bname)(?:\s*(?:[:是は은]|\bis\b))?\s*(?<name>[\p{L}\p{M}' ]{1,30})/iu,
  );
  if (named?.name) return named.name.trim();
  const pieces = text.left.split(/[,;、。,\n:()|]+/).map((piece) => piece.trim());
  return pieces.find((piece) => /^[\p{L}\p{M}][\p{L}\p{M}'. ]{0,23}$/u.test(piece));
}

const DIGITS = '〇一二三四五六七八九';

/** Arabic, or Chinese as in 一九九八, 十二, 廿三 and 正月. */
function numberOf(text = '0'): number {
  if (/^\d+$/.test(text)) return Number(text);
  const special = { 正: 1, 冬: 11, 腊: 12, 臘: 12 }[text];
  if (special) return special;
  const plain = text
    .replace(/零/g, '〇')
    .replace('廿', '二十')
    .replace(/[两兩]/, '二');
  if (!plain.includes('十')) return Number([...plain].map((digit) => DIGITS.indexOf(digit)).join(''));
  const [tens = '', ones = ''] = plain.split('十');
  return (tens ? DIGITS.indexOf(tens) : 1) * 10 + (ones ? DIGITS.indexOf(ones) : 0);
}
