/*
 * Describes what a user can do with a plan in a chat, as actions that the journey combines with
 * interruptions. Before the app opens, `prepare` sends the chat messages over the API and returns
 * the chat's id, which the journey keeps in `scene.recordId` for opening, counting and changing.
 * The entries spread `ofPlan` or `ofRun` and override what differs. A key set to `undefined` after
 * the spread switches the inherited one off: without `pathToDelete`, for example, the journey
 * skips 'deleted elsewhere'.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../../support/button';
import { followLink } from '../../support/followLink';
import type { Person } from '../../test';
import type { Action, Scene } from '../action';
import { countRows } from '../count';

/** The assistant replies to these messages with a plan, or with questions about it. */
const planFor =
  (...messages: string[]) =>
  async ({ sendRequest }: Scene) => {
    const chatId = crypto.randomUUID();
    // Sent one after the other, because a later message answers the reply to an earlier one.
    for (const message of messages)
      await sendRequest('POST', '/api/chat/harness', { chatId, chatMinted: true, message });
    return chatId;
  };

/**
 * The second message answers the question that the first one raises. An action that needs the open
 * question sends only the first.
 */
const ROADMAP = ['A roadmap, please', '- How many of you will sail: A family'];

const ofPlan = {
  prepare: planFor(...ROADMAP),
  open: ({ page, recordId }: Scene) => followLink(page, `/chat/${recordId}`),
  chatId: ({ recordId }: Scene) => recordId,
  pathToDelete: ({ recordId }: Scene) => `/api/chats/${recordId}`,
};

const THEIRS = 'Count the savings';
/**
 * `*` is the wildcard of PostgREST's `like`, so this finds the messages of the chat that contain
 * `[PLAN:` anywhere.
 */
const planReply = ({ region }: Person, chatId: string) =>
  `/backend/${region}/rest/v1/messages?chat_id=eq.${chatId}&content=like.*[PLAN:*`;

async function readPlan({ sendRequest, person }: Scene, chatId: string) {
  const [reply] = await sendRequest<{ id: string; content: string }[]>('GET', planReply(person, chatId));
  // With the `m` flag the plan may stand on any line of the reply. The greedy `.*` runs to the
  // last `]` of that line and so keeps brackets within the JSON: `[PLAN:{"steps":[1]}]` gives
  // `{"steps":[1]}`. Without a match `plan` is empty, and `JSON.parse` throws in the callers.
  const [, plan = ''] = /^\[PLAN:(.*)\]$/m.exec(reply?.content ?? '') ?? [];
  return { messageId: reply?.id, plan };
}

/** A plan that another device has started. One of its steps asks the user a question. */
const ofRun = {
  ...ofPlan,
  userOptions: { detachedPlans: true },
  leavesSpinner: true,
  harmlessTexts: 'Try again',
  pathToDelete: undefined,
  request: 'POST /api/chat/plan/runs',
  // Starts the run over the API, so the page finds it already started when it opens. The plan is
  // sent as an object, not as the text from the message.
  async prepare(scene: Scene) {
    const chatId = await ofPlan.prepare(scene);
    const { messageId, plan } = await readPlan(scene, chatId);
    await scene.sendRequest('POST', '/api/chat/plan/execute', { chatId, messageId, plan: JSON.parse(plan) });
    return chatId;
  },
} satisfies Partial<Action>;

const amendment = (page: Page) => page.getByRole('textbox', { name: 'Plan', exact: true });
const direction = (page: Page) => page.getByRole('textbox', { name: 'Steering note for the running plan' });

