/*
 * Runs the connect flow on fake timers against a faked browser and service, so that polling,
 * refreshes and verifying can be stepped through by the millisecond. `begin` starts a connection,
 * and a visited page then stays open until `endSession` reports how it was closed. Found lists
 * land in the shared query cache, which is emptied after each test.
 */
import { authBrowser } from '@/services/device/pages/authBrowser';
import type { AuthBrowserResult } from '@/services/device/pages/authBrowser.types';
import { queryClient } from '@/services/queryClient';
import { fetchAgentConnections, getAgentConnectLink } from './agentConnections';
import { connectCallbackUrl } from './connectCallbackUrl';
import { createConnectFlow } from './connectFlow';
import { retainConnectionRefresh } from './connectionRefresh';

jest.mock('./agentConnections');
jest.mock('@/services/device/pages/webPage', () => ({ openWithSystem: jest.fn(async () => {}) }));

const end = jest.fn();
let endSession: (result: AuthBrowserResult) => void;
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/**
 * `pass(0)` lets the pending promises settle, so that the visit has begun and `endSession` belongs
 * to it before a test goes on.
 */
async function begin(redirectUrl = 'https://app.test/allow') {
  jest.mocked(getAgentConnectLink).mockResolvedValue({
    redirectUrl,
    alreadyConnected: false,
    alreadyPending: true,
    connectedAccountId: null,
    toolkit: null,
  });
  const flow = createConnectFlow();
  const result = flow.connectAppDetailed('Google_Drive');
  await pass(0);
  return { state: flow.state.snapshot, result };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(authBrowser, 'open').mockReturnValue({
    visit: () =>
      new Promise((resolve) => {
        endSession = resolve;
      }),
    close() {},
    endVisit: end,
  });
});
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

test('a connection that polling finds closes the browser, and needs no verifying', async () => {
  const lists = {
    connected: [{ slug: 'googledrive', name: '', isConnected: true, connectedAccountId: 'a' }],
    pending: [],
    available: [],
  };
  // The check after 6000 ms fails, which counts as "not found yet" and doesn't end the poll. The
  // next one follows 4000 ms later, so 10,000 ms are just enough.
  jest.mocked(fetchAgentConnections).mockRejectedValueOnce(new Error('Offline')).mockResolvedValue(lists);
  const { state, result } = await begin();
  await pass(10_000);
  expect(queryClient.getQueryData(['agent-connections'])).toEqual(lists);
  expect(end).toHaveBeenCalledTimes(1);

  endSession({ type: 'dismiss' });
  expect(await result).toEqual({ kind: 'browser-opened' });
  // Nothing is left to verify, because the poll confirmed the connection before the visit ended.
  expect(state()).toEqual({ connectingApp: null, verifyingApp: null });
});

test('a connection that is found after the user has left its page doesn’t interrupt them', async () => {
  const connected = [{ slug: 'googledrive', name: '', isConnected: true, connectedAccountId: 'a' }];
  const lists = { connected, pending: [], available: [] };
  jest.mocked(fetchAgentConnections).mockResolvedValue(lists);
  end.mockClear();
  await begin();
  // Unlike the other outcomes, "dismiss" lets the poll go on, so the check at 6000 ms still stores
  // the lists.
  endSession({ type: 'dismiss' });
  await pass(10_000);
  expect(queryClient.getQueryData(['agent-connections'])).toEqual(lists);
  expect(end).not.toHaveBeenCalled();
});

test('after an early return, the list loads several times while a screen retains the refreshes', async () => {
  const reads = jest.spyOn(queryClient, 'invalidateQueries');
  const release = retainConnectionRefresh();
  const { state } = await begin();
  endSession({ type: 'cancel' });
  await pass(7000);
  expect(state()).toEqual({ connectingApp: null, verifyingApp: 'Google_Drive' });
  release();
  await pass(11_000);
  // Refreshes are due 0, 1000, 3000, 7000 and 15,000 ms after the return, and the release at 7000
  // ms cancels the last. Verifying ends at 7000 + 11,000 = 18,000 ms.
  expect(reads).toHaveBeenCalledTimes(4);
  expect(state().verifyingApp).toBeNull();
});

test('a link that is no web address is never opened', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  expect(await (await begin('javascript:steal()')).result).toMatchObject({ kind: 'cannot-open-url' });
});

// The private range ends at 172.31, so 172.32 counts as public and stays.
test.each([
  ['http://192.168.1.20:8081', 'https://marrowtide.example'],
  ['https://172.32.0.1', 'https://172.32.0.1'],
])('for an app at %s, the callback URL is at %s', (origin, callback) => {
  expect(connectCallbackUrl(origin)).toBe(`${callback}/auth/composio/callback?source=ios-app&mobile=1`);
});
