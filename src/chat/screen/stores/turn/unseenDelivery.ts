import { isStreamTransportLoss } from '@/chat/activity/data/runSelection';
import { loadNewestMessages } from '@/chat/data/chatDetail';
import { invalidateChatLists, markChatListsStale } from '@/chat/data/chats';
import { moveChatToTop } from '@/chat/data/optimisticEdits';
import {
  checkDelivery,
  findOutgoing,
  forgetOutgoing,
  isRecentEnoughToSend,
  markUnsent,
} from '@/chat/messages/stores/outbox';
import { requestCancelled } from '@/services/requests';
import { untilUserChange } from '@/services/session/userChange';
import { untilOnline } from '@/services/useNetworkStatus';
import type { StreamCallbacks, StreamHandle, TurnError } from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { storedChatIdOf } from '../conversation/conversation';
import { reportUnlessArrived } from '../send/notSent';
import type { Parcel } from '../send/parcel';
import { completeScope, openStream } from '../send/sendSteps';
import { setUpNewChat } from './recordDelivery';
import { MAX_RESENDS, type RunningState, updateTurn } from './turn';

/** Delivers a message without showing its reply, for example after the user has left its conversation. */
export function deliverUnseen(
  chat: ChatSession,
  parcel: Parcel,
  open: (callbacks: StreamCallbacks) => StreamHandle,
  resends = 0,
) {
  const { id, kind } = parcel.message;
  function handleArrival(chatId: string | null) {
    stream.abort();
    noteArrival(chat, parcel, chatId);
  }
  function fail(error: TurnError) {
    console.warn('[Chat] A message was not delivered:', error);
    // Only retry messages to the harness. An agent would act twice, and answers stay in the card with their questions.
    const isLost = isStreamTransportLoss(error.message) && kind === 'harness' && !parcel.answer;
    if (isLost && resends < MAX_RESENDS) void deliverOnceOnline(chat, parcel, resends + 1);
    else void giveUp(chat, parcel);
  }
  const stream = open({
    onServerIds({ chatId, runId }) {
      if (runId || findOutgoing(id)?.kind === 'agent') handleArrival(chatId);
    },
    onToken() {},
    onComplete: () => handleArrival(null),
    onError: fail,
  });
}

async function noteArrival(chat: ChatSession, parcel: Parcel, chatId: string | null) {
  const { message, selection, scope, answer } = parcel;
  answer?.onAccepted();
  const isNewChat = findOutgoing(message.id)?.isNewChat;
  // An open chat shows the message from the outbox, so load the stored one first.
  if (chatId && chatId === storedChatIdOf(chat)) await loadNewestMessages(chatId).catch(() => {});
  forgetOutgoing(message.id);
  if (chatId) moveChatToTop(chatId);
  markChatListsStale();
  if (isNewChat && chatId) setUpNewChat(chat, chatId, { text: message.text, selection, scope });
}

export async function giveUp(chat: ChatSession, parcel: Parcel) {
  const { message, answer } = parcel;
  // The sender of the answers tells the user.
  if (answer) return answer.onFailed(requestCancelled());
  markUnsent(message.id);
  // The sidebar may show a new chat that the service hasn't created.
  invalidateChatLists();
  const hasArrived = await reportUnlessArrived(chat, message.id);
  if (hasArrived) await noteArrival(chat, parcel, message.chatId);
}

/** Sends the message once there is a connection, unless the service has it. */
async function deliverOnceOnline(chat: ChatSession, parcel: Parcel, resends = 0) {
  const { message } = parcel;
  await untilOnline(untilUserChange());
  const isDelivered = await checkDelivery(message);
  await completeScope(parcel);
  if (findOutgoing(message.id)?.status !== 'sending') return;
  if (isDelivered) return noteArrival(chat, parcel, message.chatId);
  if (isDelivered === undefined || !isRecentEnoughToSend(message)) return giveUp(chat, parcel);
  deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, [], callbacks), resends);
}

export function deliverAfterLeaving(chat: ChatSession, { turn, runId, status }: RunningState) {
  const { parcel, stream } = turn;
  if (!parcel) return;
  const { answer, message } = parcel;
  // Answers aren't in the outbox. The service has them once their run has an id.
  const isDelivered = answer ? runId !== null : !findOutgoing(message.id);
  // A message that is still being prepared is sent by `sendTurn`.
  if (isDelivered || status === 'opening') return;
  if (!stream || status !== 'streaming') {
    if (answer || turn.kind === 'agent') return void giveUp(chat, parcel);
    return void deliverOnceOnline(chat, parcel);
  }
  updateTurn(turn, { stream: null });
  deliverUnseen(chat, parcel, (callbacks) => {
    stream.setCallbacks(callbacks);
    return stream;
  });
}
