/** Apple's question whether the app may recognise this device across other companies' apps. */
export interface TrackingPermission {
  /** False wherever the system has no such question, and on iPhones whose build leaves it out. */
  canAsk(): boolean;
  /** Settles once the user has answered; at once when they did so before. */
  ask(): Promise<void>;
}

export const trackingPermission: TrackingPermission = {
  canAsk: () => false,
  ask: async () => {},
};
