import {
  type AgentRunStatus,
  fetchActiveRun,
  pollInterval,
  pollRunUntilComplete,
} from '@/chat/activity/data/agentRuns';
import { fetchMessagePage } from '@/chat/data/chatDetail';
import { parseCitations } from '@/chat/messages/data/citations';
import { checkDelivery, findOutgoing, type OutgoingMessage } from '@/chat/messages/stores/outbox';
import { hasStatus } from '@/services/apiErrors';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { pollUntil } from '@/services/timing';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { showChatError } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeConversation, storedChatIdOf, visitOf } from '../conversation/conversation';
import { showStoredChat } from '../conversation/sync';
import { whyCutShort } from './cutShort';
import { endTurn } from './endTurn';
import { passReplyToCanvas } from './outcomes';
import { activeTurnOf, isRunning, setTurnState, type Turn } from './turn';

const MAX_REPLY_READS = 12;

/** An agent's stream can't be joined again, so this polls the run until it ends. */
export async function recoverAgentTurn(
  chat: ChatSession,
  turn: Turn,
  chatId: string,
  knownRunId: string | null,
) {
  const message = findOutgoing(turn.parcel?.message.id);
  const isDelivered = !message || (await pollForDelivery(message));
  if (activeTurnOf(chat) !== turn) return;
  // The service can't be reached.
  if (isDelivered === undefined) return setTurnState(chat, { status: 'interrupted' });
  if (!isDelivered) return endTurn(chat, 'unsent');
  const polling = new AbortController();
  const { signal } = polling;
  const stopWatching = chat.turn.subscribe(() => activeTurnOf(chat) !== turn && polling.abort());
  const show = (text: string) => turn.reply.setText(parseCitations(text).cleanContent);

  let response = '';
  let failure: string | undefined;
  try {
    turn.reply.change(() => ({ agentStatus: null }));
    const runId = knownRunId ?? (await findActiveRunId(chatId, turn, signal));
    const run = runId
      ? await pollRunUntilComplete(runId, { signal, onPartialContent: show }).catch(nullIfDeleted)
      : null;
    response = run ? run.content : await waitForStoredReply(chat, chatId, signal);
    failure = run ? whyCutShort(run.status) : undefined;
  } catch (error) {
    if (!signal.aborted) console.warn('[ChatHomeScreen] Run polling failed:', error);
  }
  stopWatching();
  if (signal.aborted) return;

  if (response) show(response);
  if (response && failure) endTurn(chat, 'cutShort', { failure, lastChange: () => ({ failure }) });
  else endTurn(chat, response ? 'finished' : 'broken');
  if (response) passReplyToCanvas(chat, turn, response);
  else showChatError('error.generic', { isUnexpected: true });
}

/** The service may take `STALE_FOR_MS` to list a new run. */
type UnseenRun = { runId: string | null; mayAppearUntil: number };

/**
 * Watches an agent's run that goes on after a stop, or while the user was away. Until it ends, the chat accepts no
 * message. Calls `onNone` if there is no such run.
 */
export async function watchAgentRun(
  chat: ChatSession,
  { runId, mayAppearUntil }: UnseenRun,
  onNone?: () => void,
) {
  const visit = visitOf(chat);
  const chatId = storedChatIdOf(chat);
  if (!chatId) return;
  let isOver = false;
  let watchedId = runId;
  async function read() {
    const run = await fetchActiveRun(chatId ?? '').catch((error) =>
      isPermanentFailure(error) ? null : undefined,
    );
    // Without a known id, this may be the run of a later turn.
    const isAnother = run && (watchedId ? run.id !== watchedId : isRunning(chat));
    if (isAnother || visit !== visitOf(chat)) {
      isOver = true;
      return null;
    }
    if (run) {
      watchedId = run.id;
      changeConversation(chat, { hasBusyAgent: true });
    }
    return run;
  }
  // Null: no run is listed. That ends the polling if the run was seen before (`hasBusyAgent`), or can't appear any
  // more. Undefined: the service couldn't be reached.
  const isDone = (run?: AgentRunStatus | null) =>
    run === null && (isOver || Date.now() >= mayAppearUntil || chat.conversation.snapshot().hasBusyAgent);
  await pollUntil(read, { isDone, intervalMs: pollInterval });
  if (visit !== visitOf(chat)) return;
  if (!chat.conversation.snapshot().hasBusyAgent) return onNone?.();
  changeConversation(chat, { hasBusyAgent: false });
  // The stored reply also contains what the agent wrote after the stop.
  if (!isRunning(chat)) await showStoredChat(chat, chatId).catch(() => {});
}

/**
 * Returns undefined if the service can't be reached. Polls before it returns false: the service may lag, and an agent
 * would act twice on a repeated message.
 */
export const pollForDelivery = (message: OutgoingMessage) =>
  pollUntil(() => checkDelivery(message), {
    isDone: (isDelivered) => isDelivered !== false || !findOutgoing(message.id),
    intervalMs: 1000,
    timeoutMs: STALE_FOR_MS,
  });

/** The service deletes old runs, but keeps their replies. */
function nullIfDeleted(error: unknown) {
  if (hasStatus(error, 404)) return null;
  throw error;
}

/** The service may lag, so an empty response right after the start doesn't count. */
async function findActiveRunId(chatId: string, { startedAt }: Turn, signal: AbortSignal) {
  const read = () =>
    fetchActiveRun(chatId).then(
      // Null: ask again. An object without an id: there is no run.
      (run) => (run || Date.now() >= startedAt + STALE_FOR_MS ? { id: run?.id } : null),
      (error) => {
        console.warn('[ChatHomeScreen] fetchActiveRun failed during recovery:', error);
        return isPermanentFailure(error) ? {} : null;
      },
    );
  const found = await pollUntil<{ id?: string } | null>(read, { isDone: Boolean, intervalMs: 3000, signal });
  return found?.id;
}

/** Returns an empty text if no reply appears. */
async function waitForStoredReply(chat: ChatSession, chatId: string, signal: AbortSignal) {
  const { removedIds } = chat.conversation.snapshot().visit;
  let reads = 0;
  async function read() {
    const page = await fetchMessagePage(chatId, null, signal).catch((error) => {
      console.warn('[ChatHomeScreen] refetchChat failed during no-run recovery:', error);
      if (isPermanentFailure(error)) throw error;
    });
    if (page) reads++;
    const last = page?.messages.at(-1);
    const isNew =
      last?.role === 'assistant' && !chat.messages.getMessage(last.id) && !removedIds.has(last.id);
    return isNew ? last.content.trim() : '';
  }
  const isDone = (reply: string) => reply !== '' || reads >= MAX_REPLY_READS;
  return (await pollUntil(read, { isDone, intervalMs: 1800, signal })) ?? '';
}
