import type { RequestOptions } from '@/core/http/types';
import type { GanZhiTime } from '../types';
import { postToProfiles } from './profilesCall';

/** What was found in a text about somebody; any of it may be missing. */
export interface ExtractedBirth extends Partial<GanZhiTime> {
  nickname?: string;
  /** 1 male, any other value female */
  gender?: number;
  /** As it was written. */
  location?: string;
  /** With the type "lunar" a leap month is negative. */
  year?: number;
  month?: number;
  day?: number;
  hour?: number;
  minute?: number;
}

/** Has the back end read birth data out of free text. Without `params` nothing was found. */
export const getBirth = (body: { userInput: string }, options?: RequestOptions) =>
  postToProfiles<{ type?: 'solar' | 'lunar' | 'sizhu'; params?: ExtractedBirth } | null>(
    '/extract-birth-params',
    body,
    { enableLog: true, ...options },
  );
