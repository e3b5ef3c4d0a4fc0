/*
 * Plays quick successive presses against rendered controls and compares what their handlers
 * recorded with what should count. Time is a variable: a simulated touch moves it on and carries
 * it as its timestamp, and `Date.now()` returns it too, so delays are exact without waiting. The
 * usual order is `look`, `press`, `rerender` with what the press brought up, then `press` again.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { renderUi } from '@/testing/renderUi';
import { Backdrop } from '../overlay/Backdrop';
import { Button } from './Button';
import { ListRow } from './ListRow';

const pressed: string[] = [];
/**
 * The key defaults to the label, so a new label mounts a new button with its own id and time of
 * appearance. An equal key keeps the button and changes only its name.
 */
const control = (label: string, key = label) => (
  <Button key={key} label={label} onPress={() => pressed.push(label)} />
);

/** Continues through all tests, so no press counts as the second one of an earlier test. */
let clock = 0;
/** `below` is how far an iPhone's sheet begins below the top of the screen. */
type Press = { after?: number; at?: [x: number, y: number]; below?: number; detail?: number };
jest.spyOn(Date, 'now').mockImplementation(() => clock);
/**
 * `below` lowers `pageY` but not `screenY`: 850 with `below: 60` gives a `pageY` of 790 at the
 * same spot on the screen.
 */
const touch = ({ after = 0, at: [pageX, screenY] = [200, 850], below = 0, detail }: Press = {}) => {
  clock += after;
  const place = { pageX, pageY: screenY - below, screenX: pageX, screenY };
  return { nativeEvent: { ...place, detail, timestamp: clock } };
};
/** Renders the element, and gives the user time to see it. */
async function look(element: ReactElement) {
  const drawn = await renderUi(element);
  // Within 500 ms of its appearance, a button would ignore even a first press, if the previous
  // test had pressed the same place.
  clock += 1000;
  return drawn;
}
const press = (name: string, by?: Press) => fireEvent.press(screen.getByRole('button', { name }), touch(by));

beforeEach(() => {
  pressed.length = 0;
  clock += 10_000;
});

// The trembling finger lands about 17 points away, which is under 24, and 600 ms is under the
// limit of 800. At 50 points or after 1000 ms, the press counts.
test.each<[string, Press, string[]]>([
  ['at once', { after: 60 }, []],
  ['by a trembling finger', { after: 600, at: [212, 838] }, []],
  ['in a window that begins elsewhere', { after: 60, below: 60 }, []],
  ['after a look at it', { after: 1000 }, ['Publish']],
  ['at another place', { after: 60, at: [200, 800] }, ['Publish']],
  ['by a key or a screen reader', { after: 60, at: [0, 0] }, ['Publish']],
  ['by a browser’s script', { after: 60, detail: 0 }, ['Publish']],
])('a button that has appeared under the finger, pressed %s', async (_, second, then) => {
  const { rerender } = await look(control('Share'));
  press('Share');
  rerender(control('Publish'));
  press('Publish', second);
  expect(pressed).toEqual(['Share', ...then]);
});

test('a button that appears late ignores a press that comes just after that', async () => {
  const { rerender } = await look(control('Share'));
  press('Share');
  clock += 3000;
  rerender(control('Publish'));
  press('Publish', { after: 100 });
  press('Publish', { after: 500 });
  expect(pressed).toEqual(['Share', 'Publish']);
});

test('a control responds to quick presses until it does something else', async () => {
  const { rerender } = await look(control('Next', 'step'));
  for (const after of [0, 60, 60]) press('Next', { after });
  rerender(control('Publish', 'step'));
  // Ignored presses don't extend the time.
  for (const after of [60, 300, 300]) press('Publish', { after });
  expect(pressed).toEqual(['Next', 'Next', 'Next']);
  // Measured from the last "Next", the ignored presses came at 60, 360 and 660 ms. This one comes
  // at 960, past the limit of 800.
  press('Publish', { after: 300 });
  expect(pressed).toEqual(['Next', 'Next', 'Next', 'Publish']);
});

