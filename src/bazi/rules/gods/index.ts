// The spirits (神煞) of a chart: which of them fall on which pillar.
import { SixtyCycle } from '../SixtyCycle';
import { RULES } from './rules';
import type { GodCheckInput } from './support';

type RuleKey = keyof typeof RULES;

/** A spirit's name. Two rules find 天罗地网. */
export type ShenShaName = Exclude<RuleKey, '天罗地网1' | '天罗地网2'> | '天罗地网';

export interface GodDefinition {
  /** The spirit's name when it falls on the pillar under test. */
  check(input: GodCheckInput): ShenShaName | undefined;
}

/** Every rule by its key; their order is the order of every result. */
const definitions: ReadonlyMap<string, GodDefinition> = new Map(
  (Object.keys(RULES) as RuleKey[]).map((key) => {
    const name = key === '天罗地网1' || key === '天罗地网2' ? '天罗地网' : key;
    return [key, { check: (input: GodCheckInput) => (RULES[key](input) ? name : undefined) }];
  }),
);

interface Filter {
  /** Leaves out the rules for which it answers no. */
  definitionFilter?: (definition: GodDefinition) => boolean;
}

/** The spirits of every pillar. */
function match({
  pillars,
  gender,
  definitionFilter,
}: Omit<GodCheckInput, 'pillarIndex'> & Filter): ShenShaName[][] {
  return pillars.map((_, pillarIndex) => matchPillar({ pillars, gender, pillarIndex, definitionFilter }));
}

/** The spirits of one pillar: all that is needed of a luck pillar held against a natal chart. */
function matchPillar({ definitionFilter, ...input }: GodCheckInput & Filter): ShenShaName[] {
  const names: ShenShaName[] = [];
  // Whatever sign stands for an unknown hour, it carries nothing.
  if (!SixtyCycle.find(input.pillars[input.pillarIndex])) return names;
  for (const definition of definitions.values()) {
    if (definitionFilter && !definitionFilter(definition)) continue;
    const name = definition.check(input);
    if (name) names.push(name);
  }
  return names;
}

export const gods = { definitions, match, matchPillar };
