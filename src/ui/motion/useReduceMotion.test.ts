/*
 * Checks which value wins when requests for the setting overlap with its change event. Requests
 * stay pending until the test resolves them through `responses`.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

let mockSetForeground = (_isActive: boolean) => {};
jest.mock('@/services/device/system/foreground', () => ({
  onForegroundChange: (listener: typeof mockSetForeground) => {
    mockSetForeground = listener;
  },
}));

test('the setting is read again in the foreground, and a late response doesn’t overwrite an event', async () => {
  const responses: ((isReduced: boolean) => void)[] = [];
  jest
    .spyOn(AccessibilityInfo, 'isReduceMotionEnabled')
    .mockImplementation(() => new Promise((resolve) => responses.push(resolve)));
  const listen = jest.spyOn(AccessibilityInfo, 'addEventListener');
  // Loaded only after the spies are in place, because the module sends its first request and adds
  // its listener at once.
  const { useReduceMotion }: typeof import('./useReduceMotion') = require('./useReduceMotion');
  const announce: unknown = listen.mock.lastCall?.[1];
  const { result } = renderHook(useReduceMotion);

  // The event raises the generation from 1 to 2, so the response to request 1 is dropped.
  await act(async () => {
    (announce as (isReduced: boolean) => void)(true);
    responses[0]?.(false);
  });
  expect(result.current).toBe(true);

  // This request gets generation 3, which is still the newest when it is answered.
  await act(async () => {
    mockSetForeground(true);
    responses[1]?.(false);
  });
  expect(result.current).toBe(false);
});
