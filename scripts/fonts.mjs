// `node scripts/fonts.mjs` cuts the app's two serif fonts out of Noto Serif CJK, down to the characters of its texts and
// of people's names. Phones carry each weight as one file; browsers fetch small parts of it as texts need them.
// Needs Debian's fonts-noto-cjk and libharfbuzz-bin.
import { Buffer } from 'node:buffer';
import { execFileSync } from 'node:child_process';
import {
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  readdirSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import subsetFont from 'subset-font';

const texts = new URL('../src/i18n/locales/', import.meta.url);
const forPhones = new URL('../assets/fonts/', import.meta.url);
const forBrowsers = new URL('../public/fonts/', import.meta.url);
const scratch = mkdtempSync(path.join(tmpdir(), 'fonts-'));

const western = characters([0x20, 0x7e], [0xa0, 0x24f], [0x1ea0, 0x1ef9], [0x2010, 0x2027], [0x20ab, 0x20ac]);
const kana = characters([0x3000, 0x3015], [0x3041, 0x30ff], [0xff01, 0xff5e]);
/** What official lists hold for everyday use, and thereby nearly every name. */
const everyday = [
  ...encoded('gb18030', [0xb0, 0xf7]), // GB 2312, both levels
  ...encoded('big5', [0xa4, 0xc6]), // Big5, first level: names like 黃 and 賴
  ...encoded('euc-jp', [0xb0, 0xcf]), // JIS X 0208, first level
  ...encoded('euc-kr', [0xb0, 0xc8]), // KS X 1001, syllables
];
const usage = ['zh_cn', 'zh_tw', 'ja', 'ko', 'vi', 'en'].map(countCharacters);
const all = new Set([...western, ...kana, ...everyday, ...usage.flatMap((counts) => [...counts.keys()])]);

const cuts = ['Regular', 'Bold'].map((weight) => ({ weight, font: cutForPhones(weight) }));
rmSync(scratch, { recursive: true });

rmSync(forBrowsers, { recursive: true, force: true });
mkdirSync(forBrowsers, { recursive: true });
copyFileSync(new URL('OFL.txt', forPhones), new URL('OFL.txt', forBrowsers));
const faces = [];
for (const { weight, font } of cuts) {
  let size = 0;
  for (const [index, { wanted, range }] of parts().entries()) {
    const file = `${weight.toLowerCase()}-${index}.woff2`;
    const part = await subsetFont(font, [...wanted].join(''), { targetFormat: 'woff2' });
    writeFileSync(new URL(file, forBrowsers), part);
    faces.push(fontFace(`SourceHanSerifSC-${weight}`, file, range));
    size += part.length;
  }
  console.log(
    `${weight}: ${all.size} characters, ${kB(font.length)} on phones, ${kB(size)} in parts for browsers`,
  );
}
writeFileSync(
  new URL('serif.css', forBrowsers),
  `/* Written by scripts/fonts.mjs. */\n${faces.join('\n')}\n`,
);

/** The whole cut needs more memory than the JavaScript build of HarfBuzz has. */
function cutForPhones(weight) {
  const [source, wanted] = ['source.otf', 'wanted.txt'].map((name) => path.join(scratch, name));
  const target = new URL(`NotoSerifCJK-${weight}.otf`, forPhones);
  writeFileSync(source, installedFont(`Noto Serif CJK SC:${weight.toLowerCase()}`));
  writeFileSync(wanted, [...all].sort().join(''));
  execFileSync('hb-subset', [
    source,
    `--text-file=${wanted}`,
    '--layout-features=kern,locl',
    '--drop-tables+=BASE,VORG,vhea,vmtx',
    '--no-hinting',
    `--output-file=${target.pathname}`,
  ]);
  return readFileSync(target);
}

/**
 * Characters that the texts of one language use travel together, the most frequent ones first; the others travel with
 * their neighbours. Of two parts that claim a character browsers take the later one, so a part of neighbours may claim
 * all that lies between its ends.
 */
function parts() {
  const left = new Set([...all].filter((character) => !western.has(character)));
  const common = usage.flatMap((counts) => {
    const used = [...counts.keys()].filter((character) => left.delete(character));
    return chunks(
      used.sort((a, b) => counts.get(b) - counts.get(a)),
      100,
    ).map((wanted) => ({ wanted, range: listed(wanted) }));
  });
  const seldom = chunks([...left].sort(), 200).map((wanted) => ({ wanted, range: span(wanted) }));
  return [...seldom, ...common, { wanted: western, range: listed(western) }];
}

function fontFace(family, file, range) {
  // One file for every weight, or the browser would thicken the bold one once more.
  const attributes = 'font-weight:1 1000;font-display:swap';
  return `@font-face{font-family:"${family}";src:url("${file}");${attributes};unicode-range:${range}}`;
}

function chunks(list, size) {
  return Array.from({ length: Math.ceil(list.length / size) }, (_, index) =>
    list.slice(index * size, (index + 1) * size),
  );
}

function span(sorted) {
  return `U+${hex(sorted[0])}-${hex(sorted.at(-1))}`;
}

function listed(wanted) {
  const runs = [];
  for (const character of [...wanted].sort()) {
    const run = runs.at(-1);
    if (run && character.codePointAt(0) === run.at(-1).codePointAt(0) + 1) run.push(character);
    else runs.push([character]);
  }
  return runs.map((run) => (run.length > 1 ? span(run) : `U+${hex(run[0])}`)).join();
}

function hex(character) {
  return character.codePointAt(0).toString(16);
}

function kB(bytes) {
  return `${Math.round(bytes / 1024)} kB`;
}

function characters(...ranges) {
  const found = new Set();
  for (const [first, last] of ranges) {
    for (let code = first; code <= last; code++) found.add(String.fromCodePoint(code));
  }
  return found;
}

/** The characters that an encoding keeps under these first bytes, without the gaps and private ones among them. */
function encoded(encoding, [first, last]) {
  const decoder = new TextDecoder(encoding);
  const found = [];
  for (let lead = first; lead <= last; lead++) {
    for (let trail = encoding === 'big5' ? 0x40 : 0xa1; trail <= 0xfe; trail++) {
      const character = decoder.decode(Uint8Array.of(lead, trail));
      if (/^[\p{Script=Han}\p{Script=Hangul}]$/u.test(character)) found.push(character);
    }
  }
  return found;
}

/** How often each character stands in the app's texts of a language; the long ones are emoji. */
function countCharacters(language) {
  const folder = new URL(`${language}/`, texts);
  const counts = new Map();
  for (const file of readdirSync(folder)) {
    for (const character of readFileSync(new URL(file, folder), 'utf8')) {
      if (character >= ' ' && character.length === 1) counts.set(character, (counts.get(character) ?? 0) + 1);
    }
  }
  return counts;
}

/** The font that the system has for a name, as a file of its own. */
function installedFont(pattern) {
  const [file, index, family] = execFileSync('fc-match', ['-f', '%{file}\n%{index}\n%{family}', pattern], {
    encoding: 'utf8',
  }).split('\n');
  if (!family.includes('Noto Serif CJK')) throw new Error('Install Noto Serif CJK first (fonts-noto-cjk).');
  const bytes = readFileSync(file);
  const font = bytes.toString('latin1', 0, 4) === 'ttcf' ? fontOfCollection(bytes, Number(index)) : bytes;
  keepJapaneseForms(font);
  return font;
}

/** Fonts of a collection share tables. Copies those of one font behind its directory, at their new places. */
function fontOfCollection(bytes, index) {
  const start = bytes.readUInt32BE(12 + 4 * index);
  const tableCount = bytes.readUInt16BE(start + 4);
  const directory = Buffer.from(bytes.subarray(start, start + 12 + 16 * tableCount));
  const parts = [directory];
  let end = directory.length;
  for (let entry = 12; entry < directory.length; entry += 16) {
    const offset = directory.readUInt32BE(entry + 8);
    const length = directory.readUInt32BE(entry + 12);
    directory.writeUInt32BE(end, entry + 8);
    parts.push(bytes.subarray(offset, offset + length), Buffer.alloc(-length & 3));
    end += (length + 3) & ~3;
  }
  return Buffer.concat(parts);
}

/**
 * The font has its own shapes of a character for each language and picks them by the language of the text. Strikes all
 * languages but Japanese from the list, which halves what the shapes weigh.
 */
function keepJapaneseForms(font) {
  const substitutions = font.readUInt32BE(font.indexOf('GSUB', 12, 'latin1') + 8);
  const scripts = substitutions + font.readUInt16BE(substitutions + 4);
  for (let script = 0; script < font.readUInt16BE(scripts); script++) {
    const languages = scripts + font.readUInt16BE(scripts + 2 + 6 * script + 4) + 2;
    const end = languages + 2 + 6 * font.readUInt16BE(languages);
    const japanese = font.subarray(languages, end).indexOf('JAN ', 0, 'latin1');
    font.writeUInt16BE(japanese < 0 ? 0 : 1, languages);
    if (japanese > 0) font.copy(font, languages + 2, languages + japanese, languages + japanese + 6);
  }
}
