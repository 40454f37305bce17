import type { StreamDisplay } from '../sending';

/**
 * Brings a growing text to the typewriter. The list makes one only once there is something to show, and may put another
 * in its place: each gets all that it lacks. One that fails holds nobody up.
 */
export class TypewriterFeed {
  private typewriter: StreamDisplay | null = null;
  /** What the typewriter has. */
  private given = '';

  constructor(private readonly findTypewriter: () => StreamDisplay | null) {}

  show(text: string): void {
    const typewriter = this.findTypewriter();
    if (!typewriter) return;
    if (typewriter !== this.typewriter) {
      this.forget();
      this.typewriter = typewriter;
      passOver(() => typewriter.start());
    }
    // A text that has become another one leaves what stands there. The message that follows says it right.
    if (text.length <= this.given.length || !text.startsWith(this.given)) return;
    const more = text.slice(this.given.length);
    this.given = text;
    passOver(() => typewriter.append(more));
  }

  /** Settles once the whole text stands there. */
  async finish(text: string): Promise<void> {
    if (text === '') return;
    this.show(text);
    try {
      await this.findTypewriter()?.end();
    } catch {}
  }

  clear(): void {
    this.forget();
    passOver(() => this.findTypewriter()?.clear());
  }

  /** What comes next is another text. The typewriter may still be busy with this one. */
  forget(): void {
    this.typewriter = null;
    this.given = '';
  }
}

function passOver(step: () => void): void {
  try {
    step();
  } catch {}
}