export default [
  {
    ...ofPlan,
    name: 'a step of a plan',
    failedOnce: ['another screen', 'lost response', 'changed elsewhere'],
    async open(scene) {
      await ofPlan.open(scene);
      await topButton(scene.page, /^Edit step 2/).click();
    },
    write: ({ page, text }) => page.getByRole('textbox', { name: 'Title' }).fill(text),
    // A step that couldn't be saved stays in the plan, with a button to try again.
    send: ({ page }) => topButton(page, /^(Save|Retry)$/).click(),
    request: 'POST /api/chat/plan/persist',
    count: countRows('messages?role=eq.assistant'),
    changeElsewhere: {
      async change(scene) {
        // Read at this moment rather than in `prepare`, so that the change builds on the plan as
        // it is stored now.
        const { messageId, plan } = await readPlan(scene, scene.recordId);
        // Replaces the words in the JSON text before parsing it, which works because neither
        // phrase has characters that JSON escapes. If the step's words were missing, the plan
        // would be saved unchanged and `isStillThere` would return false.
        const edited = JSON.parse(plan.replace('Work out the budget', THEIRS));
        await scene.sendRequest('POST', '/api/chat/plan/persist', {
          chatId: scene.recordId,
          messageId,
          plan: edited,
        });
      },
      isStillThere: async ({ sendRequest, person, recordId }) =>
        JSON.stringify(await sendRequest('GET', planReply(person, recordId))).includes(THEIRS),
    },
  },
  {
    ...ofPlan,
    name: 'an amendment of a plan',
    write: ({ page, text }) => amendment(page).fill(text),
    send: ({ page }) => amendment(page).press('Enter'),
    request: 'POST /api/chat/plan/amend',
    // Each amendment adds a step with the text as its title.
    async count({ sendRequest, person, text }) {
      const replies = await sendRequest<object[]>(
        'GET',
        `/backend/${person.region}/rest/v1/messages?role=eq.assistant&select=content`,
      );
      // The plan is JSON within a JSON string, so its quotes appear escaped in the text. Splitting
      // at n matches gives n + 1 pieces: two steps with this title give three pieces and so 2.
      // Including the key `title` leaves out other places that mention the text.
      return JSON.stringify(replies).split(`\\"title\\":\\"${text}`).length - 1;
    },
  },
  {
    ...ofPlan,
    name: 'an answer before a plan',
    chatId: undefined,
    pathToDelete: undefined,
    prepare: planFor('A roadmap, please'),
    // The user chooses an option here instead of typing, so the scene's own text is never used.
    write: ({ page }) => topButton(page, 'A family').click(),
    isInForm: ({ page }) => topButton(page, /^Generate plan \(1/).isVisible(),
    send: ({ page }) => topButton(page, /^Generate plan/).click(),
    request: 'POST /api/chat/harness',
    // Looks for the chosen option instead of the scene's text. The message from `prepare` doesn't
    // contain it, so the count starts at 0.
    count: (scene) =>
      countRows(`messages?role=eq.user&chat_id=eq.${scene.recordId}`)({ ...scene, text: 'A family' }),
  },
  {
    ...ofPlan,
    name: 'a plan’s run',
    failedOnce: ['refused token'],
    pathToDelete: undefined,
    harmlessTexts: 'Try again',
    prepare: planFor('marathon'),
    write: ({ page }) => topButton(page, 'Run plan').waitFor(),
    // With nothing to type, the button itself stands for the form: while it is visible, the judge
    // takes the run as not yet started and presses it.
    isInForm: ({ page }) => topButton(page, 'Run plan').isVisible(),
    send: ({ page }) => topButton(page, 'Run plan').click(),
    request: 'POST /api/chat/plan/execute',
    // Counts the notification of a completed plan, so a run that has started but not ended still
    // counts as 0.
    count: (scene) =>
      countRows('notifications?type=eq.plan_completed')({ ...scene, text: 'Around the islands' }),
  },
  {
    ...ofRun,
    name: 'the cancel of a plan’s run',
    // The app shows a cancelled run like a failed one.
    harmlessTexts: ['Failed', 'ERROR', 'Something went wrong. Please try again.', 'Retry', 'Try again'],
    write: ({ page }) => topButton(page, 'Cancel').waitFor(),
    isInForm: ({ page }) => topButton(page, 'Cancel').isVisible(),
    send: ({ page }) => topButton(page, 'Cancel').click(),
    async count(scene) {
      const { messageId } = await readPlan(scene, scene.recordId);
      const run = await scene.sendRequest<{ id?: string } | null>(
        'GET',
        `/api/chat/plan/runs/active?messageId=${messageId}`,
      );
      // Only a response without an `id` counts as cancelled. A run with an `id` gives 0, and so
      // does `null`.
      return run && !run.id ? 1 : 0;
    },
  },
  {
    ...ofRun,
    name: 'an answer to a plan’s step',
    failedOnce: ['reload'],
    write: ({ page, text }) => page.getByRole('textbox', { name: /^Answer: / }).fill(text),
    send: ({ page }) => topButton(page, 'Continue (1/1)').click(),
    // The step's output contains the answer.
    count: countRows('messages?role=eq.assistant'),
  },
  {
    ...ofRun,
    name: 'a direction for a plan’s run',
    failedOnce: ['restart while sending'],
    write: ({ page, text }) => direction(page).fill(text),
    send: ({ page }) => direction(page).press('Enter'),
    async count(scene) {
      const { messageId } = await readPlan(scene, scene.recordId);
      const path = `/api/chat/plan/runs/active?messageId=${messageId}`;
      const { steering } = await scene.sendRequest<{ steering: { text: string }[] }>('GET', path);
      // Compares whole texts, so a note that was stored twice gives 2, which the judge rejects.
      return steering.filter(({ text }) => text === scene.text).length;
    },
  },
] satisfies Action[];
