import { useCallback, useRef, useState, type RefObject } from 'react';

/**
 * State that can also be read between being set and being drawn: a button that brings a wheel to rest takes the choice
 * in the same moment.
 */
export function useLiveState<Value>(start: () => Value): [Value, (value: Value) => void, RefObject<Value>] {
  const [value, setValue] = useState(start);
  const latest = useRef(value);
  const set = useCallback((next: Value) => {
    latest.current = next;
    setValue(() => next);
  }, []);
  return [value, set, latest];
}
