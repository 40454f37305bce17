// A few people to try the app with. Groups of calls add here what these people own.
import { randomBytes } from 'node:crypto';
import { seedAssets } from './assets/seedAssets';
import { seedConversations } from './chat/seedConversations';
import { hashPassword } from './lib/passwords';
import type { Store } from './lib/store';
import { createUser } from './lib/users';
import { seedMatches } from './matches/seedMatches';
import { addProfile, newProfile } from './profiles';
import { finishReports, REPORT_TYPES, writeReports } from './reports/reports';

/** Their password is drawn each time, so that none stands in the code; the caller shows it. */
export async function seed(store: Store) {
  const password = randomBytes(6).toString('base64url');
  const mei = createUser(store, {
    phone: '+8613800000001',
    email: 'mei@example.com',
    password: await hashPassword(password),
  });
  const jun = createUser(store, { email: 'jun@example.com', invitedBy: mei.id });
  mei.invitedUserIds.push(jun.id);
  // Has neither phone number nor address, and signs in through Naver.
  const minjun = createUser(store, { providerIds: ['NAVER:naver-minjun'] });
  const meis = MEIS_PROFILES.map((profile) => addProfile(store, mei.id, newProfile.parse(profile)));
  seedConversations(store, mei.id);
  seedReports(store, meis);
  seedAssets(
    store,
    mei.id,
    meis.map(({ nickname }) => nickname),
  );
  addProfile(store, jun.id, newProfile.parse(JUN));
  seedConversations(store, jun.id);
  seedMatches(store, mei.id, meis);
  return { password, mei, jun, minjun };
}

/** Her own are all there. One of 小龙's went wrong, and the others have none yet. */
function seedReports(store: Store, profiles: readonly { id: string; userId: string; nickname: string }[]) {
  const [mei] = profiles;
  const xiaolong = profiles.find(({ nickname }) => nickname === '小龙');
  for (const [profile, types, status] of [
    [mei, REPORT_TYPES, 'SUCCESS'],
    [xiaolong, ['PERSONALITY'], 'FAILED'],
  ] as const) {
    if (!profile) continue;
    writeReports(store, { userId: profile.userId, profileId: profile.id, locale: '' }, types);
    finishReports(store, profile.id, status);
  }
}

const JUN = {
  nickname: 'Jun',
  gender: 1,
  solarTime: { year: 1994, month: 2, day: 4, hour: 9, minute: 20, second: 0 },
  location: 'Singapore',
};

/** The first one becomes her own. Minjun has none. */
const MEIS_PROFILES = [
  {
    nickname: 'Mei',
    gender: 0,
    solarTime: { year: 1990, month: 5, day: 17, hour: 8, minute: 45, second: 0 },
    location: '中国杭州',
  },
  JUN,
  // Her mother doesn't remember the hour.
  { nickname: '外婆', gender: 0, solarTime: { year: 1938, month: 11, day: 2 }, location: '绍兴' },
  {
    nickname: 'Olivia Hartley-Bennington',
    gender: 0,
    solarTime: { year: 2001, month: 1, day: 9, hour: 23, minute: 30, second: 0 },
    location: 'Melbourne, Australia',
    sect: 2,
    autoSouth: true,
  },
  // In the first summer in which China put its clocks forward.
  {
    nickname: '小龙',
    gender: 1,
    solarTime: { year: 1986, month: 7, day: 20, hour: 0, minute: 10, second: 0 },
    location: '中国成都',
  },
];
