/** A key pressed in the browser. Phones fill in another record, without `key`, and move the focus by themselves. */
export interface KeyPress {
  key?: string;
  currentTarget: HTMLElement;
  target: unknown;
  preventDefault(): void;
}

declare module 'react-native' {
  interface ViewProps {
    onKeyDown?: (event: KeyPress) => void;
  }
}
