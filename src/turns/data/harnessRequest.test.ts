/*
 * Checks what the service receives when a turn is started or joined. The table calls
 * `buildHarnessChatBody` directly to check how messages, files and selections become the body. The
 * last test sends real requests to a test service and checks their paths and headers, and that the
 * chosen effort is in the body.
 */
import { setEffortDial } from '@/models/stores/effortDial';
import { setRequestUiLocale } from '@/services/requests';
import { startTurnService } from '@/testing/testTurnService';
import { buildHarnessChatBody, reattachHarnessChatStream, sendHarnessChatStream } from './harnessRequest';
import type { ChatSendRequest, WireMessage } from './turnTypes';

/**
 * The fields that each body has, whatever the request contains. `benchEffort` is the value that
 * the table's test passes in.
 */
const always = {
  clientKind: 'ios',
  questionnaireVersion: 1,
  closingNoteVersion: 1,
  benchEffort: 'quality',
  timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
};

const user = (message: Partial<WireMessage>): WireMessage => ({ role: 'user', content: '', ...message });
const picture = { type: 'image' as const, url: '/p.png', name: 'p.png', mimeType: 'image/png', size: 9 };
/**
 * Name and type are empty strings and not undefined, so defaults that replaced only null and
 * undefined would miss them.
 */
const unnamed = { type: 'file' as const, url: '/f', name: '', mimeType: '' };

test.each<[string, ChatSendRequest, object]>([
  ['nothing to send', { messages: [] }, { message: '' }],
  [
    'only the last message of the user',
    { messages: [user({ content: 'old' }), user({ content: ' new ' }), { role: 'assistant', content: 'x' }] },
    { message: 'new' },
  ],
  [
    'files without a message: one has no address, and another has no name and type',
    { messages: [user({ content: ' ', attachments: [picture, { ...picture, url: '' }, unnamed] })] },
    {
      message: 'Please review the attached files.',
      attachments: [picture, { ...unnamed, name: 'attachment', mimeType: 'application/octet-stream' }],
    },
  ],
  [
    'empty selections are left out, but null for the brand kit is sent',
    {
      messages: [],
      chatId: '',
      chatMinted: false,
      skillIds: [],
      selectedProjectIds: ['p1'],
      brandKitId: null,
    },
    { message: '', selectedProjectIds: ['p1'], brandKitId: null },
  ],
])('the body of a turn: %s', (_, request, expected) => {
  // Compares the body as it would be sent: JSON leaves out undefined fields but keeps null, which
  // is how `brandKitId` can be sent as null.
  const sent = JSON.parse(JSON.stringify(buildHarnessChatBody(request, 'quality')));
  expect(sent).toEqual({ ...always, ...expected });
});

test('a turn is posted and joined as the signed-in user, in the language of the interface', async () => {
  const service = await startTurnService();
  service.answer((response) => response.end('data: [DONE]\n\n'));
  setRequestUiLocale('ne');
  setEffortDial('savings');
  const callbacks = { onToken: () => {}, onError: () => {} };
  // `onComplete` resolves the promise, so the run is joined after the first turn has ended, and
  // the order of the received requests is fixed.
  await new Promise((onComplete) =>
    sendHarnessChatStream({ messages: [user({ content: 'Hi' })] }, { ...callbacks, onComplete }),
  );
  await new Promise((onComplete) => reattachHarnessChatStream('run/1', { ...callbacks, onComplete }));
  await service.stop();

  const headers = {
    authorization: expect.stringMatching(/^Bearer .+/),
    'x-marrowtide-locale': 'ne',
    'x-marrowtide-client-caps': 'gated-media-v1,staged-upload-v1',
  };
  // The slash in "run/1" is encoded, so the id remains a single part of the path.
  expect(service.received).toMatchObject([
    {
      call: 'POST /api/chat/harness',
      headers: { ...headers, 'content-type': 'application/json' },
      body: { message: 'Hi', benchEffort: 'savings' },
    },
    { call: 'GET /api/chat/harness/stream/run%2F1', headers },
  ]);
});
