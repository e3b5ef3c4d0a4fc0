import { createStore } from '@/services/createStore';
import { deviceRecords } from '@/services/deviceRecords';
import { asText } from '@/services/parse';
import { patch } from '@/services/watchStores';
import { continuePlan, holdPlan } from '@/turns/data/harnessControls';
import { parseHarnessTodos } from '@/turns/data/parseHarnessTodos';
import type { HarnessTodo } from '@/turns/data/turnTypes';
import type { HarnessPlanSnapshot } from './harnessPlan';

/** The steps of a run (the service's work on a turn), as the user sees and edits them. */
export type PlanState = {
  plan: HarnessPlanSnapshot;
  expanded: boolean;
  /** "requested": the run finishes its step first. "runEnded": it was too late to pause. */
  pause: 'none' | 'requested' | 'runEnded';
  /** The steps as the user edits them while the plan is held (paused). */
  draft: HarnessTodo[] | null;
  submitting: boolean;
  error: 'cantPause' | 'needOneStep' | 'failed' | null;
};

export type PlanControl = ReturnType<typeof createPlanControl>;

export function planProgress({ plan: { todos, running, held }, pause }: PlanState) {
  const completed = todos.filter(({ status }) => status === 'completed').length;
  const allDone = completed === todos.length;
  const working = running && !allDone && !held && pause !== 'runEnded';
  const statuses = [
    ['paused', held],
    ['pausing', working && pause === 'requested'],
    ['done', allDone],
    ['working', working],
  ] as const;
  return {
    completed,
    total: todos.length,
    allDone,
    working,
    status: statuses.find(([, applies]) => applies)?.[0] ?? ('ended' as const),
    current:
      todos.find(({ status }) => status === 'in_progress') ??
      todos.find(({ status }) => status === 'pending'),
  };
}

const signatureOf = ({ todos }: HarnessPlanSnapshot) =>
  todos.map(({ status, content }) => `${status}:${content}`).join('\n');

const editingState = (draft: HarnessTodo[]) =>
  ({ draft, pause: 'none', error: null, expanded: true }) as const;

/** The edited steps, by run. */
const storedSteps = deviceRecords('marrowtide:planSteps:', { days: 30 });

/** `of` identifies the version of the plan to which the edits apply. */
type EditedSteps = { of: string; todos: HarnessTodo[] };

const readEditedSteps = (stored: Record<string, unknown> | null): EditedSteps | null =>
  stored && { of: asText(stored.of) ?? '', todos: parseHarnessTodos(stored.todos) };

/** Lets the user pause the plan of one run, edit it, and continue: working → pausing → paused → working. */
export function createPlanControl(initialPlan: HarnessPlanSnapshot) {
  const state = createStore<PlanState>({
    plan: initialPlan,
    expanded: false,
    pause: 'none',
    draft: null,
    submitting: false,
    error: null,
    ...(initialPlan.held && editingState(initialPlan.todos)),
  });
  const record = initialPlan.runId ? storedSteps.at(initialPlan.runId) : undefined;
  let editedSteps: EditedSteps | null = null;
  let isRequestingPause = false;

  const stepsOf = (plan: HarnessPlanSnapshot) =>
    editedSteps?.of === signatureOf(plan) ? editedSteps.todos : plan.todos;

  void record?.read().then((stored) => {
    const { plan } = state.snapshot();
    // The user has edited the steps again meanwhile.
    if (editedSteps) return;
    editedSteps = readEditedSteps(stored);
    if (plan.held) patch(state, { draft: stepsOf(plan) });
  });

  async function pause() {
    if (isRequestingPause) return;
    const { chatId, runId } = state.snapshot().plan;
    if (!chatId || !runId || !planProgress(state.snapshot()).working)
      return patch(state, { error: 'cantPause' });

    isRequestingPause = true;
    patch(state, { pause: 'requested', error: null });
    const response = await holdPlan(chatId, runId);
    isRequestingPause = false;
    // Only the stream reports that the plan is held, sometimes before this response arrives.
    if (response.ok || state.snapshot().plan.held) return;
    patch(state, { pause: response.gone ? 'runEnded' : 'none', error: 'cantPause' });
  }

  function editDraft(edit: (draft: HarnessTodo[]) => HarnessTodo[]) {
    const { plan, draft } = state.snapshot();
    const todos = edit(draft ?? []);
    editedSteps = { of: signatureOf(plan), todos };
    void record?.write(editedSteps);
    patch(state, { draft: todos });
  }

  return {
    state,
    pause,

    setPlan(plan: HarnessPlanSnapshot) {
      const before = state.snapshot();
      patch(state, {
        plan,
        ...(!plan.running && before.pause === 'requested' && { pause: 'none' }),
        ...(plan.held && !before.plan.held && editingState(stepsOf(plan))),
        // The run has continued, so an earlier error no longer matters.
        ...(before.plan.held && !plan.held && { error: null }),
      });
      // If the run has begun another step instead of pausing, request the pause again.
      const hasMovedOn = signatureOf(plan) !== signatureOf(before.plan);
      if (hasMovedOn && planProgress(state.snapshot()).status === 'pausing') void pause();
    },

    setExpanded: (expanded: boolean) => patch(state, { expanded }),
    editStep: (position: number, content: string) =>
      editDraft((draft) => draft.map((todo, index) => (index === position ? { ...todo, content } : todo))),
    addStep: () => editDraft((draft) => [...draft, { content: '', status: 'pending' }]),

    async continueWithDraft(): Promise<boolean> {
      const { plan, draft, submitting } = state.snapshot();
      if (submitting || !plan.chatId || !plan.runId || !draft) return false;
      const todos = draft
        .map((todo) => ({ ...todo, content: todo.content.trim() }))
        .filter(({ content }) => content);
      if (todos.length === 0) {
        patch(state, { error: 'needOneStep' });
        return false;
      }
      patch(state, { submitting: true, error: null });
      const { ok } = await continuePlan(plan.chatId, plan.runId, todos);
      // If the response was lost, the stream may have reported that the run continues.
      const hasContinued = ok || !state.snapshot().plan.held;
      if (hasContinued) {
        editedSteps = null;
        void record?.remove();
      }
      patch(state, {
        submitting: false,
        ...(hasContinued ? { draft: null, expanded: false } : { error: 'failed' }),
      });
      return hasContinued;
    },
  };
}
