// Which pillars relate. An entry of a table names the stems or branches that relate, in any order, and after them what
// they form, where they form something.

export interface RelationFinding {
  /** Positions of the other pillars, one or two. */
  prePillarIndexes: number[];
  /** An element, or the branch that two others arch. */
  result?: string;
}

type Rule = (prePillars: readonly string[], newPillar: string) => RelationFinding[];

const STEM = 0;
const BRANCH = 1;

/** Stems of the same yin-yang, each controlling the other one's element. Those of different yin-yang combine. */
const stemControls = pairs(STEM, '甲戊 乙己 丙庚 丁辛 戊壬 己癸 庚甲 辛乙 壬丙 癸丁');
const stemCombinations = pairs(STEM, '甲己土 乙庚金 丙辛水 丁壬木 戊癸火');
const branchClashes = pairs(BRANCH, '子午 丑未 寅申 卯酉 辰戌 巳亥');
const branchCombinations = pairs(BRANCH, '子丑土 寅亥木 卯戌火 辰酉金 巳申水 午未土');

export const TRINES = '申子辰水 亥卯未木 寅午戌火 巳酉丑金';

/** In the order of the results. */
export const RULES = {
  天干冲: pairs(STEM, '甲庚 乙辛 丙壬 丁癸'),
  天干尅: stemControls,
  天干合: stemCombinations,
  地支冲: branchClashes,
  地支合: branchCombinations,
  地支害: pairs(BRANCH, '子未 丑午 寅巳 卯辰 申亥 酉戌'),
  地支破: pairs(BRANCH, '子酉 丑辰 寅亥 卯午 巳申 未戌'),
  地支暗合: pairs(BRANCH, '丑寅 卯申 午亥'),
  地支刑: pairs(BRANCH, '子卯 寅巳 巳申 寅申 丑戌 未戌 丑未 辰辰 午午 酉酉 亥亥'),
  地支三合: triples(TRINES),
  地支三会: triples('亥子丑水 寅卯辰木 巳午未火 申酉戌金'),
  地支三刑: triples('寅巳申 丑未戌'),
  地支半合: pairs(BRANCH, '申子水 子辰水 亥卯木 卯未木 寅午火 午戌火 巳酉金 酉丑金'),
  拱: arches('申辰子 亥未卯 寅戌午 巳丑酉'),
  双冲: both(stemControls, branchClashes),
  双合: both(stemCombinations, branchCombinations),
  伏吟: (prePillars, newPillar) =>
    prePillars.flatMap((pillar, index) => (pillar === newPillar ? [{ prePillarIndexes: [index] }] : [])),
} satisfies Record<string, Rule>;

function pairs(part: number, table: string): Rule {
  const results = tableOf(table, 2);
  return (prePillars, newPillar) =>
    prePillars.flatMap((pillar, index) => findingOf(results, [pillar[part], newPillar[part]], [index]));
}

function triples(table: string): Rule {
  const results = tableOf(table, 3);
  return (prePillars, newPillar) =>
    prePillars.flatMap((second, j) =>
      prePillars
        .slice(0, j)
        .flatMap((first, i) =>
          findingOf(results, [first[BRANCH], second[BRANCH], newPillar[BRANCH]], [i, j]),
        ),
    );
}

/** The ends of a three-harmony group arch its middle, unless that stands before the new pillar already. */
function arches(table: string): Rule {
  const ends = pairs(BRANCH, table);
  return (prePillars, newPillar) =>
    ends(prePillars, newPillar).filter(
      ({ result }) => !prePillars.some((pillar) => pillar[BRANCH] === result),
    );
}

/** Two pillars whose stems and branches both relate. Such a pair forms nothing of its own. */
function both(stems: Rule, branches: Rule): Rule {
  return (prePillars, newPillar) => {
    const related = branches(prePillars, newPillar).map(({ prePillarIndexes: [index] }) => index);
    return stems(prePillars, newPillar)
      .filter(({ prePillarIndexes: [index] }) => related.includes(index))
      .map(({ prePillarIndexes }) => ({ prePillarIndexes }));
  };
}

/** What each set of related characters forms ('' for nothing). */
function tableOf(table: string, size: number): Map<string, string> {
  return new Map(table.split(' ').map((entry) => [keyOf([...entry.slice(0, size)]), entry.slice(size)]));
}

function findingOf(
  results: ReadonlyMap<string, string>,
  characters: (string | undefined)[],
  prePillarIndexes: number[],
): RelationFinding[] {
  const result = results.get(keyOf(characters));
  if (result === undefined) return [];
  return [result === '' ? { prePillarIndexes } : { prePillarIndexes, result }];
}

function keyOf(characters: (string | undefined)[]): string {
  return characters.sort().join('');
}
