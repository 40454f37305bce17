import { WaitingTask } from './WaitingTask';

/** The turn at the end of the list, as the list knows it. */
export interface FocusedTurn {
  focusKey: string;
  rowCount: number;
  /** Its answer is under way. */
  isActive: boolean;
  /** The user has asked something since the screen was opened. */
  hasSentMessage: boolean;
}

interface FocusHoldOptions {
  onChange(): void;
  /** Neither the user nor the keyboard moves the list. */
  isAtRest(): boolean;
}

const RELEASE_MS = 180;

/**
 * Leaves the whole screen to a new question and its answer, until the answer is complete. Opening an old conversation
 * holds nothing.
 */
export class FocusHold {
  isHeld = false;
  private turn: FocusedTurn = { focusKey: '', rowCount: 0, isActive: false, hasSentMessage: false };
  private readonly release = new WaitingTask();

  constructor(private readonly options: FocusHoldOptions) {}

  follow(turn: FocusedTurn) {
    const before = this.turn;
    this.turn = turn;
    const isNew = turn.focusKey !== before.focusKey;
    if (!isNew && turn.rowCount === before.rowCount && turn.isActive === before.isActive) return;
    if (!turn.focusKey) this.end();
    else if (turn.isActive || (isNew && turn.hasSentMessage)) this.hold();
    this.scheduleRelease();
  }

  scheduleRelease() {
    const { focusKey } = this.turn;
    const mayEnd = () => !this.turn.isActive && this.options.isAtRest();
    this.release.cancel();
    if (!this.isHeld || !mayEnd()) return;
    this.release.after(RELEASE_MS, () =>
      this.release.afterFrames(2, () => {
        if (this.turn.focusKey === focusKey && mayEnd()) this.end();
      }),
    );
  }

  /** The user has taken the list in hand. */
  giveWay() {
    if (!this.turn.isActive) this.end();
  }

  dispose() {
    this.release.cancel();
  }

  private hold() {
    this.release.cancel();
    this.set(true);
  }

  private end() {
    this.release.cancel();
    this.set(false);
  }

  private set(isHeld: boolean) {
    if (isHeld === this.isHeld) return;
    this.isHeld = isHeld;
    this.options.onChange();
  }
}
