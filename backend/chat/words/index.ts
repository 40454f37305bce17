// What agents and skills say, by the app's names of its languages.
import type { LocalizedText } from '../../../src/chat/engine/types';
import { en } from './en';
import { ja } from './ja';
import { ko } from './ko';
import { vi } from './vi';
import { zh } from './zh';
import { zhTW } from './zhTW';

export type Words = typeof en;

const WORDS: Record<keyof LocalizedText, Words> = { en, zh, 'zh-TW': zhTW, ja, ko, vi };

/** English for a language that the app doesn't have. */
export const wordsIn = (locale = ''): Words =>
  Object.entries(WORDS).find(([language]) => language === locale)?.[1] ?? en;

export const inAllLanguages = (say: (words: Words) => string): LocalizedText =>
  Object.fromEntries(Object.entries(WORDS).map(([language, words]) => [language, say(words)]));
