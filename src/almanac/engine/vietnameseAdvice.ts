// What a day is good for in Vietnam: by its officer, by the stars of the lunar month, and by folk taboos.
import type {
  VietnameseActivity,
  VietnameseCalendarInput,
  VietnameseCalendarResult,
  VietnameseSource,
  VietnameseStar,
} from './types';

/**
 * Collects advice from the officer, the month's stars and the taboos, then lets any objection
 * outweigh all recommendations. Names that the tables don't hold add nothing and don't throw.
 */
export function getVietnameseCalendarResult(day: VietnameseCalendarInput): VietnameseCalendarResult {
  const [stem = '', branch = ''] = day.daySixtyCycle;
  const duty = DUTIES[day.duty];
  // A marker can be a stem or a branch, even within one star: thienDuc has 丁 in month 1 and 申 in
  // month 2. So both characters of the day are compared.
  const monthStars = MONTH_STARS.filter(({ markers }) =>
    [stem, branch].includes(markers[day.lunarMonth - 1] ?? NO_MARKER),
  );
  const taboos = taboosOf(day, branch);
  const isYellowRoad = day.ecliptic === '黄道';
  // The road picks the table, and a star that isn't in that table yields no road star. Anything
  // but 黄道 counts as the black road.
  const roadKey = (isYellowRoad ? YELLOW_ROAD : BLACK_ROAD)[day.twelveStar];
  const roadStars: VietnameseStar[] = roadKey ? [{ key: roadKey, source: 'ECLIPTIC_TWELVE_STARS' }] : [];

  // The order here is the order of the results, since a Set keeps the place where a value first
  // came in: officer, stars, taboos. Road stars stay out because they carry no advice.
  const advisers = [duty ?? NO_ADVICE, ...monthStars, ...taboos];
  const avoids = new Set(advisers.flatMap((adviser) => adviser.avoids));
  const recommends = new Set(advisers.flatMap((adviser) => adviser.recommends));
  const sources = [...monthStars, ...taboos].map(({ source }) => source);
  // The filter makes the two lists disjoint. With 破 and thienDuc on one day, wedding is in both
  // sets and stays in `avoids` alone.
  return {
    recommends: [...recommends].filter((activity) => !avoids.has(activity)),
    avoids: [...avoids],
    auspiciousStars: [...monthStars.map(toStar), ...(isYellowRoad ? roadStars : [])],
    inauspiciousStars: [...(isYellowRoad ? [] : roadStars), ...taboos.map(toStar)],
    conflictingBranches: [...(BRANCH_CLASHES[branch] ?? '')],
    conflictingStems: [...(STEM_CLASHES[stem] ?? '')],
    sources: {
      recommendations: [...new Set<VietnameseSource>(['TWELVE_DUTIES', ...sources])],
      conflicts: ['CAN_CHI_RELATIONS'],
    },
  };
}

/**
 * An officer's entry is bare advice without a key, so it shapes the lists of activities but is
 * never listed as a star.
 */
interface Advice {
  recommends: readonly VietnameseActivity[];
  avoids: readonly VietnameseActivity[];
}

interface Star extends Advice, VietnameseStar {}

/**
 * Drops the advice and the markers, so that the result holds plain stars.
 */
const toStar = ({ key, source }: VietnameseStar): VietnameseStar => ({ key, source });

const NO_ADVICE: Advice = { recommends: [], avoids: [] };
/**
 * Stands in for the marker of a month outside 1 to 12. It must equal no stem or branch, nor the
 * empty default of a missing character, or every star would match.
 */
const NO_MARKER = '-';

/**
 * Must stand above `MONTH_STARS`, which reads it while the module loads.
 */
const GOOD_FOR_ALL: readonly VietnameseActivity[] = [
  ...(['worship', 'prayer', 'wedding', 'travel'] as const),
  ...(['openingBusiness', 'moving', 'contracts', 'trading'] as const),
];
/**
 * Shares six activities with `GOOD_FOR_ALL`. When both apply, worship and prayer are what is left
 * of the good ones.
 */
const BAD_FOR_ALL: readonly VietnameseActivity[] = [
  ...(['wedding', 'travel', 'openingBusiness', 'moving', 'construction'] as const),
  ...(['groundBreaking', 'burial', 'contracts', 'trading'] as const),
];

/**
 * Keyed by the Chinese name of the duty, which must match the day model's character for character.
 */
const DUTIES: Readonly<Record<string, Advice>> = {
  建: { recommends: ['travel', 'wedding', 'prayer'], avoids: ['groundBreaking'] },
  除: { recommends: ['medicalCare', 'repair', 'demolition'], avoids: ['wedding'] },
  满: { recommends: ['worship', 'prayer', 'openingBusiness', 'moving'], avoids: ['burial'] },
  平: { recommends: ['repair', 'trading', 'harvest'], avoids: ['medicalCare'] },
  定: { recommends: ['openingBusiness', 'contracts', 'trading'], avoids: ['litigation', 'medicalCare'] },
  执: { recommends: ['construction', 'repair'], avoids: ['travel', 'moving', 'openingBusiness'] },
  破: { recommends: ['medicalCare', 'demolition'], avoids: BAD_FOR_ALL },
  危: { recommends: ['worship', 'prayer'], avoids: ['travel', 'construction', 'groundBreaking'] },
  成: { recommends: ['wedding', 'travel', 'openingBusiness', 'moving'], avoids: ['litigation'] },
  收: { recommends: ['harvest', 'storage', 'trading'], avoids: ['groundBreaking', 'travel', 'burial'] },
  开: { recommends: ['travel', 'openingBusiness', 'moving', 'contracts'], avoids: ['burial'] },
  闭: { recommends: ['storage', 'burial'], avoids: ['travel', 'openingBusiness', 'moving'] },
};

