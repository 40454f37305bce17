/*
 * Builds the text of browser functions that run inside the page being captured, not in the app.
 * The mapping step swaps addresses in image attributes, inline styles and style sheets for the
 * data URIs the app supplied, matching each address both resolved against the page and as written.
 * The waiting step must follow it, since it collects pictures not yet complete and background
 * addresses from computed styles, and gives up at a shared deadline. Diagnostics only read the
 * page, so the capture script can post them after either step. The attribute lists enter as JSON
 * because the page cannot import modules.
 */
import { IMAGE_SOURCE_ATTRIBUTES, SRCSET_ATTRIBUTES } from '../imageAttributes';

/**
 * The attributes left when those a browser reads by itself are taken out. The page uses the rest
 * twice: an image that got its mapped picture loses them all, and an image with neither src nor
 * srcset takes the first non-empty one as its src. The filter keeps the order of the shared list,
 * so that order decides which address wins. If the list holds data-src, an image bearing only
 * data-src="b.png" ends up with src="b.png". A name added to the shared list counts as
 * late-loading here, and is stripped from mapped images, unless it is excluded in this filter.
 */
const LAZY_ATTRIBUTES = IMAGE_SOURCE_ATTRIBUTES.filter(
  (name) => !['src', 'poster', 'href', 'xlink:href'].includes(name),
);

