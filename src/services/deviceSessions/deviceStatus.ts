/*
 * Turns the service's untyped response into a device status, and that status into the message for
 * a blocked device. Parsing comes first and fills gaps with defaults, so the other functions can
 * rely on the types.
 */
import { asFlag, asNumber, asRecord, asRecords, asText } from '../parse';

export type SignedInDevice = {
  id: string;
  name: string;
  /** "mobile" or "desktop". Anything else is a browser. */
  kind: string;
  last_seen_at: string;
  current: boolean;
};

export type DeviceSessionStatus = {
  allowed: boolean;
  code?: string;
  limits?: { total?: number; web?: number };
  /** Whether the account has no device limit. */
  exempt?: boolean;
  devices?: SignedInDevice[];
};

export function parseDeviceSessionStatus(value: unknown): DeviceSessionStatus | null {
  const { allowed, code, limits, exempt, devices } = asRecord(value);
  // The one field without a default: a guess could block a device or let it in. On null,
  // `callService` throws, and the previous status stays.
  if (typeof allowed !== 'boolean') return null;
  const { total, web } = asRecord(limits);
  return {
    allowed,
    code: asText(code) ?? undefined,
    limits: { total: asNumber(total) ?? undefined, web: asNumber(web) ?? undefined },
    exempt: asFlag(exempt),
    devices: asRecords(devices, (device) => ({
      id: asText(device.id) ?? '',
      name: asText(device.name) ?? '',
      kind: asText(device.kind) ?? '',
      last_seen_at: asText(device.last_seen_at) ?? '',
      current: asFlag(device.current),
    })),
  };
}

/**
 * The total comes first: `{ total: 3, web: 1 }` gives 3. Undefined if the service named neither.
 */
export const deviceSessionLimit = ({ limits }: DeviceSessionStatus) => limits?.total ?? limits?.web;

/**
 * Meant for a blocked device, as `allowed` isn't checked here.
 */
export function deviceLimitMessage(status: DeviceSessionStatus) {
  if (status.code === 'DEVICE_SESSION_REVOKED') {
    return 'You’ve been signed out of this device. Sign in again to continue.';
  }
  // The user has signed out another device, so there is room for this one.
  if (status.code === 'DEVICE_SESSION_REQUIRED') {
    return 'You can now use this device. Select “Use this device” to continue.';
  }
  // The limit picks the wording, not the number of devices listed. An unknown limit counts as 1.
  return (deviceSessionLimit(status) ?? 1) === 1
    ? 'You’re already signed in on another device. Sign out of that device below to use this one.'
    : 'You’re already signed in on other devices. Sign out of one below to use this one.';
}
