import { type ChatSession, createChatSession, startChatSession } from '@/chat/screen/stores/chatSession';
import { endedReplyOf, visitOf } from '@/chat/screen/stores/conversation/conversation';
import { isBusy } from '@/chat/screen/stores/turn/turn';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { queryClient } from '@/services/queryClient';
import { supabase } from '@/services/session/supabase';
import { noteSignedInUser } from '@/services/session/userChange';
import { pollUntil, wait } from '@/services/timing';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { prepareService, signInNewUser } from './testUser';

/** Beside other work it may have to wait for its turn. */
export async function until(isSo: () => unknown) {
  const result = await pollUntil(async () => isSo(), { isDone: Boolean, intervalMs: 5, timeoutMs: 60_000 });
  if (!result) throw new Error(`It never came to this: ${isSo}`);
}

/** For tests: a chat screen's machines without the screen, for a new user. Call `stop` afterwards. */
export async function startTestChat(options: object = {}, call?: LiveVoiceController) {
  const user = await signInNewUser({ pace: 0, ...options });
  const chat = createChatSession(call);
  const alerts: AlertRequest[] = [];
  const stops = [startChatSession(chat), registerHost((alert) => alerts.push(alert))];

  /** The app has ended, and begins again with what lies on the device. */
  async function restart() {
    stops.shift()?.();
    await wait(50);
    noteSignedInUser(null);
    queryClient.clear();
    noteSignedInUser(user.id);
    const next = createChatSession();
    stops.unshift(startChatSession(next));
    return next;
  }
  const fetchSpy = jest.spyOn(globalThis, 'fetch');
  const warn = jest.spyOn(console, 'warn').mockImplementation();

  return {
    chat,
    restart,
    /** The screen has gone, and the app goes on. */
    leave: () => stops.shift()?.(),
    alerts,
    fault: (fault: object) => prepareService('/local/faults', { for: user.id, ...fault }),
    /** The bodies that were sent to a path. */
    sentTo: (path: RegExp) =>
      fetchSpy.mock.calls
        .filter(([url, request]) => path.test(String(url)) && typeof request?.body === 'string')
        .map(([, request]) => JSON.parse(String(request?.body))),
    async stop() {
      for (const stop of stops) stop();
      await supabase.removeAllChannels();
      queryClient.clear();
      fetchSpy.mockRestore();
      warn.mockRestore();
    },
  };
}

export const textsOf = (chat: ChatSession) => chat.messages.getMessages().map(({ content }) => content);

/** The turn has ended, and the service's copy has been read. */
export const untilSettled = (chat: ChatSession) =>
  until(() => !isBusy(chat) && endedReplyOf(visitOf(chat)) === null);
