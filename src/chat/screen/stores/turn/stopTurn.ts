import { findOutgoing, forgetOutgoing, hasArrived, markUnsent } from '@/chat/messages/stores/outbox';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { announce } from '@/services/device/screen/announce';
import { haptics } from '@/services/device/system/haptics';
import { cancelHarnessTurn } from '@/turns/data/harnessControls';
import { chatText, showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { chatIdOf, visitOf } from '../conversation/conversation';
import { syncAfterTurn } from '../conversation/sync';
import { watchAgentRun } from './agentRecovery';
import { confirmRun } from './confirmRun';
import { endTurn } from './endTurn';
import { resetInteraction } from './interaction';
import { runningOf, type Turn } from './turn';
import { deliverRest } from './unseenDelivery';

/** The stop button. A send that hasn't left yet is taken back; a run is cancelled, and keeps what it has said. */
export function stopTurn(chat: ChatSession) {
  haptics.mediumImpact();
  const running = runningOf(chat);
  // What is being prepared may be the next message, which the run knows nothing of.
  if (chat.preparation.isActive() && running && running.status !== 'opening') return chat.preparation.stop();
  chat.followUps.stop(chatIdOf(chat));
  chat.preparation.stop();
  if (!running) return;

  const { turn, runId } = running;
  if (turn.kind === 'agent') return void letAgentGo(chat, turn);
  endTurn(chat, 'stopped');

  void cancelHarnessTurn({ runId, clientUserMessageId: turn.parcel?.message.id }).then((isConfirmed) => {
    void settleStopped(chat, turn);
    if (isConfirmed) return;
    showFailure(
      currentIosUiText(
        turnTexts,
        'Could not confirm that the task stopped. Please check its status before retrying.',
      ),
      { isUnasked: true },
    );
  });
}

/** Nothing stops an agent's run: the app lets go of it, and tells whether it still works. */
async function letAgentGo(chat: ChatSession, turn: Turn) {
  const visit = visitOf(chat);
  endTurn(chat, 'letGo');
  await settleStopped(chat, turn);
  if (visit === visitOf(chat)) await watchAgentRun(chat, () => announce(chatText('stream.stopped')));
}

async function settleStopped(chat: ChatSession, turn: Turn) {
  // The service hadn't spoken of the turn yet: does it have the message, and with it a new chat?
  const message = findOutgoing(turn.parcel?.message.id);
  if (message) {
    const visit = visitOf(chat);
    if (!(await hasArrived(message))) {
      markUnsent(message.id, { isCancelled: true });
      if (visit === visitOf(chat)) announce(chatText('activity.notSent'));
    } else if (visit === visitOf(chat)) confirmRun(chat, turn, { chatId: message.chatId, runId: null });
    else forgetOutgoing(message.id);
  }
  await syncAfterTurn(chat, turn.replyId);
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
