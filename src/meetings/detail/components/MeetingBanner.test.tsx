/*
 * Tests the banner against a signed-in test user's meetings. One test counts the requests that a
 * double tap on the retry button sends; the other rerenders one banner with changed times and
 * statuses to see when it reports progress.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { fetchMeeting, fetchMeetings } from '@/meetings/data/meetingsApi';
import { renderUi } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { MeetingBanner } from './MeetingBanner';

beforeAll(prepareQueries);

test('a double tap on “Retry” sends one request', async () => {
  const user = await signInNewUser({ meetings: {} });
  const { id = '' } =
    (await fetchMeetings()).meetings.find(({ bot_status }) => bot_status === 'failed') ?? {};
  await renderUi(<MeetingBanner detail={await fetchMeeting(id)} />, { user });
  // The spy still lets requests through, and starts after the setup so that earlier ones aren't
  // recorded.
  const sent = jest.spyOn(globalThis, 'fetch');
  // The second press comes before the button shows that it is busy.
  act(() => {
    // The surrounding act holds back the new render until both presses are over.
    for (const _ of [1, 2]) fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  });
  // Waits for the retry to take effect before the requests are counted.
  await waitFor(async () => expect((await fetchMeeting(id)).meeting.bot_status).not.toBe('failed'));
  // Other requests, such as those of the wait above, are recorded too, hence the filter.
  expect(sent.mock.calls.filter(([url]) => String(url).endsWith('/retry'))).toHaveLength(1);
});

test('a call that is planned for later isn’t being joined yet', async () => {
  const user = await signInNewUser({ meetings: {} });
  const { meetings } = await fetchMeetings();
  const detail = await fetchMeeting(meetings[0]?.id ?? '');
  // Clears started_at, so that the cases differ only in planned time and status.
  const at = (scheduled_at: string, bot_status = 'pending') => ({
    ...detail,
    meeting: { ...detail.meeting, bot_status, started_at: null, scheduled_at },
  });
  const view = await renderUi(<MeetingBanner detail={at('2026-01-01T09:00:00Z')} />, { user });
  expect(screen.getByRole('status')).toBeTruthy();
  view.rerender(<MeetingBanner detail={at('2999-01-01T09:00:00Z')} />);
  expect(screen.queryByRole('status')).toBeNull();
  // The notetaker may come before the planned time.
  view.rerender(<MeetingBanner detail={at('2999-01-01T09:00:00Z', 'joining')} />);
  expect(screen.getByRole('status')).toBeTruthy();
});
