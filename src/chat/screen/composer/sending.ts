import type { LanguageEnum } from '@/i18n/languages';
import type { LocalizedText, Skill } from '../../engine/types';

/** A text of a skill in the language of the app. No other language stands in for it. */
export const skillText = (text: LocalizedText | undefined, locale: string): string =>
  (text as Partial<Record<string, string>> | undefined)?.[locale]?.trim() ?? '';

/** What a DIRECT skill says in the user's name, unless the quick rail shows another text. */
export const skillName = (skill: Skill, locale: string): string =>
  skillText(skill.label, locale) || skillText(skill.title, locale);

/** What the quick rail shows, and what a press on it sends. */
export const quickText = (skill: Skill, locale: string): string =>
  skillText(skill.prompt, locale) || skillText(skill.label, locale);

interface SendState {
  text: string;
  isInputDisabled: boolean;
  isEditing: boolean;
  originalText: string;
  isSubmittingEdit: boolean;
  profileCount: number;
}

/** A chip alone says nothing yet. */
export function isSendDisabled(state: SendState): boolean {
  const text = state.text.trim();
  if (state.isInputDisabled) return true;
  if (state.isEditing) return state.isSubmittingEdit || text === '' || text === state.originalText.trim();
  return text === '' && state.profileCount === 0;
}

/** The chip's label goes first, on a line of its own. */
export const messageWithChip = (chip: Skill | undefined, text: string, locale: string): string =>
  [skillText(chip?.label, locale), text.trim()].filter(Boolean).join('\n');

export const speechLanguage = (language: LanguageEnum): string => SPEECH_LANGUAGES[language] ?? 'zh-CN';

const SPEECH_LANGUAGES: Partial<Record<LanguageEnum, string>> = {
  en: 'en-US',
  zh_cn: 'zh-CN',
  zh_tw: 'zh-TW',
  ko: 'ko-KR',
  ja: 'ja-JP',
  vi: 'vi-VN',
};
