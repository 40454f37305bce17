import { SolarTime } from 'tyme4ts';
import { SolarTerm } from '../src/bazi/rules';
import { getChildLimit } from '../src/bazi/utils';
import { readBirthText } from './birthText';
import { basicInfoOf } from './chart/basicInfo';
import { readChart } from './chart/chart';
import { sayIn } from './chart/words';
import { testClient } from './lib/testClient';

const noon = { year: 1990, month: 3, day: 5, hour: 12, minute: 0, second: 0 };

async function signedInClient() {
  const { app, post, signInByCode } = testClient();
  const { accessToken } = await signInByCode('a@example.com');
  const call = async (method: string, path: string, body?: object, token = accessToken) => {
    const headers = { authorization: `Bearer ${token}` };
    const answer = await app.request(`/rest/profiles${path}`, {
      method,
      headers,
      body: JSON.stringify(body),
    });
    return answer.json();
  };
  const create = async (fields: object) =>
    (await call('POST', '', { gender: 1, solarTime: noon, ...fields })).data;
  const names = async (query: object): Promise<string> => {
    const { results } = (await call('POST', '/search', query)).data;
    return results.map(({ nickname }: { nickname: string }) => nickname).join('');
  };
  return { call, create, names, post, signInByCode };
}

it('keeps the profiles of each user in the order asked for, at most one of them the default', async () => {
  const { call, create, names, signInByCode } = await signedInClient();
  const a = await create({ nickname: 'a' });
  const b = await create({ nickname: 'b', solarTime: { day: 4, month: 3, year: 1990 } });
  const c = await create({ nickname: 'c', solarTime: { ...noon, hour: 3 } });
  const by = (field: string, order: number) => ({
    sort: [
      { field: 'isDefault', order: -1 },
      { field, order },
    ],
  });
  expect(await names(by('createdAt', -1))).toBe('acb');
  await call('POST', '/set-default', { profileId: b.id });
  expect(await names(by('solarTime', -1))).toBe('bac');
  expect(await names({ filter: { isDefault: true } })).toBe('b');

  const stranger = (await signInByCode('b@example.com')).accessToken;
  for (const [method, path, body] of [
    ['GET', `/${a.id}`],
    ['PATCH', `/${a.id}`, { nickname: 'x' }],
    ['POST', '/set-default', { profileId: a.id }],
  ] as const) {
    expect(await call(method, path, body, stranger)).toMatchObject({ code: 404 });
  }
  await call('POST', '/delete', { id: a.id }, stranger);
  expect(await names({})).toBe('abc');

  for (const id of [b.id, { $in: [b.id, c.id] }]) {
    expect(await call('POST', '/delete', { id })).toMatchObject({ code: 1, data: { result: true } });
  }
  expect(await names({})).toBe('a');
  expect(await call('GET', `/${b.id}`)).toMatchObject({ code: 404 });
});

it('finds a name for whoever came without one', async () => {
  const { create } = await signedInClient();
  const [unnamed, blank, named] = [
    await create({}),
    await create({ nickname: ' ' }),
    await create({ nickname: 'a' }),
  ];
  expect([unnamed.nickname, blank.nickname, named.nickname]).toEqual(['Friend', 'Friend', 'a']);
});

it('gives the app what it needs to start luck from the very pillars of the chart', async () => {
  const { create } = await signedInClient();
  // The full hours on either side of 立春 2000, which began at 12:40 UTC.
  const hours = {
    'New York': [7, 8],
    London: [12, 13],
    Beijing: [20, 21],
    Tokyo: [21, 22],
    Atlantis: [20, 21],
  };
  for (const [location, [before, after]] of Object.entries(hours)) {
    for (const [hour, year] of [[before, '己卯'] as const, [after, '庚辰'] as const]) {
      const solarTime = { ...noon, year: 2000, month: 2, day: 4, hour };
      const { bazi, trueSolarTime, ...place } = await create({ solarTime, location });
      expect(bazi.slice(0, 2)).toBe(year);
      const { useTrueSolarTerm, longitude, utcOffset } = place;
      const { birth } = getChildLimit(trueSolarTime, 1, { useTrueSolarTerm, longitude, utcOffset });
      expect(birth.getName()).toBe(bazi);
    }
  }
});

