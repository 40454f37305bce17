// Comparisons of two or three people. Each is kept among the assets of its owner, finished before the answer goes out:
// the app shows it at once.
import { Hono } from 'hono';
import { z } from 'zod';
import { validateRelationMatchForm } from '../src/matching/matchForm';
import { FAMILY_ROLES, LEADER_SUBORDINATE_ROLES, RELATION_TYPES } from '../src/matching/types';
import { ok, readBody, refuse, type Env } from './lib/call';
import { signedIn } from './lib/sessions';
import { addMatch, buildMatch } from './matches/match';
import { writeMatches } from './matches/seedMatches';
import { ownProfile } from './profiles';

const role = z.enum([...FAMILY_ROLES, ...LEADER_SUBORDINATE_ROLES]);
const request = z.object({
  relationType: z.enum(RELATION_TYPES),
  /** Where people have roles. */
  participants: z.array(z.object({ profileId: z.string(), role })).optional(),
  /** Where they have none. */
  profileIds: z.array(z.string()).optional(),
});

export const matches = new Hono<Env>();

// Those of the seed are there for everybody who lists documents.
matches.use('/rest/assets/search', async (c, next) => {
  writeMatches(c, (await signedIn(c)).user.id);
  await next();
});

matches.post('/rest/assets/create-relation-match-asset', async (c) => {
  const { user } = await signedIn(c);
  const { relationType, participants = [], profileIds } = await readBody(c, request);
  const form = {
    relationType,
    profileIds: profileIds ?? participants.map(({ profileId }) => profileId),
    roles: participants.map((participant) => participant.role),
  };
  const { errors, profileIds: ids } = validateRelationMatchForm(form);
  if (errors.length > 0) return refuse(400, errors.join(', '));
  const people = await Promise.all(
    ids.map(async (id, index) => ({ profile: await ownProfile(c, id), role: form.roles[index] })),
  );
  const data = buildMatch({ relationType, people, locale: c.req.header('x-locale') ?? 'en' });
  return ok(c, { id: addMatch(c.var.store, user.id, data).id });
});
