import { NOTE_MAX_CHARS } from '@/chat/activity/data/questionnaireAnswers';
import { readQuestionnaireDraft } from '@/chat/activity/stores/questionnaireMemory';
import { textToSend } from '@/chat/composer/data/draft';
import { armPreset } from '@/chat/composer/stores/nextMessage';
import { composerTexts } from '@/i18n/composerTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { takeSlashPreset } from '@/models/data/harnessPresets';
import { showAlert } from '@/services/alerts';
import type { Questionnaire } from '@/turns/data/turnTypes';
import { sayInCall } from '@/voice/engine/sayInCall';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { isWrittenForCall } from '../features/voice';
import { openQuestionnaireOf } from '../turn/interaction';
import { answerFromComposer } from './answers';
import { say } from './say';
import { whenComposerReady } from './whenComposerReady';

/**
 * The text answers open questions, goes to a voice call, or is sent. With "/image a red kite", this selects a preset
 * and sends the rest. Waits for dictations, and for files that are still loading (`reading`).
 */
export function handleSend(chat: ChatSession, reading?: Promise<unknown>[]) {
  function send() {
    const questionnaire = openQuestionnaireOf(chat);
    // Questions without an id can't be answered yet.
    const isAnswer = questionnaire?.requestId && !isNewTask(chat, questionnaire);
    return isAnswer ? answerFromComposer(chat) : sendWritten(chat);
  }
  // The text and files stay in the composer, so the next send would deliver them to the other chat.
  const reportUnsent = () =>
    showAlert(chatText('notSent.title'), undefined, undefined, { isUnexpected: true });
  void whenComposerReady(chat, send, reading, reportUnsent);
}

/**
 * Whether the message has what answers can't have, such as a preset or a text that is too long for their note, while the
 * user has left the questions of an ended run unanswered.
 */
function isNewTask(chat: ChatSession, { requestId, parked }: Questionnaire) {
  const card = readQuestionnaireDraft(requestId);
  const isAnswered =
    card && (card.manual.length > 0 || card.notes.trim() || Object.keys(card.files).length > 0);
  if (!parked || isAnswered) return false;
  const { preset, skills, recipe } = chat.next.snapshot();
  const text = chat.draft.text();
  const isTooLong = text.trim().length > NOTE_MAX_CHARS;
  return isTooLong || Boolean(preset || recipe || takeSlashPreset(text)) || skills.length > 0;
}

function sendWritten(chat: ChatSession) {
  // A link's settings are still being applied.
  if (chat.conversation.snapshot().isEntryPending) return;
  const { attachments, recipe } = chat.next.snapshot();

  // Instead of an unfinished rewrite, send what the user wrote.
  chat.draft.endRewrite();
  const text = textToSend(chat.draft.snapshot());
  const isOnlyText = attachments.length === 0 && !recipe;
  // The field may only show the previous message, which is still being sent.
  if (isOnlyText && !text.trim()) return;
  if (isOnlyText && isWrittenForCall(chat)) return void sayInCall(chat.call, chat.draft);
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
  chat.draft.type(command.rest);
  // "/image" alone only selects the preset.
  if (command.rest || !isOnlyText) void say(chat);
}
