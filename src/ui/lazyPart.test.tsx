/*
 * Checks how lazily loaded components behave while their code is loading, missing, broken or
 * outdated. Each test passes its own import function, which resolves to a module or rejects, often
 * depending on an `isOnline` variable that the test switches. The fake clock then moves through
 * the pauses between requests, and test IDs tell which component is drawn. Alerts are caught by
 * registering a host, and the platform modules for reloading and for the network are mocks.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Component, type ComponentType, type PropsWithChildren, useState } from 'react';
import { View } from 'react-native';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { reloadPage } from '@/services/device/navigation/pageHold';
import { hasNewerBuild, onNetworkBack } from '@/services/device/network/hostedCode';
import { isOutdated } from '@/services/lazyModule';
import { noteSignedInUser } from '@/services/session/userChange';
import { reportUnsentWork } from '@/services/unsentWork';
import { lazyPart, lazySheet } from './lazyPart';

jest.mock('@/services/device/navigation/pageHold');
// By default there is no newer build, so a failed import counts as a network problem.
// `onNetworkBack` only records its callback, so nothing reports a connection unless a test calls
// that callback.
jest.mock('@/services/device/network/hostedCode', () => ({
  hasNewerBuild: jest.fn(async () => false),
  onNetworkBack: jest.fn(() => () => {}),
}));

const Chart = ({ title }: { title: string }) => <View testID={title} />;
/**
 * The test ID shows which `visible` value arrived, so a sheet that is mounted but closing differs
 * from one that isn't there.
 */
const Sheet = ({ visible }: { visible: boolean; onClose?: () => void }) => (
  <View testID={visible ? 'open' : 'leaving'} />
);
const Missing = ({ onRetry }: { onRetry: () => void }) => <View testID="missing" onTouchEnd={onRetry} />;
/**
 * Imports that reject with this error are requested again, whereas the plain `Error('typo')` below
 * reaches the error boundary.
 */
const offline = Object.assign(new Error('Loading failed'), { name: 'AsyncRequireError' });

/**
 * Draws the caught error's message as a test ID, so a test can tell which error arrived. The empty
 * message means that nothing has been caught.
 */
class Boundary extends Component<PropsWithChildren> {
  state = { message: '' };
  static getDerivedStateFromError = ({ message }: Error) => ({ message });
  render() {
    return this.state.message ? <View testID={this.state.message} /> : this.props.children;
  }
}

type OpenedProps = { title: string; onClose: () => void };
/**
 * Unmounts the sheet when it closes, instead of passing `visible={false}`. It never passes
 * `visible`, so the sheet relies on the default of true.
 */
function OpenAtFirst({ Sheet: Opened }: { Sheet: ComponentType<OpenedProps> }) {
  const [isOpen, setOpen] = useState(true);
  return isOpen ? <Opened title="tides" onClose={() => setOpen(false)} /> : <View testID="screen" />;
}

/**
 * The async variant also lets promises settle between timers. `wait(0)` is therefore enough for an
 * import that resolves or rejects immediately.
 */
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('missing code is requested until the network works, but only while its component is mounted', async () => {
  let isOnline = false;
  const fetchCode = jest.fn(async () => (isOnline ? { Chart } : Promise.reject(offline)));
  const LazyChart = lazyPart(fetchCode, 'Chart', () => <View testID="placeholder" />);

  render(<LazyChart title="tides" />);
  await wait(1500);
  expect(screen.getByTestId('placeholder')).toBeTruthy();
  screen.unmount();
  await wait(5000);
  // One request came at mounting and one during the 1500 ms. The 5000 ms after unmounting added
  // none.
  expect(fetchCode).toHaveBeenCalledTimes(2);

  render(<LazyChart title="tides" />);
  await wait(500);
  isOnline = true;
  await wait(1000);
  expect(screen.getByTestId('tides')).toBeTruthy();

  // Once the code has been loaded, the first frame shows the component.
  render(<LazyChart title="winds" />);
  // There is no `wait` before this line: the loaded component must be there without a frame of the
  // placeholder.
  expect(screen.getByTestId('winds')).toBeTruthy();
});

test('missing code is requested less and less often, and immediately when the network is back', async () => {
  const fetchCode = jest.fn(() => Promise.reject(offline));
  // The types are given explicitly, because a promise that only rejects doesn't tell what the
  // module contains.
  const LazyChart = lazyPart<{ Chart: typeof Chart }, 'Chart'>(fetchCode, 'Chart');
  render(<LazyChart title="tides" />);
  await wait(10 * 60_000);
  // A fixed pause of one second would make about 600 requests in these ten minutes, so the limit
  // of 20 only holds if the pauses grow.
  expect(fetchCode.mock.calls.length).toBeLessThan(20);
  const before = fetchCode.mock.calls.length;
  // Calls the callback that was registered last, as if the connection had just returned. No time
  // passes, so the extra request can't come from a timer.
  await act(async () => jest.mocked(onNetworkBack).mock.lastCall?.[0]());
  expect(fetchCode).toHaveBeenCalledTimes(before + 1);
});

