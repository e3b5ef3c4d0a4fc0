import { composerTexts } from '@/chat/composer/composerTexts.copy';
import { armPreset } from '@/chat/composer/stores/nextMessage';
import { currentIosUiText } from '@/i18n/uiText';
import { takeSlashPreset } from '@/models/data/harnessPresets';
import { showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { sendToLiveVoice } from '../features/voice';
import { afterLastWords } from './afterLastWords';
import { answerFromComposer } from './answers';
import { say } from './say';

/** The composer's send button: the text answers open questions, goes to a voice call, arms a preset, or is sent. */
export function handleSend(chat: ChatSession) {
  // The questions' card waits for what is being dictated into its own fields as well.
  if (chat.interaction.snapshot().questionnaire?.requestId) return void answerFromComposer(chat);
  void afterLastWords(chat, () => sendWritten(chat));
}

function sendWritten(chat: ChatSession) {
  if (chat.conversation.snapshot().isEntryPending) return;
  const { attachments, recipe } = chat.next.snapshot();

  // Half a rewrite is nobody's message.
  chat.draft.endRewrite();
  const text = chat.draft.text();
  const isOnlyText = attachments.length === 0 && !recipe;
  if (isOnlyText && sendToLiveVoice(chat, text.trim())) return chat.draft.handOver().leave();
  if (!chat.draft.isSlash()) return void say(chat);

  const command = takeSlashPreset(text);
  if (!command)
    return showFailure(
      currentIosUiText(
        composerTexts,
        'A “/” at the start looks for a recipe. To send this as text, put a space before it.',
      ),
    );
  armPreset(chat.next, command.preset);
  // The command itself is no part of any message.
  chat.draft.type(command.rest);
  if (command.rest || !isOnlyText) void say(chat);
}
