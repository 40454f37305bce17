/*
 * One upload goes through the whole exchange against a test client: asking without a token is
 * refused, asking with one yields two addresses, and the bytes sent are read back. The order of
 * steps matters, because the 404 holds only until bytes are stored.
 */
import { testClient } from './lib/testClient';

it('keeps what comes to an address that it gave out, and nothing too large', async () => {
  const { app, post, signInByCode } = testClient();
  const { accessToken } = await signInByCode('a@example.com');
  const wanted = { fileName: '猫 1.png', contentType: 'image/png', if_overlap: true };
  const path = '/rest/files/generate-upload-sas-url';
  expect(await post(path, wanted)).toMatchObject({ code: 401 });
  const { uploadUrl, accessUrl } = (await post(path, wanted, accessToken)).data;

  const headers = { 'Content-Type': 'image/png', 'x-ms-blob-type': 'BlockBlob' };
  const put = async (url: string, body: Uint8Array<ArrayBuffer>) =>
    (await app.request(url, { method: 'PUT', headers, body })).status;
  expect((await app.request(accessUrl)).status).toBe(404);
  // accessUrl is uploadUrl without its key, so the upload is found but the keys differ.
  expect(await put(accessUrl, new Uint8Array(3))).toBe(403);
  expect(await put(uploadUrl, new Uint8Array(21 * 1024 * 1024))).toBe(413);
  expect(await put(uploadUrl, new Uint8Array([1, 2, 3]))).toBe(201);
  const file = await app.request(accessUrl);
  expect(file.headers.get('content-type')).toBe('image/png');
  expect([...new Uint8Array(await file.arrayBuffer())]).toEqual([1, 2, 3]);
});
