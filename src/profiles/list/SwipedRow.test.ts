import { SwipedRow } from './SwipedRow';

test('one row is open at a time, and none that has gone blocks the others', () => {
  jest.useFakeTimers();
  const swiped = new SwipedRow();
  const [first, second] = [{ close: jest.fn() }, { close: jest.fn() }];
  const rest = (row: typeof first) => {
    swiped.comeToRest(row);
    jest.runAllTimers();
  };

  swiped.startMoving(first);
  swiped.startOpening(first);
  // The mouse clicks at the end of its swipe.
  swiped.comeToRest(first);
  expect(swiped.isMoving()).toBe(true);
  rest(first);
  swiped.startMoving(second);
  expect(first.close).toHaveBeenCalledTimes(1);
  swiped.startOpening(second);
  rest(first);
  expect(swiped.isMoving()).toBe(true);

  swiped.leave(second);
  jest.runAllTimers();
  expect([swiped.isMoving(), swiped.closeOpen()]).toEqual([false, false]);
  expect(second.close).not.toHaveBeenCalled();
  jest.useRealTimers();
});
