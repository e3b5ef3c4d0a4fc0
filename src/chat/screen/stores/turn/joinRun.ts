import { timeForNextMessage } from '@/chat/messages/data/chatMessage';
import { reattachHarnessChatStream } from '@/turns/data/harnessRequest';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { recordDelivery } from './recordDelivery';
import { createStreamCallbacks } from './streamCallbacks';
import { abortStream, activeTurnStateOf, beginTurn, followStream, type Turn, updateTurn } from './turn';

/**
 * Joins a run (the service's work on a turn) that this screen didn't start, unless that was joined already or has
 * ended.
 */
export function attachHarnessRun(chat: ChatSession, runId: string, storedReplyId?: string | null) {
  const running = activeTurnStateOf(chat);
  if (visitOf(chat).settledRunIds.has(runId) || running?.runId === runId || chat.preparation.isActive())
    return;
  joinRun(chat, running?.turn ?? beginFoundTurn(chat, runId, storedReplyId), runId);
}

function beginFoundTurn(chat: ChatSession, runId: string, storedReplyId?: string | null) {
  // If the service has stored the beginning of the reply already, continue that message.
  const begun = storedReplyId ? chat.messages.getMessage(storedReplyId) : undefined;
  return beginTurn(chat, 'harness', [], {
    id: begun?.id ?? `recovering-${runId}`,
    role: 'assistant',
    content: '',
    createdAt: timeForNextMessage(chat.messages.getMessages()),
    isStreaming: true,
  });
}

/** Opens the run's stream, which repeats everything from the beginning, and writes it into the turn's reply. */
export function joinRun(chat: ChatSession, turn: Turn, runId: string) {
  abortStream(turn);
  turn.reply.startOver();
  // Only the reply is written again. In the same run, other events up to `lastEventId` were already handled.
  if (activeTurnStateOf(chat)?.runId !== runId) updateTurn(turn, { lastEventId: 0 });
  const isJoined = true;
  const stream = reattachHarnessChatStream(runId, createStreamCallbacks(chat, turn, isJoined));
  followStream(chat, turn, stream, 'harness');
  recordDelivery(chat, turn, { chatId: chatIdOf(chat), runId });
}
