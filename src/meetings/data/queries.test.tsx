/*
 * Exercises the meeting and calendar hooks together with the query cache, against a service whose
 * data, pace and faults the tests prepare. A typical test signs in a new user, renders a hook
 * inside `QueryProvider`, changes something through the hook or behind its back, and waits for the
 * state that should follow. The query client is shared by all tests, so it is cleared after each
 * one. Calendar tests replace the browser window with `grantAccess` or mocks, and the last ones
 * also replace `fetch` or the clock.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { callApi } from '@/services/callApi';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { usePastMeetings } from '../list/data/usePastMeetings';
import { connectCalendar } from './calendar/authorization';
import { fetchCalendarConnection, useCalendarConnection } from './calendar/connection';
import { readCalendarEvent, useCalendarEvents } from './calendar/events';
import { fetchMeetings, retryMeetingTranscription } from './meetingsApi';
import { createMeetingFromPaste } from './newMeetings';
import { useMeetingPeople } from './people';
import { useShownMeeting } from './useShownMeeting';

beforeAll(prepareQueries);
afterEach(() => queryClient.clear());

/**
 * Returns the result holder and not its value, so tests must read `current` again after each
 * change.
 */
const show = <Result,>(hook: () => Result) => renderHook(hook, { wrapper: QueryProvider }).result;

// Comes first, because earlier changes would refetch the older pages too.
test('meetings that new ones push off the first page stay in the list', async () => {
  await signInNewUser({ meetings: { count: 45 }, pace: 0 });
  const past = show(usePastMeetings);
  await waitFor(() => expect(past.current.meetings).toHaveLength(20));
  act(() => void past.current.older.fetchMore());
  await waitFor(() => expect(past.current.meetings).toHaveLength(40));
  const lastOfFirstPage = past.current.meetings[19]?.id;
  // Another device creates a meeting, and the poller refetches the newest ones.
  await createMeetingFromPaste({ title: 'Tides', transcript_text: 'Asha: High at noon.' });
  // `exact` leaves out queries whose keys merely begin with the list's key.
  await act(() => queryClient.refetchQueries({ queryKey: queryKeys.meetings.list, exact: true }));
  // The new meeting takes index 0, so the one at index 19 must move to 20. An index of -1 would
  // mean that it had dropped out between the pages.
  await waitFor(() =>
    expect(past.current.meetings.map(({ id }) => id).indexOf(lastOfFirstPage ?? '')).toBe(20),
  );
});

test('a meeting is polled until it has a summary', async () => {
  await signInNewUser({ pace: 0.1 });
  const { id } = await createMeetingFromPaste({ title: 'Tides', transcript_text: 'Asha: High at noon.' });
  const shown = show(() => useShownMeeting(id));
  await waitFor(() => expect(shown.current.detail?.meeting.summary).toContain('High at noon.'));
});

test('a record replaces a status that was polled before it', async () => {
  await signInNewUser({ meetings: {}, pace: 0 });
  const { id = '' } =
    (await fetchMeetings()).meetings.find(({ bot_status }) => bot_status === 'failed') ?? {};
  // Backdated by a millisecond, so that the record fetched below is newer than this status and has
  // to win over it.
  queryClient.setQueryData(
    ['meeting-status', id],
    { status: 'failed', message: null },
    { updatedAt: Date.now() - 1 },
  );
  await retryMeetingTranscription(id);
  const shown = show(() => useShownMeeting(id));
  await waitFor(() => expect(shown.current.detail?.meeting.bot_status).toBe('done'));
});

test('a meeting that another device has just deleted isn’t shown from the cache', async () => {
  await signInNewUser({ meetings: {} });
  const { id = '' } = (await fetchMeetings()).meetings[0] ?? {};
  // Uses `renderHook` directly because `show` doesn't return `unmount`. The first render fills the
  // cache that the second one must not show.
  const before = renderHook(() => useShownMeeting(id), { wrapper: QueryProvider });
  await waitFor(() => expect(before.result.current.detail).toBeDefined());
  before.unmount();
  // Bypasses `deleteMeeting`, as a deletion on another device would.
  await callApi(apiPath`meetings/${id}`, { method: 'DELETE' });
  const shown = show(() => useShownMeeting(id));
  await waitFor(() => expect(shown.current).toMatchObject({ detail: undefined, error: { httpStatus: 404 } }));
});

