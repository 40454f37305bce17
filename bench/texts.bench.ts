// What it costs to hand all texts of all languages to the text engine.
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { withDerivedTexts } from '@/i18n/derivedTexts';
import { LANGUAGE_OPTIONS, Namespace } from '@/i18n/languages';
import type { Measurement } from './measurement';

const texts = path.join(__dirname, '../src/i18n/locales');
const files = LANGUAGE_OPTIONS.flatMap(({ value: language }) =>
  Object.values(Namespace)
    .filter((namespace) => namespace !== Namespace.SHARED_BAZI)
    .map((namespace) => ({
      language,
      namespace,
      json: readFileSync(path.join(texts, language, `${namespace}.json`), 'utf8'),
    })),
);

export const measurements: Measurement[] = [
  {
    name: 'texts: registering all languages, against parsing them',
    run: () =>
      files.map(({ language, namespace, json }) => withDerivedTexts(language, namespace, JSON.parse(json))),
    yardstick: () => files.map(({ json }) => JSON.parse(json)),
    limit: 1.5,
  },
];