test.each([
  ['name', (name: string) => name],
  ['position', (_: string, index: number) => index],
])('in a list by %s, a double press removes one item, and the next one soon responds', async (_, keyOf) => {
  const files = (...names: string[]) => (
    <View>
      {names.map((name, index) => (
        <Button
          key={keyOf(name, index)}
          removesItem
          label={`Remove ${name}`}
          onPress={() => pressed.push(name)}
        />
      ))}
    </View>
  );
  const { rerender } = await look(files('a', 'b'));
  for (const button of screen.getAllByRole('button').slice(0, 1)) fireEvent.press(button, touch());
  rerender(files('b'));
  // Keyed by position, this is the button that was just pressed; keyed by name, it is another one
  // that was there before. Both get the limit of 350 ms: 200 is too soon, 500 in all is enough.
  press('Remove b', { after: 200 });
  press('Remove b', { after: 300 });
  expect(pressed).toEqual(['a', 'b']);
});

test('a new button of the same name ignores a second press as well', async () => {
  const { rerender } = await look(control('Create link', 'first'));
  press('Create link');
  // This button appears only after the press, so it isn't taken for the next list item: 600 ms is
  // held against 800, not 350.
  rerender(control('Create link', 'second'));
  press('Create link', { after: 600 });
  expect(pressed).toEqual(['Create link']);
});

test('the press after a long press always counts', async () => {
  const row = (
    <Button label="Row" onPress={() => pressed.push('Row')} onLongPress={() => pressed.push('Menu')} />
  );
  const { rerender } = await look(row);
  press('Row');
  fireEvent(screen.getByRole('button'), 'longPress', touch());
  rerender(control('Archive'));
  press('Archive', { after: 100 });
  expect(pressed).toEqual(['Row', 'Menu', 'Archive']);
});

test('the second press of a double press neither closes what the first has opened, nor presses what was below', async () => {
  const backdrop = <Backdrop pointerOnly label="Around" onPress={() => pressed.push('Around')} />;
  const pressAround = (by: Press) =>
    fireEvent(
      screen.getByLabelText('Around', { includeHiddenElements: true }),
      'responderRelease',
      touch(by),
    );
  const { rerender } = await look(control('Menu'));
  press('Menu');
  rerender(<View>{backdrop}</View>);
  pressAround({ after: 200 });
  pressAround({ after: 2000 });
  // The backdrop's counted press is now the last one, so "Delete", new at the same place, ignores
  // a press 200 ms later.
  rerender(control('Delete'));
  press('Delete', { after: 200 });
  expect(pressed).toEqual(['Menu', 'Around']);
});

test('a button that switches back, such as “Mute”, soon does so, but not at a double press', async () => {
  const button = (label: string) => <Button switchesBack label={label} onPress={() => pressed.push(label)} />;
  const { rerender } = await look(button('Unmute'));
  press('Unmute');
  rerender(button('Mute'));
  press('Mute', { after: 200 });
  // At 450 ms after "Unmute", this is under 800, and counts only because `switchesBack` shortens
  // the limit to 350.
  press('Mute', { after: 250 });
  expect(pressed).toEqual(['Unmute', 'Mute']);
});

test('a switch whose label names its state can be switched back at once', async () => {
  const row = (isOn: boolean) => (
    <ListRow
      label={isOn ? 'Yes' : 'No'}
      accessibilityLabel={`Formal, ${isOn ? 'Yes' : 'No'}`}
      toggle={{ value: isOn, onValueChange: (value) => pressed.push(`${value}`) }}
    />
  );
  const { rerender } = await look(row(false));
  fireEvent.press(screen.getByRole('switch'), touch());
  rerender(row(true));
  // 300 ms is under even the shorter limit, so elapsed time alone can't make this press count.
  fireEvent.press(screen.getByRole('switch'), touch({ after: 300 }));
  expect(pressed).toEqual(['true', 'false']);
});
