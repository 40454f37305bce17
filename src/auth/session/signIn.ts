import { router } from '@/platform/router';
import { getAuthAttributionMetadata } from '@/analytics/attribution/AttributionService';
import singularService from '@/analytics/attribution/SingularService';
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import type { ApiEnvelope } from '@/core/http/types';
import { lastUserIsForgotten } from '@/core/session/forgetUser';
import { useAuthStore } from '@/core/session/useAuthStore';
import { useUserStore } from '@/core/session/useUserStore';
import { isRecord } from '@/core/util/json';
import { decodeJwtPayload } from '@/core/util/jwt';
import {
  postLoginEmailCodeResponse,
  postLoginOauthResponse,
  postLoginPasswordResponse,
  postLoginSmsCodeResponse,
  type SignInAnswer,
  type SignInExtras,
} from '../api/auth';
import { signOutLocally } from '../AuthSignOut';
import { signInWithApple, signInWithGoogle, signInWithNaver } from '../OAuthService';
import { goOnAfterSignIn } from '../postSignInDestination';
import { showActivity } from './activity';
import { signInVisit } from './signInScreens';
import { setToken } from './tokens';
import { getUserInfoHandle } from './userRecord';
import { watchSession } from './watchSession';

/** The ways to sign in, each with what it takes. */
export type SignInRequest =
  | [method: 'sms', params: { phone: string; code: string }]
  | [method: 'password', params: { identifier: string; password: string }]
  | [method: 'emailCode', params: { email: string; code: string }]
  | [method?: 'google' | 'naver' | 'apple'];
export type SignInMethod = NonNullable<SignInRequest[0]>;

export interface SignInResult {
  /** The account has no password yet: the screen where one is set is already open. */
  needSetPassword: boolean;
}

/**
 * Signs in and goes on to the next screen. Fails with the provider's error, the back end's refusal, or a text that
 * begins with the kind of sign-in.
 */
export const signIn = (...request: SignInRequest): Promise<SignInResult> =>
  showActivity(async () => {
    const visit = signInVisit();
    const { needSetPassword } = await takeRoad(await chooseRoad(request));
    if (visit === signInVisit()) {
      visit.isLedOn = true;
      if (needSetPassword) router.replace('/(auth)/setPassword');
      else goOnAfterSignIn();
    }
    const [method = 'google'] = request;
    singularService.trackLogin(method);
    void firebaseAnalytics.trackLogin(method);
    return { needSetPassword };
  });

interface Road {
  /** Opens the messages of its errors. */
  prefix: string;
  /** How analytics names a sign-up on this road; passwords belong to accounts that exist. */
  signUpMethod?: string;
  /** Whether the answer's word on a missing password counts. */
  asksForPassword?: boolean;
  post(extras: SignInExtras): Promise<ApiEnvelope<SignInAnswer>>;
}

/** Nothing may be awaited before a provider's page opens: browsers allow that only while a press is being handled. */
async function chooseRoad([method, params]: SignInRequest): Promise<Road> {
  switch (method) {
    case 'sms':
      return {
        prefix: 'sms',
        signUpMethod: method,
        asksForPassword: true,
        post: (extras) => postLoginSmsCodeResponse({ ...params, ...extras }),
      };
    case 'emailCode':
      if (!params.email || !params.code) throw new Error('email_code_login_invalid_params');
      return {
        prefix: 'email_code',
        signUpMethod: method,
        asksForPassword: true,
        post: (extras) => postLoginEmailCodeResponse({ ...params, ...extras }),
      };
    case 'password':
      if (!params.identifier || !params.password) throw new Error('password_login_invalid_params');
      return { prefix: 'password', post: (extras) => postLoginPasswordResponse({ ...params, ...extras }) };
    default: {
      const provider = method ?? 'google';
      const credential = await PROVIDERS[provider]();
      return {
        prefix: 'oauth',
        signUpMethod: provider,
        post: (extras) => postLoginOauthResponse({ ...credential, ...extras }),
      };
    }
  }
}

const PROVIDERS = { google: signInWithGoogle, naver: signInWithNaver, apple: signInWithApple };

async function takeRoad({ prefix, signUpMethod, asksForPassword, post }: Road): Promise<SignInResult> {
  const metadata = await getAuthAttributionMetadata();
  const answer = await post({ returnRefreshToken: true, metadata });
  if (answer.code !== 1) throw new Error(`${prefix}_login_failed_code_${answer.code}`);
  const data = answer.data ?? {};
  const accessToken = data.accessToken || data.access_token;
  if (!accessToken) throw new Error(`${prefix}_login_missing_access_token`);

  // A link can open the sign-in to somebody who is signed in. The next one must find nothing of theirs.
  if (useAuthStore.getState().isAuthenticated) await signOutLocally('replaced_by_sign_in').catch(ignore);
  await lastUserIsForgotten();
  const isCurrent = watchSession();
  await setToken(accessToken, data.refreshToken || data.refresh_token || '');
  const auth = useAuthStore.getState();
  // The token may be unreadable, or the user has signed out meanwhile: neither is a sign-in.
  const notStored = () => new Error(`${prefix}_login_session_not_stored`);
  if (auth.accessToken !== accessToken) throw notStored();
  await auth.setIsAuthenticated(true);
  if (signUpMethod && data.isNewUser === true) trackNewAccountSignUp(accessToken, signUpMethod);
  await getUserInfoHandle(useUserStore.getState().setUserInfo).catch(ignore);
  if (!isCurrent()) throw notStored();

  return { needSetPassword: asksForPassword === true && detectNeedSetPassword(answer) };
}

const ignore = () => undefined;

/** Servers differ in where they say it, and how. */
function detectNeedSetPassword(answer: object): boolean {
  const data = 'data' in answer ? answer.data : undefined;
  return [answer, data]
    .filter(isRecord)
    .flatMap(({ needSetPassword, need_set_password }) => [needSetPassword, need_set_password])
    .some((value) => [true, 1, '1', 'true'].some((yes) => yes === value));
}

function trackNewAccountSignUp(accessToken: string, method: string): void {
  let userId: unknown;
  try {
    userId = decodeJwtPayload(accessToken).sub;
  } catch {
    // Without a readable token there is no id.
  }
  if (typeof userId !== 'string' || userId === '') {
    console.warn('[AuthAnalytics] 缺少用户 ID，跳过注册事件');
    return;
  }
  singularService.trackSignUp(userId, method);
  void firebaseAnalytics.trackSignUp(userId, method);
}
