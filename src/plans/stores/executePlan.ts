import { streamedFetch } from '@/services/device/network/streamedFetch';
import { asRecord, asText, parseJson } from '@/services/parse';
import { apiPath, buildAppApiUrl, getRequestUiLocale, UI_LOCALE_HEADER } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';
import { patch } from '@/services/watchStores';
import type { PlanDocument } from '../data/planDocument';
import type { PlanExecutionMode } from '../data/run/runState';
import type { StepOutputs } from '../data/run/stepOutputs';
import { failRun, followRun } from './followRun';
import { createLiveRun } from './liveRun';
import { abortRequests, beginRequest, type PlanCardSession } from './planCard';

const STREAM_TIMEOUT_MS = 800_000;

type RunOptions = { plan: PlanDocument; executionMode: PlanExecutionMode; startAtKey: string | null };

/** Starts a run and reads its stream. A run whose stream is lost is followed, never started again. */
export async function executePlan(card: PlanCardSession, options: RunOptions) {
  abortRequests(card, 'poll', 'lookup', 'amend');
  const signal = beginRequest(card, 'stream');
  resetFrom(card, options);
  const timeout = setTimeout(() => {
    if (signal.aborted) return;
    console.warn('[PlanCard] Execute request timed out');
    failRun(card);
  }, STREAM_TIMEOUT_MS);
  signal.addEventListener('abort', () => clearTimeout(timeout));

  const live = createLiveRun();
  try {
    const response = await send(card, options, signal);
    if (signal.aborted) return;
    patch(card.state, { runId: response.headers.get('X-Plan-Run-Id') });
    if (response.status !== 200) return await takeOtherAnswer(card, response, signal);

    for await (const [piece, isLast] of piecesOf(response)) {
      if (signal.aborted) return;
      card.state.set((state) => live.take(state, piece, isLast));
      // What a poll brings from now on is older than this.
      if (live.hasEnded()) abortRequests(card, 'poll');
    }
  } catch (error) {
    if (signal.aborted) return;
    if (!live.hasEnded() && !card.state.snapshot().runId) {
      console.warn(
        '[PlanCard] Execute network error',
        { chatId: card.chatId, messageId: card.messageId },
        error,
      );
      return failRun(card);
    }
  }

  abortRequests(card, 'stream');
  const { runId } = card.state.snapshot();
  if (runId && !live.hasEnded()) followRun(card, runId);
  else card.state.set(live.settle);
}

/** The steps before the first one to run keep their outputs. */
function resetFrom(card: PlanCardSession, { plan, startAtKey }: RunOptions) {
  const keys = plan.steps.map(({ key }) => key);
  const reset = keys.slice(Math.max(0, keys.indexOf(startAtKey ?? '')));
  const before = card.state.snapshot().outputs;
  const outputs: StepOutputs = {};
  for (const key of keys)
    outputs[key] = (reset.includes(key) ? undefined : before[key]) ?? { status: 'pending' };

  for (const key of reset) card.openedQuestions.delete(key);
  void card.marks.forget(reset);
  patch(card.state, {
    outputs,
    runState: 'running',
    pause: null,
    error: null,
    runId: null,
    notes: [],
    heldCountdowns: [],
    answeringKey: null,
    contextNotice: null,
  });
}

/** The one call of the service that doesn't name the app's capabilities. */
async function send(
  { chatId, messageId }: PlanCardSession,
  { plan, ...how }: RunOptions,
  signal: AbortSignal,
) {
  const token = (await getCurrentSession())?.access_token;
  if (!token) throw new Error('Not authenticated');
  return streamedFetch(
    {
      url: buildAppApiUrl(apiPath`chat/plan/execute`),
      method: 'POST',
      headers: {
        [UI_LOCALE_HEADER]: getRequestUiLocale(),
        'Content-Type': 'application/json',
        Authorization: `Bearer ${token}`,
      },
      body: JSON.stringify({ plan, chatId, messageId, ...how }),
    },
    signal,
  );
}

async function* piecesOf(response: Response): AsyncGenerator<[piece: string, isLast: boolean]> {
  const reader = response.body?.getReader();
  const decoder = new TextDecoder();
  for (let chunk = await reader?.read(); chunk && !chunk.done; chunk = await reader?.read()) {
    yield [decoder.decode(chunk.value, { stream: true }), false];
  }
  yield [decoder.decode(), true];
}

/** With 202 the service has taken the run, but doesn't stream it. */
async function takeOtherAnswer(card: PlanCardSession, response: Response, signal: AbortSignal) {
  const text = await response.text();
  if (signal.aborted) return;
  const { status } = response;
  const runId = card.state.snapshot().runId ?? asText(asRecord(parseJson(text)).runId);
  if (status !== 202 || !runId) {
    console.warn('[PlanCard] Execute request failed', {
      status,
      chatId: card.chatId,
      messageId: card.messageId,
      answer: text.slice(0, 500),
    });
    return failRun(card);
  }
  abortRequests(card, 'stream');
  patch(card.state, { runId });
  followRun(card, runId);
}
