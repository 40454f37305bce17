/** The operations of Firebase Analytics that the app uses. Each may throw, reject, or never answer. */
export interface FirebaseAnalytics {
  setAnalyticsCollectionEnabled(enabled: boolean): Promise<void>;
  setUserId(id: string | null): Promise<void>;
  logEvent(name: string, params: Record<string, string | number>): Promise<void>;
  getAppInstanceId(): Promise<string | null>;
}

/** `null` in a build without Firebase: in every browser, in Expo Go, and on phones until a store build adds it. */
export const loadFirebaseAnalytics = async (): Promise<FirebaseAnalytics | null> => null;
