// The relations between pillars (刑冲合会). Each is found at the last of its pillars, so the same engine serves a natal
// chart and one with luck pillars in front.
import { RULES, type RelationFinding } from './rules';

export { TRINES } from './rules';

export type RelationKey = keyof typeof RULES;

export interface PillarRelationHit extends RelationFinding {
  relation: RelationKey;
  /** Position of the pillar that completed the relation. */
  pillarIndex: number;
}

type NewPillarHit = Omit<PillarRelationHit, 'pillarIndex'>;

export interface RelationDefinition {
  /** Every relation of this kind that the new pillar forms with the ones before it. */
  appendPillar(prePillars: readonly string[], newPillar: string): NewPillarHit[];
}

interface RelationFilter {
  /** Leaves out the rules for which it answers no. */
  definitionFilter?: (definition: RelationDefinition) => boolean;
}

const definitions = Object.fromEntries(
  (Object.keys(RULES) as RelationKey[]).map((relation): [RelationKey, RelationDefinition] => [
    relation,
    {
      appendPillar: (prePillars, newPillar) =>
        RULES[relation](prePillars, newPillar).map((finding) => ({ relation, ...finding })),
    },
  ]),
) as Record<RelationKey, RelationDefinition>;

function appendPillar({
  prePillars,
  newPillar,
  definitionFilter = () => true,
}: { prePillars: readonly string[]; newPillar: string } & RelationFilter): NewPillarHit[] {
  return Object.values(definitions)
    .filter(definitionFilter)
    .flatMap((definition) => definition.appendPillar(prePillars, newPillar));
}

function match({ pillars, ...filter }: { pillars: readonly string[] } & RelationFilter): PillarRelationHit[] {
  const hits = pillars.flatMap((newPillar, pillarIndex) =>
    appendPillar({ prePillars: pillars.slice(0, pillarIndex), newPillar, ...filter }).map((hit) => ({
      ...hit,
      pillarIndex,
    })),
  );
  // Two branches arch one that is missing. A pillar that came after them may have brought it.
  const isPresent = (branch?: string) => pillars.some((pillar) => pillar[1] === branch);
  return hits.filter(({ relation, result }) => relation !== '拱' || !isPresent(result));
}

export const relations = { definitions, appendPillar, match };
