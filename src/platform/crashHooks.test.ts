import { crashHooks } from './crashHooks.native';

test('on a phone, who handled uncaught errors before still does', () => {
  const before = jest.fn();
  let handler: (error: unknown, isFatal?: boolean) => void = before;
  const engine = { enablePromiseRejectionTracker: jest.fn() };
  Object.assign(globalThis, {
    __DEV__: false,
    HermesInternal: engine,
    ErrorUtils: {
      getGlobalHandler: () => handler,
      setGlobalHandler: (next: typeof handler) => (handler = next),
    },
  });
  const heard = jest.fn();
  expect(crashHooks.onScriptError(heard)).toEqual({ installed: true, hasErrorHook: true });
  const error = new Error('boom');
  handler(error);
  handler(error, true);
  expect(heard.mock.calls).toEqual([
    [error, false],
    [error, true],
  ]);
  expect(before.mock.calls).toEqual([
    [error, undefined],
    [error, true],
  ]);

  crashHooks.onUnhandledRejection(heard);
  engine.enablePromiseRejectionTracker.mock.calls[0]?.[0].onUnhandled(1, 'reason');
  expect(heard).toHaveBeenLastCalledWith('reason');
});
