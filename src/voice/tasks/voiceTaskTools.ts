/**
 * Defines the function tools that the voice model can call to start, check, read, answer, cancel
 * and steer tasks. The names are constants, which the declarations, the read-only check and other
 * modules share, and `declare` and `text` build the JSON schema around them. The descriptions are
 * prompts as much as documentation: they tell the model when to call a tool and what leaving out
 * an argument means. The code that carries out a call has to keep those promises. The harness
 * instruction and some descriptions also spell the names out in prose, so a renamed tool must be
 * changed there too.
 */
export const VOICE_START_TASK_TOOL = 'start_task';
/**
 * Without a `task_id`, this covers every task in the chat, whereas the other tools with an
 * optional id settle on a single task.
 */
export const VOICE_TASK_STATUS_TOOL = 'get_task_status';
/**
 * A missing `task_id` stands for the most recent finished task. `part` is for results that an
 * earlier response called too long.
 */
export const VOICE_TASK_RESULT_TOOL = 'get_task_result';
/**
 * The schema requires only `task_id`, because an approval is answered with `decision` and a
 * question with `answers` or `skip`. A handler can't count on any of these, or on `request_id`,
 * being there.
 */
export const VOICE_RESPOND_TO_TASK_TOOL = 'respond_to_task';
/**
 * A missing `task_id` stands for the most recent task that is running or queued, so a task that
 * hasn't started can be dropped as well.
 */
export const VOICE_CANCEL_TASK_TOOL = 'cancel_task';
/**
 * Here `message` is required and `task_id` isn't: without an id, the message is for the task that
 * is currently running.
 */
export const VOICE_STEER_TASK_TOOL = 'steer_task';

/**
 * Offered to the model as a hint. `kind` isn't among the required parameters, so a start call may
 * come without it. The description of `kind` explains each value in words and has to be kept in
 * step with this list.
 */
export const VOICE_TASK_KINDS = ['make', 'act', 'research', 'answer'] as const;

/**
 * Decides which closing rule `liveOperationInstruction` gives the model. Names that aren't listed
 * count as operations that may change something.
 */
export const isReadOnlyTaskTool = (name: string) =>
  name === VOICE_TASK_STATUS_TOOL || name === VOICE_TASK_RESULT_TOOL;

/**
 * `enum` is readonly so that the `as const` list of kinds can be assigned to it.
 */
type Parameter = { type: 'string' | 'boolean'; enum?: readonly string[]; description: string };

/**
 * The description's parts are joined with a space, so each has to be a complete sentence with its
 * own full stop. `required` lists keys of `properties`, but its type is only `string[]`: a
 * misspelt key would compile. When it is left out, the schema gets an empty list and every
 * parameter is optional.
 */
const declare = (
  name: string,
  description: string[],
  properties: Record<string, Parameter>,
  required: string[] = [],
) => ({
  name,
  description: description.join(' '),
  parameters: { type: 'object', properties, required },
});

/**
 * Shorthand for free-text parameters. Those with an `enum` or a boolean type are written out in
 * full.
 */
const text = (description: string): Parameter => ({ type: 'string', description });

/** The tools with which the voice model gives work to the assistant and follows its progress. */
export const VOICE_HARNESS_DECLARATIONS = [
  declare(
    VOICE_START_TASK_TOOL,
    [
      'Hand a job to the assistant, which runs it in the current chat: making a document, slides, image, audio, video, Canvas app, code or research report; acting in a connected app (send, schedule, create, update, look up calendar or email); or sustained web research.',
      'For one quick public-web fact, use the direct search or grounding tool instead and answer aloud.',
      'Returns when accepted, with starting or queued status; execution is confirmed by subsequent task updates.',
      'Call ONLY when the user explicitly asks, clearly directs it now, or approves your offer — never while they are still exploring.',
      'A second call for the same request, while it runs or just after it finished, is rejected.',
      'A change to something already made is a new call with only the change.',
    ],
    {
      request: text(
        'The complete request to run, folding in every decision made while talking: recipients, dates, constraints, style, source context, approval needs, success criteria.',
      ),
      title: text('A short user-facing title, 3 to 8 words.'),
      kind: {
        type: 'string',
        enum: VOICE_TASK_KINDS,
        description:
          'Hint only: make (produce a file or artifact), act (do something in an app), research (find and synthesize), answer (a lookup that needs tools).',
      },
    },
    ['request', 'title'],
  ),
  declare(
    VOICE_TASK_STATUS_TOOL,
    [
      'Get the current status of the tasks in this chat: running, done, failed, cancelled, or waiting for the user.',
      'Call it before answering "is it done", "what happened", "what\'s running" or anything about progress.',
      'Never answer task status from memory.',
      'It is read-only and cannot start or export work.',
    ],
    { task_id: text('One task, from a previous tool response. Omit for every task in this chat.') },
  ),
  declare(
    VOICE_TASK_RESULT_TOOL,
    [
      'Fetch what a task actually produced: the answer text and the list of files.',
      'ALWAYS call this before reading, quoting, summarizing, or discussing a result.',
      'Never recite output from memory.',
      'It is read-only and cannot create a follow-up deliverable.',
    ],
    {
      task_id: text(
        'The task to read, from a previous tool response. Omit for the most recent finished task.',
      ),
      part: text(
        'Return only this part when a previous response said the result was too long. Omit for everything.',
      ),
    },
  ),
  declare(
    VOICE_RESPOND_TO_TASK_TOOL,
    [
      "Relay the user's spoken answer to a waiting task: an approval (allow or deny) or a question.",
      'Call ONLY after you were told the task is waiting AND the user answered out loud. Never answer for the user.',
    ],
    {
      task_id: text('The waiting task, from the notice you were given.'),
      request_id: text(
        'The approval or question request_id from the notice or latest status. Include it to bind the answer to the prompt the user heard.',
      ),
      decision: {
        type: 'string',
        enum: ['allow', 'deny'],
        description:
          'For an approval: allow when the user clearly said yes; deny when they said no or to hold.',
      },
      answers: text(
        "For a question: the user's answer restated faithfully and completely, as plain text. If the task asked several questions, answer them in order in one text.",
      ),
      skip: {
        type: 'boolean',
        description:
          'True when the user says to skip the question and let the assistant use its best judgment.',
      },
    },
    ['task_id'],
  ),
  declare(
    VOICE_CANCEL_TASK_TOOL,
    [
      'Stop a running task or drop a queued one, when the user says "cancel that", "stop", "never mind", "scrap it" or the like.',
      'What the task already made is kept.',
    ],
    {
      task_id: text(
        'The task to cancel, from a previous tool response. Omit for the most recent running or queued task.',
      ),
    },
  ),
  declare(
    VOICE_STEER_TASK_TOOL,
    [
      'Pass extra information or a course correction into a task that is still running, without stopping it: a new constraint, a correction, a preference, a forgotten detail.',
      'Use it the moment the user says it. The task picks it up at its next step and keeps what it has done.',
      'A change to a task that has already finished is a new start_task.',
    ],
    {
      task_id: text('The running task, from a previous tool response. Omit for the task currently running.'),
      message: text(
        "What to tell the task, in the user's own terms and complete on its own — the task reads it without hearing the conversation around it.",
      ),
    },
    ['message'],
  ),
];

/**
 * Derived from the declarations, in their order, so a tool that is added there is included here
 * without another edit.
 */
export const VOICE_HARNESS_TOOL_NAMES = VOICE_HARNESS_DECLARATIONS.map(({ name }) => name);
