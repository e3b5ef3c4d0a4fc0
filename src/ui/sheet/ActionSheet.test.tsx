/*
 * Checks what happens, and in which order, when an action sheet is closed by a row, its close
 * button or a drag. `ChatMenu` owns the visibility, while `onClose` and the actions write to the
 * shared `story`. The tests move fake timers and then compare that story. Before each test, the
 * sheet gets 1000 ms to open.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { renderUi } from '@/testing/renderUi';
import { ActionSheet } from './ActionSheet';
import { SheetMenuRow } from './SheetMenuRow';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const story: string[] = [];

function ChatMenu() {
  const [visible, setVisible] = useState(true);
  const action = (label: string) => ({
    label,
    // Looks for the title at the moment of the call, so the story tells whether the sheet was
    // still mounted.
    onPress: () => story.push(`${label}, sheet ${screen.queryByText('Weekly planning') ? 'there' : 'gone'}`),
  });
  return (
    <ActionSheet
      visible={visible}
      onClose={() => {
        story.push('closed');
        setVisible(false);
      }}
      title="Weekly planning"
      actions={[action('Rename'), action('Delete')]}
    />
  );
}

beforeEach(async () => {
  story.length = 0;
  await renderUi(<ChatMenu />);
  act(() => jest.advanceTimersByTime(1000));
});

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('if two rows are pressed quickly, only the first one acts, after the sheet has closed', () => {
  press('Rename');
  press('Delete');
  // After 100 ms the sheet is still closing, so neither `onClose` nor an action has run.
  act(() => jest.advanceTimersByTime(100));
  expect(story).toEqual([]);
  act(() => jest.advanceTimersByTime(1000));
  // React applies the updates from the first advance when its `act` ends. Timers that start then
  // need another one.
  act(() => jest.advanceTimersByTime(1000));
  expect(story).toEqual(['closed', 'Rename, sheet gone']);
});

test('a sheet that is asked to close twice closes once', () => {
  press('Close');
  press('Close');
  act(() => jest.advanceTimersByTime(2000));
  expect(story).toEqual(['closed']);
});

// A limit must be exceeded: 100 points at a speed of 500 keep the sheet open, but 101 points or a
// speed of 501 close it.
test.each([
  { drag: 'slow and short', end: { translationY: 100, velocityY: 500 }, closes: false },
  { drag: 'far', end: { translationY: 101, velocityY: 0 }, closes: true },
  { drag: 'fast', end: { translationY: 20, velocityY: 501 }, closes: true },
])('a $drag drag closes the sheet: $closes', ({ end, closes }) => {
  fireGestureHandler(getByGestureTestId('sheet-drag'), [{ translationY: 7 }, end]);
  act(() => jest.advanceTimersByTime(2000));
  expect(story).toEqual(closes ? ['closed'] : []);
});

test('a sheet row throws outside a sheet', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await expect(renderUi(<SheetMenuRow label="Lost" onPress={() => {}} />)).rejects.toThrow(
    'Sheet actions require a BottomSheet',
  );
});
