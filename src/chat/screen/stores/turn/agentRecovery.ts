import { fetchActiveRun, pollRunUntilComplete } from '@/chat/activity/data/agentRuns';
import { fetchMessagePage } from '@/chat/data/chatDetail';
import { parseCitations } from '@/chat/messages/data/citations';
import { findOutgoing, hasArrived } from '@/chat/messages/stores/outbox';
import { pollUntil } from '@/services/timing';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { endTurn } from './endTurn';
import { tellCanvas } from './outcomes';
import { type Turn, turnOf } from './turn';

/** An agent's stream can't be joined again: its run is asked for the reply until it has ended. */
export async function recoverAgentTurn(
  chat: ChatSession,
  turn: Turn,
  chatId: string,
  knownRunId: string | null,
) {
  const message = findOutgoing(turn.parcel?.message.id);
  if (message && !(await hasArrived(message))) {
    if (turnOf(chat) === turn) endTurn(chat, 'unsent');
    return;
  }
  const following = new AbortController();
  const { signal } = following;
  const stopWatching = chat.turn.subscribe(() => turnOf(chat) !== turn && following.abort());
  const show = (text: string) => turn.reply.setText(parseCitations(text).cleanContent);

  let response = '';
  try {
    turn.reply.change(() => ({ agentStatus: null }));
    const runId = knownRunId ?? (await findActiveRunId(chatId));
    response = runId
      ? (await pollRunUntilComplete(runId, { maxAttempts: 80, signal, onPartialContent: show })).content
      : await waitForStoredReply(chat, chatId, signal);
  } catch (error) {
    if (!signal.aborted) console.warn('[ChatHomeScreen] Run polling failed:', error);
  }
  stopWatching();
  if (signal.aborted) return;

  if (response) show(response);
  endTurn(chat, response ? 'finished' : 'broken');
  if (response) tellCanvas(chat, turn, response);
  else showChatError('error.generic');
}

const findActiveRunId = (chatId: string) =>
  fetchActiveRun(chatId).then(
    (run) => run?.id,
    (error) => console.warn('[ChatHomeScreen] fetchActiveRun failed during recovery:', error),
  );

/** Without a run, the reply has been stored or is about to be. Empty when it doesn't come. */
async function waitForStoredReply(chat: ChatSession, chatId: string, signal: AbortSignal) {
  const { cutIds } = chat.conversation.snapshot().visit;
  async function read() {
    const page = await fetchMessagePage(chatId, null, signal).catch((error) =>
      console.warn('[ChatHomeScreen] refetchChat failed during no-run recovery:', error),
    );
    const last = page?.messages.at(-1);
    const isNew = last?.role === 'assistant' && !chat.messages.getMessage(last.id) && !cutIds.has(last.id);
    return isNew ? last.content.trim() : '';
  }
  return (await pollUntil(read, { isDone: Boolean, intervalMs: 1800, maxReadings: 12, signal })) ?? '';
}
