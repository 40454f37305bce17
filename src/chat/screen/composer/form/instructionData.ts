import type { InstructionComponent } from '../../../engine/types';
import { NO_NAME } from './defaultProfile';
import {
  boundsOf,
  componentKey,
  fileIn,
  getInstructionRenderCount,
  profileIn,
  slotKeysOf,
  type SlotProfile,
  type SlotValue,
  type SlotValues,
} from './slots';

/** What a skill gets: by field one value, or a list where the field has several slots. */
export type InstructionData = Readonly<Record<string, unknown>>;

/**
 * Without a field, the index keeps two components of one type apart: a TEXTINPUT in third place
 * becomes TEXTINPUT_2.
 */
const dataKey = ({ field, type }: InstructionComponent, index: number) => field || `${type}_${index}`;

export function buildInstructionData(
  components: readonly InstructionComponent[],
  values: SlotValues,
  defaultProfile: SlotProfile | undefined,
): InstructionData {
  return Object.fromEntries(
    components.map((component, index) => {
      const keys = slotKeysOf(componentKey(component, index), getInstructionRenderCount(component));
      // Only the first slot may fall back on the default profile; otherwise one person would fill
      // every empty place.
      const sent = keys.map((key, slot) =>
        sentValue(component, values[key], slot === 0 ? defaultProfile : undefined),
      );
      return [dataKey(component, index), sent.length === 1 ? sent[0] : sent];
    }),
  );
}

function sentValue(
  { type }: InstructionComponent,
  value: SlotValue | undefined,
  standIn: SlotProfile | undefined,
): unknown {
  switch (type) {
    case 'PROFILE_SELECTOR': {
      const id = profileIn(value)?.id || standIn?.id;
      return id ? String(id) : null;
    }
    case 'FILE_SELECTOR':
    case 'IMAGE_SELECTOR':
      return fileIn(value)?.accessUrl.trim() || null;
    default:
      // Text goes out as typed, spaces included; only the check for emptiness trims it.
      return value ?? null;
  }
}

/** Whether a required field has too little in it, or too much. */
export function hasMissingRequiredInstructionFields({
  components,
  componentValues,
  getRenderCount,
}: {
  components: readonly InstructionComponent[];
  componentValues: InstructionData;
  getRenderCount: (component: InstructionComponent) => number;
}): boolean {
  return components.some((component, index) => {
    if (component.optional === true) return false;
    const value = componentValues[dataKey(component, index)];
    const entries = Array.isArray(value) ? value : [value];
    // Several options lie as a list in their one slot. Cutting that list to the slot count of 1
    // would lose all choices but the first.
    const counted = component.type === 'OPTION' ? entries : entries.slice(0, getRenderCount(component));
    const filled = counted.filter((entry) => !isEmpty(entry)).length;
    const { atLeast, atMost } = boundsOf(component);
    return filled < atLeast || filled > atMost;
  });
}

const isEmpty = (entry: unknown): boolean => {
  if (Array.isArray(entry)) return entry.length === 0 || entry.some(isEmpty);
  return entry === null || entry === undefined || (typeof entry === 'string' && entry.trim() === '');
};

/** Whom the skill is about, each person once. */
export function profileNamesOf(
  components: readonly InstructionComponent[],
  values: SlotValues,
  defaultProfile: SlotProfile | undefined,
): string {
  const names = new Map<string, string>();
  components.forEach((component, index) => {
    if (component.type !== 'PROFILE_SELECTOR') return;
    const keys = slotKeysOf(componentKey(component, index), getInstructionRenderCount(component));
    keys.forEach((key, slot) => {
      const profile = profileIn(values[key]);
      const standIn = slot === 0 ? defaultProfile : undefined;
      const id = String(profile?.id || standIn?.id || '');
      // The default's name is borrowed only when the id is the default's own, so nobody appears
      // under another person's name.
      const name = (profile?.nickname || (id === standIn?.id ? standIn.nickname : '')).trim();
      // The map is keyed by id: a person picked in two slots is named once, while two people of
      // the same name both stay.
      if (id && name && name !== NO_NAME) names.set(id, name);
    });
  });
  return [...names.values()].join('、');
}
