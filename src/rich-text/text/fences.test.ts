/*
 * Follows code between backticks from finding it to cutting diagrams out of a text. The inputs mix
 * fences that are closed, growing, within a line or nested, because each takes another path
 * through findFences, on which cutDiagrams and maskFences build.
 */
import { cutDiagrams, extractMermaidBody, findFences, isDiagramSource, maskFences } from './fences';

const diagram = (content: string) => ({ isDiagram: true, content });
const text = (content: string) => ({ isDiagram: false, content });

test('settings in front of a diagram are taken away', () => {
  expect(extractMermaidBody('\n---\nconfig:\n  a: 1\n --- \n\npie\n')).toBe('pie\n');
  // Without a closing line the dashes are not settings, so just the blank space in front goes.
  expect(extractMermaidBody('  ---\nnever closed')).toBe('---\nnever closed');
  expect(extractMermaidBody(null)).toBe('');
  expect(['PIE title', 'xychart-beta', 'pied', '---\na: 1\n---\nradar-beta'].map(isDiagramSource)).toEqual([
    true,
    true,
    false,
    true,
  ]);
});

test('fences are found at line starts and elsewhere; a growing one reaches to the end', () => {
  // The one within a line is skipped. Four backticks need four to close, so the three inside
  // belong to the body.
  const found = findFences('a ```js\nlet x;\n``` b ```one``` c\n````md\n```\n````\n```pie\n1');
  expect(found.map(({ info, body, isClosed }) => [info, body, isClosed])).toEqual([
    ['js', 'let x;\n', true],
    ['md', '```\n', true],
    ['pie', '1', false],
  ]);
  const source = 'a\n```\n<b>x</b>\n```\nz';
  expect(maskFences(source)).toHaveLength(source.length);
  expect(maskFences(source)).not.toContain('<');
});

test('diagrams are cut out, by name first and by their first word otherwise', () => {
  expect(cutDiagrams('```mermaid\nflowchart TD\n```')).toEqual([diagram('flowchart TD')]);
  // One fence named mermaid is enough to leave the unnamed pie as text.
  expect(cutDiagrams('a\n```mermaid\nx\n```\n```\npie\n```')).toEqual([
    text('a\n'),
    diagram('x'),
    text('\n```\npie\n```'),
  ]);
  expect(cutDiagrams('```\n\n---\na: 1\n---\npie\n```\nb\n```\nlet\n```')).toEqual([
    diagram('---\na: 1\n---\npie'),
    text('\nb\n```\nlet\n```'),
  ]);
  // What stands between two fences is no fence.
  expect(cutDiagrams('```js\n1\n```\npie\n```js\n2\n```')).toHaveLength(1);
  expect(cutDiagrams('```Mermaid\nx\n```')).toHaveLength(1);
  expect(cutDiagrams('')).toEqual([]);
});
