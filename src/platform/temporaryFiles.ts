import { fileAt, forgetFile, keepFile } from './pageFiles';

/** Files that are made only to leave the app. Each lies in a folder of its own, so that it can bear a good name. */
export interface TemporaryFiles {
  /** Whatever the server answers becomes the file: look at the status. Without an answer it fails and leaves nothing. */
  download(url: string, request: DownloadRequest): Promise<DownloadedFile>;
  /** A new file with this content. */
  writeBase64(text: string, place: FilePlace): Promise<string>;
  /** Takes over a file that another facility has made: it moves to a place of its own. */
  adopt(uri: string, place: FilePlace): Promise<string>;
  /** In bytes; 0 when there is no such file. */
  size(uri: string): Promise<number>;
  readBase64(uri: string): Promise<string>;
  /** The first bytes, or all that there are. */
  readStart(uri: string, length: number): Promise<Uint8Array>;
  /** Removes the file with its folder, or leaves it to `sweep` once other apps have it. Never fails. */
  release(uri: string): Promise<void>;
  /** Removes what earlier shares, and earlier runs of the app, left behind. Never fails. */
  sweep(): Promise<void>;
}

export interface FilePlace {
  /** Begins the name of the folder. */
  kind: 'image' | 'pdf' | 'report';
  name: string;
}

export interface DownloadedFile {
  uri: string;
  status: number;
  /** What the server calls the kind of file; "" when it doesn't. */
  type: string;
}

export interface DownloadRequest extends FilePlace {
  /** Browsers send their own. */
  headers?: Record<string, string>;
  /** `expected` is 0 when the server doesn't tell. */
  onProgress?: (written: number, expected: number) => void;
}

/** In browsers, and in Node, such a file lives in memory and goes with the page. */
export const temporaryFiles: TemporaryFiles = {
  async download(url, { name, onProgress }) {
    const response = await fetch(url);
    const parts = await readBody(response, onProgress);
    const type = response.headers.get('content-type') ?? '';
    return { uri: keepFile(new File(parts, name, { type })), status: response.status, type };
  },
  async writeBase64(text, { kind, name }) {
    const type = kind === 'image' ? 'image/png' : 'application/pdf';
    const content = await fetch(`data:${type};base64,${text}`);
    return keepFile(new File([await content.blob()], name, { type }));
  },
  async adopt(uri, { name }) {
    const file = fileAt(uri);
    forgetFile(uri);
    return keepFile(new File([file], name, { type: file.type }));
  },
  async size(uri) {
    try {
      return fileAt(uri).size;
    } catch {
      return 0;
    }
  },
  readBase64: async (uri) => base64Of(new Uint8Array(await fileAt(uri).arrayBuffer())),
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

/** In portions: a function takes only so many arguments. */
function base64Of(bytes: Uint8Array): string {
  let text = '';
  for (let start = 0; start < bytes.length; start += PORTION) {
    text += btoa(String.fromCharCode(...bytes.subarray(start, start + PORTION)));
  }
  return text;
}

/** Three bytes become four characters, so the portions fit together. */
const PORTION = 3 * 8192;
