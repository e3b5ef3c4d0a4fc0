/*
 * Tests the summary tab together with its queries and mutations, and compares the screen with what
 * the service has stored. Changes by another user are imitated by calling the API functions
 * directly, which leaves the screen unaware of them. The cases cover ticks, conflicting edits, an
 * emptied summary and a deleted meeting.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useDeleteMeeting, useMeeting } from '@/meetings/data/meetings';
import { fetchMeeting, fetchMeetings, tickActionItem, updateMeeting } from '@/meetings/data/meetingsApi';
import { renderDataHook, renderUi } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { SummaryTab } from './SummaryTab';

beforeAll(prepareQueries);

/**
 * Reads the meeting through its query, so the tab rerenders when the cached record changes.
 */
function Tab({ id }: { id: string }) {
  const { data } = useMeeting(id);
  return data ? <SummaryTab detail={data} isSummaryLate={false} onJump={() => {}} /> : null;
}

/** Shows the summary of a new user's only meeting. */
async function openSummary() {
  const user = await signInNewUser({ meetings: { count: 1 } });
  const id = (await fetchMeetings()).meetings[0]?.id ?? '';
  await renderUi(<Tab id={id} />, { user });
  await screen.findByText('Summary', { exact: false });
  // fetchStored asks the service again at each call, past the query cache.
  return { id, fetchStored: async () => (await fetchMeeting(id)).meeting };
}

test('a tick changes only its own item, and keeps what others have ticked meanwhile', async () => {
  const { id, fetchStored } = await openSummary();
  // Collected before any press, because a ticked box changes its name from “Incomplete” to
  // “Completed”.
  const boxes = await screen.findAllByRole('checkbox', { name: /^Incomplete/ });
  // The screen doesn't know of this tick. If a press sent the whole list, it would store [0, 1]
  // and lose position 2.
  await tickActionItem(id, { position: 2, isDone: true });
  for (const box of boxes.slice(0, 2)) fireEvent.press(box);
  await waitFor(async () => expect((await fetchStored()).completed_action_items).toEqual([0, 1, 2]));
  // The third box was ticked elsewhere, so the screen must have taken over the stored list too.
  await waitFor(() => expect(screen.getAllByRole('checkbox', { name: /^Completed/ })).toHaveLength(3));
});

test('a summary that another user has changed meanwhile is shown before it is overwritten', async () => {
  const { id, fetchStored } = await openSummary();
  fireEvent.press(await screen.findByRole('button', { name: /^Edit summary/ }));
  fireEvent.changeText(screen.getByLabelText('Summary'), 'Mine');
  // Saved after the editor was opened, so the draft “Mine” is based on an outdated text.
  await updateMeeting(id, { summary: 'Theirs' });

  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await screen.findByText(/^Somebody else has changed this summary/);
  // getByText throws if the text is missing; the stored summary shows that the first save
  // overwrote nothing.
  expect([screen.getByText('Theirs'), (await fetchStored()).summary]).toEqual([expect.anything(), 'Theirs']);
  expect(screen.getByLabelText('Summary').props.value).toBe('Mine');

  // The other version has now been shown, so a second save may replace it.
  fireEvent.press(screen.getByRole('button', { name: 'Save' }));
  await waitFor(async () => expect((await fetchStored()).summary).toBe('Mine'));
});

test('an emptied summary isn’t polled for, and can be written again', async () => {
  const { fetchStored } = await openSummary();
  // The second round starts from the empty summary that the first one saved.
  for (const written of ['', 'Again']) {
    fireEvent.press(await screen.findByRole('button', { name: /^Edit summary/ }));
    fireEvent.changeText(await screen.findByLabelText('Summary'), written);
    fireEvent.press(screen.getByRole('button', { name: 'Save' }));
    // An empty summary is named by a placeholder sentence in the button's label, which shows that
    // it can still be edited.
    await screen.findByRole('button', { name: `Edit summary: ${written || 'This meeting has no summary.'}` });
    expect((await fetchStored()).summary).toBe(written);
  }
});

test('a deleted meeting isn’t shown, even if it is cached', async () => {
  const user = await signInNewUser({ meetings: { count: 1 } });
  const id = (await fetchMeetings()).meetings[0]?.id ?? '';
  const before = renderDataHook(() => ({ ...useMeeting(id), remove: useDeleteMeeting() }), { user });
  // The meeting has to be in the cache first, or the test would prove nothing about cached data.
  await waitFor(() => expect(before.result.current.data).toBeDefined());
  await before.result.current.remove.mutateAsync(id);
  before.unmount();

  // Mounts the query anew, as if the meeting were opened again after its deletion.
  const after = renderDataHook(() => useMeeting(id), { user });
  await waitFor(() => expect(after.result.current.error).toMatchObject({ status: 404 }));
  // Checked besides the error, since a query can hold an error and older data at the same time.
  expect(after.result.current.data).toBeUndefined();
});
