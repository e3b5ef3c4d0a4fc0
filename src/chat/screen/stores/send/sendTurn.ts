import { getUploadErrorAlert } from '@/attachments/data/uploadErrorAlert';
import { isSetUp, setup } from '@/auth/stores/setup';
import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { scopeStillThere } from '@/chat/composer/data/nextMessage';
import { markListsStale } from '@/chat/data/chats';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { isFresh, markUnsent } from '@/chat/messages/stores/outbox';
import { withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { shownLocale } from '@/i18n/shownLocale';
import { expectedTurnModel } from '@/models/effort/data/harnessBench';
import { showAlert } from '@/services/alerts';
import { wait } from '@/services/timing';
import { unlessEmpty } from '@/services/unlessEmpty';
import { untilReachable } from '@/turns/data/streamAsUser';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeConversation, chatIdOf, visitOf } from '../conversation/conversation';
import { resetInteraction } from '../turn/interaction';
import { createStreamCallbacks } from '../turn/streamCallbacks';
import { beginTurn, followStream, isBusy } from '../turn/turn';
import { deliverUnseen } from '../turn/unseenDelivery';
import type { Parcel, Sender } from './parcel';
import { FailedStep } from './sendPreparation';
import {
  addUploads,
  createChatFor,
  isEmpty,
  loadHistory,
  mintChat,
  mintsChat,
  needsUpload,
  openStream,
  readsHistory,
  uploadFor,
} from './sendSteps';
import { setOut, type Way } from './setOut';

/**
 * The one way to start a turn. True when its stream has opened. Until then a stop or a failure gives the
 * parcel back; when the conversation is left, it goes on to the service all the same.
 */
export async function sendTurn(chat: ChatSession, pack: Sender): Promise<boolean> {
  if (isBusy(chat) || chat.conversation.snapshot().isEntryPending) return false;
  const parcel = pack(chat);
  if (!parcel) return false;
  const past = { messages: withoutOutgoing(chat.messages.getMessages()), chatId: chatIdOf(chat) };
  const way = setOut(chat, parcel);
  try {
    // Nobody's words go to the AI before they have agreed to that.
    if (setup.snapshot() !== 'done' && !(await isSetUp())) return keepForLater(way);
    if (way.isOver()) return false;

    const uploads = needsUpload(parcel) ? await uploadFor(chat, way) : null;
    if (way.isOver()) return false;
    way.depart();
    if (uploads) addUploads(parcel, uploads);
    if (isEmpty(parcel)) return callOff(way);

    if (way.isHere()) way.turn = showExchange(chat, parcel);
    // What a line loses once it is sent may be done all the same, and can't be sent again.
    if (parcel.message.kind === 'agent') await untilReachable(way.preparation.signal);
    if (mintsChat(parcel)) mintChat(chat, way);
    else if (!parcel.message.chatId) await createChatFor(chat, way);
    const history = readsHistory(parcel, past) ? await loadHistory(way, past.messages) : past.messages;
    const { stopping } = visitOf(chat);
    if (stopping) await stopping;
    if (way.isOver()) return false;
    if (!isFresh(parcel.message)) throw new Error('It has waited for hours, and is for its user to send');

    startStream(chat, way, history);
    way.preparation.finish();
    return true;
  } catch (error) {
    return fail(way, error);
  }
}

/** This screen has given way to the question: the device keeps the words for the next one. */
function keepForLater({ parcel, depart, preparation }: Way) {
  depart();
  markUnsent(parcel.message.id);
  preparation.finish('cancelled');
  return false;
}

function callOff({ takeBack, preparation }: Way) {
  takeBack();
  preparation.finish('cancelled');
  return false;
}

/** By then they may be writing the next message. */
const LATER = { isUnasked: true };

/** What the user is told when a step fails. */
const FAILURES: Record<string, (error: unknown) => void> = {
  upload(error) {
    const { title, message } = getUploadErrorAlert(error, undefined, shownLocale.snapshot());
    showAlert(title, message, undefined, LATER);
  },
  conversation: () => showChatError('error.createChat', LATER),
};

async function fail({ parcel, preparation, isOver, isHere, takeBack }: Way, error: unknown) {
  // A browser that leaves the page fails its requests first. No timer runs any more then, so the message
  // stays noted for the next start.
  await wait(0);
  if (isOver()) return false;
  console.warn('[Chat] Failed to send:', error);
  if (isHere()) takeBack();
  else markUnsent(parcel.message.id);
  preparation.finish('error');
  if (parcel.message.isNewChat) markListsStale();
  if (!isHere()) return false;
  const tell = error instanceof FailedStep && FAILURES[error.step];
  if (tell) tell(error.cause);
  else showChatError('error.generic', LATER);
  return false;
}

function startStream(chat: ChatSession, { parcel, turn, isHere }: Way, history: ChatMessage[]) {
  if (!turn || !isHere())
    return deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, history, callbacks));
  parcel.scope = scopeStillThere(chat.scope.snapshot(), parcel.scope);
  followStream(chat, turn, openStream(parcel, history, createStreamCallbacks(chat, turn, false)));
}

/** The user's message and an empty reply, before the service knows of either. */
function showExchange(chat: ChatSession, parcel: Parcel) {
  const { message, selection, answer } = parcel;
  const { id, replyId, kind, createdAt, text, files, recipe, preset, skills } = message;
  const asked: ChatMessage = {
    id,
    role: 'user',
    createdAt,
    content: text,
    attachments: unlessEmpty(files),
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
    plans: kind === 'harness' && selection.aiMode === 'plan',
    turnStartedAtMs: Date.now(),
  };

  if (!answer) clearQuestionnaireMemory();
  chat.plan.reset();
  chat.plan.onIds({ chatId: chatIdOf(chat) });
  changeConversation(chat, { wantsSuggestions: false });
  const turn = beginTurn(chat, kind, [asked], reply, parcel);
  resetInteraction(chat);
  return turn;
}
