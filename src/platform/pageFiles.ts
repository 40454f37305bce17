/** Files of a browser's page. To the rest of the app they are addresses, as files are on a phone. */
const files = new Map<string, File>();

export function keepFile(file: File): string {
  const uri = URL.createObjectURL(file);
  files.set(uri, file);
  return uri;
}

export function fileAt(uri: string): File {
  const file = files.get(uri);
  if (!file) throw new Error('Invalid file uri');
  return file;
}

export function forgetFile(uri: string): void {
  if (files.delete(uri)) URL.revokeObjectURL(uri);
}
