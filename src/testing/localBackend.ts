import { testClient } from '../../backend/lib/testClient';
import { serveLocally } from './serveLocally';

/** For tests of the app against the local back end, which listens at `url` while the tests of the file run. */
export function localBackend() {
  const backend = { ...testClient(), url: '' };
  let close: () => Promise<unknown>;
  beforeAll(async () => {
    ({ address: backend.url, close } = await serveLocally(backend.app.fetch));
  });
  afterAll(() => close());
  return backend;
}
