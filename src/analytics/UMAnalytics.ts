import { findUmengModule, type UmengModule } from '@/platform/umeng';

interface UmengOptions {
  appKey: string;
  channel?: string;
  logEnabled?: boolean;
  encryptEnabled?: boolean;
}

/** The calls of Umeng's SDK, as its native module takes them. All of them fail in a build without that module. */
export class UmengSDK implements Omit<UmengModule, 'setLogEnabled' | 'setEncryptEnabled' | 'initWithAppKey'> {
  constructor(private readonly findModule = findUmengModule) {}

  isAvailable(): boolean {
    return this.findModule() !== null;
  }

  private get native(): UmengModule {
    const module = this.findModule();
    if (!module) throw new Error('This build has no Umeng module');
    return module;
  }

  async init({ appKey, channel = 'default', logEnabled = false, encryptEnabled = false }: UmengOptions) {
    this.native.setLogEnabled(logEnabled);
    this.native.setEncryptEnabled(encryptEnabled);
    await this.native.initWithAppKey(appKey, channel);
    return true;
  }

  onPageStart = (page: string) => this.native.onPageStart(page);
  onPageEnd = (page: string) => this.native.onPageEnd(page);
  logPageView = (page: string, seconds: number) => this.native.logPageView(page, seconds);

  onEvent = (event: string) => this.native.onEvent(event);
  onEventWithLabel = (event: string, label: string) => this.native.onEventWithLabel(event, label);
  onEventWithAttributes = (event: string, attributes: Record<string, unknown>) =>
    this.native.onEventWithAttributes(event, attributes);
  onEventWithCounter = (event: string, attributes: Record<string, unknown>, counter: number) =>
    this.native.onEventWithCounter(event, attributes, counter);
  onEventStart = (event: string) => this.native.onEventStart(event);
  onEventEnd = (event: string) => this.native.onEventEnd(event);
  onEventDuration = (event: string, milliseconds: number) => this.native.onEventDuration(event, milliseconds);

  profileSignIn = (userId: string) => this.native.profileSignIn(userId);
  profileSignInWithProvider = (provider: string, userId: string) =>
    this.native.profileSignInWithProvider(provider, userId);
  profileSignOff = () => this.native.profileSignOff();

  getDeviceId = () => this.native.getDeviceId();
  getSessionId = () => this.native.getSessionId();
}

export const UMAnalytics = new UmengSDK();
