import { readdirSync } from 'node:fs';
import path from 'node:path';
import Images, { ZODIAC_ICONS } from './Images';

const FOLDER = path.resolve('assets/images');

/** The test bundler answers `require` of a picture with its path instead of a number. */
const fileOf = (picture: unknown) =>
  path.relative(FOLDER, path.resolve(__dirname, (picture as { testUri: string }).testUri));

const isGroup = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !('testUri' in value);

const filesIn = (group: object): string[] =>
  Object.values(group).flatMap((value) => (isGroup(value) ? filesIn(value) : [fileOf(value)]));

test('every key has its file, and no file lies there without a key', () => {
  const onDisk = readdirSync(FOLDER, { recursive: true, encoding: 'utf8' }).filter(
    // The bundler finds a sharper copy by itself.
    (file) => path.extname(file) && !file.includes('@3x'),
  );
  expect([...new Set(filesIn(Images))].sort()).toEqual(onDisk.sort());
});

test('each animal is found under its own pinyin', () => {
  for (const [pinyin, picture] of Object.entries(ZODIAC_ICONS)) {
    expect(fileOf(picture)).toBe(`chinese-zodiac/${pinyin.toLowerCase()}.png`);
  }
});
