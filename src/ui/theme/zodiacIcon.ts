import type { ImageRequireSource } from 'react-native';
import { getPinyinForShengXiao } from '@/bazi/Bazi';
import { textOf } from '@/core/util/json';
import { ZODIAC_ICONS } from './Images';

/** The picture of a zodiac animal, given by its character or by its pinyin. */
export function getZodiacIconSource(animal: string | null | undefined): ImageRequireSource | undefined {
  const icons: Readonly<Record<string, ImageRequireSource>> = ZODIAC_ICONS;
  return icons[
    textOf(getPinyinForShengXiao(animal) ?? animal)
      .trim()
      .toUpperCase()
  ];
}
