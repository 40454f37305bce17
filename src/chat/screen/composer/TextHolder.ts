/**
 * What stands in the composer. It lives outside of the drawing state, so that typing redraws nothing but the field, and
 * everybody reads the newest text from it. Whatever the screen writes here also appears in the field.
 */
export class TextHolder {
  private readonly listeners = new Set<() => void>();

  constructor(private text = '') {}

  get current(): string {
    return this.text;
  }

  set current(text: string) {
    if (text === this.text) return;
    this.text = text;
    for (const listener of [...this.listeners]) listener();
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };
}
