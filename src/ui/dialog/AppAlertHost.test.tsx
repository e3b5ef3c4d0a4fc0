/*
 * Renders the alert host alone and drives it from outside, through `showAlert`, the user and
 * typing stores, and abort signals. The tests cover the order of the queue, single answers, the
 * delay of unexpected alerts, and the ways an alert can close without a button. Timers are fake,
 * so delays pass only when a test advances them. The stores outlive a test, so one that changes
 * them has to put them back.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState, DeviceEventEmitter } from 'react-native';
import { showAlert } from '@/services/alerts';
import { noteSignedInUser } from '@/services/session/userChange';
import { renderUi } from '@/testing/renderUi';
import { fieldBeingEdited } from '../controls/typing';
import { AppAlertHost } from './AppAlertHost';
import { askToDiscard } from './askToDiscard';

// The timers are replaced before rendering, so that none started by the host is a real one.
beforeEach(async () => {
  jest.useFakeTimers();
  await renderUi(<AppAlertHost />);
});
afterEach(() => jest.useRealTimers());

/**
 * `act` renders the alert before the next line of the test looks for it.
 */
const show = (...alert: Parameters<typeof showAlert>) => act(() => showAlert(...alert));
/**
 * `getByRole` throws unless exactly one button has this name, so each press also proves that a
 * second "OK" isn't on the screen.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('alerts show one after another, in the order of the calls', () => {
  // Queued while "Third" is already waiting, so "Fourth" must come last.
  const onPress = jest.fn(() => showAlert('Fourth'));
  show('First', 'with a message');
  show('Second', undefined, [{ text: 'Go on', onPress }]);
  show('Third', undefined, []);

  expect(screen.getByText('with a message')).toBeOnTheScreen();
  for (const [title, button] of [
    ['First', 'OK'],
    ['Second', 'Go on'],
    ['Third', 'OK'],
    ['Fourth', 'OK'],
  ] as const) {
    expect(screen.getByText(title)).toBeOnTheScreen();
    press(button);
  }
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(screen.queryByRole('button')).toBeNull();
});

test('two taps before the next render count as one answer', () => {
  const onPress = jest.fn();
  show('Delete it?', undefined, [{ text: 'Delete', onPress }]);
  show('Next', undefined, [{ text: 'Fine' }]);
  const button = screen.getByRole('button', { name: 'Delete' });
  // The outer `act` holds back the render, so both presses reach the same button of the same
  // alert.
  act(() => {
    fireEvent.press(button);
    fireEvent.press(button);
  });
  expect(onPress).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Next')).toBeOnTheScreen();
});

test('a press outside the card only dismisses the alert, and screen readers find no button there', () => {
  const [onPress, onDismiss] = [jest.fn(), jest.fn()];
  show('Leave', undefined, [{ text: 'Leave', onPress }], { onDismiss });
  expect(screen.getAllByRole('button', { name: 'Leave' })).toHaveLength(1);
  // The backdrop has the alert's title as its label and is rendered after the card, so it is the
  // last match. It is hidden from screen readers, hence the option.
  const backdrop = screen.getAllByLabelText('Leave', { includeHiddenElements: true }).at(-1);
  if (backdrop) fireEvent(backdrop, 'responderRelease');
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.queryByText('Leave')).toBeNull();
});

test('an alert that the user hasn’t caused accepts an answer one second after the last press', () => {
  const onPress = jest.fn();
  show('Allow it?', undefined, [{ text: 'No' }, { text: 'Allow', onPress }], { isUnexpected: true });
  const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  // The first press comes at 900 ms, too early, and the touch restarts the delay there. At 1800 ms
  // only 900 have passed since, so the second press fails too. At 1900 ms the full second is over.
  pass(900);
  press('Allow');
  fireEvent(screen.getByText('Allow it?'), 'startShouldSetResponderCapture');
  pass(900);
  press('Allow');
  expect(onPress).not.toHaveBeenCalled();
  pass(100);
  press('Allow');
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('an alert that the user hasn’t caused waits until they stop writing, and then stays', () => {
  const write = (field: string | null) => act(() => fieldBeingEdited.set(field));
  write('composer');
  show('Error', 'No reply', undefined, { isUnexpected: true });
  expect(screen.queryByText('Error')).toBeNull();
  // This alert isn't unexpected, so it overtakes "Error", which is still waiting after the answer.
  show('Delete it?');
  press('OK');
  expect(screen.queryByRole('button')).toBeNull();
  // Sets the app's state before the event, then runs the pending timers, so that a delayed
  // reaction has happened before the next check.
  const hideKeyboard = (state: typeof AppState.currentState) => {
    AppState.currentState = state;
    DeviceEventEmitter.emit('keyboardDidHide');
    act(() => jest.runOnlyPendingTimers());
  };
  // A user who leaves the app in the middle of a sentence will return to it.
  hideKeyboard('background');
  expect(screen.queryByText('Error')).toBeNull();
  // Android's back button leaves the focus in the field.
  hideKeyboard('active');
  expect(screen.getByText('Error')).toBeOnTheScreen();
  write('composer');
  expect(screen.getByText('Error')).toBeOnTheScreen();
  // The store is shared by the tests, and a field left in it would hold back unexpected alerts in
  // later ones.
  write(null);
});

test('when the user changes, a question closes and a notice stays', () => {
  const onDismiss = jest.fn();
  // Signs someone in first, so that the later `null` is a change of user.
  act(() => noteSignedInUser('ines'));
  // Two buttons make this a question. The next alert has no buttons of its own, so it counts as a
  // notice.
  show('Delete "Salaries"?', undefined, [{ text: 'Cancel' }, { text: 'Delete' }], { onDismiss });
  show('SSO required');
  act(() => noteSignedInUser(null));
  expect(screen.getByText('SSO required')).toBeOnTheScreen();
  expect(screen.queryByText('Delete "Salaries"?')).toBeNull();
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('an alert that no longer applies closes by itself, even if it is still waiting', () => {
  const [first, second] = [new AbortController(), new AbortController()];
  show('Not saved yet', undefined, undefined, { until: first.signal });
  show('Nor is this', undefined, undefined, { until: second.signal });
  show('SSO required');
  // Aborts the waiting alert while the first one is shown. Had it stayed in the queue, it would
  // appear in place of "SSO required" below.
  act(() => second.abort());
  expect(screen.getByText('Not saved yet')).toBeOnTheScreen();
  act(() => first.abort());
  expect(screen.getByText('SSO required')).toBeOnTheScreen();
});

test('pressing back while a form asks a question replaces the question', () => {
  const [toChat, back] = [jest.fn(), jest.fn()];
  act(() => askToDiscard(toChat));
  act(() => askToDiscard(back));
  press('Discard');
  // No button is left after one answer, so the first question was replaced and not just covered.
  expect(screen.queryByRole('button')).toBeNull();
  expect(back).toHaveBeenCalledTimes(1);
  expect(toChat).not.toHaveBeenCalled();
});
