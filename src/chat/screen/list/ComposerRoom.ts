import { createStore } from 'zustand/vanilla';
import type { ComposerMetrics } from '../composer/composerProps';
import { WaitingTask } from './WaitingTask';

interface ComposerRoomState extends ComposerMetrics {
  /** The messages shrink with the keyboard, so that the newest one stays in view. */
  resizeContent: boolean;
  isFocused: boolean;
  /** Of the area that messages and composer share, while no keyboard moves. 0 before it is known. */
  areaHeight: number;
  /** Of the box around the composer; counts until the composer tells its own measures. */
  boxHeight: number;
}

const SETTLE_MS = 64;
/** What the messages keep of the area, and what the composer gets at least. */
const MESSAGES_AT_LEAST = 144;
const COMPOSER_AT_LEAST = 112;

/** Shares the room of a chat page between its messages and the composer that floats above them. */
export class ComposerRoom {
  readonly state = createStore<ComposerRoomState>(() => ({
    resizeContent: true,
    isFocused: false,
    areaHeight: 0,
    boxHeight: 0,
    baseHeight: 0,
    accessoryHeight: 0,
    reserveAccessory: false,
  }));
  private measuredArea = 0;
  private isKeyboardMoving = false;
  private readonly settling = new WaitingTask();

  constructor(private readonly isNearBottom: () => boolean) {}

  readonly setFocused = (isFocused: boolean) => {
    this.state.setState(isFocused ? { isFocused, resizeContent: this.isNearBottom() } : { isFocused });
  };

  /** The new question is brought into view by the list; a change of its height would get in the way. */
  readonly prepareKeyboardLayoutForSend = () => {
    if (this.state.getState().isFocused) this.state.setState({ resizeContent: false });
  };

  readonly onTransitionChange = (isMoving: boolean) => {
    this.isKeyboardMoving = isMoving;
    this.settle();
  };

  readonly onAreaLayout = (height: number) => {
    const rounded = Math.round(height);
    if (!Number.isFinite(rounded) || rounded <= 0) return;
    this.measuredArea = rounded;
    this.settle();
  };

  readonly onBoxLayout = (height: number) => {
    if (this.state.getState().baseHeight === 0) this.take('boxHeight', height, 1);
  };

  readonly onLayoutMetricsChange = ({ baseHeight, accessoryHeight, reserveAccessory }: ComposerMetrics) => {
    if (reserveAccessory !== this.state.getState().reserveAccessory)
      this.state.setState({ reserveAccessory });
    this.take('baseHeight', baseHeight, 1);
    this.take('accessoryHeight', accessoryHeight, 0);
  };

  dispose() {
    this.settling.cancel();
  }

  private take(field: 'boxHeight' | 'baseHeight' | 'accessoryHeight', height: number, least: number) {
    const next = Math.ceil(height);
    const isNews = Math.abs(next - this.state.getState()[field]) >= 1;
    if (Number.isFinite(next) && next >= least && isNews) this.state.setState({ [field]: next });
  }

  private settle() {
    this.settling.cancel();
    if (this.isKeyboardMoving || this.measuredArea <= 0) return;
    this.settling.after(SETTLE_MS, () => {
      const isNews = Math.abs(this.measuredArea - this.state.getState().areaHeight) >= 4;
      if (isNews) this.state.setState({ areaHeight: this.measuredArea });
    });
  }
}

/** How high the composer may get; without a limit before the area is known. */
export const composerLimit = ({ areaHeight }: ComposerRoomState): number | undefined =>
  areaHeight > 0 ? Math.max(COMPOSER_AT_LEAST, areaHeight - MESSAGES_AT_LEAST) : undefined;

/** The free space below the messages, on which the composer stands. */
export function reservedHeight(state: ComposerRoomState): number {
  const { baseHeight, accessoryHeight, reserveAccessory, boxHeight } = state;
  const wanted = baseHeight > 0 ? baseHeight + (reserveAccessory ? accessoryHeight : 0) : boxHeight;
  return Math.min(wanted, composerLimit(state) ?? wanted);
}
