import { useEffect, useState } from 'react';

const SHORT_WAIT_MS = 200;

/** What is there at once isn't worth an animation. */
export function useLongWait(): boolean {
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), SHORT_WAIT_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLong;
}
