/** Opens a document that lies on the phone in the app that the phone has for it. */
export interface DocumentApps {
  /** Only for what web views can't show: else it answers with false. Fails when there is no such app. */
  open(document: { uri: string; contentType: string }): Promise<boolean>;
}

/** The web views of Apple and of browsers show whatever people read. */
export const documentApps: DocumentApps = { open: async () => false };
