import { findModel } from '@/models/data/catalogue';
import { abbreviateModelName } from '@/models/data/modelUsedLabel';
import { beginChatResponseIsland, finishChatResponseIsland } from '@/services/liveActivity/liveActivity';
import { type Stop, watchValue } from '@/services/watchStores';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { chatIdOf } from '../conversation/conversation';
import { activeTurnStateOf } from './turn';

/** Shows a harness turn on the lock screen, as a live activity. Starts a new one once the run's id is known. */
export function startReplyActivity(chat: ChatSession): Stop {
  /** Null for a run without a known id, undefined if there is nothing to show. */
  function readRun() {
    const running = activeTurnStateOf(chat);
    return running?.turn.kind === 'harness' && running.status !== 'opening' ? running.runId : undefined;
  }

  return watchValue([chat.turn], readRun, (runId) => {
    if (runId === undefined) return;
    const reply = chat.messages.getMessage(activeTurnStateOf(chat)?.turn.replyId ?? '');
    const model = findModel(chat.catalogue.snapshot()?.models ?? [], reply?.model_used);
    beginChatResponseIsland(
      { chatId: chatIdOf(chat) ?? undefined, runId: runId ?? undefined },
      {
        status: 'active',
        title: chatText('activity.thinking'),
        subtitle: model && abbreviateModelName(model.name),
      },
    );
    return finishChatResponseIsland;
  });
}
