import { insertBefore } from '../share/insertBefore';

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
  const script = `<script>${LOADING_SCRIPT}(${message});</script>\n`;
  const styled = insertBefore(html, /<\/head>/i, style) ?? style + html;
  return insertBefore(styled, /<\/body>/i, script) ?? `${styled}\n${script}`;
}

function placeStyles(backgroundColor: string, iconColor: string): string {
  const icon =
    '<svg xmlns="http://www.w3.org/2000/svg" width="32" height="32" viewBox="0 0 24 24" fill="none" ' +
    `stroke="${iconColor}" stroke-width="1.2"><rect x="3" y="3" width="18" height="18" rx="3"/>` +
    '<circle cx="8.5" cy="8.5" r="1.5"/><path d="M21 15L16 10L5 21"/></svg>';
  return `
img[data-qm-image-state="loading"], img[data-qm-image-state="error"] {
  background-color: ${backgroundColor} !important;
  background-image: url("data:image/svg+xml,${encodeURIComponent(icon)}") !important;
  background-position: center !important; background-repeat: no-repeat !important;
  background-size: 32px 32px !important; color: transparent !important; }
img[data-qm-image-reserved] { min-height: var(--qm-image-reserved-height) !important; }
img[data-qm-image-auto-width] { width: 100% !important; }
`;
}

const LOADING_SCRIPT = String.raw`(function (message) {
  var STATE = 'data-qm-image-state', RESERVED = 'data-qm-image-reserved', AUTO_WIDTH = 'data-qm-image-auto-width';
  var HEIGHT = '--qm-image-reserved-height';
  var watched = new WeakSet();

  function settle(image) {
    if (image.naturalWidth > 0) {
      [STATE, RESERVED, AUTO_WIDTH].forEach(function (mark) { image.removeAttribute(mark); });
      image.style.removeProperty(HEIGHT);
    } else image.setAttribute(STATE, 'error');
  }
  function reserve(image) {
    var style = getComputedStyle(image);
    if (image.getBoundingClientRect().height > 0 || style.display === 'none') return;
    if (parseFloat(image.getAttribute('height')) > 0 || (style.aspectRatio && style.aspectRatio !== 'auto')) return;
    var width = image.getBoundingClientRect().width;
    if (!width) {
      image.setAttribute(AUTO_WIDTH, '');
      width = image.getBoundingClientRect().width || (image.parentElement && image.parentElement.clientWidth) || 280;
    }
    image.setAttribute(RESERVED, '');
    image.style.setProperty(HEIGHT, Math.min(180, width * 0.5625) + 'px');
  }
  function watch(image) {
    if (!image.hasAttribute('src') && !image.hasAttribute('srcset')) return;
    if (!watched.has(image)) {
      watched.add(image);
      ['load', 'error'].forEach(function (event) { image.addEventListener(event, function () { settle(image); }); });
    }
    if (image.complete && image.naturalWidth > 0) return settle(image);
    image.setAttribute(STATE, 'loading');
    reserve(image);
    if (image.complete) settle(image);
  }
  function scan(node) {
    if (node.nodeType !== 1 && node.nodeType !== 9) return;
    if (node.nodeName === 'IMG') watch(node);
    node.querySelectorAll('img').forEach(watch);
  }
  function post() {
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify(message));
    else if (parent !== window) parent.postMessage(message, '*');
  }
  function start() {
    scan(document);
    if (window.MutationObserver) {
      new MutationObserver(function (changes) {
        changes.forEach(function (change) {
          if (change.type === 'attributes') scan(change.target);
          else change.addedNodes.forEach(scan);
        });
      }).observe(document.body || document.documentElement, {
        childList: true, subtree: true, attributes: true, attributeFilter: ['src', 'srcset']
      });
    }
    // Not the pictures: the text can be read before they come.
    requestAnimationFrame(function () { requestAnimationFrame(post); });
  }
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
  else start();
})`;
