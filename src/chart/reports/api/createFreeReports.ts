import type { RequestOptions } from '@/core/http/types';
import { requestReports } from './requestReports';

/** The first personality report of a profile. */
export const createFreeReports = (body: { profileId: string }, options?: RequestOptions) =>
  requestReports('/create-free-personality-report', body, ['PERSONALITY'], options);
