/*
 * Holds the logic of the notification settings screen outside React: editing, saving, asking for
 * the push permission and registering the device. Edits go into a form kept on the device, and
 * `save` sends them and writes the result into the query cache, from which the next edit reads its
 * starting point. The settings must be in that cache first, as edits and saves are ignored without
 * them. `pending` acts as a lock that lets only one save or permission request run at a time,
 * while registration has its own state, so its failure never counts as a failed save.
 */
import { currentCopy } from '@/i18n/copy';
import { syncPushRegistration } from '@/notifications/data/pushRegistration';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { createStore } from '@/services/createStore';
import { openAppSettings } from '@/services/device/system/appSettings';
import { onForegroundChange } from '@/services/device/system/foreground';
import { push } from '@/services/device/system/push';
import type { PushPermission } from '@/services/device/system/push.types';
import { deviceTimezone } from '@/services/device/system/timezone';
import { queryClient } from '@/services/queryClient';
import { unsentForm } from '@/services/unsent';
import { notificationSettingsQuery, saveEdits } from '../data/notificationSettings';
import {
  hasNotificationEdits,
  isPushBlockedByOs,
  isPushDeliverable,
  type NotificationSettings,
  type PermissionError,
  quietTime,
} from '../data/preferenceRules';

export type EditorState = {
  /** While this is set, nothing can be edited. */
  pending: 'save' | 'permission' | null;
  /**
   * Back to `null` as soon as something is edited or discarded, so that "saved" isn't shown next
   * to newer changes.
   */
  lastSave: 'succeeded' | 'failed' | null;
  /**
   * Separate from `pending`, so settings can be edited while the device is being registered.
   */
  registration: 'idle' | 'running' | 'failed';
  permission: PushPermission;
  permissionError: PermissionError;
};

/** The permission that is assumed until the system responds, or if it fails to. */
const ASSUMED_PERMISSION: PushPermission = { status: 'granted' };

export type PreferencesEditor = ReturnType<typeof createPreferencesEditor>;

/** Unsaved changes are stored under these names. */
export const SETTINGS_RECORD = 'notification settings';
export const SETTINGS_FORM = 'choices';

