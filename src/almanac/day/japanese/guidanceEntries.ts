// What the guidance of a day says, in words.
import type { AlmanacText } from '../../almanacText';
import type { JapaneseActivityGuidance, JapaneseGuidanceSource, JapaneseSelectionDay } from '../../engine';

/**
 * What a column or a dialog shows, already in words, so that the drawing code needs no engine
 * types.
 */
export interface Entry {
  /**
   * Used as the React key, so it must be unique within a list.
   */
  key: string;
  title: string;
  /**
   * Left out, it draws no second line.
   */
  description?: string;
}

/** An activity, and what speaks for it or against it. */
export const activityEntries = (
  activities: readonly JapaneseActivityGuidance[],
  texts: AlmanacText,
): Entry[] =>
  activities.map(({ activity, recommendSources, cautionSources }) => ({
    key: activity,
    title: texts.text(`japaneseActivities.${activity}`),
    description: [...recommendSources, ...cautionSources]
      .map((source) => sourceName(source, texts))
      .join('・'),
  }));

/**
 * Just the key is read from the day; name and description both come from the texts under that key.
 */
export const selectionDayEntries = (days: readonly JapaneseSelectionDay[], { text }: AlmanacText): Entry[] =>
  days.map(({ key }) => ({
    key,
    title: text(`japaneseSelectionDays.${key}.name`),
    description: text(`japaneseSelectionDays.${key}.description`),
  }));

/**
 * A duty is a term set into a template, while other kinds are taken for selection days and named
 * by their key. An activity with one source of each kind gets both names, joined by '・', those in
 * its favour first.
 */
const sourceName = ({ kind, key }: JapaneseGuidanceSource, { text, term }: AlmanacText): string =>
  kind === 'duty'
    ? text('templates.japaneseDutySource', { duty: term('duty', key) })
    : text(`japaneseSelectionDays.${key}.name`);
