import type { ReactNode } from 'react';
import { Text } from 'react-native';

type Draw = (text: string) => ReactNode;

/** How tips are drawn that are no web pages. The rich-text view stands above the kit, so it is handed in. */
export function registerRichTip(next: Draw): void {
  draw = next;
}
let draw: Draw = (text) => <Text>{text}</Text>;

export const drawRichTip: Draw = (text) => draw(text);
