// Runs a plan: performs its steps, each after those that it depends on, and then sums up the results.

import { readFields } from '../core/read';
import { type PlanRun, SYNTHESIS } from './planRun';
import { performWork } from './stepWork';
import type { PlanStep } from './storedPlans';

const MAX_PARALLEL_STEPS = 4;

/** Begins with the step `startAtKey`, or else with the first. With `isStepByStep`, performs only that step. */
export async function performPlan(run: PlanRun, startAtKey: unknown, isStepByStep: boolean) {
  const { steps } = run.plan;
  const firstIndex = Math.max(
    0,
    steps.findIndex(({ key }) => key === startAtKey),
  );
  for (const [index, { key }] of steps.entries()) {
    // Steps before `startAtKey` keep their results from the previous run.
    const previousRun = index < firstIndex ? run.previousRun : undefined;
    run.steps[key] = previousRun?.steps[key] ?? { status: 'pending' };
    if (previousRun?.results[key]) run.results[key] = previousRun.results[key];
  }
  run.storeSteps();
  const keepalive = setInterval(() => run.write('[KEEPALIVE]\n'), 5000).unref();

  try {
    await performSteps(run, steps.slice(firstIndex, isStepByStep ? firstIndex + 1 : undefined));
    const nextStep = isStepByStep && steps[firstIndex + 1];
    if (nextStep) {
      run.setStatus('awaiting_input');
      run.send('PLAN_PAUSED', {
        completedKey: steps[firstIndex]?.key,
        nextStepKey: nextStep.key,
        nextStepIndex: firstIndex + 1,
        totalSteps: steps.length,
      });
    } else {
      await synthesize(run);
      run.setStatus('completed');
      run.write('[PLAN_DONE]');
    }
  } catch (error) {
    run.setStatus(run.isCancelled() ? 'aborted' : 'failed');
    run.errorMessage = run.isCancelled() ? undefined : String(error);
    // Stops the steps that are still running in parallel.
    run.cancel();
    for (const [key, { status }] of Object.entries(run.steps)) {
      if (status === 'running' || status === 'needs_input')
        run.endStep(key, { status: 'failed', error: String(error) });
    }
    run.storeSteps();
    run.send('PLAN_ERROR', { message: run.errorMessage ?? 'The run was cancelled' });
    run.write('[PLAN_DONE]');
  }
  clearInterval(keepalive);
  run.endStream();
}

/** If the remaining steps depend on each other in a circle, the first one runs anyway. */
async function performSteps(run: PlanRun, steps: PlanStep[]) {
  for (let remainingSteps = steps; remainingSteps.length > 0; ) {
    const unfinished = new Set(remainingSteps.map(({ key }) => key));
    const ready = remainingSteps.filter(({ depends_on }) => !depends_on.some((key) => unfinished.has(key)));
    const group = ready.length > 0 ? ready.slice(0, MAX_PARALLEL_STEPS) : remainingSteps.slice(0, 1);
    // The app can add text to only one step at a time, so only one of a group is streamed.
    await Promise.all(group.map((step) => performStep(run, step, step === group.at(-1))));
    remainingSteps = remainingSteps.filter((step) => !group.includes(step));
  }
}

async function performStep(run: PlanRun, step: PlanStep, isStreamed: boolean) {
  const { key } = step;
  // The user has chosen to skip this step.
  if (readFields(step.fanout_override).count === 0) return run.endStep(key, { status: 'skipped' });
  // The app shows that the step's context is being prepared.
  if (step.depends_on.length > 1) {
    run.send('PLAN_STEP_CONTEXT', { key, phase: 'start' });
    await run.pause(600);
  }

  run.beginStep(key);
  const notes = run.steering.filter((note) => !note.consumedByStepKey);
  for (const note of notes) note.consumedByStepKey = key;
  if (notes.length > 0) run.send('PLAN_STEERING', { stepKey: key, notes });

  const { text, ...outcome } = await performWork(run, step);
  const output = [text, ...notes.map((note) => `As you wished: *${note.text}*`)].join('\n\n');
  // Text with markers such as "[IMAGE:…]" isn't streamed: it arrives only with the end of the step.
  if (isStreamed && !/\[(?:IMAGE|AUDIO|VIDEO|CANVAS)/.test(output)) await run.say(key, output);
  run.endStep(key, { ...outcome, output });
}

async function synthesize(run: PlanRun) {
  const done = run.plan.steps.filter(({ key }) => run.steps[key]?.status === 'completed');
  run.beginStep(SYNTHESIS);
  const list = done.slice(0, 6).map(({ title }) => `- ${title}`);
  await run.say(
    SYNTHESIS,
    `**${run.plan.goal}** is worked out. This is what went into it:\n\n${list.join('\n')}`,
  );
  run.endStep(SYNTHESIS);
}
