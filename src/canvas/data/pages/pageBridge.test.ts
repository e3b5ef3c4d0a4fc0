/*
 * Runs the script that a page gets against the bridge in one process, with a plain object as its
 * window. A request goes through `postMessage` to `handleWebViewMessage` and on to the service,
 * and the reply comes back through the function given to `connect`. The tests share the signed-in
 * user and `press`, so a test that changes `press` has to leave it at a value that the next ones
 * can use.
 */
import { type AlertRequest, registerHost } from '@/services/alerts';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { createPageBridge } from './pageBridge';
import { createCanvasAISdkScript } from './pageSdk';

type Call = (...values: unknown[]) => Promise<Record<string, unknown>>;
type Scope = Record<'get' | 'set' | 'list' | 'patch' | 'delete', Call>;
type Sdk = {
  ai: Record<'chat' | 'generate' | 'vision' | 'image' | 'listMeetings' | 'listContexts', Call>;
  storage: Record<'mine' | 'shared', Scope>;
};

/** The questions that the user was asked, and the button that they press each time. */
let questions: AlertRequest[] = [];
/**
 * If no button has this text, none is pressed, and the question stays open.
 */
let press = 'Allow';
registerHost((request) => {
  questions.push(request);
  request.buttons?.find(({ text }) => text === press)?.onPress?.();
});

/**
 * Permissions depend on the code, so a test that needs a new question passes code that no other
 * test uses.
 */
const pageOf = (token?: string, code = '<p>Tides</p>') =>
  ({ id: 'page', type: 'html', title: 'Tide table', code, token }) as const;

const mayLoad = (url: string) => !url.startsWith('https://thief.example');

/** Connects the page's real script to the real bridge. */
function openPage(artifactToken?: string, code?: string) {
  const bridge = createPageBridge();
  const posted: { requestId: string; payload: object }[] = [];
  // Parses the message twice, so that the recorded one and the one that the bridge gets are
  // separate objects.
  const postMessage = (json: string) => {
    posted.push(JSON.parse(json));
    bridge.handleWebViewMessage(JSON.parse(json), pageOf(artifactToken, code), mayLoad);
  };
  const page: Record<string, unknown> = { ReactNativeWebView: { postMessage }, dispatchEvent() {} };
  // Ends at the first closing tag, as a browser does. The `s` flag lets the dot match line breaks.
  const [, script = ''] = /^<script>(.*?)<\/script>/s.exec(createCanvasAISdkScript({ artifactToken })) ?? [];
  // The script finds `window` and `console` as parameters, so what it defines lands on `page` and
  // not on the globals of the tests.
  new Function('window', 'console', script)(page, { log() {} });
  // The round trip through JSON drops undefined fields, as on the way from the page.
  bridge.connect((name, reply) => (page[name] as Call)(JSON.parse(JSON.stringify(reply))));
  return { ...(page.marrowtide as Sdk), bridge, posted };
}

let userId = '';
beforeAll(async () => {
  userId = (await signInNewUser({ workspace: true })).id;
});

// The tests of the time limits end with fake timers still on.
afterEach(() => jest.useRealTimers());

test('a page gets the answer in chunks, as it is written', async () => {
  const { ai, posted } = openPage();
  const chunks: string[] = [];
  const answer = await ai.chat({
    message: 'Hi',
    system: 'Be brief',
    maxTokens: 0,
    temperature: 0,
    contexts: true,
    meetings: 'auto',
    onChunk: (chunk: string) => chunks.push(chunk),
  });
  // The bridge's last reply has no text: the script joins the chunks itself.
  expect(answer).toEqual({ text: chunks.join(''), usage: { completion_tokens: chunks.length } });
  expect(answer.text).toContain('You asked “Hi”');
  // `maxTokens: 0` and `meetings: 'auto'` become undefined, which JSON leaves out. `temperature:
  // 0` stays, because only null and undefined are replaced there.
  expect(posted[0]?.payload).toEqual({
    messages: [
      { role: 'system', content: 'Be brief' },
      { role: 'user', content: 'Hi' },
    ],
    ...{ stream: true, temperature: 0, contextIds: ['__all_contexts__'] },
  });
  await expect(ai.generate({ messages: [] })).rejects.toThrow('messages array is required');
  expect(await ai.image({ prompt: 'A boat' })).toMatchObject({
    text: '',
    url: expect.stringMatching(/^data:image/),
  });
});