/** `markers`: for each lunar month the stem or branch of the days on which the star shines. */
const MONTH_STARS: readonly (Star & { markers: string })[] = [
  monthStar('thienDuc', '丁申壬辛亥甲癸寅丙乙巳庚', GOOD_FOR_ALL),
  monthStar('thienDucHop', '壬子丁丙寅己戊亥辛庚申乙', GOOD_FOR_ALL),
  monthStar('nguyetDuc', '丙甲壬庚丙甲壬庚丙甲壬庚', GOOD_FOR_ALL),
  monthStar('nguyetDucHop', '辛己丁乙辛己丁乙辛己丁乙', GOOD_FOR_ALL, ['litigation']),
  monthStar('thienHy', '戌亥子丑寅卯辰巳午未申酉', ['wedding', 'travel', 'prayer']),
  monthStar('sinhKhi', '子丑寅卯辰巳午未申酉戌亥', ['construction', 'repair', 'groundBreaking', 'planting']),
  monthStar('nguPhu', '亥寅巳申亥寅巳申亥寅巳申', ['openingBusiness', 'trading', 'storage']),
  monthStar('locKho', '辰巳午未申酉戌亥子丑寅卯', ['openingBusiness', 'trading', 'storage']),
  monthStar('phucSinh', '酉卯戌辰亥巳子午丑未寅申', ['worship', 'prayer']),
  monthStar('lucHop', '亥戌酉申未午巳辰卯寅丑子', GOOD_FOR_ALL),
  monthStar('dichMa', '申巳寅亥申巳寅亥申巳寅亥', ['travel', 'moving', 'trading']),
  monthStar('giaiThan', '申申戌戌子子寅寅辰辰午午', ['worship', 'prayer', 'medicalCare']),
];

/**
 * A function declaration, because `MONTH_STARS` calls it further up while the module loads; a
 * const arrow here would throw. `markers` needs twelve characters, month 1 first.
 */
function monthStar(
  key: string,
  markers: string,
  recommends: readonly VietnameseActivity[],
  avoids: readonly VietnameseActivity[] = [],
): Star & { markers: string } {
  return { key, markers, recommends, avoids, source: 'NGOC_HAP_THONG_THU_NGUYEN' };
}

/**
 * 天德 becomes kimDuong, which keeps it apart from the month star thienDuc.
 */
const YELLOW_ROAD: Readonly<Record<string, string>> = {
  青龙: 'thanhLong',
  明堂: 'minhDuong',
  金匮: 'kimQuy',
  天德: 'kimDuong',
  玉堂: 'ngocDuong',
  司命: 'tuMenh',
};

const BLACK_ROAD: Readonly<Record<string, string>> = {
  天刑: 'thienHinh',
  朱雀: 'chuTuoc',
  白虎: 'bachHo',
  天牢: 'thienLao',
  玄武: 'huyenVu',
  勾陈: 'cauTran',
};

/** The robbing star by lunar month. */
const KIEP_SAT = '亥申巳寅亥申巳寅亥申巳寅';
/**
 * Days of the lunar month. The two lists share no day, so at most one folk taboo falls on a day.
 */
const TAM_NUONG_DAYS = [3, 7, 13, 18, 22, 27];
const NGUYET_KY_DAYS = [5, 14, 23];

function taboosOf({ lunarMonth, lunarDay }: VietnameseCalendarInput, branch: string): Star[] {
  const taboos: Star[] = [];
  if (branch && KIEP_SAT[lunarMonth - 1] === branch) {
    // Shares its source with the month stars, so that source can appear in the result on a day
    // without any of them.
    taboos.push({
      key: 'kiepSat',
      source: 'NGOC_HAP_THONG_THU_NGUYEN',
      recommends: [],
      avoids: ['travel', 'wedding', 'burial', 'construction', 'groundBreaking'],
    });
  }
  // Both folk taboos differ in their key alone. `as const` keeps the source a literal, as the type
  // of a star demands.
  const folk = { source: 'VIETNAMESE_FOLK_TABOOS', recommends: [], avoids: BAD_FOR_ALL } as const;
  if (TAM_NUONG_DAYS.includes(lunarDay)) taboos.push({ key: 'tamNuong', ...folk });
  if (NGUYET_KY_DAYS.includes(lunarDay)) taboos.push({ key: 'nguyetKy', ...folk });
  return taboos;
}

const BRANCH_CLASHES = opposites('子午 丑未 寅申 卯酉 辰戌 巳亥');
/** 戊 and 己, the earth in the middle, clash with none. */
const STEM_CLASHES = opposites('甲庚 乙辛 丙壬 丁癸');

/**
 * Enters each pair in both directions: 子午 gives 子 to 午 and 午 to 子. Being hoisted, it can be called
 * by the constants above it.
 */
function opposites(pairs: string): Readonly<Record<string, string>> {
  return Object.fromEntries(
    pairs.split(' ').flatMap(([one = '', other = '']) => [
      [one, other],
      [other, one],
    ]),
  );
}
