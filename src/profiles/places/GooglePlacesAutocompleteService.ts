import { PLACES_CONFIG } from '@/core/config/ApiConfig';
import { isDevelopmentEnv } from '@/core/config/RuntimeConfig';
import { isRecord, parseJson, recordOf, textOf } from '@/core/util/json';
import { transport } from '@/platform/transport';

/** A place as the places service suggests it. The app keeps its text and nothing else. */
export interface PlaceSuggestion {
  placeId: string;
  fullText: string;
  /** The city. */
  primaryText: string;
  /** Region and country; may be empty. */
  secondaryText: string;
}

export interface PlaceSearchOptions {
  limit?: number;
  /** Two letters: prefers places of this region. */
  regionCode?: string;
  languageCode?: string;
}

export const isGooglePlacesAutocompleteAvailable = () => PLACES_CONFIG.API_KEY !== '';

/** Asks for cities whose name begins as typed. Rejects when the service can't be reached or refuses. */
export async function fetchGooglePlacesAutocompleteSuggestions(
  text: string,
  { limit = 5, regionCode, languageCode }: PlaceSearchOptions = {},
): Promise<PlaceSuggestion[]> {
  const query = text.trim();
  if (query.length < 2 || !isGooglePlacesAutocompleteAvailable()) {
    log('Skip autocomplete request', { queryLength: query.length });
    return [];
  }
  const language = placesLanguage(languageCode);
  log('Fetching predictions', { queryLength: query.length, limit, regionCode, language });
  try {
    const answer = await post('autocomplete', {
      input: query,
      languageCode: language,
      includedPrimaryTypes: ['(cities)'],
      regionCode,
    });
    const suggestions = readSuggestions(answer).slice(0, limit);
    log('Predictions received', { count: suggestions.length });
    return suggestions;
  } catch (error) {
    log('Autocomplete request failed', error);
    throw error;
  }
}

/** A suggestion that comes later is of no use to someone who types. */
const TIMEOUT_MS = 10_000;

/** Past the HTTP client: this is another maker's server, and the access token is none of its business. */
async function post(method: string, body: unknown): Promise<unknown> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), TIMEOUT_MS);
  try {
    const { status, text } = await transport.send({
      url: `${PLACES_CONFIG.API_URL}:${method}`,
      method: 'POST',
      headers: { 'Content-Type': 'application/json', 'X-Goog-Api-Key': PLACES_CONFIG.API_KEY },
      body: JSON.stringify(body),
      signal: abort.signal,
    });
    if (status < 200 || status > 299) throw new Error(`The places service answered with status ${status}`);
    return parseJson(await text());
  } finally {
    clearTimeout(timer);
  }
}

function readSuggestions(answer: unknown): PlaceSuggestion[] {
  if (!isRecord(answer) || !Array.isArray(answer.suggestions)) return [];
  return answer.suggestions
    .map((suggestion) => {
      const { placeId, text, structuredFormat } = recordOf(recordOf(suggestion).placePrediction);
      const { mainText, secondaryText } = recordOf(structuredFormat);
      return {
        placeId: String(placeId),
        fullText: textIn(text),
        primaryText: textIn(mainText),
        secondaryText: textIn(secondaryText),
      };
    })
    .filter(({ fullText, primaryText }) => fullText !== '' || primaryText !== '');
}

const textIn = (formatted: unknown) => textOf(recordOf(formatted).text);

/** The service tells the two Chinese scripts apart by region. */
function placesLanguage(languageCode = ''): string {
  const code = languageCode.trim().replace(/_/g, '-') || 'en';
  return chineseCodes[code.toLowerCase()] ?? code;
}

const chineseCodes: Record<string, string | undefined> = {
  zh: 'zh-CN',
  'zh-cn': 'zh-CN',
  'zh-hans': 'zh-CN',
  'zh-tw': 'zh-TW',
  'zh-hant': 'zh-TW',
};

/** Never what was typed: it is where somebody was born. */
function log(step: string, details: unknown): void {
  if (isDevelopmentEnv) console.log(`[GooglePlacesAutocomplete] ${step}`, details);
}
