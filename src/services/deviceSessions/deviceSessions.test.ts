/*
 * Runs the device store against a test service that can be told to fail or delay a request. A test
 * signs in a new user, starts watching, and compares the store's snapshot after each call. The
 * store is shared by all tests, so watching is stopped after each one, which also ends its timer
 * and resets the state.
 */
import { waitFor } from '@testing-library/react-native';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { queryClient } from '../queryClient';
import {
  admitDevice,
  deviceSessions,
  openDevices,
  refreshDevices,
  revokeDevice,
  watchDeviceSession,
} from './deviceSessions';

const { snapshot } = deviceSessions;
let stopWatching = () => {};
afterEach(() => stopWatching());

async function watchNewUser(devices?: object) {
  const user = await signInNewUser({ devices });
  stopWatching = watchDeviceSession();
  // `watchDeviceSession` sets `busy` before it returns, so false means that the first request has
  // finished. Until then, `refreshDevices` would return null without sending anything.
  await waitFor(() => expect(snapshot().busy).toBe(false));
  return user;
}

test('a device over the limit is blocked until another one is signed out, and then all data is loaded again', async () => {
  const invalidate = jest.spyOn(queryClient, 'invalidateQueries');
  await watchNewUser({ limit: 1, others: ['Pixel 9'] });
  expect(snapshot().status).toMatchObject({ allowed: false, code: 'DEVICE_LIMIT_REACHED' });

  const other = snapshot().status?.devices?.find(({ current }) => !current);
  expect((await revokeDevice(other?.id ?? ''))?.code).toBe('DEVICE_SESSION_REQUIRED');
  // Signing out the other device only makes room. This one is still not allowed, so loading its
  // data again would be too early.
  expect(invalidate).not.toHaveBeenCalled();

  openDevices();
  // Overtakes the status request that `openDevices` has just sent, whose response is then ignored.
  // The sheet closes because an "admit" has turned a blocked device into an allowed one.
  await admitDevice();
  expect(snapshot()).toMatchObject({ status: { allowed: true }, sheetOpen: false });
  expect(invalidate).toHaveBeenCalledTimes(1);
});

test('a failed check shows an error, and doesn’t change whether the device is allowed', async () => {
  const user = await watchNewUser();
  await prepareService('/local/faults', { for: user.id, path: '/backend/sg/rest/v1/rpc', status: 500 });
  await refreshDevices();
  expect(snapshot().error).toMatch('Unable to check your devices.');
  expect(snapshot().status?.allowed).toBe(true);
  await refreshDevices();
  expect(snapshot().error).toBe('');
});

test('if the request to admit a device was lost, the next check admits it, and the open list stays open', async () => {
  const user = await signInNewUser();
  // Set up before watching starts, so that it hits the first "admit".
  await prepareService('/local/faults', { for: user.id, path: '/backend/sg/rest/v1/rpc', status: 503 });
  stopWatching = watchDeviceSession();
  await waitFor(() => expect(snapshot().error).toMatch('Unable to check your devices.'));
  // With no status yet, the refresh sends "admit" instead of "status". The sheet stays open
  // because the device was never reported as blocked.
  openDevices();
  await waitFor(() => expect(snapshot()).toMatchObject({ status: { allowed: true }, sheetOpen: true }));
});

test('a response for an ended session is ignored', async () => {
  const user = await watchNewUser();
  await prepareService('/local/faults', { for: user.id, path: '/backend/sg/rest/v1/rpc', delay: 200 });
  // Not awaited, so that the session ends while the response is still on its way.
  const late = refreshDevices();
  stopWatching();
  expect(await late).toBeNull();
  expect(snapshot()).toEqual({ status: null, error: '', sheetOpen: false, busy: false });
});
