/**
 * Runs inside a page that leaves the screen: shows whole what scrolls there, or is cut off. A table that is wider than
 * the page becomes smaller. Elements for which `isExempt` is true stay as they are.
 */
export const UNCLIP = String.raw`
function unclip(isExempt) {
  function set(element, values) {
    Object.keys(values).forEach(function (name) { element.style.setProperty(name, values[name], 'important'); });
  }
  document.body.querySelectorAll('*').forEach(function (element) {
    if (!element.firstElementChild || element instanceof SVGElement || (isExempt && isExempt(element))) return;
    var style = getComputedStyle(element);
    // The styles for sharing have already opened some of them, and left them too small.
    var own = /overflow/i.test(element.getAttribute('style') || '') ? element.getAttribute('style') : '';
    if (element.scrollHeight > element.clientHeight + 2 && (own || /auto|scroll|hidden|clip/.test(style.overflowY || style.overflow))) {
      set(element, {
        height: 'auto', 'min-height': '0', 'max-height': 'none', overflow: 'visible', 'overflow-y': 'visible'
      });
      if (style.position === 'fixed') {
        set(element, { position: 'relative', left: 'auto', right: 'auto', top: 'auto', bottom: 'auto' });
      }
    }
    var isScrolledSideways = /auto|scroll/.test(style.overflowX) || /overflow(-x)?\s*:\s*(auto|scroll)/i.test(own);
    if (isScrolledSideways && element.clientWidth > 0 && element.scrollWidth > element.clientWidth + 2) {
      var share = element.clientWidth / element.scrollWidth;
      Array.from(element.children).forEach(function (child) {
        child.style.setProperty('zoom', String(share * (parseFloat(child.style.zoom) || 1)));
      });
    }
  });
}`;
