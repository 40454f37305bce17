import { createStore } from 'zustand/vanilla';
import { getUserMemory, patchUserMemory, type UserMemory } from '@/chat/engine/api/userMemory';
import { isCancellation } from '@/core/http/cancelToken';
import { logFailure } from '@/core/logs/logFailure';

interface RememberedState {
  /** `null` until it has been loaded once: before that nothing may be written. */
  known: UserMemory | null;
  running: 'loading' | 'switching' | 'saving' | null;
  /** The last attempt to load it didn't work. */
  hasFailed: boolean;
}

/** The keys of the texts that tell how a change went. */
const FAILED = 'me:memory.toast.failed';
type Tell = (text: string) => void;

/**
 * What the agents remember of one user, as the back end keeps it. The list goes there as a whole and takes the place of
 * the old one, so it is only ever made from a list that came from there.
 */
export class RememberedItems {
  readonly state = createStore<RememberedState>(() => ({ known: null, running: null, hasFailed: false }));

  constructor(private readonly tell: Tell) {}

  async load(): Promise<void> {
    const isLoaded = await this.run('loading', 'Fetch user memory failed:', async () => {
      this.state.setState({ known: await getUserMemory() });
    });
    if (isLoaded !== undefined) this.state.setState({ hasFailed: !isLoaded });
  }

  /** Shows at once; a refusal takes it back. */
  async setDisabled(disabled: boolean): Promise<void> {
    const { known: before, running } = this.state.getState();
    if (!before || running) return;
    this.state.setState({ known: { ...before, disabled } });
    const isDone = await this.run('switching', 'Toggle user memory failed:', async () => {
      const stored = await patchUserMemory({ disabled });
      this.apply(stored, before.memory);
      this.tell(`me:memory.toast.toggle${disabled ? 'Disable' : 'Enable'}Success`);
    });
    if (!isDone) this.state.setState({ known: before });
  }

  /** Shows once it is stored. Answers whether it is. */
  async replace(items: readonly string[], success: string): Promise<boolean> {
    const { known } = this.state.getState();
    if (!known) return false;
    const memory = items.map((item) => item.trim()).filter((item) => item !== '');
    const isDone = await this.run('saving', 'Persist user memory failed:', async () => {
      this.apply(await patchUserMemory({ disabled: known.disabled, memory }), memory);
      this.tell(success);
    });
    return isDone === true;
  }

  /** An answer without a list isn't one that has emptied it. */
  private apply({ disabled, memory }: UserMemory, expected: string[]) {
    this.state.setState({ known: { disabled, memory: memory.length > 0 ? memory : expected } });
  }

  /** One thing at a time: `undefined` when something else runs, else whether it worked. */
  private async run(
    running: NonNullable<RememberedState['running']>,
    complaint: string,
    step: () => Promise<void>,
  ): Promise<boolean | undefined> {
    if (this.state.getState().running) return undefined;
    this.state.setState({ running });
    let isDone = true;
    try {
      await step();
    } catch (error) {
      isDone = false;
      logFailure(complaint, error, 'warn');
      // A sign-out ends what runs, and needs no complaint.
      if (!isCancellation(error)) this.tell(FAILED);
    }
    this.state.setState({ running: null });
    return isDone;
  }
}
