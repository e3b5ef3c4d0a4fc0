import { keptRecords } from '@/services/kept';
import { asNumber, asRecord } from '@/services/parse';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { singleFlight } from '@/services/singleFlight';
import { wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { patchChatSettings } from '@/turns/data/chatTransport';
import type { FullChat } from './chats';
import { patchCachedDetail } from './optimisticEdits';

/** What was chosen for a chat's turns, as its record holds it. */
type ChatSettings = Partial<FullChat>;

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/** By chat: what the service doesn't have yet. The device keeps it for the next start. */
const unsent = new Map<string, ChatSettings>();
const kept = keptRecords('chat-settings:', { days: 2 });
const timers = new Map<string, ReturnType<typeof setTimeout>>();
onUserChange(() => {
  for (const timer of timers.values()) clearTimeout(timer);
  for (const left of [timers, unsent]) left.clear();
});

/** Newer than the record that the service still has. */
export const withUnsentSettings = (chat: FullChat): FullChat => ({ ...chat, ...unsent.get(chat.id) });

/** Shows at once, whichever chat is opened next. The service gets it `afterMs`, or when it can. */
export function saveChatSettings(chatId: string, settings: ChatSettings, afterMs = 0) {
  const all = { ...unsent.get(chatId), ...settings };
  unsent.set(chatId, all);
  void kept.at(chatId).write(all);
  patchCachedDetail<FullChat>(chatId, (detail) => ({ ...detail, ...settings }));
  clearTimeout(timers.get(chatId));
  const timer = setTimeout(() => void send(chatId).catch(() => {}), afterMs);
  timers.set(chatId, timer);
}

/** What an ended app had no time for. */
export async function sendKeptSettings() {
  for (const chatId of await kept.ids()) {
    const settings = unsent.has(chatId) ? null : await kept.at(chatId).read();
    if (settings) saveChatSettings(chatId, settings);
  }
}

const isRefused = (error: unknown) => {
  const status = asNumber(asRecord(error).httpStatus) ?? 0;
  return status >= 400 && status < 500 && ![401, 408, 429].includes(status);
};

const send = singleFlight(
  async (chatId: string) => {
    const stay = untilUserChange();
    let pause = FIRST_PAUSE_MS;
    for (;;) {
      const settings = unsent.get(chatId);
      if (!settings) return;
      try {
        await patchChatSettings(chatId, settings);
        if (stay.aborted) return;
        // The record may have been read for the first time meanwhile.
        patchCachedDetail<FullChat>(chatId, (detail) => ({ ...detail, ...unsent.get(chatId) }));
        letGo(chatId, settings);
      } catch (error) {
        console.warn('[ChatHomeScreen] chat-settings PATCH failed:', error);
        if (stay.aborted) return;
        if (isRefused(error)) letGo(chatId, settings);
        else {
          await wait(pause, stay);
          await untilOnline(stay);
          pause = Math.min(2 * pause, LONGEST_PAUSE_MS);
        }
      }
    }
  },
  (chatId) => chatId,
);

/** What has been chosen since then is still to go. */
function letGo(chatId: string, settings: ChatSettings) {
  const sent = asRecord(settings);
  const rest = Object.entries(unsent.get(chatId) ?? {}).filter(([name, value]) => sent[name] !== value);
  if (rest.length > 0) unsent.set(chatId, Object.fromEntries(rest));
  else {
    unsent.delete(chatId);
    void kept.at(chatId).remove();
  }
}
