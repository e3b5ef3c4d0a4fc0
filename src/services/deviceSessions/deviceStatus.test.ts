/*
 * Checks the key that identifies a sign-in, the message for a blocked device, and how a response
 * from the service is parsed. All of these are plain functions, so the tests need neither a
 * service nor a signed-in user.
 */
import { deviceSessionKey } from './deviceSessionKey';
import { type DeviceSessionStatus, deviceLimitMessage, parseDeviceSessionStatus } from './deviceStatus';

/**
 * Only the middle part carries claims. The other two just give the token its three-part form.
 */
const token = (claims: object) => `h.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.s`;
const keyOf = (access_token: string) =>
  deviceSessionKey({ access_token, user: { id: 'maya' } } as Parameters<typeof deviceSessionKey>[0]);

test('a renewed token has the same key, and a token that names no session is itself the key', () => {
  // The odd id makes the encodings differ: `a?>` becomes `YT8-` in base64url, but `YT8+` in plain
  // base64.
  const first = token({ session_id: 'a?>~', exp: 1 });
  expect(keyOf(first)).toBe('maya:a?>~');
  expect(keyOf(token({ session_id: 'a?>~', exp: 2 }))).toBe(keyOf(first));
  expect(keyOf(token({ session_id: 'b' }))).not.toBe(keyOf(first));
  expect(keyOf('not a token')).toBe('maya:not a token');
  expect(deviceSessionKey(null)).toBeNull();
});

// The code is looked at before the limits, so a revoked device gets its own message despite a
// total of 3. With both limits, the total of 3 outweighs the web limit of 1, and with none, the
// limit counts as 1.
test.each<[Partial<DeviceSessionStatus>, string]>([
  [{ code: 'DEVICE_SESSION_REVOKED', limits: { total: 3 } }, 'You’ve been signed out of this device.'],
  [{ code: 'DEVICE_SESSION_REQUIRED' }, 'You can now use this device.'],
  [{ code: 'DEVICE_LIMIT_REACHED', limits: { web: 1 } }, 'You’re already signed in on another device.'],
  [
    { code: 'DEVICE_LIMIT_REACHED', limits: { total: 3, web: 1 } },
    'You’re already signed in on other devices.',
  ],
  [{}, 'You’re already signed in on another device.'],
])('a blocked device shows the reason: %j', (status, message) => {
  expect(deviceLimitMessage({ allowed: false, ...status })).toMatch(message);
});

test('a response is valid if it says whether the device is allowed, even if everything else in it is wrong', () => {
  expect(parseDeviceSessionStatus({ devices: [] })).toBeNull();
  expect(parseDeviceSessionStatus(null)).toBeNull();
  expect(parseDeviceSessionStatus({ allowed: false, limits: 3, devices: 'none' })).toMatchObject({
    allowed: false,
    devices: [],
  });
});
