/*
 * Checks how far above its parent's bottom edge `KeyboardAwareView` ends while a keyboard of 300
 * is open and a call bar of 80 is showing.
 */
import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { KeyboardAwareView } from './KeyboardAwareView';
import { callBarHeight, IsAboveCallBar } from './overlay/layers';

jest.mock('@/services/device/input/keyboardInset', () => ({
  useKeyboardInset: () => jest.requireActual('react-native-reanimated').makeMutable(300),
}));

// A screen already ends 80 above the window's bottom, so only 300 - 80 = 220 is left to clear. A
// window needs the full 300.
test.each([
  ['a screen, which ends at the bar of a running call', true, 220],
  ['a window, which covers that bar', false, 300],
])('the content ends at the keyboard in %s', async (_, endsAtBar, bottom) => {
  callBarHeight.set(80);
  await renderUi(
    <IsAboveCallBar value={endsAtBar}>
      <KeyboardAwareView>
        <Text>Field</Text>
      </KeyboardAwareView>
    </IsAboveCallBar>,
  );
  const [stage] = screen.UNSAFE_root.findAll(({ props }) => props.jestAnimatedStyle);
  expect(stage?.props.jestAnimatedStyle.value).toEqual({ bottom });
});
