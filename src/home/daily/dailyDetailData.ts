// The whole guidance of a day, as its own screen shows it.
import { recordOf, textOf } from '@/core/util/json';
import { searchProfiles } from '@/profiles/api/searchProfiles';
import type { MainProfile, Profile } from '@/profiles/types';
import { dailyRecords } from './dailyRecords';

export type DimensionKey = 'love' | 'wealth' | 'career' | 'health' | 'overall';

/** How one side of life stands. */
export interface DailyDimension {
  key: DimensionKey;
  /** A short verdict. */
  label?: string;
  description?: string;
  /** 1 to 6 */
  band?: number | string;
  /** 0 to 100 */
  score?: number;
}

export type ElementKey = 'metal' | 'water' | 'wood' | 'fire' | 'earth';

export interface DailyColour {
  key?: string;
  name?: string;
  hex?: string;
  elementKey?: string;
}

export interface DailyAction {
  key?: string;
  text?: string;
}

export interface ActionSupport {
  recommended: readonly DailyAction[];
  avoid: readonly DailyAction[];
  elements: { values: readonly { key: ElementKey; name?: string }[]; description: string };
  colors: { values: readonly DailyColour[]; description: string };
}

export interface DailyDetailData {
  wisdom: string;
  wisdomDescription: string;
  dimensions: readonly DailyDimension[];
  dimensionScores: readonly DailyDimension[];
  actionSupport?: ActionSupport;
  /** These two are only kept. */
  wuxingColor: readonly unknown[];
  wuxingThing?: unknown;
}

const BANDED = ['love', 'wealth', 'career', 'health'];
const SCORED = ['love', 'wealth', 'career', 'overall'];
const ELEMENTS = ['metal', 'water', 'wood', 'fire', 'earth'];

/** Of any answer, or of what was made from one, only what can be drawn. */
export function normalizeDailyResponse(raw: unknown): DailyDetailData {
  const answer = recordOf(raw);
  return {
    wisdom: textOf(answer.wisdom),
    wisdomDescription: textOf(answer.wisdomDescription),
    dimensions: recordsOf<DailyDimension>(answer.dimensions).filter(({ key }) => BANDED.includes(key)),
    dimensionScores: recordsOf<DailyDimension>(answer.dimensionScores).filter(
      ({ key, score }) => SCORED.includes(key) && typeof score === 'number' && score >= 0 && score <= 100,
    ),
    ...(answer.actionSupport ? { actionSupport: actionSupportOf(answer.actionSupport) } : {}),
    wuxingColor: Array.isArray(answer.wuxingColor) ? answer.wuxingColor : [],
    wuxingThing: answer.wuxingThing,
  };
}

function actionSupportOf(raw: unknown): ActionSupport {
  const { recommended, avoid, elements, colors } = recordOf(raw);
  const { values: elementValues, description: elementsText } = recordOf(elements);
  const { values: colourValues, description: coloursText } = recordOf(colors);
  return {
    recommended: recordsOf<DailyAction>(recommended),
    avoid: recordsOf<DailyAction>(avoid),
    elements: {
      values: recordsOf<{ key: ElementKey }>(elementValues).filter(({ key }) => ELEMENTS.includes(key)),
      description: textOf(elementsText),
    },
    colors: { values: recordsOf<DailyColour>(colourValues), description: textOf(coloursText) },
  };
}

/** The entries as they were sent. What they are called is checked by whoever picks them. */
const recordsOf = <T extends object>(value: unknown): readonly T[] =>
  Array.isArray(value)
    ? value.filter((entry): entry is T => typeof entry === 'object' && entry !== null)
    : [];

const records = dailyRecords(normalizeDailyResponse, ':detail_v1');

export const getDailyDetailCacheKey = records.keyOf;
export const peekDailyDetail = records.peek;
export const loadDailyDetailData = records.load;

/** The profile that the app is about: the main one, else the default one, else the newest. */
export async function resolveDailyProfile(
  mainProfile: MainProfile | null | undefined,
): Promise<Profile | undefined> {
  if (mainProfile?.id) return mainProfile;
  const pagination = { limit: 1, offset: 0 };
  const chosen = await searchProfiles({ filter: { isDefault: true }, pagination });
  const found = chosen.data?.results?.[0];
  if (found) return found;
  const newest = await searchProfiles({ sort: [{ field: 'createdAt', order: -1 }], pagination });
  return newest.data?.results?.[0];
}
