/*
 * Small rules about picked files: which types are taken, what size limit holds, how names and
 * sizes are written, and which status an error text carries. The functions keep no state, and
 * those that may need a made-up name are given the time by the caller.
 */
import { recordOf } from '@/core/util/json';
import { decodePercent } from '@/core/util/percentEncoding';

const MIME_TYPES: Readonly<Partial<Record<string, string>>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
  gif: 'image/gif',
  heic: 'image/heic',
  pdf: 'application/pdf',
  txt: 'text/plain',
  md: 'text/markdown',
  csv: 'text/csv',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  ppt: 'application/vnd.ms-powerpoint',
  pptx: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  zip: 'application/zip',
};

const typeOf = (fileName: string): string | undefined => {
  // Without a dot the search gives -1, so the slice starts at 0 and the whole name is taken as the
  // extension: a file called just pdf passes.
  const extension = fileName.slice(fileName.lastIndexOf('.') + 1).toLowerCase();
  // A plain lookup would also find inherited members, for a file named constructor for example.
  return Object.hasOwn(MIME_TYPES, extension) ? MIME_TYPES[extension] : undefined;
};

export const getMimeTypeByFileName = (fileName: string, fallback: string): string =>
  typeOf(fileName) ?? fallback;

/** What agents can read. The name counts first: phones often don't know the type of a document. */
export function isCommonUploadFileType({
  fileName,
  mimeType,
}: {
  fileName: string;
  mimeType?: string | null;
}): boolean {
  const type = mimeType?.trim().toLowerCase() ?? '';
  // No extension in the table stands for image/heif, so it has to be let in by name.
  return typeOf(fileName) !== undefined || type === 'image/heif' || Object.values(MIME_TYPES).includes(type);
}

/** In whole bytes; nothing for no limit. */
export function normalizeMaxUploadSizeInBytes(maxSize: unknown): number | undefined {
  const size = Number(maxSize ?? 0);
  return Number.isFinite(size) && size > 0 ? Math.floor(size) : undefined;
}

export function formatUploadSize(bytes: number | undefined): string {
  if (!bytes || bytes <= 0) return '';
  if (bytes < 1024) return `${bytes}B`;
  return bytes < 1024 ** 2 ? `${(bytes / 1024).toFixed(1)}KB` : `${(bytes / 1024 ** 2).toFixed(1)}MB`;
}

/** Of a file that was picked without a name. */
export function getDisplayFileName(uri: string, now: number): string {
  const last = uri.slice(uri.lastIndexOf('/') + 1).split('?')[0] ?? '';
  // Not every percent sign begins a code.
  return (decodePercent(last) ?? last) || `upload_${now}`;
}

export function replaceFileExtension(fileName: string, now: number): string {
  if (!fileName) return `upload_${now}.jpg`;
  // The query and fragment go first, so a dot in them isn't taken for the extension's: a.b.png?x#y
  // becomes a.b.jpg.
  const [name = ''] = fileName.split(/[?#]/);
  const dot = name.lastIndexOf('.');
  return `${dot === -1 ? name : name.slice(0, dot)}.jpg`;
}

/** The file store's refusals tell their status only there. */
export function parseStatusCodeFromErrorMessage(error: unknown): number | undefined {
  const { message = error } = recordOf(error);
  // Exactly three digits in a row count. In "port 8630, code 404" the four digits are passed over
  // and 404 is found.
  const [, status] = /(?:^|\D)(\d{3})(?!\d)/.exec(String(message)) ?? [];
  return status === undefined ? undefined : Number(status);
}
