import { markListsStale } from '@/chat/data/chats';
import type { StreamCallbacks, StreamHandle, TurnError } from '@/chat/data/turns/turnTypes';
import { findOutgoing, forgetOutgoing, markUnsent } from '@/chat/messages/stores/outbox';
import type { ChatSession } from '../chatSession';
import { keepNewChat } from './confirmRun';
import type { RunningState, Send } from './turn';

type Delivery = Pick<Send, 'text' | 'userMessageId' | 'choice' | 'scope'>;

/**
 * The conversation was left before the service had the message. Its stream goes on unseen until the service
 * has; after that the run needs nobody who listens.
 */
export function deliverUnseen(
  chat: ChatSession,
  delivery: Delivery,
  open: (callbacks: StreamCallbacks) => StreamHandle,
) {
  const { userMessageId } = delivery;
  function arrive(chatId: string | null) {
    const isNewChat = findOutgoing(userMessageId)?.isNewChat;
    forgetOutgoing(userMessageId);
    stream.abort();
    if (isNewChat && chatId) keepNewChat(chat, chatId, delivery);
  }
  function fail(error: TurnError) {
    console.warn('[Chat] A message was not delivered:', error);
    giveUp(userMessageId);
  }
  const stream = open({
    onServerIds({ chatId, runId }) {
      if (runId || findOutgoing(userMessageId)?.kind === 'agent') arrive(chatId);
    },
    onToken() {},
    onComplete: () => arrive(null),
    onError: fail,
  });
}

function giveUp(userMessageId: string) {
  markUnsent(userMessageId);
  // The row that was shown for its new chat stands for nothing.
  markListsStale();
}

/** For a turn whose conversation is left. */
export function deliverRest(chat: ChatSession, { turn, runId, status }: RunningState) {
  const { send, stream } = turn;
  const isDelivered = !send || (send.answer ? runId !== null : !findOutgoing(send.userMessageId));
  // A send that is still being prepared finds its own way.
  if (isDelivered || status === 'opening') return;
  if (!stream || status !== 'streaming') return giveUp(send.userMessageId);
  turn.stream = null;
  deliverUnseen(chat, send, (callbacks) => {
    stream.handOver(callbacks);
    return stream;
  });
}
