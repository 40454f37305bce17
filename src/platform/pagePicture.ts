/**
 * Runs inside a page that is to become a picture: `pagePicture({ width, height, style })` answers with an image of the
 * whole document, which can be painted onto canvases of any size and stays sharp. `style` is what the body gets besides
 * its own.
 *
 * The page draws a copy of itself inside an SVG picture. Such a picture can load nothing, so it carries the page's
 * rules, and its fonts and pictures as texts. What can't be had is left out.
 */
export const PAGE_PICTURE = String.raw`
var pagePicture = (function () {
  var FETCH_LIMIT_MS = 5000;
  var ADDRESS = /url\(\s*(?:"([^"]*)"|'([^']*)'|([^)"']*))\s*\)/gi;
  // An SVG picture is as high as the document, and begins every motion anew.
  var AT_REST = '*,*::before,*::after{animation-duration:0s!important;animation-delay:0s!important;transition:none!important}';
  var texts = new Map();
  var isWhole = true;

  function within(ms, work) {
    return Promise.race([work, new Promise(function (done) { setTimeout(done, ms, ''); })]);
  }
  function readFile(blob) {
    return new Promise(function (done, fail) {
      var reader = new FileReader();
      reader.onload = function () { done(String(reader.result)); };
      reader.onerror = fail;
      reader.readAsDataURL(blob);
    });
  }
  async function fetchFile(address) {
    try {
      var answer = await fetch(address);
      return answer.ok ? answer : null;
    } catch (error) {
      isWhole = false;
      return null;
    }
  }
  async function fetchText(address) {
    var answer = await fetchFile(address);
    return answer ? readFile(await answer.blob()) : '';
  }
  function asText(address) {
    if (/^data:/i.test(address)) return address;
    if (!texts.has(address)) texts.set(address, within(FETCH_LIMIT_MS, fetchText(address).catch(function () { return ''; })));
    return texts.get(address);
  }

  /** The rules with everything that they refer to. */
  async function carrying(css, base) {
    var found = new Map();
    css.replace(ADDRESS, function (all, a, b, c) {
      var address = (a || b || c || '').trim();
      if (address && !/^(data:|#)/i.test(address)) found.set(address, '');
      return all;
    });
    await Promise.all(Array.from(found.keys(), async function (address) {
      try { found.set(address, await asText(new URL(address, base).href)); } catch (error) {}
    }));
    return css
      .replace(ADDRESS, function (all, a, b, c) {
        var text = found.get((a || b || c || '').trim());
        return text ? 'url("' + text + '")' : all;
      })
      .replace(/(\d*\.?\d+)[dls]?vh\b/g, function (all, share) { return share * innerHeight / 100 + 'px'; });
  }

  /** Of the fonts only those that the page has needed: the Chinese ones come in a hundred files. */
  function isUnused(rule) {
    if (!(rule instanceof CSSFontFaceRule)) return false;
    var plain = function (value) { return (value || '').replace(/["'\s]/g, '').toLowerCase(); };
    var family = plain(rule.style.getPropertyValue('font-family'));
    var range = plain(rule.style.getPropertyValue('unicode-range'));
    return !Array.from(document.fonts || []).some(function (face) {
      return face.status === 'loaded' && plain(face.family) === family && (!range || plain(face.unicodeRange) === range);
    });
  }
  async function sheetText(sheet, base) {
    var rules;
    try { rules = Array.from(sheet.cssRules); } catch (error) {
      // Another server's sheet is closed to the page, but may be given to whoever asks for it.
      var answer = await within(FETCH_LIMIT_MS, fetchFile(sheet.href));
      if (!answer) return '';
      var style = document.implementation.createHTMLDocument('').head.appendChild(document.createElement('style'));
      style.textContent = await answer.text();
      rules = Array.from(style.sheet ? style.sheet.cssRules : []);
    }
    var parts = await Promise.all(rules.map(function (rule) {
      if (rule.styleSheet) return sheetText(rule.styleSheet, rule.styleSheet.href || base);
      return isUnused(rule) ? '' : carrying(rule.cssText, base);
    }));
    var media = sheet.media && sheet.media.mediaText;
    return media ? '@media ' + media + '{' + parts.join('\n') + '}' : parts.join('\n');
  }
  async function styleText() {
    var sheets = Array.from(document.styleSheets).filter(function (sheet) { return !sheet.disabled; });
    var parts = await Promise.all(sheets.map(function (sheet) { return sheetText(sheet, sheet.href || document.baseURI); }));
    return parts.concat(AT_REST).join('\n');
  }

  /** What a copied element doesn't bring along by itself. */
  async function complete(copy, original) {
    Array.from(copy.attributes).forEach(function (attribute) {
      // Pages may have names that XML doesn't take.
      if (!/^[a-z_][\w.-]*(:[a-z_][\w.-]*)?$/i.test(attribute.name)) copy.removeAttributeNode(attribute);
    });
    if (/url\(|vh/i.test(copy.getAttribute('style') || '')) {
      copy.setAttribute('style', await carrying(copy.getAttribute('style'), document.baseURI));
    }
    if (original instanceof HTMLImageElement) {
      ['srcset', 'sizes', 'loading'].forEach(function (name) { copy.removeAttribute(name); });
      var text = original.naturalWidth > 0 ? await asText(original.currentSrc || original.src) : '';
      if (text) copy.setAttribute('src', text);
      else {
        isWhole = false;
        copy.removeAttribute('src');
        // It keeps its place: whoever cuts the page into sheets has measured it.
        copy.style.cssText += ';visibility:hidden!important;box-sizing:border-box!important;' +
          'width:' + original.offsetWidth + 'px!important;height:' + original.offsetHeight + 'px!important';
      }
    } else if (original instanceof SVGImageElement) {
      var picture = await asText(new URL(original.href.baseVal, document.baseURI).href);
      if (picture) copy.setAttribute('href', picture);
    } else if (original instanceof HTMLCanvasElement) {
      var drawn = document.createElement('img');
      Array.from(copy.attributes).forEach(function (attribute) { drawn.setAttribute(attribute.name, attribute.value); });
      drawn.src = original.toDataURL();
      copy.replaceWith(drawn);
    }
  }

  /** One picture may be lost. Without a connection all are, and so are the rules: that is not what the user saw. */
  async function assertConnected() {
    var hasRules = Array.from(document.querySelectorAll('link[rel~="stylesheet"]')).every(function (link) { return link.sheet; });
    if ((isWhole && hasRules) || !/^http/i.test(document.baseURI)) return;
    var answer = await within(FETCH_LIMIT_MS, fetch(document.baseURI, { mode: 'no-cors', cache: 'no-store' }));
    if (!answer) throw new Error('The host of the page does not answer');
  }

  return async function (wanted) {
    var copy = document.body.cloneNode(true);
    var originals = document.body.querySelectorAll('*');
    var completed = Array.from(copy.querySelectorAll('*'), function (element, index) {
      return complete(element, originals[index]).catch(function () {});
    });
    var css = (await Promise.all([styleText()].concat(completed)))[0];
    await assertConnected();
    // Something unseen takes their place: rules for a first, last or third element must find the same ones as before.
    copy.querySelectorAll('script, noscript, template, link, source').forEach(function (element) {
      element.replaceWith(document.createElement('template'));
    });
    Object.keys(wanted.style).forEach(function (name) { copy.style.setProperty(name, wanted.style[name], 'important'); });
    var style = document.createElement('style');
    style.textContent = css;
    copy.prepend(style);
    // The language chooses the shapes of Chinese characters, and rules may begin at the root.
    var root = document.documentElement.cloneNode(false);
    root.append(copy);

    var content = new XMLSerializer().serializeToString(root).replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g, '');
    var svg = '<svg xmlns="http://www.w3.org/2000/svg" width="' + wanted.width + '" height="' + wanted.height + '">' +
      '<foreignObject x="0" y="0" width="100%" height="100%">' + content + '</foreignObject></svg>';
    return new Promise(function (done, fail) {
      var image = new Image();
      image.onload = function () { done(image); };
      image.onerror = function () { fail(new Error('svg image load failed')); };
      image.src = 'data:image/svg+xml;charset=utf-8,' + encodeURIComponent(svg);
    });
  };
})();`;
