import { ZODIAC_ICONS } from './Images';
import { getZodiacIconSource } from './zodiacIcon';

test('an animal is known by its character and by its pinyin', () => {
  for (const animal of ['鼠', 'shu', ' Shu ']) expect(getZodiacIconSource(animal)).toBe(ZODIAC_ICONS.SHU);
  expect(getZodiacIconSource('猪')).toBe(ZODIAC_ICONS.ZHU);
  for (const stranger of ['cat', '', undefined]) expect(getZodiacIconSource(stranger)).toBeUndefined();
});
