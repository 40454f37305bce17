import { isDevelopmentEnv, isProductionEnv } from '@/core/config/RuntimeConfig';
import { getAppVersion } from '@/core/config/VersionUtils';
import { useUserStore } from '@/core/session/useUserStore';
import { isRecord } from '@/core/util/json';
import { withinTime } from '@/core/util/withinTime';
import { device } from '@/platform/device';
import type { PageName, TrackingEvent } from './TrackingEvents';
import { UMAnalytics } from './UMAnalytics';

const MAX_STARTUP_EVENTS = 100;
const ANSWER_LIMIT_MS = 10_000;

/** What an event says beside its name: texts, numbers, switches, lists of them, and records that hold such values. */
export interface EventProperties {
  page?: PageName;
  [name: string]: unknown;
}

interface TrackingOptions {
  iosAppKey: string;
  androidAppKey: string;
  channel: string;
  logEnabled?: boolean;
}

/** A call to Umeng with everything it needs. */
type Send = () => Promise<void>;

/**
 * What people do in the app, for Umeng. Call it and go on: no operation fails or holds up its caller.
 *
 * Until the privacy gate has passed, and in a build without Umeng, every event is dropped before anything is made of
 * it. While Umeng starts, which it does late, events wait with the properties of their own moment.
 */
export class TrackingService {
  private static instance?: TrackingService;
  static getInstance = () => (TrackingService.instance ??= new TrackingService());

  private isInitialized = false;
  private startupBuffering = false;
  private startupEvents: Send[] = [];
  private hasWarned = false;
  private readonly deviceInfo = {
    platform: device.os().name,
    os_version: device.os().version,
    app_version: getAppVersion(),
  };

  constructor(private readonly umeng = UMAnalytics) {}

  /** The privacy gate has passed, and `init` will follow. */
  beginStartupBuffering(): void {
    if (isProductionEnv && !this.isInitialized) this.startupBuffering = this.umeng.isAvailable();
  }

  /** Answers whether Umeng has started. */
  async init({ iosAppKey, androidAppKey, channel, logEnabled = isDevelopmentEnv }: TrackingOptions) {
    const { platform } = this.deviceInfo;
    const appKey = platform === 'ios' ? iosAppKey : androidAppKey;
    try {
      if (!appKey) console.log(`TrackingService: ${platform} 友盟未配置，跳过初始化`);
      else if (!isProductionEnv) console.log(`TrackingService: 非生产环境，跳过 ${platform} 友盟统计初始化`);
      else {
        const options = { appKey, channel, logEnabled, encryptEnabled: true };
        this.isInitialized = await withinTime(ANSWER_LIMIT_MS, this.umeng.init(options));
        console.log('TrackingService: 友盟统计初始化成功');
      }
    } catch (error) {
      console.error('TrackingService: 友盟统计初始化失败', error);
    }
    this.endStartupBuffering();
    return this.isInitialized;
  }

  /** Delivers what has waited, in the order of recording; or drops it, when Umeng hasn't started. */
  private endStartupBuffering() {
    const events = this.isInitialized ? this.startupEvents : [];
    this.startupBuffering = false;
    this.startupEvents = [];
    for (const send of events)
      send().catch((error) => console.error('TrackingService: 启动事件补报失败', error));
  }

  /** Whether somebody will send an event that is recorded now. */
  canTrack(warn = true): boolean {
    if (this.isInitialized || this.startupBuffering) return true;
    if (warn && isProductionEnv && !this.hasWarned) {
      console.warn('TrackingService: 友盟统计未初始化');
      this.hasWarned = true;
    }
    return false;
  }

  trackEvent(name: TrackingEvent, properties: EventProperties = {}): void {
    const prepare = () => {
      const attributes = Object.entries(flattenObject(this.withCommonProperties(properties)));
      const own = this.ownCopy(Object.fromEntries(attributes.filter(([, value]) => value != null)));
      return () => this.umeng.onEventWithAttributes(name, own);
    };
    this.record('事件统计', name, prepare, true);
  }

  trackPageView(page: string, properties: Record<string, unknown> = {}): void {
    const prepare = () => {
      const own = this.ownCopy(this.withCommonProperties({ page, ...properties }));
      return () => this.umeng.onEventWithAttributes('PAGE_VIEW', own);
    };
    this.record('页面浏览统计', page, prepare, true);
  }

  trackPageStart(pageName: string): void {
    this.record('页面开始统计', pageName, () => () => this.umeng.onPageStart(pageName));
  }

  trackPageEnd(pageName: string): void {
    this.record('页面结束统计', pageName, () => () => this.umeng.onPageEnd(pageName));
  }

  trackEventStart(name: string): void {
    this.record('计时事件开始', name, () => () => this.umeng.onEventStart(name));
  }

  trackEventEnd(name: string): void {
    this.record('计时事件结束', name, () => () => this.umeng.onEventEnd(name));
  }

  trackUserSignIn({ id }: { id: string }): void {
    this.record('用户登录统计', '', () => () => this.umeng.profileSignIn(id));
  }

  trackUserSignOut(): void {
    this.record('用户登出统计', '', () => () => this.umeng.profileSignOff());
  }

  /** `null` until Umeng has started, and when it doesn't answer. */
  async getDeviceId(): Promise<string | null> {
    if (!this.isInitialized) return null;
    try {
      return await withinTime(ANSWER_LIMIT_MS, this.umeng.getDeviceId());
    } catch (error) {
      console.error('TrackingService: 获取设备ID失败', error);
      return null;
    }
  }

  /** `prepare` reads everything now and answers the call, which is made at once or when Umeng has started. */
  private record(what: string, subject: string, prepare: () => () => unknown, warn = false): void {
    if (!this.canTrack(warn)) return;
    if (!this.isInitialized && this.startupEvents.length >= MAX_STARTUP_EVENTS) return;
    const onFailure = (error: unknown) => console.error(`TrackingService: ${what}失败`, error);
    try {
      const call = prepare();
      const send = async () => {
        await call();
        // Only the name: the attributes hold the user's id.
        console.log(`TrackingService: ${[what, subject].filter(Boolean).join(' - ')}`);
      };
      if (this.isInitialized) send().catch(onFailure);
      else this.startupEvents.push(send);
    } catch (error) {
      onFailure(error);
    }
  }

  private withCommonProperties(properties: Record<string, unknown>) {
    const uid = useUserStore.getState().userInfo?.id;
    return { ...(uid && { uid }), device_info: this.deviceInfo, ...properties };
  }

  /** An event that waits keeps the values of its moment, whatever its caller does with them afterwards. */
  private ownCopy(attributes: Record<string, unknown>): Record<string, unknown> {
    return this.isInitialized ? attributes : JSON.parse(JSON.stringify(attributes));
  }
}

/** Umeng takes flat attributes: `{ a: { b: 1 } }` becomes `{ "a.b": 1 }`. Lists stay lists. */
function flattenObject(record: Record<string, unknown>, prefix = '', out: Record<string, unknown> = {}) {
  for (const [key, value] of Object.entries(record)) {
    if (isRecord(value)) flattenObject(value, `${prefix}${key}.`, out);
    else out[prefix + key] = value;
  }
  return out;
}
