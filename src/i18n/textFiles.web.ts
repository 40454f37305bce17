import type { LanguageEnum } from './languages';
import type { LanguageFiles } from './resources';
import { files as en } from './texts/en';

// English stands in for what another language lacks.
export const textFiles: Partial<Record<LanguageEnum, LanguageFiles>> = { en };

// Most people read one language: a browser fetches the others when they are chosen.
const others = {
  zh_cn: () => import('./texts/zh_cn'),
  zh_tw: () => import('./texts/zh_tw'),
  ja: () => import('./texts/ja'),
  ko: () => import('./texts/ko'),
  vi: () => import('./texts/vi'),
};

export async function fetchTextFiles(language: LanguageEnum): Promise<void> {
  if (language !== 'en') textFiles[language] ??= (await others[language]()).files;
}
