/*
 * Checks when modals may open: those that open by themselves wait for other modals, for their
 * screen and for the user's typing, and on iOS ordinary ones take turns. Most tests render a scene
 * again with other values and look at which texts are shown after each step. The tests that depend
 * on time use fake timers, and switch back to real ones at the end.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { delayModalsDuring } from '@/services/device/screen/systemWindows';
import { renderUi } from '@/testing/renderUi';
import { TextInput } from '../controls/TextInput';
import { AppWindow, useWaitForOtherModals } from './AppWindow';
import { IsScreenOnTop } from './layers';

const ignore = () => {};
const shown = (name: string) => screen.queryByText(name) !== null;

/** Opens without a press, like a document that has just been written. */
function Arriving({ isWanted }: { isWanted: boolean }) {
  // The text stands for the modal's content, so it is shown exactly while the hook gives the turn.
  return useWaitForOtherModals(isWanted, { isUnexpected: true }) && <Text>document</Text>;
}

test('a modal that opens by itself waits for the open one, and stays open when others follow', async () => {
  const scene = (hasSheet: boolean, isWanted: boolean) => (
    <>
      <Arriving isWanted={isWanted} />
      <AppWindow visible={hasSheet} onRequestClose={ignore} />
    </>
  );
  const { rerender } = await renderUi(scene(true, false));
  // The document is wanted in all three steps, and only the sheet changes. The last step opens the
  // sheet again, which must not take back a turn that was already given.
  const states = [true, false, true].map((hasSheet) => {
    rerender(scene(hasSheet, true));
    return shown('document');
  });
  expect(states).toEqual([false, true, true]);
});

test('a modal that opens by itself waits until its screen is on top', async () => {
  const scene = (isOnTop: boolean) => (
    <IsScreenOnTop value={isOnTop}>
      <Arriving isWanted />
    </IsScreenOnTop>
  );
  const { rerender } = await renderUi(scene(false));
  expect(shown('document')).toBe(false);
  rerender(scene(true));
  expect(shown('document')).toBe(true);
});

test('a modal that opens by itself waits while the user is writing', async () => {
  jest.useFakeTimers();
  const scene = (text: string, isWanted: boolean) => (
    <>
      <TextInput placeholder="Message" value={text} />
      <Arriving isWanted={isWanted} />
    </>
  );
  const { rerender } = await renderUi(scene('', false));
  // The field has lost the focus but still gets text below, which must count as writing too.
  const field = screen.getByPlaceholderText('Message');
  // The press on "Send" has taken the focus for a moment.
  fireEvent(field, 'blur');
  fireEvent.changeText(field, 'And then');
  rerender(scene('And then', true));
  // Even a second without a key press doesn't open the document while the field has text in it.
  act(() => jest.advanceTimersByTime(1000));
  expect(shown('document')).toBe(false);
  // The text has been sent, and the next one begins.
  rerender(scene('', true));
  // A short pause after sending: the next text begins before the document may open.
  act(() => jest.advanceTimersByTime(300));
  fireEvent.changeText(field, 'O');
  rerender(scene('O', true));
  act(() => jest.advanceTimersByTime(1000));
  expect(shown('document')).toBe(false);
  rerender(scene('', true));
  // This time no new text follows, so the wait ends and the document opens.
  act(() => jest.advanceTimersByTime(1000));
  expect(shown('document')).toBe(true);
  jest.useRealTimers();
});

// Each modal has another one inside it that is visible from the start. The inner one belongs to
// the queue of its surrounding modal, so it doesn't wait for the outer queue.
test('on iOS, modals open one after the other, but one inside another opens immediately', async () => {
  const scene = (wanted: string[]) => (
    <View>
      {['first', 'second', 'third'].map((name) => (
        <AppWindow key={name} visible={wanted.includes(name)} onRequestClose={ignore}>
          <Text>{name}</Text>
          <AppWindow visible onRequestClose={ignore}>
            <Text>over {name}</Text>
          </AppWindow>
        </AppWindow>
      ))}
    </View>
  );
  const { rerender } = await renderUi(scene(['second']));
  // In the first step, "second" is already open and stays first in the queue, with "first" and
  // "third" behind it. When it is no longer wanted, "first" moves up, and then "third".
  const seen = [['first', 'second', 'third'], ['first', 'third'], ['third'], []].map((wanted) => {
    rerender(scene(wanted));
    // A name counts only if its inner modal is shown as well.
    return ['first', 'second', 'third'].filter((name) => shown(name) && shown(`over ${name}`));
  });
  expect(seen).toEqual([['second'], ['first'], ['third'], []]);
});

test('a modal waits until the window of the system has closed, and closes with its screen', async () => {
  jest.useFakeTimers();
  const scene = (isOnTop: boolean) => (
    <IsScreenOnTop value={isOnTop}>
      <AppWindow visible onRequestClose={ignore}>
        <Text>sheet</Text>
      </AppWindow>
    </IsScreenOnTop>
  );
  let closePicker = ignore;
  // The promise runs its function immediately, so `closePicker` is the real resolver before the
  // scene is rendered.
  delayModalsDuring(new Promise<void>((resolve) => (closePicker = resolve)));
  const { rerender } = await renderUi(scene(true));
  expect(shown('sheet')).toBe(false);
  await act(async () => closePicker());
  act(() => jest.advanceTimersByTime(1000));
  expect(shown('sheet')).toBe(true);

  // `visible` is still true here: leaving the top is enough to close the modal.
  rerender(scene(false));
  expect(shown('sheet')).toBe(false);
  jest.useRealTimers();
});

/**
 * `trouble` is an object that the test changes in place, so the page can recover without new
 * props.
 */
function Page({ trouble }: { trouble: { isThere: boolean } }) {
  if (trouble.isThere) throw new Error('Planted');
  return <Text>page</Text>;
}

test('a modal that can’t be rendered affects nothing else, and can be tried again or closed', async () => {
  // React logs errors that a boundary catches, which would fill the test's output.
  jest.spyOn(console, 'error').mockImplementation(ignore);
  const trouble = { isThere: true };
  const leave = jest.fn();
  await renderUi(
    <>
      <Text>screen</Text>
      <AppWindow visible onRequestClose={leave}>
        <Page trouble={trouble} />
      </AppWindow>
    </>,
  );
  expect(shown('screen')).toBe(true);
  // The mock only records the call and `visible` stays true, so the error and its other button are
  // still there for the next step.
  fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  expect(leave).toHaveBeenCalledTimes(1);

  trouble.isThere = false;
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(shown('page')).toBe(true);
});
