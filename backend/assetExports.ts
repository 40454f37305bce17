// Annual reports as a PDF: asked for, made for a while, then there to be fetched.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { ownAsset, readable } from './assets';
import { answerPdf, plainText } from './exports/pdf';
import { ok, readBody, refuse, type Call, type Env } from './lib/call';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';

interface AnnualReportExport {
  id: string;
  userId: string;
  fileName: string;
  /** The text of the report, when the export was asked for. */
  paragraphs: string[];
  locale: string;
  /** How often the app has asked whether it is ready. */
  asked: number;
}

const table = (store: Store) => store.table<AnnualReportExport>('annualReportExports');

export const assetExports = new Hono<Env>()
  .post('/rest/exports/annual-report', async (c) => {
    const { assetId } = await readBody(c, z.object({ assetId: z.string() }));
    const asset = await ownAsset(c, assetId);
    if (asset.type !== 'ANNUAL_REPORT' || asset.status !== 'SUCCESS')
      return refuse(400, 'No finished report');
    const { name = '', appScreen = '' } = readable(c, asset);
    const made: AnnualReportExport = {
      id: randomUUID(),
      userId: asset.userId,
      fileName: name,
      paragraphs: plainText(appScreen),
      locale: c.req.header('x-locale') ?? 'en',
      asked: 0,
    };
    table(c.var.store).set(made.id, made);
    return ok(c, answerOf(c, made));
  })
  .get('/rest/exports/annual-report/:id', async (c) => {
    const { user } = await signedIn(c);
    const made = table(c.var.store).get(c.req.param('id'));
    if (made?.userId !== user.id) return refuse(404, 'No such export');
    made.asked += 1;
    return ok(c, answerOf(c, made));
  })
  .get('/files/annual-reports/:id', (c) => {
    // Nobody guesses the id, and a download brings no access token.
    const made = table(c.var.store).get(c.req.param('id'));
    if (!made) return c.text('No such file', 404);
    return answerPdf(c, [{ title: made.fileName, paragraphs: made.paragraphs }], made.locale);
  });

/** Waits in line, is being made, and is there when it is asked for the second time. */
const answerOf = (c: Call, { id, fileName, asked }: AnnualReportExport) =>
  asked < 2
    ? { id, status: asked === 0 ? 'PENDING' : 'PROCESSING' }
    : {
        id,
        status: 'SUCCESS',
        fileName,
        downloadUrl: new URL(`/files/annual-reports/${id}`, c.req.url).href,
      };
