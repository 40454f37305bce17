import type { Element, NodeWithChildren } from '@native-html/render';
import { HEADING_CUT } from '../textStyles';
import { styleToCss } from './styleToCss';

export const elementsIn = ({ children }: NodeWithChildren) =>
  children.filter((child): child is Element => 'attribs' in child);

/** To be called for every element, once its children have their looks. */
export function keepHeadingFont(element: Element): void {
  if (/^h[1-6]$/.test(element.name)) setInHeadingCut(element);
}

function setInHeadingCut(element: Element): void {
  element.attribs.style = `${element.attribs.style ?? ''};${CUT}`;
  elementsIn(element).forEach(setInHeadingCut);
}

const CUT = styleToCss(HEADING_CUT);
