import type {
  fetchGooglePlacesAutocompleteSuggestions,
  PlaceSuggestion,
} from './GooglePlacesAutocompleteService';

export interface PlaceQuestion {
  text: string;
  limit: number;
  regionCode?: string;
  languageCode: string;
}

const MAX_REMEMBERED = 20;

/** Searches while somebody types: asks once they pause, never twice for the same, and shows only the newest answer. */
export class PlaceSearch {
  private readonly remembered = new Map<string, PlaceSuggestion[]>();
  /** What is asked for now, or will be after the pause. */
  private current: { key: string } | null = null;

  constructor(
    private readonly fetchSuggestions: typeof fetchGooglePlacesAutocompleteSuggestions,
    private readonly show: (suggestions: PlaceSuggestion[]) => void,
  ) {}

  clear(): void {
    this.current = null;
    this.show([]);
  }

  /** The returned function calls the search off if it's still waiting for the pause. */
  search(question: PlaceQuestion, pauseMs: number): () => void {
    const key = keyOf(question);
    const known = this.remembered.get(key);
    if (known) {
      this.current = null;
      this.show(known);
      return () => {};
    }
    if (this.current?.key === key) return () => {};

    const request = { key };
    this.current = request;
    const timer = setTimeout(() => {
      isWaiting = false;
      void this.ask(question, request);
    }, pauseMs);
    let isWaiting = true;
    return () => {
      clearTimeout(timer);
      if (isWaiting && this.current === request) this.current = null;
    };
  }

  private async ask({ text, ...options }: PlaceQuestion, request: { key: string }): Promise<void> {
    // Without an answer the field is still a good text field, and what is on screen may help.
    const suggestions = await this.fetchSuggestions(text.trim(), options).catch(() => []);
    if (this.current !== request) return;
    this.current = null;
    if (suggestions.length === 0) return;
    this.remember(request.key, suggestions);
    this.show(suggestions);
  }

  private remember(key: string, suggestions: PlaceSuggestion[]): void {
    this.remembered.set(key, suggestions);
    const [oldest] = this.remembered.keys();
    if (oldest !== undefined && this.remembered.size > MAX_REMEMBERED) this.remembered.delete(oldest);
  }
}

const keyOf = ({ text, limit, regionCode = '', languageCode }: PlaceQuestion) =>
  [text.trim().replace(/\s+/g, ' ').toLowerCase(), limit, regionCode, languageCode].join('|');
