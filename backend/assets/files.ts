// The files of generated documents. Whoever has an address may fetch it: views of pictures bring no access token.
import { Hono } from 'hono';
import { sayIn } from '../chart/words';
import { plainText, pdfOf } from '../exports/pdf';
import type { Env } from '../lib/call';
import { notes } from './documents';
import { drawPicture, isShape } from './pictures';
import { SAMPLES } from './samples';

export const assetFiles = new Hono<Env>()
  .get('/files/assets/pictures/:shape/:name{[-a-z0-9]+\\.png}', async (c) => {
    const { shape, name } = c.req.param();
    if (!isShape(shape)) return c.text('No such picture', 404);
    const picture = await drawPicture(name.slice(0, -'.png'.length), shape);
    return c.body(new Uint8Array(picture), 200, {
      'Content-Type': 'image/png',
      'Cache-Control': 'max-age=86400',
    });
  })
  .get('/files/assets/notes.pdf', (c) => {
    const { locale = 'en' } = c.req.query();
    const title = sayIn(locale)(...SAMPLES.notes.name);
    const file = pdfOf([{ title, paragraphs: plainText(notes(locale)) }], locale);
    return c.body(new Uint8Array(file), 200, { 'Content-Type': 'application/pdf' });
  })
  // Unlike a refused call, a lost file is one for every reader of the web.
  .get('/files/assets/*', (c) => c.text('No such file', 404));
