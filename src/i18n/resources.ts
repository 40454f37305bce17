import { withDerivedTexts } from './derivedTexts';
import type { LanguageEnum, Namespace } from './languages';
import { defineLazily } from './lazyProperty';
import { textFiles } from './textFiles';

/** The texts of one namespace: a nested record, and here and there a list of texts. */
export interface TranslationResource {
  [key: string]: string | string[] | TranslationResource;
}

export type LanguageResources = Record<Namespace, TranslationResource>;

/** `shared_bazi` has no texts in any language. The bundler needs each path of the others spelled out. */
export type LanguageFiles = Record<Exclude<Namespace, 'shared_bazi'>, () => TranslationResource>;

/**
 * Every text of a language that is at hand. A namespace is unpacked only when the first text of it is asked for: most
 * people see a few screens.
 */
export function mergeTranslations(language: LanguageEnum): LanguageResources {
  const files = textFiles[language];
  if (!files) throw new Error(`There are no texts for the language ${language}`);
  const merged = { shared_bazi: {} } as LanguageResources;
  for (const [name, load] of Object.entries(files)) {
    const namespace = name as Namespace;
    defineLazily(merged, namespace, () => withDerivedTexts(language, namespace, load()));
  }
  return merged;
}
