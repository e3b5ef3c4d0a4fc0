import { fetchMessagePage, isChatDeleted, type MessageRow } from '@/chat/data/chatDetail';
import { mapStoredMessages } from '@/chat/messages/data/chatMessage';
import {
  addOutgoing,
  changeOutgoing,
  findOutgoing,
  forgetOutgoing,
  isMessageStored,
  isRecentEnoughToSend,
  markUnsent,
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
import { STALE_FOR_MS } from '@/services/writeMemory';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import { startHarnessTurn } from '@/turns/data/voiceTurn';

// An order is a task from a voice call that no run of the assistant has taken over yet. The outbox stores it as a
// message of its chat, so it survives the call and a restart. Orders that are left when the call ends are carried out
// here.

/** How long to wait before trying again, for example while the chat is busy. */
const PAUSE_MS = 2500;

const ordersOfRunningCalls = new Set<string>();
const busyChats = new Set<string>();
/** The runs that have taken over an order, by its id. */
const runsOfOrders = new Map<string, FoundRun>();
onUserChange(() => {
  ordersOfRunningCalls.clear();
  runsOfOrders.clear();
});

export const voiceOrders = {
  accept(id: string, text: string, order: NonNullable<OutgoingMessage['order']>) {
    // The user has asked again for something that had failed.
    for (const earlier of outbox.snapshot())
      if (earlier.order && earlier.status === 'unsent' && earlier.text === text) forgetOutgoing(earlier.id);
    ordersOfRunningCalls.add(id);
    addOutgoing({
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

  /** If the chat can't be created, `chatId` is null, and the order returns to the composer. */
  setChat(id: string, chatId: string | null) {
    if (chatId) changeOutgoing(id, { chatId, isNewChat: false });
    else markUnsent(id);
  },

  /** Returns false if the user has withdrawn the order. */
  isInOutbox: (id: string) => findOutgoing(id) !== undefined,

  /** When a run has taken the order over, or the task was cancelled. */
  remove(id: string) {
    ordersOfRunningCalls.delete(id);
    forgetOutgoing(id);
  },

  /** When the task can't begin. The chat then offers to try again. */
  fail(id: string) {
    ordersOfRunningCalls.delete(id);
    markUnsent(id);
  },

  /** When the call no longer takes care of the order. `additions`: what the user has added to it. */
  release(id: string, additions: string[] = []) {
    ordersOfRunningCalls.delete(id);
    const text = [findOutgoing(id)?.text, ...additions].join('\n');
    if (additions.length > 0) changeOutgoing(id, { text, typed: text });
    carryOutOrders();
  },

  /** Starts the task if it hasn't begun, and returns its run, or null if none is found. */
  async ensureRun(id: string, chatId: string) {
    voiceOrders.release(id);
    const isOnItsWay = async () => findOutgoing(id)?.status === 'sending';
    await pollUntil(isOnItsWay, { isDone: (isStill) => !isStill, intervalMs: 300 });
    if (runsOfOrders.has(id)) return (await runsOfOrders.get(id)) ?? null;
    // An order that is still in the outbox was refused. Any other may have reached the service.
    return findOutgoing(id) ? null : findRunOf(id, chatId);
  },
};

/** Carries out the orders that no call takes care of, one at a time in each chat. */
export function carryOutOrders() {
  for (const { chatId, order, status } of outbox.snapshot())
    if (chatId && order && status === 'sending' && !busyChats.has(chatId)) void carryOutInChat(chatId);
}

/** Stops at an order that a call takes care of. `carryOutOrders` continues later. */
async function carryOutInChat(chatId: string) {
  const findNextOrder = () =>
    outbox.snapshot().find((one) => one.chatId === chatId && one.order && one.status === 'sending');
  busyChats.add(chatId);
  for (let order = findNextOrder(); order && !ordersOfRunningCalls.has(order.id); order = findNextOrder())
    await carryOut(order, chatId);
  busyChats.delete(chatId);
}

/** The run's id, the search for it, or null if there is none. */
type FoundRun = string | null | Promise<string | null>;
type Outcome = { is: 'begun'; run: FoundRun } | { is: 'refused'; failure: string } | { is: 'tryLater' };

/** Tries until the order has begun, is refused or withdrawn. The service recognises its id, so repeating is safe. */
async function carryOut({ id }: OutgoingMessage, chatId: string) {
  const signal = untilUserChange();
  for (;;) {
    await untilOnline(signal);
    const order = findOutgoing(id);
    if (order?.status !== 'sending') return;
    const outcome = await tryToStart(order, chatId, signal);
    if (outcome.is === 'begun') {
      runsOfOrders.set(id, outcome.run);
      return forgetOutgoing(id);
    }
    if (outcome.is === 'refused')
      return changeOutgoing(id, { status: 'unsent', failure: outcome.failure, isRestored: false });
    await wait(PAUSE_MS);
  }
}

const readNewestMessages = (chatId: string) =>
  withRequestDeadline((signal) => fetchMessagePage(chatId, null, signal));

async function tryToStart(order: OutgoingMessage, chatId: string, signal: AbortSignal): Promise<Outcome> {
  const current = await Promise.all([readNewestMessages(chatId), listHarnessRuns(chatId)]).catch(() => null);
  if (!current) return (await isChatDeleted(chatId)) ? { is: 'refused', failure: '' } : { is: 'tryLater' };
  const [{ messages }, runs] = current;
  if (isMessageStored(messages, order)) return { is: 'begun', run: findRunAmong(messages, order.id, chatId) };

  // The device may have slept. The user decides whether yesterday's task is still wanted.
  if (!isRecentEnoughToSend(order)) return { is: 'refused', failure: '' };
  // A new turn would discard questions that are still open.
  const lastReply = mapStoredMessages(messages).findLast(({ role }) => role === 'assistant');
  const isBusy = lastReply?.harnessPendingQuestion || runs.some(({ status }) => status === 'running');
  return isBusy ? { is: 'tryLater' } : start(order, chatId, signal);
}

async function findRunOf(id: string, chatId: string) {
  const page = await readNewestMessages(chatId).catch(() => null);
  return page?.messages.some((message) => message.id === id) ? findRunAmong(page.messages, id, chatId) : null;
}

/** Finds the order's run: the latest one that belongs to no earlier message. The service may list it late. */
function findRunAmong(messages: MessageRow[], orderId: string, chatId: string) {
  const orderIndex = messages.findIndex(({ id }) => id === orderId);
  const earlier = messages.slice(0, orderIndex);
  const find = async () => {
    const runs = await listHarnessRuns(chatId).catch(() => []);
    return runs.findLast(({ messageId }) => !earlier.some(({ id }) => id === messageId))?.runId ?? null;
  };
  return pollUntil(find, { isDone: Boolean, intervalMs: 500, timeoutMs: STALE_FOR_MS });
}

/** Sends the order, and waits until a run has taken it over or the attempt has failed. */
const start = ({ id, text, order }: OutgoingMessage, chatId: string, signal: AbortSignal) =>
  new Promise<Outcome>((resolve) => {
    const request = { conversation: [], ...order, message: text, chatId, clientUserMessageId: id };
    const turn = startHarnessTurn(request, {
      onFrame({ type, kind, message }) {
        if (type === 'run') end({ is: 'begun', run: turn.getRunId() });
        else if (type === 'error' && kind === 'busy') end({ is: 'tryLater' });
        else if (type === 'error') end({ is: 'refused', failure: asText(message) ?? '' });
      },
      onError: (error) =>
        end(isPermanentFailure(error) ? { is: 'refused', failure: error.message } : { is: 'tryLater' }),
    });
    function end(outcome: Outcome) {
      turn.detach();
      resolve(outcome);
    }
    signal.addEventListener('abort', () => end({ is: 'tryLater' }));
  });
