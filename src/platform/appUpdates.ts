/** The service that brings new scripts to an installed app over the air. What runs now is told by `buildInfo`. */
export interface AppUpdates {
  check(): Promise<UpdateOffer>;
  /** Downloads the newest update. It runs from the next start on, or from a `reload`. */
  fetch(): Promise<UpdateOffer>;
  /** Starts the app anew, with the newest update on the device. */
  reload(): Promise<void>;
}

export interface UpdateOffer {
  isNew: boolean;
  /** Describes the update. Only with a new one. */
  manifest?: unknown;
}

/** Browsers and plain Node have no such service, and neither has an app binary without the module. */
const unavailable = () => Promise.reject(new Error('Updates module is not available'));

export const appUpdates: AppUpdates = { check: unavailable, fetch: unavailable, reload: unavailable };
