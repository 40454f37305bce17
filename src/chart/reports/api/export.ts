// The reports of a profile as a PDF: made by the server, which takes a while, and then fetched from an address.
import { getApiUrlForRequest } from '@/core/config/ApiConfig';
import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';

export interface ReportExport {
  id: string;
  status: 'PROCESSING' | 'SUCCESS' | 'FAILED';
}

export interface ReportExportRequest {
  profileId: string;
  reports: { reportId: string; versionId: string }[];
  fileName: string;
}

type ExportAnswer = ApiEnvelope<ReportExport | null>;

const exportsUrl = (path: string) => `${getApiUrlForRequest()}/rest/exports/${path}`;

export async function exportReport(
  body: ReportExportRequest,
  options?: RequestOptions,
): Promise<ExportAnswer> {
  const client = apiService.getHttpClient();
  return (await client.post<ExportAnswer>(exportsUrl('export-report'), body, options)).data;
}

/** An export that the server doesn't know comes back as an answer with code 404. */
export async function getExportInfo(
  { exportId }: { exportId: string },
  options?: RequestOptions,
): Promise<ExportAnswer> {
  const client = apiService.getHttpClient();
  return (await client.get<ExportAnswer>(exportsUrl(exportId), undefined, { acceptCode: [404], ...options }))
    .data;
}

export async function downloadReport(
  body: { id: string },
  options?: RequestOptions,
): Promise<ApiEnvelope<{ downloadUrl?: string } | null>> {
  const client = apiService.getHttpClient();
  const answer = await client.post<ApiEnvelope<{ downloadUrl?: string } | null>>(
    exportsUrl('download-report'),
    body,
    options,
  );
  return answer.data;
}
