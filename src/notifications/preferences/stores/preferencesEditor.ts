import { syncPushRegistration } from '@/notifications/data/pushRegistration';
import { createStore } from '@/services/createStore';
import { openAppSettings } from '@/services/device/system/appSettings';
import { onForegroundChange } from '@/services/device/system/foreground';
import { push } from '@/services/device/system/push';
import type { PushPermission } from '@/services/device/system/push.types';
import { deviceTimezone } from '@/services/device/system/timezone';
import { queryClient } from '@/services/queryClient';
import { onUserChange } from '@/services/session/userChange';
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
  /** Laid over the stored record until they are saved. */
  edits: Partial<NotificationSettings>;
  /** Nothing can be edited meanwhile. */
  pending: 'save' | 'permission' | null;
  lastSave: 'succeeded' | 'failed' | null;
  registration: 'idle' | 'running' | 'failed';
  permission: PushPermission;
  permissionError: PermissionError;
};

/** Until the system has answered, and when it can't. */
const ASSUMED_PERMISSION: PushPermission = { status: 'granted' };

export type PreferencesEditor = ReturnType<typeof createPreferencesEditor>;

let latest: { userId?: string; editor: PreferencesEditor } | undefined;
onUserChange(() => {
  latest = undefined;
});

/** What the user has changed and not saved yet is there when the screen comes back. */
export function preferencesEditorOf(userId?: string): PreferencesEditor {
  const hasEdits = latest && Object.keys(latest.editor.state.snapshot().edits).length > 0;
  if (!latest || latest.userId !== userId || !hasEdits)
    latest = { userId, editor: createPreferencesEditor(userId) };
  return latest.editor;
}

export function createPreferencesEditor(userId?: string) {
  const { queryKey } = notificationSettingsQuery(userId);
  const state = createStore<EditorState>({
    edits: {},
    pending: null,
    lastSave: null,
    registration: 'idle',
    permission: ASSUMED_PERMISSION,
    permissionError: null,
  });
  const update = (change: Partial<EditorState>) => state.set((current) => ({ ...current, ...change }));

  function edit(fields: Partial<NotificationSettings>) {
    const { pending, edits } = state.snapshot();
    if (!pending) update({ edits: { ...edits, ...fields }, lastSave: null });
  }

  async function registerPush() {
    if (state.snapshot().registration === 'running') return;
    update({ registration: 'running' });
    await syncPushRegistration().then(
      () => update({ registration: 'idle' }),
      () => update({ registration: 'failed' }),
    );
  }

  async function save() {
    const { pending, edits } = state.snapshot();
    const stored = queryClient.getQueryData(queryKey);
    if (pending || !stored || !hasNotificationEdits(stored, edits)) return;
    update({ pending: 'save', lastSave: null });
    try {
      const saved = await saveEdits(edits, stored);
      // A read from before the save would bring the old record back, and the next save would send it.
      await queryClient.cancelQueries({ queryKey });
      queryClient.setQueryData(queryKey, saved);
      update({ pending: null, edits: {}, lastSave: 'succeeded' });
      if (state.snapshot().registration === 'failed') update({ registration: 'idle' });
      if (saved.push_enabled) void registerPush();
    } catch {
      update({ pending: null, lastSave: 'failed' });
    }
  }

  async function togglePush(isOn: boolean) {
    if (state.snapshot().pending) return;
    update({ permissionError: null });
    if (!isOn) return edit({ push_enabled: false });

    update({ pending: 'permission' });
    try {
      const permission = await askForPermission();
      update({ pending: null, permission });
      if (!isPushDeliverable(permission)) return update({ permissionError: 'denied' });
      const { edits, lastSave } = state.snapshot();
      update({ edits: { ...edits, push_enabled: true }, lastSave: lastSave === 'failed' ? lastSave : null });
      // Only the permission was missing: no save will follow that registers the device.
      if (queryClient.getQueryData(queryKey)?.push_enabled) void registerPush();
    } catch {
      update({ pending: null, permissionError: 'failed' });
    }
  }

  return {
    state,
    edit,
    save,
    discard: () => update({ edits: {}, lastSave: null }),
    togglePush,
    registerPush,

    toggleQuietHours: (isOn: boolean, shown: NotificationSettings) =>
      edit({
        quiet_hours_enabled: isOn,
        quiet_hours_start: quietTime(shown, 'quiet_hours_start'),
        quiet_hours_end: quietTime(shown, 'quiet_hours_end'),
        timezone: shown.timezone || deviceTimezone(),
      }),

    openDeviceSettings: () => openAppSettings?.(() => update({ permissionError: 'failed' })),

    /** The user may change it in the system's settings at any time. Returns how to stop. */
    watchPermission() {
      const read = async () =>
        update({ permission: await push.getPermission().catch(() => ASSUMED_PERMISSION) });
      void read();
      return onForegroundChange((isActive) => isActive && void read());
    },
  };
}

async function askForPermission() {
  const known = await push.getPermission();
  return isPushDeliverable(known) || isPushBlockedByOs(known) ? known : push.requestPermission();
}