/** The part of the capture script that brings a document's pictures into it, and waits for them. */
export const CAPTURE_RESOURCES = String.raw`
  var IMAGE_SOURCE_ATTRIBUTES = ${JSON.stringify(IMAGE_SOURCE_ATTRIBUTES)};
  var SRCSET_ATTRIBUTES = ${JSON.stringify(SRCSET_ATTRIBUTES)};
  var LAZY_ATTRIBUTES = ${JSON.stringify(LAZY_ATTRIBUTES)};
  var CSS_ADDRESS = /url\(\s*(?:"([^"]*)"|'([^']*)'|([^)"']*))\s*\)/gi;

  /** Every wait ends at the deadline at the latest. */
  function until(deadline, work) {
    return Promise.race([work, new Promise(function (go) { setTimeout(go, Math.max(0, deadline - Date.now())); })]);
  }
  function decodeEntities(text) {
    return text.replace(/&amp;/g, '&').replace(/&quot;/g, '"').replace(/&#39;/g, "'").replace(/&lt;/g, '<').replace(/&gt;/g, '>');
  }
  function unquote(text) { return text.trim().replace(/^["']/, '').replace(/["']$/, ''); }
  function normalizeUrl(reference) {
    var address = unquote(decodeEntities(String(reference || '')));
    if (!address || address === 'none' || /^data:/i.test(address)) return '';
    try { return new URL(address, document.baseURI || location.href).href; } catch (error) { return address; }
  }

  function applyMappedImageDataUris(map) {
    function getMappedImageDataUri(reference) {
      var plain = unquote(String(reference || ''));
      return [normalizeUrl(reference), plain, decodeEntities(plain)].reduce(function (found, address) {
        return found || (Object.prototype.hasOwnProperty.call(map, address) ? map[address] : '');
      }, '');
    }
    function first(names, find) {
      return names.reduce(function (found, name) { return found || find(name); }, '');
    }
    function textFor(element) {
      return first(SRCSET_ATTRIBUTES, function (name) {
        var candidates = decodeEntities(element.getAttribute(name) || '').split(',').reverse();
        return first(candidates, function (candidate) { return getMappedImageDataUri(candidate.trim().split(/\s+/)[0]); });
      }) || first(IMAGE_SOURCE_ATTRIBUTES, function (name) { return getMappedImageDataUri(element.getAttribute(name)); });
    }
    function remove(element, names) { names.forEach(function (name) { element.removeAttribute(name); }); }
    function replaceInCss(css) {
      return css.replace(CSS_ADDRESS, function (all, a, b, c) {
        var text = getMappedImageDataUri(a || b || c);
        return text ? 'url("' + text.replace(/"/g, '%22') + '")' : all;
      });
    }
    function each(selector, change) {
      document.querySelectorAll(selector).forEach(function (element) { try { change(element); } catch (error) {} });
    }

    each('img', function (image) {
      var text = textFor(image);
      image.loading = 'eager';
      image.decoding = 'sync';
      image.setAttribute('loading', 'eager');
      image.setAttribute('decoding', 'sync');
      image.setAttribute('fetchpriority', 'high');
      if (text) {
        remove(image, SRCSET_ATTRIBUTES.concat('sizes', LAZY_ATTRIBUTES));
        image.src = text;
        // A script of the document that shows its pictures late finds no address any more, and would lose this one.
        image.addEventListener('error', function () { image.src = text; }, { once: true });
      } else if (!image.getAttribute('src') && !image.getAttribute('srcset')) {
        // The document's own script would show it when it is scrolled into view, which never happens here.
        var late = first(LAZY_ATTRIBUTES, function (name) { return image.getAttribute(name); });
        if (late) image.src = late;
      }
    });
    each('source', function (source) {
      var text = textFor(source);
      if (!text) return;
      source.setAttribute('srcset', text);
      source.setAttribute('data-quilmar-share-srcset', text);
      remove(source, ['data-srcset', 'data-lazy-srcset', 'imagesrcset', 'sizes']);
    });
    each('svg image, video', function (element) {
      IMAGE_SOURCE_ATTRIBUTES.forEach(function (name) {
        var text = getMappedImageDataUri(element.getAttribute(name));
        if (text) element.setAttribute(name, text);
      });
    });
    each('[style]', function (element) {
      var css = element.getAttribute('style'), carried = replaceInCss(css);
      if (carried !== css) element.setAttribute('style', carried);
    });
    each('style', function (style) {
      var carried = replaceInCss(style.textContent);
      if (carried !== style.textContent) style.textContent = carried;
    });
  }

  function settled(image) {
    return new Promise(function (go) {
      image.addEventListener('load', go, { once: true });
      image.addEventListener('error', go, { once: true });
    });
  }
  function waitForImages(deadline) {
    var waits = Array.from(document.images)
      // One that has failed says nothing more.
      .filter(function (image) { return !image.complete; })
      .map(settled);
    var behind = new Set();
    document.querySelectorAll('*').forEach(function (element) {
      var style = getComputedStyle(element);
      ['backgroundImage', 'borderImageSource', 'listStyleImage', 'maskImage', 'webkitMaskImage'].forEach(function (name) {
        var value = style[name];
        if (value && value !== 'none') value.replace(CSS_ADDRESS, function (all, a, b, c) {
          var address = normalizeUrl(a || b || c);
          if (address) behind.add(address);
          return all;
        });
      });
    });
    behind.forEach(function (address) {
      var image = new Image();
      waits.push(settled(image));
      image.src = address;
    });
    return until(deadline, Promise.all(waits));
  }

  function collectImageDiagnostics() {
    // Addresses are signed: what follows the path opens the file to whoever reads the log.
    function short(text) {
      if (/^data:/i.test(text)) return text.slice(0, 64) + '...(' + text.length + ')';
      return text.replace(/[?#][^\s,]*/g, '').slice(0, 240);
    }
    var images = Array.from(document.images);
    var unloaded = images
      .map(function (image, index) { return { image: image, index: index }; })
      .filter(function (one) { return !(one.image.complete && one.image.naturalWidth > 0 && one.image.naturalHeight > 0); });
    return {
      total: images.length,
      loaded: images.length - unloaded.length,
      unloadedCount: unloaded.length,
      unloaded: unloaded.slice(0, 8).map(function (one) {
        var image = one.image;
        return {
          index: one.index,
          complete: image.complete,
          naturalWidth: image.naturalWidth || 0,
          naturalHeight: image.naturalHeight || 0,
          src: short(image.getAttribute('src') || image.currentSrc || image.src || ''),
          dataSrc: short(image.getAttribute('data-src') || ''),
          srcset: short(image.getAttribute('srcset') || '')
        };
      })
    };
  }
`;
