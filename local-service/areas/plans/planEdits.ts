// Simulates the routes that change a plan, and that make variants or a recipe of it.

import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import { turns } from '../../assistant/turns';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { step } from '../../plans/samplePlans';
import { type Plan, planMessage, requirePlan } from '../../plans/storedPlans';

/**
 * Returns a new plan and leaves the one it is given unchanged. The new step gets only the key of
 * the plan's last step: with steps a, b and c it gets [c], and with no steps an empty list.
 */
function withStepAdded(plan: Plan, title: string, prompt: string): Plan {
  const keys = plan.steps.map(({ key }) => key);
  return {
    ...plan,
    steps: [...plan.steps, step(`added_${Date.now()}`, 'fast', title, prompt, keys.slice(-1))],
  };
}

const planEdits: Area = (app, service) => {
  /** Waits for as long as a model would need. */
  async function readPlanRequest(request: FastifyRequest) {
    // The session comes first, so a signed-out caller is refused before the body is read, and a
    // bad plan fails without the wait.
    const { account } = await service.senders.requireSession(request);
    const body = readFields(request.body);
    const plan = requirePlan(body.plan);
    // In milliseconds: a pace of 2 makes this 1800.
    await wait(900 * turns(service).paceOf(account.id));
    return { account, body, plan };
  }

  app.post('/api/chat/plan/persist', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const body = readFields(request.body);
    // Saving edits needs no model, so this route doesn't go through readPlanRequest and answers
    // without its wait.
    planMessage(service, account, body).storeEdits(requirePlan(body.plan));
    return { ok: true };
  });

  app.post('/api/chat/plan/amend', async (request) => {
    const { account, body, plan } = await readPlanRequest(request);
    // Trimmed first, so that an instruction of mere spaces counts as empty.
    const instruction = readText(body.instruction).trim();
    if (!instruction) throw new ServiceError(400, 'INVALID_INSTRUCTION', 'The instruction is empty');
    // The first 60 characters serve as the title, while the prompt keeps the whole instruction.
    const amended = withStepAdded(plan, instruction.slice(0, 60), instruction);
    planMessage(service, account, body).storePlan(amended);
    return { plan: amended };
  });

  app.post('/api/chat/plan/variants', async (request) => {
    const { plan } = await readPlanRequest(request);
    // Each step depends on the previous one.
    const inTurn = plan.steps.map((one, index) => ({
      ...one,
      depends_on: plan.steps.slice(Math.max(0, index - 1), index).map(({ key }) => key),
    }));
    // For steps a, b and c, the first variant's depends_on lists are [], [a] and [b]. Neither
    // variant is stored here; they only go back to the caller.
    return {
      variants: [
        {
          key: 'in_turn',
          label: 'One after the other',
          description: 'Slower, but each step knows all that came before it.',
          plan: { ...plan, steps: inTurn },
        },
        {
          key: 'checked',
          label: 'With a second look',
          description: 'A last step reads everything once more.',
          plan: withStepAdded(plan, 'Check the whole', 'Look for gaps and contradictions.'),
        },
      ],
      errors: [],
    };
  });

  // The names in double braces in the template must equal the names of the variables, which are
  // the labels in lower case. Renaming a label means changing the template too.
  app.post('/api/chat/plan/recipe', async (request) => {
    const { plan } = await readPlanRequest(request);
    const steps = plan.steps.map(({ title, prompt }, index) => `${index + 1}. ${title}: ${prompt}`);
    return {
      recipe: {
        title: plan.goal,
        description: `The same ${steps.length} steps, for any place and time.`,
        icon: '⛵',
        prompt_template: `For {{place}}, by {{date}}:\n\n${steps.join('\n')}`,
        variables: ['Place', 'Date'].map((label) => ({
          name: label.toLowerCase(),
          label,
          type: 'text',
          required: true,
        })),
      },
    };
  });
};

export default planEdits;
