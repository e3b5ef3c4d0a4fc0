import {
  changeOutgoing,
  findOutgoing,
  forgetOutgoing,
  markUnsent,
  wasDelivered,
} from '@/chat/messages/stores/outbox';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { announce } from '@/services/device/screen/announce';
import { haptics } from '@/services/device/system/haptics';
import { untilUserChange } from '@/services/session/userChange';
import { pollUntil } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { cancelHarnessTurn, listHarnessRuns } from '@/turns/data/harnessControls';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { syncAfterTurn } from '../conversation/sync';
import { pollForDelivery, watchAgentRun } from './agentRecovery';
import { endTurn } from './endTurn';
import { resetInteraction } from './interaction';
import { recordDelivery } from './recordDelivery';
import { activeTurnStateOf, isRunning, type Turn } from './turn';
import { deliverAfterLeaving } from './unseenDelivery';

/**
 * Takes back an unsent message. Otherwise, cancels the run (the service's work on the turn) unless it is an agent's,
 * and keeps the reply so far.
 */
export function stopTurn(chat: ChatSession) {
  haptics.mediumImpact();
  const running = activeTurnStateOf(chat);
  // While a run works, the next message may be in preparation. Then stop only that. With "opening", it is the turn's
  // own message.
  const isPreparingNext = chat.preparation.isActive() && running && running.status !== 'opening';
  if (isPreparingNext) return chat.preparation.stop();
  chat.followUps.stop(chatIdOf(chat));
  chat.preparation.stop();
  // If the turn was only being prepared, `preparation.stop` has ended it.
  if (!running || !isRunning(chat)) return;

  const { turn, runId, status } = running;
  const messageId = turn.parcel?.message.id ?? '';
  // Keeps the message from being sent after a restart.
  changeOutgoing(messageId, { isCancelled: true });
  if (turn.kind === 'agent') return void stopAgentTurn(chat, turn, runId);
  // The message was waiting for a connection, so the service has most likely never received it.
  const isProbablyUnsent = status !== 'streaming' && !runId && findOutgoing(messageId) !== undefined;
  // The service may still list the run as running for a moment.
  if (!runId) visitOf(chat).settledRunIds.add(turn.replyId);
  endTurn(chat, isProbablyUnsent ? 'stoppedUnsent' : 'stopped');
  void confirmStop(chat, turn, { runId, isProbablyUnsent });
}

type Stopped = { runId: string | null; isProbablyUnsent: boolean };

async function confirmStop(chat: ChatSession, turn: Turn, { runId, isProbablyUnsent }: Stopped) {
  const userChange = untilUserChange();
  const cancel = () => cancelHarnessTurn({ runId, clientUserMessageId: turn.parcel?.message.id });
  const confirmation = cancel();
  // Offline, the stopped run goes on. Cancel it once there is a connection.
  const cancelOnceOnline = () => untilOnline(userChange).then(() => userChange.aborted || cancel());
  // `sendTurn` waits for this.
  visitOf(chat).stopping = confirmation
    .then((isConfirmed) => isConfirmed || cancelOnceOnline())
    .then(() => untilRunsEnd(chatIdOf(chat), userChange));
  const isConfirmed = await confirmation;
  const deliveryCheck = resolveStoppedMessage(chat, turn);
  // If the message never arrived, there is nothing to stop.
  if (isConfirmed || (isProbablyUnsent && !(await deliveryCheck))) return;
  showFailure(
    currentIosUiText(
      turnTexts,
      'Could not confirm that the task stopped. Please check its status before retrying.',
    ),
    { isUnexpected: true },
  );
}

/** A model call or a tool may need some seconds to stop. Never rejects. */
const untilRunsEnd = async (chatId: string | null, signal: AbortSignal) =>
  chatId &&
  pollUntil(() => listHarnessRuns(chatId), {
    isDone: (runs) => runs.every(({ status }) => status !== 'running'),
    intervalMs: 500,
    timeoutMs: 10_000,
    signal,
  }).catch(() => null);

/** An agent's run can't be cancelled, so the chat shows whether it still works. */
async function stopAgentTurn(chat: ChatSession, turn: Turn, runId: string | null) {
  const visit = visitOf(chat);
  endTurn(chat, 'agentStopped');
  await resolveStoppedMessage(chat, turn);
  if (visit !== visitOf(chat)) return;
  const mayAppearUntil = runId ? turn.startedAt + STALE_FOR_MS : 0;
  await watchAgentRun(chat, { runId, mayAppearUntil }, () => announce(chatText('stream.stopped')));
}

/** Finds out whether the service has the message, and updates the outbox and the list. */
async function resolveStoppedMessage(chat: ChatSession, turn: Turn) {
  // A message leaves the outbox once the service has confirmed it.
  const message = findOutgoing(turn.parcel?.message.id);
  const visit = visitOf(chat);
  const isDelivered = !message || (await (turn.kind === 'agent' ? pollForDelivery : wasDelivered)(message));
  if (message) {
    const isSameVisit = visit === visitOf(chat);
    if (isDelivered && isSameVisit) recordDelivery(chat, turn, { chatId: message.chatId, runId: null });
    else if (isDelivered) forgetOutgoing(message.id);
    // If it is marked as unsent already, the user may be sending it again.
    else if (message.status === 'sending') {
      markUnsent(message.id, { isCancelled: true });
      if (isSameVisit) announce(chatText('activity.notSent'));
    }
  }
  await syncAfterTurn(chat, turn.replyId);
  return isDelivered;
}

/** Call this when the user leaves the conversation. The run goes on. */
export function abandonTurn(chat: ChatSession) {
  chat.followUps.handleLeave();
  chat.preparation.leave();
  const running = activeTurnStateOf(chat);
  if (running) deliverAfterLeaving(chat, running);
  endTurn(chat, 'left');
  resetInteraction(chat);
}
