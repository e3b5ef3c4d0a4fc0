/*
 * Tests the dropdown from the press on its button to the reported value. Each test starts with the
 * menu already open at a button whose place is mocked, and fake timers control when closing is
 * complete. The expected positions follow from the mocked rectangle, so they change with it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet, Text } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { InlineDropdown } from './InlineDropdown';

const onSelect = jest.fn();

/** Sets the position of the trigger, because tests have no layout. */
const placeTrigger = (top: number) =>
  screen
    .getByRole('button', { name: 'Speed' })
    .parent?.instance.measure.mockImplementation((report: (...rect: number[]) => void) =>
      report(0, 0, 40, 30, 20, top),
    );

beforeEach(async () => {
  jest.useFakeTimers();
  onSelect.mockClear();
  await renderUi(
    <InlineDropdown
      accessibilityLabel="Speed"
      options={[
        { value: '1', label: 'Normal' },
        { value: '2', label: 'Double' },
      ]}
      selectedValue="1"
      onSelect={onSelect}
    >
      <Text>1×</Text>
    </InlineDropdown>,
  );
  // Has to come before the press, because opening the menu measures the button. Its edges are now
  // at 100 and 130.
  placeTrigger(100);
  fireEvent.press(screen.getByRole('button', { name: 'Speed' }));
});
afterEach(() => jest.useRealTimers());

test('the first row pressed is selected once the menu has closed', () => {
  const normal = screen.getByRole('button', { name: 'Normal' });
  const double = screen.getByRole('button', { name: 'Double' });
  // Both presses share one `act`, so the second reaches a row before the menu has been rendered as
  // closed.
  act(() => {
    fireEvent.press(double);
    fireEvent.press(normal);
  });
  expect(screen.queryByText('Double')).toBeNull();
  act(() => jest.advanceTimersByTime(200));
  expect(onSelect.mock.calls).toEqual([['2']]);
});

test('in a sheet that begins below the top of the screen, the menu still opens at its button', () => {
  // Closes the menu that `beforeEach` has opened, so that the next press opens it with a new
  // origin.
  fireEvent.press(screen.getByRole('button', { name: 'Normal' }));
  act(() => jest.advanceTimersByTime(200));
  const place = { pageX: 30, pageY: 110, screenX: 30, screenY: 170 };
  fireEvent.press(screen.getByRole('button', { name: 'Speed' }), { nativeEvent: place });
  const menu = screen.UNSAFE_getByProps({ accessibilityViewIsModal: true });
  // 60 points to the sheet, 130 from there to the button's lower edge, and a gap.
  expect(StyleSheet.flatten(menu.props.style).top).toBe(196);
});

test('a rotation closes the menu and selects nothing', () => {
  const window = Dimensions.get('window');
  // Only the changed width closes the menu. A change of height alone would place it again.
  act(() => Dimensions.set({ window: { ...window, width: window.height, height: window.width } }));
  act(() => jest.advanceTimersByTime(200));
  expect(screen.queryByText('Double')).toBeNull();
  expect(onSelect).not.toHaveBeenCalled();
});

test('when the keyboard goes and the window gets higher, the menu stays at its button', () => {
  const window = Dimensions.get('window');
  // Moved before the window changes, because the new height makes the dropdown measure its button
  // again.
  placeTrigger(300);
  act(() => Dimensions.set({ window: { ...window, height: window.height + 270 } }));
  const menu = screen.UNSAFE_getByProps({ accessibilityViewIsModal: true });
  // The button's lower edge is at 300 + 30 = 330, and the gap adds 6.
  expect(StyleSheet.flatten(menu.props.style).top).toBe(336);
});
