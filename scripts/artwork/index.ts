// `npx tsx scripts/artwork [words]`: draws the pictures of assets/ anew, all of them or those whose file name contains
// one of the words.
import { mkdir, writeFile } from 'node:fs/promises';
import path from 'node:path';
import sharp from 'sharp';
import { PICTURES, type Picture } from './catalogue';
import { WASHES } from './pen';

/**
 * Found from the place of the script, so the command works from any directory.
 */
const ASSETS = path.resolve(__dirname, '../../assets');
const FRAME_MS = 60;

async function main() {
  const words = process.argv.slice(2);
  // A word matches anywhere in the path below assets/, with upper and lower case kept apart: home/
  // picks that whole folder.
  const chosen = PICTURES.filter(
    ({ file }) => words.length === 0 || words.some((word) => file.includes(word)),
  );
  // All pictures are painted at once. The first failure rejects the whole run, though files
  // already written stay.
  const sizes = await Promise.all(chosen.map(paint));
  const total = sizes.reduce((sum, size) => sum + size, 0);
  console.log(`${chosen.length} pictures, ${Math.round(total / 1024)} kB`);
}

async function paint(picture: Picture): Promise<number> {
  const target = path.join(ASSETS, picture.file);
  const image = await encode(picture);
  // Does not fail when the folder is there, so pictures sharing one can be painted together.
  await mkdir(path.dirname(target), { recursive: true });
  await writeFile(target, image);
  return image.length;
}

function encode(picture: Picture): Promise<Buffer> {
  const { file, width, height, drawing, box = [width, height], density = 3, lossless = false } = picture;
  const frames = (typeof drawing === 'string' ? [drawing] : drawing).map((content) =>
    Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width * density}" height="${height * density}" viewBox="0 0 ${box.join(' ')}">${WASHES}${content}</svg>`,
    ),
  );
  // PNG and WebP take only the first drawing; further ones count for GIF alone.
  const [first = Buffer.alloc(0)] = frames;
  switch (path.extname(file)) {
    case '.png':
      return sharp(first).png({ palette: true, quality: 92, effort: 10 }).toBuffer();
    case '.webp':
      return sharp(first)
        .webp({ lossless, quality: 84, alphaQuality: 90, effort: 6, smartSubsample: true })
        .toBuffer();
    case '.gif':
      return animate(frames);
    default:
      throw new Error(`No way to write ${file}`);
  }
}

/** A pixel of a GIF is either there or not, so soft edges are laid on the white on which the picture is shown. */
async function animate(frames: readonly Buffer[]): Promise<Buffer> {
  const hardened = await Promise.all(
    frames.map(async (frame) => {
      // The loop below steps by four bytes, so every pixel must have an alpha value.
      const { data, info } = await sharp(frame).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
      for (let i = 0; i < data.length; i += 4) {
        const alpha = data[i + 3] ?? 0;
        for (let channel = i; channel < i + 3; channel++) {
          // Black with an alpha of 51 becomes 255 * 204 / 255 = 204, a light grey.
          data[channel] = ((data[channel] ?? 0) * alpha + 255 * (255 - alpha)) / 255;
        }
        // Nearly clear pixels are dropped, the rest become solid.
        data[i + 3] = alpha > 16 ? 255 : 0;
      }
      return sharp(data, { raw: { width: info.width, height: info.height, channels: 4 } })
        .png()
        .toBuffer();
    }),
  );
  // Each PNG becomes one frame of 60 ms; a loop of 0 repeats for ever.
  return sharp(hardened, { join: { animated: true } })
    .gif({ loop: 0, delay: hardened.map(() => FRAME_MS), effort: 10 })
    .toBuffer();
}

void main();
