import type { Store } from '@/services/createStore';
import { patch } from '@/services/watchStores';
import type { bootstrapLiveChat } from './bootstrapLiveChat';
import type { LivePlace } from './livePlace';
import type { LiveEngineState } from './liveVoice';

/** Where a call takes place, from its beginning to its end. Its chat is this one's, and nobody else's to choose. */
export type InPlace = { place: LivePlace; openingChat: Promise<string | null> | null };

type Opening = {
  bootstrap: typeof bootstrapLiveChat;
  /** Where the screens hear of it, unless the call is no longer theirs. */
  state: Store<LiveEngineState>;
  isShown: () => boolean;
  now: () => number;
  /** For a chat without a title. */
  untitled?: string;
  /** The user's words that caused it. */
  initialTranscript?: string;
};

/** Asks the service for the call's chat, and makes one where there is none. However many ask, it is asked once. */
export function openCallChat(call: InPlace, opening: Opening) {
  const { bootstrap, state, isShown, now, untitled = '', initialTranscript } = opening;
  async function open() {
    const { chatId, title, created } = await bootstrap(call.place);
    if (!chatId) return null;
    call.place = { ...call.place, chatId };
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
