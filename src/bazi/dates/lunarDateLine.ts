import { LunarHour } from 'tyme4ts';
import { DI_ZHI_LIST, GAN_ZHI_READINGS, getGanZhiTranslation, type DiZhiName } from '../Bazi';
import { cyclic } from '../rules/basics';
import type { BirthDateTime } from '../types';
import { getDayName, getMonthName } from './lunarNames';
import { padZero } from './padZero';

interface LineOptions {
  /** With the double hour of the birth. */
  withHour?: boolean;
  /** Chinese and Japanese only: blanks between year, date and hour. */
  withSpace?: boolean;
  /** English only: month and day as numbers, a leap month with an asterisk and its explanation. */
  simplifyEnglish?: boolean;
}

/**
 * The lunar birth date as people of a language write it. The year goes by its pillar, which changes at 立春, so a birth
 * between the lunar new year and 立春 still shows the year before.
 */
export function getTranslatedLunarTime(
  time: (BirthDateTime & { hour: number; minute: number }) | null | undefined,
  language: LineLanguage | null | undefined,
  { withHour = true, withSpace = true, simplifyEnglish = false }: LineOptions = {},
): string {
  if (!time?.year || !time.month || !time.day || !language) return '';
  const { year, month, day, hour, minute, second = 0 } = time;
  const yearPillar = LunarHour.fromYmdHms(year, month, day, hour, minute, second)
    .getSixtyCycleHour()
    .getYear()
    .getName();
  const yearName = getGanZhiTranslation(yearPillar, language);
  const isLeap = month < 0;
  const monthNumber = Math.abs(month);

  const hourLabel = LUNAR_HOUR_LABELS[language] ?? chineseHourLabel;
  const hourText = withHour ? hourLabel(doubleHourOf(hour)) : '';
  const hourAfter = (separator: string) => (withHour ? separator + hourText : '');
  const blank = withSpace ? ' ' : '';

  switch (language) {
    case 'en': {
      if (simplifyEnglish) {
        const [mark, explanation] = isLeap ? ['*', '(* indicates leap month)'] : ['', ''];
        // The comma and the last blank stand whatever follows them.
        return `${yearName} Year, ${monthNumber}${mark}/${day}, ${hourText} ${explanation}`;
      }
      const monthText = `${isLeap ? 'Leap ' : ''}${ordinal(monthNumber)} Month`;
      return `${yearName} Year, ${monthText}, Day ${day}${hourAfter(', ')}`;
    }
    case 'ko':
      return `음력 ${yearName}년 ${isLeap ? '윤' : ''}${monthNumber}월 ${day}일생${hourAfter(' ')}`;
    case 'vi': {
      const name = Array.from(yearPillar, (character) => VIETNAMESE_GAN_ZHI_NAMES[character]).join(' ');
      return `Năm ${name}, ${isLeap ? 'tháng nhuận' : 'tháng'} ${monthNumber}, ngày ${day}${hourAfter(', ')}`;
    }
    case 'zh_tw':
    case 'ja': {
      const date = `${getMonthName(month).replace('闰', '閏')}${getDayName(day).replace('初', '')}日`;
      return `${yearName}年${blank}${date}${hourAfter(language === 'ja' ? ` ${blank}` : blank)}`;
    }
    default:
      return `${yearName}年${blank}${getMonthName(month)}${getDayName(day)}${hourAfter(blank)}`;
  }
}

/** A double hour: its branch, and the full hours at which it begins and ends. */
interface DoubleHour {
  branch: DiZhiName;
  start: number;
  end: number;
}

function doubleHourOf(hour: number): DoubleHour {
  const index = Math.floor((hour + 1) / 2) % 12;
  return { branch: cyclic(DI_ZHI_LIST, index), start: (index * 2 + 23) % 24, end: index * 2 + 1 };
}

const chineseHourLabel = ({ branch }: DoubleHour) => `${branch}时`;

/** Outside Chinese the name alone says little, so the clock time follows it. */
const LUNAR_HOUR_LABELS = {
  zh_cn: chineseHourLabel,
  zh_tw: ({ branch }) => `${branch}時`,
  ja: ({ branch, start, end }) => `${branch}時（${start}時〜${end}時ごろ）`,
  ko: ({ branch, start, end }) => `${GAN_ZHI_READINGS[branch].ko}시 (${padZero(start)}시~${padZero(end)}시)`,
  en: ({ branch, start, end }) =>
    `${GAN_ZHI_READINGS[branch].en} Hour (around ${twelveHourClock(start)}–${twelveHourClock(end)})`,
  vi: ({ branch, start, end }) =>
    `Giờ ${VIETNAMESE_GAN_ZHI_NAMES[branch]} (khoảng ${padZero(start)}:00–${padZero(end - 1)}:59)`,
} satisfies Readonly<Record<string, (doubleHour: DoubleHour) => string>>;
type LineLanguage = keyof typeof LUNAR_HOUR_LABELS;

const VIETNAMESE_GAN_ZHI_NAMES: Readonly<Record<string, string>> = {
  甲: 'Giáp',
  乙: 'Ất',
  丙: 'Bính',
  丁: 'Đinh',
  戊: 'Mậu',
  己: 'Kỷ',
  庚: 'Canh',
  辛: 'Tân',
  壬: 'Nhâm',
  癸: 'Quý',
  子: 'Tý',
  丑: 'Sửu',
  寅: 'Dần',
  卯: 'Mão',
  辰: 'Thìn',
  巳: 'Tỵ',
  午: 'Ngọ',
  未: 'Mùi',
  申: 'Thân',
  酉: 'Dậu',
  戌: 'Tuất',
  亥: 'Hợi',
};

/** Double hours begin at odd hours, so neither noon nor midnight comes up. */
function twelveHourClock(hour: number): string {
  return hour < 12 ? `${hour} AM` : `${hour - 12} PM`;
}

function ordinal(number: number): string {
  const suffixes: Readonly<Record<number, string>> = { 1: 'st', 2: 'nd', 3: 'rd' };
  return `${number}${suffixes[number] ?? 'th'}`;
}
