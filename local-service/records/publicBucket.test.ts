import Fastify from 'fastify';
import { addBodyParsers } from '../core/bodies';
import { createService } from '../core/service';
import { addPublicBucket } from './publicBucket';

test('a user writes to their own folder only, and everybody reads', async () => {
  const app = Fastify();
  const service = createService(() => {});
  addBodyParsers(app);
  addPublicBucket(app, service, 'photos');
  const account = service.createUser({ email: 'ida@example.test' });
  const { access_token } = await service.accounts.issue(service.accounts.startSession(account));

  const root = '/backend/sg/storage/v1/object';
  const upload = async (path: string, upsert = false) => {
    const headers = {
      authorization: `Bearer ${access_token}`,
      'content-type': 'image/png',
      'x-upsert': String(upsert),
    };
    const url = `${root}/photos/${path}`;
    return (await app.inject({ method: 'POST', url, headers, payload: Buffer.from('pixels') })).statusCode;
  };
  const own = `${account.id}/me.png`;
  const answers = [
    await upload(own),
    await upload(own),
    await upload(own, true),
    await upload('other/me.png'),
  ];
  expect(answers).toEqual([200, 409, 200, 403]);

  const read = await app.inject(`${root}/public/photos/${own}`);
  expect([read.headers['content-type'], read.body]).toEqual(['image/png', 'pixels']);
});
