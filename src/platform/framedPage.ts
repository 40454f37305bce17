/**
 * What a page given as text needs to run inside a browser's frame as it does in a phone's web view. The frame keeps
 * the page apart from the app: it may run scripts, but has no origin of its own, so it can't reach the app's storage.
 */
export const FRAME_RIGHTS = 'allow-scripts allow-forms allow-popups';

export interface FramedPage {
  html: string;
  baseUrl?: string;
  scriptBeforeContent?: string;
}

export function framedPage({ html, baseUrl, scriptBeforeContent = '' }: FramedPage): string {
  const base = baseUrl && !/<base\s/i.test(html) ? `<base href="${escapeAttribute(baseUrl)}">` : '';
  const head = `${base}<script>${PHONE_LIKE}</script><script>${scriptBeforeContent}</script>`;
  // Behind the opening tags, or the browser would read the page in its ancient mode.
  const start = /^\s*(<!doctype[^>]*>)?\s*(<html[^>]*>)?\s*(<head[^>]*>)?/i.exec(html)?.[0].length ?? 0;
  return html.slice(0, start) + head + html.slice(start);
}

/** The text that a page posted, or `null` when the message is the page's own business with other frames. */
export function postedText(data: unknown): string | null {
  const text = typeof data === 'object' && data !== null && MESSAGE_KEY in data ? data[MESSAGE_KEY] : null;
  return typeof text === 'string' ? text : null;
}

const MESSAGE_KEY = 'postedToApp';

// Pages without an origin get an error when they so much as touch their storage. They find an empty one instead.
const PHONE_LIKE = `
window.ReactNativeWebView = {
  postMessage: function (text) { parent.postMessage({ ${MESSAGE_KEY}: String(text) }, '*'); }
};
['localStorage', 'sessionStorage'].forEach(function (name) {
  try { window[name]; } catch (error) {
    var entries = new Map();
    Object.defineProperty(window, name, { value: {
      getItem: function (key) { return entries.has(String(key)) ? entries.get(String(key)) : null; },
      setItem: function (key, value) { entries.set(String(key), String(value)); },
      removeItem: function (key) { entries.delete(String(key)); },
      clear: function () { entries.clear(); },
      key: function (index) { return Array.from(entries.keys())[index] || null; },
      get length() { return entries.size; }
    } });
  }
});
try { document.cookie; } catch (error) {
  Object.defineProperty(document, 'cookie', { value: '', writable: true });
}`;

const escapeAttribute = (text: string) => text.replace(/&/g, '&amp;').replace(/"/g, '&quot;');
