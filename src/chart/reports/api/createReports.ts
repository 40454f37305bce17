import type { RequestOptions } from '@/core/http/types';
import type { Report } from '../types';
import { requestReports } from './requestReports';

/** Reports of any types, or new versions of them. */
export const createReports = (
  body: { types: readonly Report['type'][]; profileId: string },
  options?: RequestOptions,
) => requestReports('/create-single-profile-reports', body, body.types, options);
