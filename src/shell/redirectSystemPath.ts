import wechatSocialPlugin from '@/auth/WechatSocialPlugin';
import { extra, isDevelopmentEnv, isSingularEnabled, SingularLinkDomain } from '@/core/config/RuntimeConfig';
import { isSingularNativeModuleAvailable } from '@/platform/singularSdk';

/**
 * Every address that the phone hands to the app comes here before it is routed. `null` opens no screen: whoever waits
 * for the address (the sign-in page of a provider, WeChat, the attribution SDK) gets it another way.
 */
export function redirectSystemPath(
  { path, initial }: { path: string; initial: boolean },
  { hasAttributionSdk = isSingularNativeModuleAvailable, wechat = wechatSocialPlugin } = {},
): string | null {
  try {
    // What follows the path holds the codes and tokens of a sign-in.
    log('received', { path: path.replace(/[?#].*$/s, ''), initial });
    if (isOAuthCallback(path)) return null;
    if (isSingularTrackingLink(path)) {
      if (isSingularEnabled && hasAttributionSdk()) return null;
      if (isDevelopmentEnv) console.warn(PREFIX, 'an attribution link, but this build has no SDK for it');
      return '/';
    }
    if (isWechatCallbackPath(path)) {
      handToWechat(path, wechat);
      return null;
    }
    return path;
  } catch (error) {
    console.error(PREFIX, 'failed', error);
    return '/';
  }
}

const PREFIX = '[Native Intent]';
const log = (...words: unknown[]) => console.log(PREFIX, ...words);

/** The way back from the page where Google or Naver signs the user in. */
function isOAuthCallback(path: string): boolean {
  let place = path;
  if (path.includes('://')) {
    const url = parse(path);
    const scheme = String(extra?.DEEP_LINK_SCHEME || 'quilmarapp').toLowerCase();
    if (url?.protocol !== `${scheme}:`) return false;
    place = url.host + url.pathname;
  }
  return /^\/*oauth\/(google|naver)\/?([?#]|$)/.test(place);
}

const isSingularTrackingLink = (path: string) =>
  SingularLinkDomain !== '' && parse(path)?.host.toLowerCase() === SingularLinkDomain;

/** WeChat's addresses carry its id of the app, which begins with "wx", in front of their path. */
const isWechatCallbackPath = (path: string) => /^\/?wx/.test(path.replace(/^[^/?#]*:\/\/[^/?#]*/, ''));

function handToWechat(path: string, wechat: Pick<typeof wechatSocialPlugin, 'handleCallback'>): void {
  try {
    log('handled by WeChat:', wechat.handleCallback(path));
  } catch (error) {
    console.error(PREFIX, 'WeChat failed', error);
  }
}

function parse(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}
