import { findNativeModule } from './nativeModules';

/**
 * The native module around Umeng's analytics SDK. Umeng publishes no package for it: a build that reports to Umeng
 * brings a module of this name and these operations. Those that answer nothing may do so in their own time.
 */
export interface UmengModule {
  setLogEnabled(enabled: boolean): void;
  setEncryptEnabled(enabled: boolean): void;
  initWithAppKey(appKey: string, channel: string): Promise<unknown>;
  onPageStart(page: string): void;
  onPageEnd(page: string): void;
  logPageView(page: string, seconds: number): void;
  onEvent(event: string): void;
  onEventWithLabel(event: string, label: string): void;
  onEventWithAttributes(event: string, attributes: Record<string, unknown>): void;
  onEventWithCounter(event: string, attributes: Record<string, unknown>, counter: number): void;
  onEventStart(event: string): void;
  onEventEnd(event: string): void;
  onEventDuration(event: string, milliseconds: number): void;
  profileSignIn(userId: string): void;
  profileSignInWithProvider(provider: string, userId: string): void;
  profileSignOff(): void;
  getDeviceId(): Promise<string>;
  getSessionId(): Promise<string>;
}

export const findUmengModule = () => findNativeModule('UMAnalyticsModule') as UmengModule | null;
