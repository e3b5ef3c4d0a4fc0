/*
 * Runs question cards against the real stores and device storage, while the file picker, the
 * foreground listener and, in some tests, `fetch` are replaced. `show` opens a card beside a new
 * composer and waits until its stored draft is restored; a test then acts on the card and reads
 * the state through `now` and the device's copy through `stored`. Drafts outlive a card in memory
 * and in storage, so tests use different draft keys, and opening the same key twice means coming
 * back to the card. Calling `leave` ends the card's watching and saves what is pending.
 */
import { createChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { interviewDraftsOf } from '@/plans/stores/interviewDrafts';
import { emitAppEvent } from '@/services/appEvents';
import { pickDocuments } from '@/services/device/files/pickers';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { pollUntil, wait } from '@/services/timing';
import { signInNewUser } from '@/testing/testUser';
import type { HarnessQuestion } from '@/turns/data/turnTypes';
import '../givenAnswers';
import { clearQuestionnaireMemory, readQuestionnaireDraft } from '../questionnaireMemory';
import { cardSubject, openQuestionCard, submitFromComposer } from './questionCard';

// Jest moves these calls above the imports, so the card's modules already get the replacements
// when they load.
jest.mock('@/services/device/files/pickers', () => ({ pickDocuments: jest.fn() }));
jest.mock('@/services/device/files/fileTransfer', () => require('@/services/device/files/fileTransfer.web'));
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: jest.fn(() => () => {}),
}));

/**
 * `more` comes last, so it can replace the defaults. The question's text is simply its id.
 */
const ask = (id: string, kind: HarnessQuestion['kind'], more = {}): HarnessQuestion => ({
  id,
  question: id,
  kind,
  options: ['A', 'B'],
  defaultAssumption: '',
  ...more,
});
/**
 * The recommendation is the card's starting answer, which is why `boat: 'A'` appears below in
 * tests that never pick it.
 */
const boat = ask('boat', 'single_select', { recommended: 'A' });
const food = ask('food', 'multi_select');
const papers = ask('papers', 'file');
/**
 * The order matters: tests pass positions to `goToStep`, where 2 is "day" and 3 is "papers".
 */
const questions = [boat, food, ask('day', 'date'), papers];

beforeAll(() => signInNewUser());
afterEach(() => jest.restoreAllMocks());

const until = async (holds: () => unknown) =>
  expect(
    await pollUntil(async () => holds(), { isDone: Boolean, intervalMs: 10, timeoutMs: 60_000 }),
  ).toBeTruthy();

/**
 * The composer is new each time, so only the draft can carry over between two cards with the same
 * key.
 */
async function show(draftKey: string) {
  const composer = createChatDraftStore();
  const card = openQuestionCard({ questions, chatId: 'chat', draftKey, requestId: `${draftKey} request` });
  const leave = card.start(composer);
  const now = card.state.snapshot;
  await until(() => now().phase !== 'loading');
  // Reads what the device holds, past the copy in memory. `wait(0)` first lets a write that was
  // just started proceed. A removed record gives null.
  const stored = () =>
    wait(0).then(async () =>
      JSON.parse((await keyValueStore.getItem(`questionnaire:v2:${draftKey}`)) ?? 'null'),
    );
  return { card, composer, leave, now, stored };
}

// Nothing here waits for the 250 ms saving pause before reading or leaving, so the stored drafts
// must come from the immediate save.
test('a draft is stored at once when the app or the card closes, and never after it was accepted', async () => {
  const first = await show('kept');
  first.card.pick(boat, 'B');
  expect(readQuestionnaireDraft('kept request')?.answers).toEqual({ boat: 'B' });
  // Plays the system's part: tells the listener registered last, this card's, that the app has
  // left the foreground.
  jest.mocked(onForegroundChange).mock.lastCall?.[0](false, 'background');
  expect(await first.stored()).toMatchObject({ answers: { boat: 'B' } });
  // Changes the draft once more, so that `leave` has something new to save: the step "day",
  // expected below.
  first.card.goToStep(2);
  first.leave();
  // Restoring prefers the draft in memory. Without this, the second card would not show that the
  // device's copy works.
  clearQuestionnaireMemory();

  const { card, composer, now, leave, stored } = await show('kept');
  expect(now().draft).toMatchObject({ answers: { boat: 'B' }, manual: ['boat'], stepId: 'day' });
  await card.submit(() => {}, composer);
  // The phase is "sent" by now, so this edit must reach neither memory nor the device. The 300 ms
  // wait outlasts the saving pause of 250 ms.
  card.edit({ notes: 'Late' });
  leave();
  await wait(300);
  expect([await stored(), readQuestionnaireDraft('kept'), readQuestionnaireDraft('kept request')]).toEqual([
    null,
    undefined,
    undefined,
  ]);
});

