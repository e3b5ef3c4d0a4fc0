// For walks, which test the whole app as iOS or Android under Jest.

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ExpoRoot, type Href, router } from 'expo-router';
import { Platform, StyleSheet, View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { queryClient } from '@/services/queryClient';
import { wait } from '@/services/timing';
import { signInNewUser } from '@/testing/testUser';
import { focusedInput } from '@/ui/controls/TextInput';
import { findComposer } from './composer';
import { type AppState, device, emitAppState } from './device';
import { until } from './until';

type Name = string | RegExp;
type User = Awaited<ReturnType<typeof signInNewUser>>;

/** Opens the app with its real routes and providers. Expo's `renderRouter` would stop the clock and mock Reanimated. */
export function openApp() {
  queryClient.clear();
  const location = device.launchLink ? undefined : '/';
  render(<ExpoRoot context={require.context('../../src/app', true, /\.tsx?$/)} location={location} />);
}

type Opening = {
  /** A further screen to open after the chat. */
  at?: Href;
  /** Options for `POST /local/users`. By default, the assistant replies without pauses. */
  user?: object;
  /** Creates the user's data before the app starts. */
  prepare?: (user: User) => Promise<unknown>;
};

/** Starts the app for a new user who is signed in already. */
export async function openSignedIn({ at, user: options, prepare }: Opening = {}) {
  const user = await signInNewUser({ pace: 0, ...options });
  await prepare?.(user);
  openApp();
  if (at) {
    await findComposer();
    goTo(at);
  }
  return user;
}

export const goTo = (place: Href) => act(() => router.push(place));

// `see` and `find` return the last match, which is the one on top.

export const see = (text: Name) => until(`the text ${text}`, () => screen.queryAllByText(text).at(-1));

export const find = (role: string, name: Name) =>
  until(`the ${role} ${name}`, () => screen.queryAllByRole(role, { name }).at(-1));

/** Presses a control once it is there and enabled. */
export async function press(name: Name, role = 'button') {
  const enabled = () => screen.queryAllByRole(role, { name, disabled: false }).at(-1);
  const control = await until(`the ${role} ${name}, enabled`, enabled);
  const field = focusedInput();
  if (field) failIfPressClosesKeyboard(control, name);
  touch(control);
  fireEvent.press(control);
  // Waits until the keyboard has closed. On a busy machine, one long wait can end before the app has handled the
  // change, so there are many short ones.
  if (field && !focusedInput()) for (let turn = 0; turn < 10; turn++) await wait(5);
}

/**
 * Fails if the press would only close the keyboard. That happens in a scroll view, unless `keyboardShouldPersistTaps`
 * is set.
 */
function failIfPressClosesKeyboard(control: typeof screen.UNSAFE_root, name: Name) {
  for (let view = control.parent; view; view = view.parent) {
    const { keyboardShouldPersistTaps: setting = 'never' } = view.props;
    if (String(view.type) === 'RCTScrollView' && (setting === 'never' || setting === false))
      throw new Error(`The first press on ${name} only puts the keyboard away`);
  }
}

/** Reports the touch to the control and to each view around it, as phones do. */
function touch(control: typeof screen.UNSAFE_root) {
  for (let view: typeof control | null = control; view; view = view.parent)
    if (typeof view.type === 'string') view.props.onTouchStart?.({ nativeEvent: {} });
}

/**
 * Presses a button at this position on the screen. In an iPhone's sheet, positions count from the sheet's top. Android
 * doesn't report a touch's position on the screen.
 */
export async function tap(name: Name, [screenX, screenY]: [x: number, y: number]) {
  const button = await find('button', name);
  let around = button.parent;
  const isSheet = ({ presentationStyle, stackPresentation }: typeof button.props) =>
    presentationStyle === 'pageSheet' || stackPresentation === 'modal';
  while (around && !isSheet(around.props)) around = around.parent;
  const top = around && Platform.OS === 'ios' ? (initialWindowMetrics?.insets.top ?? 0) : 0;
  const place = { pageX: screenX, pageY: screenY - top, timestamp: Date.now() };
  const onScreen = Platform.OS === 'ios' ? { screenX, screenY } : {};
  const measure = jest.mocked(View.prototype.measure);
  measure.mockImplementation((report) => report(0, 0, 40, 40, screenX - 20, screenY - top - 20));
  fireEvent.press(button, { nativeEvent: { ...place, ...onScreen } });
}

/** Returns the distance between the top of the screen and the menu that has this option. */
export async function menuTop(option: Name) {
  let menu = (await find('button', option)).parent;
  while (menu && !menu.props.accessibilityViewIsModal) menu = menu.parent;
  return StyleSheet.flatten(menu?.props.style).top;
}

export async function fill(label: Name, text: string) {
  const field = () => screen.queryAllByLabelText(label).findLast(({ type }) => String(type) === 'TextInput');
  fireEvent.changeText(await until(`the field ${label}`, field), text);
  // Lets the field that loses the focus report this before the next press.
  await wait(0);
}

/** Reports this size to every view that asks for its own, because Jest computes no layout. */
export function layOut(size = { width: 390, height: 844 }) {
  const views = screen.UNSAFE_root.findAll(({ type, props }) => typeof type === 'string' && props.onLayout);
  const event = { nativeEvent: { layout: { x: 0, y: 0, ...size } }, persist() {} };
  act(() => {
    for (const { props } of views) props.onLayout(event);
  });
}

/**
 * Returns the views that leave room for the status bar. In an iOS sheet, which is below that bar, they would have an
 * empty strip.
 */
export const keptClearOfStatusBar = (view: typeof screen.UNSAFE_root) =>
  view.findAll(
    ({ props }) => StyleSheet.flatten(props.style)?.paddingTop === initialWindowMetrics?.insets.top,
  );

/** Presses Android's back button. The top window handles it, or else the newest listener that returns true. */
export const pressBack = () =>
  act(() => {
    const window = screen.UNSAFE_root.findAll(({ type }) => String(type) === 'Modal').at(-1);
    if (window) window.props.onRequestClose();
    else device.events.listeners('back').findLast((listener) => listener());
  });

/** Shows the on-screen keyboard with this height. 0 hides it. */
export const showKeyboard = (height: number) => act(() => void device.events.emit('keyboard', height));

export const setAppState = (state: AppState) => act(() => emitAppState(state));
