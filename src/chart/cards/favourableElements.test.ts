/*
 * Checks how the advice in a profile and the user's overrides together decide the favourable and
 * harmful elements. The helper holds the advice fixed, so the cases vary the overrides alone. They
 * go from what the card shows, through the editor's lists and their saving, to the ten gods of an
 * element.
 */
import type { ElementOverrides, Profile } from '@/profiles/types';
import {
  patternTenGods,
  shownElements,
  startingSelection,
  toggleElement,
  toOverrides,
} from './favourableElements';

/** Of a wood day master, whom fire and earth would help. */
const profile = (favorableElements?: string[] | null, unfavorableElements?: string[] | null) =>
  ({
    overrides: { favorableElements, unfavorableElements } as ElementOverrides,
    basicInfo: {
      八字各柱信息: { 日: { 天干: '甲' } },
      喜用神分析: { 综合推荐: { 喜用五行: ['火', '土'], 忌用五行: ['水'] } },
    },
  }) as unknown as Profile; // as much of it as is read here

test('the card shows the advice until the user really thinks otherwise', () => {
  const advised = { isMyPoint: false, favourable: ['火', '土'], harmful: ['水'] };
  // Absent, null and empty lists count as no choice. The last pair repeats the advice in another
  // order, which changes nothing because members are compared, not positions.
  for (const same of [profile(), profile(null, null), profile([], []), profile(['土', '火'], ['水'])]) {
    expect(shownElements(same)).toEqual(advised);
  }
  expect(shownElements(profile(['木']))).toEqual({ isMyPoint: true, favourable: ['木'], harmful: null });
  // The harmful side equals the advice, yet one differing side makes the whole the user's own.
  expect(shownElements(profile(['火'], ['水']))).toMatchObject({ isMyPoint: true, favourable: ['火'] });
  expect(shownElements(undefined)).toEqual({ isMyPoint: false, favourable: null, harmful: null });
});

test('an element is chosen for one side at most, and an empty side leaves the word to the advice', () => {
  const start = startingSelection(profile(['木', '火'], null));
  expect(start).toEqual({ 喜用神: ['木', '火'], 忌用神: ['水'] });
  const moved = toggleElement(start, '喜用神', '水');
  expect(moved).toEqual({ 喜用神: ['木', '火', '水'], 忌用神: [] });
  expect(toOverrides(moved)).toEqual({ favorableElements: ['木', '火', '水'], unfavorableElements: null });
  expect(toggleElement(start, '忌用神', '水')).toEqual({ 喜用神: ['木', '火'], 忌用神: [] });
  // What was saved so is no contradiction when the editor opens anew.
  expect(startingSelection(profile(['木', '水'], null))).toEqual({ 喜用神: ['木', '水'], 忌用神: [] });
  // The advised fire and earth lose fire, which the user has called harmful, so earth remains.
  expect(startingSelection(profile(null, ['火']))).toEqual({ 喜用神: ['土'], 忌用神: ['火'] });
});

test('an element names those of its ten gods that the pattern names', () => {
  // Seen from wood, 正财 belongs to earth, so it drops out for fire although the pattern names it.
  expect(patternTenGods(profile(), '火', ['伤官', '正财'])).toEqual(['伤官']);
  expect(patternTenGods(profile(), '火', undefined)).toEqual([]);
  expect(patternTenGods(undefined, '火', ['伤官'])).toEqual([]);
});
