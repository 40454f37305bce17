import { isWrittenInLetters, type LanguageEnum } from '@/i18n/languages';
import type { PlaceSuggestion } from './GooglePlacesAutocompleteService';

/** What a chosen place puts into the field: "Paris, France", but 法国巴黎. */
export function suggestionText(suggestion: PlaceSuggestion, language: LanguageEnum): string {
  const place = suggestion.primaryText.trim();
  const region = suggestion.secondaryText.trim();
  if (place === '') return suggestion.fullText;
  if (region === '') return place;
  return isWrittenInLetters(language) ? `${place}, ${region}` : region + place;
}
