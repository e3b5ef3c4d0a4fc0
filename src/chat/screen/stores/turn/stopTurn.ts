import {
  changeOutgoing,
  findOutgoing,
  forgetOutgoing,
  hasArrived,
  markUnsent,
} from '@/chat/messages/stores/outbox';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { announce } from '@/services/device/screen/announce';
import { haptics } from '@/services/device/system/haptics';
import { untilUserChange } from '@/services/session/userChange';
import { untilOnline } from '@/services/useNetworkStatus';
import { cancelHarnessTurn } from '@/turns/data/harnessControls';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { syncAfterTurn } from '../conversation/sync';
import { hasComeUp, watchAgentRun } from './agentRecovery';
import { confirmRun } from './confirmRun';
import { endTurn } from './endTurn';
import { resetInteraction } from './interaction';
import { isRunning, runningOf, type Turn } from './turn';
import { deliverRest } from './unseenDelivery';

/** The stop button. A send that hasn't left yet is taken back; a run is cancelled, and keeps what it has said. */
export function stopTurn(chat: ChatSession) {
  haptics.mediumImpact();
  const running = runningOf(chat);
  // What is being prepared may be the next message, which the run knows nothing of.
  if (chat.preparation.isActive() && running && running.status !== 'opening') return chat.preparation.stop();
  chat.followUps.stop(chatIdOf(chat));
  chat.preparation.stop();
  // What had only been shown is taken back by now.
  if (!running || !isRunning(chat)) return;

  const { turn, runId, status } = running;
  const messageId = turn.parcel?.message.id ?? '';
  // Not even an end of the app lets it go out now.
  changeOutgoing(messageId, { isCancelled: true });
  if (turn.kind === 'agent') return void letAgentGo(chat, turn, runId);
  // It was waiting for a line, and most likely the service has never heard of it.
  const isUnsent = status !== 'streaming' && !runId && findOutgoing(messageId) !== undefined;
  endTurn(chat, isUnsent ? 'unsent' : 'stopped');
  void confirmStop(chat, turn, { runId, isUnsent });
}

type Stopped = { runId: string | null; isUnsent: boolean };

async function confirmStop(chat: ChatSession, turn: Turn, { runId, isUnsent }: Stopped) {
  const stay = untilUserChange();
  const cancel = () => cancelHarnessTurn({ runId, clientUserMessageId: turn.parcel?.message.id });
  const confirmation = cancel();
  // Without a line its run works on, and would do what its user has stopped.
  const cancelOnceOnline = () => untilOnline(stay).then(() => stay.aborted || cancel());
  visitOf(chat).stopping = confirmation.then((isConfirmed) => isConfirmed || cancelOnceOnline());
  const isConfirmed = await confirmation;
  const settling = settleStopped(chat, turn);
  if (isConfirmed || (isUnsent && !(await settling))) return;
  showFailure(
    currentIosUiText(
      turnTexts,
      'Could not confirm that the task stopped. Please check its status before retrying.',
    ),
    { isUnasked: true },
  );
}

/** Nothing stops an agent's run: the app lets go of it, and tells whether it still works. */
async function letAgentGo(chat: ChatSession, turn: Turn, runId: string | null) {
  const visit = visitOf(chat);
  endTurn(chat, 'letGo');
  await settleStopped(chat, turn);
  if (visit !== visitOf(chat)) return;
  const { startedAt } = turn;
  await watchAgentRun(chat, { runId, startedAt }, () => announce(chatText('stream.stopped')));
}

/** Tells whether the service has the message. */
async function settleStopped(chat: ChatSession, turn: Turn) {
  // The service hadn't spoken of the turn yet: does it have the message, and with it a new chat?
  const message = findOutgoing(turn.parcel?.message.id);
  const visit = visitOf(chat);
  const isThere = !message || (await (turn.kind === 'agent' ? hasComeUp : hasArrived)(message));
  if (message) {
    const isHere = visit === visitOf(chat);
    if (isThere && isHere) confirmRun(chat, turn, { chatId: message.chatId, runId: null });
    else if (isThere) forgetOutgoing(message.id);
    // Else its user has been told, and may be trying again.
    else if (message.status === 'sending') {
      markUnsent(message.id, { isCancelled: true });
      if (isHere) announce(chatText('activity.notSent'));
    }
  }
  await syncAfterTurn(chat, turn.replyId);
  return isThere;
}

/** The conversation is left. The service isn't told: its run goes on, and can be joined again. */
export function abandonTurn(chat: ChatSession) {
  chat.followUps.drop();
  chat.preparation.leave();
  const running = runningOf(chat);
  if (running) deliverRest(chat, running);
  endTurn(chat, 'left');
  resetInteraction(chat);
}
