/*
 * Checks which events count as the user's return from a sign-in, seen by whether the connections
 * are fetched again. The system's listeners are mocked, so each case starts a sign-in, calls the
 * recorded listener by hand and counts the fetches.
 */
import { fetchAgentConnections } from '@/marketplace/data/agentConnections';
import { createStore } from '@/services/createStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { onIncomingLink } from '@/services/device/system/incomingLinks';
import type { OnboardingConnection } from '../data/connectableApps';
import { createAppConnections } from './appConnections';

jest.mock('@/marketplace/data/agentConnections', () => ({
  fetchAgentConnections: jest.fn(async () => ({ connected: [] })),
}));
// A browser that never reports the user's return.
jest.mock('@/marketplace/data/connectFlow', () => ({
  // As this promise stays pending, a fetch can't be due to the browser closing, only to the event
  // under test.
  createConnectFlow: () => ({ openConnectionUrl: () => new Promise(() => {}), watchReturns: () => () => {} }),
}));
jest.mock('@/services/device/system/foreground', () => ({ onForegroundChange: jest.fn(() => () => {}) }));
jest.mock('@/services/device/system/incomingLinks', () => ({ onIncomingLink: jest.fn(() => () => {}) }));

beforeEach(() => {
  jest.useFakeTimers();
  // Clears the recorded calls but keeps the mocked implementations, so each case counts from zero.
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

/**
 * Returns a function because the listener doesn't exist yet when the table of cases is built.
 * `lastCall` holds the latest registration, and its first argument is the listener.
 */
const becomes = (state: 'active' | 'background') => () =>
  jest.mocked(onForegroundChange).mock.lastCall?.[0](state === 'active', state);
const link = (url: string) => () => jest.mocked(onIncomingLink).mock.lastCall?.[0](url);

test.each([
  ['coming to the foreground', becomes('active'), true],
  ['going to the background', becomes('background'), false],
  ["the provider's link", link('marrowtide://Composio?status=ok'), true],
  ['a callback link', link('marrowtide://auth/callback'), true],
  ['any other link', link('marrowtide://meetings'), false],
])('during a sign-in, %s', async (_, happen, isReturn) => {
  const { connections, watchReturns } = createAppConnections({
    connectionList: createStore<OnboardingConnection[]>([]),
    hasSession: () => true,
    inSession: (act) => act('session'),
    onConnectionUpdate() {},
  });
  const stop = watchReturns();
  connections.registerConnection({ app: 'slack', status: 'suggested', redirectUrl: 'link' });
  // Not awaited, because the mocked browser never finishes.
  void connections.openConnection('slack');
  happen();
  // Also lets pending promises continue, so that a fetch started asynchronously is counted.
  await jest.advanceTimersByTimeAsync(1);
  expect(fetchAgentConnections).toHaveBeenCalledTimes(isReturn ? 1 : 0);
  stop();
});
