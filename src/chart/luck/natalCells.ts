// What the rows of the natal chart hold in each column: of luck, what is computed here; of the birth, what the back end
// says.
import { isUnknownTimePillar } from '@/bazi/pillars';
import type { LuckPillarInfo } from '@/bazi/utils';
import type { BaziBasicInfo, PillarKey, Profile } from '@/profiles/types';
import { natalColumns, type LuckColumn } from './luckColumns';

export interface NatalCell<Item> {
  /** Of its column; last part of the key. */
  header: string;
  items: readonly Item[];
  /** It follows from a birth hour that nobody knows. */
  isUnknown?: boolean;
}

/** Where a row takes its terms from. */
export interface RowSource<Section extends keyof BaziBasicInfo, Item> {
  section: Section;
  ofBirth: (section: BaziBasicInfo[Section], pillar: PillarKey) => readonly Item[];
  ofLuck: (pillar: LuckPillarInfo) => readonly Item[];
}

/** Without its section in the analysis a row has no cells for the birth. */
export function natalCells<Section extends keyof BaziBasicInfo, Item>(
  { section: name, ofBirth, ofLuck }: RowSource<Section, Item>,
  profile: Profile,
  luck: readonly LuckColumn[],
): NatalCell<Item>[] {
  const info: Partial<BaziBasicInfo> = profile.basicInfo ?? {};
  const section = info[name];
  const ofNatal = section
    ? natalColumns().map(({ natal, header }) =>
        isUnknownTimePillar(profile, natal)
          ? { header, items: [], isUnknown: true }
          : { header, items: ofBirth(section, natal) },
      )
    : [];
  return [...luck.map(({ pillar, header }) => ({ header, items: pillar ? ofLuck(pillar) : [] })), ...ofNatal];
}
