import { createStore } from 'zustand/vanilla';
import type { SpeechRecognition } from '@/platform/speechRecognition';

export interface VoiceState {
  /** A talk button stands in the place of the text field. */
  isVoiceMode: boolean;
  isHolding: boolean;
  /** The finger has slid up: letting go drops what was said. */
  isCanceling: boolean;
  isRecording: boolean;
  volume: number;
}

interface VoiceListener {
  onTranscript: (text: string) => void;
  onModeChange: (isVoiceMode: boolean) => void;
  /** Gets the key of a text. */
  toast: (text: string) => void;
}

const SILENT = -2;
const CANCEL_DISTANCE = 60;

/** Hold to talk: what is said while the finger is down becomes text when it lifts. */
export class VoiceCapture {
  readonly store = createStore<VoiceState>()(() => ({
    isVoiceMode: false,
    isHolding: false,
    isCanceling: false,
    isRecording: false,
    volume: SILENT,
  }));
  private finalText = '';
  private interimText = '';
  /** What this hold brings may still be delivered. */
  private delivers = false;
  private listener?: VoiceListener;

  constructor(private readonly recognition: SpeechRecognition) {}

  /** Answers what ends it all; whatever is being said then is dropped. */
  connect(listener: VoiceListener): () => void {
    this.listener = listener;
    const unlisten = this.recognition.listen({
      onStart: () => this.store.setState({ isRecording: true }),
      onResult: (transcript, isFinal) => this.hear(transcript, isFinal),
      onVolume: (value) => this.store.setState({ volume: value ?? SILENT }),
      onEnd: () => this.finish(),
      onError: (code) => this.fail(code),
    });
    return () => {
      this.drop();
      unlisten();
      this.listener = undefined;
    };
  }

  setVoiceMode(isVoiceMode: boolean): void {
    const { isHolding, isRecording } = this.store.getState();
    if (!isVoiceMode && (isHolding || isRecording)) this.drop();
    this.store.setState({ isVoiceMode });
    this.listener?.onModeChange(isVoiceMode);
  }

  async beginHold(lang: string): Promise<void> {
    if (this.store.getState().isHolding) return;
    this.delivers = true;
    this.finalText = this.interimText = '';
    this.store.setState({ isHolding: true, isCanceling: false, volume: SILENT });

    const { recognition } = this;
    const isPermitted =
      (await settled(recognition.isPermitted())) || (await settled(recognition.requestPermission()));
    // The composer may have gone while the system asked.
    if (!this.listener) return;
    if (!isPermitted) {
      this.letGo();
      return this.listener.toast('dashboard:chat.voicePermissionDenied');
    }
    try {
      recognition.start({
        lang,
        interimResults: true,
        continuous: false,
        volumeChangeEventOptions: { enabled: true, intervalMillis: 120 },
      });
    } catch {
      this.letGo();
      this.listener.toast('global:error.custom');
    }
  }

  /** `distance` counts downwards from where the finger came down. */
  move(distance: number): void {
    if (this.store.getState().isHolding) this.store.setState({ isCanceling: distance < -CANCEL_DISTANCE });
  }

  endHold(): void {
    const { isHolding, isCanceling } = this.store.getState();
    if (!isHolding) return;
    this.store.setState({ isHolding: false });
    if (isCanceling) this.delivers = false;
    this.tell(isCanceling ? 'abort' : 'stop');
  }

  private drop(): void {
    this.letGo();
    this.store.setState({ isCanceling: false });
    this.tell('abort');
  }

  private letGo(): void {
    this.delivers = false;
    this.store.setState({ isHolding: false });
  }

  /** Nothing may be running any more. */
  private tell(what: 'stop' | 'abort'): void {
    try {
      this.recognition[what]();
    } catch {
      // Then it has ended by itself.
    }
  }

  private hear(transcript: string, isFinal: boolean): void {
    if (transcript === '') return;
    if (isFinal) this.finalText = (this.finalText + transcript).trim();
    this.interimText = isFinal ? '' : transcript;
  }

  private finish(): void {
    const { isHolding, isCanceling } = this.store.getState();
    this.store.setState({ isRecording: false });
    // The system took a pause for the end.
    if (isHolding) return this.letGo();

    const text = (this.finalText || this.interimText).trim();
    const isWanted = this.delivers && !isCanceling;
    this.delivers = false;
    this.finalText = this.interimText = '';
    this.store.setState({ isCanceling: false, volume: SILENT });
    if (!isWanted) return;
    if (text === '') return this.listener?.toast('dashboard:chat.voiceNoResult');
    this.setVoiceMode(false);
    this.listener?.onTranscript(text);
  }

  private fail(code: string): void {
    if (this.store.getState().isCanceling || code === 'aborted') return;
    this.letGo();
    this.store.setState({ isRecording: false, isCanceling: false });
    this.listener?.toast(FAILURES[code] ?? 'global:error.custom');
  }
}

const FAILURES: Partial<Record<string, string>> = {
  'no-speech': 'dashboard:chat.voiceNoResult',
  'speech-timeout': 'dashboard:chat.voiceNoResult',
  'not-allowed': 'dashboard:chat.voicePermissionDenied',
};

const settled = (answer: Promise<boolean>): Promise<boolean> => answer.catch(() => false);

const BARS = 14;

/** The heights of the bars that dance with the voice. */
export function voiceBars(volume: number): number[] {
  const level = (Math.min(10, Math.max(SILENT, volume)) - SILENT) / 12;
  return Array.from({ length: BARS }, (_, bar) => {
    const wave = Math.sin((bar / BARS) * 2 * Math.PI) + 1;
    return Math.round(4 + 10 * (0.25 + 0.75 * level) * (0.6 + 0.4 * (wave / 2)));
  });
}
