import { act, fireEvent, screen } from '@testing-library/react-native';
import { Dimensions, Text } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { InlineDropdown } from './InlineDropdown';

const onSelect = jest.fn();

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
  // Only a device knows where the trigger stands.
  const trigger = screen.getByRole('button', { name: 'Speed' });
  trigger.parent?.instance.measure.mockImplementation((report: (...rect: number[]) => void) =>
    report(0, 0, 40, 30, 20, 100),
  );
  fireEvent.press(trigger);
});
afterEach(() => jest.useRealTimers());

test('the first row pressed is selected once the menu has closed', () => {
  const normal = screen.getByRole('button', { name: 'Normal' });
  const double = screen.getByRole('button', { name: 'Double' });
  act(() => {
    fireEvent.press(double);
    fireEvent.press(normal);
  });
  expect(screen.queryByText('Double')).toBeNull();
  act(() => jest.advanceTimersByTime(200));
  expect(onSelect.mock.calls).toEqual([['2']]);
});

test('a rotation closes the menu and selects nothing', () => {
  const window = Dimensions.get('window');
  act(() => Dimensions.set({ window: { ...window, width: window.height, height: window.width } }));
  act(() => jest.advanceTimersByTime(200));
  expect(screen.queryByText('Double')).toBeNull();
  expect(onSelect).not.toHaveBeenCalled();
});
