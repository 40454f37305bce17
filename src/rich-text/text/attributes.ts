/** The attributes of an opening tag by their names in small letters, whichever way their values are quoted. */
export function readAttributes(openingTag: string): Map<string, string> {
  const attributes = new Map<string, string>();
  const afterName = openingTag.replace(/^<[^\s/>]*/, '');
  for (const [, name = '', double, single, bare] of afterName.matchAll(ATTRIBUTE)) {
    const key = name.toLowerCase();
    // Where a name comes twice, browsers keep the first.
    if (!attributes.has(key)) attributes.set(key, double ?? single ?? bare ?? '');
  }
  return attributes;
}

const ATTRIBUTE = /([^\s=>"'/]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>]+)))?/g;

/** The classes of an element. Written as for React, the attribute arrives under its name in small letters. */
export const classesOf = (attributes: { class?: string; classname?: string; className?: string }): string[] =>
  (attributes.class || attributes.classname || attributes.className || '').split(/\s+/).filter(Boolean);
