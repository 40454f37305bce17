/** What a swiped row can be told to do. */
export interface SwipeableRow {
  close(): void;
}

/** The one row of a list whose delete action is open, or that is being moved. */
export class SwipedRow {
  private open: SwipeableRow | undefined;
  private moving: SwipeableRow | undefined;

  startMoving(row: SwipeableRow): void {
    this.moving = row;
    if (this.open !== row) this.closeOpen();
  }

  startOpening(row: SwipeableRow): void {
    if (this.open !== row) this.closeOpen();
    this.open = row;
  }

  startClosing(row: SwipeableRow): void {
    if (this.open === row) this.open = undefined;
  }

  comeToRest(row: SwipeableRow): void {
    // Only after the click that a mouse ends its swipe with.
    setTimeout(() => {
      if (this.moving === row) this.moving = undefined;
    });
  }

  /** A row may be scrolled or deleted away in the middle of a swipe. */
  leave(row: SwipeableRow): void {
    this.startClosing(row);
    this.comeToRest(row);
  }

  isMoving = (): boolean => this.moving !== undefined;

  /** Whether there was one to close. */
  closeOpen(): boolean {
    const row = this.open;
    this.open = undefined;
    row?.close();
    return row !== undefined;
  }
}
