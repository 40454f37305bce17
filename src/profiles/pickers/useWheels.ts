import { useCallback, useRef } from 'react';
import type { SelectColumnHandle } from './SelectColumn';

/** Wheels side by side that one button ends together. Each gets `join` as its ref. */
export function useWheels() {
  const wheels = useRef(new Set<SelectColumnHandle>());
  const join = useCallback((wheel: SelectColumnHandle) => {
    const joined = wheels.current;
    joined.add(wheel);
    return () => void joined.delete(wheel);
  }, []);
  const finish = useCallback(() => wheels.current.forEach((wheel) => wheel.finish()), []);
  return { join, finish };
}
