/*
 * Uploads files in both ways against the running service: in one form request, and in the three
 * steps of announcing, putting and finalizing. Either way ends with a link, which the tests fetch
 * without a session to compare the bytes and the type.
 */
import { testClients } from '../../testClients';

const origin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const { call, createUser, signIn } = testClients();

/**
 * Puts status, type and text into one list, so that a single comparison covers all three.
 */
const download = async (url: string, headers = {}) => {
  const response = await fetch(url, { headers });
  return [response.status, response.headers.get('content-type'), await response.text()];
};

test('a small file is uploaded in one request, and downloaded by its link', async () => {
  const { headers } = await signIn(await createUser());
  const body = new FormData();
  body.append('file', new Blob(['a;b'], { type: 'text/csv' }), 'boats & times.csv');
  body.append('chatId', 'c1');
  const response = await fetch(`${origin}/api/attachments/upload`, { method: 'POST', headers, body });
  const file = await response.json();
  expect(file).toMatchObject({ name: 'boats & times.csv', mimeType: 'text/csv', size: 3, type: 'file' });
  expect(await download(file.url)).toEqual([200, 'text/csv', 'a;b']);
  // Ranges count from 0, so `bytes=1-` skips the `a` of `a;b`, and the status 206 marks a partial
  // answer.
  expect(await download(file.url, { range: 'bytes=1-' })).toEqual([206, 'text/csv', ';b']);
  expect((await fetch(file.url.replace('token=', 'token=x'))).status).toBe(400);
});

test('a large file is uploaded to the storage, and accepted only if it is complete', async () => {
  const { headers } = await signIn(await createUser());
  const stranger = await signIn(await createUser());
  const announce = async (size: number) =>
    (
      await call(
        'POST',
        '/api/attachments/signed-url',
        { filename: 'sea.png', mimeType: 'image/png', size },
        headers,
      )
    ).body;
  const finalize = (uploadId: string, sender = headers) =>
    call('POST', '/api/attachments/finalize', { uploadId }, sender);
  // Sends no session headers: the signed link alone permits the upload.
  const put = (url: string, body: string) =>
    fetch(url, { method: 'PUT', headers: { 'content-type': 'image/png' }, body });

  const { uploadId, signedUrl } = await announce(4);
  // Nothing has been put yet, so the announced 4 bytes are missing.
  expect((await finalize(uploadId)).body).toMatchObject({ code: 'INVALID_FILE' });
  expect((await put(signedUrl, 'wave')).status).toBe(200);
  // Comes after the upload, when the file is complete, so that the refusal can only be due to the
  // sender. The owner can still finalize it afterwards.
  expect((await finalize(uploadId, stranger.headers)).status).toBe(404);
  const { body: file } = await finalize(uploadId);
  expect(file).toMatchObject({ name: 'sea.png', mimeType: 'image/png', size: 4, type: 'image' });
  expect(await download(file.url)).toEqual([200, 'image/png', 'wave']);

  // A link for reading a file can't be used to overwrite it.
  expect((await put(file.url.replace('/object/sign/', '/object/upload/sign/'), 'gone')).status).toBe(400);
});
