import type { WheelHands, WheelScroller } from '@/platform/wheelScroller';
import { createWheelGuard, type WheelGuard } from './wheelGuard';
import { isSameValue, rowAt, type WheelItem } from './wheelItems';

/** What a column knows since its last drawing. */
export interface WheelSettings<Value> {
  items: readonly WheelItem<Value>[];
  value: unknown;
  /** The row of the value; -1 when no row has it. */
  index: number;
  itemHeight: number;
  onSelect: (value: Value) => void;
  onClickItem?: (value: Value) => void;
  onInteractionStart?: () => void;
  onInteractionEnd?: () => void;
  onReady?: () => void;
}

/** The glide with which a wheel may come into view. */
export interface WheelEntrance {
  preparePosition(isContentReady: boolean): boolean;
  cancelEntrance(): void;
}

/** Keeps the wheel, its highlighted row and the value of one column together. */
export class WheelControl<Value> {
  readonly guard: WheelGuard;
  private settings: WheelSettings<Value> = {
    items: [],
    value: null,
    index: -1,
    itemHeight: 0,
    onSelect() {},
  };
  private entrance?: WheelEntrance;
  private scroller?: WheelScroller;
  private row = 0;
  /** The value as the parent has it, or is just being told. */
  private value: unknown;
  private frame = 0;
  private glidesTo?: number;
  private isContentReady = false;
  private hasToldReady = false;

  /** `quietMs`: for how long a wheel that was let go must not move to be at rest. */
  constructor(
    private readonly showRow: (row: number) => void,
    quietMs?: number,
  ) {
    this.guard = createWheelGuard(
      {
        onTaken: () => this.giveWay(),
        onMoved: (offset) => this.highlight(this.rowAt(offset)),
        onRested: (offset) => (offset === undefined ? this.position() : this.settle(offset)),
        onUse: (isInUse) => {
          if (isInUse) this.settings.onInteractionStart?.();
          else this.settings.onInteractionEnd?.();
        },
      },
      quietMs,
    );
  }

  update(settings: WheelSettings<Value>, entrance?: WheelEntrance) {
    if (settings.index >= 0 && settings.index !== this.settings.index) this.row = settings.index;
    this.settings = settings;
    this.value = settings.value;
    this.entrance = entrance;
  }

  /** Takes up the scroll view, and gives back what ends that. */
  attach(createScroller: (hands: Omit<WheelHands, 'rowHeight'>) => WheelScroller) {
    const scroller = createScroller({
      onGrab: () => this.guard.touch(),
      onLetGo: () => this.guard.release(),
      onStep: (rows) => this.step(rows),
    });
    this.scroller = scroller;
    return () => {
      this.scroller = undefined;
      cancelAnimationFrame(this.frame);
      this.guard.dispose();
      scroller.detach();
    };
  }

  /** Takes the wheel to the value, unless the user has it: then it finds its place when it comes to rest. */
  position() {
    const { items, index, itemHeight } = this.settings;
    if (index < 0 || items.length === 0 || itemHeight <= 0 || this.guard.owner() === 'user') return;
    const isOnItsWay = this.guard.owner() === 'column' && this.glidesTo === index * itemHeight;
    if (!isOnItsWay) this.jumpTo(index);
  }

  /** The rows have got a height. Before that there was nothing to scroll. */
  contentResized(height: number) {
    if (height <= 0 || this.isContentReady) return;
    this.isContentReady = true;
    this.position();
  }

  readonly tap = (row: number) => {
    const item = this.guard.hasCaught() ? undefined : this.goTo(row);
    if (!item) return;
    if (this.settings.onClickItem) this.settings.onClickItem(item.value);
    else this.report(item);
  };

  /** Moves on by rows, from the keyboard, a screen reader or a mouse wheel. */
  step(rows: number) {
    const last = this.settings.items.length - 1;
    const item = this.goTo(Math.min(Math.max(this.row + rows, 0), last));
    if (item) this.report(item);
  }

  private giveWay() {
    cancelAnimationFrame(this.frame);
    this.glidesTo = undefined;
    this.entrance?.cancelEntrance();
  }

  private settle(offset: number) {
    const { items, itemHeight } = this.settings;
    const row = this.rowAt(offset);
    const item = items[row];
    if (!item) {
      console.warn('[SelectColumn] MomentumScrollEnd: items not available or invalid index.');
      return;
    }
    this.highlight(row);
    if (Math.abs(offset - row * itemHeight) > 1) this.jumpTo(row);
    this.report(item);
  }

  private report({ value }: WheelItem<Value>) {
    if (isSameValue(value, this.value)) return;
    this.value = value;
    this.settings.onSelect(value);
  }

  private goTo(row: number): WheelItem<Value> | undefined {
    const item = this.settings.items[row];
    if (!item) return undefined;
    this.giveWay();
    this.guard.drop();
    this.highlight(row);
    this.guard.hold('column');
    this.glidesTo = row * this.settings.itemHeight;
    this.scroller?.glideTo(this.glidesTo, () => this.guard.letGo('column'));
    return item;
  }

  /** At once for the guard, with the next frame for the wheel: a drawing may ask for it several times. */
  private jumpTo(row: number) {
    cancelAnimationFrame(this.frame);
    this.guard.hold('column');
    this.glidesTo = undefined;
    this.frame = requestAnimationFrame(() => {
      if (this.guard.owner() === 'user') return;
      if (!this.entrance?.preparePosition(this.isContentReady)) {
        this.scroller?.jumpTo(row * this.settings.itemHeight);
      }
      if (this.scroller && this.isContentReady && !this.hasToldReady) {
        this.hasToldReady = true;
        this.settings.onReady?.();
      }
      this.guard.letGo('column');
    });
  }

  private highlight(row: number) {
    if (row < 0) return;
    this.row = row;
    this.showRow(row);
  }

  private rowAt(offset: number) {
    return rowAt(offset, this.settings.itemHeight, this.settings.items.length);
  }
}
