// Reports as a PDF: asked for, made for a while, then there to be fetched.
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { z } from 'zod';
import { ok, readBody, refuse, type Env } from './lib/call';
import { signedIn } from './lib/sessions';
import type { Store } from './lib/store';
import { answerPdf, plainText } from './exports/pdf';
import { ownProfile } from './profiles';
import { reportsOf } from './reports/reports';

/**
 * Milliseconds until a new export counts as done. Nothing runs meanwhile: answerOf only compares
 * the clock with readyAt.
 */
const MAKING_MS = 5_000;

/**
 * Holds what is needed to build the file, not the file itself: the PDF is put together anew at
 * each fetch.
 */
interface ReportExport {
  id: string;
  userId: string;
  fileName: string;
  reportIds: string[];
  readyAt: number;
  /** Opens the file to whoever has its address: a download brings no access token. */
  key: string;
}

const table = (store: Store) => store.table<ReportExport>('exports');

/**
 * The calls build on each other: export-report stores the record, GET by id tells when it is
 * ready, download-report gives the address with the key, and the file route takes that key instead
 * of a sign-in.
 */
export const reportExports = new Hono<Env>()
  .post('/rest/exports/export-report', async (c) => {
    const wanted = await readBody(
      c,
      z.object({
        profileId: z.string(),
        reports: z.array(z.object({ reportId: z.string(), versionId: z.string() })).min(1),
        fileName: z.string(),
      }),
    );
    const { userId } = await ownProfile(c, wanted.profileId);
    const finished = reportsOf(c.var.store, userId).filter(({ version }) => version.status === 'SUCCESS');
    // Report and version must match in the same finished report. One pair that doesn't refuses the
    // whole request.
    const isThere = wanted.reports.every(({ reportId, versionId }) =>
      finished.some(({ id, version }) => id === reportId && version.id === versionId),
    );
    if (!isThere) refuse(400, 'No such finished reports');
    const made: ReportExport = {
      // The app finds the file of the same versions again by it.
      id: `export_${wanted.reports.map(({ versionId }) => versionId).join('_')}`,
      userId,
      fileName: wanted.fileName.trim() || 'report',
      reportIds: wanted.reports.map(({ reportId }) => reportId),
      readyAt: Date.now() + MAKING_MS,
      key: randomUUID(),
    };
    // The same versions in the same order give the same id, so asking again replaces the record:
    // the wait starts over, and an address with the former key no longer opens.
    table(c.var.store).set(made.id, made);
    return ok(c, answerOf(made));
  })
  .post('/rest/exports/download-report', async (c) => {
    const { user } = await signedIn(c);
    const { id } = await readBody(c, z.object({ id: z.string() }));
    const made = table(c.var.store).get(id);
    // An unknown id leaves made undefined, so it gets the same 404 as an export of somebody else.
    if (made?.userId !== user.id) return refuse(404, 'No such export');
    if (answerOf(made).status !== 'SUCCESS') return refuse(400, 'The file is still being made');
    const name = encodeURIComponent(`${made.fileName}.pdf`);
    // The name is there for whoever saves the file. The file route looks only at id and key.
    const path = `/files/exports/${encodeURIComponent(id)}/${name}?key=${made.key}`;
    return ok(c, { downloadUrl: new URL(path, c.req.url).href });
  })
  .get('/rest/exports/:id', async (c) => {
    const { user } = await signedIn(c);
    const made = table(c.var.store).get(c.req.param('id'));
    return made?.userId === user.id ? ok(c, answerOf(made)) : refuse(404, 'No such export');
  })
  .get('/files/exports/:id/:name', (c) => {
    const made = table(c.var.store).get(c.req.param('id'));
    if (!made || made.key !== c.req.query('key')) return refuse(404, 'No such file');
    // Texts are read at the time of the fetch, in the order of reportsOf and not in that of the
    // request.
    const own = reportsOf(c.var.store, made.userId).filter(({ id }) => made.reportIds.includes(id));
    const sections = own.flatMap(({ version }) =>
      (version.content?.paragraphs ?? []).map(({ title, text }) => ({ title, paragraphs: plainText(text) })),
    );
    // The first report decides the language, and so the font, of the whole file.
    return answerPdf(c, sections, own[0]?.version.locale ?? 'en');
  });

/**
 * Leaves out userId and key: the key goes out only within the download address.
 */
const answerOf = ({ id, readyAt }: ReportExport) => ({
  id,
  status: Date.now() >= readyAt ? 'SUCCESS' : 'PROCESSING',
});
