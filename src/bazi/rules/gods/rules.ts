// The spirits and the pillars on which they fall, in the order in which results list them.
//
// Most rules are a table: one column per stem (甲 to 癸) or branch (子 to 亥) of the pillar that the rule keys on, and
// in it the characters of which the pillar under test must hold one.
import { EarthBranch } from '../EarthBranch';
import { HeavenStem } from '../HeavenStem';
import { SixtyCycle } from '../SixtyCycle';
import { bazi, dayXun, yearNayinWuxing, yearXun, yearYinyang, type GodCheckInput } from './support';

type Rule = (input: GodCheckInput) => boolean;

const YEAR = 0;
const MONTH = 1;
const DAY = 2;
const HOUR = 3;

export const RULES = {
  天乙贵人: byStem([YEAR, DAY], '丑未 子申 亥酉 亥酉 丑未 子申 丑未 午寅 卯巳 卯巳'),
  天德贵人: byBranch(MONTH, '巳 庚 丁 申 壬 辛 亥 甲 癸 寅 丙 乙'),
  月德贵人: byBranch(MONTH, '壬 庚 丙 甲 壬 庚 丙 甲 壬 庚 丙 甲'),
  天德合: byBranch(MONTH, '申 乙 壬 巳 丁 丙 寅 己 戊 亥 辛 庚'),
  月德合: byBranch(MONTH, '丁 乙 辛 己 丁 乙 辛 己 丁 乙 辛 己'),
  天赦星: dayBySeason('戊寅', '甲午', '戊申', '甲子'),
  禄神: byStem([DAY], '寅 卯 巳 午 巳 午 申 酉 亥 子'),
  驿马: byYearAndDayBranch('寅 亥 申 巳 寅 亥 申 巳 寅 亥 申 巳'),
  太极贵人: byStem([YEAR, DAY], '子午 子午 酉卯 酉卯 辰戌丑未 辰戌丑未 寅亥 寅亥 巳申 巳申'),
  将星: byYearAndDayBranch('子 酉 午 卯 子 酉 午 卯 子 酉 午 卯'),
  学堂: except(
    YEAR,
    any(
      byYearNayin({ 金: '巳', 木: '亥', 水: '申', 土: '申', 火: '寅' }),
      wholeByDayStem('己亥 壬午 丙寅 丁酉 戊寅 己酉 辛巳 甲子 甲申 乙卯'),
    ),
  ),
  词馆: except(
    YEAR,
    any(
      byYearNayin({ 金: '申', 木: '寅', 水: '亥', 土: '亥', 火: '巳' }),
      wholeByDayStem('庚寅 辛卯 乙巳 戊午 丁巳 庚午 壬申 癸酉 癸亥 壬戌'),
    ),
  ),
  国印: byStem([YEAR, DAY], '戌 亥 丑 寅 丑 寅 辰 巳 未 申'),
  三奇贵人: only([DAY], (input) =>
    /甲.*戊.*庚|庚.*戊.*甲|乙.*丙.*丁|丁.*丙.*乙|壬.*癸.*辛|辛.*癸.*壬/.test(bazi(input)),
  ),
  文昌贵人: byStem([YEAR, DAY], '巳 午 申 酉 申 酉 亥 子 寅 卯'),
  华盖: byYearAndDayBranch('辰 丑 戌 未 辰 丑 戌 未 辰 丑 戌 未'),
  天医星: except(MONTH, byBranch(MONTH, '亥 子 丑 寅 卯 辰 巳 午 未 申 酉 戌')),
  金舆: byStem([YEAR, DAY], '辰 巳 未 申 未 申 戌 亥 丑 寅'),
  空亡: any(except(YEAR, voidedBy(yearXun)), except(DAY, voidedBy(dayXun))),
  灾煞: byYearBranch('午 卯 子 酉 午 卯 子 酉 午 卯 子 酉'),
  劫煞: byYearAndDayBranch('巳 寅 亥 申 巳 寅 亥 申 巳 寅 亥 申'),
  亡神: byYearAndDayBranch('亥 申 巳 寅 亥 申 巳 寅 亥 申 巳 寅'),
  羊刃: byStem([DAY], '卯 寅 午 巳 午 巳 酉 申 子 亥'),
  飞刃: byStem([DAY], '酉 申 子 亥 子 亥 卯 寅 午 巳'),
  血刃: byBranch(MONTH, '午 子 丑 未 寅 申 卯 酉 辰 戌 巳 亥'),
  流霞: byStem([DAY], '酉 戌 未 申 巳 午 辰 卯 亥 寅'),
  四废: dayBySeason('庚申 辛酉', '壬子 癸亥', '甲寅 乙卯', '丙午 丁巳'),
  天罗地网1: byYearAndDayBranch('- - - - 巳 辰 - - - - 亥 戌'),
  天罗地网2: only([DAY], byYearNayin({ 火: '戌亥', 水: '辰巳', 土: '辰巳' })),
  桃花: byYearAndDayBranch('酉 午 卯 子 酉 午 卯 子 酉 午 卯 子'),
  孤辰: byYearBranch('寅 寅 巳 巳 巳 申 申 申 亥 亥 亥 寅'),
  寡宿: byYearBranch('戌 戌 丑 丑 丑 辰 辰 辰 未 未 未 戌'),
  阴差阳错: only([DAY], oneOf('丙子 丙午 丁丑 丁未 戊寅 戊申 辛卯 辛酉 壬辰 壬戌 癸巳 癸亥')),
  魁罡: only([DAY], oneOf('戊戌 壬辰 庚戌 庚辰')),
  孤鸾: only([DAY], oneOf('甲寅 乙巳 丙午 丁巳 戊午 戊申 辛亥 壬子')),
  红鸾: byYearBranch('卯 寅 丑 子 亥 戌 酉 申 未 午 巳 辰'),
  天喜: byYearBranch('酉 申 未 午 巳 辰 卯 寅 丑 子 亥 戌'),
  勾绞煞: byYearBranch('卯 辰 巳 午 未 申 酉 戌 亥 子 丑 寅'),
  红艳: byStem([DAY], '午 午 寅 未 辰 辰 戌 酉 子 申'),
  十恶大败: only([DAY], oneOf('甲辰 乙巳 壬申 丙申 丁亥 庚辰 戊戌 癸亥 辛巳 己丑')),
  元辰: byYinyangOfYear({
    likeGender: byYearBranch('未 申 酉 戌 亥 子 丑 寅 卯 辰 巳 午'),
    unlikeGender: byYearBranch('巳 午 未 申 酉 戌 亥 子 丑 寅 卯 辰'),
  }),
  金神: only([DAY, HOUR], oneOf('乙丑 己巳 癸酉')),
  天转: dayBySeason('乙卯', '丙午', '辛酉', '壬子'),
  地转: dayBySeason('辛卯', '戊午', '癸酉', '丙子'),
  丧门: byYearBranch('寅 卯 辰 巳 午 未 申 酉 戌 亥 子 丑'),
  吊客: byYearBranch('戌 亥 子 丑 寅 卯 辰 巳 午 未 申 酉'),
  披麻: byYearBranch('酉 戌 亥 子 丑 寅 卯 辰 巳 午 未 申'),
  十灵: only([DAY], oneOf('甲辰 乙亥 丙辰 丁酉 戊午 庚戌 庚寅 辛亥 壬寅 癸未')),
  六秀: only([DAY], oneOf('丙午 丁未 戊子 戊午 己丑 己未')),
  八专: only([DAY], oneOf('甲寅 乙卯 丁未 戊戌 己未 庚申 辛酉 癸丑')),
  九丑: only([DAY], oneOf('丁酉 戊子 戊午 己卯 己酉 辛卯 辛酉 壬子 壬午')),
  童子煞: only(
    [DAY, HOUR],
    any(
      byBranch(MONTH, '卯未辰 卯未辰 寅子 寅子 寅子 卯未辰 卯未辰 卯未辰 寅子 寅子 寅子 卯未辰'),
      byYearNayin({ 金: '午卯', 木: '午卯', 水: '酉戌', 火: '酉戌', 土: '辰巳' }),
    ),
  ),
  天厨贵人: byStem([YEAR, DAY], '巳 午 巳 午 申 酉 亥 子 寅 卯'),
  福星贵人: byStem([YEAR, DAY], '寅子 卯丑 寅子 亥 申 未 午 巳 辰 卯丑'),
  德秀贵人: byBranch(
    MONTH,
    '壬癸戊丙辛甲己 庚辛乙 丙丁戊癸 甲乙丁壬 壬癸戊丙辛甲己 庚辛乙 丙丁戊癸 甲乙丁壬 壬癸戊丙辛甲己 庚辛乙 丙丁戊癸 甲乙丁壬',
  ),
  拱禄: only([DAY], ({ pillars }) =>
    ['癸亥癸丑', '癸丑癸亥', '丁巳丁未', '己未己巳', '戊辰戊午'].includes(`${pillars[DAY]}${pillars[HOUR]}`),
  ),
  天官贵人: byStem([YEAR, DAY], '未 辰 巳 酉 戌 卯 丑 申 寅 午'),
  披头: byYearBranch('辰 卯 寅 丑 子 亥 戌 酉 申 未 午 巳'),
  六厄: byYearBranch('卯 子 酉 午 卯 子 酉 午 卯 子 酉 午'),
  进神: only([DAY], oneOf('甲子 甲午 己卯 己酉')),
  隔角煞: only([HOUR], byBranch(DAY, '寅 卯 辰 巳 午 未 申 酉 戌 亥 子 丑')),
} satisfies Record<string, Rule>;

