import { apiService } from '@/core/http/ApiService';
import type { ApiEnvelope, RequestOptions } from '@/core/http/types';
import { pickedFiles } from '@/platform/pickedFiles';
import { transport } from '@/platform/transport';

// How a file of the user gets to an agent: the back end names a place in the file store, and the app puts it there.

export interface UploadPlace {
  /** Takes the file. */
  uploadUrl: string;
  /** Where it can be read afterwards. */
  accessUrl: string;
}

export async function generateUploadSasUrl(
  body: { fileName: string; contentType: string; if_overlap: boolean },
  options?: RequestOptions,
): Promise<UploadPlace> {
  const answer = await apiService
    .getHttpClient()
    .post<ApiEnvelope<Partial<UploadPlace> | null>>('/rest/files/generate-upload-sas-url', body, {
      useAccessToken: true,
      ...options,
    });
  const { uploadUrl, accessUrl } = answer.data.data ?? {};
  if (!uploadUrl || !accessUrl) throw new Error('上传地址获取失败');
  return { ...answer.data.data, uploadUrl, accessUrl };
}

/** The store knows nothing of the user's sign-in. Its refusal tells the HTTP status in its message. */
export async function uploadFileToSasUrl(file: {
  uploadUrl: string;
  fileUri: string;
  contentType: string;
}): Promise<void> {
  const body = await pickedFiles.read(file.fileUri).catch(() => {
    throw new Error('读取本地文件失败');
  });
  const { status } = await transport.send({
    url: file.uploadUrl,
    method: 'PUT',
    headers: { 'Content-Type': file.contentType, 'x-ms-blob-type': 'BlockBlob' },
    body,
  });
  if (status < 200 || status >= 300) throw new Error(`上传失败(${status})`);
}
