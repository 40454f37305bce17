/** The links with which the system opened the app, or came back to it. */
export interface IncomingLinks {
  /** `null` when the app was opened by hand. */
  first(): Promise<string | null>;
  listen(onLink: (link: string) => void): () => void;
}

export const incomingLinks: IncomingLinks = { first: async () => null, listen: () => () => {} };
