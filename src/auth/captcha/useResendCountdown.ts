import { useEffect, useState } from 'react';

/** How long people wait before they can have another code. */
const RESEND_SECONDS = 60;

export interface ResendCountdown {
  /** 0 while nothing counts. */
  secondsLeft: number;
  start(): void;
  stop(): void;
}

/** `startsNow`: for a screen that opens after a code was sent. */
export function useResendCountdown(startsNow = false): ResendCountdown {
  const [end, setEnd] = useState(() => (startsNow ? endOfWait() : 0));
  const [secondsLeft, setSecondsLeft] = useState(startsNow ? RESEND_SECONDS : 0);
  const isCounting = secondsLeft > 0;

  useEffect(() => {
    if (!isCounting) return;
    // A phone stops the timers of an app in the background, where people look for their code. The clock goes on.
    const tick = () => {
      const byTheClock = Math.ceil((end - Date.now()) / 1000);
      setSecondsLeft((left) => Math.max(0, Math.min(left - 1, byTheClock)));
    };
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [isCounting, end]);

  return {
    secondsLeft,
    start: () => {
      setEnd(endOfWait());
      setSecondsLeft(RESEND_SECONDS);
    },
    stop: () => setSecondsLeft(0),
  };
}

const endOfWait = () => Date.now() + RESEND_SECONDS * 1000;
