// Three parties scroll a wheel: the user, the column that takes it to a value, and the glide of its entrance. All three
// cause the same scroll events, and those arrive late. This tells whose they are: only what the user moved may change
// the highlight and choose a value.

/** The user takes the wheel from everyone, the entrance from the column. */
export type WheelOwner = 'nobody' | 'column' | 'entrance' | 'user';

export interface WheelListener {
  /** The user now has the wheel. Whoever moved it must stop. */
  onTaken(): void;
  /** The user moves it. */
  onMoved(offset: number): void;
  /** It came to rest after the user let go. There is no offset when it was only touched. */
  onRested(offset: number | undefined): void;
  /** From the first touch until a moment after the wheel was left alone. */
  onUse(isInUse: boolean): void;
}

/** For so long after a movement of its own, a wheel takes what it hears for echoes. */
export const ECHO_MS = 180;
/** A wheel that nobody holds and that hasn't moved for so long is at rest. Not every platform tells when one stops. */
export const QUIET_MS = 120;
export const LEAVE_MS = 120;
const TAKEOVER_MS = 120;

export type WheelGuard = ReturnType<typeof createWheelGuard>;

export function createWheelGuard(listener: WheelListener, quietMs = QUIET_MS) {
  let owner: WheelOwner = 'nobody';
  let isTouched = false;
  /** The platform has announced a fling and will tell its end. */
  let isFlying = false;
  let isInUse = false;
  let lastOffset: number | undefined;
  /** How far the user has moved the wheel since taking it. */
  let movedTo: number | undefined;
  /** The last touch has stopped the entrance, and so can't have been aimed at a row. */
  let hasCaught = false;
  /** Until then the user's wheel may still echo what it did by itself. */
  let echoesUntil = 0;

  const echo = createTimer(ECHO_MS, () => {
    owner = 'nobody';
  });
  const leaving = createTimer(LEAVE_MS, () => {
    isInUse = false;
    listener.onUse(false);
  });
  const quiet = createTimer(quietMs, (delay) => {
    // The script was busy: news of the wheel may be waiting behind this timer.
    if (delay > LATE_MS) quiet.start();
    else rest();
  });

  const movesItself = () => owner === 'column' || owner === 'entrance';

  function take() {
    quiet.stop();
    leaving.stop();
    if (owner !== 'user') {
      if (movesItself()) echoesUntil = Date.now() + TAKEOVER_MS;
      owner = 'user';
      movedTo = undefined;
      echo.stop();
      listener.onTaken();
    }
    if (!isInUse) {
      isInUse = true;
      listener.onUse(true);
    }
  }

  function leave() {
    quiet.stop();
    isFlying = false;
    owner = 'nobody';
    if (isInUse && !isTouched) leaving.start();
  }

  function rest() {
    leave();
    listener.onRested(movedTo);
  }

  return {
    owner: () => owner,
    hasCaught: () => hasCaught,

    /** A finger, or the button of a mouse, is on the wheel. */
    touch() {
      if (!isTouched) hasCaught = owner === 'entrance';
      isTouched = true;
      isFlying = false;
      take();
    },

    release() {
      if (!isTouched) return;
      isTouched = false;
      leaving.start();
      if (owner === 'user') quiet.start();
    },

    /** A fling goes on without the finger. */
    fly() {
      if (movesItself()) return;
      take();
      isFlying = true;
    },

    scroll(offset: number) {
      if (offset === lastOffset) return;
      lastOffset = offset;
      if (movesItself()) {
        if (echo.isRunning()) echo.start();
        return;
      }
      if (Date.now() < echoesUntil) return;
      // Some ways to scroll, such as a mouse at a phone, come without a touch.
      take();
      movedTo = offset;
      if (!isTouched && !isFlying) quiet.start();
      listener.onMoved(offset);
    },

    /** The platform says that the wheel has stopped. */
    stop(offset: number) {
      if (movesItself() || isTouched) return;
      movedTo = offset;
      rest();
    },

    /** Takes the wheel for rested where it is now, if the user still moves it. */
    finish() {
      if (owner === 'user' && movedTo !== undefined) rest();
    },

    /** Forgets what the user began: a tap has told where the wheel is to go. */
    drop: leave,

    /** The wheel is about to move by itself. False while it belongs to someone who comes first. */
    hold(by: 'column' | 'entrance'): boolean {
      if (owner === 'user' || (owner === 'entrance' && by === 'column')) return false;
      owner = by;
      echo.stop();
      return true;
    },

    /** It has moved, and is free once the echoes have died away. */
    letGo(by: 'column' | 'entrance') {
      if (owner === by) echo.start();
    },

    dispose() {
      [echo, leaving, quiet].forEach((timer) => timer.stop());
      owner = 'nobody';
      isTouched = isFlying = isInUse = false;
    },
  };
}

const LATE_MS = 50;

function createTimer(duration: number, run: (delay: number) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => {
    clearTimeout(timer);
    timer = undefined;
  };
  return {
    stop,
    isRunning: () => timer !== undefined,
    start() {
      stop();
      const due = Date.now() + duration;
      timer = setTimeout(() => {
        timer = undefined;
        run(Date.now() - due);
      }, duration);
    },
  };
}
