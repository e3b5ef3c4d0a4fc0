/**
 * The service limits the number of devices of an account. After each start and sign-in, this device asks to be
 * admitted, and then regularly checks its status.
 */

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
  status: DeviceSessionStatus | null;
  error: string;
  sheetOpen: boolean;
  busy: boolean;
};

const SIGNED_OUT: DeviceSessions = { status: null, error: '', sheetOpen: false, busy: false };

export const deviceSessions = createStore(SIGNED_OUT);
const updateState = (change: Partial<DeviceSessions>) =>
  deviceSessions.set((current) => ({ ...current, ...change }));

/** Increases with each sign-in and sign-out, so that responses to earlier calls are ignored. */
let sessionNumber = 0;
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
 * The service refuses all queries until the device is allowed. Then, all are loaded again if it was blocked, or only
 * the failed ones after the first response (`before` is null).
 */
function applyStatus(status: DeviceSessionStatus, action: DeviceAction) {
  const before = deviceSessions.snapshot().status;
  updateState({ status, error: '' });
  if (status.allowed && !before?.allowed)
    queryClient.invalidateQueries({ predicate: ({ state }) => before !== null || state.status === 'error' });
  if (!status.allowed) queryClient.cancelQueries();
  // "Use this device" in the sheet has worked.
  if (status.allowed && before?.allowed === false && action === 'admit') updateState({ sheetOpen: false });
}

async function manageDevice(action: DeviceAction, target?: string): Promise<DeviceSessionStatus | null> {
  const call = ++latestCall;
  const sessionOfCall = sessionNumber;
  const isCurrent = () => call === latestCall && sessionOfCall === sessionNumber;
  callInFlight = true;
  updateState({ busy: true });
  try {
    const status = await callService(action, target);
    if (!isCurrent()) return null;
    applyStatus(status, action);
    return status;
  } catch (error) {
    if (isCurrent()) updateState({ error: (error instanceof Error && error.message) || 'Please try again.' });
    return null;
  } finally {
    // Runs even if another session has begun, or `refreshDevices` would never send a request again.
    if (call === latestCall) callInFlight = false;
    if (isCurrent()) updateState({ busy: false });
  }
}

export const admitDevice = () => manageDevice('admit');

/** Before the first response, the service may not know this device, so this asks to admit it. */
export async function refreshDevices() {
  if (callInFlight) return null;
  return manageDevice(deviceSessions.snapshot().status ? 'status' : 'admit');
}

export const revokeDevice = (id: string) => manageDevice('revoke', id);
export const closeDevices = () => updateState({ sheetOpen: false });

export function openDevices() {
  updateState({ sheetOpen: true });
  refreshDevices();
}

/** Admits this device, and updates its status until the returned function is called. */
export function watchDeviceSession(): () => void {
  sessionNumber += 1;
  deviceSessions.set(SIGNED_OUT);
  admitDevice();

  const timer = setInterval(() => {
    if (isInForeground()) refreshDevices();
  }, STATUS_INTERVAL_MS);
  const stopListening = onForegroundChange((active) => {
    if (active) refreshDevices();
  });
  return () => {
    sessionNumber += 1;
    clearInterval(timer);
    stopListening();
    deviceSessions.set(SIGNED_OUT);
  };
}
