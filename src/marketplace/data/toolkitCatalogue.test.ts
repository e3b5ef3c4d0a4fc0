/*
 * Checks the catalogue of apps together with the actions that connect and disconnect them. The
 * hook and the actions work on the shared query client, so the tests sign in new users and look at
 * the cache as well as at the returned values. In the tests of connecting, only the browser is
 * faked: what `visit` resolves to decides how a sign-in ends.
 */
import { act, waitFor } from '@testing-library/react-native';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { queryClient } from '@/services/queryClient';
import { noteSignedInUser } from '@/services/session/userChange';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { agentConnectionsQuery } from './connectionsQuery';
import { createToolkitActions } from './toolkitActions';
import { TOOLKITS_KEY, toolCategoryOptions, useToolsMarketplace } from './toolkitCatalogue';

beforeAll(prepareQueries);
afterEach(() => jest.restoreAllMocks());
afterAll(() => noteSignedInUser(null));

test('the old rows and their scroll position stay until another category has loaded', async () => {
  const { result } = renderDataHook(useToolsMarketplace, { user: await signInNewUser() });
  await waitFor(() => expect(result.current.toolkits).toHaveLength(24));
  act(() => result.current.setActiveCategory('crm'));
  // The reset key still names the old category, so it changes together with the rows and not with
  // the press.
  expect(result.current).toMatchObject({ listResetKey: '|all', toolkits: { length: 24 } });
  await waitFor(() => expect(result.current).toMatchObject({ listResetKey: '|crm', totalCount: 3 }));
});

test('a category’s label comes from the app, or else from the service, or else from its id', () => {
  const tabs = ['design', 'web-apps', 'boats'].map((id) => ({ id, label: 'From the service' }));
  // "design" and "web-apps" have labels in the app, which win over the service's. "boats" has only
  // the service's label. "deep-sea" comes from an app's own categories and has neither, so its id
  // is shown with a space, and the empty category adds no option.
  const options = toolCategoryOptions(tabs, [{ categories: ['design', '', 'deep-sea'] }], 'en');
  expect(options.map(({ label }) => label)).toEqual([
    'All categories',
    'Design',
    'Web apps',
    'From the service',
    'deep sea',
  ]);
  expect(toolCategoryOptions(tabs.slice(2), [], 'en')).toHaveLength(12);
});

test('an app that was disconnected in the catalogue is no longer listed anywhere, even if the catalogue has closed', async () => {
  await signInNewUser({ connectedApps: true });
  const lists = await queryClient.fetchQuery(agentConnectionsQuery);
  const [app] = lists.connected;
  const actions = createToolkitActions();
  const stop = actions.start();
  const disconnected = actions.disconnect(app?.slug ?? '', app?.connectedAccountId ?? '');
  // Closing aborts the signal while the request is still running. That only changes the action's
  // result to false: the app is removed from the cached lists all the same.
  stop();
  await disconnected;
  // `removeConnection` stores new lists instead of changing these, so the app is still in the ones
  // read before.
  expect(lists.connected).toHaveLength(1);
  expect(queryClient.getQueryData(agentConnectionsQuery.queryKey)?.connected).toEqual([]);
});

describe('connecting', () => {
  const visit = jest.fn();
  beforeEach(async () => {
    visit.mockReset().mockResolvedValue({ type: 'cancel' });
    jest.spyOn(authBrowser, 'open').mockReturnValue({ visit, close() {}, endVisit() {} });
    await signInNewUser();
  });

  test('only one action runs at a time, and a closed catalogue opens no browser', async () => {
    const actions = createToolkitActions();
    const stop = actions.start();
    // The first call sets `actingSlug` before it waits for anything, so the second is turned away
    // at once.
    expect(await Promise.all([actions.connect('gmail'), actions.connect('slack')])).toEqual([true, false]);
    const late = actions.connect('notion');
    // This aborts the signal before the link has arrived, so the link isn't opened.
    stop();
    expect(await late).toBe(false);
    expect(visit).toHaveBeenCalledTimes(1);
  });

  test('while the sign-in page of one app is open behind the window, another app can be connected', async () => {
    const endVisits: (() => void)[] = [];
    visit.mockImplementation(
      () => new Promise((resolve) => endVisits.push(() => resolve({ type: 'dismiss' }))),
    );
    const actions = createToolkitActions();
    const actingSlug = () => actions.state.snapshot().actingSlug;
    const first = actions.connect('gmail');
    // The action is released 1000 ms after the page opens, hence the longer timeout.
    await waitFor(() => expect(actingSlug()).toBeNull(), { timeout: 3000 });
    const second = actions.connect('slack');
    await waitFor(() => expect(endVisits).toHaveLength(2));
    endVisits[0]?.();
    expect(await first).toBe(true);
    // The end of the first action releases only its own slug, so the second one still counts as
    // running.
    expect(actingSlug()).toBe('slack');
    endVisits[1]?.();
    expect(await second).toBe(true);
  });

  test('a closed catalogue loads again when it opens, even if the service learns of the app only later', async () => {
    const isStale = () => expect(queryClient.getQueryState(TOOLKITS_KEY)?.isInvalidated).toBe(true);
    queryClient.setQueryData(TOOLKITS_KEY, 'Gmail: not connected');
    const actions = createToolkitActions();
    const stop = actions.start();
    await actions.connect('gmail');
    stop();
    isStale();
    // New data clears the stale mark that closing has set. The burst of refreshes isn't tied to
    // the open catalogue, so a later refresh sets the mark again.
    queryClient.setQueryData(TOOLKITS_KEY, 'Gmail: pending');
    await waitFor(isStale);
  });

  test('a page that could not be opened counts as a failure, and its link isn’t logged', async () => {
    const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
    visit.mockResolvedValue({ type: 'blocked' });
    const actions = createToolkitActions();
    // `start` isn't needed for this, as the actions begin with a signal that isn't aborted.
    expect(await actions.connect('gmail')).toBe(false);
    expect(actions.state.snapshot()).toEqual({ actingSlug: null, hasFailed: true });
    expect(warn.mock.calls).toEqual([['Cannot open OAuth URL:', new URL(visit.mock.calls[0][0]).host]]);
  });
});
