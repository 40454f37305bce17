/*
 * Checks the limits that `finishElement` sets on a tree: how deep it goes and how many cells row
 * spans may add. Trees are built children first, because each element relies on what was noted for
 * those inside it.
 */
import { Element, Text } from '@native-html/render';
import { elementsIn, finishElement } from './elements';

/** As the library does it: from the inside out. */
function finished(name: string, children: (Element | Text)[], attribs = {}): Element {
  const element = new Element(name, attribs, children);
  finishElement(element);
  return element;
}

// Once a child is 50 levels deep, the next heading takes over its children instead, so the depth
// stays at 50. A style cut added twice would show as a second entry in the set.
test('a thousand headings in each other become a few, and none has its looks twice', () => {
  let heading = finished('h1', [new Text('words')]);
  for (let level = 1; level < 1000; level++) heading = finished('h1', [heading]);
  const styles = new Set<string | undefined>();
  let depth = 0;
  let node: Element | undefined = heading;
  let innermost = heading;
  for (; node; node = elementsIn(node)[0]) {
    innermost = node;
    styles.add(node.attribs.style);
    depth++;
  }
  expect(depth).toBeLessThan(100);
  expect(styles.size).toBe(1);
  expect(innermost.children).toEqual([expect.objectContaining({ data: 'words' })]);
});

// Without a limit, 100 cells reaching through 100 rows would make 10,000 copies. Here copying
// stops at 1000, which with the 200 cells of its own gives 1200.
test('a table gets no more cells than a page can hold, whatever its cells ask for', () => {
  const reaching = () => finished('td', [], { rowspan: '9999' });
  const first = finished('tr', Array.from({ length: 100 }, reaching));
  const rows = Array.from({ length: 100 }, () => finished('tr', [finished('td', [])]));
  const table = finished('table', [first, ...rows]);
  const cells = elementsIn(table).flatMap(elementsIn);
  expect(cells.length).toBeGreaterThan(1000);
  expect(cells.length).toBeLessThan(2000);
});
