import { SceneEngine } from './SceneEngine';

type Scene = 'hello' | 'wheels' | 'more' | 'plain';

const stage = { hideKeyboard: jest.fn(), prepare: jest.fn(), play: jest.fn(), settle: jest.fn() };
/** The animation of the latest change runs out, or is stopped. */
const endPlay = () => stage.play.mock.lastCall[2]();
const playsOf = () => stage.play.mock.calls.map(([change, direction]) => [change, direction]);

function start() {
  const engine = new SceneEngine<Scene, string>(
    'hello',
    (scene) => (scene === 'wheels' ? ['layout', 'wheel'] : ['layout']),
    ['wheels', 'more'],
    stage,
  );
  engine.mount();
  return engine;
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

test('a scene comes in once it is drawn, complete, and has its background', () => {
  const engine = start();
  const onComplete = jest.fn();
  engine.transitionTo('plain', 1, onComplete);
  expect(engine.state).toMatchObject({
    scenes: { current: 'plain', previous: 'hello' },
    phase: 'preparing',
    mountedScenes: ['hello', 'plain'],
  });
  engine.markReady('plain', 'layout');
  engine.markBackgroundReady();
  expect(stage.play).not.toHaveBeenCalled();
  engine.markCommitted();
  expect(playsOf()).toEqual([[1, 1]]);

  // Nothing else is accepted before it has come in.
  engine.transitionTo('more');
  expect(engine.busyRef.current).toBe(true);
  expect(onComplete).not.toHaveBeenCalled();
  endPlay();
  expect(onComplete).toHaveBeenCalledTimes(1);
  expect(engine.busyRef.current).toBe(false);
  expect(engine.state).toMatchObject({
    scenes: { current: 'plain' },
    phase: 'idle',
    mountedScenes: ['plain'],
  });
});

test('late news of an animation does not end the change after it', () => {
  const engine = start();
  engine.markBackgroundReady();
  const go = (scene: Scene, direction: 1 | -1) => {
    engine.transitionTo(scene, direction);
    engine.markCommitted();
    engine.markReady(scene, 'layout');
  };
  go('plain', 1);
  const endFirst = stage.play.mock.lastCall[2];
  endFirst();
  go('hello', -1);
  endFirst();
  expect(engine.state.phase).toBe('running');
  engine.unmount();
  endPlay();
  expect(engine.state.phase).toBe('running');
});

test('scenes are built ahead one by one in idle moments, and then come in at once', () => {
  const engine = start();
  engine.markBackgroundReady();
  jest.advanceTimersByTime(100);
  expect(engine.state.mountedScenes).toEqual(['hello', 'wheels']);
  engine.markReady('wheels', 'layout');
  jest.advanceTimersByTime(1000);
  expect(engine.state.mountedScenes).toEqual(['hello', 'wheels']);
  engine.markReady('wheels', 'wheel');
  jest.advanceTimersByTime(100);
  expect(engine.state.mountedScenes).toEqual(['hello', 'wheels', 'more']);

  engine.transitionTo('wheels');
  engine.markCommitted();
  expect(engine.state.phase).toBe('running');
  endPlay();
  expect(engine.state.mountedScenes).toEqual(['wheels', 'more']);
});

test('a part that never reports holds nobody up for long', () => {
  const engine = start();
  engine.transitionTo('wheels');
  engine.markCommitted();
  jest.advanceTimersByTime(1499);
  expect(engine.state.phase).toBe('preparing');
  jest.advanceTimersByTime(1);
  expect(engine.state.phase).toBe('running');
});

test('with reduced motion scenes change at once, also in the middle of an animation', () => {
  const engine = start();
  const onComplete = jest.fn();
  engine.markBackgroundReady();
  engine.transitionTo('plain', 1, onComplete);
  engine.markCommitted();
  engine.markReady('plain', 'layout');
  engine.setReduceMotion(true);
  expect(stage.settle).toHaveBeenCalledWith(1);
  expect(engine.state.phase).toBe('idle');
  endPlay();
  expect(onComplete).toHaveBeenCalledTimes(1);

  engine.transitionTo('hello', -1, onComplete);
  engine.markCommitted();
  expect(engine.state.phase).toBe('preparing');
  engine.markReady('hello', 'layout');
  expect(engine.state.phase).toBe('idle');
  expect(onComplete).toHaveBeenCalledTimes(2);
  expect(stage.play).toHaveBeenCalledTimes(1);
});
