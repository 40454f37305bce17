import type { LanguageEnum } from './languages';
import type { LanguageFiles } from './resources';
import { files as en } from './texts/en';
import { files as ja } from './texts/ja';
import { files as ko } from './texts/ko';
import { files as vi } from './texts/vi';
import { files as zh_cn } from './texts/zh_cn';
import { files as zh_tw } from './texts/zh_tw';

/** The languages whose texts are at hand. Phones carry them all, so that one can be chosen without network. */
export const textFiles: Partial<Record<LanguageEnum, LanguageFiles>> = { en, zh_cn, zh_tw, ja, ko, vi };

/** Must have ended before a language is used. */
export const fetchTextFiles = async (_language: LanguageEnum): Promise<void> => {};
