// Matches that Mei has made: one of each relation, and records from before the server wrote them as it does now. They are
// written in the language of whoever first looks.
import type { BasicCompatibilitySignals } from '../../src/matching/types';
import type { Call } from '../lib/call';
import type { Store } from '../lib/store';
import { addAsset } from '../assets';
import { addMatch, buildMatch, type MatchWish } from './match';
import type { Profile } from './people';

const HOUR_MS = 60 * 60_000;

const unwritten = (store: Store) => store.table<{ profiles: readonly Profile[] }>('unwrittenMatches');
export const seedMatches = (store: Store, userId: string, profiles: readonly Profile[]) =>
  void unwritten(store).set(userId, { profiles });

export function writeMatches(c: Call, userId: string): void {
  const { store } = c.var;
  const [mei, jun, grandmother, olivia, xiaolong] = unwritten(store).get(userId)?.profiles ?? [];
  unwritten(store).delete(userId);
  if (!mei || !jun || !grandmother || !olivia || !xiaolong) return;
  const locale = c.req.header('x-locale') ?? 'en';
  let hours = 200;
  const nextTime = () => new Date(Date.now() - hours-- * HOUR_MS).toISOString();
  const match = (relationType: MatchWish['relationType'], ...people: MatchWish['people']) =>
    buildMatch({ relationType, people, locale });
  const add = (data: ReturnType<typeof match>) => addMatch(store, mei.userId, data, nextTime());
  const addOld = (data: object) =>
    addAsset(store, mei.userId, { type: 'RELATION_MATCH', data: { ...data }, createdAt: nextTime() });

  const old = match('colleague', { profile: mei }, { profile: xiaolong });
  const withSignals = (basicCompatibilitySignals: BasicCompatibilitySignals) => ({
    ...old,
    basicCompatibilitySignals,
  });
  // It can't be shown.
  addOld({ ...old, participants: [] });
  addOld(withSignals({}));
  addOld(withSignals(UNUSUAL));
  addOld({
    ...old,
    participants: old.participants.map(
      ({ profileId, profileName, role, roleLabel, zodiac, birthday, bazi }) => {
        return { profileId, profileName, role, roleLabel, zodiac, birthday, bazi };
      },
    ),
  });
  addOld({
    ...old,
    analysisMode: undefined,
    participants: old.participants.map((participant) => ({ ...participant, zodiac: undefined })),
  });

  add(match('colleague', { profile: mei }, { profile: olivia }));
  add(
    match('leader_subordinate', { profile: olivia, role: 'leader' }, { profile: mei, role: 'subordinate' }),
  );
  add(match('business_partner', { profile: mei }, { profile: jun }, { profile: xiaolong }));
  add(match('family', { profile: grandmother, role: 'mother' }, { profile: mei, role: 'daughter' }));
  add(match('friend', { profile: mei }, { profile: olivia }, { profile: xiaolong }));
  add(match('lover', { profile: mei }, { profile: jun }));
}

/** Relations without a text of the app's, a spirit without a name, and a list that the app doesn't draw. */
const UNUSUAL: BasicCompatibilitySignals = {
  基础信息: { 生肖: { 关系: '相望', 知识: ['远远相望。'] } },
  四柱关系: {
    年柱: { 天干: { 关系: '相生' }, 地支: { 关系: '时辰未提供', 知识: ['没有时辰。'] } },
    月柱: [{ 关系: '相生' }],
  },
  神煞关系: [{ 知识: ['无名之星。'] }, {}],
};
