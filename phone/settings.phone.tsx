/*
 * Takes one signed-in user through the settings in a single long test, with a local service behind
 * the app. The steps depend on their order, because each starts from the screen and the data that
 * the one before has left. The test queues picked files and refused permissions on the shared
 * `device`, and reads from it what the app has shared or opened. What has reached the service is
 * read back from there, not only from the screen.
 */
import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { File } from 'expo-file-system';
import { Platform } from 'react-native';
import { supabase } from '@/services/session/supabase';
import { settings } from '@/services/settings';
import { pollUntil } from '@/services/timing';
import { prepareService } from '@/testing/testUser';
import { device } from './kit/device';
import { openSettings } from './kit/settings';
import { until } from './kit/until';
import { fill, find, openSignedIn, press, see, setAppState } from './kit/walk';

/**
 * Android opens its picker by a call, so the props are the first argument of the latest call to
 * the mocked `open`. Elsewhere the picker is a rendered component and has its props itself. Both
 * have `onValueChange`, which is called directly.
 */
async function pickTime(date: Date) {
  const open = jest.mocked(DateTimePickerAndroid.open);
  const picker = await until('the time picker', () =>
    Platform.OS === 'android' ? open.mock.lastCall?.[0] : screen.UNSAFE_queryByType(DateTimePicker)?.props,
  );
  act(() => picker.onValueChange({}, date));
}

test('a user changes their profile, exports their data, opens a notification, allows notifications, and signs out', async () => {
  // Refused before the app opens, so that the user later has to go through the device's settings.
  device.refused.add('notifications');
  const { id } = await openSignedIn({ user: { workspace: true } });
  const readDelivery = async () => (await fetch(`${settings.webOrigin}/local/delivery?for=${id}`)).json();

  await openSettings();
  await press(/^Edit profile/);
  await fill('Display name', 'Maya');
  // Picking empties this queue, so the file serves for one photo.
  device.toPick.push({ name: 'me.gif', mimeType: 'image/gif', content: 'GIF89a' });
  await press('Change avatar');
  await press('Take a photo');
  await find('button', 'Remove profile photo');
  await press('Save changes');
  await press('OK');
  // The avatar is downloaded again to compare its bytes. On Android, a single G in them would mean
  // that content of the picked file, GIF89a, has been uploaded.
  const { data: profile } = await supabase.from('profiles').select().single();
  // Android's picker makes a JPEG, whose file may tell where it was taken. So nothing of that file may be uploaded.
  expect(await (await fetch(profile.avatar_url)).text()).toMatch(
    Platform.OS === 'android' ? /^[^G]+$/ : /^GIF89a$/,
  );

  await openSettings();
  await press('Download my data');
  await press('Export');
  const exported = new File(await until('the share sheet', () => device.shared[0]));
  expect(JSON.parse(await exported.text()).profiles).toMatchObject([{ display_name: 'Maya' }]);

  const { id: notificationId } = await prepareService('/local/notifications', {
    for: id,
    message: 'Ahoy',
    lane: 'needs_you',
  });
  const request = { identifier: 'push', content: { data: { notificationId, href: '/inbox' } } };
  act(
    () => void device.events.emit('notificationTap', { actionIdentifier: 'open', notification: { request } }),
  );
  fireEvent(await find('button', /^Ahoy/), 'accessibilityAction', { nativeEvent: { actionName: 'archive' } });
  await until('the notification to disappear', () => !screen.queryByText('Ahoy'));

  await press('Notification settings');
  await press('Open device settings');
  expect(device.openedLinks).toEqual(['app-settings:']);
  // The refusal ends before the app becomes active, as when a user allows notifications in the
  // device's settings and then returns.
  device.refused.clear();
  setAppState('active');
  await until('the service to know the phone', async () => (await readDelivery()).devices.length > 0);
  await press('Use quiet hours', 'switch');
  await press('From: 22:00');
  // Months count from zero, so this is 1 January at 07:05 local time. Only the time matters: the
  // service later reports 07:05.
  await pickTime(new Date(2026, 0, 1, 7, 5));
  await press('Done');
  // Exactly one call on Android: opening the picker again on a later render would fail here.
  expect(DateTimePickerAndroid.open).toHaveBeenCalledTimes(Platform.OS === 'android' ? 1 : 0);
  await press('Save notification settings');
  await see('Preferences saved');
  await act(() =>
    pollUntil(readDelivery, {
      isDone: ({ devices }) => devices.length > 0,
      intervalMs: 50,
      timeoutMs: 60_000,
    }),
  );
  expect(await readDelivery()).toMatchObject({
    settings: { quiet_hours_start: '07:05' },
    devices: [{ platform: Platform.OS, token: expect.stringContaining('PushToken') }],
  });

  await press('Go back');
  // Both screens have a button with this label, so the second press has to wait until the first
  // screen is gone.
  await until('the inbox', () => !screen.queryByText('Preferences saved'));
  await press('Go back');
  await openSettings();
  await press('Sign out');
  await see('Are you sure you want to sign out?');
  await press('Sign out');
  await find('button', /^Get started/);
  // The request names the user by id and carries no session, so it can still be made after signing
  // out. The phone must no longer be registered by then.
  expect((await readDelivery()).devices).toEqual([]);
});
