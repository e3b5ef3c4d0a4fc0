import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { setup, waitForSetup } from '@/auth/stores/setup';
import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { scopeStillIn } from '@/chat/composer/data/nextMessage';
import { invalidateChatLists } from '@/chat/data/chats';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { findOutgoing, isRecentEnoughToSend, markUnsent } from '@/chat/messages/stores/outbox';
import { withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { shownLocale } from '@/i18n/shownLocale';
import { expectedTurnModel } from '@/models/effort/data/harnessBench';
import { showAlert } from '@/services/alerts';
import { isPlacePending } from '@/services/device/navigation/historyGuard';
import { wait } from '@/services/timing';
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { untilReachable } from '@/turns/data/streamAsUser';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeConversation, chatIdOf, visitOf } from '../conversation/conversation';
import { resetInteraction } from '../turn/interaction';
import { createStreamCallbacks } from '../turn/streamCallbacks';
import { beginTurn, followStream, isBusy } from '../turn/turn';
import { deliverUnseen, giveUp } from '../turn/unseenDelivery';
import type { Packer, Parcel } from './parcel';
import { beginAttempt, type SendAttempt } from './sendAttempt';
import { FailedStep } from './sendPreparation';
import {
  addUploads,
  canChooseChatId,
  chooseChatId,
  completeScope,
  createChatFor,
  isEmpty,
  loadHistory,
  needsHistory,
  needsUpload,
  openStream,
  untilCanvasLoads,
  uploadFor,
} from './sendSteps';

/**
 * Starts a turn: uploads the message's files, creates its chat if needed, and requests the reply's stream. Returns true
 * then, although the service may still refuse the message. Before that, a stop or a failure puts the message back.
 */
export async function sendTurn(chat: ChatSession, pack: Packer): Promise<boolean> {
  // Right after a reload, the message belongs to the chat that is about to open again.
  while (isPlacePending()) await wait(50);
  // `isEntryPending`: a link's settings are still being applied.
  if (isBusy(chat) || chat.conversation.snapshot().isEntryPending) return false;
  const parcel = pack(chat);
  if (!parcel) return false;
  const past = {
    messages: withoutOutgoing(chat.messages.getMessages()),
    isLoaded: visitOf(chat).list.is !== 'notLoaded',
    chatId: chatIdOf(chat),
  };
  const attempt = beginAttempt(chat, parcel);
  try {
    // Nothing is sent to the AI before the user has consented.
    if (setup.snapshot() !== 'done' && !(await waitForSetup())) return keepForLater(attempt);
    if (attempt.isOver()) return false;

    const uploads = needsUpload(parcel) ? await uploadFor(chat, attempt) : null;
    if (attempt.isOver() || wasTakenBack(attempt)) return false;
    attempt.freeComposer();
    if (uploads) addUploads(parcel, uploads);
    if (isEmpty(parcel)) return cancelAttempt(attempt);

    if (attempt.isConversationOpen()) attempt.turn = showExchange(chat, parcel);
    // An agent's request can't be retried, as the agent might act twice. So wait for a connection.
    if (parcel.message.kind === 'agent') await untilReachable(attempt.preparation.signal);
    if (canChooseChatId(parcel)) chooseChatId(chat, attempt);
    else if (!parcel.message.chatId) await createChatFor(chat, attempt);
    const history = needsHistory(parcel, past) ? await loadHistory(attempt, past) : past.messages;
    if (past.chatId) await Promise.all([untilCanvasLoads(past.chatId), completeScope(parcel)]);
    // After a stopped reply, the service accepts no message until that run has ended.
    const { stopping } = visitOf(chat);
    if (stopping) await stopping;
    if (attempt.isOver()) return false;
    // After hours without a connection, the user decides whether the message is outdated.
    if (!isRecentEnoughToSend(parcel.message))
      throw new Error('The message is too old to be sent without asking');

    startStream(chat, attempt, history);
    attempt.preparation.finish();
    return true;
  } catch (error) {
    return fail(chat, attempt, error);
  }
}

