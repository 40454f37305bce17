// An annual report as a PDF: the server makes the file, which can take minutes.
import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import { CancelToken } from '@/core/http/cancelToken';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { withinTime } from '@/core/util/withinTime';

const POLL_PAUSE_MS = 5000;
const MAX_POLLS = 60;

export interface AnnualReportExport {
  id?: string;
  /** Any other means that it failed. */
  status?: 'PENDING' | 'PROCESSING' | 'SUCCESS' | (string & {});
  /** Of the finished file. */
  downloadUrl?: string;
  fileName?: string;
}

type ExportAnswer = ApiEnvelope<AnnualReportExport | null>;

const exportsUrl = () => `${getApiUrlForRequest()}/rest/exports/annual-report`;

export async function createAnnualReportExport(
  assetId: string,
  options?: RequestOptions,
): Promise<ExportAnswer> {
  return (await apiService.getHttpClient().post<ExportAnswer>(exportsUrl(), { assetId }, options)).data;
}

export async function getAnnualReportExport(id: string, options?: RequestOptions): Promise<ExportAnswer> {
  const url = `${exportsUrl()}/${encodeURIComponent(id)}`;
  return (await apiService.getHttpClient().get<ExportAnswer>(url, undefined, options)).data;
}

/** The finished export, or `null` when there will be no file. An abort ends the wait and the request in flight at once. */
export async function waitForAnnualReportExport(
  assetId: string,
  signal?: AbortSignal,
): Promise<AnnualReportExport | null> {
  const cancelToken = new CancelToken();
  const cancel = () => cancelToken.cancel('Annual report export cancelled');
  if (signal?.aborted) cancel();
  signal?.addEventListener('abort', cancel);
  try {
    let answer = await createAnnualReportExport(assetId, { cancelToken });
    for (let poll = 0; ; poll++) {
      const made = answer.code === 1 ? answer.data : null;
      if (made?.status === 'SUCCESS') return made.downloadUrl ? made : null;
      const { id, status } = made ?? {};
      if (!id || (status !== 'PENDING' && status !== 'PROCESSING') || poll === MAX_POLLS) return null;
      await pause(POLL_PAUSE_MS, cancelToken);
      cancelToken.throwIfRequested();
      answer = await getAnnualReportExport(id, { cancelToken });
    }
  } finally {
    signal?.removeEventListener('abort', cancel);
  }
}

/** Over when the time is, or with the token. */
const pause = (ms: number, { promise: cancelled }: CancelToken) =>
  withinTime(ms, cancelled).catch(() => undefined);
