import { isRecord, type JsonRecord } from './json';

/** The payload of a JSON Web Token, read without checking its signature. Throws when the text is no such token. */
export function decodeJwtPayload(token: string): JsonRecord {
  const payload: unknown = JSON.parse(decodeBase64Url(token.split('.')[1] ?? ''));
  if (!isRecord(payload)) throw new Error('The token has no payload record');
  return payload;
}

function decodeBase64Url(text: string): string {
  const bytes = atob(text.replace(/-/g, '+').replace(/_/g, '/'));
  // Percent escapes turn the bytes into UTF-8 text on every engine, with or without a TextDecoder.
  return decodeURIComponent(
    bytes.replace(/[^]/g, (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, '0')}`),
  );
}
