/*
 * Tests the preferences editor together with the real query client, the unsent form and a local
 * test service; only the device's modules are mocked. Each test signs in a new user through
 * `openEditor`, drives the editor as the screen would, and then checks its state, the unsaved
 * changes or the devices that the service has registered. Registration runs on after `save` and
 * `togglePush` have resolved, so tests wait for it with `ends` before they read the devices.
 */
import { waitFor } from '@testing-library/react-native';
import { syncPushRegistration } from '@/notifications/data/pushRegistration';
import { push } from '@/services/device/system/push';
import type { PushPermission } from '@/services/device/system/push.types';
import { queryClient } from '@/services/queryClient';
import { settings } from '@/services/settings';
import { unsentForm } from '@/services/unsent';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { notificationSettingsQuery, saveEdits } from '../data/notificationSettings';
import { createPreferencesEditor, SETTINGS_FORM, SETTINGS_RECORD } from './preferencesEditor';

// Jest moves `jest.mock` calls above the imports, so the factory has to load `node:crypto` itself
// and can't use an imported name.
jest.mock('@/services/device/system/randomUuid', () => ({ randomUuid: require('node:crypto').randomUUID }));
jest.mock('@/services/device/system/buildInfo', () => ({ buildInfo: { projectId: 'project' } }));
// Only the two permission functions are mock functions, because each test sets their results. The
// token is fixed, so a registered device can be recognised by 'token'.
jest.mock('@/services/device/system/push', () => ({
  push: {
    receiver: { platform: 'android', createChannels: async () => {}, getToken: async () => 'token' },
    getPermission: jest.fn(),
    requestPermission: jest.fn(),
  },
}));

const editsOf = () => unsentForm(SETTINGS_RECORD, SETTINGS_FORM).store.snapshot().changes;

/**
 * `permission` is what the system reports at first, and `answer` is what the user chooses when
 * asked. Without an `answer`, asking changes nothing.
 */
async function openEditor(permission: PushPermission, answer: PushPermission = permission) {
  jest.mocked(push.getPermission).mockResolvedValue(permission);
  jest
    .mocked(push.requestPermission)
    .mockReset()
    .mockImplementation(async () => {
      // After the question, the system also reports the new permission, so a later check agrees
      // with the answer.
      jest.mocked(push.getPermission).mockResolvedValue(answer);
      return answer;
    });
  const { id } = await signInNewUser();
  // The editor reads the settings from the query cache. Without this load, `edit` and `save` would
  // return at once and the tests would check nothing.
  await queryClient.fetchQuery(notificationSettingsQuery(id));
  const editor = createPreferencesEditor(id);
  const ends = (registration: string) =>
    waitFor(() => expect(editor.state.snapshot().registration).toBe(registration));
  const readDevices = async () =>
    (await (await fetch(`${settings.webOrigin}/local/delivery?for=${id}`)).json()).devices;
  return { id, editor, ends, readDevices };
}

test('if only the permission was missing, granting it registers the device once, without a save', async () => {
  const { editor, ends, readDevices } = await openEditor({ status: 'undetermined' }, { status: 'granted' });
  await editor.togglePush(true);
  // The closing question brings the app back to the foreground, which registers the device as well.
  await syncPushRegistration();
  await ends('idle');
  // `toMatchObject` also compares the length of an array, so a second device in the list would
  // fail the test.
  expect(await readDevices()).toMatchObject([{ token: 'token' }]);
});

test('a save asks for the permission on an Android phone that has never asked, and registers it', async () => {
  const { editor, ends, readDevices } = await openEditor(
    { status: 'denied', canAskAgain: true },
    { status: 'granted' },
  );
  editor.edit({ email_mode: 'off' });
  // `save` doesn't look at the permission itself. The question can only come from the registration
  // that it starts once the settings are saved.
  await editor.save();
  await ends('idle');
  expect(await readDevices()).toMatchObject([{ token: 'token' }]);
});

// With `canAskAgain` false the system's refusal is final, so `togglePush` doesn't ask. With true
// it asks once and gets the same refusal. Both end before the form is changed, hence the empty
// edits.
test.each([
  [false, 0],
  [true, 1],
])(
  'a denied permission with canAskAgain %s prompts %i times, and changes no setting',
  async (canAskAgain, prompts) => {
    const { editor } = await openEditor({ status: 'denied', canAskAgain });
    await editor.togglePush(true);
    expect(push.requestPermission).toHaveBeenCalledTimes(prompts);
    expect(editor.state.snapshot().permissionError).toBe('denied');
    expect(editsOf()).toEqual({});
  },
);

test('edits during a save are ignored, and a failed registration doesn’t undo the save and is reset by the next one', async () => {
  const { id, editor, ends } = await openEditor({ status: 'granted' });
  await prepareService('/local/faults', { for: id, path: '/api/notifications/devices', status: 400 });
  editor.edit({ email_mode: 'all' });
  // Not awaited, so that the next edit arrives in the middle of the save. `save` sets `pending`
  // before its first `await`, so that edit is already refused.
  const saving = editor.save();
  editor.edit({ email_mode: 'off' });
  expect(editsOf()).toEqual({ email_mode: 'all' });
  await saving;
  await ends('failed');
  expect(editor.state.snapshot().lastSave).toBe('succeeded');

  // With push notifications off, the next save starts no registration. The 'idle' below can
  // therefore only come from the reset in `save`, not from a successful second attempt.
  await editor.togglePush(false);
  await editor.save();
  expect(editor.state.snapshot().registration).toBe('idle');
});

test('saving with push notifications off doesn’t register the device', async () => {
  const { editor, ends, readDevices } = await openEditor({ status: 'granted' });
  await editor.togglePush(false);
  await editor.save();
  await ends('idle');
  expect(await readDevices()).toEqual([]);
});

test('a save keeps changes from another device, and succeeds although its response is lost', async () => {
  const { id, editor } = await openEditor({ status: 'granted' });
  const { queryKey } = notificationSettingsQuery(id);
  const before = queryClient.getQueryData(queryKey);
  if (!before) throw new Error('No settings');
  // Stands in for the other device: the change goes straight to the service, without this editor
  // or its form.
  await saveEdits({ email_mode: 'off', category_overrides: { meetings: { push: false } } }, before);

  editor.edit({ quiet_hours_enabled: true, category_overrides: { account: { email: false } } });
  // The service applies the PATCH but its response never arrives, so the editor has to find out in
  // another way that the save succeeded.
  await prepareService('/local/faults', {
    for: id,
    method: 'PATCH',
    path: '/api/notifications/settings',
    loseAnswer: true,
  });
  await editor.save();
  expect(editor.state.snapshot().lastSave).toBe('succeeded');
  // Both overrides must be there: `meetings` from the other device and `account` from this one.
  // Sending the whole object as this device knew it would have removed `meetings`.
  expect(queryClient.getQueryData(queryKey)).toMatchObject({
    email_mode: 'off',
    quiet_hours_enabled: true,
    category_overrides: { meetings: { push: false }, account: { email: false } },
  });
});
