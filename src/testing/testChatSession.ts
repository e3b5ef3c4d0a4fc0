import { readSelectedProjects, type SelectedProject } from '@/chat/data/chatScope';
import { type ChatSession, createChatSession, startChatSession } from '@/chat/screen/stores/chatSession';
import { endedReplyOf, visitOf } from '@/chat/screen/stores/conversation/conversation';
import { decideApproval } from '@/chat/screen/stores/send/answers';
import { firstApproval } from '@/chat/screen/stores/turn/interaction';
import { isBusy } from '@/chat/screen/stores/turn/turn';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { queryClient } from '@/services/queryClient';
import { supabase } from '@/services/session/supabase';
import { noteSignedInUser } from '@/services/session/userChange';
import { pollUntil, wait } from '@/services/timing';
import type { LiveVoiceController } from '@/voice/engine/liveVoice';
import { prepareService, signInNewUser } from './testUser';

/** The timeout is long, as the machine may be busy with other tests. */
export async function until(condition: () => unknown) {
  const result = await pollUntil(async () => condition(), {
    isDone: Boolean,
    intervalMs: 5,
    timeoutMs: 60_000,
  });
  if (!result) throw new Error(`It never came to this: ${condition}`);
}

export const [reef, cove] = readSelectedProjects([
  { id: 'reef', name: 'Reef' },
  { id: 'cove', name: 'Cove', isCommunity: true },
]) as [SelectedProject, SelectedProject];

export const recipe = {
  metadata: { id: 'r1', name: 'Echo', icon: '', color: '', variables: [] },
  prompt: 'Repeat: tide',
};

export const TURNS = /\/api\/chat\/harness$/;

/** Returns a picked file with a `blob:` URL, as in a browser. */
export const pickFile = () => ({
  id: 'f1',
  type: 'document' as const,
  uri: URL.createObjectURL(new Blob(['boat,time\nTern,07:20'], { type: 'text/csv' })),
  name: 'boats.csv',
  mimeType: 'text/csv',
  size: 20,
});

const running = new Set<() => Promise<void>>();

/** Call this in `afterEach`. */
export async function stopTestChats() {
  for (const stop of running) await stop();
}

/** Starts a chat session for a new user, without the chat's screen. */
export async function startTestChat(options: object = {}, call?: LiveVoiceController) {
  const user = await signInNewUser({ pace: 0, ...options });
  const chat = createChatSession(call);
  const alerts: AlertRequest[] = [];
  // The first of these functions stops the chat session.
  const stops = [startChatSession(chat), registerHost((alert) => alerts.push(alert))];

  /** Simulates a restart of the app with what is stored on the device. */
  async function restart(whileClosed?: () => PromiseLike<unknown>) {
    stops.shift()?.();
    await wait(50);
    noteSignedInUser(null);
    await whileClosed?.();
    queryClient.clear();
    noteSignedInUser(user.id);
    const next = createChatSession();
    stops.unshift(startChatSession(next));
    return next;
  }
  const fetchSpy = jest.spyOn(globalThis, 'fetch');
  const warn = jest.spyOn(console, 'warn').mockImplementation();

  async function stop() {
    running.delete(stop);
    for (const end of stops) end();
    await supabase.removeAllChannels();
    queryClient.clear();
    fetchSpy.mockRestore();
    warn.mockRestore();
  }
  running.add(stop);

  return {
    chat,
    restart,
    /** Simulates that the user leaves the screen. */
    leave: () => stops.shift()?.(),
    alerts,
    /** Makes this user's next request fail, or delays it: see `local-service/core/faults.ts`. */
    fault: (fault: object) => prepareService('/local/faults', { for: user.id, ...fault }),
    /** Returns the bodies of the requests to a path. */
    sentTo: (path: RegExp) =>
      fetchSpy.mock.calls
        .filter(([url, request]) => path.test(String(url)) && typeof request?.body === 'string')
        .map(([, request]) => JSON.parse(String(request?.body))),
    stop,
  };
}

export const textsOf = (chat: ChatSession) => chat.messages.getMessages().map(({ content }) => content);

/** Answers a permission request. */
export const decide = (chat: ChatSession, decision: 'allow' | 'deny') =>
  decideApproval(chat, firstApproval(chat.interaction.snapshot())?.callId ?? '', decision);

/** Waits until the turn has ended, and the service's copy of the reply has been read. */
export const untilSettled = (chat: ChatSession) =>
  until(() => !isBusy(chat) && endedReplyOf(visitOf(chat)) === null);
