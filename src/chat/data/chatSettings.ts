import { deviceRecords } from '@/services/deviceRecords';
import { asNumber, asRecord } from '@/services/parse';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { singleFlight } from '@/services/singleFlight';
import { wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { patchChatSettings } from '@/turns/data/chatTransport';
import type { FullChat } from './chats';
import { patchCachedDetail } from './optimisticEdits';

/** What the user has chosen for a chat, such as the model, as columns of the chat's row. */
type ChatSettings = Partial<FullChat>;

const FIRST_RETRY_MS = 2000;
const LONGEST_RETRY_MS = 60_000;

/** Settings that the service doesn't have yet, by chat id. */
const unsent = new Map<string, ChatSettings>();
const storedSettings = deviceRecords('chat-settings:', { days: 2 });
const timers = new Map<string, ReturnType<typeof setTimeout>>();
onUserChange(() => {
  for (const timer of timers.values()) clearTimeout(timer);
  for (const map of [timers, unsent]) map.clear();
});

export const withUnsentSettings = (chat: FullChat): FullChat => ({ ...chat, ...unsent.get(chat.id) });

/** Changes the settings on this device at once, and sends them after `afterMs`, with retries. */
export function saveChatSettings(chatId: string, settings: ChatSettings, afterMs = 0) {
  const all = { ...unsent.get(chatId), ...settings };
  unsent.set(chatId, all);
  void storedSettings.at(chatId).write(all);
  patchCachedDetail<FullChat>(chatId, (detail) => ({ ...detail, ...settings }));
  clearTimeout(timers.get(chatId));
  const timer = setTimeout(() => void send(chatId).catch(() => {}), afterMs);
  timers.set(chatId, timer);
}

export async function sendStoredSettings() {
  for (const chatId of await storedSettings.ids()) {
    const settings = unsent.has(chatId) ? null : await storedSettings.at(chatId).read();
    if (settings) saveChatSettings(chatId, settings);
  }
}

/** After an expired token (401), a timeout (408) or too many requests (429), a retry may succeed. */
const isRetryUseless = (error: unknown) => {
  const status = asNumber(asRecord(error).httpStatus) ?? 0;
  return status >= 400 && status < 500 && ![401, 408, 429].includes(status);
};

const send = singleFlight(
  async (chatId: string) => {
    const userChange = untilUserChange();
    let retryDelay = FIRST_RETRY_MS;
    for (;;) {
      const settings = unsent.get(chatId);
      if (!settings) return;
      try {
        await patchChatSettings(chatId, settings);
        if (userChange.aborted) return;
        // If the chat was loaded during the request, its cached copy may lack the settings.
        patchCachedDetail<FullChat>(chatId, (detail) => ({ ...detail, ...unsent.get(chatId) }));
        removeSent(chatId, settings);
      } catch (error) {
        console.warn('[ChatHomeScreen] chat-settings PATCH failed:', error);
        if (userChange.aborted) return;
        if (isRetryUseless(error)) removeSent(chatId, settings);
        else {
          await wait(retryDelay, userChange);
          await untilOnline(userChange);
          retryDelay = Math.min(2 * retryDelay, LONGEST_RETRY_MS);
        }
      }
    }
  },
  (chatId) => chatId,
);

/** Removes settings that were sent, unless they have changed since. */
function removeSent(chatId: string, settings: ChatSettings) {
  const sent = asRecord(settings);
  const rest = Object.entries(unsent.get(chatId) ?? {}).filter(([name, value]) => sent[name] !== value);
  if (rest.length > 0) unsent.set(chatId, Object.fromEntries(rest));
  else {
    unsent.delete(chatId);
    void storedSettings.at(chatId).remove();
  }
}
