// The form of an INSTRUCTION skill: each field ("component") has slots, and each slot takes one value.
import type { LanguageEnum } from '@/i18n/languages';
import { mapSupportedLangsToLocale } from '@/i18n/languages';
import type { InstructionComponent, LocalizedText } from '../../../engine/types';

/** As much of a profile as a slot needs. */
export interface SlotProfile {
  id: string;
  nickname: string;
  zodiac?: string;
}

export interface UploadedSlotFile {
  kind: 'image' | 'file';
  name: string;
  /** The file on this device. */
  uri: string;
  /** Where it can be read; this is what the skill gets. */
  accessUrl: string;
  uploadUrl: string;
  contentType: string;
  size?: number;
}

/** What the user has put into a slot. An option that takes several values keeps them all in its one slot. */
export type SlotValue = SlotProfile | UploadedSlotFile | string | readonly string[] | null;
export type SlotValues = Readonly<Partial<Record<string, SlotValue>>>;

export const componentKey = ({ field, type }: InstructionComponent, index: number): string =>
  `${field || type}-${index}`;
export const slotKey = (component: string, slot: number): string => `${component}-slot-${slot}`;
export const slotKeysOf = (component: string, count: number): string[] =>
  Array.from({ length: count }, (_, slot) => slotKey(component, slot));

/** How many values a field needs at least and takes at most. */
export function boundsOf({ minItems, maxItems }: InstructionComponent): { atLeast: number; atMost: number } {
  const atLeast = Math.max(1, wholeNumber(minItems) ?? 1);
  return { atLeast, atMost: Math.max(atLeast, wholeNumber(maxItems) ?? atLeast) };
}

const wholeNumber = (given: unknown): number | undefined => Math.floor(Number(given ?? 0)) || undefined;

const MOST_SLOTS = 6;

/** How many slots a field shows. */
export const getInstructionRenderCount = (component: InstructionComponent): number =>
  component.type === 'OPTION' ? 1 : Math.min(boundsOf(component).atMost, MOST_SLOTS);

export const takesSeveralOptions = ({ maxItems }: InstructionComponent): boolean => Number(maxItems) > 1;

/** What a fresh form holds: the person in question, and the first of each single choice. */
export function initialSlotValues(
  components: readonly InstructionComponent[],
  defaultProfile: SlotProfile | undefined,
): SlotValues {
  const entries = components.flatMap((component, index): [string, SlotValue][] => {
    const first = slotKey(componentKey(component, index), 0);
    if (component.type === 'PROFILE_SELECTOR') return defaultProfile?.id ? [[first, defaultProfile]] : [];
    if (component.type !== 'OPTION' || !component.options?.length) return [];
    return [[first, takesSeveralOptions(component) ? [] : (component.options[0]?.value ?? null)]];
  });
  return Object.fromEntries(entries);
}

/** What is chosen after a press on an option. */
export function pressOption(
  component: InstructionComponent,
  chosen: SlotValue | undefined,
  value: string | null,
): SlotValue {
  if (!takesSeveralOptions(component)) return value;
  const values = optionsIn(chosen);
  if (value === null) return values;
  if (values.includes(value)) return values.filter((each) => each !== value);
  return values.length < Number(component.maxItems) ? [...values, value] : values;
}

export const optionsIn = (value: SlotValue | undefined): readonly string[] =>
  Array.isArray(value) ? (value as readonly string[]) : [];

export const profileIn = (value: SlotValue | undefined): SlotProfile | undefined =>
  isRecordValue(value) && 'nickname' in value ? value : undefined;

export const fileIn = (value: SlotValue | undefined): UploadedSlotFile | undefined =>
  isRecordValue(value) && 'accessUrl' in value ? value : undefined;

const isRecordValue = (value: SlotValue | undefined): value is SlotProfile | UploadedSlotFile =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The texts of a form's fields. Where the app's language has none, another one is better than nothing. */
export function localizeSkillText(text: LocalizedText | undefined, language: LanguageEnum): string {
  const texts: Partial<Record<string, string>> = text ?? {};
  const order = [mapSupportedLangsToLocale[language], 'zh', 'en', 'zh-TW', 'ja', 'ko'];
  return order.map((locale) => texts[locale]).find(Boolean) ?? '';
}

/** Stands above a field. What is required has a star. */
export function getSlotTitle(component: InstructionComponent, language: LanguageEnum): string {
  const title = (
    localizeSkillText(component.title, language) || localizeSkillText(component.label, language)
  ).trim();
  return title && starred(component, title);
}

export const starred = ({ optional }: InstructionComponent, title: string): string =>
  optional === true ? title : `* ${title}`;