// Tables, by what they key on.

function byStem(keyPillars: readonly number[], columns: string): Rule {
  const targets = tableOf(HeavenStem.NAMES, columns);
  return (input) => keyPillars.some((key) => underTestHolds(input, targets.get(input.pillars[key]?.[0])));
}

function byBranch(keyPillar: number, columns: string): Rule {
  const targets = tableOf(EarthBranch.NAMES, columns);
  return (input) => underTestHolds(input, targets.get(input.pillars[keyPillar]?.[1]));
}

/** The year pillar never carries what follows from its own branch. */
function byYearBranch(columns: string): Rule {
  return except(YEAR, byBranch(YEAR, columns));
}

/** Year and day branch each act on every pillar but their own. */
function byYearAndDayBranch(columns: string): Rule {
  return any(byYearBranch(columns), except(DAY, byBranch(DAY, columns)));
}

function byYearNayin(targets: Readonly<Record<string, string>>): Rule {
  return (input) => underTestHolds(input, targets[yearNayinWuxing(input) ?? '']);
}

function byYinyangOfYear({ likeGender, unlikeGender }: { likeGender: Rule; unlikeGender: Rule }): Rule {
  return (input) => (yearYinyang(input) === input.gender ? likeGender(input) : unlikeGender(input));
}

function voidedBy(xun: (input: GodCheckInput) => string | undefined): Rule {
  return (input) => {
    const voided = SixtyCycle.find(xun(input))?.getKongWang() ?? [];
    return underTestHolds(input, voided.map((branch) => branch.getName()).join(''));
  };
}

