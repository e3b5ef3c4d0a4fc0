/*
 * Starts a real server with one public bucket and sends it uploads through the Supabase client,
 * signed in as a new user. The uploads build on each other: the second must find the first one's
 * file, and the third replaces it. The file is then read with a plain `fetch`, without a token, to
 * show that reading needs no account.
 */
import { createClient } from '@supabase/supabase-js';
import Fastify from 'fastify';
import { addBodyParsers } from '../core/bodies';
import { createService } from '../core/service';
import { addPublicBucket } from './publicBucket';

test('users can write only to their own folder, and everybody can read', async () => {
  // Otherwise, connections that the clients keep alive could delay `app.close()`.
  const app = Fastify({ forceCloseConnections: true });
  const service = createService(() => {});
  addBodyParsers(app);
  addPublicBucket(app, service, 'photos');
  const account = service.createUser({ email: 'ida@example.test' });
  const { access_token } = await service.accounts.issueTokens(service.accounts.startSession(account));

  const origin = await app.listen({ port: 0, host: '127.0.0.1' });
  const client = createClient(`${origin}/backend/sg`, 'local-service', {
    accessToken: async () => access_token,
  });
  const photos = client.storage.from('photos');

  const upload = async (path: string, body: Buffer | Blob, upsert = false) =>
    (await photos.upload(path, body, { contentType: 'image/png', upsert })).error?.message;
  const own = `${account.id}/me.png`;
  // The elements are awaited one after another, which the expected results rely on. A successful
  // upload gives undefined.
  const refusals = [
    await upload(own, Buffer.from('first')),
    await upload(own, Buffer.from('second')),
    await upload(own, new Blob(['third'], { type: 'image/png' }), true),
    await upload('other/me.png', Buffer.from('fourth')),
  ];
  const read = await fetch(photos.getPublicUrl(own).data.publicUrl);
  const shown = [read.headers.get('content-type'), await read.text()];
  await app.close();

  expect(refusals).toEqual([
    undefined,
    expect.stringMatching(/exists/),
    undefined,
    expect.stringMatching(/security/),
  ]);
  expect(shown).toEqual(['image/png', 'third']);
});