test('the drafts of a chat’s questions are deleted with the chat, including those before a plan', async () => {
  for (const chatId of ['gone', 'other']) {
    const subject = cardSubject({ requestId: 'boats', questions }, chatId, signedInUserId() ?? '');
    const { card, leave } = await show(subject.draftKey);
    card.pick(boat, 'B');
    leave();
    const interview = interviewDraftsOf(chatId, { goal: 'Sail', questions: [] });
    interview.set({ day: { selected: [], text: 'Friday', files: [] } });
  }
  // Takes the chat's id out of each storage key. Keys of other tests don't match and add nothing.
  const left = async () =>
    (await keyValueStore.getAllKeys()).flatMap((key) => /:(gone|other):/.exec(key)?.[1] ?? []);
  // Two chats with a card draft and an interview draft each make four records. They are written in
  // the background, hence the polling.
  await until(async () => (await left()).length === 4);
  emitAppEvent('replies-deleted', { chatId: 'gone' });
  await until(async () => (await left()).length === 2);
  expect(await left()).toEqual(['other', 'other']);
});

test('only one send runs at a time, and its error shows on the card even if that has moved', async () => {
  const first = await show('refused');
  // Leaves the card while the answers are being sent, then fails, so the error has to wait for the
  // next card with this key.
  const onAnswer = jest.fn(async () => {
    first.leave();
    throw new Error('Not today');
  });
  first.composer.type('Before noon');
  const submit = () => first.card.submit(onAnswer, first.composer);
  await Promise.all([submit(), submit()]);
  expect(first.composer.text()).toBe('Before noon');
  expect(onAnswer).toHaveBeenCalledTimes(1);

  const { now, leave } = await show('refused');
  expect(now()).toMatchObject({
    phase: 'answering',
    errorText: 'Not today',
    draft: { answers: { boat: 'A' } },
  });
  leave();
});

test('a blank answer of the user’s own blocks sending and opens its question', async () => {
  const { card, composer, now, leave } = await show('blank');
  const onAnswer = jest.fn();
  // Chooses an own answer for "food" but gives no text for it.
  card.pick(food, ['A', '__other__']);
  card.goToStep(3, true);
  await card.submit(onAnswer, composer, 'delegate');
  expect(onAnswer).not.toHaveBeenCalled();
  expect(now().errorText).toBe('Complete your other answer before continuing.');
  expect(now().draft).toMatchObject({ stepId: 'food', reviewing: false, editing: true });
  leave();
});

test('an answer that is too long isn’t cut, but blocks sending until it is shortened', async () => {
  const { card, composer, now, leave } = await show('long');
  const onAnswer = jest.fn();
  card.pick(boat, '__other__');
  // 8 characters × 200 = 1600, which is refused; the 1500 characters below are accepted.
  const long = 'A sail. '.repeat(200);
  card.setOwnAnswer(boat, long);
  await card.submit(onAnswer, composer);
  expect(onAnswer).not.toHaveBeenCalled();
  expect(now()).toMatchObject({
    errorText: 'Please shorten your answer before continuing.',
    draft: { stepId: 'boat', other: { boat: long } },
  });
  card.setOwnAnswer(boat, long.slice(0, 1500));
  await card.submit(onAnswer, composer);
  expect(onAnswer).toHaveBeenCalledWith(
    expect.objectContaining({ boat: long.slice(0, 1500).trim() }),
    expect.anything(),
  );
  leave();
});

test('settings that can’t be saved without a connection say so in the app’s words', async () => {
  const { card, now, leave } = await show('offline');
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  await card.saveSettings();
  expect(now().errorText).toBe('Could not save preferences.');
  leave();
});

// The first pick starts the 220 ms delay and the second, without `advance`, cancels it. After 300
// ms the step is still unset.
test('a choice leads to the next step, unless the user begins an answer of their own', async () => {
  const { card, now, leave } = await show('advance');
  card.pick(boat, 'B', true);
  card.pick(boat, '__other__');
  await wait(300);
  expect(now().draft.stepId).toBeUndefined();
  card.pick(boat, 'B', true);
  await until(() => now().draft.stepId === 'food');
  leave();
});

test('an answer that is changed from the review leads back to it', async () => {
  const { card, now, leave } = await show('review');
  card.goToStep(3, true);
  card.editAnswer(boat);
  // `editAnswer` has set `editing`, so the delayed move goes to the review instead of to "food".
  card.pick(boat, 'B', true);
  await until(() => now().draft.reviewing);
  leave();
});

