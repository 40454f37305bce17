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

/** To be called for every element, once its children have their looks. */
export function keepHeadingFont(element: Element): void {
  if (/^h[1-6]$/.test(element.name)) setInHeadingCut(element);
}

function setInHeadingCut(element: Element): void {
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
 * and one that reaches over several columns becomes as wide as they are. To be called for every element.
 */
export function alignColumns(section: Element): void {
  let reaching: { cell: Element; column: number; rows: number }[] = [];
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
      while (reaching[0] && (isRowFull || reaching[0].column <= column)) {
        const { cell, rows } = reaching.shift()!;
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

const spanOf = ({ attribs }: Element, name: 'colspan' | 'rowspan') =>
  Math.max(1, parseInt(attribs[name] ?? '', 10) || 1);
