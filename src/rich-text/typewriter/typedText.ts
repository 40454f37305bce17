import { isValidElement, type ReactElement } from 'react';
import { recordOf, textOf, type JsonRecord } from '@/core/util/json';
import i18n from '@/i18n/i18n';
import { plainTextOf, splitMarkup } from './transMarkup';

/** A translation with the elements that draw its spans, by the names of their tags. */
export interface RichMarkup {
  markup: string;
  components: Record<string, ReactElement>;
}

export interface TypedText {
  /** Nothing when there is no text to type. */
  plainText?: string;
  rich?: RichMarkup;
}

/** What there is to type in a text or in a `<Trans>`. `lng` is the engine's code of a language, else the app's. */
export function resolveTextInput(value: unknown, lng?: string): TypedText {
  if (typeof value === 'string') return { plainText: value };
  if (!isValidElement(value)) return {};
  const props = recordOf(value.props);
  const children = textIn(props.children);
  if (typeof props.i18nKey !== 'string') return { plainText: children };

  const defaultValue = typeof props.defaults === 'string' ? props.defaults : children;
  const options = { lng, ...withoutTags(recordOf(props.values)), ...recordOf(props.tOptions) };
  const markup = String(
    i18n.t(props.i18nKey, defaultValue === undefined ? options : { ...options, defaultValue }),
  );
  const components = elementsIn(props.components);
  const hasSpans = splitMarkup(markup).some(
    ({ kind, name = '' }) => kind === 'break' || (kind !== 'single' && /^\d+$/.test(name)),
  );
  return {
    plainText: plainTextOf(markup),
    rich: hasSpans && Object.keys(components).length > 0 ? { markup, components } : undefined,
  };
}

/** Values are what people have written: in a name like ">_<" no tag may begin, so it gets the wide sign. */
const withoutTags = (values: JsonRecord): JsonRecord =>
  Object.fromEntries(
    Object.entries(values).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.replaceAll('<', '\uFF1C') : value,
    ]),
  );

function textIn(children: unknown): string | undefined {
  if (typeof children === 'string') return children;
  return Array.isArray(children) ? children.map(textOf).join('') || undefined : undefined;
}

/** A list names its elements by their places. */
const elementsIn = (components: unknown): Record<string, ReactElement> =>
  Object.fromEntries(
    Object.entries(components ?? {}).filter((entry): entry is [string, ReactElement] =>
      isValidElement(entry[1]),
    ),
  );
