import { applyHarnessFrame, type HarnessStreamState } from './applyHarnessFrame';
import { subscribeDocumentChanges } from './documentChanges';
import { startTurn } from './reduceTurn';
import type { HarnessFrame, StreamCallbacks } from './turnTypes';

/** Returns the calls that these frames cause, except for those of `onHarnessFrame`, which gets every frame. */
function tell(...frames: HarnessFrame[]) {
  const told: unknown[] = [];
  const note =
    (name: keyof StreamCallbacks) =>
    (...values: unknown[]) =>
      told.push([name, ...values]);
  const state: HarnessStreamState = { turn: startTurn(), isOver: false };
  const callbacks: StreamCallbacks = {
    onToken: note('onToken'),
    onReasoningToken: note('onReasoningToken'),
    onComplete: note('onComplete'),
    onError: (error) => told.push(['onError', error.message]),
    onServerIds: note('onServerIds'),
    onServerStatus: note('onServerStatus'),
    onToolCall: note('onToolCall'),
    onDeliverable: note('onDeliverable'),
    onRoute: note('onRoute'),
    onModelUsed: note('onModelUsed'),
    onApproval: note('onApproval'),
    onApprovalResolved: note('onApprovalResolved'),
    onQuestion: note('onQuestion'),
    onQuestionResolved: note('onQuestionResolved'),
    onHarnessPlan: note('onHarnessPlan'),
    onHarnessPlanHold: note('onHarnessPlanHold'),
  };
  for (const frame of frames) {
    applyHarnessFrame(frame, state, callbacks, () => callbacks.onComplete(state.turn.text));
  }
  return told;
}

const document = { type: 'canvas', canvasTabId: 'tab-1', code: '' };

test.each<[string, HarnessFrame, unknown[]]>([
  ['blank text is text', { type: 'text_delta', content: ' \n' }, [['onToken', ' \n']]],
  ['text of another type is none', { type: 'text_delta', content: 7 }, []],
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
    'a tool that ends, without a name and a word about its success',
    { type: 'tool_end', execution_id: 'e1', tool_input: 'text' },
    [['onToolCall', { id: 'e1', name: 'tool', status: 'complete' }]],
  ],
  [
    'a tool that fails',
    { type: 'tool_end', execution_id: 'e1', tool_name: 't', success: false },
    [['onToolCall', { id: 'e1', name: 't', status: 'error' }]],
  ],
  [
    'a picture is named after its file',
    { type: 'image', url: '/i', path: 'out/wave.png/', mime: 'image/png', bytes: 0 },
    [['onDeliverable', { kind: 'image', url: '/i', name: 'wave.png', mimeType: 'image/png', size: 0 }]],
  ],
  ['a picture needs an address', { type: 'image', code: '<svg/>' }, []],
  [
    'a document may be an empty text',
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
  ['a deleted document is no delivery', { ...document, documentAction: 'deleted' }, []],
  [
    'an approval speaks of its tool when it has no summary',
    { type: 'approval_request', callId: 'c1', tool: 'mail.send', scope: { label: 'Mail' } },
    [['onApproval', { callId: 'c1', tool: 'mail.send', summary: 'mail.send', scope: { label: 'Mail' } }]],
  ],
  [
    'an approval shows an address as it is',
    { type: 'approval_request', callId: 'c1', tool: 'mail.send', summary: 'Write to \u202eoi.live@ym' },
    [['onApproval', { callId: 'c1', tool: 'mail.send', summary: 'Write to oi.live@ym' }]],
  ],
  ['an approval needs a call', { type: 'approval_request', tool: 'mail.send' }, []],
  ['an approval that was given', { type: 'approval_resolved', callId: 'c1' }, [['onApprovalResolved', 'c1']]],
  ['a question needs words', { type: 'question', requestId: 'r1', questions: [{ question: ' ' }] }, []],
  ['a question needs a request', { type: 'question', questions: [{ question: 'Which?' }] }, []],
  [
    'a question that was answered',
    { type: 'question_resolved', requestId: 'r1' },
    [['onQuestionResolved', 'r1', 'answered']],
  ],
  [
    'a question that nobody answered',
    { type: 'question_resolved', requestId: 'r1', answered: false },
    [['onQuestionResolved', 'r1', 'assumed']],
  ],
  [
    'a route names the model too',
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
  ["a plan that can't be read is empty", { type: 'plan', todos: 'soon' }, [['onHarnessPlan', []]]],
  ['a plan on hold', { type: 'plan_hold', state: 'held' }, [['onHarnessPlanHold', true]]],
  ['an error without a text', { type: 'error' }, [['onError', 'The turn could not finish.']]],
  [
    'a refusal while another turn runs',
    { type: 'error', kind: 'busy', message: 'Another turn is still running in this chat.' },
    [['onError', expect.stringMatching(/^A reply is still being written in this chat/)]],
  ],
  [
    'the end names the last model',
    { type: 'done', modelUsed: 'm2' },
    [
      ['onModelUsed', 'm2', { final: true }],
      ['onComplete', ''],
    ],
  ],
  ['a type that every object has as a member', { type: 'constructor' }, []],
])('%s', (_, frame, expected) => {
  expect(tell(frame)).toEqual(expected);
});

test('a run keeps its id when a later frame leaves it out', () => {
  expect(tell({ type: 'run', runId: 'run-1', chatId: 4 }, { type: 'run', chatId: 'c' })).toEqual([
    ['onServerIds', { chatId: null, assistantMessageId: null, runId: 'run-1' }],
    ['onServerIds', { chatId: 'c', assistantMessageId: null, runId: 'run-1' }],
  ]);
});

test('canvases are notified of deleted and restored documents', () => {
  const heard: unknown[] = [];
  const stopSecond = subscribeDocumentChanges(() => heard.push('second'));
  const stop = subscribeDocumentChanges((change) => {
    heard.push(change);
    stop();
  });
  tell({ ...document, documentAction: 'deleted' }, { ...document, documentAction: 'restored' });
  stopSecond();
  expect(heard).toEqual(['second', { action: 'deleted', ids: ['tab-1'] }, 'second']);
});
