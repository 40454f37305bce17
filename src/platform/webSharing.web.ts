import type { offerFile as OfferFile } from './webSharing';

export const offerFile: typeof OfferFile = async (file, title) => {
  const content = { files: [file], title };
  // Missing in some browsers, and on pages that came without encryption.
  if (navigator.canShare?.(content)) {
    try {
      return await shareInBrowser(content);
    } catch (error) {
      // The press that asked for the file lies too far back.
      if (!isNamed(error, 'NotAllowedError')) throw error;
    }
  }
  saveFile(file);
  return false;
};

/** False when the user dismissed the sheet. */
export async function shareInBrowser(content: ShareData): Promise<boolean> {
  if (!('share' in navigator)) throw new Error('Web sharing is unavailable');
  try {
    await navigator.share(content);
    return true;
  } catch (error) {
    if (isNamed(error, 'AbortError')) return false;
    throw error;
  }
}

export function saveFile(file: File): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  // The browser reads it in its own time.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

const isNamed = (error: unknown, name: string) => error instanceof Error && error.name === name;
