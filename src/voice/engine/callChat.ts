import type { Store } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import type { bootstrapLiveChat } from './bootstrapLiveChat';
import type { LiveConversation } from './liveConversation';
import type { LiveEngineState } from './liveVoice';

/** The conversation of a call, and the running request for its chat. */
export type CallChat = { conversation: LiveConversation; openingChat: Promise<string | null> | null };

type ChatRequest = {
  bootstrap: typeof bootstrapLiveChat;
  state: Store<LiveEngineState>;
  /** Whether `state` still shows this call, and may get its chat. */
  isShown: () => boolean;
  now: () => number;
  /** The title to show if the chat has none. */
  untitled?: string;
  initialTranscript?: string;
};

/** Requests the call's chat, which the service creates if there is none. Concurrent callers share the first request. */
export function openCallChat(call: CallChat, request: ChatRequest) {
  const { bootstrap, state, isShown, now, untitled = '', initialTranscript } = request;
  async function open() {
    const { chatId, title, created } = await bootstrap(call.conversation);
    if (!chatId) return null;
    call.conversation = { ...call.conversation, chatId };
    if (isShown())
      patch(state, {
        sessionChatId: chatId,
        lastBootstrappedChat: {
          chatId,
          title: title ?? untitled,
          created,
          bootstrappedAt: now(),
          initialTranscript,
        },
      });
    return chatId;
  }
  call.openingChat ??= open().finally(() => {
    call.openingChat = null;
  });
  return call.openingChat;
}
