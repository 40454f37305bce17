/*
 * Checks the part of a quick action that says what it does, apart from its texts and picture. A
 * record is either taken whole, with its strings trimmed, or refused with `undefined`; parseAll
 * carries that strictness over to lists.
 */
import { parseMinimumAppVersion, type MinimumAppVersions } from '@/core/config/appVersion';
import { recordOf, textOf } from '@/core/util/json';

/** What a quick action does, wherever its record comes from. */
export interface QuickActionTarget {
  /** From 1 on; also the order of the actions. */
  id: number;
  type: 'skill' | 'function';
  /** Always there for a skill. */
  skillId?: string;
  functionName?: string;
  agentId: string;
  /**
   * Left out when the record sets no bound.
   */
  minAppVersion?: MinimumAppVersions;
}

export function parseQuickActionTarget(value: unknown): QuickActionTarget | undefined {
  const { id, type, ...given } = recordOf(value);
  const skillId = textOf(given.skillId).trim();
  const functionName = textOf(given.functionName).trim();
  const agentId = textOf(given.agentId).trim();
  const minAppVersion = parseMinimumAppVersion(given.minAppVersion);
  // Refuses 0, 1.5 and the string '2' alike.
  if (typeof id !== 'number' || !Number.isInteger(id) || id < 1) return undefined;
  if ((type !== 'skill' && type !== 'function') || (type === 'skill' && !skillId)) return undefined;
  // `null` marks a bound that can't be used, which refuses the record.
  if (!agentId || minAppVersion === null) return undefined;
  return {
    id,
    type,
    ...(skillId && { skillId }),
    ...(functionName && { functionName }),
    agentId,
    ...(minAppVersion && { minAppVersion }),
  };
}

/** `undefined` unless every entry makes sense. */
export function parseAll<T extends object>(
  values: unknown,
  parse: (value: unknown) => T | undefined,
): T[] | undefined {
  if (!Array.isArray(values)) return undefined;
  // Two results from three values mean one was refused. An empty array stays an empty array, so
  // callers must check for that themselves.
  const parsed = values.map(parse).filter((entry) => entry !== undefined);
  return parsed.length === values.length ? parsed : undefined;
}
