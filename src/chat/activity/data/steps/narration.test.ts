/*
 * Checks the texts that tell the user what a turn did. Sample tool calls go through `narrateTurn`,
 * which describes them and merges similar neighbours, and the resulting steps go on to
 * `finishedHeadline` or `liveHeadline`. Further tests cover the cleaning and hiding of thoughts
 * and the elapsed time. The expected texts are exact, so a change to a label, a length limit or a
 * translation can show up here.
 */
import { loadLanguage } from '@/i18n/languages/languagePacks';
import type { ToolExecution } from '../toolExecution';
import { formatElapsed, resolveTurnElapsedMs } from './elapsed';
import { finishedHeadline, liveHeadline, narrateTurn } from './narration';
import { latestThought, readableReasoning, sanitizeCanvasReasoningForDisplay } from './thought';

/**
 * Builds a completed call unless `more` says otherwise. The id is the tool's name, so repeated
 * calls in a test share an id.
 */
const call = (toolName: string, toolInput = {}, more: Partial<ToolExecution> = {}): ToolExecution => ({
  id: toolName,
  toolName,
  toolInput,
  status: 'completed',
  startedAt: 0,
  ...more,
});

const lines = (calls: ToolExecution[]) =>
  narrateTurn(calls).map(({ verb, outcome }) => (outcome ? `${verb} | ${outcome}` : verb));

const failed = { status: 'failed' } as const;
/**
 * A summary with `success: false` makes a call count as failed although its status is "completed".
 */
const told = (outputSummary: object) => ({ outputSummary });
const read = call('context.read_document');
const search = call('research.web_search', { query: ' hiking \n boots ' });
const lostPage = call('research.read_url', { urls: ['https://www.sea.example/a'] }, failed);
/**
 * Each task's content is its status, so the expected "in_progress" is the text of the task being
 * worked on.
 */
const todos = (...statuses: string[]) => ({ todos: statuses.map((status) => ({ status, content: status })) });

// Long texts are cut with the ellipsis included: 100 letters become 71 plus "…", 72 in all. A verb
// that repeats the label is dropped from a reported headline, so "Saved report.pdf" loses "Saved",
// but a user's query keeps "Searched". The `toString` rows make sure that inherited object
// properties aren't taken for a known tool or failure.
test.each<[ToolExecution, string]>([
  [search, 'Searched the web | hiking boots'],
  [{ ...search, status: 'pending' }, 'Searching the web | hiking boots'],
  [call('research.web_search', { query: 'a'.repeat(100) }), `Searched the web | ${'a'.repeat(71)}…`],
  [call('research.web_search', { query: 'Searched for flights' }), 'Searched the web | Searched for flights'],
  [call('research.web_search', { query: '{"raw": 1}' }), 'Searched the web'],
  [
    call('workspace.read_url', { urls: ['https://www.a.example', 'no address'] }),
    'Read a page | a.example +1',
  ],
  [
    call('workspace.write_files', { paths: ['docs/intro.md', 'README.md', 'assets/'] }),
    'Wrote files | intro.md, README.md +1',
  ],
  [call('workspace.write_files', { files: [{}, {}] }), 'Wrote files | 2 files'],
  [call('workspace.export_document', { title: 'Q3', format: 'pdf' }), 'Exported the document | Q3 · PDF'],
  [call('spreadsheet.export', { format: 'csv' }), 'Exported the sheet | csv'],
  [call('task.plan', todos('completed', 'in_progress')), 'Updated the plan | in_progress'],
  [call('task.plan', todos('completed')), 'Updated the plan | All steps done'],
  [
    call('ask.questionnaire', { questions: [{ question: 'Where?' }, 1, 2] }),
    'Asked you a question | Where? +2 more',
  ],
  [call('code.run', { current_step: 'collect_SOURCES' }), 'Ran code | Step: Collect Sources'],
  [call('toString'), 'Tostring'],

  [
    call('GMAIL_SEND_EMAIL', { to: 'ines@sea.example' }, { toolkitSlug: 'gmail' }),
    'Send email | To: ines@sea.example',
  ],
  [call('SLACK_POST', { channel: '#crew' }), 'Slack Post | #crew'],
  [
    call('SLACK_POST', { channel: 'crew' }, { description: ' Telling the crew ' }),
    'Slack Post | Telling the crew',
  ],
  [call('TOOLROUTER_SEARCH_TOOLS', { thought: 'Mail, maybe' }), 'Finding the right actions | Mail, maybe'],
  [
    call('X_MULTI_EXECUTE', { tools: [{ tool_slug: 'A_B' }, 7, { toolSlug: 'C' }, {}] }),
    'Running actions | 4 tools: A B, Tool 2, C +1 more',
  ],
  [call('X_REMOTE_WORKBENCH', { code: 'x = 1\n# Fetch invoices' }), 'Running code | Fetch invoices'],
  [call('X_REMOTE_WORKBENCH', { code: '"""\nLater"""' }), 'Running code | Executing...'],

  [lostPage, "Couldn't read a page | sea.example"],
  [
    call('X_REMOTE_WORKBENCH', { code: 'import pandas' }, failed),
    'Running code — failed | Processing data...',
  ],
  [call('code.run', {}, told({ success: false, failureKind: 'timed_out' })), 'Code execution timed out'],
  [call('code.run', {}, told({ success: false, failureKind: 'toString' })), "Couldn't run code"],
  [
    call('media.fetch_image', {}, told({ headline: 'Saved report.pdf to Drive. Then more.' })),
    'Saved an image | report.pdf to Drive.',
  ],
  [call('code.run', {}, told({ headline: 'b'.repeat(91) })), `Ran code | ${'b'.repeat(88)}…`],
])('a tool call is described as a step (%#)', (execution, line) => {
  expect(lines([execution])).toEqual([line]);
});

