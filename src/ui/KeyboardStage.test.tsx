/*
 * Checks the bottom offset of `KeyboardStage` for a keyboard inset of 300 and a bar of 80, with
 * `EndsAtBar` set to true and then to false.
 */
import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { KeyboardStage } from './KeyboardStage';
import { barBelowScreens, EndsAtBar } from './overlay/layers';

jest.mock('@/services/device/input/keyboardInset', () => ({
  useKeyboardInset: () => jest.requireActual('react-native-reanimated').makeMutable(300),
}));

// With `EndsAtBar`, the parent stops 80 short of the bottom, so the offset is 300 - 80 = 220.
// Otherwise it is all 300.
test.each([
  ['a screen, which ends at the bar of a running call', true, 220],
  ['a window, which covers that bar', false, 300],
])('the content ends at the keyboard in %s', async (_, endsAtBar, bottom) => {
  barBelowScreens.set(80);
  await renderUi(
    <EndsAtBar value={endsAtBar}>
      <KeyboardStage>
        <Text>Field</Text>
      </KeyboardStage>
    </EndsAtBar>,
  );
  const [stage] = screen.UNSAFE_root.findAll(({ props }) => props.jestAnimatedStyle);
  expect(stage?.props.jestAnimatedStyle.value).toEqual({ bottom });
});
