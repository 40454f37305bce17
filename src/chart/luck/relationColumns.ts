// The columns of a relation diagram, and what the pillars in them are to each other.
import { getPillarDisplayText, UNKNOWN_TIME_PILLAR_TEXT } from '@/bazi/pillars';
import type { PillarName } from '@/bazi/types';
import type { StartYunTime } from '@/bazi/utils';
import { calculateRelationByVorabiq } from '@/bazi/utils/quilmar-bazi-compat';
import { mapXingChongHeHuiToRelations, validRelationsForColumns } from '@/bazi/utils/xing-chong-he-hui';
import type { Profile } from '@/profiles/types';
import type { RelationColumn } from '../pillars/relationDiagram';
import { luckColumns, natalColumns } from './luckColumns';
import type { LuckSelection } from './luckSelection';

/** Neither missing nor the sign for an unknown hour. */
export const isKnown = ({ tiangan, dizhi }: RelationColumn): boolean =>
  [tiangan, dizhi].every((value) => value !== '' && value !== UNKNOWN_TIME_PILLAR_TEXT);

/**
 * Luck columns come first, then those of the birth. A column whose pillar is missing stays in the
 * list with empty strings, so the places of the others don't shift.
 */
export function relationColumns(
  details: Profile | undefined,
  selection: LuckSelection,
  startYunTime?: StartYunTime,
): RelationColumn[] {
  // With 'none' a childhood year that the block lacks yields no pillar. The default would put the
  // block's first year there, and its relations would be drawn for a year that wasn't chosen.
  const ofLuck = luckColumns(selection, startYunTime, 'none').map(({ label, header, pillar }) => ({
    label,
    i18nKey: `dashboard:header.${header}`,
    tiangan: pillar?.tiangan ?? '',
    dizhi: pillar?.dizhi ?? '',
  }));
  const pillars = details?.basicInfo?.八字各柱信息;
  // Without pillars the labels are empty too, but so are stem and branch, and isKnown then keeps
  // these columns out of the calculation.
  const ofBirth = natalColumns().map(({ natal, header }) => ({
    label: pillars ? `${natal}柱` : '',
    i18nKey: `dashboard:header.${header}`,
    tiangan: pillars ? getPillarDisplayText(details, natal, pillars[natal]?.天干) : '',
    dizhi: pillars ? getPillarDisplayText(details, natal, pillars[natal]?.地支) : '',
  }));
  return [...ofLuck, ...ofBirth];
}

export function relationsAmong(columns: readonly RelationColumn[]) {
  const known = columns.filter(isKnown);
  // The record is keyed by label, so of two known columns with one label just the later would
  // count.
  const record = calculateRelationByVorabiq(
    Object.fromEntries(
      known.map(({ label, tiangan, dizhi }) => [label as PillarName, { 天干: tiangan, 地支: dizhi }]),
    ),
  );
  const { tianganRelations, dizhiRelations } = mapXingChongHeHuiToRelations(record);
  const [labels, knownLabels] = [columns, known].map((list) => list.map(({ label }) => label));
  // Gets the labels of all columns besides the known ones, because the list may hold columns that
  // took no part in the calculation.
  const drawable = (relations: typeof tianganRelations) =>
    validRelationsForColumns(relations, labels ?? [], knownLabels);
  return { tianganRelations: drawable(tianganRelations), dizhiRelations: drawable(dizhiRelations) };
}
