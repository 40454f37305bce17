import {
  defaultHTMLElementModels,
  HTMLContentModel,
  type Element,
  type HTMLElementModel,
  type NodeWithChildren,
} from '@native-html/render';
import { HEADING_CUT } from '../textStyles';
import { styleToCss } from './styleToCss';

export const elementsIn = ({ children }: NodeWithChildren) =>
  children.filter((child): child is Element => 'attribs' in child);

/** To be called for every element, once it and its children have their looks. */
export function finishElement(element: Element): void {
  keepShallow(element);
  alignColumns(element);
  if (/^h[1-6]$/.test(element.name)) setInHeadingCut(element);
}

/** Whoever draws a tree goes down into it, and one of a thousand levels ends the app. What lies too deep moves up. */
function keepShallow(element: Element): void {
  element.children = element.children.flatMap((child) =>
    'attribs' in child && levels.get(child) === MOST_LEVELS ? child.children : child,
  );
  const below = elementsIn(element).map((child) => levels.get(child) ?? 0);
  levels.set(element, 1 + below.reduce((most, one) => Math.max(most, one), 0));
}

const MOST_LEVELS = 50;
/** Of an element with all that it holds. */
const levels = new WeakMap<Element, number>();

/** Done, with all that they hold: each heading around them would set them once more. */
const inHeadingCut = new WeakSet<Element>();

function setInHeadingCut(element: Element): void {
  if (inHeadingCut.has(element)) return;
  inHeadingCut.add(element);
  element.attribs.style = `${element.attribs.style ?? ''};${CUT}`;
  elementsIn(element).forEach(setInHeadingCut);
}

const CUT = styleToCss(HEADING_CUT);

type Models = Partial<Record<string, HTMLElementModel<string, HTMLContentModel>>>;

/** The library leaves out the elements that it doesn't know, with all their words: others take their place. */
export function showUnknown(element: Element, known: Models = defaultHTMLElementModels): void {
  const { name, attribs } = element;
  const model = Object.hasOwn(known, name) ? known[name] : undefined;
  // For a tag that is left out, the library may hand over the whole text.
  if (!attribs || (model && (model.isVoid || model.contentModel !== HTMLContentModel.none))) return;
  if (name === 'center') attribs.style = `text-align:center;${attribs.style ?? ''}`;
  if (name === 'font' && attribs.color) attribs.style = `color:${attribs.color};${attribs.style ?? ''}`;
  if (name === 'script' || name === 'style') element.children = [];
  element.name = LINES.has(name) ? 'div' : 'span';
}

const LINES = new Set('caption center details dialog fieldset form legend summary'.split(' '));

/**
 * The library sets the cells of each row side by side. A cell that reaches into the rows below gets an empty copy there,
 * and one that reaches over several columns becomes as wide as they are.
 */
function alignColumns(section: Element): void {
  let reaching: { cell: Element; column: number; rows: number }[] = [];
  let copies = 0;
  for (const row of elementsIn(section).filter(({ name }) => name === 'tr')) {
    const own = elementsIn(row);
    const cells: Element[] = [];
    const below: typeof reaching = [];
    let column = 0;
    const add = (cell: Element, rows: number) => {
      cells.push(cell);
      if (rows > 1) below.push({ cell, column, rows: rows - 1 });
      column += spanOf(cell, 'colspan');
    };
    const addReaching = (isRowFull: boolean) => {
      while (reaching[0] && (isRowFull || reaching[0].column <= column) && copies < MOST_COPIES) {
        const { cell, rows } = reaching.shift()!;
        copies++;
        add(cell.cloneNode(), rows);
      }
    };
    for (const cell of own) {
      addReaching(false);
      const columns = spanOf(cell, 'colspan');
      if (columns > 1) cell.attribs.style = `${cell.attribs.style ?? ''};flex-grow:${columns}`;
      add(cell, spanOf(cell, 'rowspan'));
      delete cell.attribs.rowspan;
    }
    addReaching(true);
    if (cells.length > own.length) row.children = cells;
    reaching = below;
  }
}

/** In one table. A line of text may ask for millions, which would end the app. */
const MOST_COPIES = 1000;

const spanOf = ({ attribs }: Element, name: 'colspan' | 'rowspan') =>
  Math.max(1, parseInt(attribs[name] ?? '', 10) || 1);
