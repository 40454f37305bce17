interface FittedText {
  element: HTMLElement;
  leastScale: number;
  /** Set on the element itself before it was shrunk; empty when a style sheet gives its size. */
  ownSize: string;
  shrunkSize: string;
  /** Of its place, when it was fitted. */
  width: number;
}

const texts = new Set<FittedText>();
/** Those that a new page has brought. They are fitted in one go, before it is painted. */
const newTexts = new Set<FittedText>();

export function keepFitting(element: unknown, leastScale = 0): () => void {
  if (!(element instanceof HTMLElement)) return () => {};
  const text = { element, leastScale, ownSize: '', shrunkSize: '', width: 0 };
  texts.add(text);
  places.observe(element);
  if (newTexts.size === 0) queueMicrotask(fitNew);
  newTexts.add(text);
  return () => {
    texts.delete(text);
    newTexts.delete(text);
    places.unobserve(element);
    restore(text);
  };
}

/** A page may be drawn before it has its width, and get another one later. */
const places = new ResizeObserver((changes) => {
  const changed = new Set(changes.map(({ target }) => target));
  const unfit = [...texts].filter(
    ({ element, width }) => changed.has(element) && element.clientWidth !== width,
  );
  // Not at once: the observer complains of sizes that change under its eyes.
  if (unfit.length > 0) requestAnimationFrame(() => fit(unfit.filter((text) => texts.has(text))));
});

/** Measures all of them before it changes any: each change would have the page laid out anew. */
function fit(some: Iterable<FittedText>) {
  const all = [...some];
  all.forEach(restore);
  const sizes = all.map((text) => {
    const { element, leastScale } = text;
    text.width = element.clientWidth;
    if (element.scrollWidth <= element.clientWidth && !isJustTooLong(element)) return undefined;
    // A little less than the share, for widths are told in whole pixels.
    const scale = (element.clientWidth - 1) / element.scrollWidth;
    return parseFloat(getComputedStyle(element).fontSize) * Math.max(scale, leastScale);
  });
  all.forEach((text, index) => {
    const size = sizes[index];
    if (size === undefined) return;
    const { style } = text.element;
    text.ownSize = style.fontSize;
    style.fontSize = `${size}px`;
    text.shrunkSize = style.fontSize;
  });
}

/** Widths are told in whole pixels, but half a pixel is enough for a text to be cut. */
function isJustTooLong(element: HTMLElement): boolean {
  const text = document.createRange();
  text.selectNodeContents(element);
  return text.getBoundingClientRect().width - element.getBoundingClientRect().width > 0.01;
}

function fitNew() {
  fit(newTexts);
  newTexts.clear();
}

function restore(text: FittedText) {
  const { style } = text.element;
  // Another size has been set in the meantime: that one holds.
  if (text.shrunkSize && style.fontSize === text.shrunkSize) style.fontSize = text.ownSize;
  text.shrunkSize = '';
}

const fitAll = () => fit(texts);
window.addEventListener('resize', fitAll);
// Until its own font arrives, a text stands in another one.
document.fonts.addEventListener('loadingdone', fitAll);
