/**
 * Tells the browser where the parts of the serif fonts are. It fetches only those whose characters stand on the page,
 * and shows the text in another font meanwhile. `scripts/fonts.mjs` writes the parts and their list.
 */
export async function loadSerifFonts() {
  const list = document.createElement('link');
  list.rel = 'stylesheet';
  list.href = '/fonts/serif.css';
  document.head.append(list);
}
