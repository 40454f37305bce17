/**
 * Alerts can be asked for from anywhere, screens or not. Whoever draws them owns an `AlertHost`; until one is
 * mounted, the latest request waits.
 */
export interface AppModalAlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface AppModalAlertOptions {
  /** A tap beside the alert or the way back closes it. */
  cancelable?: boolean;
  /** Larger texts, and buttons that wrap instead of shrinking. */
  prominentContent?: boolean;
  /** After a close beside the buttons. */
  onDismiss?: () => void;
}

export interface AlertRequest {
  title: string;
  message: string;
  buttons: readonly AppModalAlertButton[];
  options: AppModalAlertOptions;
  /** Another alert took its place, or its host went, before anybody answered. */
  onReplaced?: () => void;
}

export type AlertState =
  | { phase: 'idle' }
  /** While closing, the texts stay until the dialog has faded away. */
  | { phase: 'showing' | 'closing'; id: number; request: AlertRequest };

/** The latest moment at which a closed alert lets go of its texts. */
export const ALERT_CLEAR_MS = 350;

export class AlertHost {
  state: AlertState = { phase: 'idle' };
  private lastId = 0;
  private timer?: ReturnType<typeof setTimeout>;
  private readonly listeners = new Set<() => void>();

  /** Replaces whatever shows or closes; the replaced alert's callbacks don't run. */
  readonly show = (request: AlertRequest): void => {
    clearTimeout(this.timer);
    this.dropUnanswered();
    this.change({ phase: 'showing', id: (this.lastId += 1), request });
  };

  /** `dismissed`: by a tap beside the alert or the way back, not by one of its buttons. */
  close(dismissed: boolean): void {
    if (this.state.phase !== 'showing') return;
    const { id, request } = this.state;
    this.timer = setTimeout(() => this.finish(id), ALERT_CLEAR_MS);
    this.change({ phase: 'closing', id, request });
    if (dismissed) request.options.onDismiss?.();
  }

  /** The dialog with this alert has gone. A late report never clears a newer alert. */
  finish(id: number): void {
    if (this.state.phase !== 'closing' || this.state.id !== id) return;
    clearTimeout(this.timer);
    this.change({ phase: 'idle' });
  }

  /** Takes requests from now on, first the one that waits. The returned function ends it. */
  readonly mount = (): (() => void) => {
    showOnScreen = this.show;
    if (waiting) this.show(waiting);
    waiting = null;
    return () => {
      clearTimeout(this.timer);
      this.dropUnanswered();
      if (showOnScreen === this.show) showOnScreen = null;
    };
  };

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  private dropUnanswered() {
    if (this.state.phase === 'showing') this.state.request.onReplaced?.();
  }

  private change(state: AlertState) {
    this.state = state;
    this.listeners.forEach((listener) => listener());
  }
}

let showOnScreen: AlertHost['show'] | null = null;
let waiting: AlertRequest | null = null;

export function showAppModalAlert(
  title: string,
  message: string,
  buttons: readonly AppModalAlertButton[] = [],
  options: AppModalAlertOptions = {},
): void {
  showAlert({ title, message, buttons, options });
}

export function showAlert(request: AlertRequest): void {
  if (showOnScreen) return showOnScreen(request);
  waiting?.onReplaced?.();
  waiting = request;
}
