/*
 * Sends requests with chosen `host` and `origin` headers to two running services, one with the
 * default host and one that listens on all addresses, and compares the status. Each row holds the
 * status, path, headers and optionally the service, which is otherwise `machine`.
 */
import { request } from 'node:http';
import { createLocalService } from '../createLocalService';

/**
 * Port 0 lets the system pick a free port. The rows can still say 4100, because the check compares
 * only hostnames.
 */
const services = {
  machine: createLocalService({ port: 0 }),
  network: createLocalService({ port: 0, host: '0.0.0.0' }),
};
afterAll(async () => {
  for (const service of Object.values(services)) await (await service).close();
});

/** Uses `request`, because `fetch` doesn't send these `host` and `origin` headers unchanged. */
async function ask(open: keyof typeof services, path: string, headers: Record<string, string>) {
  const { origin } = await services[open];
  return new Promise((resolve, reject) => {
    request(origin + path, { headers }, (answer) => resolve(answer.resume().statusCode))
      .on('error', reject)
      .end();
  });
}

const SITE = 'https://news.example';
/**
 * No such picture exists, so 404 shows that the request got past the check, which would have
 * answered 403.
 */
const PICTURE = '/backend/sg/storage/v1/object/public/avatars/none.png';

test.each<[number, string, Record<string, string>, (keyof typeof services)?]>([
  [200, '/local', {}],
  [200, '/local', { origin: 'http://localhost:8081' }],
  [403, '/local', { origin: SITE }],
  [403, '/local', { host: 'news.example:4100' }],
  [403, '/local', { host: '192.168.1.7:4100' }],
  [200, '/local', { host: '192.168.1.7:4100', origin: 'http://192.168.1.7:8081' }, 'network'],
  [403, '/local', { host: '192.168.1.7:4100', origin: SITE }, 'network'],
  [403, '/api/projects', { origin: 'null' }],
  [403, '/%6cocal/mails?to=maya@marrowtide.test', { origin: 'null' }],
  [200, '/backend/sg/storage/v1/object/public/covers/bay.svg', { origin: 'null' }],
  [404, PICTURE, { origin: 'null' }],
])('answers %i at %s to %j', async (status, path, headers, open = 'machine') => {
  expect(await ask(open, path, headers)).toBe(status);
});
