import { FIREBASE_FIRST_EVENT_STORAGE_KEY_PREFIX } from '@/core/storage/StorageKeys';
import { SerialQueue } from '@/core/util/serialQueue';
import { withinTime } from '@/core/util/withinTime';
import { loadFirebaseAnalytics, type FirebaseAnalytics } from '@/platform/firebaseAnalytics';
import { keyValue } from '@/platform/keyValue';
import {
  buildCoreEventParams,
  type CoreEventName,
  type CoreEventParams,
  type FirstEventName,
} from './FirebaseCoreEvents';

const ANSWER_LIMIT_MS = 10_000;
const INSTANCE_ID_LIMIT_MS = 1000;

const FIRST_EVENT_AFTER: Partial<Record<CoreEventName, FirstEventName>> = {
  chart_create_success: 'first_chart_create_success',
  chat_response_complete: 'first_chat_response_complete',
};

/**
 * The way to Firebase Analytics: one step after the other, in the order of the calls. Before `initialize`, which the
 * start of the app calls once the privacy gate has passed, and in a build without Firebase, nothing is kept or sent.
 */
export class FirebaseChannel {
  private readonly steps = new SerialQueue();
  private initialization?: Promise<boolean>;
  private analytics: FirebaseAnalytics | null = null;
  private readonly collectionListeners = new Set<() => void>();

  private readonly firstEventsSent = new Set<FirstEventName>();
  private readonly firstEventsAwaitingPersistence = new Set<FirstEventName>();

  constructor(private readonly loadSdk = loadFirebaseAnalytics) {}

  /** Answers whether this build reports. Later calls share the first one's answer. */
  initialize(): Promise<boolean> {
    this.initialization ??= this.steps.run(() => this.start());
    return this.initialization;
  }

  private async start(): Promise<boolean> {
    try {
      const analytics = await withinTime(ANSWER_LIMIT_MS, this.loadSdk());
      if (analytics) {
        await withinTime(ANSWER_LIMIT_MS, analytics.setAnalyticsCollectionEnabled(true));
        this.analytics = analytics;
        this.collectionListeners.forEach((listener) => listener());
        console.log('[FirebaseAnalytics] 采集已开启');
        return true;
      }
      console.log('[FirebaseAnalytics] 安装包未包含原生模块，跳过采集');
    } catch (error) {
      console.warn('[FirebaseAnalytics] 初始化失败:', error);
    }
    return false;
  }

  getCollectionReady = (): boolean => this.analytics !== null;

  /** Calls `listener` when collection begins. */
  subscribeCollection = (listener: () => void): (() => void) => {
    this.collectionListeners.add(listener);
    return () => void this.collectionListeners.delete(listener);
  };

  protected async enqueue(step: (analytics: FirebaseAnalytics) => Promise<void>): Promise<void> {
    if (!this.initialization) return;
    await this.steps.run(async () => {
      if (!this.analytics) return;
      try {
        // A call that never answers must not hold up those behind it. Ledgers are written before anything is sent, so
        // that an answer that comes late after all has nothing left to spoil.
        await withinTime(ANSWER_LIMIT_MS, step(this.analytics));
      } catch (error) {
        console.warn('[FirebaseAnalytics] 上报失败:', error);
      }
    });
  }

  /** What Firebase calls this installation; `null` when it doesn't say so within a second. */
  async getAppInstanceId(): Promise<string | null> {
    if (!this.initialization) return null;
    const deadline = Date.now() + INSTANCE_ID_LIMIT_MS;
    const read = async () => {
      await this.initialization;
      const id = Date.now() < deadline ? await this.analytics?.getAppInstanceId() : null;
      return id?.trim() || null;
    };
    try {
      return await withinTime(INSTANCE_ID_LIMIT_MS, read());
    } catch (error) {
      console.warn('[FirebaseAnalytics]', error);
      return null;
    }
  }

  trackCoreEvent(name: CoreEventName, params?: CoreEventParams): Promise<void> {
    const sent = this.enqueue((analytics) => logCoreEvent(analytics, name, params));
    const firstEvent = FIRST_EVENT_AFTER[name];
    return firstEvent ? this.trackFirstEvent(firstEvent, params) : sent;
  }

  /** Once in the life of this installation, however often it is called. */
  trackFirstEvent(name: FirstEventName, params?: CoreEventParams): Promise<void> {
    return this.enqueue((analytics) => this.logFirstEvent(analytics, name, params));
  }

  protected async logFirstEvent(
    analytics: FirebaseAnalytics,
    name: FirstEventName,
    params?: CoreEventParams,
  ) {
    if (await this.hasFirstEvent(name)) return;
    await logCoreEvent(analytics, name, params);
    this.firstEventsSent.add(name);
    this.firstEventsAwaitingPersistence.add(name);
    await this.persistFirstEvent(name);
  }

  protected async hasFirstEvent(name: FirstEventName): Promise<boolean> {
    if (this.firstEventsSent.has(name)) {
      if (this.firstEventsAwaitingPersistence.has(name)) await this.persistFirstEvent(name);
      return true;
    }
    const isSent = (await keyValue.get(FIREBASE_FIRST_EVENT_STORAGE_KEY_PREFIX + name)) === '1';
    if (isSent) this.firstEventsSent.add(name);
    return isSent;
  }

  private async persistFirstEvent(name: FirstEventName) {
    await keyValue.set(FIREBASE_FIRST_EVENT_STORAGE_KEY_PREFIX + name, '1');
    this.firstEventsAwaitingPersistence.delete(name);
  }
}

export const logCoreEvent = (
  analytics: FirebaseAnalytics,
  name: CoreEventName | FirstEventName,
  params?: CoreEventParams,
) => analytics.logEvent(name, buildCoreEventParams(name, params));
