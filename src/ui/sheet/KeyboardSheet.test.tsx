/*
 * Checks when the content of a `KeyboardSheet` is mounted, whether the screen below can be
 * reached, who gets the back button and what the screen reader is told. An array stands in for the
 * device's list of back handlers, and `pressBack` runs through it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { AccessibilityInfo, BackHandler, Platform, Text, TextInput } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { KeyboardSheet } from './KeyboardSheet';

function Screen() {
  const [isOpen, setOpen] = useState(false);
  const [name, setName] = useState('');
  return (
    <>
      <Text onPress={() => setOpen(true)}>New folder</Text>
      <KeyboardSheet visible={isOpen} onRequestClose={() => setOpen(false)}>
        <TextInput placeholder="Name" value={name} onChangeText={setName} />
      </KeyboardSheet>
    </>
  );
}

// The device calls the handlers from the newest to the oldest, until one of them handles the press.
const handlers: Parameters<typeof BackHandler.addEventListener>[1][] = [];
// New handlers go to the front, so `some` asks the newest first and stops at the first that
// returns true. `remove` must take out its own handler, or a closed layer would keep the button.
jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, handler) => {
  handlers.unshift(handler);
  return { remove: () => void handlers.splice(handlers.indexOf(handler), 1) };
});
const pressBack = () =>
  act(() => void handlers.some((handler) => handler({ type: 'hardwareBackPress', timeStamp: 0 })));

test('the layer opens and closes with its owner, makes the screen below inert and handles the back button while it is shown', async () => {
  const leaveScreen = jest.fn(() => true);
  // Added before the layer opens, so this is the older handler and is asked last.
  BackHandler.addEventListener('hardwareBackPress', leaveScreen);
  await renderUi(<Screen />);

  fireEvent.press(screen.getByText('New folder'));
  // `Screen` holds the text, so the new value appears only if the portal passes on its changed
  // children.
  fireEvent.changeText(screen.getByPlaceholderText('Name'), 'Travel');
  expect(screen.getByDisplayValue('Travel')).toBeOnTheScreen();
  // The text is still mounted below the layer. The query finds nothing because it leaves out
  // hidden elements.
  expect(screen.queryByText('New folder', { includeHiddenElements: false })).toBeNull();

  pressBack();
  expect(screen.queryByPlaceholderText('Name')).toBeNull();
  expect(screen.getByText('New folder', { includeHiddenElements: false })).toBeOnTheScreen();
  expect(leaveScreen).not.toHaveBeenCalled();
  // The first press has closed the layer, so this one reaches the screen.
  pressBack();
  expect(leaveScreen).toHaveBeenCalledTimes(1);
});

test.each([
  // On Android, the screen reader can't move to a view that contains others.
  ['android', 'announceForAccessibility', ['New folder']],
  ['ios', 'sendAccessibilityEvent', [expect.anything(), 'focus']],
] as const)('on %s, the screen reader is told once that the layer has opened', async (system, way, told) => {
  jest.replaceProperty(Platform, 'OS', system);
  // React Native's own mock, which has also counted the calls from the test above.
  const tell = jest.mocked(AccessibilityInfo[way]).mockClear();
  await renderUi(
    <KeyboardSheet visible label="New folder">
      <Text>Name</Text>
    </KeyboardSheet>,
  );
  // Comparing the whole list of calls also catches a second announcement.
  expect(tell.mock.calls).toEqual([told]);
});
