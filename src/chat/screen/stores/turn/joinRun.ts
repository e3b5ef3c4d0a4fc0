import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import { reattachHarnessChatStream } from '@/turns/data/harnessRequest';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { recordDelivery } from './recordDelivery';
import { createStreamCallbacks } from './streamCallbacks';
import { abortStream, activeTurnStateOf, beginTurn, followStream, type Turn, updateTurn } from './turn';

/** Joins a run (the service's work on a turn) that the app has found on the service. */
export function attachHarnessRun(chat: ChatSession, runId: string, storedReplyId?: string | null) {
  const running = activeTurnStateOf(chat);
  if (visitOf(chat).settledRunIds.has(runId) || running?.runId === runId || chat.preparation.isActive())
    return;
  joinRun(chat, running?.turn ?? beginFoundTurn(chat, runId, storedReplyId), runId);
}

function beginFoundTurn(chat: ChatSession, runId: string, storedReplyId?: string | null) {
  // If the beginning of the reply is stored already, continue that message.
  const begun = storedReplyId ? chat.messages.getMessage(storedReplyId) : undefined;
  return beginTurn(chat, 'harness', [], {
    id: begun?.id ?? `recovering-${runId}`,
    role: 'assistant',
    content: '',
    createdAt: timeForNextMessage(chat.messages.getMessages()),
    isStreaming: true,
  });
}

/** The run's stream repeats everything from the beginning, which is written into the turn's reply. */
export function joinRun(chat: ChatSession, turn: Turn, runId: string) {
  abortStream(turn);
  turn.reply.startOver();
  // In the same run, events up to `lastEventId` were already handled. Only the reply is written again.
  if (activeTurnStateOf(chat)?.runId !== runId) updateTurn(turn, { lastEventId: 0 });
  const isJoined = true;
  const stream = reattachHarnessChatStream(runId, createStreamCallbacks(chat, turn, isJoined));
  followStream(chat, turn, stream, 'harness');
  recordDelivery(chat, turn, { chatId: chatIdOf(chat), runId });
}
