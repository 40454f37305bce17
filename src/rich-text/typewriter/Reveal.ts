export interface RevealOptions {
  intervalMs: number;
  /** At least so many characters a tick; more while much is hidden. */
  charsPerTick: number;
  onComplete?: () => void;
  onDisplayTextChange?: (shown: string) => void;
}

/** Shows a text bit by bit. What is shown is always a beginning of the text, which may grow or change meanwhile. */
export class Reveal {
  private options: RevealOptions = { intervalMs: 30, charsPerTick: 1 };
  private text = '';
  private shown = '';
  /** So that the same text doesn't complete twice in a row. An empty one never does. */
  private completed = '';
  private isInstant = false;
  private timer: ReturnType<typeof setInterval> | undefined;
  private endWaiting: (() => void) | undefined;
  private readonly listeners = new Set<() => void>();

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };
  readonly getShown = () => this.shown;

  configure(options: RevealOptions) {
    this.options = options;
  }

  /** While nobody watches, or motion is unwelcome, each text stands there at once. */
  setInstant(isInstant: boolean) {
    this.isInstant = isInstant;
    this.goOn();
  }

  /** Begins anew with an empty text. */
  reset() {
    this.stop();
    this.text = '';
    this.completed = '';
    this.show('');
  }

  append(chunk = '') {
    this.text += chunk;
    this.goOn();
  }

  /** Another text goes on from what it has in common with the shown one. */
  setText(text: string) {
    this.text = text;
    this.show(commonBeginning(this.shown, text));
    this.goOn();
  }

  /** Settles once the whole text is shown, and also when that is cut short: its caller never hangs. */
  end(): Promise<void> {
    return new Promise((resolve) => {
      this.endWaiting?.();
      this.endWaiting = resolve;
      this.goOn();
    });
  }

  stop() {
    this.stopTimer();
    this.endWaiting?.();
    this.endWaiting = undefined;
  }

  private goOn() {
    if (this.isInstant || this.shown === this.text) this.finish();
    else this.timer ??= setInterval(() => this.tick(), this.options.intervalMs);
  }

  private tick() {
    const end = this.shown.length + this.step(this.text.length - this.shown.length);
    // No half of a character that takes two units.
    this.show(this.text.slice(0, isInsideCharacter(this.text, end) ? end + 1 : end));
    if (this.shown === this.text) this.finish();
  }

  private step(hidden: number) {
    return Math.max(this.options.charsPerTick, hidden > 120 ? 6 : hidden > 60 ? 4 : hidden > 20 ? 2 : 1);
  }

  private finish() {
    this.stopTimer();
    this.show(this.text);
    // Taken out first: the owner may go on with another text and wait for that one's end.
    const settle = this.endWaiting;
    this.endWaiting = undefined;
    if (this.text !== this.completed) {
      this.completed = this.text;
      ignoreErrors(() => this.options.onComplete?.());
    }
    settle?.();
  }

  private stopTimer() {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  private show(text: string) {
    if (text === this.shown) return;
    this.shown = text;
    this.listeners.forEach((listener) => listener());
    ignoreErrors(() => this.options.onDisplayTextChange?.(text));
  }
}

function commonBeginning(shown: string, text: string): string {
  if (text.startsWith(shown)) return shown;
  let end = 0;
  while (end < text.length && shown[end] === text[end]) end++;
  return shown.slice(0, isInsideCharacter(shown, end) ? end - 1 : end);
}

const isInsideCharacter = (text: string, place: number) => (text.codePointAt(place - 1) ?? 0) > 0xffff;

/** A failing owner doesn't stop the text. */
function ignoreErrors(tell: () => void) {
  try {
    tell();
  } catch {}
}
