import { settleOpenTurnTools } from '@/chat/activity/data/toolExecution';
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { markUnsent } from '@/chat/messages/stores/outbox';
import { announce } from '@/services/device/screen/announce';
import { requestCancelled } from '@/services/requests';
import { chatText } from '../chatAlerts';
import type { ChatSession } from '../chatSession';
import { changeTurnSettings } from '../choices/selection';
import { markListAheadOfStored, visitOf } from '../conversation/conversation';
import { syncAfterTurn } from '../conversation/sync';
import { closeRequests, resetInteraction } from './interaction';
import { abortStream, activeTurnStateOf, becomeIdle } from './turn';

type Ending = {
  /** The screen must never join this run again. */
  isOver?: true;
  /** Closes the requests that are shown with the reply. */
  closes?: (chat: ChatSession) => void;
  /** What happens to the user's message. By default, nothing. */
  message?: 'unsent' | 'removed';
  settlesTools?: true;
  /** Switches off deep research, which is chosen for one turn only. */
  endsResearch?: true;
  /** Loads the stored chat again, as it differs from what is shown. */
  readsStored?: true;
  /** What screen readers announce. Left out if the user notices the end in another way, or has left. */
  says?: 'stream.finished' | 'stream.stopped' | 'activity.notSent';
  saysFailure?: true;
};

const AFTER_REPLY = {
  closes: closeRequests,
  settlesTools: true,
  endsResearch: true,
  readsStored: true,
} as const;

const NOT_SENT = {
  closes: closeRequests,
  message: 'unsent',
  endsResearch: true,
  says: 'activity.notSent',
} as const;

const ENDINGS = {
  finished: { ...AFTER_REPLY, isOver: true, says: 'stream.finished' },
  /** The run ended before the reply was complete. `failure` says why. */
  cutShort: { ...AFTER_REPLY, isOver: true, saysFailure: true },
  /** A joined run failed, or the reply can't be read. */
  broken: { ...AFTER_REPLY, isOver: true },
  /** The service refused the message, which can be sent again, or its run failed. */
  refused: { ...AFTER_REPLY, message: 'unsent' },
  /** The message has probably never reached the service, and can be sent again. */
  unsent: { ...NOT_SENT, readsStored: true },
  /** The same after a stop. `stopTurn` then asks the service for the message, and loads the stored chat. */
  stoppedUnsent: NOT_SENT,
  /** The message is removed, as if it had never been sent. */
  withdrawn: { message: 'removed', readsStored: true },
  /** The next turn answers the run's questions. */
  parked: { readsStored: true },
  /** `stopTurn` then reads the stored part of the reply. */
  stopped: { isOver: true, closes: resetInteraction, says: 'stream.stopped' },
  /** An agent's run may go on. */
  agentStopped: { isOver: true, closes: resetInteraction },
  /** The run goes on. */
  left: {},
} satisfies Record<string, Ending>;

type Details = { lastChange?: (reply: ChatMessage) => Partial<ChatMessage>; failure?: string };

/** Ends the running turn: its stream, reply, message and state together. Every ending passes through here. */
export function endTurn(chat: ChatSession, how: keyof typeof ENDINGS, { lastChange, failure }: Details = {}) {
  const running = activeTurnStateOf(chat);
  if (!running) return;
  const { turn, runId } = running;
  const { replyId, parcel } = turn;
  const messageId = parcel?.message.id;
  const ending: Ending = ENDINGS[how];
  const visit = visitOf(chat);

  ending.closes?.(chat);
  if (messageId && ending.message === 'unsent') markUnsent(messageId, { failure });
  if (runId && ending.isOver) visit.settledRunIds.add(runId);
  // The list now shows a newer reply than the cached chat.
  markListAheadOfStored(visit, replyId);
  abortStream(turn);
  turn.reply.change((reply) => ({
    isStreaming: false,
    agentStatus: null,
    ...(ending.settlesTools && { toolExecutions: settleOpenTurnTools(reply.toolExecutions) }),
    ...lastChange?.(reply),
  }));
  if (ending.message === 'removed') chat.messages.remove([replyId, messageId]);
  // The card keeps answers that the service hasn't accepted. After `onAccepted`, this does nothing. If the user has
  // left, the answers are still delivered.
  if (how !== 'left') parcel?.answer?.onFailed(requestCancelled());
  // Without its stream, the app doesn't learn which of the run's tasks are done after the user has left.
  if (how === 'left') chat.plan.reset();
  else if (turn.kind === 'harness') chat.plan.markEnded();
  becomeIdle(chat);

  if (ending.endsResearch && chat.selection.snapshot().searchMode === 'research')
    changeTurnSettings(chat, { searchMode: 'auto' });
  if (ending.says) announce(chatText(ending.says));
  if (ending.saysFailure && failure) announce(failure);
  if (ending.readsStored) void syncAfterTurn(chat, replyId);
}
