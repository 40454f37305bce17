/** The files that people have picked, on their way to the server. */
export interface PickedFiles {
  /** Nothing where the size can't be told. */
  size(uri: string): Promise<number | undefined>;
  /** A copy that stays when the picker tidies up, under a name without folders; nothing where none is needed. */
  copy(uri: string, name: string): Promise<string | undefined>;
  read(uri: string): Promise<ArrayBuffer>;
}

/** In browsers, and in Node, a picked file is an address that can be asked for its content. */
export const pickedFiles: PickedFiles = {
  size: async (uri) => (await read(uri)).byteLength,
  copy: async () => undefined,
  read: (uri) => read(uri),
};

async function read(uri: string): Promise<ArrayBuffer> {
  const response = await fetch(uri);
  if (!response.ok) throw new Error(`No file there: ${response.status}`);
  return response.arrayBuffer();
}