test('people load by page and by search, and a failure keeps the list', async () => {
  const user = await signInNewUser({ meetings: { people: 25 } });
  const pager = show(() => useMeetingPeople());
  await waitFor(() => expect(pager.current.people).toHaveLength(20));
  const failSearch = async (search: string) => {
    // The fault has to be in place before the search changes, because the debounced request
    // follows by itself.
    await prepareService('/local/faults', { for: user.id, path: '/api/meetings/people', status: 500 });
    act(() => pager.current.setSearch(search));
    await waitFor(() => expect(pager.current.error).not.toBeNull());
  };
  await failSearch(' asha ');
  expect(pager.current.people).toHaveLength(20);
  // The failed search has set the page to 0, so this loads its first page and replaces the 20
  // unfiltered people. Otherwise it would request page 2 and append to the wrong list.
  act(() => pager.current.fetchNextPage());
  await waitFor(() => expect(pager.current.people).toMatchObject([{ displayName: 'Asha Verma' }]));

  act(() => pager.current.setSearch(''));
  await waitFor(() => expect(pager.current.people).toHaveLength(20));
  act(() => pager.current.fetchNextPage());
  await waitFor(() => expect(pager.current).toMatchObject({ people: { length: 25 }, hasNextPage: false }));
  await failSearch('asha');
  // A refresh repeats the failed search from page 1 and clears its error.
  await act(() => pager.current.refresh());
  expect(pager.current).toMatchObject({ error: null, people: [{ displayName: 'Asha Verma' }] });
});

/** Simulates the user, who grants access on the provider's page. */
const grantAccess = (changes: Record<string, string>, returnTo = 'marrowtide://meetings') => ({
  close: () => {},
  endVisit: () => {},
  async visit(url: string) {
    const page = await (await fetch(url)).text();
    // Collects the calendar fields from the page's HTML, so an unchanged return carries the values
    // that the service issued.
    const fields = [...page.matchAll(/name="(calendar_\w+)" value="(.*?)"/g)].map(([, name, value]) => [
      name,
      value,
    ]);
    return {
      type: 'success' as const,
      url: `${returnTo}?${new URLSearchParams({ ...Object.fromEntries(fields), ...changes })}`,
    };
  },
});

// Each row spoils one part of a return that would otherwise be accepted. The service is asked
// afterwards, to show that no connection was made there either.
test.each([
  ['another state', grantAccess({ calendar_state: 'forged' })],
  ['another provider', grantAccess({ calendar_provider: 'microsoft' })],
  ['no code', grantAccess({ calendar_code: '' })],
  ['another host', grantAccess({}, 'marrowtide://login')],
])('a return with %s links no calendar', async (_, window) => {
  await signInNewUser();
  await expect(connectCalendar('google', window)).rejects.toThrow('did not match this session');
  expect(await fetchCalendarConnection()).toEqual({ connection: null });
});

