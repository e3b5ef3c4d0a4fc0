import { isSetUp, setup } from '@/auth/stores/setup';
import { clearQuestionnaireMemory } from '@/chat/activity/stores/questionnaireMemory';
import { scopeStillThere } from '@/chat/composer/data/nextMessage';
import { getUploadErrorAlert } from '@/chat/data/attachments/uploadErrorAlert';
import { markListsStale } from '@/chat/data/chats';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { markUnsent, noteOutgoing } from '@/chat/messages/stores/outbox';
import { withoutOutgoing } from '@/chat/screen/data/outgoingMessages';
import { shownLocale } from '@/i18n/shownLocale';
import { expectedTurnModel } from '@/models/effort/data/harnessBench';
import { showAlert } from '@/services/alerts';
import { untilUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeConversation, chatIdOf, visitOf } from '../conversation/conversation';
import { endTurn } from '../turn/endTurn';
import { resetInteraction } from '../turn/interaction';
import { createStreamCallbacks } from '../turn/streamCallbacks';
import { beginTurn, isBusy, moveTurn, type Turn } from '../turn/turn';
import { deliverUnseen } from '../turn/unseenDelivery';
import type { Parcel, Sender } from './parcel';
import {
  addUploads,
  createChatFor,
  isEmpty,
  letLeave,
  loadHistory,
  mintChat,
  mintsChat,
  openStream,
  takeChoicesAlong,
  uploadFor,
} from './sendSteps';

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
 * The one way to start a turn. True when its stream has opened. Until then a stop or a failure gives the
 * parcel back; when the conversation is left, it goes on to the service all the same.
 */
export async function sendTurn(chat: ChatSession, pack: Sender): Promise<boolean> {
  if (isBusy(chat) || chat.conversation.snapshot().isEntryPending) return false;
  const parcel = pack(chat);
  if (!parcel) return false;
  const { id, kind, attachments, isUploaded } = parcel.message;

  const visit = visitOf(chat);
  const isHere = () => visit === visitOf(chat);
  const onScreen = withoutOutgoing(chat.messages.getMessages());
  const chatBefore = chatIdOf(chat);
  let hasLeft = false;
  let turn: Turn | undefined;
  const leave = () => {
    if (!hasLeft) letLeave(chat, parcel);
    hasLeft = true;
  };
  const takeBack = () => {
    if (turn) endTurn(chat, 'withdrawn');
    parcel.giveBack();
  };
  const leaveUnseen = () => {
    leave();
    takeChoicesAlong(chat, parcel);
  };
  const preparation = chat.preparation.begin(attachments.length, { onStop: takeBack, onLeave: leaveUnseen });
  // The answers to a questionnaire stay in its card until they have arrived.
  if (!parcel.answer) noteOutgoing(parcel.message);
  const stay = untilUserChange();
  const isOver = () => preparation.signal.aborted || stay.aborted;
  const way = { parcel, preparation, isHere };

  let reportFailure = FAILURES.upload;
  // Nobody's words go to the AI before they have agreed to that.
  if (setup.snapshot() !== 'done' && !(await isSetUp())) {
    // This screen has given way to the question: the device keeps the words for the next one.
    leave();
    markUnsent(id);
    preparation.finish('cancelled');
    return false;
  }
  try {
    if (isOver()) return false;
    const uploads = attachments.length > 0 && !isUploaded && (await uploadFor(chat, way));
    if (isOver()) return false;
    reportFailure = FAILURES.other;

    leave();
    if (uploads) addUploads(parcel, uploads);
    if (isEmpty(parcel)) {
      takeBack();
      preparation.finish('cancelled');
      return false;
    }
    if (isHere()) turn = showExchange(chat, parcel);
    if (!parcel.message.chatId) {
      reportFailure = FAILURES.conversation;
      if (mintsChat(parcel)) mintChat(chat, way);
      else await createChatFor(chat, way);
      reportFailure = FAILURES.other;
    }
    const history = kind === 'agent' && chatBefore ? await loadHistory(way, onScreen) : onScreen;
    if (isOver()) return false;

    if (turn && isHere()) {
      parcel.scope = scopeStillThere(chat.scope.snapshot(), parcel.scope);
      turn.stream = openStream(parcel, history, createStreamCallbacks(chat, turn, false));
      turn.lastSignAt = Date.now();
      moveTurn(chat, { status: 'streaming' });
    } else {
      deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, history, callbacks));
    }
    preparation.finish();
    return true;
  } catch (error) {
    // A browser that leaves the page fails its requests first. No timer runs any more then, so the message
    // stays noted for the next start.
    await wait(0);
    if (isOver()) return false;
    if (isHere()) takeBack();
    else markUnsent(id);
    preparation.finish('error');
    if (parcel.message.isNewChat) markListsStale();
    if (isHere()) reportFailure(error);
    return false;
  }
}

/** The user's message and an empty reply, before the service knows of either. */
function showExchange(chat: ChatSession, parcel: Parcel) {
  const { message, selection, answer } = parcel;
  const { id, replyId, kind, createdAt, text, files, recipe } = message;
  const asked: ChatMessage = {
    id,
    role: 'user',
    createdAt,
    content: text,
    attachments: files.length > 0 ? files : undefined,
    recipeMetadata: recipe?.metadata,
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
