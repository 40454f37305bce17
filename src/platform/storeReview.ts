/** The store's own invitation to rate the app. Nothing tells whether the user saw it. Browsers and plain Node have none. */
export interface StoreReview {
  isAvailable(): Promise<boolean>;
  /** Whether the store has anything to offer for this app. */
  hasAction(): Promise<boolean>;
  request(): Promise<void>;
}

export const storeReview: StoreReview = {
  isAvailable: async () => false,
  hasAction: async () => false,
  request: async () => {},
};
