import { logFailure } from '@/core/logs/logFailure';
import { links } from '@/platform/links';

/**
 * Agents and reports write links, so they may lead to web pages, mail and telephone only. Any other could enter the
 * app by its own addresses, or run a script.
 */
export const isRichTextLink = (address: unknown): address is string =>
  typeof address === 'string' && /^(?:https?:\/\/|mailto:|tel:)/i.test(address);

export function openRichTextLink(address: string): void {
  if (!isRichTextLink(address)) return;
  links.open(address).catch((error: unknown) => logFailure('A link in a text did not open:', error));
}
