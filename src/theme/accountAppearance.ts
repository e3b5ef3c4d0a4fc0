import { callApi } from '@/services/callApi';
import { createStore } from '@/services/createStore';
import { secureStore } from '@/services/device/storage/secureStore';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { createTaskQueue } from '@/services/taskQueue';
import { emitProfileUpdated } from '@/services/user/userInit';
import {
  type AppearancePreferences,
  appearanceKeys,
  appearanceStorageKey,
  type ColorModePreference,
  readAppearance,
  reconcileAppearance,
  type StoredAppearance,
  unsentAppearance,
  validAppearance,
} from './appearance';
import type { ThemeName } from './colors';
import type { FontSize, FontStyle } from './typefaces';

const SEND_DEADLINE_MS = 12_000;
const RESEND_EVERY_MS = 30_000;

/** Storage key: the id of the account that has taken over the settings of older versions, which all accounts shared. */
const LEGACY_OWNER_KEY = 'marrowtide_appearance_v3_owner';
const LEGACY_KEYS = {
  color_theme: 'marrowtide_theme_v2',
  appearance_mode: 'marrowtide_color_mode',
  font_style: 'marrowtide_font_style',
  font_size: 'marrowtide_font_size',
};

export type AccountAppearance = ReturnType<typeof createAccountAppearance>;

/**
 * Manages one account's theme, colour mode and font, stored on this device and in the profile. A choice is `pending`
 * until the loaded profile contains it.
 */
export function createAccountAppearance(userId: string | null) {
  const storageKey = appearanceStorageKey(userId);
  const state = createStore<StoredAppearance & { isLoading: boolean }>({
    ...readAppearance(),
    isLoading: true,
  });

  /** Aborted when the account changes. Running work then stops at its next step. */
  let closeController = new AbortController();
  const enqueue = createTaskQueue();
  /**
   * Choices that the service has accepted, but that the loaded profile doesn't contain yet. They aren't sent again,
   * unless the user chooses again, such as A, then B, then A.
   */
  let acceptedChoices: Partial<AppearancePreferences> = {};
  let isSyncing = false;
  let isSending = false;

  const hasPending = () => Object.keys(state.snapshot().pending).length > 0;

  function commit({ values, pending }: StoredAppearance) {
    // Resolves when earlier choices are stored.
    if (closeController.signal.aborted) return enqueue(async () => {});
    state.set((current) => ({ ...current, values, pending }));
    return enqueue(() => secureStore.setItem(storageKey, JSON.stringify({ values, pending }))).catch(
      (error) => console.warn('[Theme] Could not save appearance locally', error),
    );
  }

  async function load() {
    try {
      const text = (await secureStore.getItem(storageKey)) ?? (await takeOverLegacyChoices());
      // Also stores them, because they may come from an older version.
      void commit(readAppearance(text));
    } catch (error) {
      console.warn('[Theme] Could not load appearance', error);
    }
    if (closeController.signal.aborted) return;
    state.set((current) => ({ ...current, isLoading: false }));
    void sync();
  }

  async function takeOverLegacyChoices() {
    if (!userId || (await secureStore.getItem(LEGACY_OWNER_KEY))) return null;
    const readChoice = async (key: keyof AppearancePreferences) => [
      key,
      await secureStore.getItem(LEGACY_KEYS[key]),
    ];
    const values = Object.fromEntries(await Promise.all(appearanceKeys.map(readChoice)));
    if (!closeController.signal.aborted) await secureStore.setItem(LEGACY_OWNER_KEY, userId);
    return JSON.stringify({ values });
  }

  async function change(choice: Partial<AppearancePreferences>) {
    const valid = validAppearance(choice);
    const changed = appearanceKeys.filter((key) => key in valid);
    if (!changed.length) return;

    for (const key of changed) delete acceptedChoices[key];
    const { values, pending } = state.snapshot();
    await commit({ values: { ...values, ...valid }, pending: userId ? { ...pending, ...valid } : {} });
    await sync();
  }

  async function sync() {
    if (!userId || isSyncing || closeController.signal.aborted) return;
    isSyncing = true;
    try {
      while (await sendUnsent(userId)) emitProfileUpdated();
    } catch {
      // Pending choices are sent with the next sync.
    } finally {
      isSyncing = false;
    }
  }

  /** If anything was sent, returns true and is called again: the user may have changed something meanwhile. */
  async function sendUnsent(owner: string) {
    const fields = unsentAppearance(state.snapshot().pending, acceptedChoices);
    if (!Object.keys(fields).length) return false;

    const session = await getCurrentSession();
    if (closeController.signal.aborted || session?.user.id !== owner || !session.access_token) return false;

    isSending = true;
    try {
      // A profile that was requested before this change may not contain it.
      await queryClient.cancelQueries({ queryKey: queryKeys.userInit });
      if (closeController.signal.aborted) return false;
      await sendAppearance(fields, session.access_token, closeController.signal);
    } catch (error) {
      // Repeats the cancelled request.
      if (!closeController.signal.aborted)
        void queryClient.invalidateQueries({ queryKey: queryKeys.userInit });
      throw error;
    } finally {
      isSending = false;
    }
    if (closeController.signal.aborted) return false;
    acceptedChoices = { ...acceptedChoices, ...fields };
    return true;
  }

  function reconcile(profile: unknown) {
    // If the user changes A to B and back to A while B is being sent, the profile still says A. This must not confirm
    // A.
    if (isSending) return;
    const next = reconcileAppearance(state.snapshot(), profile);
    for (const key of appearanceKeys) if (!(key in next.pending)) delete acceptedChoices[key];
    void commit(next);
  }

  function syncAndRefresh() {
    if (!userId || state.snapshot().isLoading) return;
    void sync();
    emitProfileUpdated();
  }

  function open() {
    closeController = new AbortController();
    void load();
    const stopListening = onForegroundChange((isActive) => {
      if (isActive) syncAndRefresh();
    });
    const timer = setInterval(() => {
      if (hasPending() && isInForeground()) syncAndRefresh();
    }, RESEND_EVERY_MS);

    return () => {
      closeController.abort();
      stopListening();
      clearInterval(timer);
    };
  }

  return {
    userId,
    state,
    open,
    reconcile,
    setters: {
      setTheme: (color_theme: ThemeName) => change({ color_theme }),
      setColorMode: (appearance_mode: ColorModePreference) => change({ appearance_mode }),
      setFontStyle: (font_style: FontStyle) => change({ font_style }),
      setFontSize: (font_size: FontSize) => change({ font_size }),
    },
  };
}

async function sendAppearance(
  fields: Partial<AppearancePreferences>,
  accessToken: string,
  signal: AbortSignal,
) {
  // biome-ignore lint/plugin: What the service hasn’t confirmed goes out again with the next sync.
  await callApi(apiPath`user/profile`, {
    method: 'PATCH',
    body: fields,
    accessToken,
    deadlineMs: SEND_DEADLINE_MS,
    signal: signal,
  });
}
