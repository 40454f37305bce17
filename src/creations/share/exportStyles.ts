// How documents are laid out when they leave the app. What documents bring themselves is written for a screen that
// scrolls, so nearly everything here has to win over it.

export const EXPORT_ROOT = 'qm-share-export-root';
/**
 * Goes into the body's inline style, the PDF rules and the flow rules alike, so the paper has one
 * colour whichever of them wins.
 */
export const PDF_BACKGROUND = '#fbf8f2';

const ROOT = `.${EXPORT_ROOT}`;
/**
 * Puts the root in front of each name, because a comma starts a new selector and a bare name would
 * match outside the root as well. So 'main' and 'article' give '.qm-share-export-root main,
 * .qm-share-export-root article'.
 */
const inRoot = (...names: string[]) => names.map((name) => `${ROOT} ${name}`).join(', ');
const PICTURES = ['img', 'video', 'canvas', 'svg'];
/**
 * The page-break property is the older name of the same rule, for engines that don't know
 * break-inside.
 */
const UNBROKEN = 'break-inside: avoid !important; page-break-inside: avoid !important;';
/**
 * The mark of importance lets it beat the plain "avoid" that the PDF rules set on paragraphs, list
 * items and quotes. Headings are not in the print rules' list, so they stay unbroken.
 */
const BREAKABLE = 'break-inside: auto !important; page-break-inside: auto !important;';

/** One flowing page, in which nothing scrolls and nothing is cut off. */
export const flowStyles = (background: string, extraRules = ''): string => `
html, body { width: 100% !important; min-height: 0 !important; height: auto !important; max-height: none !important;
  margin: 0 !important; padding: 0 !important; overflow: visible !important; background: ${background} !important; }
body { display: block !important; position: relative !important; }
${ROOT}, ${inRoot('main', 'article', 'section', 'figure', 'picture')} { display: block; width: 100% !important;
  max-width: 100% !important; min-height: 0 !important; max-height: none !important; overflow: visible !important;
  box-sizing: border-box !important; }
${ROOT} { height: auto !important; background: ${background} !important; }
${inRoot('*', '*::before', '*::after')} { box-sizing: border-box !important; }
${inRoot(...PICTURES)} { display: block !important; max-width: 100% !important; height: auto !important;
  object-fit: contain !important; ${UNBROKEN} }
${inRoot('[style*="overflow"]')} { overflow: visible !important; overflow-y: visible !important; }
${ROOT}:not([style*="padding"]) > :first-child:not([style*="margin"]) { margin-top: 0 !important; }
${ROOT} > :first-child { break-before: avoid !important; page-break-before: avoid !important; }
${ROOT} > :last-child { margin-bottom: 0 !important; }
${extraRules}`;

/**
 * Ways in which a document may open with a picture. Each starts with a child combinator, so behind
 * the root it reads '.qm-share-export-root > img:first-child'. The of-type forms also reach a
 * first paragraph that follows a heading, and can match several pictures when these have different
 * parents.
 */
const FIRST_PICTURES = [
  '> img:first-child',
  '> picture:first-child img',
  '> figure:first-child img',
  '> :first-child img',
  '> p:first-of-type img:first-of-type',
  '> div:first-of-type img:first-of-type',
  '> section:first-of-type img:first-of-type',
  '> article:first-of-type img:first-of-type',
];

/** Long paragraphs go on over the page, pictures don't: so none may be higher than a page. */
export const PRINT_RULES = `
${inRoot('div', 'section', 'article', 'main', 'p', 'li', 'blockquote', 'figure')} { ${BREAKABLE} }
${inRoot(...PICTURES)} { max-height: 680px !important; }
${inRoot(...FIRST_PICTURES)} { width: auto !important; max-width: 100% !important; max-height: 680px !important;
  margin-left: auto !important; margin-right: auto !important; break-before: avoid !important;
  page-break-before: avoid !important; break-after: auto !important; page-break-after: auto !important; }`;

