// The long texts that people have written about a profile.
import { Hono } from 'hono';
import { z } from 'zod';
import { ok, readBody, refuse, type Env } from './lib/call';
import { search, searchQuery } from './lib/search';
import { signedIn } from './lib/sessions';
import { ownProfile } from './profiles';
import { mendReport, REPORT_TYPES, reportsOf, writeReports } from './reports/reports';

export const reports = new Hono<Env>()
  .post('/rest/reports/search', async (c) => {
    const { user } = await signedIn(c);
    const own = reportsOf(c.var.store, user.id, c.req.header('x-locale') ?? 'en');
    return ok(c, search(own, await readBody(c, searchQuery)));
  })
  .post('/rest/reports/create-free-personality-report', async (c) => {
    const { profileId } = await readBody(c, z.object({ profileId: z.string() }));
    const { userId } = await ownProfile(c, profileId);
    const locale = c.req.header('x-locale') ?? 'en';
    writeReports(c.var.store, { userId, profileId, locale }, ['PERSONALITY']);
    return ok(c);
  })
  .post('/rest/reports/create-single-profile-reports', async (c) => {
    const { types, profileId } = await readBody(
      c,
      z.object({ types: z.array(z.enum(REPORT_TYPES)).min(1), profileId: z.string() }),
    );
    const { userId } = await ownProfile(c, profileId);
    const locale = c.req.header('x-locale') ?? 'en';
    writeReports(c.var.store, { userId, profileId, locale }, types);
    return ok(c);
  })
  .post('/rest/reports/fix', async (c) => {
    const { user } = await signedIn(c);
    const wanted = await readBody(c, z.object({ reportId: z.string(), reportVersionId: z.string() }));
    const report = reportsOf(c.var.store, user.id).find(({ id }) => id === wanted.reportId);
    if (!report) return refuse(404, 'No such report');
    return ok(c, { result: mendReport(c.var.store, report, wanted.reportVersionId) });
  });
