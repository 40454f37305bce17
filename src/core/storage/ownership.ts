export type UserId = string | null | undefined;

/** For records that carry the id of their user. Where either side names none, nobody objects. */
export const belongsToAnother = (record: { readonly userId?: string }, userId: UserId): boolean =>
  Boolean(userId && record.userId && record.userId !== userId);