it('computes the chart again when the birth changes, and keeps what is not mentioned', async () => {
  const { call, create } = await signedInClient();
  const { id, bazi } = await create({ nickname: 'a', location: '中国北京', sect: 2 });
  const overrides = { favorableElements: ['木'], unfavorableElements: null };
  await call('PATCH', `/${id}`, { solarTime: { year: 1991, month: 3, day: 5 } });
  await call('PATCH', `/${id}`, { overrides });
  const { data } = await call('GET', `/${id}?profileId=${id}`);
  expect(data).toMatchObject({ nickname: 'a', sect: 2, location: '中国北京', zodiac: '羊', overrides });
  expect(data.bazi).toHaveLength(6);
  expect(data.bazi).not.toBe(bazi.slice(0, 6));
  expect(data.basicInfo.八字).toBe(data.bazi);
  expect(data.basicInfo.刑冲合会).not.toHaveProperty('时');
  for (const solarTime of [
    { ...noon, month: 2, day: 30 },
    { year: 1990, month: 1, day: 1, hour: 3 },
  ]) {
    expect(await call('PATCH', `/${id}`, { solarTime })).toMatchObject({ code: 400 });
  }
});

describe('a chart', () => {
  const chartOf = (solarTime: object, fields: object = {}) =>
    readChart({ gender: 1, solarTime: { ...noon, ...solarTime }, ...fields });

  it('follows the sun at the birth place', () => {
    const clock = (solarTime: object, fields: object) => {
      const { trueSolarTime: t, isDst } = chartOf(solarTime, fields);
      return `${t.hour}:${t.minute} ${isDst}`;
    };
    const summer1988 = { year: 1988, month: 7, day: 1 };
    // Beijing lies 3.6 degrees west of its zone's meridian; the sun is 4 minutes late on 1 July, 12 on 5 March.
    expect(clock(summer1988, { location: '北京' })).toBe('10:41 true');
    expect(clock(summer1988, { location: '北京', forceStandardTime: true })).toBe('11:41 true');
    expect(clock({}, { location: 'Beijing, China' })).toBe('11:33 false');
    // Korea moved its standard time for good in 1961, which is no daylight saving.
    expect(clock({ year: 1961, month: 10, day: 1 }, { location: '서울' })).toBe('11:38 false');
    // Nobody knows where this is, or wants the pillars that were looked up to change.
    expect(clock(summer1988, { location: 'Atlantis' })).toBe('12:0 false');
    expect(clock(summer1988, { location: '北京', useTrueSolarTerm: false })).toBe('12:0 true');
  });

  it('changes its year with the very minute of the solar term, anywhere', () => {
    const term = new SolarTerm(2000, 1).timestamp;
    const inNewYork = (timestamp: number) => {
      const date = new Date(timestamp - 5 * 3_600_000);
      const solarTime = {
        ...{ year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() },
        ...{ hour: date.getUTCHours(), minute: date.getUTCMinutes(), second: date.getUTCSeconds() },
      };
      return chartOf(solarTime, { location: 'New York' }).bazi.slice(0, 4);
    };
    expect([inNewYork(term - 60_000), inNewYork(term + 60_000)]).toEqual(['己卯丁丑', '庚辰戊寅']);
  });

  it('agrees with the calendar library, and has every section filled for every day master', () => {
    for (let day = 1; day <= 10; day++) {
      for (const locale of ['en', 'zh']) {
        const chart = chartOf({ day });
        const library = SolarTime.fromYmdHms(1990, 3, day, 12, 0, 0).getLunarHour().getEightChar();
        expect(chart.bazi).toBe(library.toString().replaceAll(' ', ''));
        const info = basicInfoOf(chart, sayIn(locale));
        expect(JSON.stringify(info)).not.toMatch(/undefined|null|NaN|""/);
        for (const shares of [
          info.五行情况分析['五行能量分布-百分比'],
          info.十神情况分析['十神能量分布-百分比'],
        ]) {
          expect(Object.values(shares).reduce((a, b) => a + b)).toBeCloseTo(100);
        }
      }
    }
  });
});

it('weighs the stems of a chart, the month twice, and draws its advice from that', () => {
  // 庚午 壬午 辛亥 甲午
  const solarTime = { year: 1990, month: 6, day: 15, hour: 12, minute: 0, second: 0 };
  const chart = readChart({ gender: 1, solarTime });
  expect(chart.bazi).toBe('庚午壬午辛亥甲午');
  const info = basicInfoOf(chart, sayIn('en'));
  expect(info.五行情况分析['五行能量分布-百分比']).toEqual({
    金: 22.2,
    木: 14.5,
    水: 18.9,
    火: 31.1,
    土: 13.3,
  });
  expect(info.阴阳情况分析.阴阳能量分布).toEqual({ 阳: 40, 阴: 50 });
  expect([info.日主强弱.日主强弱, info.格局信息.格局]).toEqual(['较弱', '七杀格']);
  // Weak metal wants metal and earth; a summer birth also wants water.
  expect(info.喜用神分析.综合推荐).toEqual({ 喜用五行: ['金', '土'], 忌用五行: ['木', '水', '火'] });
});

