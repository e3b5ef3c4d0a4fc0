import { cancelHarnessTurn } from '@/chat/data/turns/harnessControls';
import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { haptics } from '@/services/device/system/haptics';
import { showFailure } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { syncAfterTurn } from '../conversation/sync';
import { resetInteraction } from './interaction';
import { endTurn, runningOf } from './turn';

/** The stop button. A send that hasn't left yet is taken back; a run is cancelled, and keeps what it has said. */
export function stopTurn(chat: ChatSession) {
  haptics.mediumImpact();
  chat.followUps.stop();
  chat.preparation.cancel(true);
  const running = runningOf(chat);
  if (!running) return;

  const { turn, runId } = running;
  resetInteraction(chat);
  endTurn(chat, { isSettled: true });
  if (turn.kind === 'agent') return void syncAfterTurn(chat, turn.replyId);

  void cancelHarnessTurn({ runId, clientUserMessageId: turn.send?.userMessageId }).then((isConfirmed) => {
    void syncAfterTurn(chat, turn.replyId);
    if (isConfirmed) return;
    showFailure(
      currentIosUiText(
        turnTexts,
        'Could not confirm that the task stopped. Please check its status before retrying.',
      ),
    );
  });
}

/** The conversation is left. The service isn't told: its run goes on, and can be joined again. */
export function abandonTurn(chat: ChatSession) {
  chat.followUps.drop();
  chat.preparation.cancel();
  resetInteraction(chat);
  endTurn(chat);
}
