/*
 * Runs the whole auth object against a faked network, clock and foreground signal, and counts how
 * often the session is renewed. Each request to `fetch` raises `renewals`, and the number goes
 * into the tokens of the answer, so a token tells which renewal it came from. The single test
 * walks through one timeline in order: every step starts from the time and session that the steps
 * before it left.
 */
import { setOnline } from '@/testing/testReachability';
import { createAuth } from './createAuth';
import { sessionStorageKey } from './regions';
import { secureSessionStorage } from './secureSessionStorage';

let mockIsActive = true;
/**
 * Holds the listener registered last, so the test can report a foreground change itself.
 */
let mockChangeForeground: (isActive: boolean) => void;
jest.mock('../device/system/foreground', () => ({
  isInForeground: () => mockIsActive,
  onForegroundChange: (listener: typeof mockChangeForeground) => {
    mockChangeForeground = listener;
    return () => {};
  },
}));

jest.mock('../device/network/reachability', () => require('@/testing/testReachability'));

let renewals = 0;
let isRevoked = false;
/**
 * The session lasts a day, far longer than the test's timeline, so expiry causes no renewal.
 */
const makeSession = () => ({
  access_token: `access ${renewals}`,
  refresh_token: `refresh ${renewals}`,
  token_type: 'bearer',
  expires_in: 86_400,
  expires_at: Date.now() / 1000 + 86_400,
  user: { id: 'maya' },
});

beforeAll(() => {
  globalThis.fetch = async () => {
    renewals++;
    return isRevoked
      ? Response.json({ error_code: 'session_not_found', msg: 'Session not found' }, { status: 400 })
      : Response.json(makeSession());
  };
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // The fake clock also moves `Date.now()`, which the 30-second gap between foreground renewals is
  // measured with.
  jest.useFakeTimers();
});

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
const setForeground = (isActive: boolean) => {
  mockIsActive = isActive;
  mockChangeForeground(isActive);
};
const changeNetwork = async (isConnected: boolean) => {
  setOnline(isConnected);
  await pass(4 * SECOND);
};

test('the session is renewed on return to the app, every five minutes, and when the network is back', async () => {
  await secureSessionStorage.setItem(sessionStorageKey('sg'), JSON.stringify(makeSession()));
  const auth = createAuth({ beforeSignOut: async () => {} });
  const stop = auth.start();
  setForeground(true);
  await pass(SECOND);
  expect(auth.session.snapshot()?.access_token).toBe('access 0');

  // The numbers are running totals. The return after 20 seconds is too soon, but the next comes 35
  // seconds after the renewal and counts. That one restarts the five minutes, so 4:59 adds nothing
  // and one more second does.
  const story: [string, () => unknown, number][] = [
    ['a return to the app', () => setForeground(true), 1],
    ['another one 20 seconds later', () => pass(20 * SECOND).then(() => setForeground(true)), 1],
    ['a third one after 15 more', () => pass(15 * SECOND).then(() => setForeground(true)), 2],
    ['almost five minutes', () => pass(5 * MINUTE - SECOND), 2],
    ['the rest of them', () => pass(SECOND), 3],
    ['a lost network', () => changeNetwork(false), 3],
    ['the network again', () => changeNetwork(true), 4],
    [
      'a quarter of an hour in the background',
      () =>
        pass(0)
          .then(() => setForeground(false))
          .then(() => pass(15 * MINUTE)),
      4,
    ],
    ['a network that comes and goes there', () => changeNetwork(false).then(() => changeNetwork(true)), 4],
  ];
  for (const [event, happens, expected] of story) {
    await happens();
    await pass(0);
    expect([event, renewals]).toEqual([event, expected]);
  }
  expect(auth.session.snapshot()?.access_token).toBe('access 4');

  isRevoked = true;
  setForeground(true);
  await pass(SECOND);
  expect(auth.session.snapshot()).toBeNull();
  // From here on, any request at all would show up as a number above zero.
  renewals = 0;
  // A minute is past the 30-second gap, so only the missing session can hold the renewal back.
  await pass(MINUTE);
  setForeground(true);
  await pass(10 * MINUTE);
  expect(renewals).toBe(0);
  stop();
});
