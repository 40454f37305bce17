/** A link from outside. A path alone is read as one of the web, and only its path and query count. Fails as `URL` does. */
export const parseLink = (text: string): URL =>
  new URL(text, text.startsWith('/') ? 'https://app.invalid' : undefined);
