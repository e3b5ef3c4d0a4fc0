/*
 * Checks that adding a chat to contexts shows exactly one alert with the right wording, and that
 * the sheet may close only after a success.
 */
import { registerHost } from '@/services/alerts';
import { reportChatAdded } from './historyAlerts';

test.each([
  [{ queued: 1, skipped: 0 }, 'The chat was added to 1 context and is being indexed.'],
  [
    { queued: 2, skipped: 1 },
    'The chat was added to 2 contexts and is being indexed.\n\n1 context was skipped.',
  ],
  [null, 'Couldn’t add the chat to the context. Please try again.'],
])('adding a chat to contexts ends with %j', async (answer, message) => {
  const show = jest.fn();
  // Must come before the call, so that `show` receives the alert.
  const unregister = registerHost(show);
  const mayClose = await reportChatAdded(
    answer ? Promise.resolve(answer) : Promise.reject(new Error('Down')),
  );
  unregister();
  expect(mayClose).toBe(answer !== null);
  expect(show.mock.calls).toMatchObject([[{ message }]]);
});
