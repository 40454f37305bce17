/**
 * The part of the capture script that says where a picture comes from: painted below the document, or appended to it.
 * Looks as `AssetShareFooter` does.
 */
export const CANVAS_FOOTER = String.raw`
  var QR = { width: 58, height: 62, gap: 8 };
  var SIDE = 16, ABOVE = 28, BELOW = 16, LINE = 14;
  var MOST_DISCLAIMER_LINES = 3, QR_LIMIT_MS = 2000;
  var FOOTER_FONT = '-apple-system, BlinkMacSystemFont, "Segoe UI", sans-serif';
  var BRAND_COLOR = '#AEAEB0', DISCLAIMER_COLOR = '#8A8A8E';

  function fontOf(weight) { return weight + ' 10px ' + FOOTER_FONT; }

  function wrapCanvasText(pen, text, limit, mostLines) {
    var lines = [], line = '';
    var characters = Array.from(text.replace(/\s+/g, ' ').trim());
    for (var index = 0; index < characters.length && lines.length < mostLines; index++) {
      if (line && pen.measureText(line + characters[index]).width > limit) {
        // Words stay whole. Chinese goes on anywhere.
        var word = /[a-z\u00c0-\u1eff]/i.test(characters[index]) ? / [^ \u2e80-\uffef]*$/.exec(line) : null;
        lines.push(word ? line.slice(0, word.index) : line);
        line = word ? word[0].slice(1) : '';
      }
      line = (line + characters[index]).replace(/^ /, '');
    }
    if (line && lines.length < mostLines) lines.push(line);
    return lines;
  }

  function measureCanvasFooter(config, width) {
    var left = SIDE + QR.width + QR.gap;
    var limit = Math.max(1, width - left - SIDE);
    var brand = config.footerBrandText || '';
    var disclaimer = config.footerDisclaimerText || '';
    var ruler = document.createElement('canvas').getContext('2d');
    if (ruler) ruler.font = fontOf(600);
    var wrapped = ruler ? wrapCanvasText(ruler, disclaimer, limit, MOST_DISCLAIMER_LINES) : [disclaimer];
    var lines = wrapped.map(function (text) {
      return { text: text, weight: 600, color: config.footerDisclaimerColor || DISCLAIMER_COLOR };
    });
    if (brand) lines.unshift({ text: brand, weight: 400, color: config.footerBrandColor || BRAND_COLOR });
    var textHeight = lines.length * LINE;
    var height = ABOVE + Math.max(QR.height, textHeight) + BELOW;
    return {
      height: height,
      metrics: function (top) {
        return {
          hasFooter: true, footerTop: top, footerBottom: top + height, footerHeight: height,
          footerTextLength: brand.length + wrapped.join('').length
        };
      },
      draw: function (pen, top, background, code) {
        pen.fillStyle = background;
        pen.fillRect(0, top, width, height);
        try {
          if (code) pen.drawImage(code, SIDE, top + ABOVE, QR.width, QR.height);
        } catch (error) {}
        pen.textBaseline = 'top';
        pen.textAlign = 'left';
        lines.forEach(function (line, index) {
          pen.font = fontOf(line.weight);
          pen.fillStyle = line.color;
          pen.fillText(line.text, left, top + ABOVE + Math.max(0, (QR.height - textHeight) / 2) + index * LINE, limit);
        });
      }
    };
  }

  function loadCanvasImage(address) {
    if (!address) return Promise.resolve(null);
    return new Promise(function (done) {
      var image = new Image();
      image.onload = function () { done(image); };
      image.onerror = function () { done(null); };
      setTimeout(done, QR_LIMIT_MS, null);
      image.src = address;
    });
  }

  function pageFooter(id, config, background, setStyle) {
    function element(name, style, text) {
      var made = document.createElement(name);
      setStyle(made, style);
      if (text) made.textContent = text;
      return made;
    }
    var line = { 'font-size': '10px', 'line-height': LINE + 'px', 'white-space': 'normal' };
    var footer = element('div', {
      display: 'flex', 'align-items': 'center', 'box-sizing': 'border-box', clear: 'both', position: 'relative',
      'z-index': '2147483647', width: '100%', 'min-width': '100%', 'flex-shrink': '0', overflow: 'visible', height: 'auto',
      padding: ABOVE + 'px ' + SIDE + 'px ' + BELOW + 'px', margin: '0', background: background, 'font-family': FOOTER_FONT
    });
    footer.id = id;
    if (config.qrCodeDataUri) {
      var code = element('img', {
        width: QR.width + 'px', height: QR.height + 'px', 'margin-right': QR.gap + 'px', 'object-fit': 'contain', flex: 'none'
      });
      code.src = config.qrCodeDataUri;
      footer.append(code);
    }
    var column = element('div', { flex: '1', display: 'flex', 'flex-direction': 'column', 'justify-content': 'center' });
    column.append(
      element('div', Object.assign({
        'font-weight': '400', 'text-align': 'left', color: config.footerBrandColor || BRAND_COLOR
      }, line), config.footerBrandText),
      element('div', Object.assign({
        'font-weight': '600', 'text-align': 'center', color: config.footerDisclaimerColor || DISCLAIMER_COLOR
      }, line), config.footerDisclaimerText)
    );
    footer.append(column);
    return footer;
  }

  function getFooterMetrics(footer) {
    var box = footer ? footer.getBoundingClientRect() : { top: 0, bottom: 0, height: 0 };
    return {
      hasFooter: Boolean(footer),
      footerTop: footer ? Math.ceil(box.top + scrollY) : 0,
      footerBottom: footer ? Math.ceil(box.bottom + scrollY) : 0,
      footerHeight: Math.ceil(box.height),
      footerTextLength: footer ? footer.textContent.trim().length : 0
    };
  }
`;
