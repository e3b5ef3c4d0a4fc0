import { fetchMessagePage, isChatGone, type MessageRow } from '@/chat/data/chatDetail';
import { mapStoredMessages } from '@/chat/messages/data/chatMessage';
import {
  changeOutgoing,
  findOutgoing,
  forgetOutgoing,
  isAmong,
  markUnsent,
  noteOutgoing,
  type OutgoingMessage,
  outbox,
} from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { asText } from '@/services/parse';
import { withRequestDeadline } from '@/services/requests';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { pollUntil, wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { LAG_MS } from '@/services/writeMemory';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import { startHarnessTurn } from '@/turns/data/voiceTurn';

// What the voice has accepted belongs to its chat, not to the call: from then on it stands in the outbox, until a run
// has it. The call starts its tasks itself for as long as it can. What it leaves behind goes out here.

/** How often a busy chat is asked whether it is free. */
const PAUSE_MS = 2500;

/** By message id: a call sees to these. */
const inCalls = new Set<string>();
const chatsAtWork = new Set<string>();
/** The runs that have taken an order over. */
const runsOfOrders = new Map<string, FoundRun>();
onUserChange(() => {
  inCalls.clear();
  runsOfOrders.clear();
});

/** From the call's side. */
export const voiceOrders = {
  accept(id: string, text: string, order: NonNullable<OutgoingMessage['order']>) {
    // Another try, by voice.
    for (const earlier of outbox.snapshot())
      if (earlier.order && earlier.status === 'unsent' && earlier.text === text) forgetOutgoing(earlier.id);
    inCalls.add(id);
    noteOutgoing({
      id,
      replyId: randomUuid(),
      kind: 'harness',
      createdAt: Date.now(),
      chatId: null,
      isNewChat: true,
      text,
      typed: text,
      recipe: null,
      attachments: [],
      copies: [],
      files: order.context?.attachments ?? [],
      isUploaded: true,
      skills: [],
      order,
      status: 'sending',
    });
  },

  /** Its chat is known. Null: there won't be one, and the order returns to the composer of a new one. */
  place(id: string, chatId: string | null) {
    if (chatId) changeOutgoing(id, { chatId, isNewChat: false });
    else markUnsent(id);
  },

  /** The user may have taken it back in its chat. */
  isWanted: (id: string) => findOutgoing(id) !== undefined,

  /** A run has it, or it was cancelled. */
  settle(id: string) {
    inCalls.delete(id);
    forgetOutgoing(id);
  },

  /** It can't begin. The model tells why, and its chat offers another try. */
  fail(id: string) {
    inCalls.delete(id);
    markUnsent(id);
  },

  /** The call can do no more for it. */
  leave(id: string) {
    inCalls.delete(id);
    carryOutOrders();
  },

  /** For a call that doesn't know whether it has begun: the run that has it in the end, or null if none will. */
  async findRun(id: string, chatId: string) {
    voiceOrders.leave(id);
    const isOnItsWay = async () => findOutgoing(id)?.status === 'sending';
    await pollUntil(isOnItsWay, { isDone: (isStill) => !isStill, intervalMs: 300 });
    if (runsOfOrders.has(id)) return (await runsOfOrders.get(id)) ?? null;
    // Its chat may have come upon it first.
    return findOutgoing(id) ? null : findRunOf(id, chatId);
  },
};

/** In each chat one after another, as they were given. Also those that an app which has ended left behind. */
export function carryOutOrders() {
  for (const { chatId, order, status } of outbox.snapshot())
    if (chatId && order && status === 'sending' && !chatsAtWork.has(chatId)) void workOff(chatId);
}

async function workOff(chatId: string) {
  const next = () =>
    outbox.snapshot().find((one) => one.chatId === chatId && one.order && one.status === 'sending');
  chatsAtWork.add(chatId);
  for (let order = next(); order && !inCalls.has(order.id); order = next()) await carryOut(order, chatId);
  chatsAtWork.delete(chatId);
}

type FoundRun = string | null | Promise<string | null>;
type Outcome = { is: 'begun'; run: FoundRun } | { is: 'refused'; failure: string } | { is: 'waits' };

/** Whatever the line does. Sent again under the same ids, it counts once. */
async function carryOut({ id }: OutgoingMessage, chatId: string) {
  const stay = untilUserChange();
  for (;;) {
    await untilOnline(stay);
    const order = findOutgoing(id);
    if (order?.status !== 'sending') return;
    const outcome = await tryOnce(order, chatId, stay);
    if (outcome.is === 'begun') {
      runsOfOrders.set(id, outcome.run);
      return forgetOutgoing(id);
    }
    if (outcome.is === 'refused')
      return changeOutgoing(id, { status: 'unsent', failure: outcome.failure, isRestored: false });
    await wait(PAUSE_MS);
  }
}

const readNewest = (chatId: string) =>
  withRequestDeadline((signal) => fetchMessagePage(chatId, null, signal));

async function tryOnce(order: OutgoingMessage, chatId: string, stay: AbortSignal): Promise<Outcome> {
  const known = await Promise.all([readNewest(chatId), listHarnessRuns(chatId)]).catch(() => null);
  if (!known) return (await isChatGone(chatId)) ? { is: 'refused', failure: '' } : { is: 'waits' };
  const [{ messages }, runs] = known;
  if (isAmong(messages, order)) return { is: 'begun', run: findRunAmong(messages, order.id, chatId) };

  // A new turn would leave the open questions of the last one behind.
  const last = mapStoredMessages(messages).findLast(({ role }) => role === 'assistant');
  const isBusy = last?.harnessPendingQuestion || runs.some(({ status }) => status === 'running');
  return isBusy ? { is: 'waits' } : start(order, chatId, stay);
}

async function findRunOf(id: string, chatId: string) {
  const page = await readNewest(chatId).catch(() => null);
  return page?.messages.some((message) => message.id === id) ? findRunAmong(page.messages, id, chatId) : null;
}

/** The run that answers none of the messages before it. A service that reads late lists it later than the order. */
function findRunAmong(messages: MessageRow[], orderId: string, chatId: string) {
  const place = messages.findIndex(({ id }) => id === orderId);
  const earlier = messages.slice(0, place);
  const find = async () => {
    const runs = await listHarnessRuns(chatId).catch(() => []);
    return runs.findLast(({ messageId }) => !earlier.some(({ id }) => id === messageId))?.runId ?? null;
  };
  return pollUntil(find, { isDone: Boolean, intervalMs: 500, timeoutMs: LAG_MS });
}

/** Follows it until a run has it; after that the run needs nobody who listens. */
const start = ({ id, text, order }: OutgoingMessage, chatId: string, stay: AbortSignal) =>
  new Promise<Outcome>((resolve) => {
    const request = { conversation: [], ...order, message: text, chatId, clientUserMessageId: id };
    const turn = startHarnessTurn(request, {
      onFrame({ type, kind, message }) {
        if (type === 'run') end({ is: 'begun', run: turn.getRunId() });
        // Somebody has just begun another turn.
        else if (type === 'error' && kind === 'busy') end({ is: 'waits' });
        else if (type === 'error') end({ is: 'refused', failure: asText(message) ?? '' });
      },
      onError: (error) =>
        end(isPermanentFailure(error) ? { is: 'refused', failure: error.message } : { is: 'waits' }),
    });
    function end(outcome: Outcome) {
      turn.detach();
      resolve(outcome);
    }
    stay.addEventListener('abort', () => end({ is: 'waits' }));
  });
