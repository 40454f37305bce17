/**
 * To be called when a drag has ended: a mouse would then also click on what the drag began on. Fingers on a phone don't.
 */
export function dropClickOfDrag(): void {}
