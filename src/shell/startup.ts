import { create } from 'zustand';
import { initializeAttribution } from '@/analytics/attribution/AttributionService';
import { registerDeepLinkNavigator } from '@/analytics/attribution/DeepLinkCoordinator';
import singularService from '@/analytics/attribution/SingularService';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import { TrackingService } from '@/analytics/TrackingService';
import wechatSocialPlugin from '@/auth/WechatSocialPlugin';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import {
  AppDistributionChannel,
  extra,
  isDevelopmentEnv,
  isHuaweiChannel,
  isProductionEnv,
} from '@/core/config/RuntimeConfig';
import {
  flushPendingAuthDiagnosticsUpload,
  installGlobalCrashDiagnostics,
  markPendingCrashDiagnosticsUpload,
  setNavigationSnapshotGetter,
} from '@/core/logs/AuthDiagnostics';
import { useAuthStore } from '@/core/session/useAuthStore';
import { PRIVACY_AGREEMENT_KEY } from '@/core/storage/StorageKeys';
import { markAppStartupStarted } from '@/core/util/startupTiming';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { useHomePreferencesStore } from '@/home/useHomePreferencesStore';
import { keyValue } from '@/platform/keyValue';
import { nativeSplash } from '@/platform/nativeSplash';
import { routerCore } from '@/platform/routerCore';
import type { CancelTask } from '@/platform/scheduler';
import { screenCode } from '@/platform/screenCode';
import { keepFocusOfScreens } from '@/platform/screenFocus';
import { temporaryFiles } from '@/platform/temporaryFiles';
import { useMainProfileStore } from '@/profiles/useMainProfileStore';
import { checkHuaweiAppUpdate } from '@/updates/HuaweiUpdateService';
import { checkForUpdates, downloadUpdate } from '@/updates/UpdateService';
import { getNavigationSnapshotForDiagnostics, installNavigationGuard } from './navigationGuard';
import type { PrivacyDecision } from './privacy/privacyAgreement';
import { getFallbackPrivacyDecision, getStartupPrivacyDecision } from './privacy/StartupPrivacyService';
import { registerSignOut } from './signOut';

/**
 * The whole start of the app, in order. Whatever fails or hangs on the way is logged, and the start goes on.
 *
 * 1. `prepareApp`, as the code loads: what has to stand before the first screen does.
 * 2. The privacy gate: nobody is counted, and nothing is loaded, until the user has agreed or needn't.
 * 3. `initializeApp`: what the first screen needs.
 * 4. Behind the screens, each in its own time: what it doesn't need.
 *
 * After step 3 the root layout shows the splash screen, which sees to the rest (`splash/runSplash.ts`).
 */

const PRIVACY_LIMIT_MS = 5000;
const INITIALIZATION_LIMIT_MS = 5000;

export function prepareApp(): void {
  nativeSplash.keep().catch(() => undefined);
  installNavigationGuard();
  keepFocusOfScreens();
  setNavigationSnapshotGetter(getNavigationSnapshotForDiagnostics);
  installGlobalCrashDiagnostics();
  registerDeepLinkNavigator(routerCore.router);
  registerSignOut();
}

interface StartState {
  /** False while the user is asked, `null` before it is known whether they must be. */
  privacyGatePassed: boolean | null;
  /** All screens may be shown. Stays true. */
  appInitialized: boolean;
}

