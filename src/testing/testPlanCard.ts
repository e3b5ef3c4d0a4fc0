import { createCanvasController } from '@/canvas/stores/canvasController';
import { chatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { say } from '@/chat/screen/stores/send/say';
import { parsePlanFromMessage, type StoredPlan } from '@/plans/data/storedPlan';
import { keepPlanCardUpToDate, planCardOf } from '@/plans/stores/activePlanCards';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { noteSignedInUser } from '@/services/session/userChange';
import { type Stop, stopAll } from '@/services/watchStores';
import { startTestChat, stopTestChats, until, untilSettled } from './testChatSession';

/** Called at the end of each test. */
export const stops: Stop[] = [];

/** Call this in `afterEach`. */
export async function stopPlanCards() {
  stopAll(stops.splice(0))();
  // A card that is still working stops only when the user changes.
  for (const userId of ['ines', null]) noteSignedInUser(userId);
  await stopTestChats();
}

/**
 * Sends "shaky" in a new chat. The local service replies with a plan of three steps, of which the second fails at
 * first.
 */
export async function draftPlan(options = {}) {
  const { chat, fault, sentTo } = await startTestChat(options);
  await say(chat, 'shaky');
  await untilSettled(chat);
  const reply = chat.messages.getMessages().at(-1);
  const place = { chatId: chatIdOf(chat), messageId: reply?.id ?? null };
  const stored = parsePlanFromMessage(reply?.content ?? '') as StoredPlan;
  const canvas = createCanvasController();

  /** Starts with the reply's first plan, because lists keep old copies for a long time. */
  function show(changes: Partial<StoredPlan> = {}) {
    const input = { ...stored, ...changes, isStreaming: false };
    const card = planCardOf(place, input);
    const stop = keepPlanCardUpToDate(card, canvas);
    card.input.set(input);
    stops.push(stop);
    return { card, stop };
  }
  return { show, canvas, chat, fault, sentTo, ...place };
}

export const untilState = (card: PlanCardSession, state: string) =>
  until(() => card.state.snapshot().runState === state);
export const untilAsked = (card: PlanCardSession) =>
  until(() => card.state.snapshot().outputs.office?.status === 'needs_input');

/** Answers the second step's question. */
export const tryAgain = { answers: [{ id: 'next', answer: 'Call once more' }], skipAll: false };
