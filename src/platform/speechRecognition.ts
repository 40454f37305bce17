/** Turns speech into text while the user talks. */
export interface SpeechRecognition {
  isPermitted(): Promise<boolean>;
  /** Asks the user. */
  requestPermission(): Promise<boolean>;
  start(settings: SpeechSettings): void;
  /** The last result still comes. */
  stop(): void;
  /** Nothing more comes. */
  abort(): void;
  listen(listener: SpeechListener): () => void;
}

export interface SpeechSettings {
  /** Such as "en-US". */
  lang: string;
  interimResults: boolean;
  /** Without it the system ends by itself when the user pauses. */
  continuous: boolean;
  volumeChangeEventOptions: { enabled: boolean; intervalMillis: number };
}

export interface SpeechListener {
  onStart(): void;
  onEnd(): void;
  onResult(transcript: string, isFinal: boolean): void;
  /** From -2 to 10. */
  onVolume(value: number | undefined): void;
  onError(code: string): void;
}

/** No build brings one along so far: whoever asks is refused. */
export const speechRecognition: SpeechRecognition = {
  isPermitted: async () => false,
  requestPermission: async () => false,
  start() {},
  stop() {},
  abort() {},
  listen: () => () => {},
};
