import { useLayoutEffect, useRef, type RefObject } from 'react';

/** The value of the latest drawing, for callbacks that run long after the drawing that made them. */
export function useLatest<T>(value: T): RefObject<T> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
