/*
 * Connects a Gemini Live call with its chat on the service: makes the chat when it is first
 * needed, and hands over the spoken turns for saving. `gemini.chatId` holds the chat once it is
 * known, and `call.bootstrap` the request that is still running, which a save waits for so that
 * its turns go into the same chat.
 */
import { chatTexts } from '@/chat/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { patch } from '@/services/watchStores';
import type { Call, Gemini } from '../gemini/gemini';
import { normalizeLiveTurns } from '../liveTurns';
import type { LiveSavedTurn } from './liveSessionApi';

/** The chat of the conversation, made now where there is none. Null when that fails. */
export async function ensureChatId(gemini: Gemini, call: Call, initialTranscript?: string) {
  if (gemini.chatId) return gemini.chatId;
  // Callers that come while a request is running share it, so only one chat is requested, with the
  // first caller's transcript. Clearing it afterwards lets a later caller try again after a
  // failure.
  call.bootstrap ??= bootstrapChat(gemini, call, initialTranscript).finally(() => {
    call.bootstrap = null;
  });
  return call.bootstrap;
}

async function bootstrapChat(gemini: Gemini, call: Call, initialTranscript?: string) {
  const { world, state } = gemini;
  try {
    const { chatId, title, created } = await world.service.bootstrapGeminiLiveChat(gemini.bootstrapContext);
    // If another call has begun meanwhile, the state is now about that one. The id still goes to
    // whoever waited for it.
    if (!chatId || gemini.lastCall !== call) return chatId;
    gemini.chatId = chatId;
    patch(state, {
      sessionChatId: chatId,
      lastBootstrappedChat: {
        chatId,
        title: title ?? currentIosUiText(chatTexts, 'New Chat'),
        created,
        bootstrappedAt: world.clock.now(),
        initialTranscript,
      },
    });
    return chatId;
  } catch (error) {
    console.warn('[GeminiLive] Failed to bootstrap chat:', error);
    return null;
  }
}

/** Reads the conversation at once, so the engine may go on to the next while this waits. */
export async function saveLiveConversation(gemini: Gemini, call: Call, queueOnFailure: boolean) {
  const { turns: spoken, sessionElapsed } = gemini.state.snapshot();
  const turns = normalizeLiveTurns(spoken).map(
    ({ sourceTurnIds, role, transcript, durationMs, timestamp }): LiveSavedTurn => ({
      clientTurnIds: sourceTurnIds,
      role,
      transcript,
      durationMs,
      timestamp: new Date(timestamp).toISOString(),
    }),
  );
  // If nothing was said, there is nothing to save, and no chat is made.
  if (turns.length === 0) return null;
  const payload = {
    chatId: gemini.chatId ?? (await call.bootstrap) ?? undefined,
    sessionId: call.sessionId ?? undefined,
    ...call.tokens,
    sessionDurationSeconds: sessionElapsed || undefined,
    turns,
  };
  // The owner comes from the call, not from whoever is signed in by now.
  return gemini.world.service.saveOrKeep(payload, { userId: await call.userId, queueOnFailure });
}
