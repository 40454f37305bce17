import type { AuthorizationBrowser, AuthorizationResult } from './authorizationBrowser';

const POPUP = 'width=500,height=650';
const CLOSED_CHECK_MS = 500;

/**
 * No page can send a browser to an address of the app's own scheme. The provider therefore sends the person to a relay
 * page, which tells that address to the window that opened it.
 */
export const authorizationBrowser: AuthorizationBrowser = {
  open(url, returnPrefix) {
    const relay = new URL(url).searchParams.get('redirect_uri') ?? '';
    const { origin } = new URL(relay, window.location.href);
    const popup = window.open(url, '_blank', POPUP);
    if (!popup) return Promise.resolve({ type: 'blocked' });

    return new Promise((resolve) => {
      const finish = (result: AuthorizationResult) => {
        window.removeEventListener('message', listen);
        clearInterval(watch);
        popup.close();
        resolve(result);
      };
      const listen = ({ source, origin: sender, data }: MessageEvent<unknown>) => {
        if (source !== popup || sender !== origin) return;
        if (typeof data === 'string' && data.startsWith(returnPrefix)) finish({ type: 'success', url: data });
      };
      window.addEventListener('message', listen);
      const watch = setInterval(() => popup.closed && finish({ type: 'dismiss' }), CLOSED_CHECK_MS);
    });
  },
  // The window that opened the page is the one that waits.
  completePending: () => {},
};
