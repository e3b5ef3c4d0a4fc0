import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { openCallChat } from '@/voice/engine/callChat';
import { normalizeLiveTurns } from '@/voice/engine/liveTurns';
import type { Call, Gemini } from '../gemini';
import type { LiveSavedTurn, LiveSavePayload } from './liveSessionApi';

/** Returns null if the chat can't be created. */
export async function ensureChatId(gemini: Gemini, call: Call, initialTranscript?: string) {
  if (call.conversation.chatId) return call.conversation.chatId;
  const { world, state } = gemini;
  try {
    const chatId = await openCallChat(call, {
      bootstrap: world.service.bootstrapLiveChat,
      state,
      // Until the next call begins.
      isShown: () => gemini.lastCall === call,
      now: world.clock.now,
      untitled: currentIosUiText(chatTexts, 'New Chat'),
      initialTranscript,
    });
    // The device has stored the turns without a chat. With its id, a later save doesn't create another one.
    if (gemini.call === call) void storeOnDevice(gemini, call);
    return chatId;
  } catch (error) {
    console.warn('[GeminiLive] Failed to bootstrap chat:', error);
    return null;
  }
}

function buildSavePayload({ state }: Gemini, call: Call): LiveSavePayload | null {
  const { turns: spoken, sessionElapsed } = state.snapshot();
  const turns = normalizeLiveTurns(spoken).map(
    ({ sourceTurnIds, role, transcript, durationMs, timestamp }): LiveSavedTurn => ({
      clientTurnIds: sourceTurnIds,
      role,
      transcript,
      durationMs,
      timestamp: new Date(timestamp).toISOString(),
    }),
  );
  if (turns.length === 0) return null;
  return {
    chatId: call.conversation.chatId ?? undefined,
    sessionId: call.sessionId ?? undefined,
    ...call.tokens,
    sessionDurationSeconds: sessionElapsed || undefined,
    turns,
  };
}

export async function storeOnDevice(gemini: Gemini, call: Call) {
  const payload = buildSavePayload(gemini, call);
  if (!payload) return;
  await gemini.world.service.storeTurns(payload, { callId: call.id, userId: await call.userId });
}

/** Reads the turns before the first `await`, as the engine may then begin the next call. */
export async function saveLiveConversation(gemini: Gemini, call: Call, queueOnFailure: boolean) {
  const payload = buildSavePayload(gemini, call);
  if (!payload) return null;
  // If the call's chat is still being created, `payload` doesn't have its id yet.
  await call.openingChat?.catch(() => null);
  const chatId = call.conversation.chatId ?? undefined;
  const owner = { callId: call.id, userId: await call.userId };
  return gemini.world.service.saveEndedCall({ ...payload, chatId }, { ...owner, queueOnFailure });
}
