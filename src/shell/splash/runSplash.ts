import { markDeepLinkNavigationReady } from '@/analytics/attribution/DeepLinkCoordinator';
import singularService from '@/analytics/attribution/SingularService';
import { ensureValidToken } from '@/auth/session/ensureValidToken';
import { signOut } from '@/auth/session/signOut';
import { getUserInfo } from '@/auth/session/userRecord';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import {
  getAuthStoreSnapshotForDiagnostics,
  logAuthDiagnostics,
  markPendingAuthDiagnosticsUpload,
  serializeErrorForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { taggedLog, taggedWarn } from '@/core/logs/TaggedLogger';
import { useAuthStore } from '@/core/session/useAuthStore';
import { getAppStartupStartedAt } from '@/core/util/startupTiming';
import { scheduleAfterInteractions } from '@/core/util/taskScheduler';
import { prewarmHomeData } from '@/home/homeBootstrap';
import type { LanguageEnum } from '@/i18n/languages';
import { router } from '@/platform/router';
import { screenCode } from '@/platform/screenCode';

const HOME = '/(home)/(tabs)';
/** Counted from the start of the app: whoever waited long for this screen isn't kept waiting by it. */
const MINIMUM_DISPLAY_MS = 4000;
const LONGEST_DISPLAY_MS = 10_000;
const TRACKING_REQUEST_DELAY_MS = 500;

interface SplashOptions {
  language: () => LanguageEnum;
  /** Where to go on, when the app wasn't opened at its beginning. Another link may come before that. */
  launchRoute: () => string | undefined;
}

/**
 * What happens behind the splash screen: it checks the sign-in, begins to load what the first screens show, and gives
 * way to them. Only a sign-in that has to be renewed waits for the network, and that never for longer than ten seconds.
 * The answered function calls it off.
 */
export function runSplash({ language, launchRoute }: SplashOptions): () => void {
  let isOver = false;
  let authGateReady = false;
  let loadingSince: number | null = null;

  const cap = setTimeout(() => {
    const userInfoElapsedMs = loadingSince === null ? null : Date.now() - loadingSince;
    reportTimeout({ userInfoElapsedMs, authGateReady });
    complete();
  }, LONGEST_DISPLAY_MS);

  void screenCode.fetch(launchRoute() ?? HOME);
  void prepare();
  return callOff;

  async function prepare() {
    await restoredSession();
    await ensureAuthGate();
    if (isOver) return;
    authGateReady = true;
    loadingSince = Date.now();
    loadFirstScreens(language());
    await timeOf(getAppStartupStartedAt() + MINIMUM_DISPLAY_MS);
    if (isOver) return;
    taggedLog('splash', '预处理完成');
    complete();
  }

  function complete() {
    callOff();
    useBootstrapStore.getState().setPreprocessingComplete(true);
    leave(launchRoute() ?? HOME);
  }

  function callOff() {
    isOver = true;
    clearTimeout(cap);
  }
}

/** The start of the app looks for the stored session, unless it was given up: then the sign-in provider does. */
const restoredSession = () =>
  new Promise<void>((resolve) => {
    if (useAuthStore.getState().isInitialized) return resolve();
    const stop = useAuthStore.subscribe(({ isInitialized }) => {
      if (!isInitialized) return;
      stop();
      resolve();
    });
  });

/** The provider itself deals with a sign-in that is no good. Its own failure would leave one nobody looks after. */
async function ensureAuthGate(): Promise<void> {
  logAuthDiagnostics('splash_auth_gate_start');
  try {
    await ensureValidToken();
    logAuthDiagnostics('splash_auth_gate_success');
  } catch (failure) {
    const error = serializeErrorForDiagnostics(failure);
    taggedWarn('splash', '启动页认证校验失败:', error);
    const storeSnapshot = getAuthStoreSnapshotForDiagnostics();
    logAuthDiagnostics('splash_auth_gate_failed_sign_out', { error, storeSnapshot }, 'error');
    await signOut('splash_auth_gate_failed', { error }, { showLoading: false }).catch(() => undefined);
  }
}

/** Nothing waits for it. */
function loadFirstScreens(language: LanguageEnum): void {
  const { isAuthenticated } = useAuthStore.getState();
  const warn = (complaint: string) => (error: unknown) =>
    taggedWarn('splash', complaint, serializeErrorForDiagnostics(error));
  const prewarm = (includeDefaultProfile: boolean) =>
    prewarmHomeData(language, { includeDefaultProfile }).catch(warn('首页预热失败:'));

  void prewarm(true);
  taggedLog('splash', '启动页准备获取用户信息');
  void getUserInfo()
    .catch(warn('获取用户信息失败:'))
    // Some of it can only be loaded for a known user.
    .then(() => prewarm(!isAuthenticated));
}

async function timeOf(moment: number): Promise<void> {
  const remaining = moment - Date.now();
  if (remaining > 0) await new Promise((resolve) => setTimeout(resolve, remaining));
}

function reportTimeout(progress: { userInfoElapsedMs: number | null; authGateReady: boolean }): void {
  const reason = 'splash_preprocessing_timeout_continue';
  const details = {
    timeoutMs: LONGEST_DISPLAY_MS,
    splashResourcesLoaded: true,
    resourcesReady: true,
    ...progress,
    storeSnapshot: getAuthStoreSnapshotForDiagnostics(),
  };
  logAuthDiagnostics(reason, details, 'warn');
  void markPendingAuthDiagnosticsUpload(reason, details);
}

function leave(launchRoute: string): void {
  const isLinkOpened = markDeepLinkNavigationReady({
    isAuthenticated: () => useAuthStore.getState().isAuthenticated,
    onAuthenticationRequired: (route) => {
      void useAuthStore.getState().setLoginRedirectBackURL(route);
      router.replace('/(auth)/login');
    },
  });
  // Who is signed in has done with the onboarding, and would find it empty.
  const isDone = launchRoute.startsWith('/onboarding') && useAuthStore.getState().isAuthenticated;
  if (!isLinkOpened) router.replace(isDone ? HOME : launchRoute);
  scheduleAfterInteractions(() => void singularService.requestTrackingAuthorization(), {
    delayMs: TRACKING_REQUEST_DELAY_MS,
  });
}
