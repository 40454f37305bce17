import { CAPTCHA_CONFIG } from '@/core/config/ApiConfig';

/** What the captcha's page tells the app. Each message comes as JSON. */
export type CaptchaBridgeMessage =
  /** The vendor is ready. People see nothing yet, and many never will. */
  | { type: 'ready' }
  /** A challenge is drawn. */
  | { type: 'challengeVisible' }
  | { type: 'success'; captchaVerifyParam?: unknown }
  /** One attempt failed; the challenge stays. */
  | { type: 'fail'; result: unknown }
  /** Closed without success. */
  | { type: 'close' }
  | { type: 'error'; message?: string };

/** The page that runs the vendor's captcha. `language` is a tag such as "zh-CN". */
export function buildAliyunCaptchaHtml(
  region: string,
  prefix: string,
  sceneId: string,
  language: string,
): string {
  return `<!DOCTYPE html>
<html lang="${language}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>
html, body { margin: 0; padding: 0; width: 100%; height: 100%; background: transparent; }
#captcha-element, #captcha-button {
  display: block; width: 0; height: 0; margin: 0; padding: 0; border: 0; opacity: 0; overflow: hidden;
}
</style>
<script>
window.AliyunCaptchaConfig = {
  region: ${quoted(region)},
  prefix: ${quoted(prefix)},
  language: ${quoted(language)},
  lang: ${quoted(language)}
};
</script>
</head>
<body>
<a id="captcha-element"></a>
<button id="captcha-button" type="button" tabindex="-1" aria-hidden="true">verify</button>
<script>
(() => {
  const language = ${quoted(language)};
  let hasSucceeded = false;
  ${BRIDGE}
  ${CHALLENGE_WATCH}
  ${vendorScript(quoted(sceneId), quoted(CAPTCHA_CONFIG.SCRIPT_URL ?? ''))}
  ${ESCAPE}
})();
</script>
</body>
</html>`;
}

/** As a text of the page's script. */
const quoted = (text: string) => `'${text.replaceAll('\\', '\\\\').replaceAll("'", "\\'")}'`;

const BRIDGE = `
  const send = (message) => {
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(JSON.stringify(message));
  };
`;

/**
 * The vendor doesn't say when its challenge is on screen, so the page looks for itself: something with a size, with
 * content, and neither hidden nor cut away.
 */
const CHALLENGE_WATCH = `
  const hasContent = (element) => {
    if (element instanceof HTMLImageElement) return element.complete && element.naturalWidth > 0;
    if (element instanceof HTMLCanvasElement) return true;
    return Array.from(element.childNodes).some(
      (node) => node.nodeType === Node.TEXT_NODE && node.data.trim() !== ''
    );
  };
  const liesOutside = (box, frame) =>
    box.bottom <= frame.top || box.right <= frame.left || box.top >= frame.bottom || box.left >= frame.right;
  const isShown = (element) => {
    const box = element.getBoundingClientRect();
    if (box.width < 1 || box.height < 1) return false;
    if (liesOutside(box, { top: 0, left: 0, bottom: innerHeight, right: innerWidth })) return false;
    for (let around = element; around; around = around.parentElement) {
      const style = getComputedStyle(around);
      if (style.display === 'none' || style.visibility !== 'visible' || Number(style.opacity) === 0) return false;
      const cuts = /hidden|clip/.test(style.overflowX + style.overflowY);
      if (cuts && liesOutside(box, around.getBoundingClientRect())) return false;
    }
    return true;
  };
  const lookForChallenge = () => {
    const elements = document.body.querySelectorAll('*:not(script):not(style):not(link):not(meta)');
    if (!Array.from(elements).some((element) => hasContent(element) && isShown(element))) return;
    stopWatch();
    send({ type: 'challengeVisible' });
  };
  const observer = new MutationObserver(lookForChallenge);
  observer.observe(document.body, { childList: true, subtree: true, attributes: true, characterData: true });
  // Styles and images arrive without a change of the document.
  const timer = setInterval(lookForChallenge, 100);
  const stopWatch = () => {
    observer.disconnect();
    clearInterval(timer);
  };
  addEventListener('pagehide', stopWatch);
`;

/** A browser gives the keys to the frame that has the focus: the app wouldn't hear of the way back. */
const ESCAPE = `
  addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') close();
  });
`;

const vendorScript = (sceneId: string, scriptUrl: string) => `
  const close = () => {
    if (hasSucceeded) return;
    stopWatch();
    send({ type: 'close' });
  };
  const fail = (message) => send({ type: 'error', message });
  const setUp = () => {
    if (typeof window.initAliyunCaptcha !== 'function') return fail('initAliyunCaptcha_missing');
    // The vendor also asks the browser.
    try {
      Object.defineProperty(navigator, 'language', { value: language, configurable: true });
      Object.defineProperty(navigator, 'languages', { value: [language], configurable: true });
    } catch (error) {}
    window.initAliyunCaptcha({
      SceneId: ${sceneId},
      language,
      lang: language,
      mode: 'popup',
      element: '#captcha-element',
      button: '#captcha-button',
      getInstance() {
        send({ type: 'ready' });
        setTimeout(() => {
          const button = document.getElementById('captcha-button');
          if (button) button.click();
          else fail('captcha_button_missing');
        }, 60);
      },
      success(captchaVerifyParam) {
        hasSucceeded = true;
        stopWatch();
        send({ type: 'success', captchaVerifyParam });
      },
      fail(result) {
        send({ type: 'fail', result: result === undefined ? null : result });
      },
      onClose: close,
      onError(error) {
        fail((error && (error.msg || error.message)) || 'captcha_error');
      },
    });
  };
  const script = document.createElement('script');
  script.src = ${scriptUrl};
  script.onload = () => {
    try {
      setUp();
    } catch (error) {
      fail('captcha_setup_failed');
    }
  };
  script.onerror = () => fail('captcha_script_load_failed');
  document.head.append(script);
`;
