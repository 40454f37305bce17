/** What a view of the almanac shows. */
export interface AlmanacVisibleSections {
  /** Names of holidays and festivals, solar terms, marks of the work schedule. */
  festivals: boolean;
  /** What the day is good and bad for. */
  recommendations: boolean;
  /** The twelve double hours. */
  hourLuck: boolean;
  directions: boolean;
  /** Duty, stars, sound, clash, fetus god and the taboos of Peng Zu. */
  dayMeta: boolean;
  /** Solar term, dog days, plum rains, nine-day periods, phenology and moon. */
  seasonalCalendar: boolean;
  gods: boolean;
  /** The selected day under the month. */
  monthSummary: boolean;
}

export const ALL_SECTIONS: AlmanacVisibleSections = {
  festivals: true,
  recommendations: true,
  hourLuck: true,
  directions: true,
  dayMeta: true,
  seasonalCalendar: true,
  gods: true,
  monthSummary: true,
};
