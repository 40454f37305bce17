import { createContext, useEffect, useLayoutEffect, useState, type ReactNode } from 'react';
import { attempt } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore, type UserInfo } from '@/core/session/useUserStore';
import { useAuthActivity } from './session/activity';
import { bindAnalyticsUser } from './session/analyticsUser';
import { ensureValidToken } from './session/ensureValidToken';
import {
  attendSession,
  checkAuthStatus,
  connectApiService,
  getAccessToken,
  recoverSession,
} from './session/lifecycle';
import { signIn } from './session/signIn';
import { signOut } from './session/signOut';
import { getUserInfo } from './session/userRecord';

export type { SignInMethod, SignInRequest, SignInResult } from './session/signIn';
export { refreshToken, setToken } from './session/tokens';

/** What screens see of the sign-in, and do with it. */
export interface AuthContextValue {
  isAuthenticated: boolean;
  /** The stored session is being restored, or a sign-in or sign-out is running. */
  isLoading: boolean;
  userInfo: UserInfo | null;
  signIn: typeof signIn;
  signOut: typeof signOut;
  ensureValidToken: typeof ensureValidToken;
  getUserInfo: typeof getUserInfo;
  /** Changes the record held here, not the server's. */
  updateUserInfo(patch: Partial<UserInfo>): Promise<void>;
  getAccessToken(): Promise<string | null>;
}

export const AuthContext = createContext<AuthContextValue | null>(null);

const operations = {
  signIn,
  signOut,
  ensureValidToken,
  getUserInfo,
  updateUserInfo: (patch: Partial<UserInfo>) => useUserStore.getState().updateUserInfo(patch),
  getAccessToken: async () => getAccessToken(),
};

/** Looks after the session as long as the app runs. All that it does is plain code, in `session/`. */
export function AuthProvider({ children }: { children: ReactNode }) {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const userInfo = useUserStore((state) => state.userInfo);
  const isUserRestored = useUserStore((state) => state.isInitialized);
  const isBusy = useAuthActivity(({ running }) => running > 0);
  const [isRestoring, setIsRestoring] = useState(true);
  const isLoading = isRestoring || isBusy;
  const userId = isAuthenticated ? userInfo?.id : undefined;

  // Before any effect below this provider sends its first request.
  useLayoutEffect(connectApiService, []);
  useEffect(() => void checkAuthStatus().then(() => setIsRestoring(false)), []);
  useEffect(attendSession, []);
  useEffect(() => {
    if (!isAuthenticated) void attempt('恢复登录态失败:', recoverSession);
  }, [isAuthenticated]);
  useEffect(() => {
    if (isUserRestored) bindAnalyticsUser(userId);
  }, [isUserRestored, userId]);

  return (
    <AuthContext value={{ isAuthenticated, isLoading, userInfo, ...operations }}>{children}</AuthContext>
  );
}
