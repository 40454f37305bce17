import { createWheelGuard } from './wheelGuard';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function newWheel() {
  const log: string[] = [];
  const guard = createWheelGuard({
    onTaken: () => log.push('taken'),
    onMoved: (offset) => log.push(`moved ${offset}`),
    onRested: (offset) => log.push(`rested ${offset ?? 'untouched'}`),
    onUse: (isInUse) => log.push(isInUse ? 'in use' : 'left'),
  });
  const wait = (ms: number) => jest.advanceTimersByTime(ms);
  const news = () => log.splice(0);
  return { guard, wait, news };
}

test('a wheel that is dragged and let go rests once it has been quiet for a moment', () => {
  const { guard, wait, news } = newWheel();
  guard.touch();
  guard.scroll(40);
  wait(1000);
  expect(news()).toEqual(['taken', 'in use', 'moved 40']);

  guard.release();
  wait(100);
  // The browser goes on with the fling.
  guard.scroll(80);
  wait(100);
  guard.scroll(88);
  expect(news()).toEqual(['moved 80', 'moved 88']);
  wait(120);
  expect(news()).toEqual(['rested 88']);
  wait(120);
  expect(news()).toEqual(['left']);
});

test('where the platform tells the end of a fling, a pause in it is not taken for the end', () => {
  const { guard, wait, news } = newWheel();
  guard.touch();
  guard.scroll(40);
  guard.release();
  guard.fly();
  guard.scroll(90);
  wait(1000);
  news();
  guard.stop(132);
  expect(news()).toEqual(['rested 132']);
});

test('a busy script does not end a fling whose events are still waiting', () => {
  const { guard, wait, news } = newWheel();
  guard.touch();
  guard.scroll(40);
  guard.release();
  jest.setSystemTime(Date.now() + 400);
  wait(120);
  expect(news()).not.toContain('rested 40');
  guard.scroll(300);
  wait(120);
  expect(news()).toContain('rested 300');
});

test('what the wheel does by itself chooses nothing, however late its echoes come', () => {
  const { guard, wait, news } = newWheel();
  expect(guard.hold('column')).toBe(true);
  guard.letGo('column');
  for (const offset of [44, 88, 132, 176]) {
    wait(150);
    guard.scroll(offset);
  }
  guard.stop(176);
  wait(1000);
  expect(news()).toEqual([]);

  // From now on it listens again.
  guard.scroll(220);
  expect(news()).toEqual(['taken', 'in use', 'moved 220']);
});

test('the user takes the wheel from everyone, and the entrance keeps it from the column', () => {
  const { guard, wait, news } = newWheel();
  guard.hold('entrance');
  expect(guard.hold('column')).toBe(false);
  guard.scroll(500);
  guard.touch();
  expect(guard.hold('column')).toBe(false);
  expect(guard.hold('entrance')).toBe(false);
  // The last movement of the entrance is still being reported, and the touch moved nothing.
  guard.scroll(520);
  guard.release();
  expect(news()).toEqual(['taken', 'in use']);
  expect(guard.hasCaught()).toBe(true);
  wait(120);
  expect(news().sort()).toEqual(['left', 'rested untouched']);
  expect(guard.hold('column')).toBe(true);
});

test('a choice can be ended while the wheel turns, and a tap overrules what was begun', () => {
  const { guard, wait, news } = newWheel();
  guard.touch();
  guard.scroll(40);
  guard.release();
  news();
  guard.finish();
  guard.finish();
  expect(news()).toEqual(['rested 40']);

  guard.touch();
  guard.scroll(60);
  guard.release();
  news();
  guard.drop();
  expect(guard.hold('column')).toBe(true);
  wait(1000);
  expect(news()).toEqual(['left']);
});
