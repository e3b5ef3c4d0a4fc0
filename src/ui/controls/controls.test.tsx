/*
 * Checks typography by calling `typeset` directly, and the controls by rendering them with
 * `renderUi`. The rendered tests look at the props that reach the native elements, or at the calls
 * that a mock receives, and several rerender the same tree to see what a change of props does.
 */
import { act, fireEvent, screen, userEvent } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { renderUi } from '@/testing/renderUi';
import { getThemeColors } from '@/theme/colors';
import { fontFamilies } from '@/theme/typefaces';
import { Notice } from '../Notice';
import { IsScreenOnTop } from '../overlay/layers';
import { Avatar } from './Avatar';
import { Button } from './Button';
import { ListRow } from './ListRow';
import { SearchField } from './SearchField';
import { SegmentedControl } from './SegmentedControl';
import { Text } from './Text';
import { typeset } from './typography';

const colors = getThemeColors('ember', 'light');
/**
 * A scale of 2 makes scaled sizes easy to tell from fixed ones: 10 becomes 20 if scaled.
 */
const look = { colors, fontFamily: fontFamilies.classic, fontScale: 2 };
/**
 * The result when nothing is given: the default size of 15, doubled. Each case below lists only
 * its differences from this.
 */
const plain = { fontSize: 30, fontFamily: 'Inter-Regular', color: colors.foreground };

// Each row holds a name, the typography inputs, a style and the expected differences. Inputs win
// over the style, as `primary` does over red. A weight turns into a font file's name, so no
// `fontWeight` may remain, and a foreign font family loses its weight altogether.
test.each<[string, Parameters<typeof typeset>[1], Parameters<typeof typeset>[2], object]>([
  ['nothing', {}, {}, {}],
  [
    'its inputs',
    { size: 10, lineHeight: 14, weight: 'bold', color: 'primary' },
    { color: 'red' },
    { fontSize: 20, lineHeight: 28, fontFamily: 'Inter-Bold', color: colors.primary },
  ],
  [
    'a style',
    {},
    { fontSize: 10, lineHeight: 14, fontWeight: '600', color: 'red' },
    { fontSize: 20, lineHeight: 28, fontFamily: 'Inter-SemiBold', color: 'red' },
  ],
  ['a font of its own', {}, { fontFamily: 'Other', fontWeight: 'bold' }, { fontFamily: 'Other' }],
  ['a fixed size', { size: 10, lineHeight: 14, scaled: false }, {}, { fontSize: 10, lineHeight: 14 }],
])('a text that is given %s is set in the font and size of the user', (_, given, style, expected) => {
  expect(typeset(look, given, style)).toEqual({ ...plain, ...expected });
});

test('a text inside another one sets only what it is given', async () => {
  await renderUi(
    <Text size={20}>
      High <Text weight="bold">tide</Text>
    </Text>,
  );
  // Without a size or colour of its own, the inner text inherits those of the outer one. Repeating
  // the defaults here would shrink it from 20 to 15.
  expect(screen.getByText('tide').props.style).toEqual({ fontFamily: 'DMSans-Bold' });
});

test('a small heading is one level below the title of its screen', async () => {
  await renderUi(
    <>
      <Text role="heading" size={30}>
        Harbour
      </Text>
      <Text role="heading">Boats</Text>
    </>,
  );
  // A size of 30 is above the limit of 17 and gets no level. The second heading has no size,
  // counts as 15 and gets level 2.
  expect(screen.getAllByRole('heading').map(({ props }) => props['aria-level'])).toEqual([undefined, 2]);
});

test('a long text that shows only one line is cut before its layout', async () => {
  // 17 characters × 25,000 make 425,000, while one line allows about 1000.
  const book = 'Tides and lamps. '.repeat(25_000);
  await renderUi(
    <Text testID="title" numberOfLines={1}>
      {book}
    </Text>,
  );
  expect(screen.getByTestId('title').props.children.length).toBeLessThan(2000);
});

