import { createStore } from 'zustand/vanilla';
import { signOut } from '@/auth/session/signOut';
import { logFailure } from '@/core/logs/logFailure';
import { useAuthStore } from '@/core/session/useAuthStore';
import type { UserInfo } from '@/core/session/useUserStore';

interface LogoutState {
  /** Whose account the screen goes on showing: the sign-out empties the stores while it is still there. */
  leaving: UserInfo | null;
  /** It takes long enough to say so. */
  isSlow: boolean;
}

const SLOW_MS = 300;

/** The sign-out by hand. One at a time, with a screen that stands still until it is over. */
export class Logout {
  readonly state = createStore<LogoutState>(() => ({ leaving: null, isSlow: false }));

  get isRunning(): boolean {
    return this.state.getState().leaving !== null;
  }

  /** `onGone` leads away from the account, `onFailure` tells that it didn't work. */
  async run(userInfo: UserInfo, { onGone, onFailure }: Record<'onGone' | 'onFailure', () => void>) {
    if (this.isRunning) return;
    this.state.setState({ leaving: userInfo });
    const timer = setTimeout(() => this.state.setState({ isSlow: true }), SLOW_MS);
    try {
      await signOut('manual_me_page_logout', undefined, { showLoading: false });
      onGone();
    } catch (error) {
      logFailure('登出失败:', error);
      onFailure();
      this.state.setState({ leaving: null });
      // It may have failed at its end, with the session already closed.
      if (!useAuthStore.getState().isAuthenticated) onGone();
    }
    clearTimeout(timer);
    this.state.setState({ isSlow: false });
  }
}
