/*
 * Feeds single frames to `applyHarnessFrame` and checks which callbacks they cause, with which
 * values and in which order. `callsFor` gives the frames a fresh turn state and returns the
 * recorded calls, so the table only has to pair a frame with its expected list. The last two tests
 * cover what outlives a single frame: the run's id in the turn state, and the listeners for
 * document changes, which are called outside the callbacks.
 */
import { applyHarnessFrame, type HarnessStreamState } from './applyHarnessFrame';
import { subscribeDocumentChanges } from './documentChanges';
import { startTurn } from './reduceTurn';
import type { HarnessFrame, StreamCallbacks } from './turnTypes';

/** Returns the calls that these frames cause, except for those of `onHarnessFrame`, which gets every frame. */
function callsFor(...frames: HarnessFrame[]) {
  const calls: unknown[] = [];
  // Puts the callback's name before its values, so one list shows both the order of the calls and
  // their arguments, for example `['onToken', 'Hm']`.
  const record =
    (name: keyof StreamCallbacks) =>
    (...values: unknown[]) =>
      calls.push([name, ...values]);
  // All frames of one call share this state, so a later frame sees what an earlier one stored.
  // Nothing here sets `isOver`, so frames after a "done" would still be handled, unlike in a
  // stream that `complete` has ended.
  const state: HarnessStreamState = { turn: startTurn(), isOver: false };
  const callbacks: StreamCallbacks = {
    onToken: record('onToken'),
    onReasoningToken: record('onReasoningToken'),
    onComplete: record('onComplete'),
    // Records the message alone, so that rows can compare it with a string or a pattern.
    onError: (error) => calls.push(['onError', error.message]),
    onServerIds: record('onServerIds'),
    onServerStatus: record('onServerStatus'),
    onToolCall: record('onToolCall'),
    onDeliverable: record('onDeliverable'),
    onRoute: record('onRoute'),
    onModelUsed: record('onModelUsed'),
    onApproval: record('onApproval'),
    onApprovalResolved: record('onApprovalResolved'),
    onQuestion: record('onQuestion'),
    onQuestionResolved: record('onQuestionResolved'),
    onHarnessPlan: record('onHarnessPlan'),
    onHarnessPlanHold: record('onHarnessPlanHold'),
  };
  // `complete` reads the text from `state.turn` when it is called, because each frame replaces
  // that object. A lone "done" therefore completes with ''.
  for (const frame of frames) {
    applyHarnessFrame(frame, state, callbacks, () => callbacks.onComplete(state.turn.text));
  }
  return calls;
}

/**
 * The empty `code` is deliberate: a document without content is still a deliverable. With a
 * `documentAction`, the same frame becomes a change to the tab "tab-1" instead.
 */
const document = { type: 'canvas', canvasTabId: 'tab-1', code: '' };

