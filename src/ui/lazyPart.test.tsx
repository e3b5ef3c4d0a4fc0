import { act, render, screen } from '@testing-library/react-native';
import { Component, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { lazyPart, lazySheet } from './lazyPart';

const Chart = ({ title }: { title: string }) => <View testID={title} />;
const Sheet = ({ visible }: { visible: boolean }) => <View testID={visible ? 'open' : 'leaving'} />;
const offline = Object.assign(new Error('Loading failed'), { name: 'AsyncRequireError' });

class Boundary extends Component<PropsWithChildren> {
  state = { message: '' };
  static getDerivedStateFromError = ({ message }: Error) => ({ message });
  render() {
    return this.state.message ? <View testID={this.state.message} /> : this.props.children;
  }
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

test('code that fails by itself is shown as a crash, not awaited for ever', async () => {
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const Broken = lazyPart(() => Promise.reject<{ Chart: typeof Chart }>(new Error('typo')), 'Chart');
  render(<Broken title="tides" />, { wrapper: Boundary });
  await wait(0);
  expect(screen.getByTestId('typo')).toBeTruthy();
});

test('a sheet is loaded when it first opens, and stays while it leaves', async () => {
  const fetchCode = jest.fn(async () => ({ Sheet }));
  const LazySheet = lazySheet(fetchCode, 'Sheet');
  render(<LazySheet visible={false} />);
  await wait(0);
  expect(fetchCode).not.toHaveBeenCalled();

  screen.rerender(<LazySheet visible />);
  await wait(0);
  expect(screen.getByTestId('open')).toBeTruthy();
  screen.rerender(<LazySheet visible={false} />);
  expect(screen.getByTestId('leaving')).toBeTruthy();
});
