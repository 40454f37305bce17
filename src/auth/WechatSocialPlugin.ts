import { loadWechatSdk, type WechatSdk } from '@/platform/wechatSdk';
import { WECHAT_CONFIG } from '@/core/config/ApiConfig';
import { WebDomain } from '@/core/config/RuntimeConfig';

/** Whoever asks WeChat for a sign-in installs it, with the state that was sent along. */
interface WechatAuthCallback {
  (code: string): void;
  state?: string;
}

/**
 * The app's side of WeChat: registers the app once, which sharing relies on, and takes the links with which WeChat
 * comes back. In a build without the SDK there is no WeChat, and nothing fails.
 */
export class WechatSocialPlugin {
  initialized = false;
  private sdk: Sdk | null = null;
  private readonly loading: Promise<void>;

  constructor(load = loadWechatSdk) {
    this.loading = load().then(
      (sdk) => {
        if (sdk && isUsable(sdk)) this.sdk = sdk;
      },
      (error) => console.error('加载微信 SDK 失败:', error),
    );
    void this.initialize();
  }

  async initialize(): Promise<void> {
    await this.loading;
    if (this.initialized || !this.sdk) return;
    try {
      await this.sdk.registerApp(WECHAT_CONFIG.APP_ID ?? '', WECHAT_CONFIG.UNIVERSAL_LINK);
      this.initialized = true;
    } catch (error) {
      console.error('微信 SDK 注册失败:', error);
    }
  }

  /** Whether the WeChat app is installed. */
  async isAvailable(): Promise<boolean> {
    await this.initialize();
    try {
      return (await this.sdk?.isWXAppInstalled()) ?? false;
    } catch {
      return false;
    }
  }

  /** True when the link was WeChat's and has been dealt with. */
  handleCallback(url: string): boolean {
    if (!isFromWechat(url)) return false;
    if (url.includes('code=')) {
      deliverCode(url);
      return true;
    }
    if (!this.sdk?.handleOpenURL) return false;
    try {
      this.sdk.handleOpenURL(url);
      return true;
    } catch (error) {
      console.error('处理微信回调失败:', error);
      return false;
    }
  }
}

export default new WechatSocialPlugin();

type Sdk = Pick<WechatSdk, 'registerApp' | 'sendAuthRequest' | 'isWXAppInstalled' | 'handleOpenURL'>;

const isUsable = (sdk: Partial<WechatSdk>): sdk is Sdk =>
  [sdk.registerApp, sdk.sendAuthRequest, sdk.isWXAppInstalled].every((call) => typeof call === 'function');

function isFromWechat(url: string): boolean {
  const appId = WECHAT_CONFIG.APP_ID;
  if (!appId) return false;
  // WeChat's own links begin with the app id, and that with "wx"; some configurations leave the "wx" out.
  const scheme = appId.startsWith('wx') ? appId : `wx${appId}`;
  return url.startsWith(scheme) || (WebDomain !== '' && url.includes(WebDomain) && url.includes(appId));
}

/** A sign-in waits for the code under this global name. Anybody can write a link with a code, but not with its state. */
function deliverCode(url: string): void {
  const code = readParameter(url, 'code');
  const { wechatAuthCallback } = globalThis as { wechatAuthCallback?: WechatAuthCallback };
  if (!code) console.error('微信回调中没有授权码');
  else if (!wechatAuthCallback) console.warn('没有等待微信授权码的回调，已忽略');
  else if (!wechatAuthCallback.state || readParameter(url, 'state') !== wechatAuthCallback.state)
    console.warn('微信授权码不属于本次登录，已忽略');
  else wechatAuthCallback(code);
}

function readParameter(url: string, name: 'code' | 'state'): string | null {
  if (!url.startsWith('http')) return url.split(`${name}=`)[1]?.split('&')[0] ?? null;
  try {
    return new URL(url).searchParams.get(name);
  } catch {
    return null;
  }
}
