import {
  getDisplayPillarHeaderKeys,
  getDisplayPillarKeys,
  getPillarDisplayText,
  getVisiblePillarKeys,
  UNKNOWN_TIME_PILLAR_TEXT,
} from '@/bazi/pillars';
import {
  mapXingChongHeHuiToRelations,
  transformPillarNames,
  validRelationsForColumns,
  type PillarRelation,
} from '@/bazi/utils/xing-chong-he-hui';
import type { Profile } from '@/profiles/types';

export interface RelationColumn {
  tiangan: string;
  dizhi: string;
  /** The pillar's name, by which relations find their column. */
  label: string;
  /** Key of the column's title. */
  i18nKey: string;
}

export interface RelationDiagram {
  columns: RelationColumn[];
  tianganRelations: PillarRelation[];
  dizhiRelations: PillarRelation[];
  /** There is at least one pillar to draw. */
  isDrawable: boolean;
}

/** The pillars of a birth and how they relate. An unknown hour keeps its column and relates to nothing. */
export function relationDiagramOf(profile: Profile): RelationDiagram {
  const { 八字各柱信息: pillars, 刑冲合会: relations } = profile.basicInfo ?? {};
  const headers = getDisplayPillarHeaderKeys(profile);
  const columns = getDisplayPillarKeys(profile).map((key, index) => ({
    tiangan: getPillarDisplayText(profile, key, pillars?.[key]?.天干),
    dizhi: getPillarDisplayText(profile, key, pillars?.[key]?.地支),
    label: key,
    i18nKey: `dashboard:header.${headers[index]}`,
  }));
  const found = mapXingChongHeHuiToRelations(relations && transformPillarNames(relations));
  const labels = columns.map(({ label }) => label);
  const place = (list: PillarRelation[]) =>
    validRelationsForColumns(list, labels, getVisiblePillarKeys(profile));
  return {
    columns,
    tianganRelations: place(found.tianganRelations),
    dizhiRelations: place(found.dizhiRelations),
    isDrawable: columns.some(({ tiangan, dizhi }) => isKnown(tiangan) && isKnown(dizhi)),
  };
}

const isKnown = (text: string) => text !== '' && text !== UNKNOWN_TIME_PILLAR_TEXT;
