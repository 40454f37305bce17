import { Asset } from 'expo-asset';
import { SERIF_BOLD, SERIF_REGULAR } from './Fonts';

const WESTERN = 'U+0000-024F, U+1E00-1EFF, U+2010-2027, U+20AB-20AC';

/**
 * Tells the browser where the serif fonts are. It fetches each one only when a text on the page needs it, and shows
 * that text in another font meanwhile. Pages without Chinese get by with the small western files.
 */
export async function loadSerifFonts() {
  const style = document.createElement('style');
  style.textContent = [
    fontFace(SERIF_BOLD, require('../../../assets/fonts/NotoSerifSC-Bold.otf')),
    fontFace(SERIF_REGULAR, require('../../../assets/fonts/NotoSerifSC-Regular.otf')),
    // Of two files that have a character, the later one is taken.
    fontFace(SERIF_BOLD, require('../../../assets/fonts/NotoSerifSC-Bold-Western.otf'), WESTERN),
    fontFace(SERIF_REGULAR, require('../../../assets/fonts/NotoSerifSC-Regular-Western.otf'), WESTERN),
  ].join('\n');
  document.head.append(style);
}

const fontFace = (family: string, file: number, characters = 'U+0000-10FFFF') => `@font-face {
  font-family: "${family}";
  src: url("${Asset.fromModule(file).uri}");
  /* One file for every weight, or the browser would thicken the bold one once more. */
  font-weight: 1 1000;
  font-display: swap;
  unicode-range: ${characters};
}`;
