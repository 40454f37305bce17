import { useEffect, useState } from 'react';
import { isSameAlmanacDate } from '@/almanac/engine/date';
import { getDeviceLocalDate, getNextDeviceDateChangeDelay } from '@/almanac/engine/deviceLocalDate';
import type { AlmanacDate } from '@/almanac/engine/types';
import { onAppReturn } from '@/core/util/onAppReturn';

/** The date that the device shows. Changes at midnight, and when the app comes back on another day. */
export function useDeviceToday(): AlmanacDate {
  const [today, setToday] = useState(() => getDeviceLocalDate());
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const follow = () => {
      const now = getDeviceLocalDate();
      // The same day stays the same object, for all that is made from it.
      setToday((held) => (isSameAlmanacDate(held, now) ? held : now));
      clearTimeout(timer);
      timer = setTimeout(follow, getNextDeviceDateChangeDelay());
    };
    follow();
    const stopListening = onAppReturn(follow);
    return () => {
      clearTimeout(timer);
      stopListening();
    };
  }, []);
  return today;
}
