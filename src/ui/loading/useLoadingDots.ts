import { useEffect, useState } from 'react';

interface LoadingDots {
  baseText: string;
  enabled?: boolean;
  /** Milliseconds for one step. */
  interval?: number;
  /** Hears every text, the resting one included. A new function starts the dots anew. */
  onUpdate?: (text: string) => void;
}

/** A text with one, two, three dots behind it, over and over. */
export function useLoadingDots({ baseText, enabled = true, interval = 300, onUpdate }: LoadingDots) {
  const [text, setText] = useState(`${baseText}.`);
  useEffect(() => {
    const show = (next: string) => {
      setText(next);
      onUpdate?.(next);
    };
    show(`${baseText}.`);
    if (!enabled) return;
    let dots = 1;
    const timer = setInterval(() => {
      dots = (dots % 3) + 1;
      // The zero-width spaces let a line break between the dots rather than before the word.
      show(baseText + '.\u200B'.repeat(dots));
    }, interval);
    return () => clearInterval(timer);
  }, [baseText, enabled, interval, onUpdate]);
  return { text };
}