test('the composer sends through the open card: it waits for its upload, and adds its own files', async () => {
  const { card, composer, leave } = await show('composer');
  composer.type('Both, please');
  const file = (name: string) => {
    const uri = URL.createObjectURL(new Blob([name]));
    return { uri, name, mimeType: 'application/pdf', size: name.length };
  };
  jest.mocked(pickDocuments).mockResolvedValue([file('a.pdf')]);
  const onAnswer = jest.fn(async () => composer.type('And when?'));
  // Deliberately not awaited: the upload must still be running when the composer sends.
  void card.pickFiles(papers, false);
  // Has the same keys as the card shown above, so that the open card is the one that sends.
  const subject = { questions, chatId: 'chat', draftKey: 'composer', requestId: 'composer request' };
  expect(await submitFromComposer(subject, onAnswer, composer, [file('b.pdf')])).toEqual({
    isSent: true,
    errorText: '',
  });
  expect(onAnswer.mock.calls).toEqual([
    [
      expect.objectContaining({ papers: 'a.pdf', '*': 'Both, please' }),
      {
        attachments: [expect.objectContaining({ name: 'a.pdf' }), expect.objectContaining({ name: 'b.pdf' })],
      },
    ],
  ]);
  // What the user has typed since then wasn't sent.
  expect(composer.text()).toBe('And when?');
  leave();
});

test('dismissing the questions leaves the composer’s text as it is', async () => {
  const { card, composer, now, leave } = await show('dismissed');
  composer.type('A long text');
  const onAnswer = jest.fn();
  await card.submit(onAnswer, composer, 'dismiss');
  expect(onAnswer.mock.calls).toEqual([[{ __interaction_action: 'dismiss' }, { attachments: [] }]]);
  expect([now().phase, composer.text()]).toEqual(['sent', 'A long text']);
  leave();
});

test('inferred answers are validated, disappear with their text, and are replaced by the user’s own', async () => {
  const { card, composer, now, leave } = await show('inferred');
  const answers = { boat: 'B', food: 'A', day: 7, papers: 'a.pdf' };
  const service = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => Response.json({ answers }));
  composer.type('B, plea');
  // Follows within the 650 ms typing pause, so the first text is never sent to the service: one
  // request, not two.
  composer.type('B, please');
  await until(() => 'boat' in now().inferred);
  expect(service).toHaveBeenCalledTimes(1);
  // "food" allows several choices, so 'A' becomes a list. The number for "day" and the file name
  // for "papers" are dropped.
  expect(now().draft.answers).toEqual({ boat: 'B', food: ['A'] });

  card.pick(food, ['B']);
  // Changing the text undoes the inferred answers at once: "boat" returns to 'A'. "food" was
  // picked by hand, so it stays, even when the service answers 'A' again.
  composer.type('B, please!');
  expect(now().draft.answers).toEqual({ boat: 'A', food: ['B'] });
  await until(() => 'boat' in now().inferred);
  expect(now().draft.answers).toEqual({ boat: 'B', food: ['B'] });
  leave();
});

test('a text that is sent before it is read goes together with all answers on the card', async () => {
  const { card, composer, leave } = await show('quick');
  card.pick(food, ['B']);
  composer.type('B, please');
  const onAnswer = jest.fn();
  const subject = { questions, chatId: 'chat', draftKey: 'quick', requestId: 'quick request' };
  // Sends before the typing pause ends, so "boat" keeps its recommended 'A' and the text travels
  // along under `*`.
  await submitFromComposer(subject, onAnswer, composer, []);
  expect(onAnswer.mock.calls).toEqual([[{ boat: 'A', food: ['B'], '*': 'B, please' }, { attachments: [] }]]);
  leave();
});

test('a file of the wrong kind is refused, and the earlier one stays', async () => {
  const { card, now, leave } = await show('kind');
  const cover = ask('cover', 'file', { accept: 'image' });
  card.edit({ files: { cover: [{ type: 'image', url: '/a.jpg', name: 'a.jpg', mimeType: 'image/jpeg' }] } });
  const uri = URL.createObjectURL(new Blob(['tickets']));
  jest
    .mocked(pickDocuments)
    .mockResolvedValue([{ uri, name: 'a.pdf', mimeType: 'application/pdf', size: 7 }]);
  await card.pickFiles(cover, false);
  expect([now().errorText, now().draft.files.cover]).toEqual([
    'Choose a file of the requested type.',
    [expect.objectContaining({ name: 'a.jpg' })],
  ]);
  leave();
});

test('closing the card cancels an upload without an error', async () => {
  const { card, now, leave } = await show('upload');
  const uri = URL.createObjectURL(new Blob(['tickets']));
  jest
    .mocked(pickDocuments)
    .mockResolvedValue([{ uri, name: 'a.pdf', mimeType: 'application/pdf', size: 7 }]);
  // Kept before `fetch` is replaced; otherwise the replacement would call itself without end.
  const realFetch = fetch;
  let signal: AbortSignal | null | undefined;
  jest.spyOn(globalThis, 'fetch').mockImplementation((address, request) => {
    if (String(address).includes('attachments/upload')) {
      signal = request?.signal;
      // Closes the card just as its upload request goes out.
      leave();
    }
    return realFetch(address, request);
  });
  await card.pickFiles(papers, false);
  expect(signal?.aborted).toBe(true);
  expect([now().errorText, now().draft.files]).toEqual(['', {}]);
});