/** Turning push notifications on also asks for the system's permission. */
export function createPreferencesEditor(userId?: string) {
  const { queryKey } = notificationSettingsQuery(userId);
  const state = createStore<EditorState>({
    pending: null,
    lastSave: null,
    registration: 'idle',
    permission: ASSUMED_PERMISSION,
    permissionError: null,
  });
  const update = (change: Partial<EditorState>) => state.set((current) => ({ ...current, ...change }));

  const form = unsentForm<NotificationSettings>(SETTINGS_RECORD, SETTINGS_FORM);
  // Reads the cache anew at each call, because a refetch or a save may have replaced the settings
  // since the editor was created. It is undefined until they have loaded.
  const readStored = () => queryClient.getQueryData(queryKey);

  function edit(fields: Partial<NotificationSettings>) {
    const stored = readStored();
    if (state.snapshot().pending || !stored) return;
    form.change(fields, stored);
    update({ lastSave: null });
  }

  async function registerPush() {
    // A call during a running registration is dropped, not queued.
    if (state.snapshot().registration === 'running') return;
    update({ registration: 'running' });
    // Both outcomes are handled here, so the promise doesn't reject and callers can start a
    // registration without awaiting it.
    await syncPushRegistration().then(
      () => update({ registration: 'idle' }),
      () => update({ registration: 'failed' }),
    );
  }

  async function save() {
    const { changes, before } = form.store.snapshot();
    const stored = readStored();
    // These checks and the update below run without an `await` in between, so a second press finds
    // `pending` set and returns.
    if (state.snapshot().pending || !stored || !hasNotificationEdits(stored, changes)) return;
    update({ pending: 'save', lastSave: null });
    // Replaced inside the callback by what the service returns. It is needed after the save to
    // decide about the registration.
    let saved = stored;
    const isSaved = await form.save(
      async (edits) => {
        // `before` contains the old values of the changed settings.
        saved = await saveEdits(edits, { ...stored, ...before });
        // The response to an earlier request would bring the old settings back.
        await queryClient.cancelQueries({ queryKey });
        // The cache gets the new settings before `pending` is cleared, so the screen doesn't fall
        // back to the old values in between.
        queryClient.setQueryData(queryKey, saved);
      },
      () => currentCopy(getNotificationCenterCopy).settings.saveFailed,
    );
    update({ pending: null, lastSave: isSaved ? 'succeeded' : 'failed' });
    if (!isSaved) return;
    // An old failure shouldn't outlive a successful save. If push notifications are off, no new
    // registration follows that would clear it.
    if (state.snapshot().registration === 'failed') update({ registration: 'idle' });
    // Not awaited: `save` resolves once the settings are stored, and the registration reports its
    // result through `registration`.
    if (saved.push_enabled) void registerPush();
  }

  async function togglePush(isOn: boolean) {
    if (state.snapshot().pending) return;
    update({ permissionError: null });
    // Turning off needs no permission. This must come before `pending` is set, because `edit`
    // ignores calls while it is.
    if (!isOn) return edit({ push_enabled: false });

    update({ pending: 'permission' });
    try {
      const permission = await askForPermission();
      update({ pending: null, permission });
      // Without the permission the setting stays as it was, and only the error is shown.
      if (!isPushDeliverable(permission)) return update({ permissionError: 'denied' });
      const stored = readStored();
      // Changes the form directly, because `edit` would always clear `lastSave`. Here a failed
      // save stays visible, as the next line clears only other results.
      if (stored) form.change({ push_enabled: true }, stored);
      if (state.snapshot().lastSave !== 'failed') update({ lastSave: null });
      // If the setting was already on, there is nothing to save, so the device is registered now.
      if (stored?.push_enabled) void registerPush();
    } catch {
      update({ pending: null, permissionError: 'failed' });
    }
  }

  return {
    state,
    edit,
    save,
    discard() {
      form.discard();
      update({ lastSave: null });
    },
    togglePush,
    registerPush,

    // Saves the times and the time zone along with the switch, so that quiet hours are complete
    // even if the user has never set them. An empty time zone is replaced by the device's.
    toggleQuietHours: (isOn: boolean, shown: NotificationSettings) =>
      edit({
        quiet_hours_enabled: isOn,
        quiet_hours_start: quietTime(shown, 'quiet_hours_start'),
        quiet_hours_end: quietTime(shown, 'quiet_hours_end'),
        timezone: shown.timezone || deviceTimezone(),
      }),

    // Does nothing where the platform offers no `openAppSettings`. The callback reports that the
    // settings couldn't be opened.
    openDeviceSettings: () => openAppSettings?.(() => update({ permissionError: 'failed' })),

    /** The user may change the permission in the system's settings. */
    watchPermission() {
      async function read() {
        const permission = await push.getPermission().catch(() => ASSUMED_PERMISSION);
        // Only a 'denied' error is cleared by a permission granted meanwhile. A 'failed' one stays
        // until the next attempt.
        const isOutdated = state.snapshot().permissionError === 'denied' && isPushDeliverable(permission);
        update({ permission, ...(isOutdated && { permissionError: null }) });
      }
      void read();
      // Returns the function that ends the subscription. The permission is read again only on the
      // way to the foreground, when the user may be coming back from the system's settings.
      return onForegroundChange((isActive) => isActive && void read());
    },
  };
}

async function askForPermission() {
  const permission = await push.getPermission();
  // If the user has already allowed or refused it for good, the system doesn't ask again.
  return isPushDeliverable(permission) || isPushBlockedByOs(permission)
    ? permission
    : push.requestPermission();
}
