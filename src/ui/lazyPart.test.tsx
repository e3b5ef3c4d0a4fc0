import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Component, type ComponentType, type PropsWithChildren, useState } from 'react';
import { View } from 'react-native';
import { registerHost } from '@/services/alerts';
import { lazyPart, lazySheet } from './lazyPart';

const Chart = ({ title }: { title: string }) => <View testID={title} />;
const Sheet = ({ visible }: { visible: boolean; onClose?: () => void }) => (
  <View testID={visible ? 'open' : 'leaving'} />
);
const Missing = ({ onRetry }: { onRetry: () => void }) => <View testID="missing" onTouchEnd={onRetry} />;
const offline = Object.assign(new Error('Loading failed'), { name: 'AsyncRequireError' });

class Boundary extends Component<PropsWithChildren> {
  state = { message: '' };
  static getDerivedStateFromError = ({ message }: Error) => ({ message });
  render() {
    return this.state.message ? <View testID={this.state.message} /> : this.props.children;
  }
}

type OpenedProps = { title: string; onClose: () => void };
function OpenAtFirst({ Sheet: Opened }: { Sheet: ComponentType<OpenedProps> }) {
  const [isOpen, setOpen] = useState(true);
  return isOpen ? <Opened title="tides" onClose={() => setOpen(false)} /> : <View testID="screen" />;
}

const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a part is asked for while it is wanted, until the network lets it through', async () => {
  let isOnline = false;
  const fetchCode = jest.fn(async () => (isOnline ? { Chart } : Promise.reject(offline)));
  const LazyChart = lazyPart(fetchCode, 'Chart', () => <View testID="placeholder" />);

  render(<LazyChart title="tides" />);
  await wait(1500);
  expect(screen.getByTestId('placeholder')).toBeTruthy();
  screen.unmount();
  await wait(5000);
  expect(fetchCode).toHaveBeenCalledTimes(2);

  render(<LazyChart title="tides" />);
  await wait(500);
  isOnline = true;
  await wait(1000);
  expect(screen.getByTestId('tides')).toBeTruthy();

  // Once there, it is drawn in the first frame.
  render(<LazyChart title="winds" />);
  expect(screen.getByTestId('winds')).toBeTruthy();
});

test('what stands in for a missing part can have it asked for at once', async () => {
  let isOnline = false;
  const fetchCode = async () => (isOnline ? { Chart } : Promise.reject(offline));
  const LazyChart = lazyPart(fetchCode, 'Chart', undefined, Missing);
  render(<LazyChart title="tides" />);
  expect(screen.queryByTestId('missing')).toBeNull();
  await wait(0);
  isOnline = true;
  fireEvent(screen.getByTestId('missing'), 'touchEnd');
  await wait(0);
  expect(screen.getByTestId('tides')).toBeTruthy();
});

test('code that fails by itself is shown as a crash, not awaited for ever', async () => {
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const Broken = lazyPart(() => Promise.reject<{ Chart: typeof Chart }>(new Error('typo')), 'Chart');
  render(<Broken title="tides" />, { wrapper: Boundary });
  await wait(0);
  expect(screen.getByTestId('typo')).toBeTruthy();
});

test('a sheet that doesn’t arrive closes with a word, and opens at a later press', async () => {
  const alerts = jest.fn();
  registerHost(alerts);
  let isOnline = false;
  const LazySheet = lazySheet(async () => (isOnline ? { Sheet } : Promise.reject(offline)), 'Sheet');
  const close = jest.fn();
  for (const presses of [1, 2]) {
    render(<LazySheet visible onClose={close} />);
    await wait(0);
    expect([close, alerts].map((told) => told.mock.calls.length)).toEqual([presses, presses]);
    screen.rerender(<LazySheet visible={false} onClose={close} />);
  }
  isOnline = true;
  await wait(1000);
  screen.rerender(<LazySheet visible onClose={close} />);
  expect(screen.getByTestId('open')).toBeTruthy();
});

test('a sheet that is drawn for each opening says so too, and doesn’t spring open later', async () => {
  const alerts = jest.fn();
  registerHost(alerts);
  let isOnline = false;
  const LazyChart = lazySheet(async () => (isOnline ? { Chart } : Promise.reject(offline)), 'Chart');
  render(<OpenAtFirst Sheet={LazyChart} />);
  await wait(0);
  expect(alerts).toHaveBeenCalledTimes(1);
  isOnline = true;
  await wait(5000);
  expect(screen.getByTestId('screen')).toBeTruthy();
});

test('a sheet is loaded when it first opens, and stays while it leaves', async () => {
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
  expect(screen.getByTestId('leaving')).toBeTruthy();
});
