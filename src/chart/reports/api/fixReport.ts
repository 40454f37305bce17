import type { RequestOptions } from '@/core/http/types';
import type { ReportFixRequest } from '../types';
import { postToReports } from './reportsCall';
import type { ReportAnswer } from './requestReports';

/** Has a version that failed written again. Sent once, like every call that pays for a text. */
export const fixReport = (body: ReportFixRequest, options?: RequestOptions): Promise<ReportAnswer> =>
  postToReports('/fix', body, { enableLog: true, retry: 0, ...options });
