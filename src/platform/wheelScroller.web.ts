import type { WheelHands, WheelScroller } from './wheelScroller';

const STEP_MS = 240;
/** How far a fling carries, in milliseconds at the speed of its release. */
const FLING_REACH_MS = 280;
/** Slower than this, in pixels a millisecond, the wheel was put down and not flung. */
const LEAST_FLING_SPEED = 0.2;
const DRAG_SLOP = 4;
/** A touchpad that has been silent for so long has let go. */
const PAD_REST_MS = 70;

export function createWheelScroller(view: unknown, hands: WheelHands): WheelScroller {
  if (!(view instanceof HTMLElement)) throw new Error('A wheel needs the element that scrolls');
  const wheel = view;
  const { rowHeight } = hands;
  const listening = new AbortController();
  const { signal } = listening;
  wheel.dataset.wheel = 'free';

  // Browsers let the keyboard stop at whatever scrolls. The control around the wheel is that stop.
  wheel.tabIndex = -1;
  wheel.addEventListener('focus', () => wheel.parentElement?.focus({ preventScroll: true }), { signal });

  let frame = 0;
  let isFlung = false;
  /** Tells whether that has caught a flung wheel. */
  const stopGliding = () => {
    const hasCaught = frame !== 0 && isFlung;
    cancelAnimationFrame(frame);
    frame = 0;
    isFlung = false;
    return hasCaught;
  };

  /** Goes fast at first and comes to rest gently, from wherever the wheel is now. */
  function glide(target: number, duration: number, onEnd?: () => void) {
    stopGliding();
    wheel.dataset.wheel = 'free';
    const from = wheel.scrollTop;
    const to = Math.min(Math.max(target, 0), wheel.scrollHeight - wheel.clientHeight);
    if (to === from || matchMedia('(prefers-reduced-motion: reduce)').matches) {
      wheel.scrollTop = to;
      onEnd?.();
      return;
    }
    const start = performance.now();
    const draw = (now: number) => {
      const left = 1 - Math.min(Math.max((now - start) / duration, 0), 1);
      wheel.scrollTop = to - (to - from) * left ** 3;
      frame = left > 0 ? requestAnimationFrame(draw) : 0;
      if (left === 0) onEnd?.();
    };
    frame = requestAnimationFrame(draw);
  }

  /** Lets the wheel run on until it catches on a row. */
  function letGo(speed: number) {
    // A key may have taken the wheel out of the hand meanwhile.
    hands.onGrab();
    const isFast = Math.abs(speed) > LEAST_FLING_SPEED;
    const reach = isFast ? speed * FLING_REACH_MS : 0;
    const target = Math.round((wheel.scrollTop + reach) / rowHeight) * rowHeight;
    // The curve starts at three times its mean speed, so with this duration it takes over the speed of the hand.
    glide(target, isFast ? 3 * FLING_REACH_MS : STEP_MS);
    isFlung = isFast;
    hands.onLetGo();
  }

  // The browser itself moves a wheel under a finger, and brings it to rest on a row.
  wheel.addEventListener(
    'touchstart',
    () => {
      stopGliding();
      wheel.dataset.wheel = 'catching';
    },
    { passive: true, signal },
  );

  let padRest: ReturnType<typeof setTimeout> | undefined;
  let padOffset = 0;
  wheel.addEventListener(
    'wheel',
    (event) => {
      if (event.ctrlKey || Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
      event.preventDefault();
      if (padRest === undefined) {
        const notches = notchesOf(event);
        if (notches !== 0) {
          hands.onStep(notches);
          return;
        }
        stopGliding();
        wheel.dataset.wheel = 'free';
        padOffset = wheel.scrollTop;
        hands.onGrab();
      }
      padOffset = Math.min(Math.max(padOffset + event.deltaY, 0), wheel.scrollHeight - wheel.clientHeight);
      wheel.scrollTop = padOffset;
      clearTimeout(padRest);
      padRest = setTimeout(() => {
        padRest = undefined;
        letGo(0);
      }, PAD_REST_MS);
    },
    { passive: false, signal },
  );

  followMouse(wheel, signal, {
    onDown() {
      const hasCaught = stopGliding();
      wheel.dataset.wheel = 'free';
      hands.onGrab();
      return hasCaught;
    },
    onUp: hands.onLetGo,
    onDragged: letGo,
  });

  return {
    jumpTo(offset) {
      stopGliding();
      wheel.scrollTop = offset;
    },
    glideTo: (offset, onEnd) => glide(offset, STEP_MS, onEnd),
    detach() {
      listening.abort();
      stopGliding();
      clearTimeout(padRest);
    },
  };
}

/** Notches of a mouse wheel. 0 for a touchpad, whose gesture begins with a few pixels. */
function notchesOf(event: WheelEvent): number {
  // Browsers that count in lines tell so only when this is read before the distance.
  if (event.deltaMode !== WheelEvent.DOM_DELTA_PIXEL) return Math.sign(event.deltaY);
  const turn = 'wheelDeltaY' in event ? Math.abs(Number(event.wheelDeltaY)) : 0;
  return turn < NOTCH / 2 ? 0 : Math.sign(event.deltaY) * Math.max(1, Math.round(turn / NOTCH));
}

/** What browsers report for one notch. */
const NOTCH = 120;

interface MouseHand {
  /** True when that has caught a flung wheel. */
  onDown(): boolean;
  onUp(): void;
  /** In place of `onUp`, when the press was no click on a row. */
  onDragged(speed: number): void;
}

/** A mouse drags the wheel as a finger does. */
function followMouse(wheel: HTMLElement, signal: AbortSignal, { onDown, onUp, onDragged }: MouseHand) {
  let hold: { startY: number; startOffset: number; isDragging: boolean; trail: MouseEvent[] } | undefined;
  let swallowsClick = false;
  const lately = (trail: MouseEvent[], { timeStamp }: Event) =>
    trail.filter((move) => timeStamp - move.timeStamp < 80);

  const press = (event: PointerEvent) => {
    swallowsClick = false;
    if (event.pointerType !== 'mouse' || event.button !== 0) return;
    const isDragging = onDown();
    hold = { startY: event.clientY, startOffset: wheel.scrollTop, isDragging, trail: [event] };
  };
  const move = (event: PointerEvent) => {
    if (!hold) return;
    const way = hold.startY - event.clientY;
    if (Math.abs(way) > DRAG_SLOP) hold.isDragging = true;
    if (!hold.isDragging) return;
    wheel.setPointerCapture(event.pointerId);
    wheel.scrollTop = hold.startOffset + way;
    hold.trail = [...lately(hold.trail, event), event];
  };
  const release = (event: PointerEvent) => {
    if (!hold) return;
    const { isDragging, trail } = hold;
    hold = undefined;
    swallowsClick = isDragging;
    if (!isDragging) {
      onUp();
      return;
    }
    const [first] = lately(trail, event);
    const time = first ? event.timeStamp - first.timeStamp : 0;
    onDragged(first && time > 0 ? (first.clientY - event.clientY) / time : 0);
  };
  const click = (event: MouseEvent) => {
    if (swallowsClick) event.stopPropagation();
    swallowsClick = false;
  };
  wheel.addEventListener('pointerdown', press, { signal });
  wheel.addEventListener('pointermove', move, { signal });
  // The button may go up beside the wheel.
  window.addEventListener('pointerup', release, { signal });
  window.addEventListener('pointercancel', release, { signal });
  wheel.addEventListener('click', click, { capture: true, signal });
}

const style = document.createElement('style');
style.textContent = `
  [data-wheel] { overscroll-behavior: contain; }
  [data-wheel=catching] { scroll-snap-type: y mandatory; }
  [data-wheel=catching] > * > * { scroll-snap-align: center; }
  /* The keyboard's mark belongs to the chosen row: around the whole wheel it would be cut off. */
  :focus-visible > [data-wheel-band] { outline: inherit; outline-width: 2px; outline-offset: -2px; }
`;
document.head.append(style);
