import { createStore } from '@/services/createStore';
import { appInfo } from '@/services/device/system/appInfo';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { queryClient } from '@/services/queryClient';
import { withRequestDeadline } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { type DeviceSessionStatus, parseDeviceSessionStatus } from './deviceStatus';

const STATUS_INTERVAL_MS = 30_000;
const CHECK_FAILED = 'Unable to check your devices. Please try again when you’re connected.';

type DeviceAction = 'admit' | 'status' | 'revoke';

type DeviceSessions = {
  /** The last valid answer for the session in use. */
  status: DeviceSessionStatus | null;
  error: string;
  sheetOpen: boolean;
  busy: boolean;
};

const SIGNED_OUT: DeviceSessions = { status: null, error: '', sheetOpen: false, busy: false };

export const deviceSessions = createStore(SIGNED_OUT);
const update = (change: Partial<DeviceSessions>) =>
  deviceSessions.set((current) => ({ ...current, ...change }));

/** Answers count only for the session they were asked for, and only the newest call's. */
let generation = 0;
let latestCall = 0;
let callInFlight = false;

async function callService(action: DeviceAction, target?: string): Promise<DeviceSessionStatus> {
  const { data, error } = await withRequestDeadline(async (signal) =>
    supabase
      .rpc('manage_device_session', {
        p_action: action,
        p_kind: 'mobile',
        p_name: `${appInfo.deviceName} · Marrowtide`.slice(0, 100),
        p_target: target ?? null,
      })
      .abortSignal(signal),
  );
  const status = error ? null : parseDeviceSessionStatus(data);
  if (!status) throw new Error(CHECK_FAILED);
  return status;
}

/**
 * Takes a valid answer over; the first one that allows this device again refetches what the screens show. At the
 * start that is only what was refused before the device had been let in.
 */
function accept(status: DeviceSessionStatus, action: DeviceAction) {
  const before = deviceSessions.snapshot().status;
  update({ status, error: '' });
  if (status.allowed && !before?.allowed)
    queryClient.invalidateQueries({ predicate: ({ state }) => before !== null || state.status === 'error' });
  if (!status.allowed) queryClient.cancelQueries();
  if (status.allowed && before?.allowed === false && action === 'admit') update({ sheetOpen: false });
}

/** The answer, or null when it failed or no longer counts. */
async function manageDevice(action: DeviceAction, target?: string): Promise<DeviceSessionStatus | null> {
  const call = ++latestCall;
  const askedIn = generation;
  const isCurrent = () => call === latestCall && askedIn === generation;
  callInFlight = true;
  update({ busy: true });
  try {
    const status = await callService(action, target);
    if (!isCurrent()) return null;
    accept(status, action);
    return status;
  } catch (error) {
    if (isCurrent()) update({ error: (error instanceof Error && error.message) || 'Please try again.' });
    return null;
  } finally {
    if (call === latestCall) callInFlight = false;
    if (isCurrent()) update({ busy: false });
  }
}

export const admitDevice = () => manageDevice('admit');

/** Until the service has answered, it may not have heard that this device is to be admitted. */
export async function refreshDevices() {
  if (callInFlight) return null;
  return manageDevice(deviceSessions.snapshot().status ? 'status' : 'admit');
}

export const revokeDevice = (id: string) => manageDevice('revoke', id);
export const closeDevices = () => update({ sheetOpen: false });

/** Shows where the account is signed in. */
export function openDevices() {
  update({ sheetOpen: true });
  refreshDevices();
}

/** Admits this device for a session and keeps its status fresh; the returned function ends it. */
export function watchDeviceSession(): () => void {
  generation += 1;
  deviceSessions.set(SIGNED_OUT);
  admitDevice();

  const timer = setInterval(() => {
    if (isInForeground()) refreshDevices();
  }, STATUS_INTERVAL_MS);
  const stopListening = onForegroundChange((active) => {
    if (active) refreshDevices();
  });
  return () => {
    generation += 1;
    clearInterval(timer);
    stopListening();
    deviceSessions.set(SIGNED_OUT);
  };
}
