import { buildAppImageCacheKey, getStableImageCacheKeyPart, withCacheKey } from './imageCacheKey';

test('a cache key joins what is there, safely', () => {
  expect(buildAppImageCacheKey('user', 42, undefined, 'avatar', '', null)).toBe('user:42:avatar');
  expect(buildAppImageCacheKey('public', ' x y ', '2025-03-01T08:30:00.000Z')).toBe(
    'public:x%20y:2025-03-01T08%3A30%3A00.000Z',
  );
  expect(buildAppImageCacheKey('public', ' ')).toBe('public:');
  // A name that somebody has cut in the middle of an emoji.
  expect(buildAppImageCacheKey('public', 'Mei\uD83D')).toBe('public:Mei%EF%BF%BD');
});

test.each([
  ['https://files.example/a.png?signature=1#top', 'https://files.example/a.png'],
  ['?only=query', '?only=query'],
  [undefined, ''],
])('the stable part of %s', (address, part) => {
  expect(getStableImageCacheKeyPart(address)).toBe(part);
});

test('remote pictures carry the key, local ones stay as they are', () => {
  const keyed = { uri: 'https://a/b.png', cacheKey: 'k' };
  expect(withCacheKey('https://a/b.png', 'k')).toEqual(keyed);
  expect(withCacheKey({ uri: 'https://a/b.png', cacheKey: 'old' }, 'k')).toEqual(keyed);
  expect(withCacheKey(['https://a/b.png'], 'k')).toEqual([keyed]);
  for (const source of [7, '', null, undefined]) expect(withCacheKey(source, 'k')).toBe(source);
  expect(withCacheKey('https://a/b.png', undefined)).toBe('https://a/b.png');
});
