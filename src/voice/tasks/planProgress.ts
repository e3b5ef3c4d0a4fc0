/*
 * Turns each `plan-run-state-changed` event into two English texts for the voice model and passes
 * them on with the event's own fields. One builder makes an announcement that asks the model to
 * speak, the other a block of status lines for background knowledge. Both texts are built for
 * every event, so the listener has to pick one by looking at the status and the step that needs
 * input. No state is kept here, and an event that arrives twice gives the same texts twice.
 */
import { onAppEvent, type PlanRunStateEvent } from '@/services/appEvents';
import { VOICE_START_TASK_TOOL } from './voiceTaskTools';

/**
 * When the plan has ended or needs the user, the model should say the `announcement`. At any other time, it only gets
 * the `update`, which it needn't mention.
 */
export const onPlanProgress = (
  listener: (event: PlanRunStateEvent & { announcement: string; update: string }) => void,
) =>
  onAppEvent('plan-run-state-changed', (event) =>
    listener({
      ...event,
      announcement: buildVoicePlanAnnouncement(event),
      update: buildVoicePlanOperationalUpdate(event),
    }),
  );

function buildVoicePlanOperationalUpdate({
  chatId,
  messageId,
  planGoal,
  status,
  stepProgress,
}: PlanRunStateEvent) {
  // Titles may be missing, for instance before the first step has finished, and their lines are
  // then left out below.
  const { completed, total, lastCompletedStepTitle, currentStepTitle } = stepProgress;
  // `filter(Boolean)` drops the lines whose `&&` gave an empty or undefined value, so no blank
  // lines remain. With 2 of 5 steps done and no current step, the progress line reads "2 of 5
  // steps completed." and the "Currently running" line is absent.
  return [
    '## Live Voice Plan Status',
    `Current chat id: ${chatId || 'unknown'}`,
    `Plan message id: ${messageId || 'unknown'}`,
    planGoal && `Plan goal: ${planGoal}`,
    `Current Plan state: ${status}`,
    `Step progress: ${completed} of ${total} steps completed.`,
    lastCompletedStepTitle && `Most recently completed step: "${lastCompletedStepTitle}".`,
    currentStepTitle && `Currently running step: "${currentStepTitle}".`,
    status === 'running'
      ? 'If there is a natural pause or the user asks, you may mention this progress in one short spoken sentence. Do not interrupt the user for routine step progress.'
      : 'Use the task status tool before making a specific claim about this Plan.',
  ]
    .filter(Boolean)
    .join('\n');
}

function buildVoicePlanAnnouncement({ planGoal, status, stepProgress }: PlanRunStateEvent) {
  const { total, needsInputStepTitle, needsInputQuestion, failedStepTitle } = stepProgress;
  const plan = planGoal ? `plan for "${planGoal}"` : 'plan';
  // This check comes before the status, so a step that needs input wins whatever the status says.
  if (needsInputStepTitle) {
    return [
      `The running ${plan} paused: the step "${needsInputStepTitle}" needs the user's input before it can continue.`,
      needsInputQuestion
        ? `The question is: ${needsInputQuestion}`
        : 'Use the task status tool if you need more detail about what it is asking.',
      'Relay the question to the user in one short spoken sentence and wait for their answer.',
      'No tool can pass on the answer to a plan: tell the user to give it on the Plan card in the chat.',
    ].join('\n');
  }
  if (status === 'completed') {
    // `get_task_result` doesn't know plans, and would return the result of another task. A new task can read the chat.
    return [
      `The background ${plan} just finished — all ${total} steps completed.`,
      `The output is saved in the current chat. Tell the user it is ready and offer to walk through the result. If they ask what it says or want it read back, call ${VOICE_START_TASK_TOOL} first — never answer from memory.`,
    ].join('\n');
  }
  // Everything that isn't waiting for input or completed ends up here, a running plan included, so
  // this wording fits only once the plan has ended.
  return [
    `The background ${plan} just failed${failedStepTitle ? ` on the step "${failedStepTitle}"` : ''}.`,
    'Tell the user it failed, and offer to adjust the plan or try again. The Plan card in the chat has the details.',
  ].join('\n');
}
