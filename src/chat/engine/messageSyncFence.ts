/**
 * Keeps loads of a thread's messages and edits of a question from overwriting each other. It never waits; it tells
 * whether a result may still be used.
 *
 * Who loads messages passes over threads with an active replacement and notes the epoch of the others. After every
 * wait, before it writes anywhere, it asks again: a replacement or another epoch means that the result is out of date.
 *
 * Owners are chat screens. In memory only: edits that outlive the app take their leases again after the start.
 */

type Id = string | number | null | undefined;

/** An edit that is under way. Until it is settled nobody else may write to the thread or send on it. */
interface ReplacementLease {
  transactionId: string;
  /** `null` after the screen has gone: the edit is still open, and another screen may take it over. */
  ownerId: string | null;
  lastOwnerId: string;
}

/** The right to run the one reload that settles an edit. */
interface AuthoritativeSyncClaim {
  transactionId: string;
  ownerId: string;
}

const epochs = new Map<string, number>();
const leases = new Map<string, ReplacementLease>();
const claims = new Map<string, AuthoritativeSyncClaim>();
const listeners = new Set<FenceListener>();

/** Hears when an edit begins, ends, or has lost its screen, and whose it was; other screens may show the same thread. */
export type FenceListener = (change: 'taken' | 'cleared' | 'orphaned', ownerId: string) => void;

export function onThreadFenceChange(listener: FenceListener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

const tell: FenceListener = (...news) => [...listeners].forEach((listener) => listener(...news));

export const getThreadMessageSyncEpoch = (agentId: Id, threadId: Id): number =>
  epochs.get(keyOf(agentId, threadId)) ?? 0;

/** To be called whenever the thread's messages on this device were replaced or fenced off. */
export function bumpThreadMessageSyncEpoch(agentId: Id, threadId: Id): number {
  const key = keyOf(agentId, threadId);
  if (!key) return 0;
  const epoch = (epochs.get(key) ?? 0) + 1;
  epochs.set(key, epoch);
  return epoch;
}

export const isThreadMessageSyncEpochCurrent = (
  agentId: Id,
  threadId: Id,
  epoch: number | undefined,
): boolean => getThreadMessageSyncEpoch(agentId, threadId) === epoch;

/** Begins an edit, or takes over one that its screen left behind. Who holds the lease already gets `false` too. */
export function setThreadMessageReplacementLease(
  agentId: Id,
  threadId: Id,
  transactionId: string,
  ownerId: string,
): boolean {
  const key = keyOf(agentId, threadId);
  if (!key || !transactionId || !ownerId) return false;
  const held = leases.get(key);
  if (held && (held.transactionId !== transactionId || held.ownerId !== null)) return false;
  leases.set(key, { transactionId, ownerId, lastOwnerId: ownerId });
  tell('taken', ownerId);
  return true;
}

/** Ends an edit. Late work of a screen that has gone may do it too, until another screen has taken over. */
export function clearThreadMessageReplacementLease(
  agentId: Id,
  threadId: Id,
  transactionId: string,
  ownerId: string,
): boolean {
  const key = keyOf(agentId, threadId);
  const held = leases.get(key);
  if (!held || held.transactionId !== transactionId || (held.ownerId ?? held.lastOwnerId) !== ownerId) {
    return false;
  }
  leases.delete(key);
  tell('cleared', ownerId);
  return true;
}

export const isThreadMessageReplacementActive = (agentId: Id, threadId: Id): boolean =>
  leases.has(keyOf(agentId, threadId));

export function doesThreadMessageReplacementLeaseMatch(
  agentId: Id,
  threadId: Id,
  transactionId: string,
  ownerId: string,
): boolean {
  const held = leases.get(keyOf(agentId, threadId));
  return held?.transactionId === transactionId && held.ownerId === ownerId;
}

/** `false` while anybody holds the claim, the caller included. */
export function claimAuthoritativeThreadMessageSync(
  agentId: Id,
  threadId: Id,
  transactionId: string,
  ownerId: string,
): boolean {
  const key = keyOf(agentId, threadId);
  if (!key || !transactionId || !ownerId || claims.has(key)) return false;
  claims.set(key, { transactionId, ownerId });
  return true;
}

export function releaseAuthoritativeThreadMessageSync(
  agentId: Id,
  threadId: Id,
  transactionId: string,
  ownerId: string,
): void {
  const key = keyOf(agentId, threadId);
  const held = claims.get(key);
  if (held?.transactionId === transactionId && held.ownerId === ownerId) claims.delete(key);
}

/** For a screen that goes away. Its edits stay fenced off. */
export function releaseThreadMessageSyncOwner(ownerId: string): void {
  const left = [...leases.values()].filter((lease) => lease.ownerId === ownerId);
  for (const lease of left) lease.ownerId = null;
  for (const [key, claim] of claims) if (claim.ownerId === ownerId) claims.delete(key);
  if (left.length > 0) tell('orphaned', ownerId);
}

/** Empty when an id is missing; nothing is ever stored under that key. */
const keyOf = (agentId: Id, threadId: Id): string =>
  isGiven(agentId) && isGiven(threadId) ? JSON.stringify([String(agentId), String(threadId)]) : '';

const isGiven = (id: Id) => id !== null && id !== undefined && id !== '';
