import { isStreamTransportLoss } from '@/chat/activity/data/runSelection';
import { loadNewestMessages } from '@/chat/data/chatDetail';
import { markListsStale } from '@/chat/data/chats';
import {
  askForArrival,
  findOutgoing,
  forgetOutgoing,
  isFresh,
  markUnsent,
} from '@/chat/messages/stores/outbox';
import { untilUserChange } from '@/services/session/userChange';
import { untilOnline } from '@/services/useNetworkStatus';
import type { StreamCallbacks, StreamHandle, TurnError } from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { storedChatIdOf } from '../conversation/conversation';
import { tellNotSent } from '../send/notSent';
import type { Parcel } from '../send/parcel';
import { openStream } from '../send/sendSteps';
import { keepNewChat } from './confirmRun';
import { MOST_RESENDS, noteInTurn, type RunningState } from './turn';

/**
 * The conversation was left before the service had the message. Its stream goes on unseen until the service
 * has; after that the run needs nobody who listens.
 */
export function deliverUnseen(
  chat: ChatSession,
  parcel: Parcel,
  open: (callbacks: StreamCallbacks) => StreamHandle,
  resends = 0,
) {
  const { id, kind } = parcel.message;
  function arrive(chatId: string | null) {
    stream.abort();
    noteArrival(chat, parcel, chatId);
  }
  function fail(error: TurnError) {
    console.warn('[Chat] A message was not delivered:', error);
    const isLost = isStreamTransportLoss(error.message) && kind === 'harness' && !parcel.answer;
    if (isLost && resends < MOST_RESENDS) void deliverOnceOnline(chat, parcel, resends + 1);
    else void giveUp(chat, parcel);
  }
  const stream = open({
    onServerIds({ chatId, runId }) {
      if (runId || findOutgoing(id)?.kind === 'agent') arrive(chatId);
    },
    onToken() {},
    onComplete: () => arrive(null),
    onError: fail,
  });
}

async function noteArrival(chat: ChatSession, { message, selection, scope }: Parcel, chatId: string | null) {
  const isNewChat = findOutgoing(message.id)?.isNewChat;
  // Where its chat has been opened again, it stands there until the stored one does.
  if (chatId && chatId === storedChatIdOf(chat)) await loadNewestMessages(chatId).catch(() => {});
  forgetOutgoing(message.id);
  if (isNewChat && chatId) keepNewChat(chat, chatId, { text: message.text, selection, scope });
}

export async function giveUp(chat: ChatSession, parcel: Parcel) {
  const { message } = parcel;
  markUnsent(message.id);
  // The row that was shown for its new chat stands for nothing.
  markListsStale();
  if (await tellNotSent(chat, message.id)) await noteArrival(chat, parcel, message.chatId);
}

/** Its user was told that it waits for a connection. Whether only the answer to it got lost, the service knows. */
async function deliverOnceOnline(chat: ChatSession, parcel: Parcel, resends = 0) {
  const { message } = parcel;
  await untilOnline(untilUserChange());
  const isThere = await askForArrival(message);
  if (findOutgoing(message.id)?.status !== 'sending') return;
  if (isThere) return noteArrival(chat, parcel, message.chatId);
  if (isThere === undefined || !isFresh(message)) return giveUp(chat, parcel);
  deliverUnseen(chat, parcel, (callbacks) => openStream(parcel, [], callbacks), resends);
}

/** For a turn whose conversation is left. */
export function deliverRest(chat: ChatSession, { turn, runId, status }: RunningState) {
  const { parcel, stream } = turn;
  if (!parcel) return;
  const { answer, message } = parcel;
  const isDelivered = answer ? runId !== null : !findOutgoing(message.id);
  // A send that is still being prepared finds its own way.
  if (isDelivered || status === 'opening') return;
  if (!stream || status !== 'streaming') {
    if (answer || turn.kind === 'agent') return void giveUp(chat, parcel);
    return void deliverOnceOnline(chat, parcel);
  }
  // The stream goes on, under new callbacks.
  noteInTurn(turn, { stream: null });
  deliverUnseen(chat, parcel, (callbacks) => {
    stream.handOver(callbacks);
    return stream;
  });
}
