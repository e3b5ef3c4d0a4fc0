import { act, fireEvent, screen } from '@testing-library/react-native';
import { readCalendarEvent } from '@/meetings/data/calendar/events';
import { renderUi } from '@/testing/renderUi';
import { UpcomingTab } from './UpcomingTab';

jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: () => () => {},
}));

type Props = Parameters<typeof UpcomingTab>[0];

const event = readCalendarEvent({
  id: 'e1',
  title: 'Tide table',
  start_time: new Date().toISOString(),
  end_time: new Date(Date.now() + 60_000).toISOString(),
});

const tab = (events: (typeof event)[]) => (
  <UpcomingTab
    calendarConnection={{ isConnected: true } as Props['calendarConnection']}
    calendar={
      {
        events,
        botPendingEventId: null,
        saveNotes: async (_id: string, user_notes: string) => ({ user_notes }),
      } as unknown as Props['calendar']
    }
    isFailureShown={false}
    onRefresh={async () => {}}
    onOpenSettings={() => {}}
  />
);

test('notes that are saved during an event stay in its sheet after it has ended', async () => {
  const { rerender } = await renderUi(tab([event]));
  fireEvent.press(screen.getByText('Tide table'));
  const notes = () => screen.getByLabelText('Your notes');
  const saveNotes = async (text: string) => {
    fireEvent.changeText(notes(), text);
    await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Save' })));
  };
  await saveNotes('High at noon');
  rerender(tab([{ ...event, user_notes: 'High at noon' }]));
  rerender(tab([]));
  expect(notes().props.value).toBe('High at noon');
  await saveNotes('High at noon, low at six');
  expect(notes().props.value).toBe('High at noon, low at six');
});

test('on the next day, the agenda shows that day', async () => {
  jest.useFakeTimers({ now: new Date(2026, 2, 1, 18) });
  const tomorrow = {
    ...event,
    id: 'e2',
    title: 'Pier walk',
    start_time: new Date(2026, 2, 2, 9).toISOString(),
  };
  await renderUi(tab([{ ...event, start_time: new Date(2026, 2, 1, 17).toISOString() }, tomorrow]));
  expect(screen.queryByText('Pier walk')).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(12 * 3_600_000));
  expect(screen.getByText('Pier walk')).toBeOnTheScreen();
  jest.useRealTimers();
});
