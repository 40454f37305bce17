/*
 * Pins down which mermaid blocks are given the app's settings: the report type, the paragraph's
 * place and the kind of diagram must all fit, or the text comes back unchanged.
 */
import { dressDiagrams } from './dressDiagrams';

/**
 * Text on both sides lets the exact comparisons show that only the block is touched.
 */
const fence = (source: string) => `Before\n\n\`\`\`mermaid\n${source}\n\`\`\`\n\nAfter`;

test('the life report draws its line chart in the look of the app, whatever settings came with it', () => {
  const plain = dressDiagrams('LIFE', 5, fence('xychart-beta\n  line [1, 2]'));
  const dressed = dressDiagrams(
    'LIFE',
    5,
    fence('---\nconfig:\n  theme: dark\n---\nxychart-beta\n  line [1, 2]'),
  );
  expect(plain).toMatch(/```mermaid\n---[\s\S]+---\nxychart-beta\n {2}line \[1, 2\]\n```/);
  // Equality proves that the block's own head with the dark theme was replaced, not kept beside
  // the new one.
  expect(dressed).toBe(plain);
});

test('the career report does the same for its radar, unless it came with settings', () => {
  expect(dressDiagrams('CAREER', 2, fence('radar-beta\n  axis a'))).toMatch(/config:[\s\S]+radar-beta/);
  // This source begins with --- instead of radar-beta, which is enough to leave it alone.
  const own = fence('---\ntitle: x\n---\nradar-beta');
  expect(dressDiagrams('CAREER', 2, own)).toBe(own);
});

test('everything else stays as it is', () => {
  const other = fence('pie\n  "a": 1');
  expect(dressDiagrams('LIFE', 5, other)).toBe(other);
  // The right diagram in the wrong place, then one in a report type that has no chart of its own.
  expect(dressDiagrams('LIFE', 4, fence('xychart-beta'))).toBe(fence('xychart-beta'));
  expect(dressDiagrams('LOVE', 2, fence('radar-beta'))).toBe(fence('radar-beta'));
});
