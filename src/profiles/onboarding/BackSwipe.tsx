import type { ReactNode } from 'react';

export interface BackSwipeProps {
  isEnabled: boolean;
  onBack: () => void;
  children: ReactNode;
}

/** Scenes that a swipe from the left edge leads back through. Only iPhones know that gesture. */
export const BackSwipe = ({ children }: BackSwipeProps) => children;
