import { readAsDataAddress } from './dataAddress';
import { keepFile } from './pageFiles';
import type { takeSnapshot as TakeSnapshot } from './viewSnapshot';

/** Pictures are for phones, which show them sharp only at three pixels a point. */
const LEAST_SCALE = 3;

/**
 * The browser draws a copy of the element inside an SVG picture, and that onto a canvas. Such a picture can load
 * nothing, so it carries the page's styles, and its fonts and pictures as texts.
 */
export const takeSnapshot: typeof TakeSnapshot = async (view) => {
  if (!(view instanceof HTMLElement)) throw new Error('This view has no element');
  // Until its own font arrives, a text stands in another one.
  await document.fonts.ready;
  const { offsetWidth: width, offsetHeight: height } = view;
  const picture = new Image();
  picture.src = await drawingOf(view, width, height);
  await picture.decode();

  const scale = Math.max(LEAST_SCALE, devicePixelRatio);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const pen = canvas.getContext('2d');
  const draw = () => pen?.drawImage(picture, 0, 0, canvas.width, canvas.height);
  // Only by drawing does the browser find out which further files of a font it needs.
  draw();
  await new Promise(requestAnimationFrame);
  pen?.clearRect(0, 0, canvas.width, canvas.height);
  draw();
  const png = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'));
  if (!png) throw new Error('The browser drew no picture');
  return keepFile(new File([png], `quilmar_${Date.now()}.png`, { type: png.type }));
};

async function drawingOf(element: HTMLElement, width: number, height: number): Promise<string> {
  const copy = element.cloneNode(true) as HTMLElement;
  Object.assign(copy.style, { position: 'static', width: `${width}px`, height: `${height}px` });
  await Promise.all(Array.from(copy.querySelectorAll<HTMLElement>('*'), carryPicture));

  const styles = document.createElement('style');
  styles.textContent = (await Promise.all(rulesFor(element).map(ruleText))).join('\n');
  const content = new XMLSerializer();
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
    <foreignObject width="100%" height="100%">
      ${content.serializeToString(styles)}${content.serializeToString(copy)}
    </foreignObject>
  </svg>`;
  return `data:image/svg+xml;charset=utf-8,${encodeURIComponent(svg)}`;
}

async function carryPicture(element: HTMLElement): Promise<void> {
  if (element instanceof HTMLImageElement && element.src) {
    element.removeAttribute('srcset');
    element.src = await asText(element.src);
  }
  const behind = addressIn(element.style?.backgroundImage);
  if (behind) element.style.backgroundImage = `url("${await asText(behind)}")`;
}

/** The page's rules. Of the fonts only those that the element's texts may need: the Chinese ones are large. */
function rulesFor(element: HTMLElement): CSSRule[] {
  const rules = Array.from(document.styleSheets).flatMap((sheet) => {
    try {
      return Array.from(sheet.cssRules);
    } catch {
      // Another server's sheet is closed to the page.
      return [];
    }
  });
  return rules.filter(
    (rule) => !(rule instanceof CSSFontFaceRule) || (element.textContent && isLoaded(rule.style)),
  );
}

async function ruleText(rule: CSSRule): Promise<string> {
  const address = rule instanceof CSSFontFaceRule && addressIn(rule.style.getPropertyValue('src'));
  if (!address) return rule.cssText;
  // An address in a sheet starts from the sheet's own.
  const { href } = new URL(address, rule.parentStyleSheet?.href ?? document.baseURI);
  return rule.cssText.replace(/url\([^)]*\)/, `url("${await asText(href)}")`);
}

function isLoaded(face: CSSStyleDeclaration): boolean {
  let isFound = false;
  document.fonts.forEach(({ status, family, unicodeRange }) => {
    isFound ||=
      status === 'loaded' &&
      plain(family) === plain(face.getPropertyValue('font-family')) &&
      plain(unicodeRange) === plain(face.getPropertyValue('unicode-range'));
  });
  return isFound;
}

const plain = (value: string) => value.replace(/["'\s]/g, '').toLowerCase();

const addressIn = (value = '') => /url\(["']?([^"')]+)/.exec(value)?.[1];

async function asText(address: string): Promise<string> {
  if (address.startsWith('data:')) return address;
  return readAsDataAddress(await (await fetch(address)).blob());
}
