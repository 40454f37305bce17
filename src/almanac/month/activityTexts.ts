// What the selected day is good for, and what is better left for another one.
import type { LanguageEnum } from '@/i18n/languages';
import type { AlmanacText } from '../almanacText';
import { getJapaneseCalendarGuidance, type AlmanacDayModel, type JapaneseActivityGuidance } from '../engine';
import { adviseVietnamese, listText, tabooNames, unbroken, vietnameseActivityNames } from '../termNames';

/**
 * Both are finished text, the names already joined, and ready to be shown as they are.
 */
export interface Activities {
  recommended: string;
  avoided: string;
}

export function activityTexts(
  language: LanguageEnum,
  model: AlmanacDayModel,
  texts: AlmanacText,
): Activities {
  const { recommends, avoids } = model;
  // Vietnamese advice comes from `adviseVietnamese`, which gets the whole model, and isn't cut
  // here.
  if (language === 'vi') {
    const advice = adviseVietnamese(model);
    return {
      recommended: listText(vietnameseActivityNames(advice.recommends, texts), texts),
      avoided: listText(vietnameseActivityNames(advice.avoids, texts), texts),
    };
  }
  const list = (taboos: readonly string[]) => {
    const names = tabooNames(taboos, texts);
    // The cut is made after the names are looked up, so it counts names: twenty of them leave
    // eight in English and twelve elsewhere. A shorter list stays whole.
    return listText(language === 'en' ? names.slice(0, 8) : names.slice(0, 12).map(unbroken), texts);
  };
  return { recommended: list(recommends), avoided: list(avoids) };
}

export interface JapaneseGuide extends Activities {
  days: { key: string; name: string; isAuspicious: boolean }[];
}

/** Two of each, and whether there are more: the day page has them all. */
export function japaneseGuide(model: AlmanacDayModel, texts: AlmanacText): JapaneseGuide {
  const { text } = texts;
  const guidance = getJapaneseCalendarGuidance(model);
  const list = (activities: readonly JapaneseActivityGuidance[]) => {
    const names = activities.slice(0, 2).map(({ activity }) => text(`japaneseActivities.${activity}`));
    // The ellipsis is joined like a name: three activities give "A · B · ...", while exactly two
    // give "A · B".
    if (activities.length > 2) names.push(text('ui.ellipsis'));
    return listText(names, texts);
  };
  // Auspicious days come first, then those of caution. The flag goes by the `type` of the day, not
  // by the list it stood in.
  return {
    days: [...guidance.auspiciousDays, ...guidance.cautionDays].map(({ key, type }) => ({
      key,
      name: text(`japaneseSelectionDays.${key}.name`),
      isAuspicious: type === 'auspicious',
    })),
    recommended: list(guidance.recommendedActivities),
    avoided: list(guidance.cautionedActivities),
  };
}
