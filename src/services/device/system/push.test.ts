/*
 * Checks the keys that `onTap` gives to taps. `expo-notifications` is mocked, so the test takes
 * the listener that `push` registered and calls it itself.
 */
import { addNotificationResponseReceivedListener } from 'expo-notifications';
import { push } from './push';

jest.mock('expo-notifications', () => ({
  addNotificationResponseReceivedListener: jest.fn(),
  clearLastNotificationResponse() {},
}));

test('each notification has a tap of its own, even if it replaces one with the same identifier', () => {
  const keys: string[] = [];
  push.onTap(({ key }) => keys.push(key));
  const [[report] = []] = jest.mocked(addNotificationResponseReceivedListener).mock.calls;
  // The keys are "no-audio:1:open" twice, for a tap reported again, and then "no-audio:2:open".
  for (const date of [1, 1, 2]) {
    const notification = { date, request: { identifier: 'no-audio', content: {} } };
    report?.({ actionIdentifier: 'open', notification } as never);
  }
  expect(keys[1]).toBe(keys[0]);
  expect(keys[2]).not.toBe(keys[0]);
});
