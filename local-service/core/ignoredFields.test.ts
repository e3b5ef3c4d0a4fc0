/*
 * Sends the same three fields to four routes of a small app and collects the warnings in
 * `printed`. The warnings are compared only after the app was closed, when they are complete.
 */
import Fastify from 'fastify';
import { addBodyParsers, readSentText } from './bodies';
import { warnAboutIgnoredFields } from './ignoredFields';
import { readFields, readText } from './read';
import { ServiceError } from './ServiceError';

test('a field that is sent but never read causes one warning, unless the request was refused', async () => {
  const app = Fastify();
  const printed: string[] = [];
  addBodyParsers(app);
  warnAboutIgnoredFields(app, (line) => printed.push(line));
  app.post('/boats', async ({ body }) => ({ name: readText(readFields(body).name) }));
  app.post('/all', async ({ body }) => ({ ...readFields(body) }));
  app.post('/forms', async (request) => ({ name: readSentText(request, 'name') }));
  app.post('/refused', async () => {
    throw new ServiceError(400, 'NO', 'No');
  });

  const origin = await app.listen({ port: 0 });
  // The routes read `name`, and `timezone` is known for every route from the start, so only
  // `colour` can cause a warning.
  const fields = { name: 'Tern', colour: 'red', timezone: 'UTC' };
  const post = (path: string, body: string | FormData, headers = {}) =>
    fetch(origin + path, { method: 'POST', body, headers });
  // The second request to `/boats` must not repeat the warning. `/all` spreads the body, which
  // counts as reading every field, and `/refused` answers 400, which skips the check.
  for (const path of ['/boats', '/boats', '/all', '/refused'])
    await post(path, JSON.stringify(fields), { 'Content-Type': 'application/json' });
  const form = new FormData();
  for (const [field, value] of Object.entries(fields)) form.append(field, value);
  const answer = await post('/forms', form);
  const kept = await answer.json();
  // Waits for the check, which runs only after the response was sent.
  await app.close();

  expect(kept).toEqual({ name: 'Tern' });
  expect(printed).toEqual([
    expect.stringContaining('"colour" of POST /boats'),
    expect.stringContaining('"colour" of POST /forms'),
  ]);
});
