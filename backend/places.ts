// The places service that suggests birth places. It is no part of the maker's back end, so it answers without envelope.
import { Hono } from 'hono';
import { z } from 'zod';
import { readBody, type Env } from './lib/call';
import { describeCity, findCities } from './lib/cities';

const query = z.object({
  input: z.string(),
  languageCode: z.string().default('en'),
  includedRegionCodes: z.array(z.string()).default([]),
  limit: z.int().min(1).max(20).default(5),
});

export const places = new Hono<Env>().post('/places/autocomplete', async (c) => {
  const { input, languageCode, includedRegionCodes, limit } = await readBody(c, query);
  const cities = findCities(input, includedRegionCodes).slice(0, limit);
  return c.json({
    suggestions: cities.map((city) => ({ placeId: city.id, ...describeCity(city, languageCode) })),
  });
});
