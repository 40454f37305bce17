import { PAGE_PICTURE } from './pagePicture';
import { UNCLIP } from './unclipScript';
import type { Paper } from './pdfPrinter';

/** What the page answers with when it is asked for a sheet. */
export interface PrintedSheet {
  printedSheet: number;
  count: number;
  jpeg?: ArrayBuffer;
  /** Why there is no picture. */
  complaint?: string;
}

/** Runs at the end of a page, and divides it into sheets: never through a line of text or a picture that fits on one. */
export const printScript = (paper: Paper): string =>
  `<script>(${SCRIPT})(${JSON.stringify(paper)});</script>`;

const SCRIPT = String.raw`function (paper) {
${PAGE_PICTURE}
${UNCLIP}
  var RESOURCE_LIMIT_MS = 8000, SCALE = 3, QUALITY = 0.9;
  /** A heading stays with the beginning of its text. */
  var AFTER_HEADING = 56;
  var room = paper.height - 2 * paper.margin;
  var width = paper.width - 2 * paper.margin;

  function send(sheet) { parent.postMessage(sheet, '*', sheet.jpeg ? [sheet.jpeg] : []); }
  function fail(error) { send({ printedSheet: -1, count: 0, complaint: String((error && error.message) || error) }); }
  function settled(image) {
    return image.complete || new Promise(function (go) { image.onload = image.onerror = go; });
  }

  async function resources() {
    if (document.readyState !== 'complete') await new Promise(function (go) { addEventListener('load', go, { once: true }); });
    await document.fonts.ready;
    await Promise.all(Array.from(document.images, settled));
  }

  /** Top and bottom of everything that stays in one piece. */
  function pieces() {
    var found = [];
    function add(box, more) {
      if (box.width > 0 && box.height > 0) found.push({ top: box.top + scrollY, bottom: box.bottom + scrollY + (more || 0) });
    }
    var texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT), range = document.createRange();
    while (texts.nextNode()) {
      if (!texts.currentNode.data.trim() || texts.currentNode.parentElement.closest('script, style, svg')) continue;
      range.selectNodeContents(texts.currentNode);
      Array.from(range.getClientRects()).forEach(function (box) { add(box); });
    }
    document.querySelectorAll('img, svg, canvas, video, footer').forEach(function (element) { add(element.getBoundingClientRect()); });
    document.querySelectorAll('h1, h2, h3, h4, h5, h6').forEach(function (element) {
      add(element.getBoundingClientRect(), element.nextElementSibling || element.parentElement.nextElementSibling ? AFTER_HEADING : 0);
    });
    return found.sort(function (a, b) { return b.top - a.top; });
  }

  /** Where each sheet begins, and where the last one ends. */
  function breaks() {
    var all = pieces();
    var end = all.reduce(function (most, piece) { return Math.max(most, piece.bottom); }, 1);
    var places = [0];
    for (var start = 0; end - start > room; places.push(start)) {
      var place = start + room;
      // From below upwards, so that a piece that moves to the next sheet takes along what it overlaps.
      all.forEach(function (piece) {
        if (piece.top > start + 1 && piece.top < place && piece.bottom > place && piece.bottom - piece.top <= room) place = piece.top;
      });
      start = Math.floor(place);
    }
    return places.concat(Math.ceil(end));
  }

  async function print() {
    await Promise.race([resources(), new Promise(function (go) { setTimeout(go, RESOURCE_LIMIT_MS); })]);
    // A browser may be done with loading before it lays a new frame out: until then nothing in it has a size.
    while (!document.documentElement.offsetWidth) await new Promise(function (go) { setTimeout(go, 10); });
    unclip();
    var places = breaks(), count = places.length - 1, height = places[count];
    var background = getComputedStyle(document.body).backgroundColor;
    var picture = await pagePicture({ width: width, height: height, style: { width: width + 'px' } });
    var canvas = document.createElement('canvas');
    canvas.width = paper.width * SCALE;
    canvas.height = paper.height * SCALE;
    var pen = canvas.getContext('2d');
    pen.scale(SCALE, SCALE);

    async function draw(index) {
      var top = places[index], shown = places[index + 1] - top;
      pen.fillStyle = background;
      pen.fillRect(0, 0, paper.width, paper.height);
      pen.save();
      pen.beginPath();
      pen.rect(0, paper.margin, paper.width, shown);
      pen.clip();
      pen.drawImage(picture, paper.margin, paper.margin - top, width, height);
      pen.restore();
      var file = await new Promise(function (go) { canvas.toBlob(go, 'image/jpeg', QUALITY); });
      if (!file) throw new Error('The browser drew no picture');
      send({ printedSheet: index, count: count, jpeg: await file.arrayBuffer() });
    }
    addEventListener('message', function (event) {
      if (event.source === parent && event.data && event.data.nextSheet < count) draw(event.data.nextSheet).catch(fail);
    });
    await draw(0);
  }
  print().catch(fail);
}`;
