/*
 * Checks the update rules as plain functions, then the runner that uses them, with fake timers and
 * a fake update service. The runner keeps its state between calls, so the steps of the last test
 * depend on their order.
 */
import type { AppStateStatus } from 'react-native';
import { IDLE_BUSY, type OtaBusyState } from '@/services/busyStore';
import { decideOtaApply, shouldCheckOnForeground } from './updateRules';
import { createUpdateRunner } from './updateRunner';

const MINUTE = 60_000;

test.each([
  ['never checked', { lastCheckedAtMs: null }, true],
  ['10 minutes ago', { lastCheckedAtMs: 90 * MINUTE }, false],
  ['15 minutes ago', { lastCheckedAtMs: 85 * MINUTE }, true],
  ['the clock went back', { lastCheckedAtMs: 101 * MINUTE }, true],
  ['updates are off', { lastCheckedAtMs: null, enabled: false }, false],
])('whether a return to the foreground checks for updates: %s', (_, given, expected) => {
  // The present is minute 100, so a check at minute 85 is exactly 15 minutes old, which already
  // counts as due.
  expect(shouldCheckOnForeground({ nowMs: 100 * MINUTE, enabled: true, ...given })).toBe(expected);
});

test('the reason to wait is the most important running task', () => {
  const busy = { ...IDLE_BUSY, composing: true, recording: true };
  expect(decideOtaApply({ updateReady: true, enabled: true, busy })).toEqual({
    action: 'defer',
    because: 'recording',
  });
});

test('an update is applied on the first return to the foreground when nothing is busy, and a failed restart is retried', async () => {
  jest.useFakeTimers();
  let busy: OtaBusyState = { ...IDLE_BUSY, composing: true };
  const service = {
    isEnabled: true,
    isUpdateAvailable: jest.fn(async () => true),
    download: jest.fn(async () => {}),
    restart: jest.fn(async () => {}).mockRejectedValueOnce(new Error('no')),
  };
  const onAppStateChange = createUpdateRunner(
    () => service,
    () => busy,
  );
  const leaveAndReturn = async (openLink = () => {}, leftAs: AppStateStatus = 'background') => {
    await onAppStateChange(false, leftAs);
    // Not awaited yet, as the runner may be waiting for the tap delay, which ends only when the
    // timers run. `openLink` is therefore called during that delay.
    const returning = onAppStateChange(true, 'active');
    openLink();
    await jest.runAllTimersAsync();
    await returning;
  };

  await leaveAndReturn();
  expect(service.download).toHaveBeenCalledTimes(1);
  await leaveAndReturn();
  expect(service.restart).not.toHaveBeenCalled();

  busy = IDLE_BUSY;
  // The user is idle at the first look, but composing at the second one after the delay, so the
  // restart is left out.
  await leaveAndReturn(() => {
    busy = { ...IDLE_BUSY, composing: true };
  });
  expect(service.restart).not.toHaveBeenCalled();

  busy = IDLE_BUSY;
  // As while an iPhone's Control Center is open.
  await leaveAndReturn(undefined, 'inactive');
  expect(service.restart).not.toHaveBeenCalled();
  // The first restart is rejected, which lets the next return try again.
  await leaveAndReturn();
  await leaveAndReturn();
  expect(service.restart).toHaveBeenCalledTimes(2);
  // The fake clock advances far less than 15 minutes, so no second check becomes due.
  expect(service.isUpdateAvailable).toHaveBeenCalledTimes(1);
});
