// A file of the user on its way to the file store.
import { startTestServer, type Answer, type TestServer } from '@/testing/testServer';
import { withConfiguration } from '@/testing/withConfiguration';

let server: TestServer;
/**
 * Looked up at each request, so a test can replace the whole record while the server runs. A path
 * without an entry gets a 404.
 */
let answers: Record<string, Answer>;
beforeAll(async () => {
  jest.spyOn(console, 'log').mockImplementation();
  server = await startTestServer(({ path }) => answers[path] ?? { status: 404 });
});
afterAll(() => server.close());

const PLACE = '/rest/files/generate-upload-sas-url';
const file = { fileName: 'a.txt', contentType: 'text/plain', if_overlap: true };
/**
 * The server's address is known only after beforeAll, so the module is loaded inside the
 * configuration and not imported at the top.
 */
const load = () =>
  withConfiguration({ API_BASE_URL_DEFAULT: server.url }, () =>
    jest.requireActual<typeof import('./api/files')>('./api/files'),
  );

test('the server names a place, and the file goes there without the sign-in', async () => {
  answers = {
    [PLACE]: { body: { code: 1, data: { uploadUrl: `${server.url}/store/a`, accessUrl: 'https://read/a' } } },
    '/store/a': { status: 201 },
  };
  const { generateUploadSasUrl, uploadFileToSasUrl } = load();
  const { uploadUrl, accessUrl } = await generateUploadSasUrl(file);
  await uploadFileToSasUrl({ uploadUrl, fileUri: 'data:text/plain,hello', contentType: 'text/plain' });
  expect(accessUrl).toBe('https://read/a');
  // Requests are kept in order of arrival: first the one for a place, then the upload. This counts
  // on no earlier test having sent any.
  expect(JSON.parse(server.received[0]!.text)).toEqual(file);
  const sent = server.received[1]!;
  // Azure Blob Storage requires the blob type header when a whole blob is put.
  expect([sent.method, sent.text, sent.headers['content-type'], sent.headers['x-ms-blob-type']]).toEqual([
    'PUT',
    'hello',
    'text/plain',
    'BlockBlob',
  ]);
  expect(sent.headers.authorization).toBeUndefined();
});

test('each failure is told apart', async () => {
  const { generateUploadSasUrl, uploadFileToSasUrl } = load();
  // The code says success, but accessUrl is missing, and an upload that nobody could read
  // afterwards is of no use.
  answers = {
    [PLACE]: { body: { code: 1, data: { uploadUrl: 'https://store/a' } } },
    '/full': { status: 413 },
  };
  await expect(generateUploadSasUrl(file)).rejects.toThrow('上传地址获取失败');

  const upload = (fileUri: string) =>
    uploadFileToSasUrl({ uploadUrl: `${server.url}/full`, fileUri, contentType: 'text/plain' });
  await expect(upload('data:text/plain,hello')).rejects.toThrow('上传失败(413)');
  const before = server.received.length;
  // A data URL without a comma can't be read. That must come out before anything is sent, so the
  // number of requests stays the same.
  await expect(upload('data:gone')).rejects.toThrow('读取本地文件失败');
  expect(server.received).toHaveLength(before);
});
