/*
 * Checks that stems and ten gods are paired only when both lists have kept the same length after
 * their nulls were removed.
 */
import { withoutNulls } from '@/core/util/json';
import { pairHiddenStems } from './hiddenStems';

test('no hidden stem gets the ten god of another, whatever the server leaves out', () => {
  const read = (...lists: (string | null)[][]) => {
    const [stems, tenGods] = withoutNulls(lists) as string[][];
    return pairHiddenStems(stems, tenGods);
  };
  expect(read(['己', '癸'], ['正财', '正印'])).toEqual([
    { stem: '己', tenGod: '正财' },
    { stem: '癸', tenGod: '正印' },
  ]);
  // One stem is left for two gods. By position alone 癸 would wrongly go with 正财.
  expect(read([null, '癸'], ['正财', '正印'])).toEqual([{ tenGod: '正财' }, { tenGod: '正印' }]);
  expect(read(['己', '癸'], [null, '正印'])).toEqual([{ tenGod: '正印' }]);
});
