// The pillars of somebody in a match. Older records have them as one text.
import { getWuXingFromDiZhi, getWuXingFromTiangan } from '@/bazi/Bazi';
import type { RelationMatchParticipant, RelationMatchPillar } from './types';

/**
 * The order is that of the pillars in the written text, so an index here is also the position that
 * getPillar expects.
 */
export const PILLAR_LABELS = ['年柱', '月柱', '日柱', '时柱'] as const;

type WithPillars = Pick<RelationMatchParticipant, 'pillars' | 'bazi'>;

/**
 * An empty list counts as none, and the text is read instead.
 */
export const pillarsOf = ({ pillars, bazi }: WithPillars): RelationMatchPillar[] =>
  pillars?.length ? pillars : readPillars(bazi);

/**
 * Label and position have to name the same pillar, such as '日柱' and 2: the list is searched by
 * label, the text only by place.
 */
export const getPillar = (
  { pillars, bazi }: WithPillars,
  label: string,
  position: number,
): RelationMatchPillar | undefined =>
  pillars?.find((pillar) => pillar.label === label) ?? readPillars(bazi)[position];

/**
 * '甲子 乙丑' gives two pillars, the first with stem 甲 and branch 子. No text gives an empty list.
 */
const readPillars = (bazi = ''): RelationMatchPillar[] =>
  bazi
    .split(/\s+/)
    .filter(Boolean)
    .map((pillar, index) => {
      const [stem = '', branch = ''] = pillar;
      return {
        label: PILLAR_LABELS[index] ?? '',
        pillar,
        stem,
        branch,
        stemElement: getWuXingFromTiangan(stem) ?? '',
        branchElement: getWuXingFromDiZhi(branch) ?? '',
        hidden: pillar === '••' || pillar.includes('*'),
      };
    });

/**
 * Hidden, missing and masked parts all count as unknown, and one such part is enough.
 */
export const isPillarKnown = ({ hidden, stem, branch, pillar }: RelationMatchPillar): boolean =>
  !hidden && ![stem, branch].some((part) => ['', '*', '•'].includes(part)) && !['**', '••'].includes(pillar);
