import { createElement, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { WebViewProps } from 'react-native-webview';

/** A page shown inside the app: a web view on phones, a frame in the browser. */
export interface WebFrameProps {
  /**
   * An address, or the text of a page. `baseUrl` is where the page's relative links lead; a page that lies on the phone
   * may read the files of `readableFolder`.
   */
  source: { uri: string; readableFolder?: string } | { html: string; baseUrl?: string };
  /** What a screen reader calls the page. */
  title: string;
  /**
   * A script that runs before the page's own. A browser runs it only in pages given as text: it keeps apart the
   * pages of other addresses.
   */
  scriptBeforeContent?: string;
  /** Texts that the page posts through `window.ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void;
  /** The end of loading, successful or not. */
  onLoadEnd?: () => void;
  onError?: (failure: WebFrameFailure) => void;
  /** The page was written by others and has nothing to do in the app: a browser lets it run its scripts, and no more. */
  isForeign?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** Settings of the phone's web view that a frame doesn't have. */
  phone?: PhoneSettings;
}

export interface WebFrameFailure {
  /** `terminated`: the system has ended the page's process. */
  reason: 'load' | 'http' | 'terminated';
  description: string;
}

export type PhoneSettings = Pick<
  WebViewProps,
  | 'androidLayerType'
  | 'automaticallyAdjustContentInsets'
  | 'bounces'
  | 'cacheEnabled'
  | 'domStorageEnabled'
  | 'incognito'
  | 'injectedJavaScript'
  | 'javaScriptEnabled'
  | 'mixedContentMode'
  | 'nestedScrollEnabled'
  | 'overScrollMode'
  | 'scrollEnabled'
  | 'sharedCookiesEnabled'
  | 'showsHorizontalScrollIndicator'
  | 'showsVerticalScrollIndicator'
  | 'thirdPartyCookiesEnabled'
>;

/** Without a device there is no page, only the element with its callbacks, for tests to call. */
export const WebFrame = (props: WebFrameProps): ReactNode => createElement('WebFrame', props);
