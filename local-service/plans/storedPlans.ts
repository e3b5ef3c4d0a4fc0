// Plans as they are stored: in the text of the reply that drafted them, as `[PLAN:{"goal":"…","steps":[…]}]`.

import { isDeepStrictEqual } from 'node:util';
import type { Account } from '../core/accounts';
import { type Fields, readFields, readList, readText, readTexts } from '../core/read';
import { ServiceError } from '../core/ServiceError';
import type { Service } from '../core/service';
import { conversations } from '../records/conversations';

export type PlanStep = Fields & {
  key: string;
  title: string;
  mode: string;
  prompt: string;
  depends_on: string[];
};
export type Plan = Fields & { goal: string; steps: PlanStep[] };

export const marker = (name: string, payload: object) => `[${name}:${JSON.stringify(payload)}]`;

/** Fills in missing fields. Throws if the plan has no steps. */
export function requirePlan(value: unknown): Plan {
  const plan = readFields(value);
  const steps = readList(plan.steps).map(readFields);
  if (steps.length === 0) throw new ServiceError(400, 'INVALID_PLAN', 'A plan needs at least one step');
  return {
    ...plan,
    goal: readText(plan.goal),
    steps: steps.map((step) => ({
      ...step,
      key: readText(step.key),
      title: readText(step.title),
      mode: readText(step.mode, 'fast'),
      prompt: readText(step.prompt),
      depends_on: readTexts(step.depends_on),
    })),
  };
}

/** Recognises an event of the plan's last run, such as `[PLAN_STEP_END:{…}]`. Each has its own line in the reply. */
const isRunLine = (line: string) => /^\[PLAN_(?:STEP_|ERROR)/.test(line);

const PLAN_OPENING = '[PLAN:';

/** Reads and changes the reply that contains a plan. */
export function planMessage(service: Service, account: Account, { chatId, messageId }: Fields) {
  const { messages, requireChat } = conversations(service);
  const chat = requireChat(account.id, chatId);
  const isReply = ({ id, chat_id }: { id: string; chat_id: string }) =>
    id === messageId && chat_id === chat.id;
  if (!messages.find(isReply)) throw new ServiceError(404, 'MESSAGE_NOT_FOUND', 'There is no such message');

  function rewrite(change: (lines: string[]) => string[]) {
    const lines = messages.find(isReply)?.content.split('\n') ?? [];
    messages.update(isReply, { content: change(lines).join('\n') });
  }

  const storedSteps = () => {
    const line = messages
      .find(isReply)
      ?.content.split('\n')
      .find((one) => one.startsWith(PLAN_OPENING));
    return line ? requirePlan(JSON.parse(line.slice(PLAN_OPENING.length, -1))).steps : [];
  };

  return {
    chatId: chat.id,
    messageId: readText(messageId),
    /** Each edited step gets the time of the edit, which tells the app that its earlier result is outdated. */
    storeEdits(plan: Plan) {
      const before = new Map(storedSteps().map((step) => [step.key, step]));
      const steps = plan.steps.map((step) => {
        const stored = before.get(step.key);
        const edited_at = stored?.edited_at;
        // A new step has no earlier result, so it counts as unchanged.
        const isUnchanged = !stored || isDeepStrictEqual({ ...stored, edited_at }, { ...step, edited_at });
        return { ...step, edited_at: isUnchanged ? edited_at : Date.now() };
      });
      this.storePlan({ ...plan, steps });
    },
    storePlan: (plan: Plan) =>
      rewrite((lines) => lines.map((line) => (line.startsWith(PLAN_OPENING) ? marker('PLAN', plan) : line))),
    storeRun: (markers: string[]) =>
      rewrite((lines) => [...lines.filter((line) => !isRunLine(line)), ...markers]),
  };
}

export type PlanMessage = ReturnType<typeof planMessage>;
