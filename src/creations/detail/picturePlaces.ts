// Pictures of a document that are still on their way, or lost, keep a place that tells what is missing.

/** How such a place looks: a sign for a picture on its own ground. */
export function placeStyles(backgroundColor: string, iconColor: string): string {
  // An SVG used as a background image inherits no colours from the page, so the stroke colour is
  // written into it. `encodeURIComponent` below then makes it fit for a data URL within a quoted
  // CSS value: quotes and angle brackets are escaped, and a colour such as #999 becomes %23999, as
  // a bare # would begin a fragment and cut the picture off. Both colours go in as they are and
  // have to be plain CSS colours without quotes.
  const icon =
    '<svg xmlns="http://www.w3.org/2000/svg" width="32" height="32" viewBox="0 0 24 24" fill="none" ' +
    `stroke="${iconColor}" stroke-width="1.2"><rect x="3" y="3" width="18" height="18" rx="3"/>` +
    '<circle cx="8.5" cy="8.5" r="1.5"/><path d="M21 15L16 10L5 21"/></svg>';
  // The rules hang on attributes and variables that `PLACES_SCRIPT` sets, and which it removes
  // once a picture has arrived, so a loaded one looks as the document wants. They need
  // `!important` to win over the document's own sizes. A reserved height is 0.5625 of the width,
  // at most 180: a width of 200 gives 112.5, and 400 stops at 180. A lost picture with a height of
  // 24 and no width gets 24 as its width too. The last rule uses `:where`, which adds no
  // specificity, so it yields to the document.
  return `
img[data-qm-image-state="loading"], img[data-qm-image-state="error"] {
  background-color: ${backgroundColor} !important;
  background-image: url("data:image/svg+xml,${encodeURIComponent(icon)}") !important;
  background-position: center !important; background-repeat: no-repeat !important;
  background-size: 32px 32px !important; color: transparent !important; }
/* What a browser draws in place of a lost picture, a sign or its words, has no say in its size. */
img[data-qm-image-state="error"] { contain: size !important; border: 0 !important; padding: 0 !important; }
img[data-qm-image-reserved] { min-height: var(--qm-image-reserved-height) !important; }
img[data-qm-image-auto-width] { width: min(var(--qm-image-width, 100%), 100%) !important; }
/* A cell of a table, say, is only as wide as what it holds. */
img[data-qm-image-state="error"][data-qm-image-auto-width] { min-width: min(var(--qm-image-width, 32px), 32px); }
/* Chromium takes a lost picture for a word, which has no width of its own. Whatever the document says still wins. */
:where(img[data-qm-image-state]:not([hidden])) { display: inline-block; }
`;
}

/** Runs inside a document: marks the pictures that are awaited or lost, which `placeStyles` then shows. */
export const PLACES_SCRIPT = String.raw`(function () {
  var STATE = 'data-qm-image-state', RESERVED = 'data-qm-image-reserved', AUTO_WIDTH = 'data-qm-image-auto-width';
  var HEIGHT = '--qm-image-reserved-height', WIDTH = '--qm-image-width';
  var watched = new WeakSet();

  // Such pictures count visits.
  function isUnseen(image) {
    return [image.style.width, image.style.height, image.getAttribute('width'), image.getAttribute('height')]
      .some(function (size) { return parseFloat(size) === 0; });
  }
  function settle(image) {
    if (image.naturalWidth > 0) {
      [STATE, RESERVED, AUTO_WIDTH].forEach(function (mark) { image.removeAttribute(mark); });
      [HEIGHT, WIDTH].forEach(function (name) { image.style.removeProperty(name); });
      return;
    }
    image.setAttribute(STATE, 'error');
    if (isUnseen(image)) return;
    // Without a size from the document it would vanish. What has a height alone may be an icon within a sentence.
    var box = image.getBoundingClientRect();
    if (!box.width && box.height) image.style.setProperty(WIDTH, box.height + 'px');
    if (!box.width) image.setAttribute(AUTO_WIDTH, '');
    if (!image.getBoundingClientRect().height) keepHeight(image);
  }
  function reserve(image) {
    var style = getComputedStyle(image);
    if (image.getBoundingClientRect().height > 0 || style.display === 'none' || isUnseen(image)) return;
    if (parseFloat(image.getAttribute('height')) > 0 || (style.aspectRatio && style.aspectRatio !== 'auto')) return;
    keepHeight(image);
  }
  function keepHeight(image) {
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
  }
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', start);
  else start();
})();`;
