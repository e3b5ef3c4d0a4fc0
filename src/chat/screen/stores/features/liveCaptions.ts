import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { type Stop, watch } from '@/services/watchStores';
import { type MergedLiveTurn, normalizeLiveTurns } from '@/voice/engine/liveTurns';
import type { LiveVoiceState } from '@/voice/engine/liveVoice';
import { captionsMode } from '@/voice/ui/stores/captionsMode';
import type { ChatSession } from '../chatSession';
import { isCallsConversation, NO_VOICE, showOfCall } from './voice';

type Call = Pick<LiveVoiceState, 'turns' | 'settings' | 'liveProvider'>;

const MODELS = { gemini: 'google/gemini-live', 'gpt-live': 'openai/gpt-live' };

function toCaption(turn: MergedLiveTurn, { settings, liveProvider }: Call): ChatMessage {
  const isModel = turn.role === 'model';
  return {
    id: `live-${turn.sourceTurnIds.join('-')}`,
    role: isModel ? 'assistant' : 'user',
    content: turn.transcript,
    createdAt: turn.timestamp,
    isStreaming: turn.isActive,
    model_used: isModel ? MODELS[liveProvider] : null,
    liveMetadata: {
      turnKey: turn.id,
      sourceTurnIds: turn.sourceTurnIds,
      // The engines keep no sound.
      audioChunks: [],
      sampleRate: isModel ? 24_000 : 16_000,
      isActive: turn.isActive,
      isProvisional: true,
      personaAvatarUrl: isModel ? settings.personaPortraitUrl : null,
      personaAccent: isModel ? settings.personaAccent : null,
    },
  };
}

const looksSame = (one: ChatMessage, other: ChatMessage) =>
  one.id === other.id &&
  one.content === other.content &&
  one.isStreaming === other.isStreaming &&
  one.liveMetadata?.personaAvatarUrl === other.liveMetadata?.personaAvatarUrl &&
  one.liveMetadata?.personaAccent === other.liveMetadata?.personaAccent;

/** A call's turns as messages. Those that haven't changed stay the objects they were, and so does the list. */
function liveCaptionMessages(call: Call, before: ChatMessage[]) {
  const captions = normalizeLiveTurns(call.turns).map((turn, at) => {
    const caption = toCaption(turn, call);
    return before[at] && looksSame(before[at], caption) ? before[at] : caption;
  });
  return captions.length === before.length && captions.every((caption, at) => caption === before[at])
    ? before
    : captions;
}

/** With full captions the conversation shows what its call says. */
export const showCaptions = (chat: ChatSession): Stop =>
  watch([chat.call, captionsMode, chat.conversation], () => {
    const isShown = captionsMode.snapshot() === 'full' && isCallsConversation(chat);
    const { captions } = chat.voice.snapshot();
    showOfCall(chat, {
      captions: isShown ? liveCaptionMessages(chat.call.snapshot(), captions) : NO_VOICE.captions,
    });
  });