// Eleven calls give six steps. The failed read ends the run of three, and the two open reads stay
// apart although they are equal.
test('similar steps in a row become one, unless they are running or ended differently', () => {
  const open = { ...read, status: 'executing' } as const;
  const code = call('code.run');
  expect(
    lines([read, read, read, { ...read, ...failed }, open, open, code, code, lostPage, lostPage, lostPage]),
  ).toEqual([
    'Read 3 documents',
    "Couldn't read a document",
    'Reading a document',
    'Reading a document',
    'Ran code ×2',
    "Couldn't read 3 pages",
  ]);
});

test.each([
  [search, 'Searched the web ×2'],
  [call('canvas.edit_document'), 'Edited the document ×2'],
  [call('memory.forget'), 'Removed 2 memories'],
])('a repeated step is counted in the plural only if its label allows that (%#)', (execution, line) => {
  expect(lines([execution, execution])).toEqual([line]);
});

test.each([
  ['hi', ['पेज पढ़ नहीं सका', 'कोड चला नहीं सका', 'Slack Post — नहीं हो सका']],
  ['ne', ['पेज पढ्न सकेन', 'कोड चलाउन सकेन', 'Slack Post — हुन सकेन']],
  ['bn', ['পেজ পড়তে পারেনি', 'কোড চালাতে পারেনি', 'Slack Post — ব্যর্থ হয়েছে']],
] as const)('in "%s", a failure isn’t described as done, nor bookkeeping as work', async (locale, verbs) => {
  // The pack has to be loaded first, as `narrateTurn` returns its steps at once and can't wait for
  // it.
  await loadLanguage(locale);
  const steps = narrateTurn([lostPage, call('code.run', {}, failed), call('SLACK_POST', {}, failed)], locale);
  expect(steps.map(({ verb }) => verb)).toEqual(verbs);

  // The plan is the last step, but updating it is bookkeeping, so the search gives the headline.
  // That has to work without relying on English labels.
  const planned = narrateTurn([search, call('task.plan', todos('completed'))], locale);
  expect(finishedHeadline(planned, locale)).toBe('hiking boots');
});

const linked = (...labels: string[]) =>
  call('code.run', {}, told({ links: labels.map((label) => ({ label, url: '/' })) }));

// The rows show what takes precedence: a missing permission beats created things, and these are
// named up to two, so three links end in "and 1 more". A turn with a single failed step gives
// "Could not finish", an empty one "Ran 0 steps".
test.each<[ToolExecution[], string]>([
  [
    [linked('Report'), call('code.run', {}, told({ success: false, headline: 'No permission' }))],
    'Stopped — one step needs your permission',
  ],
  [[linked('Report'), linked('Slides', 'Sheet')], 'Made Report and Slides and 1 more'],
  [[read, read, search], 'Read 2 documents'],
  [[search, call('task.plan', todos('completed'))], 'hiking boots'],
  [[lostPage], 'Could not finish'],
  [[read], 'Ran one step'],
  [[], 'Ran 0 steps'],
])('the headline of a finished turn (%#)', (calls, headline) => {
  expect(finishedHeadline(narrateTurn(calls))).toBe(headline);
});

test('the headline of a running turn is its status, or else the running step', () => {
  const labels = { working: 'Working', thinking: 'Thinking' };
  const steps = narrateTurn([{ ...search, status: 'executing' }, read]);
  // The finished read comes later in the list, but the running search is named. With finished
  // steps alone the text is "Working", and without steps "Thinking".
  expect([
    liveHeadline(steps, 'Looking', labels),
    liveHeadline(steps, '', labels),
    liveHeadline(steps.slice(1), '', labels),
    liveHeadline([], '', labels),
  ]).toEqual(['Looking', 'Searching the web', 'Working', 'Thinking']);
});

// The same 120 letters of code are hidden after "The canvas:" and shown after "The sum:", so
// length alone doesn't decide. Likewise, `apply_patch` in plain prose stays, but not with a code
// block.
test.each([
  ['I will apply_patch now.', true],
  ['I will apply_patch now.\n```\nx\n```', false],
  ['A targeted edit in Search Block 2', false],
  [`The canvas:\n\`\`\`js\n${'x'.repeat(120)}\n\`\`\``, false],
  [`The sum:\n\`\`\`js\n${'x'.repeat(120)}\n\`\`\``, true],
])('thoughts about how to edit a document aren’t shown (%#)', (text, isShown) => {
  expect(sanitizeCanvasReasoningForDisplay(text)).toBe(isShown ? text : '');
});

test('thoughts are cleaned up, and the last paragraph counts as the latest thought', () => {
  const thought = readableReasoning('**First** [REDACTED x]  this.\n\n\n\nThen `that`.\n \n');
  expect([thought, latestThought(thought)]).toEqual(['First this.\n\nThen that.', 'Then that.']);
});

// Seconds are rounded before the unit is chosen: 1499 ms give 1 s, and 90,000 ms give 90 s, which
// is 1.5 minutes and rounds to "2m". Six hours are still accepted, one millisecond more is not.
test.each([
  [-5000, ''],
  [999, ''],
  [1499, '1s'],
  [89_000, '89s'],
  [90_000, '2m'],
  [21_600_000, '360m'],
  [21_600_001, ''],
])('a turn that began %i ms ago shows "%s"', (ago, shown) => {
  expect(formatElapsed(resolveTurnElapsedMs(ago, 0))).toBe(shown);
});
