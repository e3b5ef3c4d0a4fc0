/*
 * Plays whole conversations against a test service and checks what becomes of a questionnaire's
 * answers: whether they go to the waiting run or start a new turn, arrive once, and end up below
 * the right message. A typical test gets an open questionnaire from `ask`, slows down or breaks a
 * request with `fault`, answers, and then compares the chat's state with the requests that
 * `sentTo` lists. Where a user leaves in the middle of something, a short wait has to fall within
 * the delay that was set before.
 */
import { newDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import { givenAnswers } from '@/chat/activity/stores/givenAnswers';
import { writeQuestionnaireDraft } from '@/chat/activity/stores/questionnaireMemory';
import { armPreset } from '@/chat/composer/stores/nextMessage';
import { inOrder } from '@/chat/screen/data/inOrder';
import { HARNESS_PRESETS } from '@/models/data/harnessPresets';
import { deviceRecords } from '@/services/deviceRecords';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import {
  pickFile,
  startTestChat,
  stopTestChats,
  TURNS,
  textsOf,
  until,
  untilSettled,
} from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { answerQuestions } from '@/turns/data/harnessControls';
import { chatDetailOf, chatIdOf } from '../conversation/conversation';
import { openConversation } from '../conversation/openConversation';
import { runAcceptingMessages } from '../turn/followUps';
import { openQuestionnaireOf } from '../turn/interaction';
import { answerCurrentQuestionnaire } from './answers';
import { handleSend } from './handleSend';
import { say } from './say';

// Each upload takes 500 ms, so that a test can open another chat while it is under way.
jest.mock('@/attachments/data/uploadAttachments', () => ({
  uploadAttachments: () =>
    new Promise((resolve) => {
      // Defined within the factory, because Jest moves `jest.mock` above the rest of the code,
      // where the `file` further down has no value yet.
      const file = { type: 'file', url: '/boats.csv', name: 'boats.csv', mimeType: 'text/csv' };
      setTimeout(() => resolve([file]), 500);
    }),
}));

afterEach(stopTestChats);

describe('a questionnaire', () => {
  // Returns once the questions can be answered. A questionnaire is only parked when its run has
  // ended, so for "parked" the turn has to settle as well.
  async function ask(word: string, user = {}) {
    const session = await startTestChat(user);
    const { chat } = session;
    await say(chat, word);
    await until(() => openQuestionnaireOf(chat)?.requestId);
    if (word === 'parked') await untilSettled(chat);
    return session;
  }
  const file = { type: 'file', url: '/boats.csv', name: 'boats.csv', mimeType: 'text/csv' } as const;

  // The number is how many messages the chat has in the end. An answer within the run adds none to
  // the question and its reply, which makes 2. A file or a parked questionnaire needs a new turn,
  // with a message and a reply of its own, which makes 4.
  test.each([
    ['is answered within its run', 'questions', [], 2, {}],
    ['is parked by an answer with a file', 'questions', [file], 4, {}],
    ['is parked by an answer with a file, and the service lags', 'questions', [file], 4, { readsLag: 1500 }],
    ['that is parked is answered by a new turn', 'parked', [], 4, {}],
  ])('%s, once', async (_, word, attachments, messageCount, user) => {
    const { chat } = await ask(word, user);
    const answer = () => answerCurrentQuestionnaire(chat, { island: 'Far Holm' }, { attachments });
    const answering = answer();
    // The first call has noted the request id before its first `await`, so the second is turned
    // away although nothing has been sent yet.
    await expect(answer()).rejects.toThrow('already being submitted');
    await answering;
    await untilSettled(chat);

    expect(textsOf(chat)).toHaveLength(messageCount);
    expect(textsOf(chat).at(-1)).toContain('**Far Holm** it is');
    expect(openQuestionnaireOf(chat)).toBeNull();
  });

  test('is shown above its answer with a file, even if the device’s clock is slow', async () => {
    // Taken before the spy is set: the replacement would otherwise call itself without end.
    const { now } = Date;
    const slowClock = jest.spyOn(Date, 'now').mockImplementation(() => now() - 5000);
    const { chat, fault } = await ask('questions');
    await until(() => chatDetailOf(chat));
    // Until the chat is read, the reply gets the service's time.
    await fault({ method: 'GET', path: '/rest/v1/chats', delay: 500 });
    // Not awaited here, so that the order can be checked as soon as all four messages are listed,
    // rather than after the turn has settled.
    const answering = answerCurrentQuestionnaire(chat, { island: 'Far Holm' }, { attachments: [file] });
    await until(() => textsOf(chat).length === 4);
    const messages = chat.messages.getMessages();
    // Sorting must not move any message: the answer's time has to be later than that of the reply
    // with the questions, even with a clock that is 5 seconds behind.
    expect(inOrder(messages).map(({ id }) => id)).toEqual(messages.map(({ id }) => id));
    await answering;
    await untilSettled(chat);
    slowClock.mockRestore();
  });

  test('stays open if its answers are refused, and the same answers are sent again with the same ids', async () => {
    const { chat, fault, sentTo } = await ask('parked');
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    await expect(answerCurrentQuestionnaire(chat, { island: 'Lunna' })).rejects.toMatchObject({
      httpStatus: 503,
    });
    // The refused answer and its empty reply are gone again. Only the first turn is left.
    expect(textsOf(chat)).toHaveLength(2);

    await answerCurrentQuestionnaire(chat, { island: 'Lunna' });
    // The first request is the one that led to the questions. The other two must be equal as a
    // whole, which includes the message ids.
    const [, refused, accepted] = sentTo(TURNS);
    expect(accepted).toEqual(refused);
  });

  test('of a chat that was deleted elsewhere is no longer current', async () => {
    const { chat } = await startTestChat();
    await say(chat, 'What now?');
    await until(() => openQuestionnaireOf(chat)?.parked);
    await untilSettled(chat);
    // Deleted in the database directly, so the open chat doesn't know of it. The answer only finds
    // out when it reads the chat before sending.
    await supabase.from('chats').delete().eq('id', chatIdOf(chat)).throwOnError();
    await expect(answerCurrentQuestionnaire(chat, { next: 'Write to the crew' })).rejects.toThrow(
      'This questionnaire is no longer current.',
    );
  });

  test('that is answered on another device returns the text that was being typed', async () => {
    const { chat, alerts } = await ask('questions');
    const questionnaire = openQuestionnaireOf(chat);
    const run = runAcceptingMessages(chat);
    if (!questionnaire || !run) throw new Error('Nothing is asked');
    const { requestId, questions } = questionnaire;
    const draft = { ...newDraft(questions), other: { island: 'The one with the lighthouse' } };
    writeQuestionnaireDraft(requestId, draft);
    // Goes past `answerCurrentQuestionnaire`, as an answer from another device would: this chat
    // only hears of it through the run.
    await answerQuestions({ ...run, requestId, answers: { island: 'Lunna' } });
    await until(() => alerts.length > 0);
    expect([chat.draft.text(), alerts]).toMatchObject([
      'The one with the lighthouse',
      [{ title: 'Too late' }],
    ]);
  });

  test('stays open when its screen is closed, without an alert', async () => {
    const { chat, alerts, leave } = await ask('questions');
    const questionnaire = openQuestionnaireOf(chat);
    if (!questionnaire) throw new Error('Nothing is asked');
    const { requestId, questions } = questionnaire;
    writeQuestionnaireDraft(requestId, {
      ...newDraft(questions),
      other: { island: 'The one with the lighthouse' },
    });
    leave();
    // That something doesn't happen can't be awaited with `until`, so an alert gets ample time to
    // appear.
    await wait(3500);
    expect([chat.draft.text(), alerts]).toEqual(['', []]);
  });

  test('gets the composer’s text as a note', async () => {
    const { chat, sentTo } = await ask('questions');
    chat.draft.type('No boats before nine');
    handleSend(chat);
    await until(() => chat.draft.text() === '');
    // The array has to match in length too, so this also checks that the answer was sent once.
    expect(sentTo(/answer$/)).toMatchObject([{ answers: { '*': 'No boats before nine' } }]);
  });

  test('that is answered just before its chat is left keeps the note, and lists it', async () => {
    const { chat, fault } = await ask('questions');
    // Read before the chat is left, as the list then belongs to another conversation. The answers
    // are filed under this message's id.
    const [asked] = chat.messages.getMessages();
    await fault({ path: '/api/chat/harness/answer', delay: 200 });
    chat.draft.type('No boats before nine');
    handleSend(chat);
    await until(() => chat.draft.text() === '');
    openConversation(chat, null);
    await until(() => givenAnswers.snapshot()[asked?.id ?? '']);
    // Gives a text that is put back late the time to show up in the composer.
    await wait(50);
    expect([chat.draft.text(), chat.draft.hasText()]).toEqual(['', false]);
  });

  // One delay holds up the check that the question is still asked, the other the new turn itself.
  test.each([
    ['while the app still reads its chat', { path: '/backend/sg/rest/v1/messages', delay: 300 }],
    ['while its answers are on their way', { path: '/api/chat/harness', method: 'POST', delay: 300 }],
  ])('that is parked and left %s gets the user’s words once', async (_, delay) => {
    const { chat, fault, alerts } = await ask('parked');
    const chatId = chatIdOf(chat);
    await fault(delay);
    chat.draft.type('No boats before nine');
    handleSend(chat);
    // Half of the 300 ms delay, so the user leaves while the request is still open.
    await wait(150);
    openConversation(chat, null);
    await until(() => !chat.draft.hasText());
    openConversation(chat, chatId);
    // Question, reply, answer and its reply. If the words had been sent twice, there would be
    // more.
    await until(() => textsOf(chat).length === 4);
    expect(textsOf(chat)[2]).toBe('No boats before nine');
    expect([chat.draft.text(), openQuestionnaireOf(chat), alerts]).toEqual(['', null, []]);
  });

  test('is answered in its own chat, even if the user opens another one while a file is uploaded', async () => {
    const { chat, sentTo } = await ask('questions');
    const chatId = chatIdOf(chat);
    const [otherId = ''] = await storeRows('chats', [{ title: 'Other' }]);
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('As in this list');
    handleSend(chat);
    await wait(150);
    openConversation(chat, otherId);
    // The first turn asked the questions. The file makes the run park them, so the answer comes as
    // a second turn, which must name the chat where it was given.
    await until(() => sentTo(TURNS).length === 2);
    expect(sentTo(TURNS)[1]).toMatchObject({ chatId, message: 'As in this list' });
    openConversation(chat, chatId);
    await until(() => textsOf(chat).length === 4);
    expect(chat.draft.text()).toBe('');
  });

  test('that is parked and unanswered doesn’t take a message for another kind of work', async () => {
    const { chat, sentTo } = await ask('parked');
    // The first preset has to be the one with the id "image", which is expected below.
    armPreset(chat.next, HARNESS_PRESETS[0] ?? null);
    chat.draft.type('A red kite');
    handleSend(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS)[1]).toMatchObject({ message: 'A red kite', presetId: 'image' });
    expect(sentTo(TURNS)[1]).not.toHaveProperty('questionnaireAnswer');
    // Sending uses up the preset, and the unanswered questions close.
    expect([chat.next.snapshot().preset, openQuestionnaireOf(chat)]).toEqual([null, null]);
  });

  test('that is parked and left before its answers fail keeps them, and says so', async () => {
    const { chat, fault, alerts } = await ask('parked');
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 300, status: 503 });
    chat.draft.type('No boats before nine');
    handleSend(chat);
    // The user is gone before the refusal comes after 300 ms. That is why an alert has to tell
    // them, and why the words must still be in the composer.
    await wait(150);
    openConversation(chat, null);
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ message: 'Could not confirm your answer. Please try again.' }]);
    expect(chat.draft.text()).toBe('No boats before nine');
  });

  test('from another device is answered below its own message, not below one refused meanwhile', async () => {
    const { chat, fault } = await startTestChat();
    await say(chat, 'Repeat: first');
    await untilSettled(chat);
    const body = { chatId: chatIdOf(chat), message: 'questions' };
    // Sent without the chat's own code, as from another device, so this chat has no message for
    // the run yet.
    const elsewhere = await fetchAsUser(apiPath`chat/harness`, { body });
    // Slow down reading the chat, which happens twice: for the refused message, and to join the run.
    await fault({ path: '/backend/sg/rest/v1/messages', delay: 100, times: 9 });
    await say(chat, 'Repeat: second');
    await until(() => openQuestionnaireOf(chat)?.requestId);
    await answerCurrentQuestionnaire(chat, { island: 'Far Holm' });
    const asked = () => chat.messages.getMessages().find(({ content }) => content === 'questions');
    await until(asked);
    // Exactly one entry, under the message that led to the questions. The refused "Repeat: second"
    // comes later in the chat but must not get the answers.
    expect(Object.keys(givenAnswers.snapshot())).toEqual([asked()?.id]);
    await elsewhere.body?.cancel();
  });

  test.each([
    ['shows its answers in the chat, even after a restart', false],
    ['shows its answers after a lost response, too', true],
  ])('%s', async (_, loseAnswer) => {
    const { chat, restart, fault, sentTo } = await ask('questions');
    // The service receives the answer here, but the app never gets the response.
    if (loseAnswer) await fault({ path: '/api/chat/harness/answer', loseAnswer });
    chat.draft.type('No boats before nine');
    handleSend(chat);
    await until(() => chat.draft.text() === '' && !openQuestionnaireOf(chat));
    await untilSettled(chat);
    const chatId = chatIdOf(chat);
    const next = await restart();
    // Nothing is left in memory after the restart, so the answers that appear below must have been
    // read again.
    expect(givenAnswers.snapshot()).toEqual({});
    openConversation(next, chatId);
    await until(() => textsOf(next).length > 0 && Object.keys(givenAnswers.snapshot()).length > 0);
    const asked = next.messages.getMessages().findLast(({ role }) => role === 'user');
    expect(givenAnswers.snapshot()).toEqual({
      [asked?.id ?? '']: expect.arrayContaining([{ question: null, answer: 'No boats before nine' }]),
    });
    // A lost response must not make the app send the answer again.
    expect(sentTo(/answer$/).length).toBeLessThan(2);
  });
});

test('answers from another tab are shown as soon as their message arrives', async () => {
  const { chat } = await startTestChat();
  const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
  openConversation(chat, chatId);
  await until(() => chatDetailOf(chat));
  const answers = { m1: [{ question: null, answer: 'No boats before nine' }] };
  // Written straight to the device's records, as another tab would do it, so the store in this tab
  // isn't told.
  await deviceRecords('given-answers:', { days: 365 }).at(chatId).write({ answers });
  // The arrival of this message is what makes the store look for answers under its id.
  chat.messages.append([{ id: 'm1', role: 'user', content: 'Continue the task using my answers.' }]);
  await until(() => givenAnswers.snapshot().m1);
  expect(givenAnswers.snapshot()).toEqual(answers);
});
