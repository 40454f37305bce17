import { useState } from 'react';
import { createPressLock, type PressLock } from './pressLock';

/** The press lock of one mounted control. */
export function usePressLock(): PressLock {
  const [lock] = useState(createPressLock);
  return lock;
}
