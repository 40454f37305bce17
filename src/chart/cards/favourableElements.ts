// The elements that favour a chart and those that harm it: the back end's advice, and the user's own choice.
import { getWuXingFromTiangan } from '@/bazi/Bazi';
import { getShiShenFromWuXing } from '@/bazi/utils/shi-shen';
import type { ElementOverrides, Profile } from '@/profiles/types';

/** An element stands in one of the lists at most. */
export interface ElementSelection {
  喜用神: readonly string[];
  忌用神: readonly string[];
}

type List = readonly string[] | null | undefined;

/** What the card sums up, and whether that is the user's word. A side without a list is `null`. */
export function shownElements(profile: Profile | undefined) {
  const { favorableElements, unfavorableElements } = profile?.overrides ?? {};
  const advice = profile?.basicInfo?.喜用神分析?.综合推荐;
  const isMyPoint =
    Boolean(favorableElements?.length || unfavorableElements?.length) &&
    !(
      haveSameMembers(favorableElements, advice?.喜用五行) &&
      haveSameMembers(unfavorableElements, advice?.忌用五行)
    );
  return {
    isMyPoint,
    favourable: (isMyPoint ? favorableElements : advice?.喜用五行) ?? null,
    harmful: (isMyPoint ? unfavorableElements : advice?.忌用五行) ?? null,
  };
}

function haveSameMembers(own: List, advised: List): boolean {
  const other = advised ?? [];
  return (own ?? []).length === other.length && (own ?? []).every((element) => other.includes(element));
}

export function advisedSelection(profile: Profile | undefined): ElementSelection {
  const advice = profile?.basicInfo?.喜用神分析?.综合推荐;
  return { 喜用神: advice?.喜用五行 ?? [], 忌用神: advice?.忌用五行 ?? [] };
}

/** Each list is the user's own where there is one, else the advised one without what the user has put into the other. */
export function startingSelection(profile: Profile | undefined): ElementSelection {
  const { favorableElements, unfavorableElements } = profile?.overrides ?? {};
  const advised = advisedSelection(profile);
  return {
    喜用神: favorableElements ?? advised.喜用神.filter((element) => !unfavorableElements?.includes(element)),
    忌用神: unfavorableElements ?? advised.忌用神.filter((element) => !favorableElements?.includes(element)),
  };
}

/** Takes an element out of a list, or puts it there and takes it out of the other one. */
export function toggleElement(
  selection: ElementSelection,
  list: keyof ElementSelection,
  element: string,
): ElementSelection {
  const without = (name: keyof ElementSelection) => selection[name].filter((one) => one !== element);
  if (selection[list].includes(element)) return { ...selection, [list]: without(list) };
  const other = list === '喜用神' ? '忌用神' : '喜用神';
  return { ...selection, [list]: [...selection[list], element], [other]: without(other) };
}

/** An emptied list leaves the word to the analysis again. */
export const toOverrides = ({ 喜用神, 忌用神 }: ElementSelection): ElementOverrides => ({
  favorableElements: 喜用神.length > 0 ? 喜用神 : null,
  unfavorableElements: 忌用神.length > 0 ? 忌用神 : null,
});

/** Which ten gods an element stands for in this chart, of those that its pattern names. */
export function patternTenGods(profile: Profile | undefined, element: string, named: List): string[] {
  const dayMaster = getWuXingFromTiangan(profile?.basicInfo?.八字各柱信息?.日?.天干) ?? '';
  return getShiShenFromWuXing(dayMaster, element).filter((tenGod) => named?.includes(tenGod));
}
