import { useState } from 'react';
import type { Report } from './types';

/** The reports for a pane, which stay as they are while it is hidden: news then draws nothing that nobody sees. */
export function useReportsWhileShown(reports: readonly Report[], isShown: boolean): readonly Report[] {
  const [seen, setSeen] = useState(reports);
  if (isShown && seen !== reports) setSeen(reports);
  return isShown ? reports : seen;
}