/**
 * Both values are written into the style sheet as they are, so each has to be a complete CSS
 * colour.
 */
export interface PdfColors {
  footerBackgroundColor: string;
  /**
   * For the disclaimer alone; the brand line has a fixed grey.
   */
  footerDisclaimerColor: string;
}

/**
 * Tried from left to right, ending in the generic serif. A font brought along by font-face rules
 * is used only if it is declared under one of these names.
 */
const FONTS =
  "QuilmarSourceHanSerifSC, 'SourceHanSerifSC-Regular', 'Source Han Serif SC', 'Songti SC', STSong, " +
  "'PingFang SC', 'Hiragino Sans GB', 'Microsoft YaHei', serif";
const BARE = 'display: block; margin: 0 !important; padding: 0 !important;';
const SMALL = `font-family: ${FONTS} !important; font-size: 10px; line-height: 14px; text-align: left;`;

/**
 * These rules stand before the flow rules in the same style element, so at equal weight the flow
 * rules win, for instance on the padding of html and body. The footer lies outside the root and
 * gets none of the rules bound to it, which is why it carries its own important ones. The code's
 * class outweighs the plain img rule, so its box stays 58 by 62 pixels in spite of the automatic
 * height there.
 */
export const pdfStyles = ({ footerBackgroundColor, footerDisclaimerColor }: PdfColors): string => `
@page { margin: 28px; }
html, body { margin: 0; padding: 0; background: ${PDF_BACKGROUND}; color: #28231f; font-family: ${FONTS};
  font-size: 15px; line-height: 1.72; -webkit-print-color-adjust: exact; print-color-adjust: exact; }
body { box-sizing: border-box; }
body, body *:not(pre):not(code) { font-family: ${FONTS} !important; }
*, *::before, *::after { box-sizing: border-box; }
img, video, canvas, svg { max-width: 100%; height: auto; break-inside: avoid; page-break-inside: avoid; }
table { width: 100%; max-width: 100%; border-collapse: collapse; table-layout: fixed; break-inside: auto;
  page-break-inside: auto; }
th, td { border: 1px solid rgba(90, 73, 52, 0.18); padding: 8px 10px; overflow-wrap: anywhere; vertical-align: top; }
pre, code { white-space: pre-wrap; overflow-wrap: anywhere; }
a { color: #7c5a31; text-decoration: none; overflow-wrap: anywhere; }
p, li, blockquote, h1, h2, h3, h4, h5, h6 { break-inside: avoid; page-break-inside: avoid; }
h1, h2, h3 { font-family: ${FONTS}; font-weight: 700; line-height: 1.35; margin: 24px 0 12px; }
h1 { font-size: 26px; }
h2 { font-size: 22px; }
h3 { font-size: 18px; }
blockquote { margin: 16px 0; padding: 10px 14px; border-left: 3px solid rgba(124, 90, 49, 0.34);
  background: rgba(255, 255, 255, 0.58); }
.qm-share-pdf-body { width: 100%; }
.qm-share-footer { display: flex !important; align-items: center !important; box-sizing: border-box !important;
  width: 100% !important; margin: 0 !important; padding: 28px 16px 16px !important;
  background: ${footerBackgroundColor} !important; ${UNBROKEN} }
.qm-share-footer-brand { ${BARE} ${SMALL} font-weight: 400; letter-spacing: 0; color: #AEAEB0; }
.qm-share-footer-qr { display: block; width: 58px; min-width: 58px; max-width: 58px; height: 62px; min-height: 62px;
  max-height: 62px; margin: 0 8px 0 0 !important; padding: 0 !important; border: 0 !important;
  border-radius: 0 !important; object-fit: contain; flex: none; }
.qm-share-footer-content { flex: 1; min-width: 0; display: flex; flex-direction: column; justify-content: center;
  margin: 0; padding: 0; }
.qm-share-footer-disclaimer { ${BARE} max-width: none; ${SMALL} font-weight: 600; color: ${footerDisclaimerColor}; }
`;