test('what is shown in place of missing code can request it immediately', async () => {
  let isOnline = false;
  const fetchCode = async () => (isOnline ? { Chart } : Promise.reject(offline));
  const LazyChart = lazyPart(fetchCode, 'Chart', undefined, Missing);
  render(<LazyChart title="tides" />);
  // While the first request is still pending, nothing is drawn: `Missing` is for a failure, not
  // for loading.
  expect(screen.queryByTestId('missing')).toBeNull();
  await wait(0);
  isOnline = true;
  fireEvent(screen.getByTestId('missing'), 'touchEnd');
  await wait(0);
  expect(screen.getByTestId('tides')).toBeTruthy();
});

test('code that throws while it loads is shown as a crash, and isn’t requested again', async () => {
  // React logs an error that a boundary catches. This keeps the expected one out of the test's
  // output.
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const Broken = lazyPart(() => Promise.reject<{ Chart: typeof Chart }>(new Error('typo')), 'Chart');
  render(<Broken title="tides" />, { wrapper: Boundary });
  await wait(0);
  expect(screen.getByTestId('typo')).toBeTruthy();
});

test('a sheet whose code is missing closes with an alert, and opens at a later press', async () => {
  const alerts = jest.fn();
  registerHost(alerts);
  let isOnline = false;
  const LazySheet = lazySheet(async () => (isOnline ? { Sheet } : Promise.reject(offline)), 'Sheet');
  const close = jest.fn();
  // Each round mounts a new instance of the same lazy sheet while its code is still missing, so
  // each adds exactly one close and one alert.
  for (const presses of [1, 2]) {
    render(<LazySheet visible onClose={close} />);
    await wait(0);
    expect([close, alerts].map((told) => told.mock.calls.length)).toEqual([presses, presses]);
    screen.rerender(<LazySheet visible={false} onClose={close} />);
  }
  isOnline = true;
  // Nothing tells that the network is back, so the press itself tries again.
  screen.rerender(<LazySheet visible onClose={close} />);
  await wait(0);
  expect(screen.getByTestId('open')).toBeTruthy();
  // The mounted `MissingSheet` had already reported its failure, so becoming visible again called
  // `onRetry` instead of closing. The count therefore stays at 2.
  expect(alerts).toHaveBeenCalledTimes(2);
});

test('a sheet that is mounted for each opening does the same, and doesn’t open by itself later', async () => {
  const alerts = jest.fn();
  registerHost(alerts);
  let isOnline = false;
  const LazyChart = lazySheet(async () => (isOnline ? { Chart } : Promise.reject(offline)), 'Chart');
  render(<OpenAtFirst Sheet={LazyChart} />);
  await wait(0);
  expect(alerts).toHaveBeenCalledTimes(1);
  isOnline = true;
  // Long enough for another request to succeed. The sheet was unmounted by `onClose`, so the
  // screen must stay as it is.
  await wait(5000);
  expect(screen.getByTestId('screen')).toBeTruthy();
});

test('a sheet is loaded when it first opens, and stays mounted while it closes', async () => {
  const fetchCode = jest.fn(async () => ({ Sheet }));
  const LazySheet = lazySheet(fetchCode, 'Sheet');
  const close = () => {};
  render(<LazySheet visible={false} onClose={close} />);
  await wait(0);
  expect(fetchCode).not.toHaveBeenCalled();

  screen.rerender(<LazySheet visible onClose={close} />);
  await wait(0);
  expect(screen.getByTestId('open')).toBeTruthy();
  screen.rerender(<LazySheet visible={false} onClose={close} />);
  // `OnceVisible` remembers the first opening and keeps rendering the sheet with
  // `visible={false}`, which leaves it time to animate.
  expect(screen.getByTestId('leaving')).toBeTruthy();
});

test('an outdated page offers a reload, and lists what would be lost', async () => {
  const alerts: AlertRequest[] = [];
  registerHost((alert) => alerts.push(alert));
  // Only the next check finds a newer build; later ones get the default false again.
  jest.mocked(hasNewerBuild).mockResolvedValueOnce(true);
  noteSignedInUser('u1');
  // The form belongs to the signed-in user and exists only in memory, so the alert must list it as
  // something a reload may lose.
  reportUnsentWork('test', [{ kind: 'form', owner: 'u1', state: 'inMemory' }]);
  const LazySheet = lazySheet(async (): Promise<{ Sheet: typeof Sheet }> => Promise.reject(offline), 'Sheet');
  render(<LazySheet visible onClose={() => {}} />);
  await wait(0);

  const [alert] = alerts;
  expect([alert?.title, alert?.message]).toEqual([
    'There is a new version',
    'Not saved yet, and may be lost:\n• Something you wrote or chose',
  ]);
  // The alert alone must not reload the page. Only its button does, after the user has seen what
  // may be lost.
  expect(reloadPage).not.toHaveBeenCalled();
  alert?.buttons?.find(({ text }) => text === 'Reload')?.onPress?.();
  expect(reloadPage).toHaveBeenCalledTimes(1);
  // Both values are kept outside the component and would outlast this test, so they are put back.
  reportUnsentWork('test', []);
  isOutdated.set(false);
});
