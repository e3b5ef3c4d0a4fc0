/*
 * Checks the countdown against a fake clock: first with ticks, then with a jump of the clock that
 * runs no timers.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { renderUi } from '@/testing/renderUi';
import { ClarifyCountdown } from './ClarifyCountdown';

/**
 * Holds the number of presses that the fired callback knew of. So `[1]` stands for one call, by
 * the callback from after the press; `[0]` would mean an outdated one.
 */
const fired: number[] = [];

/** Gives the countdown a new callback at each press. */
function Owner() {
  const [presses, setPresses] = useState(0);
  return (
    <ClarifyCountdown
      durationMs={90_000}
      onElapsed={() => fired.push(presses)}
      onCancel={() => setPresses(presses + 1)}
    />
  );
}

test('the countdown goes by the clock, outlasts redraws and fires once', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  await renderUi(<Owner />);
  act(() => jest.advanceTimersByTime(30_000));
  fireEvent.press(screen.getByRole('button'));
  // 90 seconds minus 30 leave 60. One second more or less is allowed, because `advanceTimers` also
  // lets the fake clock run along with real time.
  expect(screen.getByText(/^(59|60|61)s$/)).toBeTruthy();

  // The phone sleeps: time passes without ticks.
  jest.setSystemTime(Date.now() + 60_000);
  act(() => jest.advanceTimersByTime(2000));
  expect(fired).toEqual([1]);
  jest.useRealTimers();
});
