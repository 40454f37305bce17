/*
 * Changes the rows under the hook while ticking is on, and checks that a tick is dropped with its
 * row and that an emptied list ends the mode.
 */
import { act, renderHook } from '@testing-library/react-native';
import { SwipedRow } from '@/profiles/list/SwipedRow';
import type { ChatHistoryRow } from './chatHistoryRows';
import { useBatchDeletion } from './useBatchDeletion';

// The hook sets options of the screen, and no navigator is mounted here.
jest.mock('expo-router', () => ({ useNavigation: () => ({ setOptions: () => {} }) }));

const rowsOf = (...threadIds: string[]) => threadIds.map((threadId) => ({ threadId }) as ChatHistoryRow);

test('a conversation that leaves the list and comes back is no longer ticked', () => {
  const swiped = new SwipedRow();
  const { result, rerender } = renderHook(
    (rows: readonly ChatHistoryRow[]) => useBatchDeletion(rows, true, swiped),
    { initialProps: rowsOf('new', 'old') },
  );
  act(() => result.current.begin());
  act(() => result.current.selectAll(true));
  // The rerender without the row must already drop its tick; filtering the selection alone would
  // bring it back with the row.
  rerender(rowsOf('new'));
  rerender(rowsOf('new', 'old'));
  expect(result.current.selection).toEqual(['new']);

  rerender([]);
  rerender(rowsOf('new'));
  expect(result.current.isActive).toBe(false);
});