export function createAppStart({ decidePrivacy = getStartupPrivacyDecision } = {}) {
  markAppStartupStarted();
  const useProgress = create<StartState>()(() => ({ privacyGatePassed: null, appInitialized: false }));
  let decision: PrivacyDecision | undefined;
  let isInitializing = false;

  const planned: CancelTask[] = [];
  let hasEnded = false;
  const plan = (cancel: CancelTask) => void (hasEnded ? cancel() : planned.push(cancel));
  const after = (delayMs: number, task: () => void) => {
    const timer = setTimeout(task, delayMs);
    plan(() => clearTimeout(timer));
  };
  /** Once the screen has come to rest, and then some. */
  const behindTheScreens = (delayMs: number, task: () => Promise<void>) =>
    plan(scheduleAfterInteractions(() => void task(), { delayMs }));

  // 2. The privacy gate

  function begin() {
    hasEnded = false;
    void screenCode.fetch('/splash');
    after(PRIVACY_LIMIT_MS, () => {
      if (decision) return;
      console.warn('读取隐私协议规则超时，按渠道和语言兜底');
      settlePrivacyAgreement(getFallbackPrivacyDecision());
    });
    decidePrivacy()
      .catch((error: unknown) => {
        console.error('检查隐私协议状态失败:', error);
        return getFallbackPrivacyDecision();
      })
      .then(settlePrivacyAgreement);
  }

  /** The first decision holds. */
  function settlePrivacyAgreement(decided: PrivacyDecision) {
    if (decision || hasEnded) return;
    decision = decided;
    if (decided.required) {
      useProgress.setState({ privacyGatePassed: false });
      hideNativeSplash();
    } else {
      if (decided.reason !== 'previously_accepted') persistPrivacyAgreementAcceptance();
      passPrivacyGate();
    }
  }

  function handleAcceptPrivacyAgreement() {
    persistPrivacyAgreementAcceptance();
    passPrivacyGate();
  }

  function passPrivacyGate() {
    if (useProgress.getState().privacyGatePassed) return;
    useProgress.setState({ privacyGatePassed: true });
    after(1000, () => void flushPendingAuthDiagnosticsUpload('root_layout_privacy_accepted'));
    after(INITIALIZATION_LIMIT_MS, stopWaitingForInitialization);
    void initializeApp();
  }

  // 3. What the first screen needs

  async function initializeApp() {
    if (isInitializing) return;
    isInitializing = true;
    const before = useProgress.getState();
    let initializationStage = 'start';
    const runInitializationStep = async (stage: string, step: () => Promise<unknown>) => {
      initializationStage = stage;
      await step();
    };
    try {
      TrackingService.getInstance().beginStartupBuffering();
      void firebaseAnalytics.initialize();
      behindTheScreens(1200, initializeDeferredStartupServices);
      // Before there is anything to share.
      behindTheScreens(0, temporaryFiles.sweep);

      await runInitializationStep('singular_attribution_init', () => singularService.initialize());
      void useHomePreferencesStore.getState().initHomePreferences();
      await runInitializationStep('auth_state_init', () => useAuthStore.getState().initAuthState());
      await runInitializationStep('bazi_focus_init', () => useAgentsStore.getState().initBaziFocus());
      await runInitializationStep('main_profile_init', () =>
        useMainProfileStore.getState().initMainProfile(),
      );
      showScreens();
      behindTheScreens(1000, checkWechat);
    } catch (error) {
      console.error('应用初始化失败:', error);
      const source = 'root_layout_initialization_failed';
      void markPendingCrashDiagnosticsUpload(source, error, { initializationStage, ...before }).then(() =>
        flushPendingAuthDiagnosticsUpload(source),
      );
      showScreens();
    }
  }

  /** The steps go on, and their late end changes nothing any more. */
  function stopWaitingForInitialization() {
    if (useProgress.getState().appInitialized) return;
    const error = new Error('应用本地初始化超时');
    console.error(error);
    const details = { timeoutMs: INITIALIZATION_LIMIT_MS };
    void markPendingCrashDiagnosticsUpload('root_layout_initialization_timeout', error, details);
    showScreens();
  }

  function showScreens() {
    if (useProgress.getState().appInitialized || hasEnded) return;
    useProgress.setState({ appInitialized: true });
    hideNativeSplash();
    after(3000, () => void flushPendingAuthDiagnosticsUpload('root_layout_app_initialized'));
    if (isProductionEnv && isHuaweiChannel) behindTheScreens(2500, handleHuaweiUpdateCheck);
    behindTheScreens(5000, handleSilentUpdate);
    behindTheScreens(6000, () => screenCode.fetchAll());
  }

  // 4. What it doesn't need

  async function initializeDeferredStartupServices() {
    try {
      const tracking = TrackingService.getInstance();
      const hasStarted = await tracking.init({
        iosAppKey: setting('UMENG_IOS_APP_KEY'),
        androidAppKey: setting('UMENG_ANDROID_APP_KEY'),
        channel: setting('UMENG_CHANNEL') || setting('UMENG_CHANNEL_TYPE'),
        logEnabled: isDevelopmentEnv,
      });
      if (hasStarted && decision) {
        const { required, reason, language } = decision;
        const action = required ? 'accepted' : 'skipped';
        const channel = AppDistributionChannel;
        tracking.trackEvent('APP_PRIVACY_GATE_RESOLVED', { action, reason, language, channel });
      }
      await initializeAttribution();
    } catch (error) {
      console.error('启动后服务初始化失败:', error);
    }
  }

  return {
    useProgress,
    begin,
    handleAcceptPrivacyAgreement,
    /** Calls off whatever hasn't begun. */
    end() {
      hasEnded = true;
      planned.forEach((cancel) => cancel());
    },
  };
}

const setting = (key: string) => String(extra?.[key] ?? '');

const hideNativeSplash = () =>
  void nativeSplash.hide().catch((error: unknown) => console.warn('隐藏原生启动屏幕时出错:', error));

const persistPrivacyAgreementAcceptance = () =>
  void keyValue
    .set(PRIVACY_AGREEMENT_KEY, 'true')
    .catch((error: unknown) => console.error('保存隐私协议接受状态失败:', error));

async function checkWechat(): Promise<void> {
  try {
    console.log('微信可用:', await wechatSocialPlugin.isAvailable());
  } catch (error) {
    console.error('检查微信安装状态时出错:', error);
  }
}

async function handleHuaweiUpdateCheck(): Promise<void> {
  console.log('Huawei AppGallery update result:', await checkHuaweiAppUpdate({ showDialog: true }));
}

/** The update takes effect at the next start: nothing reloads under the user's hands. */
async function handleSilentUpdate(): Promise<void> {
  if (!isProductionEnv) return console.log('非生产环境，跳过静默更新');
  try {
    const { isUpdateAvailable } = await checkForUpdates();
    if (isUpdateAvailable) await downloadUpdate();
  } catch (error) {
    console.error('静默更新失败:', error);
  }
}
