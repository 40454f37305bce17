/*
 * Builds the HTML of a page for one diagram as a string, and reads the height which that page
 * posts back. Values cross into the page as percent-encoded JSON, and the page's script decodes
 * them before anything is drawn. If the inlined copy of the renderer has not set window.mermaid,
 * the page tries the app's address and then the public copy; with none of them it shows the source
 * as text. Drawing waits until the body has a width, and later changes of size are measured and
 * posted again.
 */
import { encodePercent } from '@/core/util/percentEncoding';
import type { ScriptCopy } from '@/platform/localPage';
import { DIAGRAM_THEME } from './diagramTheme';

/**
 * An empty script object is allowed: the first script element is then empty, the address becomes
 * an empty string, and load goes straight on to the public copy.
 */
interface DiagramPage {
  /**
   * Set through textContent in the page, so an angle bracket in it begins no element there.
   */
  source: string;
  /** The app's own copy of the script that draws. */
  script: ScriptCopy;
  /** Is asked when that one can't be used. */
  publicCopy: { url: string; integrity: string };
}

/** The page that draws one diagram and posts how high it became. */
export const diagramPage = ({ source, script, publicCopy }: DiagramPage): string => `<!DOCTYPE html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>
html, body { margin: 0; background: #f4e8d5; color: #806237; }
main { display: block; width: 100%; overflow: hidden; }
/* The source would flash by. It stays only where it can't be drawn. */
#mmd { visibility: hidden; margin: 0; padding: 8px; white-space: pre-wrap; overflow-wrap: anywhere; }
/* Labels at the edge of a chart reach over it. */
#mmd svg { display: block; overflow: visible; width: 100% !important; height: auto !important; max-width: none !important; }
</style>
</head>
<body>
<main><pre id="mmd" class="mermaid"></pre></main>
<script>${script.text?.replace(/<\/(?=script)/gi, '<\\/') ?? ''}</script>
<script>
var read = function (text) { return JSON.parse(decodeURIComponent(text)); };
var source = read('${literal(source)}');
var own = { url: read('${literal(script.address ?? '')}') };
var theme = ${JSON.stringify(DIAGRAM_THEME)};
var publicCopy = read('${literal(publicCopy)}');
${DRAW}
</script>
</body>
</html>`;

/** Encoded so that no character of a value can end the text that carries it. */
const literal = (value: unknown) => encodePercent(JSON.stringify(value)).replace(/'/g, '%27');

/**
 * Relies on source, own, theme and publicCopy, which the page declares just before it. As this is
 * a template literal, a backslash or a dollar sign with a brace would be read here and not by the
 * page. draw can run more than once, as when the page is hidden again during rendering, so it
 * first removes the processed mark and restores the source.
 */
const DRAW = `
function post(height) {
  window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'height', height: height }));
}
function load(script, done, failed) {
  try {
    if (!script.url) throw new Error('no address');
    var element = document.createElement('script');
    if (script.integrity) {
      element.integrity = script.integrity;
      element.crossOrigin = 'anonymous';
    }
    element.onload = done;
    element.onerror = failed;
    element.src = script.url;
    document.head.appendChild(element);
  } catch (error) {
    failed();
  }
}
// Nothing has a size while the page is hidden. Its window may keep its own, and then tells nobody when it is shown.
function isHidden() { return !document.body.offsetWidth; }
function watchSize(task) {
  new ResizeObserver(function (sizes, observer) { if (!isHidden()) task(observer); }).observe(document.body);
}
function draw() {
  var element = document.getElementById('mmd');
  // Letters have to be measured.
  if (isHidden()) return watchSize(function (observer) { observer.disconnect(); draw(); });
  var postedHeight;
  function measure() {
    var height = (document.body && document.body.scrollHeight) || document.documentElement.scrollHeight || 0;
    if (height !== postedHeight) post(postedHeight = height);
  }
  function drawn() {
    if (isHidden()) return draw();
    // The renderer takes away what it can't read.
    if (!element.querySelector('svg')) element.textContent = source;
    element.style.visibility = 'visible';
    measure();
    watchSize(measure);
    // Off the screen, browsers put off what the other would tell.
    addEventListener('resize', measure);
  }
  try {
    element.removeAttribute('data-processed');
    element.textContent = source;
    if (!window.mermaid) return drawn();
    mermaid.initialize({
      startOnLoad: false, securityLevel: 'strict', logLevel: 5, suppressErrorRendering: true,
      theme: theme.theme, themeVariables: theme.themeVariables
    });
    Promise.resolve(mermaid.run ? mermaid.run() : mermaid.init(undefined, '.mermaid')).then(drawn, drawn);
  } catch (error) {
    element.style.visibility = 'visible';
    post(0);
  }
}
function usePublicCopy() { load(publicCopy, draw, draw); }
if (window.mermaid) draw();
else load(own, function () { window.mermaid ? draw() : usePublicCopy(); }, usePublicCopy);
`;

/** The height that the page has posted; null for anything else. */
export function postedHeight(message: string): number | null {
  // Covers the destructuring as well as the parsing, since taking a field from null throws too.
  try {
    const { height } = JSON.parse(message || '{}') as { height?: unknown };
    // The page posts 0 when drawing throws. That becomes null here, and the view then keeps the
    // height it has.
    return typeof height === 'number' && Number.isFinite(height) && height > 0 ? height : null;
  } catch {
    return null;
  }
}
