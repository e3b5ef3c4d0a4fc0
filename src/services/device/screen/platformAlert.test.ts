/*
 * Runs the browser's alert against faked `alert` and `confirm` dialogs and records which callbacks
 * fire. Fake timers are needed because the dialog only opens in a timeout.
 */
import { platformAlert } from './platformAlert.web';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Gives the browser's dialogs these answers, one after the other, and returns the buttons that count as pressed. */
function pressedButtons(labels: string[], ...answers: boolean[]) {
  window.alert = () => {};
  // Once the answers run out, each further question is declined.
  window.confirm = () => answers.shift() ?? false;
  const pressed: string[] = [];
  const buttons = labels.map((text) => ({
    text,
    style: text === 'Cancel' ? ('cancel' as const) : undefined,
    onPress: () => pressed.push(text),
  }));
  platformAlert('Title', 'Text', buttons, { onDismiss: () => pressed.push('dismissed') });
  // Nothing may be pressed yet, as the caller has to finish before the dialog blocks the page.
  expect(pressed).toEqual([]);
  jest.runAllTimers();
  return pressed;
}

test('in a browser each choice is offered, and cancelling chooses nothing', () => {
  expect(pressedButtons([])).toEqual([]);
  expect(pressedButtons(['Got it'])).toEqual(['Got it']);
  expect(pressedButtons(['Cancel', 'Delete'], true)).toEqual(['Delete']);
  expect(pressedButtons(['Cancel', 'Delete'], false)).toEqual(['Cancel']);
  // Declining "Copy" leads to the question for "Move". "Cancel" is never asked about, and only
  // counts if all others are declined.
  expect(pressedButtons(['Copy', 'Move', 'Cancel'], false, true)).toEqual(['Move']);
  expect(pressedButtons(['Copy', 'Move'], false, false)).toEqual(['dismissed']);
});
