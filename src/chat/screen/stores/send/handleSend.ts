import { armPreset } from '@/chat/composer/stores/armedPreset';
import { takeSlashPreset } from '@/models/data/harnessPresets';
import type { ChatSession } from '../chatSession';
import { sendToLiveVoice } from '../links/voice';
import { answerFromComposer } from './answers';
import { sendChatTurn } from './sendChatTurn';

/** The composer's send button: the text answers open questions, goes to a voice call, arms a preset, or is sent. */
export function handleSend(chat: ChatSession) {
  if (chat.interaction.snapshot().questionnaire?.requestId) return void answerFromComposer(chat);
  const { attachments, recipe, isEntryPending } = chat.composer.snapshot();
  if (isEntryPending) return;

  const text = chat.draft.getSnapshot();
  const isOnlyText = attachments.length === 0 && !recipe;
  if (isOnlyText && sendToLiveVoice(chat, text.trim())) return chat.draft.set('');
  chat.links.snapshot().enhancer?.abort();
  chat.links.snapshot().enhancer?.dismissUndo();
  if (!text.startsWith('/')) return void sendChatTurn(chat);

  const command = takeSlashPreset(text);
  if (!command) return;
  armPreset(command.preset);
  // The command itself is no part of any message.
  chat.draft.set(command.rest);
  if (command.rest || !isOnlyText) void sendChatTurn(chat);
}