test('a question about a picture is sent with the picture, and without the user’s contexts', async () => {
  const { ai, posted } = openPage();
  const url = 'data:image/png;base64,AAAA';
  const { text } = await ai.vision({ prompt: 'Which bird?', image: url, contexts: true });
  const content = [
    { type: 'text', text: 'Which bird?' },
    { type: 'image_url', image_url: { url } },
  ];
  // `vision` takes `contexts` out of its options, so the payload has no `contextIds`, although the
  // call asks for all.
  expect(posted[0]?.payload).toEqual({ messages: [{ role: 'user', content }], stream: true });
  expect(text).toContain('Which bird?');
  await expect(ai.vision({ prompt: 'Which bird?' })).rejects.toThrow('image is required');

  // The assistant would request the picture from this site.
  const harmful = { prompt: 'Which bird?', image: 'https://thief.example/?q=secret' };
  // `vision` puts the address deep into `messages`, and `image` into a field of its own. The
  // bridge has to find both.
  for (const ask of [ai.vision, ai.image]) await expect(ask(harmful)).rejects.toThrow('Unsupported image');
});

// Each row has the message, the limit in milliseconds, the code and the request. The code for
// storage is in lower case.
test.each<[string, number, string, (page: Sdk) => Promise<unknown>]>([
  ['AI request timed out (60s)', 60_000, 'TIMEOUT', ({ ai }) => ai.chat({ message: 'Hi' })],
  ['Image generation timed out (90s)', 90_000, 'TIMEOUT', ({ ai }) => ai.image({ prompt: 'A boat' })],
  ['List request timed out (15s)', 15_000, 'TIMEOUT', ({ ai }) => ai.listMeetings()],
  ['Storage request timed out', 15_000, 'timeout', ({ storage }) => storage.mine.get('a')],
])('without an answer: %s', async (message, limit, code, ask) => {
  // Without a token, the storage request would fail in the script, before its timer starts.
  const page = openPage('guestbook');
  // This works after `openPage`, because `postMessage` looks the method up on the bridge at each
  // call.
  jest.spyOn(page.bridge, 'handleWebViewMessage').mockImplementation(() => {});
  jest.useFakeTimers();
  const onFailure = jest.fn();
  ask(page).catch(onFailure);
  // At 59,999 ms a chat is still waiting, and at 60,000 ms it fails.
  await jest.advanceTimersByTimeAsync(limit - 1);
  expect(onFailure).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(onFailure.mock.lastCall).toMatchObject([{ message, code }]);
});

test('three requests run at once, one can be cancelled, and the page gets the error of a refused one', async () => {
  const { ai, bridge, posted } = openPage();
  const outcomeOf = () =>
    ai.chat({ message: 'Hi' }).then(
      () => 'done',
      ({ code }) => code,
    );
  // All four are posted before the first answer can arrive, so three fill the bridge's limit and
  // the fourth is refused at once.
  const outcomes = Promise.all([outcomeOf(), outcomeOf(), outcomeOf(), outcomeOf()]);
  bridge.handleWebViewMessage(
    { source: 'canvas-ai-sdk', type: 'ai-cancel', requestId: posted[0]?.requestId },
    pageOf(),
    mayLoad,
  );
  // The bridge ignores messages from another source, so the second request still ends with 'done'.
  bridge.handleWebViewMessage(
    { source: 'elsewhere', type: 'ai-cancel', requestId: posted[1]?.requestId },
    pageOf(),
    mayLoad,
  );
  expect(await outcomes).toEqual(['CANCELLED', 'done', 'done', 'CONCURRENCY_LIMIT']);

  await prepareService('/local/faults', { for: userId, path: '/api/canvas/ai', status: 500 });
  // The fault hits one request. Neither outcome is `CONCURRENCY_LIMIT`, so the four requests above
  // have given up their places.
  expect([await outcomeOf(), await outcomeOf()]).toEqual(['NETWORK_ERROR', 'done']);
});

