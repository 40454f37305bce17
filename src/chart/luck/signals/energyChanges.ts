// The elements of the birth beside those of a period.
import { WU_XING_LIST, type WuXingName } from '@/bazi/Bazi';
import type { Profile } from '@/profiles/types';
import type { FavorableElementEvent, FortuneSignals } from '../luckCycleTypes';
import { toPercent } from './numbers';

export type ElementValues = Readonly<Record<WuXingName, number>>;

export interface EnergyValues {
  natal: ElementValues;
  current: ElementValues;
}

export function elementValues(valueOf: (element: WuXingName) => unknown): ElementValues {
  const entries = WU_XING_LIST.map((element) => [element, toPercent(valueOf(element))]);
  return Object.fromEntries(entries) as ElementValues; // one entry for each element
}

/** Percentages; nothing unless there is something to compare on both sides. */
export function energyChanges(
  details: Profile | undefined,
  signals: FortuneSignals | undefined,
): EnergyValues | undefined {
  const shares = details?.basicInfo?.五行情况分析?.['五行能量分布-百分比'];
  const natal = elementValues((element) => shares?.[element]);
  const current = elementValues((element) => signals?.五行能量变化?.[element]?.能量占比);
  const isThere = (values: ElementValues) => Object.values(values).some((value) => value > 0);
  return signals && isThere(natal) && isThere(current) ? { natal, current } : undefined;
}

/** Both on one scale: the largest value of either touches the rim. */
export function onRadarScale({ natal, current }: EnergyValues): EnergyValues {
  const factor = 100 / Math.max(...Object.values(natal), ...Object.values(current));
  const scale = (values: ElementValues) =>
    elementValues((element) => Math.round(values[element] * factor * 100) / 100);
  return { natal: scale(natal), current: scale(current) };
}

/** One for each event, the first that says something. */
export function readingsOf(events: readonly FavorableElementEvent[] = []): string[] {
  const readings = new Map<string, string>();
  for (const { 事件: event, 描述: text } of events) {
    if (event?.trim() && text?.trim() && !readings.has(event)) readings.set(event, text.trim());
  }
  return [...readings.values()];
}

/** Where a value lies on the axis of its element, from the top clockwise. */
export function radarPoint(axis: number, radius: number) {
  const angle = ((-90 + 72 * axis) * Math.PI) / 180;
  return { x: 120 + radius * Math.cos(angle), y: 120 + radius * Math.sin(angle) };
}