it('finds something to favour and something to avoid in every chart', () => {
  for (let day = 0; day < 400; day++) {
    const date = new Date(Date.UTC(1980, 0, 1 + day * 17));
    const solarTime = { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() };
    const chart = readChart({ gender: day % 2, solarTime: { ...solarTime, hour: day % 24, minute: 0 } });
    const { 喜用五行: good, 忌用五行: bad } = basicInfoOf(chart, sayIn('zh')).喜用神分析.综合推荐;
    expect([good.length > 0, bad.length > 0]).toEqual([true, true]);
  }
});

describe('birth data in free text', () => {
  const july = { year: 1998, month: 7, day: 31, hour: 14, minute: 10, gender: 0 };
  it.each([
    // The examples that the app shows in its languages.
    ['1998-07-31 14:10, LA, Female, Luna', { ...july, location: 'LA', nickname: 'Luna' }],
    ['1998年7月31日14:10，北京，女，小月', { ...july, location: '北京', nickname: '小月' }],
    ['1998年7月31日14:10、東京、女性、ゆい', { ...july, location: '東京', nickname: 'ゆい' }],
    ['1998년 7월 31일 오후 2:10, 서울, 여성, 지은', { ...july, location: '서울', nickname: '지은' }],
    ['31/07/1998 14:10, Hà Nội, Nữ, Linh', { ...july, location: 'Hà Nội', nickname: 'Linh' }],
    // And what people write instead.
    [
      'My name is Tom Hill, I was born on July 3rd, 1985 at 3pm in New York, male',
      {
        year: 1985,
        month: 7,
        day: 3,
        hour: 15,
        minute: 0,
        gender: 1,
        location: 'New York',
        nickname: 'Tom Hill',
      },
    ],
    ['1990年3月5日晚上12点', { year: 1990, month: 3, day: 5, hour: 0, minute: 0 }],
    ['Đà Nẵng, Việt Nam, 5/3/1990', { year: 1990, month: 3, day: 5, location: 'Đà Nẵng' }],
  ])('%s', (text, params) => {
    expect(readBirthText(text)).toEqual({ type: 'solar', params });
  });

  it('tells lunar dates, pillars and nothing apart', () => {
    expect(readBirthText('农历二零零一年闰四月廿三 下午两点半 男')).toEqual({
      type: 'lunar',
      params: { year: 2001, month: -4, day: 23, hour: 14, minute: 30, gender: 1 },
    });
    const pillars = { yearGanZhi: '戊寅', monthGanZhi: '己未', dayGanZhi: '丁丑' };
    expect(readBirthText('戊寅年 己未月 丁丑日')).toEqual({ type: 'sizhu', params: pillars });
    for (const text of ['2001年农历四月初八', '2001年四月初八']) {
      expect(readBirthText(text)).toEqual({ type: 'lunar', params: { year: 2001, month: 4, day: 8 } });
    }
    for (const text of ['hello', '1998-13-45', '1998年2月30日']) expect(readBirthText(text)).toBeNull();
  });
});

it('suggests places by any of their names, in the language of the app', async () => {
  const { post } = testClient();
  const find = async (input: string, languageCode: string) =>
    (await post('/places:autocomplete', { input, languageCode })).suggestions.map(
      ({ placePrediction }: { placePrediction: { text: { text: string } } }) => placePrediction.text.text,
    );
  expect(await find('bei', 'zh-CN')).toEqual(['中国北京']);
  expect(await find('ha noi', 'vi')).toEqual(['Hà Nội, Việt Nam']);
  expect(await find('中国北京', 'en')).toEqual(['Beijing, China']);
  expect(await find('Xian', 'ko')).toEqual(['중국시안']);
  const [singapore] = (await post('/places:autocomplete', { input: 'Singapore' })).suggestions;
  expect(singapore.placePrediction.structuredFormat).toEqual({ mainText: { text: 'Singapore' } });
});
