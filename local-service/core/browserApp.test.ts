/*
 * Starts the real service as a child process on a small made-up app in a temporary folder, and
 * checks over HTTP which addresses open the app and how its scripts are delivered. The files are
 * written before the service starts, since it receives their folder as an argument. The tests
 * share that one process and the origin read from its output.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const folder = mkdtempSync(join(tmpdir(), 'marrowtide-'));
let service: ChildProcess;
let origin: string;

beforeAll(async () => {
  mkdirSync(join(folder, '_expo/static/js'), { recursive: true });
  writeFileSync(join(folder, 'index.html'), '<title>The app</title>');
  writeFileSync(join(folder, '_expo/static/js/entry-abc.js'), 'console.log("tide");'.repeat(1000));

  const main = join(__dirname, '../main.ts');
  // Port 0 lets the system pick a free port, so the address is known only once the service prints
  // it.
  service = spawn(process.execPath, ['--import', 'tsx', main, '--port', '0', '--static', folder]);
  origin = await new Promise((resolve) => {
    service.stdout?.on('data', (output) => resolve(/http:\S+/.exec(String(output))?.[0] ?? ''));
  });
});

afterAll(async () => {
  service.kill();
  // `kill` only sends a signal. Waiting for the exit keeps the folder in place for as long as the
  // process may use it.
  await once(service, 'exit');
  rmSync(folder, { recursive: true });
});

test('every page address opens the app, and other addresses don’t', async () => {
  const open = (path: string, accept = 'text/html') => fetch(origin + path, { headers: { accept } });
  for (const path of ['/', '/login', '/chat/5?from=push']) {
    const response = await open(path);
    expect([response.status, await response.text()]).toEqual([200, '<title>The app</title>']);
    expect(response.headers.get('content-security-policy')).toBe("frame-ancestors 'none'");
  }
  expect(await (await open('/privacy')).text()).not.toContain('The app');
  expect((await open('/api/nothing')).status).toBe(404);
  // This address is no page of the app, and the request asks for an image, so it must not get the
  // HTML.
  expect((await open('/missing.png', 'image/*')).status).toBe(404);
  expect((await fetch(origin, { method: 'HEAD' })).status).toBe(200);
});

test.each(['br', 'gzip'])(
  'scripts are compressed with %s, and can be cached permanently',
  async (encoding) => {
    const response = await fetch(`${origin}/_expo/static/js/entry-abc.js`, {
      headers: { 'accept-encoding': encoding },
    });
    expect(response.headers.get('content-encoding')).toBe(encoding);
    expect(response.headers.get('content-type')).toContain('javascript');
    expect(response.headers.get('cache-control')).toContain('immutable');
    // `fetch` unpacks the body but leaves this header alone. It therefore shows the compressed
    // size, while the text below has its full length of 20 characters times 1000.
    expect(Number(response.headers.get('content-length'))).toBeLessThan(500);
    expect(await response.text()).toHaveLength(20_000);
  },
);
