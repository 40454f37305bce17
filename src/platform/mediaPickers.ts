/** Lets people choose a picture or a document of their own. */
export interface MediaPickers {
  /** `null`: they have changed their mind. */
  pickImage(): Promise<PickedFile | null>;
  pickDocument(): Promise<PickedFile | null>;
  /** A copy of the same size in pixels. `quality` goes from 0 to 1. */
  encodeAsJpeg(uri: string, quality: number): Promise<string>;
}

/** Whatever the system tells of the file. */
export interface PickedFile {
  uri: string;
  name?: string | null;
  mimeType?: string | null;
  size?: number | null;
}

/** Plain Node has nobody to ask. */
export const mediaPickers: MediaPickers = {
  pickImage: async () => null,
  pickDocument: async () => null,
  encodeAsJpeg: async (uri) => uri,
};
