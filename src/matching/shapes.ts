// Tests of JSON that are put together from small ones. Only what is absent counts as missing; a null is a fault.
import { isRecord } from '@/core/util/json';

export type Test = (value: unknown) => boolean;

export const isText = (value: unknown): value is string => typeof value === 'string';
/**
 * Nothing is converted: "5", NaN and Infinity all fail.
 */
export const isNumber: Test = (value) => Number.isFinite(value);
export const isAbsent: Test = (value) => value === undefined;
export const is =
  (...allowed: unknown[]): Test =>
  (value) =>
    allowed.includes(value);
export const optional =
  (test: Test): Test =>
  (value) =>
    value === undefined || test(value);
/**
 * An empty list passes unless a length is given.
 */
export const listOf =
  (test: Test, length?: number): Test =>
  (value) =>
    Array.isArray(value) && (length === undefined || value.length === length) && value.every(test);
/**
 * Fields not named here are ignored. A named one that is absent reaches its test as undefined, so
 * it must be wrapped in optional to be left out.
 */
export const recordOf =
  (fields: Record<string, Test>): Test =>
  (value) =>
    isRecord(value) && Object.entries(fields).every(([name, test]) => test(value[name]));
export const recordOfAll =
  (test: Test): Test =>
  (value) =>
    isRecord(value) && Object.values(value).every(test);
/**
 * Both bounds are included: wholeNumber(1, 12) takes 1 and 12, but not 0, 2.5 or "3".
 */
export const wholeNumber =
  (least: number, most = Infinity): Test =>
  (value) =>
    Number.isInteger(value) && Number(value) >= least && Number(value) <= most;

export const optionalText = optional(isText);
export const optionalTexts = optional(listOf(isText));
