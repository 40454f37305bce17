// Whether the findings about two people can be read.
import { isFilledText, isRecord } from '@/core/util/json';
import { listOf, optional, optionalText, optionalTexts, recordOf, recordOfAll, type Test } from './shapes';
import type {
  BasicCompatibilitySignals,
  CompatibilitySignal,
  PreferenceCounterpartyEffect,
  PreferenceRelation,
} from './types';

/**
 * Kept as a plain table so that preference relations can spread it and change one field. Details
 * are findings themselves, so the test recurses; the arrow function delays the lookup of
 * isCompatibilitySignal, which isn't defined yet when this table is built.
 */
const SIGNAL: Record<string, Test> = {
  情况: optional(isRecord),
  关系: optionalText,
  关系详情: optionalTexts,
  信号: optionalText,
  信号明细: optional(listOf((value) => isCompatibilitySignal(value))),
  知识: optionalTexts,
};
const hasSignalFields = recordOf(SIGNAL);
/**
 * The combined tests return a plain boolean; this wrapper adds the type for callers.
 */
const isCompatibilitySignal = (value: unknown): value is CompatibilitySignal => hasSignalFields(value);

const hasEffectFields = recordOf({
  五行: optionalText,
  对方强度: optionalText,
  结论: optionalText,
  依据: optionalTexts,
});
const hasCounterpartyFields = recordOf({
  补到喜用: optional(listOf(hasEffectFields)),
  带动忌神: optional(listOf(hasEffectFields)),
  判断: optionalText,
});
const isPreferenceCounterpartyEffect = (value: unknown): value is PreferenceCounterpartyEffect =>
  hasCounterpartyFields(value);
/**
 * 情况 has to come after the spread, so that its stricter test replaces the one that takes any
 * record.
 */
const hasPreferenceFields = recordOf({
  ...SIGNAL,
  情况: optional(
    recordOf({
      本命喜用: optionalTexts,
      本命忌神: optionalTexts,
      对方五行作用: optional(recordOfAll(isPreferenceCounterpartyEffect)),
    }),
  ),
});
const isPreferenceRelation = (value: unknown): value is PreferenceRelation => hasPreferenceFields(value);

/**
 * The id and the name are the only fields not wrapped in optional. Summaries are matched to people
 * by that id.
 */
const isCompatibilityProfile = recordOf({
  档案id: isFilledText,
  档案名称: isFilledText,
  角色: optionalText,
  性别: optionalText,
  四柱: optionalText,
  生肖: optionalText,
  日主: optionalText,
  夫妻宫: optionalText,
  喜用: optionalTexts,
  忌神: optionalTexts,
});

const hasPillarParts = recordOf({
  天干: optional(isCompatibilitySignal),
  地支: optional(isCompatibilitySignal),
  整柱: optional(isCompatibilitySignal),
});
/**
 * Since every part is optional, hasPillarParts alone would accept an empty record; at least one
 * part must be present.
 */
const isPillarSignals: Test = (value) =>
  isRecord(value) &&
  ['天干', '地支', '整柱'].some((part) => value[part] !== undefined) &&
  hasPillarParts(value);
const isListOfSignals = listOf(isCompatibilitySignal);

/**
 * Each section may be absent, so an empty record passes, but a single malformed finding, however
 * deep, makes the whole record fail. A pillar may hold either a list of findings or a record of
 * parts.
 */
const hasSections = recordOf({
  档案: optional(listOf(isCompatibilityProfile)),
  基础信息: optional(recordOfAll(isCompatibilitySignal)),
  四柱关系: optional(recordOfAll((value) => isListOfSignals(value) || isPillarSignals(value))),
  纳音关系: optional(recordOfAll(isCompatibilitySignal)),
  神煞关系: optional(isListOfSignals),
  喜忌关系: optional(recordOfAll(isPreferenceRelation)),
});
export const isBasicCompatibilitySignals = (value: unknown): value is BasicCompatibilitySignals =>
  hasSections(value);
