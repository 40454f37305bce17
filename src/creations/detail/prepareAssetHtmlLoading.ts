import { insertBefore } from '../share/insertBefore';
import { PLACES_SCRIPT, placeStyles } from './picturePlaces';

/** What a document posts once its text can be read. */
export const ASSET_HTML_READY_MESSAGE = 'quilmar:asset-content-ready';

interface LoadingOptions {
  /** Comes back with the message. */
  requestId: string;
  /** Of the places where pictures are awaited, and of the icon in them. */
  backgroundColor: string;
  iconColor: string;
}

/** A document that says when its text can be read, and keeps places free for its pictures meanwhile. */
export function prepareAssetHtmlLoading(
  html: string,
  { requestId, backgroundColor, iconColor }: LoadingOptions,
): string {
  const style = `<style>${placeStyles(backgroundColor, iconColor)}</style>\n`;
  const message = JSON.stringify({ type: ASSET_HTML_READY_MESSAGE, requestId }).replace(/</g, '\\u003c');
  const script = `<script>${PLACES_SCRIPT}\n${READY_SCRIPT}(${message});</script>\n`;
  const styled = insertBefore(html, /<\/head>/i, style) ?? style + html;
  return insertBefore(styled, /<\/body>/i, script) ?? `${styled}\n${script}`;
}

const READY_SCRIPT = String.raw`(function (message) {
  function post() {
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify(message));
    else if (parent !== window) parent.postMessage(message, '*');
  }
  // Not the pictures: the text can be read before they come.
  function start() { requestAnimationFrame(function () { requestAnimationFrame(post); }); }
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
  else start();
})`;
