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

/** The account that took over the choices made before they were kept for each account. */
const LEGACY_OWNER_KEY = 'marrowtide_appearance_v3_owner';
const LEGACY_KEYS = {
  color_theme: 'marrowtide_theme_v2',
  appearance_mode: 'marrowtide_color_mode',
  font_style: 'marrowtide_font_style',
  font_size: 'marrowtide_font_size',
};

export type AccountAppearance = ReturnType<typeof createAccountAppearance>;

/** One account's appearance: kept on this device, sent to the service's profile and taken over from it. */
export function createAccountAppearance(userId: string | null) {
  const storageKey = appearanceStorageKey(userId);
  const state = createStore<StoredAppearance & { isLoading: boolean }>({
    ...readAppearance(),
    isLoading: true,
  });

  /** Aborted when the account goes: whatever is on its way stops at its next step. */
  let closing = new AbortController();
  const inTurn = createTaskQueue();
  /** What the service accepted last. A new choice forgets it, so that A, B, A sends A again. */
  let sent: Partial<AppearancePreferences> = {};
  let isSyncing = false;
  let isSending = false;

  const hasPending = () => Object.keys(state.snapshot().pending).length > 0;

  /** Writes follow each other in the order of the commits. */
  function commit({ values, pending }: StoredAppearance) {
    if (closing.signal.aborted) return inTurn(async () => {});
    state.set((current) => ({ ...current, values, pending }));
    return inTurn(() => secureStore.setItem(storageKey, JSON.stringify({ values, pending }))).catch((error) =>
      console.warn('[Theme] Could not save appearance locally', error),
    );
  }

  async function load() {
    try {
      const text = (await secureStore.getItem(storageKey)) ?? (await takeOverLegacyChoices());
      void commit(readAppearance(text));
    } catch (error) {
      console.warn('[Theme] Could not load appearance', error);
    }
    if (closing.signal.aborted) return;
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
    if (!closing.signal.aborted) await secureStore.setItem(LEGACY_OWNER_KEY, userId);
    return JSON.stringify({ values });
  }

  async function change(choice: Partial<AppearancePreferences>) {
    const valid = validAppearance(choice);
    const changed = appearanceKeys.filter((key) => key in valid);
    if (!changed.length) return;

    for (const key of changed) delete sent[key];
    const { values, pending } = state.snapshot();
    await commit({ values: { ...values, ...valid }, pending: userId ? { ...pending, ...valid } : {} });
    await sync();
  }

  async function sync() {
    if (!userId || isSyncing || closing.signal.aborted) return;
    isSyncing = true;
    try {
      while (await sendUnsent(userId)) emitProfileUpdated();
    } catch {
      // What is pending stays pending, and the next trigger sends it again.
    } finally {
      isSyncing = false;
    }
  }

  /** Whether something was sent, and more may have been chosen meanwhile. */
  async function sendUnsent(owner: string) {
    const fields = unsentAppearance(state.snapshot().pending, sent);
    if (!Object.keys(fields).length) return false;

    const session = await getCurrentSession();
    if (closing.signal.aborted || session?.user.id !== owner || !session.access_token) return false;

    isSending = true;
    try {
      // A profile read before this change would undo it.
      await queryClient.cancelQueries({ queryKey: queryKeys.userInit });
      if (closing.signal.aborted) return false;
      await sendAppearance(fields, session.access_token, closing.signal);
    } catch (error) {
      // The cancelled fetch has to be made up for; after a success "profile-updated" does that.
      if (!closing.signal.aborted) void queryClient.invalidateQueries({ queryKey: queryKeys.userInit });
      throw error;
    } finally {
      isSending = false;
    }
    if (closing.signal.aborted) return false;
    sent = { ...sent, ...fields };
    return true;
  }

  function reconcile(profile: unknown) {
    // While a choice is on its way the profile may still hold the one before it, and agreeing with
    // that would settle a newer choice that was never sent. Every send ends in a fresh profile.
    if (isSending) return;
    const next = reconcileAppearance(state.snapshot(), profile);
    for (const key of appearanceKeys) if (!(key in next.pending)) delete sent[key];
    void commit(next);
  }

  function syncAndRefresh() {
    if (!userId || state.snapshot().isLoading) return;
    void sync();
    emitProfileUpdated();
  }

  /** Reads what the device holds and keeps it in step until the returned function is called. */
  function open() {
    closing = new AbortController();
    void load();
    const stopListening = onForegroundChange((isActive) => {
      if (isActive) syncAndRefresh();
    });
    const timer = setInterval(() => {
      if (hasPending() && isInForeground()) syncAndRefresh();
    }, RESEND_EVERY_MS);

    return () => {
      closing.abort();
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
  closing: AbortSignal,
) {
  // biome-ignore lint/plugin: What the service hasn’t confirmed goes out again with the next sync.
  await callApi(apiPath`user/profile`, {
    method: 'PATCH',
    body: fields,
    accessToken,
    deadlineMs: SEND_DEADLINE_MS,
    signal: closing,
  });
}
