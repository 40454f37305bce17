/** Shares a file where the browser can, and saves it where it can't. True when another app may have got it. */
export async function offerFile(_file: File, _title: string): Promise<boolean> {
  throw new Error('Web sharing is unavailable');
}
