// Suggests birth places in the form of Google's Places API (New), which is no part of the back end: there is no envelope.
import { Hono } from 'hono';
import { z } from 'zod';
import { readBody, type Env } from './lib/call';
import { describeCity, findCities } from './lib/cities';

const query = z.object({
  input: z.string(),
  languageCode: z.string().default('en'),
});
const MOST = 5;

export const places = new Hono<Env>().post('/places:autocomplete', async (c) => {
  const { input, languageCode } = await readBody(c, query);
  const suggestions = findCities(input)
    .slice(0, MOST)
    .map((city) => {
      const { text, mainText, secondaryText } = describeCity(city, languageCode);
      const structuredFormat = {
        mainText: { text: mainText },
        ...(secondaryText && { secondaryText: { text: secondaryText } }),
      };
      return { placePrediction: { placeId: city.id, text: { text }, structuredFormat } };
    });
  return c.json({ suggestions });
});