/** Leaves the message in the outbox: the onboarding or consent screen replaces this one. */
function keepForLater({ parcel, freeComposer, preparation }: SendAttempt) {
  freeComposer();
  markUnsent(parcel.message.id);
  preparation.finish('cancelled');
  return false;
}

/**
 * Whether the user has left the chat, returned, and edited the message, which is in the composer again. An agent's
 * message may leave the outbox by mistake: it is compared by its text.
 */
const wasTakenBack = ({ parcel: { message, answer }, isConversationOpen }: SendAttempt) =>
  !isConversationOpen() && message.kind === 'harness' && !answer && !findOutgoing(message.id);

function cancelAttempt({ withdraw, preparation }: SendAttempt) {
  withdraw();
  preparation.finish('cancelled');
  return false;
}

/** `isUnexpected`: the alert waits until the user pauses, as they may be writing the next message. */
const UNEXPECTED = { isUnexpected: true };

/** What to show, by the name of the failed step. */
const FAILURES: Record<string, (error: unknown) => void> = {
  upload(error) {
    const { title, message } = getUploadErrorAlert(error, undefined, shownLocale.snapshot());
    showAlert(title, message, undefined, UNEXPECTED);
  },
  conversation: () => showChatError('error.createChat', UNEXPECTED),
};

async function fail(
  chat: ChatSession,
  { parcel, preparation, isOver, isConversationOpen, withdraw }: SendAttempt,
  error: unknown,
) {
  // A closing page aborts the request, too. It runs no more timers, so the message stays in the outbox for the next
  // start.
  await wait(0);
  if (isOver()) return false;
  console.warn('[Chat] Failed to send:', error);
  if (isConversationOpen()) withdraw();
  else void giveUp(chat, parcel);
  preparation.finish('error');
  // The sidebar may show the new chat already.
  if (parcel.message.isNewChat) invalidateChatLists();
  if (!isConversationOpen()) return false;
  const showReason = error instanceof FailedStep && FAILURES[error.step];
  if (showReason) showReason(error.cause);
  else showChatError('error.generic', UNEXPECTED);
  return false;
}

function startStream(
  chat: ChatSession,
  { parcel, turn, isConversationOpen }: SendAttempt,
  history: ChatMessage[],
) {
  // The user has left the conversation, so only deliver the message.
  if (!turn || !isConversationOpen())
    return deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, history, callbacks));
  const scope = chat.scope.snapshot();
  // With "unset", the chat's own sources haven't been shown yet, so the user can't have removed any.
  if (scope.origin !== 'unset') parcel.scope = scopeStillIn(scope, parcel.scope);
  followStream(chat, turn, openStream(parcel, history, createStreamCallbacks(chat, turn, false)));
}

function showExchange(chat: ChatSession, parcel: Parcel) {
  const { message, selection, answer } = parcel;
  const { id, replyId, kind, createdAt, text, files, recipe, preset, skills } = message;
  const userMessage: ChatMessage = {
    id,
    role: 'user',
    createdAt,
    content: text,
    attachments: undefinedIfEmpty(files),
    recipeMetadata: recipe?.metadata,
    chosen: { preset, skills },
    harnessAnsweredQuestion: answer?.question.requestId,
  };
  const reply: ChatMessage = {
    id: replyId,
    role: 'assistant',
    content: '',
    createdAt,
    isStreaming: true,
    model_used: expectedTurnModel(selection.modelId),
    isAgentMessage: kind === 'agent',
    makesPlan: kind === 'harness' && selection.aiMode === 'plan',
    turnStartedAtMs: Date.now(),
  };

  if (!answer) clearQuestionnaireMemory();
  chat.plan.reset();
  chat.plan.onIds({ chatId: chatIdOf(chat) });
  changeConversation(chat, { wantsSuggestions: false });
  const turn = beginTurn(chat, kind, [userMessage], reply, parcel);
  resetInteraction(chat);
  return turn;
}
