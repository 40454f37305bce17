import { decodePercent } from '@/core/util/percentEncoding';

/** For any system that the file may come to. */
export const withoutForbiddenCharacters = (name: string) => name.replace(/[\\/:*?"<>|]/g, '_');

export function getPdfFileName(name?: string | null): string {
  const safe = withoutForbiddenCharacters(name ?? '').trim();
  if (!safe) return `quilmar_report_${Date.now()}.pdf`;
  return /\.pdf$/i.test(safe) ? safe : `${safe}.pdf`;
}

/** The name that a picture has in its address, with an ending by which a photo library knows it. */
export function imageFileName(url: string): string {
  const name = nameInAddress(url) || nameOfNow();
  const extension = name.split('.').pop()?.toLowerCase() ?? '';
  if (IMAGE_EXTENSIONS.includes(extension)) return name;
  return `${name.replace(/\.+$/, '') || nameOfNow()}.jpg`;
}

/** "" when it has none. */
export function nameInAddress(url: string): string {
  const segment = url.split(/[?#]/, 1)[0]?.split('/').pop() ?? '';
  return withoutForbiddenCharacters((decodePercent(segment) ?? segment).trim().replace(/\s+/g, '_'));
}

const IMAGE_EXTENSIONS = ['jpg', 'jpeg', 'png', 'webp', 'gif', 'heic'];

const nameOfNow = () => `image_${Date.now()}`;
