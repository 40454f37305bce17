import { useEffect, useState } from 'react';
import {
  fetchGooglePlacesAutocompleteSuggestions,
  isGooglePlacesAutocompleteAvailable,
  type PlaceSuggestion,
} from './GooglePlacesAutocompleteService';
import { PlaceSearch, type PlaceQuestion } from './PlaceSearch';

interface PlaceSuggestionOptions extends PlaceQuestion {
  minQueryLength: number;
  debounceMs: number;
  /** The user works in the field and hasn't turned the suggestions down. */
  isActive: boolean;
}

const NONE: PlaceSuggestion[] = [];

/** The places that a text in the making may mean. */
export function usePlaceSuggestions(options: PlaceSuggestionOptions): PlaceSuggestion[] {
  const { text, limit, regionCode, languageCode, minQueryLength, debounceMs } = options;
  const [suggestions, setSuggestions] = useState(NONE);
  const [search] = useState(() => new PlaceSearch(fetchGooglePlacesAutocompleteSuggestions, setSuggestions));
  const isSearching =
    options.isActive && isGooglePlacesAutocompleteAvailable() && text.trim().length >= minQueryLength;

  useEffect(() => {
    if (isSearching) return search.search({ text, limit, regionCode, languageCode }, debounceMs);
    search.clear();
  }, [search, isSearching, text, limit, regionCode, languageCode, debounceMs]);

  return isSearching ? suggestions : NONE;
}
