/*
 * Runs the functions for agent connections against a local test service instead of mocking them,
 * so that the request sent and the parsing of the answer are both checked. Each test first sets
 * the answer with `respondWith`, then calls a function and compares its result or the requests in
 * `service.received`. The cases cover incomplete answers, cancelling, query encoding, error
 * statuses and a missing session.
 */
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { startTurnService } from '@/testing/testTurnService';
import {
  disconnectAgentTool,
  fetchAgentConnections,
  fetchToolkits,
  getAgentConnectLink,
} from './agentConnections';

let service: Awaited<ReturnType<typeof startTurnService>>;
// Started once and shared by the tests in this file, so each test has to set its own answer before
// it calls anything.
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());

const respondWith = (status: number, body: unknown) =>
  service.answer((response) => response.writeHead(status).end(JSON.stringify(body)));

const noConnections = { connected: [], pending: [], available: [] };
/**
 * What `fetchToolkits` builds from an empty object when called without options. `page` falls back
 * to 1, and `pageSize` to the number of toolkits read, here 0.
 */
const emptyPage = {
  toolkits: [],
  categories: [],
  categoryTabs: [],
  total: 0,
  connectedCount: 0,
  popularCount: 0,
  page: 1,
  pageSize: 0,
  totalPages: 1,
  hasMore: false,
};

test('reads the connections, even if a list is missing', async () => {
  const gmail = { slug: 'gmail', name: 'Gmail', isConnected: true, connectedAccountId: 'ca_1' };
  // `available` is left out and must become an empty list. The pending app has only a slug, so its
  // other fields must get their fallbacks.
  respondWith(200, { connected: [gmail], pending: [{ slug: 'slack' }] });
  expect(await fetchAgentConnections()).toEqual({
    connected: [gmail],
    pending: [{ slug: 'slack', name: '', isConnected: false, connectedAccountId: null }],
    available: [],
  });
});

test('a cancelled request for the connections isn’t sent', async () => {
  respondWith(200, {});
  const request = new AbortController();
  const connections = fetchAgentConnections(request.signal);
  // Aborts in the same turn as the call, before the request has gone out.
  request.abort();
  await expect(connections).rejects.toMatchObject({ name: 'AbortError', message: 'Request cancelled' });
  // Leaves time for a request that went out anyway to arrive. Without the wait, the check below
  // could pass too early.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(service.received).toEqual([]);
});

// In the first case the toolkit has only a slug and `readToolkit` fills in the rest, so just the
// slug is compared. In the second, the account "system" must be read as null.
test.each([
  [
    'returns the link with which an app is connected',
    { redirectUrl: 'https://connect.example', connectedAccountId: 'ca_1', toolkit: { slug: 'gmail' } },
    {
      redirectUrl: 'https://connect.example',
      alreadyConnected: false,
      alreadyPending: false,
      connectedAccountId: 'ca_1',
      toolkit: expect.objectContaining({ slug: 'gmail' }),
    },
  ],
  [
    'reads an app that needs no account',
    { alreadyConnected: true, connectedAccountId: 'system' },
    {
      redirectUrl: null,
      alreadyConnected: true,
      alreadyPending: false,
      connectedAccountId: null,
      toolkit: null,
    },
  ],
])('%s', async (_, body, link) => {
  respondWith(200, body);
  expect(await getAgentConnectLink('gmail', 'https://back.example')).toEqual(link);
  // An array in `toMatchObject` must have the same length, so this also proves that exactly one
  // request was sent.
  expect(service.received).toMatchObject([
    { call: 'POST /api/agent/connections', body: { toolkit: 'gmail', callbackUrl: 'https://back.example' } },
  ]);
});

// The id contains "/" and "&" to prove that it is encoded. A bare "&" would end the parameter and
// cut the id to "a/b".
test('disconnecting an app sends the id of its account', async () => {
  respondWith(200, {});
  expect(await disconnectAgentTool('a/b&c')).toBe(true);
  expect(service.received).toMatchObject([
    { call: 'DELETE /api/agent/connections?connectedAccountId=a%2Fb%26c' },
  ]);
});

// Page 0, a blank search and "all" each count as not given, which leaves no query at all. In the
// second row the outer spaces are trimmed, the inner ones become %20, and `popularOnly` is sent as
// `popular`.
test.each([
  [{ page: 0, search: ' ', category: 'all' }, ''],
  [
    { page: 2, pageSize: 24, search: ' mail & more ', category: 'crm', popularOnly: true },
    '?page=2&pageSize=24&search=mail%20%26%20more&category=crm&popular=true',
  ],
])('%j requests the catalogue with the query "%s"', async (query, sent) => {
  respondWith(200, {});
  await fetchToolkits(query);
  expect(service.received).toMatchObject([{ call: `GET /api/agent/toolkits${sent}` }]);
});

test('reads a page of the catalogue', async () => {
  const notion = { slug: 'notion', name: 'Notion', category: 'notes', isPending: true };
  // Has both fields, to show that `categories` wins over `category`. The app above has only
  // `category`, which becomes a list of one.
  const gmail = { slug: 'gmail', name: 'Gmail', category: 'x', categories: ['mail', 'google'] };
  respondWith(200, {
    toolkits: [notion, gmail],
    categoryTabs: [{ id: 'notes', label: 'Notes' }],
    total: 30,
    hasMore: true,
  });
  // The answer names no page, size or number of pages. The page is therefore the requested 3, the
  // size is the 2 toolkits received, and the number of pages is 1.
  expect(await fetchToolkits({ page: 3 })).toMatchObject({
    toolkits: [
      { slug: 'notion', categories: ['notes'], isPending: true, isConnected: false, logoUrl: null },
      { slug: 'gmail', categories: ['mail', 'google'] },
    ],
    categoryTabs: [{ id: 'notes', label: 'Notes' }],
    total: 30,
    page: 3,
    pageSize: 2,
    totalPages: 1,
    hasMore: true,
  });
});

// A 401 from the service must reject even for the two functions that return empty results when
// signed out, because they do so only for `NotAuthenticatedError`.
test('an error status rejects, and so does a rejected token', async () => {
  const calls = [
    fetchAgentConnections,
    fetchToolkits,
    () => getAgentConnectLink('gmail'),
    () => disconnectAgentTool('ca_1'),
  ];
  for (const status of [503, 401]) {
    respondWith(status, { error: 'secret' });
    for (const call of calls) await expect(call()).rejects.toMatchObject({ userSafe: true, status });
  }
});

// Reading without a session gives empty results, while connecting and disconnecting reject, so
// that a change that wasn't made can't pass for a success.
test('without a session, no request is sent', async () => {
  respondWith(200, {});
  await supabase.auth.signOut({ scope: 'local' });
  setCachedSession(null);
  expect(await fetchAgentConnections()).toEqual(noConnections);
  expect(await fetchToolkits()).toEqual(emptyPage);
  await expect(getAgentConnectLink('gmail')).rejects.toThrow('Not authenticated');
  await expect(disconnectAgentTool('ca_1')).rejects.toThrow('Not authenticated');
  expect(service.received).toEqual([]);
});
