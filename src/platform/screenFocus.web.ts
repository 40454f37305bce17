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
    // The screen has to be drawn first, and may itself say where the focus belongs.
    requestAnimationFrame(() => requestAnimationFrame(() => shown === address && giveBack(address)));
  });

  function giveBack(address: string) {
    const element = left.get(address)?.deref();
    left.delete(address);
    if (isFocusFree() && element?.checkVisibility()) element.focus({ preventScroll: true });
  }
}

export function focusHeading(screen: unknown): void {
  const heading = screen instanceof HTMLElement && screen.querySelector<HTMLElement>('h1:not([inert] *)');
  if (!heading || !isFocusFree()) return;
  // It is no control: it takes the focus without a mark, so that it is read out.
  heading.tabIndex = -1;
  heading.style.outline = 'none';
  heading.focus({ preventScroll: true });
}

const isFocusFree = () => !document.activeElement || document.activeElement === document.body;
