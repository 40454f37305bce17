import { createElement, type ReactNode } from 'react';

/** A drawing whose text somebody else wrote. */
export interface ForeignSvgProps {
  svg: string;
  size: number;
  /** For the shapes that are drawn in "currentColor". */
  color?: string;
  /** For shapes that name none. */
  strokeWidth: number;
}

/** Without a device there is only the element with what it was given. */
export const ForeignSvg = (props: ForeignSvgProps): ReactNode => createElement('ForeignSvg', props);
