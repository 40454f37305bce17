// The people whose birth data a user keeps, with their charts.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { readBirthText } from './birthText';
import { basicInfoOf } from './chart/basicInfo';
import { readChart, type Chart } from './chart/chart';
import { sayIn, type Say } from './chart/words';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { describeCity } from './lib/cities';
import { ids, search, searchQuery } from './lib/search';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';

const solarTime = z
  .object({
    // Lists are sorted by these members in turn.
    year: z.int().min(1).max(2998),
    month: z.int().min(1).max(12),
    day: z.int().min(1).max(31),
    hour: z.int().min(0).max(23).optional(),
    minute: z.int().min(0).max(59).optional(),
    second: z.int().min(0).max(59).optional(),
  })
  .refine(({ year, month, day }) => day <= daysOf(year, month), 'There is no such day')
  .refine(({ hour, minute }) => (hour === undefined) === (minute === undefined), 'Half a time of day');

const elements = z
  .array(z.enum(['木', '火', '土', '金', '水']))
  .nullable()
  .optional();
const overrides = z.object({ favorableElements: elements, unfavorableElements: elements });

const profileChanges = z
  .object({
    nickname: z.string(),
    gender: z.literal([0, 1]),
    solarTime,
    location: z.string(),
    sect: z.literal([1, 2]),
    forceStandardTime: z.boolean(),
    autoSouth: z.boolean(),
    useTrueSolarTerm: z.boolean(),
    overrides,
  })
  .partial();
export const newProfile = profileChanges.required({ gender: true, solarTime: true }).transform((given) => ({
  nickname: '',
  location: '',
  sect: 1,
  forceStandardTime: false,
  autoSouth: false,
  useTrueSolarTerm: true,
  ...given,
}));

type BirthData = z.output<typeof newProfile>;
interface Profile extends BirthData, ReturnType<typeof chartFields> {
  id: string;
  userId: string;
  isDefault: boolean;
  createdAt: string;
  updatedAt: string;
}

const table = (store: Store) => store.table<Profile>('profiles');
export const profilesOf = (store: Store, userId: string) =>
  [...table(store).values()].filter((profile) => profile.userId === userId);

export const profiles = new Hono<Env>()
  .post('/rest/profiles', async (c) => {
    const { user } = await signedIn(c);
    const data = await readBody(c, newProfile);
    const say = sayIn(c.req.header('x-locale'));
    const nickname = data.nickname.trim() || say('朋友', 'Friend', 'ゲスト', '친구', 'Bạn');
    return ok(c, addProfile(c.var.store, user.id, { ...data, nickname }));
  })
  .post('/rest/profiles/search', async (c) => {
    const { user } = await signedIn(c);
    return ok(c, search(profilesOf(c.var.store, user.id), await readBody(c, searchQuery)));
  })
  .post('/rest/profiles/delete', async (c) => {
    const { user } = await signedIn(c);
    const { id: wanted } = await readBody(c, z.object({ id: ids }));
    for (const profile of profilesOf(c.var.store, user.id)) {
      if (wanted.includes(profile.id)) table(c.var.store).delete(profile.id);
    }
    const left = profilesOf(c.var.store, user.id);
    if (left[0] && !left.some(({ isDefault }) => isDefault)) left[0].isDefault = true;
    // Also when some were gone before: the app repeats a call whose answer was lost.
    return ok(c);
  })
  .post('/rest/profiles/set-default', async (c) => {
    const { profileId } = await readBody(c, z.object({ profileId: z.string() }));
    const chosen = await ownProfile(c, profileId);
    for (const profile of profilesOf(c.var.store, chosen.userId)) profile.isDefault = profile === chosen;
    return ok(c);
  })
  .post('/rest/profiles/extract-birth-params', async (c) => {
    await signedIn(c);
    const { userInput } = await readBody(c, z.object({ userInput: z.string().max(2000) }));
    return ok(c, readBirthText(userInput));
  })
  .get('/rest/profiles/:id', async (c) => {
    const profile = await ownProfile(c, c.req.param('id'));
    const say = sayIn(c.req.header('x-locale'));
    const chart = readChart(profile);
    const promptForOthers = describeChart(profile, chart, say);
    return ok(c, { ...profile, promptForOthers, basicInfo: basicInfoOf(chart, say) });
  })
  .patch('/rest/profiles/:id', async (c) => {
    const profile = await ownProfile(c, c.req.param('id'));
    Object.assign(profile, await readBody(c, profileChanges), { updatedAt: new Date().toISOString() });
    Object.assign(profile, chartFields(profile));
    return ok(c, profile);
  });

export function addProfile(store: Store, userId: string, data: BirthData): Profile {
  const own = profilesOf(store, userId);
  // No two are equally new, or the order of the list would be left to chance.
  const newest = Math.max(0, ...own.map(({ createdAt }) => Date.parse(createdAt)));
  const now = new Date(Math.max(Date.now(), newest + 1)).toISOString();
  const profile: Profile = {
    id: randomUUID(),
    userId,
    ...data,
    ...chartFields(data),
    isDefault: own.length === 0,
    createdAt: now,
    updatedAt: now,
  };
  table(store).set(profile.id, profile);
  return profile;
}

/** What a list shows of the chart. */
function chartFields(data: BirthData) {
  const { bazi, zodiac, trueSolarTime, isDst, utcOffset, city } = readChart(data);
  const { mainText = '', secondaryText = '' } = city ? describeCity(city, 'en') : {};
  return {
    bazi,
    zodiac,
    trueSolarTime,
    isDst,
    utcOffset,
    country: secondaryText || mainText,
    latitude: city?.latitude,
    longitude: city?.longitude,
    timezone: city?.timezone,
  };
}

export async function ownProfile(c: Call, id: string): Promise<Profile> {
  const { user } = await signedIn(c);
  const profile = table(c.var.store).get(id);
  return profile?.userId === user.id ? profile : refuse(404, 'No such profile');
}

function describeChart({ gender, trueSolarTime: time }: Profile, { pillars }: Chart, say: Say): string {
  const date = `${time.year}-${time.month}-${time.day}`;
  const clock = time.hour === undefined ? '' : ` ${time.hour}:${String(time.minute).padStart(2, '0')}`;
  const names = pillars.map(({ pillar }) => pillar.getName()).join(' ');
  return say(
    `请解读这个八字。性别：${gender === 1 ? '男' : '女'}；真太阳时：${date}${clock}；四柱：${names}。`,
    `Please read this BaZi chart. ${gender === 1 ? 'Male' : 'Female'}, born ${date}${clock} in true solar time; pillars: ${names}.`,
    `この四柱推命の命式を読み解いてください。性別：${gender === 1 ? '男性' : '女性'}、真太陽時：${date}${clock}、四柱：${names}。`,
    `이 사주를 풀이해 주세요. 성별: ${gender === 1 ? '남성' : '여성'}, 진태양시: ${date}${clock}, 사주: ${names}.`,
    `Hãy luận giải lá số Bát Tự này. Giới tính: ${gender === 1 ? 'nam' : 'nữ'}; giờ mặt trời thực: ${date}${clock}; Tứ Trụ: ${names}.`,
  );
}

export function daysOf(year: number, month: number): number {
  const end = new Date(0);
  end.setUTCFullYear(year, month, 0);
  return end.getUTCDate();
}
