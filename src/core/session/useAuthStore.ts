import { create } from 'zustand';
import { clearToken, getToken, saveToken, type StoredTokens } from './TokenStorage';

/** Who is signed in. The one truth about the tokens: whoever else keeps them follows this store. */
export interface AuthState {
  accessToken: string | null;
  /** Empty in a session that can't be renewed. */
  refreshToken: string | null;
  /** The payload of the access token as JSON text. */
  tokenClaims: string | null;
  /** The stored session has been looked for. */
  isInitialized: boolean;
  /** Where to go after the next sign-in. */
  loginRedirectBackURL: string | null;
  isAuthenticated: boolean;
  /**
   * Counts the sign-outs since the app started. Work that began under another number belongs to a session that has
   * ended, and drops its result.
   */
  authVersion: number;
}

interface AuthActions {
  /** Signs in at once; the tokens are stored behind it, and a failure to do so is only logged. */
  setTokens(
    accessToken: string | null,
    refreshToken: string | null,
    tokenClaims: string | null,
  ): Promise<void>;
  setAuthState(accessToken: string | null, tokenClaims: string | null): Promise<void>;
  /** Signs out at once, then fails if the stored tokens could not be deleted. For the API service alone. */
  clearAuthState(): Promise<void>;
  /** Takes up the stored session, also with an expired token: renewing it is the sign-in provider's work. */
  initAuthState(): Promise<void>;
  setLoginRedirectBackURL(url: string | null): Promise<void>;
  setIsAuthenticated(isAuthenticated: boolean): Promise<void>;
}

export const useAuthStore = create<AuthState & AuthActions>()((set, get) => ({
  accessToken: null,
  refreshToken: null,
  tokenClaims: null,
  isInitialized: false,
  loginRedirectBackURL: null,
  isAuthenticated: false,
  authVersion: 0,

  async setTokens(accessToken, refreshToken, tokenClaims) {
    set({ accessToken, refreshToken, tokenClaims, isAuthenticated: Boolean(accessToken) });
    try {
      await saveToken(accessToken ?? '', refreshToken ?? '', tokenClaims ?? '');
    } catch (error) {
      console.error('保存认证状态失败:', error);
    }
  },

  setAuthState: (accessToken, tokenClaims) =>
    get().setTokens(accessToken, get().refreshToken ?? '', tokenClaims),

  async clearAuthState() {
    set({
      authVersion: get().authVersion + 1,
      accessToken: null,
      refreshToken: null,
      tokenClaims: null,
      isAuthenticated: false,
    });
    await clearToken();
  },

  async initAuthState() {
    try {
      await restoreSession();
    } catch (error) {
      console.error('初始化认证状态失败:', error);
    } finally {
      set({ isInitialized: true });
    }
  },

  setLoginRedirectBackURL: async (loginRedirectBackURL) => set({ loginRedirectBackURL }),
  setIsAuthenticated: async (isAuthenticated) => set({ isAuthenticated }),
}));

/** A keychain may be out of reach for a moment, such as while the phone is being unlocked. That must not cost a session. */
async function readStoredTokens(): Promise<StoredTokens> {
  for (const pauseMs of READ_AGAIN_AFTER_MS) {
    try {
      return await getToken();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, pauseMs));
    }
  }
  return getToken();
}

const READ_AGAIN_AFTER_MS = [200, 1000];

async function restoreSession(): Promise<void> {
  const before = useAuthStore.getState();
  if (before.isAuthenticated && before.accessToken && before.tokenClaims) return;

  const { accessToken, refreshToken, tokenClaims } = await readStoredTokens();
  // Who signed out or in while the tokens were read has overtaken them.
  const now = useAuthStore.getState();
  if (now.authVersion !== before.authVersion || now.accessToken !== before.accessToken) return;

  if (accessToken && tokenClaims) {
    console.log('初始化认证状态，恢复认证');
    const tokens = { accessToken, refreshToken: refreshToken ?? '', tokenClaims };
    useAuthStore.setState({ ...tokens, isAuthenticated: true });
  } else if (before.isAuthenticated && !before.accessToken) {
    useAuthStore.setState({ isAuthenticated: false });
  }
}
