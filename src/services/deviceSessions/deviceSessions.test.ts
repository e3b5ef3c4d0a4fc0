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
  await waitFor(() => expect(snapshot().busy).toBe(false));
  return user;
}

test('a device over the limit is held until another is signed out, and then everything loads anew', async () => {
  const invalidate = jest.spyOn(queryClient, 'invalidateQueries');
  await watchNewUser({ limit: 1, others: ['Pixel 9'] });
  expect(snapshot().status).toMatchObject({ allowed: false, code: 'DEVICE_LIMIT_REACHED' });

  const other = snapshot().status?.devices?.find(({ current }) => !current);
  expect((await revokeDevice(other?.id ?? ''))?.code).toBe('DEVICE_SESSION_REQUIRED');
  expect(invalidate).not.toHaveBeenCalled();

  openDevices();
  await admitDevice();
  expect(snapshot()).toMatchObject({ status: { allowed: true }, sheetOpen: false });
  expect(invalidate).toHaveBeenCalledTimes(1);
});

test('a failed check says so and neither blocks nor frees the app', async () => {
  const user = await watchNewUser();
  await prepareService('/local/faults', { for: user.id, path: '/backend/sg/rest/v1/rpc', status: 500 });
  await refreshDevices();
  expect(snapshot().error).toMatch('Unable to check your devices.');
  expect(snapshot().status?.allowed).toBe(true);
  await refreshDevices();
  expect(snapshot().error).toBe('');
});

test('a device whose admission never arrived is admitted with the next check, and the list stays open', async () => {
  const user = await signInNewUser();
  await prepareService('/local/faults', { for: user.id, path: '/backend/sg/rest/v1/rpc', status: 503 });
  stopWatching = watchDeviceSession();
  await waitFor(() => expect(snapshot().error).toMatch('Unable to check your devices.'));
  openDevices();
  await waitFor(() => expect(snapshot()).toMatchObject({ status: { allowed: true }, sheetOpen: true }));
});

test('an answer for a session that has ended changes nothing', async () => {
  const user = await watchNewUser();
  await prepareService('/local/faults', { for: user.id, path: '/backend/sg/rest/v1/rpc', delay: 200 });
  const late = refreshDevices();
  stopWatching();
  expect(await late).toBeNull();
  expect(snapshot()).toEqual({ status: null, error: '', sheetOpen: false, busy: false });
});
