/**
 * Loads modules as a build with this configuration would (`load` takes them with `jest.requireActual`). They come
 * with fresh state of their own, so load everything that belongs together in one call.
 */
export function withConfiguration<T>(
  extra: Record<string, unknown> | undefined,
  load: () => T,
  version = '1.0.0',
): T {
  let loaded: { value: T } | undefined;
  jest.isolateModules(() => {
    const { setAppConfig } =
      jest.requireActual<typeof import('@/platform/buildInfo')>('@/platform/buildInfo');
    setAppConfig({ version, extra });
    loaded = { value: load() };
  });
  return loaded!.value;
}
