import type { StreamedRequest } from '@/services/device/network/streamedFetch.types';
import { noteCreatedRecord } from '@/services/justCreated';
import { mayHaveActed } from '@/services/makeOnce';
import { asRecord, asText, parseJson } from '@/services/parse';
import { apiPath, buildAppApiUrl, getRequestUiLocale, UI_LOCALE_HEADER } from '@/services/requests';
import { getCurrentSession, refreshSession } from '@/services/session/session';
import { pollUntil, wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { patch } from '@/services/watchStores';
import { streamAsUser } from '@/turns/data/streamAsUser';
import { type PlanDocument, withStep } from '../data/planDocument';
import { fetchActivePlanRun, type PlanRun } from '../data/run/planRuns';
import { type PlanExecutionMode, previousRunId, runIdOf } from '../data/run/runState';
import { pendingNotes } from '../data/run/steeringNotes';
import type { StepOutputs } from '../data/run/stepOutputs';
import { findRun, followRun, setRunId, startNameOf } from './followRun';
import { moveUnusedNotesToLateText } from './lateText';
import { createLiveRun, type LiveRun } from './liveRun';
import {
  beginRequest,
  changeCard,
  endRequests,
  type PlanCardSession,
  timeAfterEarlierRuns,
} from './planCard';

const STREAM_TIMEOUT_MS = 800_000;
const SILENCE_LIMIT_MS = 8000;

type RunOptions = {
  executionMode: PlanExecutionMode;
  startAtKey: string | null;
  /** For a step that runs once for each item of a list (a fan-out): the only item to generate again. */
  fanoutItemId?: string;
};

/**
 * Starts a run of the card's plan, and shows its progress until it ends:
 * response → its stream reports the progress.
 * no response for 8 seconds → the run is looked up and polled, while the request continues.
 * stream lost → the run is polled, after a lookup if its id isn't known. It is never started again.
 */
export async function executePlan(card: PlanCardSession, options: RunOptions) {
  endRequests(card, 'poll', 'lookup');
  const signal = beginRequest(card, 'stream');
  const liveRun = createLiveRun();
  const { outputs: earlierOutputs } = card.state.snapshot();
  const showEarlierResults = () => restoreOutputs(card, earlierOutputs);
  resetSteps(card, options);
  // The request can't be repeated after a lost response, so it waits until the device is online.
  await untilOnline(signal);
  if (signal.aborted) return showEarlierResults();
  const follow = () => followOrFinish(card, liveRun, options, showEarlierResults);
  const streamTimeout = setTimeout(() => void follow(), STREAM_TIMEOUT_MS);
  signal.addEventListener('abort', () => clearTimeout(streamTimeout));

  try {
    await card.saver.mergeRemoteChanges();
    if (signal.aborted) return showEarlierResults();
    const { plan } = card.state.snapshot();
    const request = requestRun(card, planToRun(plan, options), options, signal);
    // Lets other tabs look for the run for a few seconds.
    noteCreatedRecord(startNameOf(card));
    const newId = request.then(readRunId);
    const previousId = previousRunId(card.state.snapshot());
    // If the user cancels before the response, the cancellation waits for `newId`.
    patch(card.state, { run: { status: 'starting', previousId, newId: newId.catch(() => null) } });
    void lookUpRunWhileSilent(card, options);
    const [response, runId] = [await request, await newId];
    if (signal.aborted) return;
    endRequests(card, 'lookup');
    if (response.ok) {
      // The service has stored this plan with the card's edits.
      card.saver.replaceWith(plan);
      saveFullPlanAfterItemRetry(card, options);
    }
    // `cancelPlanRun` shows how the run ends.
    if (isCancelling(card)) return endRequests(card, 'stream');
    if (hasStartedNoRun(response)) {
      endRequests(card, 'stream');
      card.state.set(liveRun.finish);
      return showEarlierResults();
    }
    if (runId) setRunId(card, runId);
    if (response.status === 200) {
      // The id is missing if the service is on another origin and doesn't expose the header.
      if (!runId) void findNewRun(card);
      for await (const [piece, isLast] of piecesOf(response)) {
        if (signal.aborted) return;
        card.state.set((state) => liveRun.addPiece(state, piece, isLast));
        // The stream has reported the end, so a running poll would return older data.
        if (liveRun.hasEnded()) endRequests(card, 'poll');
      }
    }
  } catch (error) {
    if (signal.aborted) return;
    console.warn('[PlanCard] Execute network error', card.messageId, error);
  }
  await follow();
}

/** Some proxies deliver a stream only when it has ended, but the run may be waiting for the user's answer. */
async function lookUpRunWhileSilent(card: PlanCardSession, options: RunOptions) {
  const signal = beginRequest(card, 'lookup');
  const previousId = previousRunId(card.state.snapshot());
  const find = () => fetchActivePlanRun(card, signal).catch(() => null);
  const isNewRun = (run: PlanRun | null) => run !== null && run.id !== previousId;
  const run = await wait(SILENCE_LIMIT_MS, signal)
    .then(() => pollUntil(find, { isDone: isNewRun, intervalMs: SILENCE_LIMIT_MS, signal }))
    .catch(() => null);
  if (!run) return;
  endRequests(card, 'lookup');
  setRunId(card, run.id);
  followRun(card, run.id);
  saveFullPlanAfterItemRetry(card, options);
}

/** Called when the stream has ended, was lost or takes too long, or if there is none. The run may still be active. */
async function followOrFinish(
  card: PlanCardSession,
  liveRun: LiveRun,
  options: RunOptions,
  showEarlierResults: () => void,
) {
  endRequests(card, 'stream');
  if (isCancelling(card)) return;
  if (liveRun.hasEnded()) return card.state.set(liveRun.finish);
  const runId = runIdOf(card.state.snapshot());
  if (runId) return followRun(card, runId);
  const previousId = previousRunId(card.state.snapshot());
  patch(card.state, {
    run: { status: 'starting', previousId, newId: Promise.resolve(null), isConnectionLost: true },
  });
  const signal = beginRequest(card, 'lookup');
  await untilOnline(signal);
  if (signal.aborted) return;
  const result = await findNewRun(card);
  if (result === 'found') saveFullPlanAfterItemRetry(card, options);
  // No run is active: it has ended, or never started.
  else if (result !== 'replaced') {
    card.state.set(liveRun.finish);
    showEarlierResults();
  }
}

/** The service may not return the new run at first, so the lookup is repeated. */
const findNewRun = (card: PlanCardSession) => findRun(card, true);

/** After a 409, a run is already active, and after a proxy's 502, one may be. */
const hasStartedNoRun = ({ ok, status }: Response) => !ok && status !== 409 && !mayHaveActed({ status });

const isCancelling = ({ state }: PlanCardSession) => state.snapshot().run?.status === 'cancelling';

const planToRun = (plan: PlanDocument, { startAtKey, fanoutItemId }: RunOptions) =>
  startAtKey && fanoutItemId ? withStep(plan, startAtKey, { fanout_only: [fanoutItemId] }) : plan;

/** When a single item is retried, the service may store the plan of that run, which only generates this item. */
function saveFullPlanAfterItemRetry({ state, saver }: PlanCardSession, { fanoutItemId }: RunOptions) {
  if (fanoutItemId) saver.save(state.snapshot().plan);
}

/** After a pause, the next step begins a new run, which doesn't get the notes. So they are added to its prompt. */
function addNotesToNextStep({ state, saver }: PlanCardSession, startAtKey: string | null) {
  const { runState, plan, notes } = state.snapshot();
  const next = plan.steps.find(({ key }) => key === startAtKey) ?? plan.steps[0];
  const texts = pendingNotes(notes).map(({ text }) => text);
  if (runState !== 'paused' || texts.length === 0 || !next) return;
  const planWithNotes = withStep(plan, next.key, { prompt: [next.prompt, ...texts].join('\n\n') });
  saver.save(planWithNotes);
  patch(state, { plan: planWithNotes });
}

/** The steps before the first one to run keep their outputs. */
function resetSteps(card: PlanCardSession, { executionMode, startAtKey }: RunOptions) {
  addNotesToNextStep(card, startAtKey);
  const { plan, outputs: before, run } = card.state.snapshot();
  const keys = plan.steps.map(({ key }) => key);
  const reset = keys.slice(Math.max(0, keys.indexOf(startAtKey ?? '')));
  const outputs: StepOutputs = {};
  for (const key of keys)
    outputs[key] = (reset.includes(key) ? undefined : before[key]) ?? { status: 'pending' };

  // Lets the canvas open the new documents of these steps.
  void card.canvasMarks.forget(reset);
  moveUnusedNotesToLateText(card);
  patch(card.state, {
    outputs,
    ignoresRunsEndedBefore: timeAfterEarlierRuns(card),
    runState: 'running',
    executionMode,
    pause: null,
    error: null,
    // For some seconds, the service may still report the last run.
    run: { status: 'starting', previousId: runIdOf({ run }) },
    notes: [],
    seenQuestions: {},
    contextNotice: null,
  });
}

/** If no run has started, the steps have their earlier results again, which the service still has. */
function restoreOutputs(card: PlanCardSession, earlier: StepOutputs) {
  // The user may have started another run since.
  if (card.state.snapshot().runState === 'running') return;
  card.canvasMarks.noteCompleted(earlier);
  changeCard(card, ({ outputs }) => {
    const begun = Object.entries(outputs).filter(([, output]) => output?.status !== 'pending');
    return { outputs: { ...outputs, ...earlier, ...Object.fromEntries(begun) } };
  });
}

/** Unlike other requests, this one doesn't send the app's capabilities. */
async function requestRun(
  { chatId, messageId }: PlanCardSession,
  plan: PlanDocument,
  { executionMode, startAtKey }: RunOptions,
  signal: AbortSignal,
) {
  const session = (await getCurrentSession()) ?? (await refreshSession());
  if (!session) throw new Error('Not authenticated');
  const request = (token: string): StreamedRequest => ({
    url: buildAppApiUrl(apiPath`chat/plan/execute`),
    method: 'POST',
    headers: {
      [UI_LOCALE_HEADER]: getRequestUiLocale(),
      'Content-Type': 'application/json',
      Authorization: `Bearer ${token}`,
    },
    body: JSON.stringify({ plan, chatId, messageId, executionMode, startAtKey }),
  });
  return streamAsUser(session.access_token, request, signal);
}

async function* piecesOf(response: Response): AsyncGenerator<[piece: string, isLast: boolean]> {
  const reader = response.body?.getReader();
  const decoder = new TextDecoder();
  for (let chunk = await reader?.read(); chunk && !chunk.done; chunk = await reader?.read()) {
    yield [decoder.decode(chunk.value, { stream: true }), false];
  }
  yield [decoder.decode(), true];
}

/** Returns null if the response has no id, as after a refusal. After a 202, the id is in the body. */
async function readRunId(response: Response) {
  let runId = response.headers.get('X-Plan-Run-Id');
  if (response.status !== 200 && !runId) {
    const body = await response.text();
    if (response.status === 202) runId = asText(asRecord(parseJson(body)).runId);
    else console.warn('[PlanCard] Execute request failed', response.status, body.slice(0, 500));
  }
  if (runId) noteCreatedRecord(runId);
  return runId;
}
