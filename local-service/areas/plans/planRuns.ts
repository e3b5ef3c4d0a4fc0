// Simulates the routes that run a plan, and let the user steer, answer or cancel it.

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { readSampleFile } from '../../assistant/deliverables';
import { turns } from '../../assistant/turns';
import { sendEvents } from '../../core/eventStream';
import { readFields, readList, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { performPlan } from '../../plans/performPlan';
import { createPlanRun, type PlanRun } from '../../plans/planRun';
import { planMessage, requirePlan } from '../../plans/storedPlans';
import { files, originOf } from '../../records/files';
import { notifications } from '../../records/notifications';

type RunRoute = { Params: { id: string } };

/**
 * Goes by the status alone, which can differ from what isOver() says; the cancel route relies on
 * that difference.
 */
const isActive = ({ status }: PlanRun) => status === 'running' || status === 'awaiting_input';
/**
 * Picks what the app may see of a run, so that its user, plan and message stay out of the replies.
 */
const describe = ({ id, status, steps, steering, errorMessage }: PlanRun) => ({
  id,
  status,
  steps,
  steering,
  errorMessage,
});
/**
 * A function, so that each refusal throws a fresh error.
 */
const noLongerWaiting = () => new ServiceError(409, 'RUN_GONE', 'The run no longer waits for this');

const planRuns: Area = (app, service) => {
  const { senders } = service;
  const runs = service.memory.createMap<PlanRun>();
  const detachedUsers = new Set<string>();

  service.docs.describeTestUserOption(
    'detachedPlans: true',
    'starting a plan returns 202 instead of a stream, so the app has to poll',
  );
  service.onNewUser(({ id }, options) => options.detachedPlans && detachedUsers.add(id));

  // One message can have several runs, one for each execution, so this takes the last match.
  const lastRunOf = (userId: string, messageId: unknown) =>
    runs.values().findLast((run) => run.userId === userId && run.message.messageId === messageId);

  // An unknown id and another user's run give the same 404, so the reply doesn't reveal that the
  // run exists. For an unknown id, run?.userId is undefined, which differs from the account's id.
  async function requireRun(request: FastifyRequest<RunRoute>) {
    const { account } = await senders.requireSession(request);
    const run = runs.get(request.params.id);
    if (run?.userId !== account.id) throw new ServiceError(404, 'RUN_NOT_FOUND', 'There is no such run');
    return run;
  }

  // Must be called once the run has ended, as it reads the final status. A run that was aborted
  // sends nothing.
  function notifyOfEnd({ status, userId, plan, message }: PlanRun) {
    if (status !== 'completed' && status !== 'failed') return;
    notifications(service).send(userId, {
      category: 'automations',
      type: `plan_${status}`,
      message:
        status === 'completed'
          ? `Your plan “${plan.goal}” has finished`
          : `Your plan “${plan.goal}” has failed`,
      href: `/chat/${message.chatId}`,
      icon: 'clipboard-check',
    });
  }

  app.post('/api/chat/plan/execute', async (request, reply) => {
    const { account } = await senders.requireSession(request);
    const body = readFields(request.body);
    const plan = requirePlan(body.plan);
    const message = planMessage(service, account, body);
    const previousRun = lastRunOf(account.id, message.messageId);
    // There is no await between this check and runs.set, so two requests at the same time can't
    // both start a run for one message.
    if (previousRun && !previousRun.isOver())
      throw new ServiceError(409, 'RUN_ACTIVE', 'This plan is running already');

    const run = createPlanRun({
      userId: account.id,
      plan,
      message,
      previousRun,
      pace: turns(service).paceOf(account.id),
      beforeChange: runs.keepOldValue,
      // Each call adds a new file to the user's own files and links to it. The link uses the
      // origin of the request that started the run.
      mediaLink(name) {
        const { mimeType, bytes } = readSampleFile(name);
        return files(service).link(originOf(request), files(service).add(account.id, name, mimeType, bytes));
      },
    });
    // Stored before the plan starts and before any reply, so that the other routes find the run as
    // soon as the app knows its id.
    runs.set(run.id, run);
    // `fanout_only` names the pictures to create again. It isn't stored, as it is only for this run.
    message.storePlan({ ...plan, steps: plan.steps.map((step) => ({ ...step, fanout_only: undefined })) });
    // Not awaited, so the reply goes out while the plan is still running. The notification follows
    // when performPlan is done. The run itself was created from the plan that still has
    // `fanout_only`.
    void performPlan(run, body.startAtKey, body.executionMode === 'step_by_step').then(() =>
      notifyOfEnd(run),
    );

    if (detachedUsers.has(account.id)) return reply.code(202).send({ runId: run.id });
    // The header tells the app the run's id, which it needs to steer, answer or cancel the run
    // while it reads the stream.
    return sendEvents(reply.header('x-plan-run-id', run.id), run.listen(), 'text/plain; charset=utf-8');
  });

  app.get<{ Querystring: { messageId?: string } }>('/api/chat/plan/runs/active', async (request) => {
    const { account } = await senders.requireSession(request);
    const run = lastRunOf(account.id, request.query.messageId);
    // Having no active run is no error: the app gets an empty object. A finished run counts as
    // none here, but can still be read by its id.
    return run && isActive(run) ? describe(run) : {};
  });

  app.get<RunRoute>('/api/chat/plan/runs/:id', async (request) => describe(await requireRun(request)));

  app.post<RunRoute>('/api/chat/plan/runs/:id/steer', async (request) => {
    const run = await requireRun(request);
    const text = readText(readFields(request.body).text).trim();
    if (!text) throw new ServiceError(400, 'INVALID_NOTE', 'The note is empty');
    // Checked last, so an unknown run gives 404 and an empty note 400, before a run that has ended
    // gives 409.
    if (!isActive(run)) throw noLongerWaiting();
    const note = { id: randomUUID(), text, createdAt: Date.now(), consumedByStepKey: null };
    // The note joins the list that describe() returns, so an app that polls sees it too.
    run.steering.push(note);
    return { note };
  });

  app.post<RunRoute>('/api/chat/plan/runs/:id/clarify', async (request) => {
    const { stepKey, answers, skip } = readFields(request.body);
    // Only a literal true skips the question; a text such as "true" doesn't.
    const answer = { answers: readList(answers).map(readFields), skip: skip === true };
    // answer() reports by its result whether the run took the answer. A falsy result becomes the
    // 409.
    if (!(await requireRun(request)).answer(readText(stepKey), answer)) throw noLongerWaiting();
    return { ok: true };
  });

  app.post<RunRoute>('/api/chat/plan/runs/:id/cancel', async (request) => {
    const run = await requireRun(request);
    // Cancelling a completed or failed run leaves its status as it is, because the line below
    // changes only an active one. The status "aborted" also keeps notifyOfEnd silent.
    run.cancel();
    // A run that pauses after each step is "awaiting_input" between them. Nothing would notice the cancellation then.
    if (run.isOver() && isActive(run)) run.status = 'aborted';
    return { ok: true };
  });
};

export default planRuns;
