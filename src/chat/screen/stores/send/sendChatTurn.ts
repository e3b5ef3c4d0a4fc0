import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { noteDraftSent } from '@/chat/composer/stores/draftPersistence';
import type { MessageAttachment } from '@/chat/data/attachments/messageAttachment';
import { getUploadErrorAlert } from '@/chat/data/attachments/uploadErrorAlert';
import { ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { markListsStale } from '@/chat/data/chats';
import { type ChatMessage, timeForNextMessage } from '@/chat/messages/data/chatMessage';
import { hasTypedMeetingMention } from '@/chat/screen/data/turnRequest';
import { shownLocale } from '@/i18n/shownLocale';
import type { AIMode } from '@/models/data/chatModes';
import { expectedTurnModel } from '@/models/effort/data/harnessBench';
import { showAlert } from '@/services/alerts';
import { randomUuid } from '@/services/device/system/randomUuid';
import { chatText, showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { replaceMeetings } from '../choices/scope';
import { changeComposer, clearComposer, EMPTY_COMPOSER, setAttachments } from '../composer';
import { changeConversation, chatIdOf } from '../conversation/conversation';
import { removeTurn } from '../turn/endings';
import { runOf } from '../turn/followUps';
import { resetInteraction } from '../turn/interaction';
import { type AnswerInTurn, beginTurn, isRunning, type Send, type Turn } from '../turn/turn';
import { createChatFor, loadHistory, mintChat, openStream, uploadFiles } from './sendSteps';

export type SendOptions = {
  aiMode?: AIMode;
  /** The reply whose questions before a plan the text answers. */
  interviewMessageId?: string;
  /** What the user wrote during the last turn, whose run didn't take it in. */
  queuedFollowUp?: boolean;
  /** Uploaded already: those of a message that is sent again. */
  files?: MessageAttachment[];
  /** The answers to a parked questionnaire. */
  questionnaire?: AnswerInTurn & { files: MessageAttachment[]; userId: string; assistantId: string };
};

/** What the user is told when a step fails. */
const FAILURES = {
  upload(error: unknown) {
    const { title, message } = getUploadErrorAlert(error, undefined, shownLocale.snapshot());
    showAlert(title, message);
  },
  conversation(error: unknown) {
    console.warn('[Chat] Failed to create chat:', error);
    showChatError('error.createChat');
  },
  other(error: unknown) {
    console.warn('[Chat] Failed to send:', error);
    showChatError('error.generic');
  },
};

/**
 * The one way to start a turn: with the given text, else with what the composer holds. True when its stream
 * has opened. Until then a stop or a failure puts everything back as it was.
 */
export async function sendChatTurn(
  chat: ChatSession,
  given?: string,
  options?: SendOptions,
): Promise<boolean> {
  const { questionnaire, queuedFollowUp, aiMode } = options ?? {};
  // The user didn't press send for these, so what waits in the composer stays there.
  const isQuiet = Boolean(questionnaire || queuedFollowUp);
  const { attachments, recipe } = isQuiet ? EMPTY_COMPOSER : chat.composer.snapshot();
  const draft = chat.draft.getSnapshot();
  const text = recipe ? withAdditionalContext(recipe.prompt, draft.trim()) : (given ?? draft.trim());
  // A suggestion or a regenerate doesn't cost the user what they were writing.
  const keepsDraft = given !== undefined && !recipe;
  const sentFiles = questionnaire?.files ?? options?.files ?? [];
  const selection = chat.selection.snapshot();
  const kind = selection.isAgentMode && !questionnaire ? 'agent' : 'harness';
  if (!text && attachments.length + sentFiles.length === 0) return false;

  const run = runOf(chat);
  if (run && !options && kind === 'harness' && !recipe && attachments.length === 0) {
    void chat.followUps.send(run, text);
    return false;
  }
  if (isRunning(chat) || chat.composer.snapshot().isEntryPending) return false;
  const preparation = chat.preparation.begin(attachments.length);
  if (!preparation) return false;

  let reportFailure = FAILURES.upload;
  try {
    const uploaded = attachments.length > 0 ? await uploadFiles(chat, preparation, attachments) : [];
    const files = [...sentFiles, ...uploaded];
    if (preparation.signal.aborted) return false;
    reportFailure = FAILURES.other;

    if (hasTypedMeetingMention(text)) replaceMeetings(chat, [ALL_MEETINGS_SENTINEL]);
    if (!keepsDraft) {
      noteDraftSent(chat.draft);
      clearComposer(chat);
    } else if (!isQuiet) setAttachments(chat, []);
    const before = chat.messages.getMessages();
    const message = {
      content: text,
      attachments: files.length > 0 ? files : undefined,
      recipeMetadata: recipe?.metadata,
    };
    const choice = { modelId: selection.modelId, aiMode: aiMode ?? selection.aiMode };
    const turn = showExchange(chat, kind, message, choice, options);
    preparation.setRollback(() => {
      removeTurn(chat, turn);
      if (isQuiet) return;
      chat.draft.putBack(draft || (recipe ? '' : text));
      changeComposer(chat, { attachments, recipe });
    });

    const isNew = !chatIdOf(chat);
    if (isNew && !mintChat(chat, turn)) {
      reportFailure = FAILURES.conversation;
      await createChatFor(chat, preparation, text, choice);
      reportFailure = FAILURES.other;
    }
    const history = kind === 'agent' && !isNew ? await loadHistory(chat, preparation, before) : before;
    if (preparation.signal.aborted) return false;

    openStream(chat, turn, { history, message: { role: 'user', ...message }, isQuiet });
    preparation.finish();
    return true;
  } catch (error) {
    if (preparation.signal.aborted) return false;
    preparation.abort(true, 'error');
    if (chat.conversation.snapshot().isMinted) markListsStale();
    reportFailure(error);
    return false;
  }
}

const withAdditionalContext = (prompt: string, typed: string) =>
  typed ? `${prompt}\n\n---\n${chatText('prompt.additionalContext')}\n${typed}` : prompt;

/** The user's message and an empty reply, before the service knows of either. */
function showExchange(
  chat: ChatSession,
  kind: Turn['kind'],
  message: Pick<ChatMessage, 'content' | 'attachments' | 'recipeMetadata'>,
  choice: Send['choice'],
  { questionnaire: answer, interviewMessageId }: SendOptions = {},
) {
  const startedAt = Date.now();
  const createdAt = timeForNextMessage(chat.messages.getMessages());
  // An agent's messages get their ids from the service.
  const makeId = (role: string) => (kind === 'agent' ? `temp-${role}-${startedAt}` : randomUuid());
  const asked: ChatMessage = {
    ...message,
    id: answer?.userId ?? makeId('user'),
    role: 'user',
    createdAt,
    harnessAnsweredQuestion: answer?.question.requestId,
  };
  const reply: ChatMessage = {
    id: answer?.assistantId ?? makeId('assistant'),
    role: 'assistant',
    content: '',
    createdAt,
    isStreaming: true,
    model_used: expectedTurnModel(choice.modelId),
    isAgentMessage: kind === 'agent',
    turnStartedAtMs: startedAt,
  };

  if (!answer) clearQuestionnaireMemory();
  chat.plan.reset();
  chat.plan.onIds({ chatId: chatIdOf(chat) });
  changeConversation(chat, { wantsSuggestions: false });
  const send = {
    text: message.content,
    userMessageId: asked.id,
    startedAt,
    choice,
    answer,
    interviewMessageId,
  };
  const turn = beginTurn(chat, kind, [asked], reply, send);
  resetInteraction(chat);
  return turn;
}
