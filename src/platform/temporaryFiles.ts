import { fileAt, forgetFile, keepFile } from './pageFiles';

/** Files that are made only to leave the app. Each lies in a folder of its own, so that it can bear a good name. */
export interface TemporaryFiles {
  /** Whatever the server answers becomes the file: look at the status. Without an answer it fails and leaves nothing. */
  download(url: string, request: DownloadRequest): Promise<{ uri: string; status: number }>;
  /** The first bytes, or all that there are. */
  readStart(uri: string, length: number): Promise<Uint8Array>;
  /** Removes the file with its folder. Never fails. */
  release(uri: string): Promise<void>;
  /** Removes what earlier runs of the app left behind. Never fails. */
  sweep(): Promise<void>;
}

export interface DownloadRequest {
  /** Begins the name of the folder. */
  kind: 'image' | 'pdf' | 'report';
  name: string;
  /** `expected` is 0 when the server doesn't tell. */
  onProgress?: (written: number, expected: number) => void;
}

/** In browsers, and in Node, such a file lives in memory and goes with the page. */
export const temporaryFiles: TemporaryFiles = {
  async download(url, { name, onProgress }) {
    const response = await fetch(url);
    const parts = await readBody(response, onProgress);
    const type = response.headers.get('content-type') ?? '';
    return { uri: keepFile(new File(parts, name, { type })), status: response.status };
  },
  readStart: async (uri, length) => new Uint8Array(await fileAt(uri).slice(0, length).arrayBuffer()),
  release: async (uri) => forgetFile(uri),
  sweep: async () => {},
};

async function readBody(response: Response, onProgress: DownloadRequest['onProgress']): Promise<BlobPart[]> {
  const expected = Number(response.headers.get('content-length') ?? 0);
  const parts: BlobPart[] = [];
  const reader = response.body?.getReader();
  let written = 0;
  for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
    parts.push(part.value);
    written += part.value.length;
    onProgress?.(written, expected);
  }
  return parts;
}
