/*
 * Describes the birth time switches as data, so that a form can draw them from one list. An entry
 * ties a boolean of the form to its label, its explanation and the events that record a change.
 */
import { TRACKING_EVENTS, type TrackingEvent } from '@/analytics/TrackingEvents';

export interface BirthSwitch {
  /** Of the form's record. */
  field: 'sect' | 'autoSummer' | 'autoSouth';
  /**
   * A translation key, as is the tip's title; they differ where the tip needs a longer heading.
   */
  label: string;
  tipTitle: string;
  /** The Chinese term that the wiki explains. */
  term: string;
  /**
   * Turning on and turning off are tracked as separate events.
   */
  events: { on: TrackingEvent; off: TrackingEvent };
}

/** The three ways to read a birth time that a user can choose. */
export const BIRTH_SWITCHES: readonly BirthSwitch[] = [
  {
    field: 'sect',
    label: 'home:label.ziShi',
    tipTitle: 'home:label.ziShi',
    term: '早晚子时',
    events: {
      on: TRACKING_EVENTS.CREATE_PROFILE_CLICK_OPEN_SECT,
      off: TRACKING_EVENTS.CREATE_PROFILE_CLICK_CLOSE_SECT,
    },
  },
  {
    field: 'autoSummer',
    label: 'home:label.daylightSavingTime',
    tipTitle: 'home:label.daylightSavingTimeWikiTitle',
    term: '夏令时',
    events: {
      on: TRACKING_EVENTS.CREATE_PROFILE_CLICK_OPEN_SUMMER_TIME,
      off: TRACKING_EVENTS.CREATE_PROFILE_CLICK_CLOSE_SUMMER_TIME,
    },
  },
  {
    field: 'autoSouth',
    label: 'home:label.southernHemisphereTerms',
    tipTitle: 'home:label.southernHemisphereTerms',
    term: '南半球节气',
    events: {
      on: TRACKING_EVENTS.CREATE_PROFILE_CLICK_OPEN_SOUTH_HEMISPHERE,
      off: TRACKING_EVENTS.CREATE_PROFILE_CLICK_CLOSE_SOUTH_HEMISPHERE,
    },
  },
];