test('on phones, screen readers say an alert when the user sees it, and again when it changes', async () => {
  const say = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions);
  // The assertions below count calls from the start, so earlier ones must not remain.
  say.mockClear();
  const texts = (isOnScreen: boolean, count: number) => (
    <IsScreenOnTop value={isOnScreen}>
      <Text role="alert">
        No <Text>connection</Text>, {count}
      </Text>
      <Text aria-live="polite">{count}</Text>
      <Notice role="status">
        <Text>Saved</Text>
        <Text>{count} files</Text>
      </Notice>
    </IsScreenOnTop>
  );
  const { rerender } = await renderUi(texts(false, 1));
  // Nothing is said while the screen is covered, not even the alert.
  expect(say).not.toHaveBeenCalled();
  rerender(texts(true, 1));
  rerender(texts(false, 1));
  rerender(texts(true, 1));
  // Coming back to the top with the same text adds no second announcement. The `aria-live` text is
  // missing because it has only appeared, not changed, and the notice joins its two texts into one
  // message.
  expect(say.mock.calls.map(([text]) => text)).toEqual(['No connection, 1', 'Saved 1 files']);
  rerender(texts(true, 2));
  // The first two calls are the ones checked above. Now the count has changed, so the `aria-live`
  // text speaks as well.
  expect(say.mock.calls.slice(2).map(([text]) => text)).toEqual(['No connection, 2', '2', 'Saved 2 files']);
});

test('a small control has a touch area of 44 points, and a busy one ignores presses', async () => {
  const onPress = jest.fn();
  const { rerender } = await renderUi(<Button label="Save" onPress={onPress} />);
  const button = screen.getByRole('button', { name: 'Save' });
  // Tests have no real layout, so the size is sent by hand. The height lacks 44 - 30 = 14 points,
  // 7 on each side, and a width of 80 needs none.
  fireEvent(button, 'layout', { nativeEvent: { layout: { width: 80, height: 30 } } });
  expect(button).toHaveProp('hitSlop', { left: 0, right: 0, top: 7, bottom: 7 });

  fireEvent.press(button);
  rerender(<Button label="Save" busy onPress={onPress} />);
  expect(button).toBeBusy();
  expect(button).toBeDisabled();
  await userEvent.press(button);
  // The one call comes from the press before the button became busy.
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a row with a toggle is one switch, and only a new segment is a change', async () => {
  const onChange = jest.fn();
  const options = ['Ebb', 'Flood'].map((label) => ({ label, value: label }));
  await renderUi(
    <>
      <ListRow label="Alerts" toggle={{ value: true, onValueChange: onChange }} />
      <SegmentedControl label="Tide" options={options} value="Ebb" onChange={onChange} />
    </>,
  );
  fireEvent.press(screen.getByRole('switch', { name: 'Alerts', checked: true }));
  fireEvent.press(screen.getByRole('radio', { name: 'Ebb', checked: true }));
  fireEvent.press(screen.getByRole('radio', { name: 'Flood', checked: false }));
  // Both controls share the mock, which also proves the order. The toggle reports the opposite of
  // true, the press on the selected Ebb adds nothing, and Flood reports its value.
  expect(onChange.mock.calls).toEqual([[false], ['Flood']]);
});

test('an avatar whose picture fails shows a letter, until it has another picture', async () => {
  // The space and the small letter show that the name is trimmed and capitalised before its first
  // letter is used.
  const { rerender } = await renderUi(<Avatar uri="https://a.test/1" name=" ada" />);
  const letter = () => screen.queryByText('A', { includeHiddenElements: true });
  expect(letter()).toBeNull();
  // No picture loads here, so the failure is triggered by hand, within `act` because it changes
  // state.
  act(() => screen.UNSAFE_getByType(RemoteImage).props.onError());
  expect(letter()).not.toBeNull();
  rerender(<Avatar uri="https://a.test/2" name=" ada" />);
  expect(letter()).toBeNull();
});

test('a search field keeps its text colour, whatever style it is given', async () => {
  await renderUi(
    <SearchField value="" onChangeText={() => {}} placeholder="Search" style={{ color: 'red' }} />,
  );
  expect(screen.getByLabelText('Search')).toHaveStyle({ color: colors.foreground });
});
