import { routerCore } from './routerCore';

export function keepFocusOfScreens(): void {
  /** By the address of the screen. They may go with it. */
  const left = new Map<string, WeakRef<HTMLElement>>();
  let shown = '';
  let focused: HTMLElement | null = null;
  document.addEventListener('focusin', ({ target }) => {
    focused = target instanceof HTMLElement ? target : null;
  });

  routerCore.onChange(() => {
    const address = routerCore.currentRoute().pathnameWithParams;
    if (address === shown) return;
    if (focused) left.set(shown, new WeakRef(focused));
    focused = null;
    shown = address;
    onceDrawn(() => shown === address && giveBack(address));
  });

  function giveBack(address: string) {
    const element = left.get(address)?.deref();
    left.delete(address);
    if (!isFocusFree()) return;
    if (element?.checkVisibility()) element.focus({ preventScroll: true });
    else document.querySelectorAll('main').forEach(arriveAt);
  }
}

export function focusScreen(screen: unknown): void {
  if (screen instanceof HTMLElement) onceDrawn(() => arriveAt(screen));
}

function arriveAt(screen: HTMLElement): void {
  if (!isFocusFree() || !screen.checkVisibility() || screen.closest('[inert]')) return;
  // Only the way back stands before the heading of a screen. A later one names a part of it.
  const beginning = Array.from(screen.querySelectorAll<HTMLElement>('h1, [tabindex="0"]')).slice(0, 2);
  focusUnmarked(beginning.find(({ tagName }) => tagName === 'H1') ?? screen);
}

/** A screen may itself say where the focus belongs. */
const onceDrawn = (then: () => void) => requestAnimationFrame(() => requestAnimationFrame(then));

export function focusHeading(screen: unknown): void {
  const heading = screen instanceof HTMLElement && screen.querySelector<HTMLElement>('h1:not([inert] *)');
  if (heading && isFocusFree()) focusUnmarked(heading);
}

/** What is no control takes the focus without a mark, so that it is read out. */
function focusUnmarked(element: HTMLElement): void {
  element.tabIndex = -1;
  element.style.outline = 'none';
  element.focus({ preventScroll: true });
}

/** Also while it is still on a screen that has just been covered. */
const isFocusFree = () =>
  document.activeElement === document.body || !document.activeElement?.checkVisibility();
