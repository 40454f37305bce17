import { keyValue } from '@/platform/keyValue';
import {
  logAuthDiagnostics,
  serializeErrorForDiagnostics,
  summarizeTokenForDiagnostics,
} from '@/core/logs/AuthDiagnostics';
import { logFailure } from '@/core/logs/logFailure';
import { getUserInfo as requestUserInfo } from '@/core/session/getUserInfo';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore, type UserInfo } from '@/core/session/useUserStore';
import { APP_LANGUAGE_STORAGE_KEY } from '@/core/storage/StorageKeys';
import { SingleFlight } from '@/core/util/singleFlight';
import { isLanguage, LanguageEnum } from '@/i18n/languages';
import { bindAnalyticsUser } from './analyticsUser';
import { watchSession } from './watchSession';

/** Where a loaded record goes. */
export type SetUserInfo = (userInfo: UserInfo) => void | Promise<void>;

const loading = new SingleFlight<UserInfo | null>();

/** Loads the signed-in user's record; without network, the one held so far does. Never fails. */
export const getUserInfo = (): Promise<UserInfo | null> =>
  loading.run(async () => {
    const { setUserInfo, clearUserInfo } = useUserStore.getState();
    if (!useAuthStore.getState().isAuthenticated) {
      await clearUserInfo();
      return null;
    }
    const loaded = await getUserInfoHandle(setUserInfo).catch(() => null);
    return loaded ?? useUserStore.getState().userInfo;
  });

/** `null` when nobody is signed in, or no longer the same one: a record that comes too late is dropped. */
export async function getUserInfoHandle(setUserInfo: SetUserInfo): Promise<UserInfo | null> {
  const startedAt = Date.now();
  const { isAuthenticated, accessToken } = useAuthStore.getState();
  if (!isAuthenticated || !accessToken) {
    logAuthDiagnostics('auth_get_user_info_skipped_no_auth');
    return null;
  }
  // Not the token: the request itself may bring a new one.
  const isCurrent = watchSession();
  logAuthDiagnostics('auth_get_user_info_start');
  try {
    const lang = await getUserLanguage();
    const { code, data } = await requestUserInfo({ lang }, { tags: ['auth', 'userinfo'] });
    if (!isCurrent()) {
      reportLateRecord(startedAt, accessToken);
      return null;
    }
    // An empty record would take the place of a good one.
    if (code !== 1 || !data?.id) throw Object.assign(new Error('The answer holds no user'), { code });
    await setUserInfo(data);
    if (!isCurrent()) return null;
    bindAnalyticsUser(data.id);
    logAuthDiagnostics('auth_get_user_info_success', { durationMs: Date.now() - startedAt });
    return data;
  } catch (error) {
    const about = serializeErrorForDiagnostics(error);
    logFailure('获取用户信息失败:', error);
    const details = { durationMs: Date.now() - startedAt, error: about };
    logAuthDiagnostics('auth_get_user_info_failed', details, 'error');
    throw error;
  }
}

function reportLateRecord(startedAt: number, startToken: string): void {
  const { isAuthenticated, accessToken } = useAuthStore.getState();
  const details = {
    durationMs: Date.now() - startedAt,
    currentAuth: isAuthenticated,
    startToken: summarizeTokenForDiagnostics(startToken),
    currentToken: summarizeTokenForDiagnostics(accessToken),
  };
  logAuthDiagnostics('auth_get_user_info_discarded_auth_changed', details, 'warn');
}

/** The language that the user has chosen, also before the screens know it. */
export async function getUserLanguage(): Promise<LanguageEnum> {
  try {
    const stored = await keyValue.get(APP_LANGUAGE_STORAGE_KEY);
    if (isLanguage(stored)) return stored;
  } catch (error) {
    console.error('读取语言设置失败:', error);
  }
  return LanguageEnum.ZH_CN;
}