// Whole pillars.

function oneOf(pillars: string): Rule {
  const set = new Set<string | undefined>(pillars.split(' '));
  return (input) => set.has(input.pillars[input.pillarIndex]);
}

/** One pillar a day stem, 甲 to 癸. */
function wholeByDayStem(columns: string): Rule {
  const pillars = tableOf(HeavenStem.NAMES, columns);
  return (input) => pillars.get(input.pillars[DAY]?.[0]) === input.pillars[input.pillarIndex];
}

/** Day pillars by the season of the month branch: spring is 寅 卯 辰, and so on. */
function dayBySeason(...seasons: [spring: string, summer: string, autumn: string, winter: string]): Rule {
  const rules = seasons.map(oneOf);
  return only([DAY], (input) => {
    const season = '寅卯辰巳午未申酉戌亥子丑'.indexOf(input.pillars[MONTH]?.[1] ?? '-') / 3;
    return rules[Math.floor(season)]?.(input) ?? false;
  });
}

// Which pillars a rule reaches.

function only(pillarIndexes: readonly number[], rule: Rule): Rule {
  return (input) => pillarIndexes.includes(input.pillarIndex) && rule(input);
}

function except(pillarIndex: number, rule: Rule): Rule {
  return (input) => input.pillarIndex !== pillarIndex && rule(input);
}

function any(...rules: readonly Rule[]): Rule {
  return (input) => rules.some((rule) => rule(input));
}

function tableOf(keys: readonly string[], columns: string): Map<string | undefined, string> {
  return new Map(columns.split(' ').map((column, index) => [keys[index], column]));
}

/** Whether the pillar under test has one of the characters, as its stem or as its branch. */
function underTestHolds({ pillars, pillarIndex }: GodCheckInput, characters = ''): boolean {
  for (const character of pillars[pillarIndex] ?? '') if (characters.includes(character)) return true;
  return false;
}
