/** Names one drawing, so that what still comes in for an earlier one is known. */
export const newRequestKey = (): string => `${Date.now()}_${Math.random().toString(36).slice(2)}`;
