/** The parts of the WeChat SDK that the app uses, as its package exports them. Any call may fail. */
export interface WechatSdk {
  registerApp(appId: string, universalLink?: string): Promise<unknown>;
  isWXAppInstalled(): Promise<boolean>;
  sendAuthRequest(scope: string, state?: string): Promise<unknown>;
  /** Missing where the SDK hears of the links by itself. */
  handleOpenURL?(url: string): unknown;
}

/** `null` in a build without the SDK, in browsers and in plain Node. */
export const loadWechatSdk = async (): Promise<Partial<WechatSdk> | null> => null;
