import { SENT_ONCE } from '@/core/http/sentOnce';
import type { RequestOptions } from '@/core/http/types';
import type { ReportFixRequest } from '../types';
import { postToReports } from './reportsCall';
import type { ReportAnswer } from './requestReports';

/** Has a version that failed written again. */
export const fixReport = (body: ReportFixRequest, options?: RequestOptions): Promise<ReportAnswer> =>
  postToReports('/fix', body, { enableLog: true, ...SENT_ONCE, ...options });
