/*
 * Sends content through the system's share sheet or the WeChat SDK, and reports each send as a
 * `ShareResult`. Both ways catch what is thrown and put its text into `error`. Analytics hears of
 * a share after the success check and is not waited for.
 */
import firebaseAnalytics from '@/analytics/FirebaseAnalyticsService';
import wechat from '@/auth/WechatSocialPlugin';
import { shareSheet } from '@/platform/shareSheet';
import { loadWechatSdk } from '@/platform/wechatSdk';

export enum SharePlatform {
  WECHAT_SESSION = 'wechat_session',
  WECHAT_TIMELINE = 'wechat_timeline',
}

/** A web page, as WeChat shows it. */
export interface ShareContent {
  title: string;
  description: string;
  webpageUrl?: string;
  /** The small picture beside it. */
  imageUrl?: string;
  /** What analytics calls it. */
  contentType?: string;
}

export interface ShareResult {
  success: boolean;
  platform?: SharePlatform;
  error?: string;
}

/** Callers compare a failure with this text, and stay silent. */
export const DISMISSED = '用户取消了分享';

/** Sends messages and web pages to other apps. No operation fails: the result tells. */
class ShareService {
  getInstance(): ShareService {
    return this;
  }

  shareToWechatSession(content: ShareContent): Promise<ShareResult> {
    return shareToWechat(content, SharePlatform.WECHAT_SESSION);
  }

  shareToWechatTimeline(content: ShareContent): Promise<ShareResult> {
    return shareToWechat(content, SharePlatform.WECHAT_TIMELINE);
  }

  isWechatInstalled(): Promise<boolean> {
    return wechat.isAvailable();
  }

  /**
   * An empty title is left out of the call altogether, not passed on as an empty string.
   */
  async shareToSystem(message: string, title?: string, contentType = 'link'): Promise<ShareResult> {
    try {
      const outcome = await shareSheet.shareMessage({ message, ...(title && { title }) });
      // Closing the sheet is not an exception, but it counts as no success. The fixed text lets
      // callers tell it from a real failure.
      if (outcome === 'dismissed') return { success: false, error: DISMISSED };
      if (outcome !== 'shared') return { success: false, error: '未知错误' };
      void firebaseAnalytics.trackShare(contentType, 'system', 'unconfirmed');
      return { success: true };
    } catch (error) {
      return { success: false, error: reasonOf(error) };
    }
  }
}

export default new ShareService();

/**
 * Missing addresses become empty strings before they reach the SDK, and a missing content type is
 * counted as 'link'.
 */
async function shareToWechat(
  { title, description, webpageUrl = '', imageUrl = '', contentType = 'link' }: ShareContent,
  platform: SharePlatform,
): Promise<ShareResult> {
  try {
    await wechat.initialize();
    const sdk = await loadWechatSdk();
    // Covers both an SDK that did not load and one without this method. The throw ends in the
    // `catch` below, so the caller gets a result with this text.
    if (!sdk?.shareWebpage) throw new Error('This build has no WeChat');
    // WeChat's own numbers: 0 is a chat, 1 the timeline. A third platform would fall to 1 unless
    // it gets a case here.
    const scene = platform === SharePlatform.WECHAT_SESSION ? 0 : 1;
    await sdk.shareWebpage({ title, description, webpageUrl, thumbImageUrl: imageUrl, scene });
    void firebaseAnalytics.trackShare(contentType, platform, 'completed');
    return { success: true, platform };
  } catch (error) {
    return { success: false, platform, error: reasonOf(error) };
  }
}

/**
 * Something thrown that is not an `Error` has no dependable message, so a general text takes its
 * place.
 */
const reasonOf = (error: unknown) => (error instanceof Error ? error.message : '分享失败');
