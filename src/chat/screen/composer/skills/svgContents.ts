import { SingleFlights } from '@/core/util/singleFlight';
import { transport } from '@/platform/transport';
import { isDrawable } from '@/rich-text/text/inlineSvg';

/** For the life of the app. */
const contents = new Map<string, string>();
const requests = new SingleFlights<string | null>();

export const cachedSvgContent = (url: string): string | null => contents.get(url) ?? null;

/** The text of a drawing, or `null` when it can't be had. However many icons ask, an address is asked once. */
export function fetchSvgContentWithCache(url: string): Promise<string | null> {
  const known = contents.get(url);
  return known ? Promise.resolve(known) : requests.run(url, () => load(url));
}

async function load(url: string): Promise<string | null> {
  try {
    const answer = await transport.send({ url, method: 'GET', headers: {} });
    if (answer.status < 200 || answer.status >= 300) throw new Error(`Failed to load svg: ${answer.status}`);
    const text = await answer.text();
    if (text.trim() === '' || !isDrawable(text)) return null;
    contents.set(url, text);
    return text;
  } catch {
    // An icon is decoration: without it nothing is missing, and the next one asks again.
    return null;
  }
}

export const isSvgAddress = (address: string): boolean => /\.svg(\?.*)?$/i.test(address);

/** Lets the whole drawing take the colour of the place where it stands. Outlines without a filling stay so. */
export const inCurrentColor = (svg: string): string =>
  svg.replace(/(\s(?:fill|stroke))="(?!none|currentColor)[^"]*"/gi, '$1="currentColor"');
