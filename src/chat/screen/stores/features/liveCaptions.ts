/*
 * Turns what is said and typed in a call into chat messages and keeps them in the chat's voice
 * state. Whenever the call, the captions mode or the conversation changes, `showCaptions` builds
 * the list anew from the merged turns. It passes in the captions shown before, so that unchanged
 * ones can be reused. If the call doesn't belong to the open conversation, the list is reset.
 */
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { type Stop, watch } from '@/services/watchStores';
import { type MergedLiveTurn, normalizeLiveTurns } from '@/voice/engine/liveTurns';
import type { LiveVoiceState } from '@/voice/engine/liveVoice';
import { captionsMode } from '@/voice/ui/stores/captionsMode';
import type { ChatSession } from '../chatSession';
import { changeVoice, isCallInConversation, NO_VOICE } from './voice';

// Captions show what is said in a voice call as messages, before the service has stored it.

type Call = Pick<LiveVoiceState, 'turns' | 'settings' | 'liveProvider'>;

const MODELS = { gemini: 'google/gemini-live', 'gpt-live': 'openai/gpt-live' };

/**
 * The id joins those of all merged turns: "a" and "b" give `live-a-b`. If another turn is merged
 * in later, the caption therefore counts as a different message.
 */
function toCaption(turn: MergedLiveTurn, { settings, liveProvider }: Call): ChatMessage {
  const isModel = turn.role === 'model';
  return {
    id: `live-${turn.sourceTurnIds.join('-')}`,
    role: isModel ? 'assistant' : 'user',
    content: turn.transcript,
    createdAt: turn.timestamp,
    isStreaming: turn.isActive,
    model_used: isModel ? MODELS[liveProvider] : null,
    voiceMetadata: { v: 1, kind: turn.isTyped ? 'text' : 'speech' },
    liveMetadata: {
      turnKey: turn.id,
      sourceTurnIds: turn.sourceTurnIds,
      // The voice engines don't keep the audio.
      audioChunks: [],
      sampleRate: isModel ? 24_000 : 16_000,
      isActive: turn.isActive,
      isProvisional: true,
      personaAvatarUrl: isModel ? settings.personaPortraitUrl : null,
      personaAccent: isModel ? settings.personaAccent : null,
    },
  };
}

/**
 * Fields that aren't compared, such as `createdAt`, don't replace a caption when they alone
 * change.
 */
const isSameCaption = (one: ChatMessage, other: ChatMessage) =>
  one.id === other.id &&
  one.content === other.content &&
  one.isStreaming === other.isStreaming &&
  one.liveMetadata?.personaAvatarUrl === other.liveMetadata?.personaAvatarUrl &&
  one.liveMetadata?.personaAccent === other.liveMetadata?.personaAccent;

/** `normalizeLiveTurns` has merged the typed text with what was spoken right before or after it. */
function onlyTyped(merged: MergedLiveTurn, turns: Call['turns']): MergedLiveTurn[] {
  // If "Hi" and "there" were typed around spoken words, this gives "Hi there" with the time of
  // "Hi". A turn without typed text gives an empty list, so `flatMap` drops it.
  const typed = turns.filter(({ id, isTyped }) => isTyped && merged.sourceTurnIds.includes(id));
  const transcript = typed.map((turn) => turn.transcript).join(' ');
  return typed[0] ? [{ ...merged, transcript, timestamp: typed[0].timestamp }] : [];
}

/** Unchanged messages stay the same objects. */
function liveCaptionMessages(call: Call, isFull: boolean, before: ChatMessage[]) {
  const merged = normalizeLiveTurns(call.turns);
  const turns = isFull ? merged : merged.flatMap((turn) => onlyTyped(turn, call.turns));
  const captions = turns.map((turn, index) => {
    const caption = toCaption(turn, call);
    return before[index] && isSameCaption(before[index], caption) ? before[index] : caption;
  });
  // The lengths are compared too, as `every` would also accept a list that has only lost its last
  // captions.
  return captions.length === before.length && captions.every((caption, index) => caption === before[index])
    ? before
    : captions;
}

/** With full captions, shows all of the call, otherwise only what was typed. */
export const showCaptions = (chat: ChatSession): Stop =>
  watch([chat.call, captionsMode, chat.conversation], () => {
    const isFull = captionsMode.snapshot() === 'full';
    // `chat.voice` is read but not watched, as the change below would otherwise trigger this
    // watcher again.
    const { captions } = chat.voice.snapshot();
    changeVoice(chat, {
      captions: isCallInConversation(chat)
        ? liveCaptionMessages(chat.call.snapshot(), isFull, captions)
        : NO_VOICE.captions,
    });
  });
