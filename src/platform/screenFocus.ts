/**
 * Who goes back to a screen finds the focus where it was when they left, as people with a keyboard or a screen reader
 * need it. Phones see to that themselves; there and in plain Node nothing happens.
 */
export function keepFocusOfScreens(): void {}

/** A new screen has come: its heading, or without one the screen itself, takes the focus that went with the last one. */
export function focusScreen(_screen: unknown): void {}

/** A page within a screen has gone, and the focus with it: the heading of the page in its place takes it over. */
export function focusHeading(_screen: unknown): void {}
