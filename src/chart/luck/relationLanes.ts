// Where the connectors of a relation diagram run. Places count from the right end of the diagram.
import type { PillarRelation } from '@/bazi/utils/xing-chong-he-hui';

const LANE_HEIGHT = 50;
const EDGE = 12;

export interface Segment {
  left: number;
  right: number;
  lane: number;
  /** Only one segment of a relation carries its name. */
  label?: string;
  /** All that the relation joins, from the left. */
  pillars: readonly number[];
}

/** All connectors of one side of the diagram, and the height that they need. */
export function layOutRelations(relations: readonly PillarRelation[]): {
  segments: Segment[];
  height: number;
} {
  const placed = assignLanes(relations);
  const lanes = Math.max(0, ...placed.map(({ lane }) => lane + 1));
  return {
    segments: placed.flatMap(({ relation, lane }) => segmentsOf(relation, lane)),
    height: lanes === 0 ? 0 : EDGE + LANE_HEIGHT * lanes + EDGE,
  };
}

/** Each takes the first lane on which it touches nobody. */
function assignLanes(relations: readonly PillarRelation[]) {
  const lanes: Span[][] = [];
  return [...relations]
    .sort((a, b) => a.to - b.to || Math.abs(b.from - b.to) - Math.abs(a.from - a.to))
    .map((relation) => {
      const span = spanOf(relation);
      const free = lanes.findIndex((others) =>
        others.every((other) => other.high < span.low || span.high < other.low),
      );
      const lane = free < 0 ? lanes.length : free;
      (lanes[lane] ??= []).push(span);
      return { relation, lane };
    });
}

interface Span {
  low: number;
  high: number;
}

function spanOf(relation: PillarRelation): Span {
  const pillars = pillarsOf(relation);
  return { low: Math.min(...pillars), high: Math.max(...pillars) };
}

const pillarsOf = ({ from, to, third }: PillarRelation) =>
  third === undefined ? [from, to] : [from, to, third];

/** A relation of three is a chain of two, named over its longer link. */
function segmentsOf(relation: PillarRelation, lane: number): Segment[] {
  const { from, to, third, label } = relation;
  const pillars = pillarsOf(relation).sort((a, b) => b - a);
  if (third === undefined) return [{ left: from, right: to, lane, label, pillars }];
  const [high = from, middle = to, low = to] = pillars;
  const isRightLonger = middle - low >= high - middle;
  return [
    { left: middle, right: low, lane, label: isRightLonger ? label : undefined, pillars },
    { left: high, right: middle, lane, label: isRightLonger ? undefined : label, pillars },
  ];
}

/** The top of a connector's box within its area. */
export const topOfLane = (lane: number): number => 40 + LANE_HEIGHT * lane;