test.each<[string, HarnessFrame, unknown[]]>([
  ['white space is part of the reply', { type: 'text_delta', content: ' \n' }, [['onToken', ' \n']]],
  ['text that isn’t a string is ignored', { type: 'text_delta', content: 7 }, []],
  ['reasoning', { type: 'reasoning_delta', content: 'Hm' }, [['onReasoningToken', 'Hm']]],
  [
    'a status without a message',
    { type: 'agent_status', message: '', status: 'planning' },
    [['onServerStatus', 'planning']],
  ],
  [
    'a tool that starts, without an id',
    { type: 'tool_start', tool_name: 'web.search', display_name: 'Search', tool_input: { q: 'x' } },
    [
      [
        'onToolCall',
        { id: 'web.search', name: 'web.search', status: 'running', displayName: 'Search', input: { q: 'x' } },
      ],
    ],
  ],
  [
    'a tool that ends, without a name or its success',
    { type: 'tool_end', execution_id: 'e1', tool_input: 'text' },
    [['onToolCall', { id: 'e1', name: 'tool', status: 'complete' }]],
  ],
  [
    'a tool that fails',
    { type: 'tool_end', execution_id: 'e1', tool_name: 't', success: false },
    [['onToolCall', { id: 'e1', name: 't', status: 'error' }]],
  ],
  [
    'an image is named after its file',
    { type: 'image', url: '/i', path: 'out/wave.png/', mime: 'image/png', bytes: 0 },
    [['onDeliverable', { kind: 'image', url: '/i', name: 'wave.png', mimeType: 'image/png', size: 0 }]],
  ],
  ['an image without an address is ignored', { type: 'image', code: '<svg/>' }, []],
  [
    'a document can be empty',
    { ...document, documentBaseCode: '', pages: ['/', 3], workspaceProjectId: '' },
    [
      [
        'onDeliverable',
        {
          kind: 'canvas',
          url: '',
          name: 'Attachment',
          code: '',
          canvasTabId: 'tab-1',
          documentBaseCode: '',
          sitePages: ['/'],
          workspaceProjectId: '',
        },
      ],
    ],
  ],
  ['a deleted document isn’t reported as a new one', { ...document, documentAction: 'deleted' }, []],
  [
    'an approval without a summary shows the name of its tool',
    { type: 'approval_request', callId: 'c1', tool: 'mail.send', scope: { label: 'Mail' } },
    [['onApproval', { callId: 'c1', tool: 'mail.send', summary: 'mail.send', scope: { label: 'Mail' } }]],
  ],
  [
    'invisible characters can’t disguise an address in an approval',
    { type: 'approval_request', callId: 'c1', tool: 'mail.send', summary: 'Write to \u202eoi.live@ym' },
    [['onApproval', { callId: 'c1', tool: 'mail.send', summary: 'Write to oi.live@ym' }]],
  ],
  ['an approval without the id of its call is ignored', { type: 'approval_request', tool: 'mail.send' }, []],
  [
    'an approval that the user has answered',
    { type: 'approval_resolved', callId: 'c1' },
    [['onApprovalResolved', 'c1']],
  ],
  [
    'a question without text is ignored',
    { type: 'question', requestId: 'r1', questions: [{ question: ' ' }] },
    [],
  ],
  [
    'a question without the id of its request is ignored',
    { type: 'question', questions: [{ question: 'Which?' }] },
    [],
  ],
  [
    'a question that the user has answered',
    { type: 'question_resolved', requestId: 'r1' },
    [['onQuestionResolved', 'r1', 'answered']],
  ],
  [
    'a question that the user hasn’t answered',
    { type: 'question_resolved', requestId: 'r1', answered: false },
    [['onQuestionResolved', 'r1', 'assumed']],
  ],
  [
    'a route also reports the model',
    { type: 'route', step: '2', model: 'm1', role: 'writer' },
    [
      ['onRoute', { step: 0, model: 'm1', role: 'writer' }],
      ['onModelUsed', 'm1'],
    ],
  ],
  [
    'a plan',
    {
      type: 'plan',
      todos: [{ content: ' Read ', status: 'completed' }, { content: 'Write', status: 'later' }, {}],
    },
    [
      [
        'onHarnessPlan',
        [
          { content: 'Read', status: 'completed' },
          { content: 'Write', status: 'pending' },
        ],
      ],
    ],
  ],
  ['an invalid plan is empty', { type: 'plan', todos: 'soon' }, [['onHarnessPlan', []]]],
  ['a paused plan', { type: 'plan_hold', state: 'held' }, [['onHarnessPlanHold', true]]],
  ['an error without a text', { type: 'error' }, [['onError', 'The turn could not finish.']]],
  [
    'a turn that is refused because another one is running',
    { type: 'error', kind: 'busy', message: 'Another turn is still running in this chat.' },
    [['onError', expect.stringMatching(/^A reply is still being written in this chat/)]],
  ],
  [
    'the end of a turn reports the model that finished it',
    { type: 'done', modelUsed: 'm2' },
    [
      ['onModelUsed', 'm2', { final: true }],
      ['onComplete', ''],
    ],
  ],
  ['a type with the name of a built-in property is ignored', { type: 'constructor' }, []],
])('%s', (_, frame, expected) => {
  // The frame counts as new, as `isNew` is left at its default. After a reconnect, known frames
  // other than text and reasoning would cause no calls.
  expect(callsFor(frame)).toEqual(expected);
});

// The handler takes `runId` from the turn state rather than from the frame, so the second frame
// still reports "run-1". `chatId` does come from the frame: the number 4 isn't text and is
// reported as null.
test('a run keeps its id when a later frame leaves it out', () => {
  expect(callsFor({ type: 'run', runId: 'run-1', chatId: 4 }, { type: 'run', chatId: 'c' })).toEqual([
    ['onServerIds', { chatId: null, assistantMessageId: null, runId: 'run-1' }],
    ['onServerIds', { chatId: 'c', assistantMessageId: null, runId: 'run-1' }],
  ]);
});

// Listeners are called in the order in which they subscribed. The first change reaches both, so
// "second" comes before the change itself. That listener then unsubscribes, which leaves only
// "second" for the restored document.
test('canvases are notified of deleted and restored documents', () => {
  const received: unknown[] = [];
  const stopSecond = subscribeDocumentChanges(() => received.push('second'));
  const stop = subscribeDocumentChanges((change) => {
    received.push(change);
    // Unsubscribes while the change is still being published, which must neither fail nor disturb
    // the other listener.
    stop();
  });
  // The returned calls aren't needed, because a deletion or restoration goes to the subscribed
  // listeners instead of `onDeliverable`.
  callsFor({ ...document, documentAction: 'deleted' }, { ...document, documentAction: 'restored' });
  // The set of listeners belongs to the module, so a listener left in it would also get the
  // changes of later tests.
  stopSecond();
  expect(received).toEqual(['second', { action: 'deleted', ids: ['tab-1'] }, 'second']);
});
