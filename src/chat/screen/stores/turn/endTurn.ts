import { settleOpenTurnTools } from '@/chat/activity/data/toolExecution';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { markUnsent } from '@/chat/messages/stores/outbox';
import { announce } from '@/services/device/screen/announce';
import { requestCancelled } from '@/services/requests';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeTurnSettings } from '../choices/selection';
import { goAhead, visitOf } from '../conversation/conversation';
import { syncAfterTurn } from '../conversation/sync';
import { resetInteraction, stopWaiting } from './interaction';
import { becomeIdle, letGoOfStream, runningOf } from './turn';

type Ending = {
  /** The run itself is over, and must never be joined again. */
  isOver?: true;
  /** What becomes of the questions that stand with the reply. */
  closes?: (chat: ChatSession) => void;
  /** What becomes of the user's message. Else the service has it. */
  message?: 'unsent' | 'removed';
  /** No tool of the reply works on. */
  settlesTools?: true;
  /** Deep research is asked for one turn at a time. */
  endsResearch?: true;
  /** The service has stored more, or something else, than is shown. */
  readsStored?: true;
  /** What screen readers say of it. Nothing where an alert or a card tells, or where the user has gone. */
  says?: 'stream.finished' | 'stream.stopped' | 'activity.notSent';
  saysFailure?: true;
};

const SAID = { closes: stopWaiting, settlesTools: true, endsResearch: true, readsStored: true } as const;

/** Every way in which a turn can end. */
const ENDINGS = {
  finished: { ...SAID, isOver: true, says: 'stream.finished' },
  /** Its run has ended before all was said; `failure` tells why. */
  cutShort: { ...SAID, isOver: true, saysFailure: true },
  /** Its run couldn't go on. */
  broken: { ...SAID, isOver: true },
  /** The service didn't take the turn, and the message can be sent again. */
  refused: { ...SAID, message: 'unsent' },
  /** The message got lost on its way, and can be sent again. */
  unsent: { closes: stopWaiting, message: 'unsent', endsResearch: true, says: 'activity.notSent' },
  /** As if it had never been sent. */
  withdrawn: { message: 'removed', readsStored: true },
  /** Its questions are answered by the next turn. */
  parked: { readsStored: true },
  /** By the user. `stopTurn` then asks the service what it has of the reply. */
  stopped: { isOver: true, closes: resetInteraction, says: 'stream.stopped' },
  /** By the user, though its run may go on. */
  letGo: { isOver: true, closes: resetInteraction },
  /** Its chat is left, and its run goes on. */
  left: {},
} satisfies Record<string, Ending>;

type Details = { lastChange?: (reply: ChatMessage) => Partial<ChatMessage>; failure?: string };

/** The one way in which a running turn ends: its stream, its reply, its message and its state together. */
export function endTurn(chat: ChatSession, how: keyof typeof ENDINGS, { lastChange, failure }: Details = {}) {
  const running = runningOf(chat);
  if (!running) return;
  const { turn, runId } = running;
  const { replyId, parcel } = turn;
  const messageId = parcel?.message.id;
  const ending: Ending = ENDINGS[how];
  const visit = visitOf(chat);

  ending.closes?.(chat);
  if (messageId && ending.message === 'unsent') markUnsent(messageId, { failure });
  if (runId && ending.isOver) visit.settledRunIds.add(runId);
  goAhead(visit, replyId);
  letGoOfStream(turn);
  turn.reply.change((reply) => ({
    isStreaming: false,
    agentStatus: null,
    ...(ending.settlesTools && { toolExecutions: settleOpenTurnTools(reply.toolExecutions) }),
    ...lastChange?.(reply),
  }));
  if (ending.message === 'removed') chat.messages.remove([replyId, messageId]);
  parcel?.answer?.failed(requestCancelled());
  if (turn.kind === 'harness') chat.plan.markEnded();
  becomeIdle(chat);

  if (ending.endsResearch && chat.selection.snapshot().searchMode === 'research')
    changeTurnSettings(chat, { searchMode: 'auto' });
  if (ending.says) announce(chatText(ending.says));
  if (ending.saysFailure && failure) announce(failure);
  if (ending.readsStored) void syncAfterTurn(chat, replyId);
}
