/** Where documents keep the addresses of their pictures, also of those that a script shows later. */
export const IMAGE_SOURCE_ATTRIBUTES = [
  'src',
  'poster',
  'href',
  'xlink:href',
  'data-src',
  'data-original',
  'data-original-src',
  'data-lazy-src',
  'data-url',
  'data-image',
  'data-img',
  'data-full',
  'data-full-src',
  'data-large',
  'data-large-src',
  'data-thumb',
  'data-thumbnail',
  'data-bg',
  'data-bg-src',
  'data-background',
  'data-background-image',
  'data-src-mobile',
  'data-src-webp',
  'data-fallback-src',
  'lazy-src',
] as const;

/** The same for lists of addresses, from which the browser chooses. */
export const SRCSET_ATTRIBUTES = ['srcset', 'data-srcset', 'data-lazy-srcset', 'imagesrcset'] as const;
