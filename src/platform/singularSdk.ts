/** The parts of Singular's attribution SDK that the app uses, as its package exports them. Any call may throw. */
export interface SingularSdk {
  Singular: {
    init(config: SingularConfig): void;
    setCustomUserId(userId: string): void;
    unsetCustomUserId(): void;
    eventWithArgs(name: string, args: Record<string, string>): void;
  };
  SingularConfig: new (sdkKey: string, sdkSecret: string) => SingularConfig;
}

/** Each call sets one thing and answers the same configuration. What the handlers get comes from outside the app. */
export interface SingularConfig {
  withSingularLink(handler: (params: unknown) => void): SingularConfig;
  withDeviceAttributionCallbackHandler(handler: (attributes: unknown) => void): SingularConfig;
  withCustomSdid(sdid: undefined, onSet: undefined, onReceived: (sdid: unknown) => void): SingularConfig;
  withLimitDataSharing(isLimited: boolean): SingularConfig;
  withGlobalProperty(key: string, value: string, overrideExisting: boolean): SingularConfig;
  /** For links that arrive after an install. iPhones keep the SDK's own limit. */
  withDDLTimeoutInSec(seconds: number): SingularConfig;
  /** iPhones only: the SDK sends nothing until the user has answered, or the time is over. */
  withWaitForTrackingAuthorizationWithTimeoutInterval(seconds: number): SingularConfig;
}

/** Whether this app binary carries the native half of the SDK. Browsers and plain Node never do. */
export const isSingularNativeModuleAvailable = (): boolean => false;

/** `null` in a build without the SDK. */
export const loadSingularSdk = async (): Promise<SingularSdk | null> => null;
