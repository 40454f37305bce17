import { PAGE_PICTURE } from '@/platform/pagePicture';
import { UNCLIP } from '@/platform/unclipScript';
import { CANVAS_FOOTER } from './canvasFooter';
import { CAPTURE_RESOURCES } from './captureResources';

/**
 * Runs inside a document that is being shared: lays it out as one long page, paints that onto a canvas with the footer
 * below, and posts the PNG in pieces. It ends in one outcome, and says nothing after it.
 */
export const CAPTURE_SCRIPT = String.raw`(function (config) {
${PAGE_PICTURE}
${UNCLIP}
${CAPTURE_RESOURCES}
${CANVAS_FOOTER}
  var SCRIPT_ID = '__quilmar_share_capture_script', FOOTER_ID = '__quilmar_share_footer';
  var LEAST_BASE64_LENGTH = 2048;
  var WHITE = '#FFFFFF';
  var background = config.backgroundColor || WHITE;
  var done = false;

  function post(type, fields) {
    var app = window.ReactNativeWebView;
    if (app) app.postMessage(JSON.stringify(Object.assign({ type: type, requestKey: config.requestKey }, fields)));
  }
  function fail(error) {
    if (done) return;
    done = true;
    post('error', { message: String((error && error.message) || error || 'capture failed') });
  }
  function postBase64InChunks(text) {
    if (done) return;
    done = true;
    var size = config.chunkSize || 180000;
    var chunkCount = Math.ceil(text.length / size);
    post('start', { length: text.length, chunkCount: chunkCount });
    for (var index = 0; index < chunkCount; index++) {
      post('chunk', { index: index, chunk: text.slice(index * size, (index + 1) * size) });
    }
    post('end', { chunkCount: chunkCount });
  }

  function frame() { return new Promise(function (go) { requestAnimationFrame(go); }); }
  function pause(ms) { return new Promise(function (go) { setTimeout(go, Math.max(0, ms)); }); }
  function setStyle(element, values) {
    if (element) Object.keys(values).forEach(function (name) { element.style.setProperty(name, values[name], 'important'); });
  }
  function isOwn(element) { return element.id === SCRIPT_ID || Boolean(element.closest('#' + FOOTER_ID)); }

  var FLOWING = {
    height: 'auto', 'min-height': '0', 'max-height': 'none', overflow: 'visible', 'overflow-y': 'visible'
  };
  function normalizeDocumentForFlowCapture() {
    if (!config.forceFlowCapture) return;
    var block = Object.assign({ display: 'block', position: 'relative', width: '100%' }, FLOWING);
    setStyle(document.documentElement, FLOWING);
    setStyle(document.body, Object.assign({ margin: '0', padding: '0', background: background }, block));
    setStyle(document.querySelector('.qm-share-export-root'), block);
  }
  function expandClippedFlowContainers() {
    if (config.forceFlowCapture && document.body) unclip(isOwn);
  }
  function appendFooter() {
    if (!config.includeFooter || config.drawFooterOnCanvas || !document.body || document.getElementById(FOOTER_ID)) return;
    normalizeDocumentForFlowCapture();
    if (!config.forceFlowCapture) {
      setStyle(document.documentElement, { overflow: 'visible' });
      setStyle(document.body, { overflow: 'visible', height: 'auto' });
    }
    document.body.append(pageFooter(FOOTER_ID, config, background, setStyle));
  }
  function layOut() {
    expandClippedFlowContainers();
    appendFooter();
  }

  function bottomOf(element) { return Math.ceil(element.getBoundingClientRect().bottom + scrollY); }
  function getDocumentHeight() {
    var body = document.body, root = document.documentElement, footer = document.getElementById(FOOTER_ID);
    var heights = [1, body.scrollHeight, body.offsetHeight, root.scrollHeight, root.offsetHeight, innerHeight, bottomOf(body)];
    if (footer) heights.push(bottomOf(footer));
    if (config.forceFlowCapture) {
      body.querySelectorAll('*').forEach(function (element) {
        var box = element.getBoundingClientRect();
        if ((box.width > 0 || box.height > 0) && !isOwn(element)) heights.push(Math.ceil(box.bottom + scrollY));
      });
    }
    return Math.ceil(heights.reduce(function (most, height) { return Math.max(most, height); }));
  }
  async function waitForStableLayout(deadline) {
    var height = getDocumentHeight();
    for (var look = 0; look < 4 && Date.now() < deadline; look++) {
      await until(deadline, frame());
      await until(deadline, pause(80));
      var next = getDocumentHeight();
      if (Math.abs(next - height) <= 1) return;
      height = next;
    }
  }
  async function waitForStaticResources() {
    var deadline = Date.now() + Math.max(0, config.staticResourceTimeoutMs || 8000);
    function settle(stage) {
      normalizeDocumentForFlowCapture();
      expandClippedFlowContainers();
      post('image-diagnostics', { stage: stage, diagnostics: collectImageDiagnostics() });
    }
    if (document.readyState !== 'complete') {
      await until(deadline, new Promise(function (go) { addEventListener('load', go, { once: true }); }));
    }
    applyMappedImageDataUris(config.imageDataUriMap);
    settle('after-apply');
    if (document.fonts) await until(deadline, document.fonts.ready);
    await waitForImages(deadline);
    settle('after-wait');
    await waitForStableLayout(deadline);
  }

  function scaleFor(width, height) {
    var scale = Math.max(1, config.pixelRatio || 1);
    while (scale > 1 && width * height * scale * scale > config.maxCanvasPixels) scale -= 0.25;
    return Math.max(1, scale);
  }

  async function capture() {
    normalizeDocumentForFlowCapture();
    layOut();
    await waitForStaticResources();
    layOut();
    await frame();
    await frame();
    await pause(120);
    layOut();

    var width = Math.max(1, Math.round(config.width) || innerWidth || 1);
    var contentHeight = getDocumentHeight();
    var footer = config.drawFooterOnCanvas && config.includeFooter ? measureCanvasFooter(config, width) : null;
    var height = contentHeight + (footer ? footer.height : 0);
    var scale = scaleFor(width, height);
    var canvas = document.createElement('canvas');
    canvas.width = Math.ceil(width * scale);
    canvas.height = Math.ceil(height * scale);
    if (config.enableCaptureMetrics) {
      post('capture-metrics', Object.assign({
        width: width, height: height, contentHeight: contentHeight, scale: scale, maxPixels: config.maxCanvasPixels,
        canvasWidth: canvas.width, canvasHeight: canvas.height,
        includeFooter: config.includeFooter, drawFooterOnCanvas: config.drawFooterOnCanvas
      }, footer ? footer.metrics(contentHeight) : getFooterMetrics(document.getElementById(FOOTER_ID))));
    }

    var px = width + 'px';
    var style = {
      width: px, 'min-width': px, 'min-height': contentHeight + 'px', background: background, 'box-sizing': 'border-box'
    };
    if (config.forceFlowCapture) {
      Object.assign(style, {
        display: 'block', position: 'relative', 'max-width': px, height: 'auto', 'max-height': 'none',
        'overflow-x': 'visible', 'overflow-y': 'visible', margin: '0', padding: '0'
      });
    }
    var picture = await pagePicture({ width: width, height: contentHeight, style: style });
    var code = footer ? await loadCanvasImage(config.qrCodeDataUri) : null;
    var pen = canvas.getContext('2d');
    if (!pen) throw new Error('canvas context unavailable');
    pen.fillStyle = background;
    pen.fillRect(0, 0, canvas.width, canvas.height);
    pen.scale(scale, scale);
    pen.drawImage(picture, 0, 0, width, contentHeight);
    if (footer) footer.draw(pen, contentHeight, background, code);
    var text = (canvas.toDataURL('image/png').split(',')[1] || '').trim();
    if (text.length < LEAST_BASE64_LENGTH) throw new Error('capture output is too small');
    postBase64InChunks(text);
  }

  // The rest of the document, if any, is parsed first.
  capture().catch(fail);
})`;
