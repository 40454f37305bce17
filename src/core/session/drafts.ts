import { signedInAccount } from './authSession';

/** By writer and place. In memory only. */
const drafts = new Map<string, string>();
const keyOf = (writer: string, place: string) => JSON.stringify([writer, place]);

/**
 * For a text whose field goes. The server may end a session in the middle of a sentence; whoever is still signed in has
 * left the field by choice.
 */
export function leaveDraft(place: string, text: string, writer: string): void {
  if (writer && text.trim() && signedInAccount() !== writer) drafts.set(keyOf(writer, place), text);
}

/** Gives a text back to whoever wrote it, where it was written. */
export const draftOf = (place: string): string => drafts.get(keyOf(signedInAccount(), place)) ?? '';

/** It has come back. */
export const forgetDraft = (place: string): boolean => drafts.delete(keyOf(signedInAccount(), place));
