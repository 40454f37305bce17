// The colours that guidance names, and those of its own signs.
import type { DailyColour, DimensionKey, ElementKey } from '../dailyDetailData';

/**
 * Also what elementColour falls back on for a key it does not know.
 */
export const GOLD = '#D7A052';

/**
 * DimensionRing cuts off the first character and puts the rest into the id of its gradient, so
 * these have to stay in the form of # and hex digits.
 */
export const DIMENSION_COLOURS: Record<DimensionKey, string> = {
  love: '#D9664B',
  wealth: '#D8A13B',
  career: '#5F8F6D',
  health: '#5E91A8',
  overall: '#6B440D',
};

const ELEMENT_COLOURS: Record<ElementKey, string> = {
  metal: '#D8A13B',
  water: '#6E98C2',
  wood: '#5F8F6D',
  fire: '#D9664B',
  earth: '#8A5D22',
};

/**
 * A missing key becomes an empty one and takes the same path as an unknown one.
 */
export const elementColour = (key = ''): string => find(ELEMENT_COLOURS, key) ?? GOLD;

const BY_KEY = {
  moon_white: '#FBF6E6',
  soft_gold: '#FFF0B4',
  ink: '#333333',
  mist_blue: '#8FB1CF',
  jade_green: '#47BB9D',
  young_leaf: '#98CF9F',
  coral: '#F99275',
  wisteria: '#E3A5E5',
  wheat_gold: '#E8D28E',
  terracotta: '#BE6E58',
};

/**
 * Matched exactly, as a whole name; several names may share one colour.
 */
const BY_NAME = {
  墨色: BY_KEY.ink,
  墨: BY_KEY.ink,
  黑色: BY_KEY.ink,
  雾蓝: BY_KEY.mist_blue,
  雾霾蓝: BY_KEY.mist_blue,
  月白: BY_KEY.moon_white,
  柔金: BY_KEY.soft_gold,
  金色: '#D8A13B',
  青碧: BY_KEY.jade_green,
  青绿: BY_KEY.jade_green,
  嫩叶: BY_KEY.young_leaf,
  珊瑚: BY_KEY.coral,
  紫藤: BY_KEY.wisteria,
  麦金: BY_KEY.wheat_gold,
  赤陶: BY_KEY.terracotta,
};

/** The back end may give a colour itself, its key or only its name; at the least the element that it stands for. */
export const swatchColour = ({ hex, key = '', name = '', elementKey = '' }: DailyColour): string =>
  writtenColour(hex) ??
  find(BY_KEY, key) ??
  find(BY_NAME, name) ??
  find(ELEMENT_COLOURS, elementKey) ??
  ELEMENT_COLOURS.metal;

/**
 * Undefined lets swatchColour go on to the next table. Three or six hex digits pass with or
 * without the #, so " abc " becomes "#abc", while "coral" is no hex value and falls through.
 */
function writtenColour(hex: unknown): string | undefined {
  const text = typeof hex === 'string' ? hex.trim() : '';
  if (/^#?([\da-f]{3}|[\da-f]{6})$/i.test(text)) return text.startsWith('#') ? text : `#${text}`;
  return /^rgba?\(/.test(text) ? text : undefined;
}

/**
 * Looks at own properties only: a plain index with "constructor" would return a function inherited
 * from Object.prototype.
 */
const find = (table: Readonly<Record<string, string>>, key: string): string | undefined =>
  Object.hasOwn(table, key) ? table[key] : undefined;
