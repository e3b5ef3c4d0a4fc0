/*
 * Renders UpcomingTab with made-up calendar data and checks what is on the screen as events end,
 * days pass and other screens cover it. A reload of the calendar is played by rendering `tab`
 * again with another list, and a visit to another screen by switching IsScreenOnTop. Most cases
 * vary one shared event. Some give it an id of its own, which keeps their notes apart from those
 * of other tests.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { readCalendarEvent } from '@/meetings/data/calendar/events';
import { renderUi } from '@/testing/renderUi';
import { IsScreenOnTop } from '@/ui/overlay/layers';
import { UpcomingTab } from './UpcomingTab';

// The app counts as being in the foreground throughout. Subscribing does nothing and returns an
// empty function to unsubscribe with.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: () => () => {},
}));

type Props = Parameters<typeof UpcomingTab>[0];

/**
 * Starts when the file is loaded and ends a minute later, so it is in progress for tests that run
 * on the real clock. The tests with fake timers set start times of their own.
 */
const event = readCalendarEvent({
  id: 'e1',
  title: 'Tide table',
  start_time: new Date().toISOString(),
  end_time: new Date(Date.now() + 60_000).toISOString(),
});

/** A time in March 2026. */
const at = (day: number, hour: number) => new Date(2026, 2, day, hour).toISOString();

/**
 * Resolves to the saved field, which UpcomingTab merges into the open event. The mock is shared,
 * so the assertions look only at its last call.
 */
const saveNotes = jest.fn(async (_id: string, user_notes: string) => ({ user_notes }));

/**
 * Gives only the fields that these tests need, hence the casts. There is no `connection`, so the
 * sync line isn't drawn, and no `onRecord`, so the featured card has no record button.
 */
const tab = (events: (typeof event)[]) => (
  <UpcomingTab
    calendarConnection={{ isConnected: true } as Props['calendarConnection']}
    calendar={
      {
        events,
        botPendingEventId: null,
        saveNotes,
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
  const save = async (text: string) => {
    fireEvent.changeText(notes(), text);
    // Awaiting `act` lets the promise of `saveNotes` settle and its state update be applied before
    // the next expectation.
    await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Save' })));
  };
  await save('High at noon');
  rerender(tab([{ ...event, user_notes: 'High at noon' }]));
  // The render before this one plays the reload that brings the saved notes, and this one drops
  // the event from the list. The second save then has no listed event to rely on, so its text can
  // only come from the copy that the tab keeps.
  rerender(tab([]));
  expect(notes().props.value).toBe('High at noon');
  await save('High at noon, low at six');
  expect(notes().props.value).toBe('High at noon, low at six');
});

test('notes from another device stay above those that the user was writing meanwhile', async () => {
  const { rerender } = await renderUi(tab([{ ...event, id: 'e3' }]));
  fireEvent.press(screen.getByText('Tide table'));
  fireEvent.changeText(screen.getByLabelText('Your notes'), 'Bring boots');
  // The draft was begun while the event had no notes. The new notes arrive before it is saved, so
  // saving must join the two, with an empty line in between, instead of overwriting either.
  rerender(tab([{ ...event, id: 'e3', user_notes: 'High at noon' }]));
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Save' })));
  expect(saveNotes).toHaveBeenLastCalledWith('e3', 'High at noon\n\nBring boots');
});

test('a correction replaces notes that end with a line break', async () => {
  await renderUi(tab([{ ...event, id: 'e4', user_notes: 'High at non\n' }]));
  fireEvent.press(screen.getByText('Tide table'));
  fireEvent.changeText(screen.getByLabelText('Your notes'), 'High at noon\n');
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Save' })));
  // The old text must not be kept above the new one here, since the user edited it directly. The
  // line break at the end is left out of what is saved.
  expect(saveNotes).toHaveBeenLastCalledWith('e4', 'High at noon');
});

test('notes that weren’t saved before the event ended can still be copied', async () => {
  const { rerender } = await renderUi(tab([event]));
  const unsaved = () => screen.queryByText('Not saved');
  fireEvent.press(screen.getByText('Tide table'));
  fireEvent.changeText(screen.getByLabelText('Your notes'), 'Low at six');
  rerender(tab([]));
  // The event has ended, but its sheet is still open and shows the draft, so the draft isn't
  // listed as unsaved as well.
  expect(unsaved()).toBeNull();
  // Leaving the screen closes the sheet. The event is listed again in this step, so its draft
  // could still be reached by pressing it.
  rerender(<IsScreenOnTop value={false}>{tab([event])}</IsScreenOnTop>);
  expect(unsaved()).toBeNull();
  // Now the event is neither listed nor open, which leaves the list of unsaved texts as the only
  // place for the draft.
  rerender(<IsScreenOnTop value={false}>{tab([])}</IsScreenOnTop>);
  expect(unsaved()).toBeOnTheScreen();
  expect(screen.getByText('Low at six')).toBeOnTheScreen();
});

test('on the next day, the agenda shows that day', async () => {
  jest.useFakeTimers({ now: new Date(2026, 2, 1, 18) });
  const tomorrow = {
    ...event,
    id: 'e2',
    title: 'Pier walk',
    start_time: at(2, 9),
  };
  await renderUi(tab([{ ...event, start_time: at(1, 17) }, tomorrow]));
  expect(screen.queryByText('Pier walk')).toBeNull();
  // Twelve hours after 18:00 on 1 March it is 06:00 on 2 March. Midnight has passed, and the walk
  // at 09:00 is still ahead.
  await act(() => jest.advanceTimersByTimeAsync(12 * 3_600_000));
  expect(screen.getByText('Pier walk')).toBeOnTheScreen();
  jest.useRealTimers();
});

// Both meetings have the same id, so only their start times tell them apart.
describe('with a meeting on Monday and its repetition on Thursday', () => {
  const monday = { ...event, start_time: at(2, 9), end_time: at(2, 10) };
  const thursday = { ...event, start_time: at(5, 14), end_time: at(5, 15) };
  const pickThursday = () => fireEvent.press(screen.getByRole('button', { name: 'Thursday, March 5, 2026' }));
  // At 08:00 on Monday both meetings are still to come, so the agenda opens on Monday unless a day
  // is picked.
  beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 2, 2, 8) }));
  afterEach(() => jest.useRealTimers());

  test('the sheet shows the pressed one', async () => {
    await renderUi(tab([monday, thursday]));
    pickThursday();
    fireEvent.press(screen.getByText('Tide table'));
    // A lookup by id alone would find Monday's meeting first and show the wrong date.
    expect(screen.getByText('Thursday, March 5')).toBeOnTheScreen();
  });

  test('after a visit to another screen, the agenda shows today again', async () => {
    const screenWith = (isOnTop: boolean) => (
      <IsScreenOnTop value={isOnTop}>{tab([monday, thursday])}</IsScreenOnTop>
    );
    const { rerender } = await renderUi(screenWith(true));
    pickThursday();
    expect(screen.getByText('14:00 – 15:00')).toBeOnTheScreen();
    // Going off the top and back again has to clear the picked Thursday, which shows in the time
    // changing from 14:00 to 09:00.
    rerender(screenWith(false));
    rerender(screenWith(true));
    expect(screen.getByText('09:00 – 10:00')).toBeOnTheScreen();
  });
});
