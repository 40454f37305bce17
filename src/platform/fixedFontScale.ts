/**
 * To be imported before any component: from then on no text follows the font size that the phone is set to, for which
 * the screens aren't laid out. A single text may still ask for it. Browsers and plain Node have no such setting.
 */
export {};
