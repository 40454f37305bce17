/** The parts of the WeChat SDK that the app uses, as its package exports them. Any call may fail. */
export interface WechatSdk {
  registerApp(appId: string, universalLink?: string): Promise<unknown>;
  isWXAppInstalled(): Promise<boolean>;
  sendAuthRequest(scope: string, state?: string): Promise<unknown>;
  /** Ends when the user comes back from WeChat, and fails when nothing was sent. */
  shareWebpage(page: WechatPage): Promise<unknown>;
  /** Missing where the SDK hears of the links by itself. */
  handleOpenURL?(url: string): unknown;
}

export interface WechatPage {
  title: string;
  description: string;
  webpageUrl: string;
  thumbImageUrl: string;
  /** 0 sends it to a chat, 1 puts it on the timeline. */
  scene: 0 | 1;
}

/** `null` in a build without the SDK, in browsers and in plain Node. */
export const loadWechatSdk = async (): Promise<Partial<WechatSdk> | null> => null;
