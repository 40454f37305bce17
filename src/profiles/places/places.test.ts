import { startTestServer, type Answer } from '@/testing/testServer';
import { withConfiguration } from '@/testing/withConfiguration';
import { floatingPlace } from './floatingPlace';
import type { PlaceSuggestion } from './GooglePlacesAutocompleteService';
import { PlaceSearch } from './PlaceSearch';
import { suggestionText } from './suggestionText';

const place = (name: string): PlaceSuggestion => ({
  placeId: name,
  fullText: `${name}, Norway`,
  primaryText: name,
  secondaryText: 'Norway',
});

describe('the places service', () => {
  let server: Awaited<ReturnType<typeof startTestServer>>;
  let answer: Answer;
  beforeAll(async () => {
    server = await startTestServer(() => answer);
  });
  afterAll(() => server.close());

  const load = (key: string) =>
    withConfiguration(
      { APP_ENV: 'test', GOOGLE_PLACES_API_KEY: key, GOOGLE_PLACES_API_URL: `${server.url}/places` },
      () =>
        jest.requireActual<typeof import('./GooglePlacesAutocompleteService')>(
          './GooglePlacesAutocompleteService',
        ),
    );

  test('is asked for cities in the language of the app', async () => {
    const { fetchGooglePlacesAutocompleteSuggestions: fetch } = load(' key ');
    answer = {
      body: {
        suggestions: [
          {
            placePrediction: {
              ...{ placeId: '1', text: { text: '挪威卑尔根', matches: [{ endOffset: 2 }] } },
              structuredFormat: { mainText: { text: '卑尔根' }, secondaryText: { text: '挪威' } },
            },
          },
          { placePrediction: { placeId: '2', text: { text: 'Bergen' } } },
          null,
          { placePrediction: { placeId: '3', text: { text: 'Bergamo' } } },
        ],
      },
    };
    expect(await fetch(' ber ', { limit: 2, regionCode: 'NO', languageCode: 'zh_Hans' })).toEqual([
      { placeId: '1', fullText: '挪威卑尔根', primaryText: '卑尔根', secondaryText: '挪威' },
      { placeId: '2', fullText: 'Bergen', primaryText: '', secondaryText: '' },
    ]);
    const [request] = server.received;
    expect(request).toMatchObject({ method: 'POST', path: '/places:autocomplete', token: undefined });
    expect(request?.headers['x-goog-api-key']).toBe('key');
    expect(JSON.parse(request?.text ?? '')).toEqual({
      input: 'ber',
      languageCode: 'zh-CN',
      includedPrimaryTypes: ['(cities)'],
      regionCode: 'NO',
    });

    answer = { status: 403 };
    await expect(fetch('ber')).rejects.toThrow('403');
  });

  test('is left alone without a key, and for a single letter', async () => {
    server.received.length = 0;
    const { isGooglePlacesAutocompleteAvailable, ...withoutKey } = load('  ');
    expect(isGooglePlacesAutocompleteAvailable()).toBe(false);
    expect(await withoutKey.fetchGooglePlacesAutocompleteSuggestions('bergen')).toEqual([]);
    expect(await load('key').fetchGooglePlacesAutocompleteSuggestions(' b ')).toEqual([]);
    expect(server.received).toEqual([]);
  });
});

describe('searching while somebody types', () => {
  const asked: { text: string; answer: (names: string[] | Error) => Promise<void> }[] = [];
  let shown: string[];
  let search: PlaceSearch;
  let callOff: () => void;

  beforeEach(() => {
    jest.useFakeTimers();
    asked.length = 0;
    shown = [];
    callOff = () => {};
    search = new PlaceSearch(
      (text) =>
        new Promise((resolve, reject) => {
          const answer = async (names: string[] | Error) => {
            if (names instanceof Error) reject(names);
            else resolve(names.map(place));
            await jest.advanceTimersByTimeAsync(0);
          };
          asked.push({ text, answer });
        }),
      (suggestions) => (shown = suggestions.map(({ placeId }) => placeId)),
    );
  });
  afterEach(() => jest.useRealTimers());

  const type = (text: string, ms = 250, languageCode = 'en') => {
    callOff();
    callOff = search.search({ text, limit: 5, languageCode }, 250);
    jest.advanceTimersByTime(ms);
  };
  const texts = () => asked.map(({ text }) => text);

  test('asks after a pause, and shows only the answer to the newest text', async () => {
    type('be', 249);
    type('ber');
    type('berg');
    expect(texts()).toEqual(['ber', 'berg']);
    await asked[1]?.answer(['Bergen']);
    await asked[0]?.answer(['Bern']);
    expect(shown).toEqual(['Bergen']);

    type('bergz');
    await asked[2]?.answer([]);
    type('bergzz');
    await asked[3]?.answer(new Error('offline'));
    expect(shown).toEqual(['Bergen']);
    search.clear();
    expect(shown).toEqual([]);
  });

  test('never asks twice for the same', async () => {
    type('new york');
    type('New  York ');
    expect(texts()).toEqual(['new york']);
    await asked[0]?.answer(['New York']);
    expect(shown).toEqual(['New York']);

    type('new yor');
    type('NEW YORK');
    expect(shown).toEqual(['New York']);
    await asked[1]?.answer(['York']);
    expect(shown).toEqual(['New York']);
    type('new york', 250, 'ja');
    expect(texts()).toEqual(['new york', 'new yor', 'new york']);
  });

  test('a search that was called off in the pause can start again', () => {
    type('bergen', 100);
    callOff();
    type('bergen');
    expect(texts()).toEqual(['bergen']);
  });

  test('remembers twenty answers', async () => {
    for (let number = 0; number <= 20; number++) {
      type(`city ${number}`);
      await asked[number]?.answer([`${number}`]);
    }
    type('city 1');
    expect(shown).toEqual(['1']);
    type('city 0');
    expect(texts()).toHaveLength(22);
  });
});

test('a chosen place is written as its language does', () => {
  const bergen = { placeId: '', fullText: 'all of it', primaryText: ' Bergen ', secondaryText: ' Norway ' };
  expect(suggestionText(bergen, 'vi')).toBe('Bergen, Norway');
  expect(suggestionText(bergen, 'ko')).toBe('NorwayBergen');
  expect(suggestionText({ ...bergen, secondaryText: '' }, 'en')).toBe('Bergen');
  expect(suggestionText({ ...bergen, primaryText: ' ' }, 'ja')).toBe('all of it');
});

test('a floating list keeps to the side of its field that has room', () => {
  const window = { width: 390, height: 844 };
  const placeOf = (y: number, keyboardHeight = 0, sides = {}) =>
    floatingPlace({ x: 20, y, width: 350, height: 48, keyboardHeight, ...sides }, window);

  expect(placeOf(100)).toEqual({
    left: 20,
    width: 350,
    top: 152,
    height: 210,
    side: 'below',
    maxRowsHeight: 164,
  });
  expect(placeOf(400, 300)).toMatchObject({ side: 'above', top: 186, height: 210 });
  // Neither side has enough: the list stays large enough to be used.
  expect(placeOf(40, 700)).toMatchObject({ side: 'below', height: 96, maxRowsHeight: 50 });
  expect(placeOf(100, 0, { x: 0, width: 390 })).toMatchObject({ left: 16, width: 358 });
});
