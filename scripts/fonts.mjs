// `node scripts/fonts.mjs` cuts the app's two serif fonts out of Noto Serif CJK, down to the characters that people
// will see. Run it again when the texts have grown. The full font must be installed (Debian: fonts-noto-cjk).
import { Buffer } from 'node:buffer';
import { execFileSync } from 'node:child_process';
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import subsetFont from 'subset-font';

const texts = new URL('../src/i18n/locales/', import.meta.url);
const fonts = new URL('../assets/fonts/', import.meta.url);

const western = characters([0x20, 0x7e], [0xa0, 0x24f], [0x1ea0, 0x1ef9], [0x2010, 0x2027], [0x20ab, 0x20ac]);
const kana = characters([0x3000, 0x3015], [0x3041, 0x30ff]);
const all = new Set([...western, ...kana, ...everydayChinese(), ...charactersOfTheTexts()]);

for (const weight of ['Regular', 'Bold']) {
  const source = installedFont(`Noto Serif CJK SC:${weight.toLowerCase()}`);
  await cut(source, all, `NotoSerifSC-${weight}.otf`);
  // A browser that shows no Chinese fetches only this one.
  await cut(source, western, `NotoSerifSC-${weight}-Western.otf`);
}

async function cut(source, wanted, name) {
  const font = await subsetFont(source, [...wanted].sort().join(''), {
    targetFormat: 'sfnt',
    noHinting: true,
    keepFeatures: ['kern'],
    dropTables: ['BASE', 'VORG', 'vhea', 'vmtx'],
  });
  writeFileSync(new URL(name, fonts), font);
  console.log(`${name}: ${wanted.size} characters, ${Math.round(font.length / 1024)} KB`);
}

function characters(...ranges) {
  const found = new Set();
  for (const [first, last] of ranges) {
    for (let code = first; code <= last; code++) found.add(String.fromCodePoint(code));
  }
  return found;
}

/** The 3755 characters of the first level of GB 2312, which cover more than 99 % of running text. */
function everydayChinese() {
  const bytes = [];
  for (let row = 0xb0; row <= 0xd7; row++) {
    for (let cell = 0xa1; cell <= (row === 0xd7 ? 0xf9 : 0xfe); cell++) bytes.push(row, cell);
  }
  return new TextDecoder('gb18030').decode(Uint8Array.from(bytes));
}

function charactersOfTheTexts() {
  const files = readdirSync(texts, { recursive: true }).filter((file) => file.endsWith('.json'));
  const found = files.flatMap((file) => [...readFileSync(new URL(file, texts), 'utf8')]);
  return found.filter((character) => character >= ' ');
}

/** The font file that the system has for a name, as a font of its own when it is part of a collection. */
function installedFont(pattern) {
  const [file, index, family] = execFileSync('fc-match', ['-f', '%{file}\n%{index}\n%{family}', pattern], {
    encoding: 'utf8',
  }).split('\n');
  if (!family.includes('Noto Serif CJK')) throw new Error('Install Noto Serif CJK first (fonts-noto-cjk).');
  const bytes = readFileSync(file);
  return bytes.toString('latin1', 0, 4) === 'ttcf' ? fontOfCollection(bytes, Number(index)) : bytes;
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
