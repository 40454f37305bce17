import type { BirthDateTime } from '@/bazi/types';

/** The chart that a conversation is about. */
export interface BaziFocus {
  profileIdName: { id: string; name: string };
  birthDate: BirthDateTime;
}

export const isFocusSet = (focus: Partial<BaziFocus> | null | undefined): focus is BaziFocus =>
  Boolean(focus?.profileIdName && focus.birthDate);