test('the user is asked once for everything that a page wants, and again when its code has changed', async () => {
  const outcomesOf = (code: string) => {
    const { ai, storage } = openPage('guestbook', code);
    // These are sent together, before the user can answer, so their permissions end up in one
    // question. Two of them need the meetings, which it lists once.
    const asked = [
      ai.listContexts(),
      ai.listMeetings(),
      ai.chat({ message: 'Hi', meetings: true }),
      storage.mine.get('entry'),
    ];
    return Promise.all(
      asked.map((answer) =>
        answer.then(
          () => 'done',
          (error) => error.code,
        ),
      ),
    );
  };
  const requests = jest.spyOn(globalThis, 'fetch');
  questions = [];
  press = 'Don’t allow';
  // For storage, the bridge turns the refusal into a result with a code of its own.
  const refused = ['NO_AUTH', 'NO_AUTH', 'NO_AUTH', 'unauthorized'];
  expect(await outcomesOf('<b>1</b>')).toEqual(refused);
  expect(await outcomesOf('<b>1</b>')).toEqual(refused);
  expect(requests).not.toHaveBeenCalled();
  // Two rounds with the same code led to one question, so a refusal is remembered too.
  expect(questions).toEqual([
    expect.objectContaining({
      title: 'Allow “Tide table” to do this?',
      message: expect.stringMatching(
        /^• Read your contexts\n• Read your meetings\n• Ask the assistant.*\n• Read and change what you have stored in it/,
      ),
    }),
  ]);

  press = 'Allow';
  expect(await outcomesOf('<b>2</b>')).toEqual(['done', 'done', 'done', 'done']);
  expect(questions).toHaveLength(2);
});

test('a page doesn’t time out while the user is being asked', async () => {
  press = '';
  questions = [];
  const { ai } = openPage(undefined, '<i>slow</i>');
  // `nextTick` and `setImmediate` stay real, so that work queued with them goes on while the clock
  // is fake.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate'] });
  const list = ai.listMeetings();
  // Far beyond the 15 seconds for a list. The reply `user-asked` has cleared the timer.
  await jest.advanceTimersByTimeAsync(100_000);
  questions[0]?.buttons?.[1]?.onPress?.();
  // Comes right after the press, before the bridge continues, so the limit starts again on the
  // real clock.
  jest.useRealTimers();
  press = 'Allow';
  expect(await list).not.toHaveLength(0);
});

test('a page sees only the names of the user’s meetings and contexts', async () => {
  const { ai } = openPage();
  expect(Object.keys(Object.values(await ai.listMeetings())[0] ?? {})).toEqual([
    'id',
    'title',
    'platform',
    'date',
  ]);
  expect(Object.keys(Object.values(await ai.listContexts())[0] ?? {})).toEqual([
    'id',
    'name',
    'icon',
    'color',
    'documentCount',
  ]);
});

test('concurrent changes to a stored value are all kept', async () => {
  const { mine, shared } = openPage('guestbook').storage;
  const count = () => mine.patch('count', (value: number | null) => (value ?? 0) + 1);
  // All three may read version 0, but then only one write succeeds and the others start again.
  // Each conflict means that another change was stored, so a call repeats at most twice, within
  // the three retries of `patch`.
  await Promise.all([count(), count(), count()]);
  // The two scopes are separate: the same key has no value in `shared`.
  expect([await mine.list('co'), await shared.get('count')]).toEqual([
    [{ key: 'count', value: 3, version: 3 }],
    null,
  ]);
  // The value is at version 3 by now. The error brings the current entry, so a page can decide
  // without reading again.
  await expect(mine.delete('count', { expectedVersion: 1 })).rejects.toMatchObject({
    code: 'conflict',
    current: { version: 3 },
  });

  await prepareService('/local/faults', { for: userId, path: '/api/canvas/artifacts', status: 429 });
  // Without a `Retry-After` header, `runStorageCommand` uses 60 seconds.
  await expect(mine.get('count')).rejects.toMatchObject({ code: 'rate_limited', retryAfter: 60 });
});

// Without a token, the script itself refuses. The second token reaches the service, and would end
// the script early if it weren't escaped there.
test.each([
  [undefined, 'not_published'],
  ['</script>', 'not_found'],
])('with the token %j the storage answers %s', async (token, code) => {
  await expect(openPage(token).storage.shared.get('a')).rejects.toMatchObject({ code });
});
