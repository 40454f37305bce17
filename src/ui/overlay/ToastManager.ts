import type { StyleProp, ViewStyle } from 'react-native';

/** How long a toast stays. Screens that must wait until it's gone read this too. */
export const DEFAULT_TOAST_DURATION_MS = 2000;

export interface ToastOptions {
  position: 'top' | 'center' | 'bottom';
  duration: number;
  containerStyle?: StyleProp<ViewStyle>;
  onHidden?: () => void;
}

/** The handle of a toast: what is shown, and how. */
export interface Toast extends ToastOptions {
  readonly id: number;
  readonly message: string;
}

/** One short message at a time. Callable from everywhere; the uppermost `OverlayHost` draws it. */
class ToastManager {
  current: Toast | null = null;
  private lastId = 0;
  private timer?: ReturnType<typeof setTimeout>;
  private readonly listeners = new Set<() => void>();

  getInstance(): ToastManager {
    return this;
  }

  /** Takes the place of the toast on screen, if there is one, and has its own full time. */
  show(message: string, options?: Partial<ToastOptions>): Toast {
    const toast: Toast = {
      position: 'center',
      duration: DEFAULT_TOAST_DURATION_MS,
      ...options,
      id: (this.lastId += 1),
      message,
    };
    const replaced = this.current;
    this.change(toast);
    this.timer = setTimeout(() => this.hide(toast), toast.duration);
    replaced?.onHidden?.();
    return toast;
  }

  /** Does nothing once the toast has gone or another has taken its place. */
  hide(toast: Toast): void {
    if (this.current !== toast) return;
    this.change(null);
    toast.onHidden?.();
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  private change(toast: Toast | null) {
    clearTimeout(this.timer);
    this.current = toast;
    this.listeners.forEach((listener) => listener());
  }
}

export default new ToastManager();
