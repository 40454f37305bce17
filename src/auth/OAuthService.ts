import { appleSignIn } from '@/platform/appleSignIn';
import { authorizationBrowser } from '@/platform/authorizationBrowser';
import { secureRandomNumbers } from '@/platform/secureRandom';
import { OAUTH_CONFIG } from '@/core/config/ApiConfig';
import { AppEnv, AppRegion, extra } from '@/core/config/RuntimeConfig';

/**
 * Gets a credential from Google, Naver or Apple. The back end judges it; here only counts that it answers the request
 * that this device made.
 */
export interface OAuthSignInResult {
  target: 'GOOGLE' | 'NAVER' | 'APPLE';
  /** An identity token, or for Naver the JSON text of {code, state, redirectUri}. */
  credential: string;
}

authorizationBrowser.completePending();

export async function signInWithGoogle(): Promise<OAuthSignInResult> {
  const provider = readProvider('google');
  const state = createRandomValue();
  const { query, fragment } = await authorize(provider, OAUTH_CONFIG.GOOGLE_AUTHORIZE_URL, {
    client_id: provider.clientId,
    redirect_uri: provider.redirectUri,
    response_type: 'id_token',
    scope: 'openid email profile',
    nonce: createRandomValue(),
    state,
    prompt: 'select_account',
  });
  const idToken = fragment.get('id_token') || query.get('id_token');
  if (!idToken) throw new Error('google_id_token_missing');
  if ((fragment.get('state') || query.get('state')) !== state) throw new Error('google_state_mismatch');
  return { target: 'GOOGLE', credential: idToken };
}

export async function signInWithNaver(): Promise<OAuthSignInResult> {
  const provider = readProvider('naver');
  const { clientId, redirectUri } = provider;
  const state = createRandomValue();
  const { query } = await authorize(provider, OAUTH_CONFIG.NAVER_AUTHORIZE_URL, {
    response_type: 'code',
    client_id: clientId,
    redirect_uri: redirectUri,
    state,
  });
  const code = query.get('code');
  if (!code) throw new Error('naver_code_missing');
  if (query.get('state') !== state) throw new Error('naver_state_mismatch');
  return { target: 'NAVER', credential: JSON.stringify({ code, state, redirectUri }) };
}

export async function signInWithApple(): Promise<OAuthSignInResult> {
  if (!(await appleSignIn.isAvailable())) throw new Error('apple_sign_in_not_available');
  const { identityToken } = await appleSignIn.signIn();
  if (!identityToken) throw new Error('apple_id_token_missing');
  return { target: 'APPLE', credential: identityToken };
}

interface Provider {
  clientId: string;
  /** Where the provider sends its answer: into the app, or to a relay page that hands it on. */
  redirectUri: string;
  /** How the address begins that ends the visit. */
  returnPrefix: string;
}

function readProvider(name: 'google' | 'naver'): Provider {
  const NAME = name.toUpperCase();
  const clientId = getExtraValue(
    `OAUTH_${NAME}_CLIENT_ID`,
    `${NAME}_CLIENT_ID`,
    `EXPO_PUBLIC_${NAME}_CLIENT_ID`,
  );
  if (!clientId) {
    throw new Error(`missing_${name}_client_id: set OAUTH_${NAME}_CLIENT_ID in .env.${AppEnv}.${AppRegion}`);
  }
  const returnPrefix = `${extra?.DEEP_LINK_SCHEME || 'quilmarapp'}://oauth/${name}`;
  const redirectUri = getExtraValue(`OAUTH_${NAME}_REDIRECT_URI`, `${NAME}_REDIRECT_URI`) ?? returnPrefix;
  return { clientId, redirectUri, returnPrefix };
}

function getExtraValue(...keys: string[]): string | undefined {
  const texts = keys
    .map((key) => extra?.[key])
    .map((value) => (typeof value === 'string' ? value.trim() : ''));
  return texts.find((text) => text !== '');
}

async function authorize({ returnPrefix }: Provider, page = '', params: Record<string, string>) {
  const { type, url } = await authorizationBrowser.open(
    `${page}?${new URLSearchParams(params)}`,
    returnPrefix,
  );
  if (type !== 'success' || !url) throw new Error(`oauth_cancelled_or_failed:${type}`);
  const [address = '', fragment = ''] = url.split('#');
  const [, query = ''] = address.split('?');
  return { query: new URLSearchParams(query), fragment: new URLSearchParams(fragment) };
}

/** The time, and what nobody can guess. */
function createRandomValue(): string {
  const characters = Array.from(secureRandomNumbers(10), (number) => (number % 36).toString(36));
  return `${Date.now()}_${characters.join('')}`;
}
