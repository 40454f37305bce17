/**
 * For calls that spend a code or create something that people own. When the answer to such a call is lost, it may have
 * done its work all the same: sent again it would be refused, or do it twice.
 */
export const SENT_ONCE = { retry: 0 } as const;