test('links a calendar; rolls back a refused setting; keeps a booking pending until the events show it; a lost response undoes nothing', async () => {
  const user = await signInNewUser({ pace: 0 });
  jest.spyOn(authBrowser, 'open').mockReturnValue(grantAccess({}));
  // Joins both hooks, because the events depend on whether the calendar is connected.
  const calendar = show(() => {
    const link = useCalendarConnection();
    return { ...link, ...useCalendarEvents(link.isConnected) };
  });
  await waitFor(() => expect(calendar.current.connection).toBeNull());
  act(() => calendar.current.connect('microsoft'));
  await waitFor(() => expect(calendar.current.events.length).toBeGreaterThan(0));

  // The delay leaves time to see the new setting before the refusal takes it back.
  await prepareService('/local/faults', { for: user.id, method: 'PATCH', delay: 300, status: 400 });
  act(() => calendar.current.updateSettings({ auto_record_enabled: true }));
  await waitFor(() => expect(calendar.current.connection?.auto_record_enabled).toBe(true));
  await waitFor(() => expect(calendar.current.connection?.auto_record_enabled).toBe(false));

  const id = calendar.current.events[1]?.id ?? '';
  const path = '/api/calendar/events';
  // Delaying the events as well as the booking separates the booking's response from the moment
  // when the list shows it.
  for (const method of ['POST', 'GET'])
    await prepareService('/local/faults', { for: user.id, method, path, delay: 300 });
  // The spy passes requests on to the real `fetch` and only records them.
  const sent = jest.spyOn(globalThis, 'fetch');
  // A double tap, before the button shows that it is busy.
  act(() => {
    void calendar.current.scheduleBot(id);
    void calendar.current.scheduleBot(id);
  });
  await waitFor(() => expect(calendar.current.botPendingEventId).toBe(id));
  await waitFor(() => expect(calendar.current.botPendingEventId).toBeNull());
  expect(sent.mock.calls.filter(([url]) => String(url).endsWith('/bot'))).toHaveLength(1);
  sent.mockRestore();
  // Checked without waiting: once the pending mark has gone, the event must already show the
  // booking.
  expect(calendar.current.events[1]?.bot_scheduled).toBe(true);

  // The removal takes effect but its response is lost, so the hook must settle on the removed
  // state instead of restoring the booking. The same is then tried with the disconnection.
  const loseAnswer = { for: user.id, method: 'DELETE', loseAnswer: true };
  await prepareService('/local/faults', loseAnswer);
  act(() => void calendar.current.unscheduleBot(id));
  await waitFor(() => expect(calendar.current.events[1]?.bot_scheduled).toBe(false));
  await prepareService('/local/faults', loseAnswer);
  act(() => calendar.current.disconnect());
  await waitFor(() => expect(calendar.current.connection).toBeNull());
});

test.each([
  [' HTTPS://zoom.us/j/1', 'HTTPS://zoom.us/j/1'],
  ['javascript:alert(1)//https://', null],
  ['marrowtide://chat/1', null],
])('an invitation’s link %s is kept only if it is a web address', (meeting_url, link) => {
  expect(readCalendarEvent({ meeting_url }).meeting_url).toBe(link);
});

// The rows have, in turn, no completion token, a token in capitals, an address without TLS and an
// empty state.
test.each([
  [{ url: 'https://a.test/?state=1' }, 'requires an updated server'],
  [{ url: 'https://a.test/?state=1', completionToken: 'A'.repeat(64) }, 'Invalid calendar authorization'],
  [{ url: 'http://a.test/?state=1', completionToken: 'a'.repeat(64) }, 'Invalid calendar authorization'],
  [{ url: 'https://a.test/?state=', completionToken: 'a'.repeat(64) }, 'Invalid calendar authorization'],
])('the response %j opens no page', async (response, message) => {
  await signInNewUser();
  // Set after the sign-in, as it replaces just the next response, which has to be the one that
  // starts the authorization.
  jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(Response.json(response));
  const window = { visit: jest.fn(), close: jest.fn(), endVisit: jest.fn() };
  await expect(connectCalendar('google', window)).rejects.toThrow(message);
  // The window is handed over before the response is checked, so a refusal must close it without
  // visiting any page.
  expect([window.visit.mock.calls.length, window.close.mock.calls.length]).toEqual([0, 1]);
});

test('a sync that never ends is polled for two minutes, and then reported as an error', async () => {
  await signInNewUser();
  // Earlier tests have changed data, so the next start would fetch once more.
  await keyValueStore.removeItem('late-until');
  jest.useFakeTimers();
  // Builds a new response for each call, since a body can be read only once.
  const fetches = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => Response.json({ connection: { status: 'syncing' } }))
    .mockClear();
  const calendar = show(() => useCalendarConnection());
  // Advances in steps of one second inside `act`, so that React can render and set its next timers
  // between them.
  const pass = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) await act(() => jest.advanceTimersByTimeAsync(1000));
  };

  // Leaves out the first requests.
  await pass(9);
  fetches.mockClear();
  await pass(110);
  // 22 requests in 110 seconds are one every 5 seconds.
  expect([calendar.current.connection?.status, fetches.mock.calls.length]).toEqual(['syncing', 22]);
  // This brings the total to 9 + 110 + 5 = 124 seconds, just past the two minutes.
  await pass(5);
  fetches.mockClear();
  await pass(30);
  // The service still answers "syncing", so the error comes from the app's own time limit, and the
  // polling has ended.
  expect([calendar.current.connection?.status, fetches.mock.calls.length]).toEqual(['error', 0]);
  fetches.mockRestore();
  jest.useRealTimers();
});
