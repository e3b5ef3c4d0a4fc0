import type { CanvasController } from '@/canvas/stores/canvasController';
import { emitAppEvent } from '@/services/appEvents';
import { publishBusy, releaseBusy } from '@/services/busyStore';
import { type Stop, stopAll, watch, watchValue } from '@/services/watchStores';
import { computeStepProgress } from '../data/run/runState';
import { startFindingRun } from './followRun';
import { abortRequests, type PlanCardSession } from './planCard';
import { startFollowingInput } from './planEdits';
import { startStepCanvas } from './stepCanvas';

/** Starts what a card does by itself. Stopping sends a waiting edit and lets go of the run, which goes on. */
export function startPlanCard(card: PlanCardSession, canvas: CanvasController | null): Stop {
  card.isShown = true;
  return stopAll([
    startFollowingInput(card),
    startFindingRun(card),
    startPublishing(card),
    holdUpdatesWhileRunning(card),
    ...(canvas ? [startStepCanvas(card, canvas)] : []),
    () => {
      card.isShown = false;
      abortRequests(card, 'stream', 'poll', 'lookup', 'amend');
      void card.saver.flush();
    },
  ]);
}

let lastRun = 0;

/** A restart would cut the run's stream. */
const holdUpdatesWhileRunning = ({ state }: PlanCardSession): Stop =>
  watchValue(
    [state],
    () => state.snapshot().runState === 'running',
    (isRunning) => {
      if (!isRunning) return;
      const source = `plan run ${++lastRun}`;
      publishBusy(source, { turnRunning: true });
      return () => releaseBusy(source);
    },
  );

/** For a voice call, which tells the user how the run is going. What the card shows at first is no news. */
function startPublishing({ state, chatId, messageId }: PlanCardSession): Stop {
  let told: string | undefined;
  return watch([state], () => {
    const { plan, outputs, runState: status } = state.snapshot();
    const stepProgress = computeStepProgress(plan.steps, outputs);
    const { completed, currentStepTitle, failedStepTitle, needsInputStepTitle } = stepProgress;
    const before = told;
    told = [status, completed, currentStepTitle, failedStepTitle, needsInputStepTitle].join('|');
    if (!messageId || before === undefined || before === told) return;
    emitAppEvent('plan-run-state-changed', {
      chatId,
      messageId,
      status,
      planGoal: plan.goal.slice(0, 200) || null,
      stepProgress,
    });
  });
}
