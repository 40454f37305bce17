/** Hands things to other apps through the system's own sheet. */
export interface ShareSheet {
  takesFiles(): Promise<boolean>;
  /** Ends when the sheet has closed. False when the file is known to have reached no other app. */
  shareFile(uri: string, options: ShareFileOptions): Promise<boolean>;
  /** Neither of the two where the system doesn't tell. */
  shareMessage(message: SharedMessage): Promise<'shared' | 'dismissed' | undefined>;
}

export interface ShareFileOptions {
  dialogTitle?: string;
  mimeType?: string;
  /** The kind of file in Apple's words. */
  UTI?: string;
}

export interface SharedMessage {
  message: string;
  title?: string;
  url?: string;
}

const fail = async () => {
  throw new Error('Nothing here shares');
};

export const shareSheet: ShareSheet = { takesFiles: async () => false, shareFile: fail, shareMessage: fail };
