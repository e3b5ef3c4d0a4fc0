/*
 * Tests the splash delay and the native splash screen on fake timers, which also drive
 * `performance.now()`. The cases cover the minimum time, an app that stops being ready, and
 * reduced motion.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { AnimatedSplashScreen } from './AnimatedSplashScreen';
import { remainingSplashDelay } from './splashTiming';

jest.mock('@/ui/motion/useReduceMotion');

const TAGLINE = 'All your AI work in one place';
const onReady = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  onReady.mockClear();
  // Set before each test, because the last one switches reduced motion on.
  jest.mocked(useReduceMotion).mockReturnValue(false);
});

const splash = (isReady: boolean) => (
  <AnimatedSplashScreen isReady={isReady} onReady={onReady}>
    <Text>the app</Text>
  </AnimatedSplashScreen>
);
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

// In the last row the clock reads earlier than the start, and the delay is capped at 250 instead
// of growing to 350.
test.each([
  [1000, 1100, 150],
  [1000, 1400, 0],
  [1000, 900, 250],
])('a splash screen from %i, with the app ready at %i, stays for %i ms more', (start, now, remaining) =>
  expect(remainingSplashDelay(start, now)).toBe(remaining),
);

test('it covers the app for at least 250 ms, and then disappears for good', () => {
  render(splash(false));
  pass(100);
  screen.rerender(splash(true));

  // 240 ms have passed since the first render, 10 short of the minimum.
  pass(140);
  expect(screen.queryByText('the app')).toBeNull(); // hidden from screen readers
  expect(screen.getByText(TAGLINE)).toBeTruthy();
  expect(onReady).not.toHaveBeenCalled();

  pass(250);
  expect(screen.getByText('the app')).toBeTruthy();
  expect(screen.queryByText(TAGLINE)).toBeNull();

  // Once gone, the splash screen ignores `isReady`, so `onReady` isn't called a second time
  // either.
  screen.rerender(splash(false));
  pass(1000);
  expect(screen.queryByText(TAGLINE)).toBeNull();
  expect(onReady).toHaveBeenCalledTimes(1);
});

// In the second case, the exit has just begun. In tests, animations take 16 ms, whatever their duration.
test.each([150, 255])('it stays if the app stops being ready after %i ms', (ms) => {
  render(splash(true));
  pass(ms);
  screen.rerender(splash(false));

  pass(1000);
  expect(onReady).not.toHaveBeenCalled();
  expect(screen.getByText(TAGLINE)).toBeTruthy();
});

test('with reduced motion, it disappears as soon as the app is ready', () => {
  jest.mocked(useReduceMotion).mockReturnValue(true);
  render(splash(false));
  screen.rerender(splash(true));
  // Enough for a wait of 0 and one animation, but far below the usual 250 ms.
  pass(20);
  expect(onReady).toHaveBeenCalledTimes(1);
});
