/*
 * Checks the requests for a chat's title and settings against a test service, including how each
 * fails. A failed title is only logged and becomes '', while refused settings reject, so their
 * caller has to handle the error.
 */
import { startTurnService } from '@/testing/testTurnService';
import { generateChatTitle, patchChatSettings } from './chatTransport';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());

// The last column is the number of warnings. An empty title is a valid response and logs nothing,
// and the title in a response with status 500 isn't used.
test.each([
  ['a title', 200, '{"title":"Waves"}', 'Waves', 0],
  ['no title', 200, '{"title":""}', '', 0],
  ['an error', 500, '{"title":"Waves"}', '', 1],
  ['no JSON', 200, '<html>', '', 1],
])('the response to a request for a title: %s', async (_, status, body, title, logged) => {
  const log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  service.answer((response) => response.writeHead(status).end(body));
  expect(await generateChatTitle('chat-1', 'Why do waves break?')).toBe(title);
  expect(log).toHaveBeenCalledTimes(logged);
  log.mockRestore();
  expect(service.received).toMatchObject([
    { call: 'POST /api/chats/chat-1/title', body: { userMessage: 'Why do waves break?' } },
  ]);
});

test('if settings are refused, the error contains the beginning of the response', async () => {
  service.answer((response) => response.writeHead(404).end('x'.repeat(300)));
  await expect(patchChatSettings('chat-1', { ai_mode: 'plan' })).rejects.toThrow(
    new Error(`patchChatSettings failed (404): ${'x'.repeat(200)}`),
  );
  expect(service.received).toMatchObject([
    { call: 'PATCH /api/chats/chat-1/settings', body: { ai_mode: 'plan' } },
  ]);
});

test('settings are saved even if the token is refused at first', async () => {
  // The current request is already in `received`, so the first one sees a length of 1 and gets
  // 401, and the second gets 200.
  service.answer((response) => response.writeHead(service.received.length > 1 ? 200 : 401).end());
  await patchChatSettings('chat-1', { ai_mode: 'plan' });
  expect(service.received).toHaveLength(2);
});
