/*
 * Drives a chat session from end to end through its functions, with a mocked `fetch` underneath,
 * and checks the requests that went out, what the conversation, the composer and the outbox then
 * hold, and the alerts. A test usually starts a session, sets a fault for a coming request, says
 * something, waits with `until` or `untilSettled`, and compares. The session lives in one shared
 * variable, which `start` fills and `afterEach` stops. A restart brings a new chat object, while
 * the outbox, the alerts and the record of requests are read on across it.
 */
import { AccessibilityInfo } from 'react-native';
import { newDraft } from '@/chat/activity/data/questions/questionnaireDraft';
import { givenAnswers } from '@/chat/activity/stores/givenAnswers';
import { writeQuestionnaireDraft } from '@/chat/activity/stores/questionnaireMemory';
import {
  addAttachments,
  armPreset,
  armSkill,
  disarmSkill,
  removeAttachments,
  setAttachments,
} from '@/chat/composer/stores/nextMessage';
import { ALL_MEETINGS_SENTINEL, readSelectedProjects } from '@/chat/data/chatScope';
import { noteOutgoing, type OutgoingMessage, outbox } from '@/chat/messages/stores/outbox';
import { HARNESS_PRESETS } from '@/models/data/harnessPresets';
import { forgetOnceSent, pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { recipeInputs } from '@/recipes/stores/recipeInputs';
import { callApi } from '@/services/callApi';
import { randomUuid } from '@/services/device/system/randomUuid';
import { fetchAsUser } from '@/services/fetchAsUser';
import { keptRecords } from '@/services/kept';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { startTestChat, textsOf, until, untilSettled } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { answerQuestions, cancelRun, listHarnessRuns } from '@/turns/data/harnessControls';
import { voiceOrders } from '@/voice/tasks/orders';
import { type ChatRouteEntry, decodeChatRouteEntry, fromApp } from '../data/chatRouteEntry';
import type { ChatSession } from './chatSession';
import {
  clearFolderDefaults,
  removeFromScope,
  setScope,
  toggleContext,
  toggleMeeting,
} from './choices/scope';
import { setAgentMode } from './choices/selection';
import { applyPendingRecipe, dismissRecipe, finishEntry, openEntry } from './conversation/arrivals';
import { chatIdOf, detailOf, folderForNewChat } from './conversation/conversation';
import {
  chooseSuggestion,
  editAndResend,
  regenerateLastReply,
  retryReply,
} from './conversation/messageActions';
import { openConversation, startFolderChat } from './conversation/openConversation';
import { canvasCode } from './features/canvasCode';
import { answerCurrentQuestionnaire, decideApproval } from './send/answers';
import { handleSend } from './send/handleSend';
import { say } from './send/say';
import { selectFolder } from './sheets';
import { runOf } from './turn/followUps';
import { firstApproval, openQuestionnaireOf } from './turn/interaction';
import { attachHarnessRun } from './turn/joinRun';
import { recoverInterruptedTurn } from './turn/recovery';
import { stopTurn } from './turn/stopTurn';
import { isBusy, runningOf } from './turn/turn';

// Picked files are `blob:` addresses here, as in a browser.
jest.mock('@/services/device/files/fileTransfer', () => require('@/services/device/files/fileTransfer.web'));
// Writing a cache file gives back the address it was to copy, and keeping a file gives back the
// same one, so a picked blob has one address from the composer to the outbox. Deleting does
// nothing, so that address can still be read when a message is sent again.
jest.mock('@/services/device/files/localFiles', () => ({
  writeCacheFile: async (_place: object, { copyOf }: { copyOf: string }) => ({ uri: copyOf }),
  keepFile: async (uri: string) => uri,
  deleteFile: async () => {},
}));
// The app counts as being in the foreground throughout. The listener is dropped and its
// unsubscribe does nothing, so no test here can depend on a change between background and
// foreground.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: () => () => {},
}));
// Some tests wait in real time, up to eight seconds at a stretch, which is more than the five
// seconds that Jest allows a test by default.
jest.setTimeout(30_000);

/**
 * The `$` keeps out the paths that go on behind `harness`, such as `/runs`, `/answer` and
 * `/cancel`, so a count of these requests is a count of turns.
 */
const TURNS = /\/api\/chat\/harness$/;
const SETTINGS = /\/settings$/;
/**
 * A message that begins with `Repeat:` is answered with the words behind the colon, so this prompt
 * brings the reply "tide". Many expectations below rest on that. Other words, such as `approval`,
 * `questions` or `document`, bring set turns of their own.
 */
const recipe = {
  metadata: { id: 'r1', name: 'Echo', icon: '', color: '', variables: [] },
  prompt: 'Repeat: tide',
};
/**
 * The records go through the app's own reader, so the constants have the shape that stored chats
 * are compared with. `cove` is a community context and `reef` isn't, which is why a turn names
 * them apart: `selectedProjectIds: ['reef']` and `communityContextIds: ['cove']`.
 */
const [reef, cove] = readSelectedProjects([
  { id: 'reef', name: 'Reef' },
  { id: 'cove', name: 'Cove', isCommunity: true },
]);
// Narrows both constants for the tests below, and ends the run at once if the reader drops a
// record, instead of letting tests compare with undefined contexts.
if (!reef || !cove) throw new Error('The contexts are not valid.');

/**
 * Each call makes a new blob and address under the same id, so a test that needs several files in
 * one composer has to set other ids. `size` agrees with the text: 9 characters, a line break and
 * 10 more make 20 bytes.
 */
const pickFile = () => ({
  id: 'f1',
  type: 'document' as const,
  uri: URL.createObjectURL(new Blob(['boat,time\nTern,07:20'], { type: 'text/csv' })),
  name: 'boats.csv',
  mimeType: 'text/csv',
  size: 20,
});

let session: Awaited<ReturnType<typeof startTestChat>>;
/**
 * Reads the call id of the first open approval at the moment of the call, so it has to be called
 * after the approval has come in. The promise is passed on, and a failed decision fails the test
 * that awaits it.
 */
const decide = (chat: ChatSession, decision: 'allow' | 'deny') =>
  decideApproval(chat, firstApproval(chat.interaction.snapshot())?.callId ?? '', decision);

/**
 * Stores the session besides returning it, so `afterEach` can stop it even if the test fails
 * halfway, and helpers such as `writeDuringRun` can reach it.
 */
const start = async (options?: object) => {
  session = await startTestChat(options);
  return session;
};
afterEach(() => session.stop());

describe('a send', () => {
  test('takes all that the composer holds, once, and its new chat gets the selection', async () => {
    const { chat, sentTo } = await start();
    patch(chat.next, { recipe, attachments: [pickFile()] });
    setScope(chat, { contexts: [reef, cove] });
    chat.draft.type('see @meetings');
    handleSend(chat);
    // The second call follows without a pause, before the first has had time to reach the service.
    // The exact list of one turn below shows that it adds none.
    handleSend(chat);
    await until(() => detailOf(chat)?.selected_projects);
    await untilSettled(chat);

    expect(sentTo(TURNS)).toEqual([
      expect.objectContaining({
        message: 'Repeat: tide\n\n---\nAdditional context:\nsee @meetings',
        chatId: chatIdOf(chat),
        chatMinted: true,
        attachments: [expect.objectContaining({ name: 'boats.csv' })],
        recipeMetadata: recipe.metadata,
        selectedProjectIds: ['reef'],
        communityContextIds: ['cove'],
      }),
    ]);
    // The chat's id is minted on the device and goes along with the turn, as `chatMinted: true`
    // says, so no request of its own may go out to make the chat.
    expect(sentTo(/\/api\/chats$/)).toEqual([]);
    expect(detailOf(chat)).toMatchObject({
      selected_projects: [reef, cove],
      selected_meetings: [ALL_MEETINGS_SENTINEL],
    });
    expect(chat.next.snapshot()).toMatchObject({ recipe: null, attachments: [] });
    expect(textsOf(chat)).toHaveLength(2);
  });

  test('what was entered for a recipe is forgotten once its message has left, and not when it is dismissed', async () => {
    const { chat } = await start();
    const forget = jest.fn();
    forgetOnceSent(recipe.metadata.id, forget);
    // The first round dismisses the recipe and the second leaves it applied. The one registration
    // of `forget` has to outlive the dismissal and be called by the later send.
    for (const isDismissed of [true, false]) {
      pendingRecipe.set({ ...recipe, settings: {} });
      applyPendingRecipe(chat);
      if (isDismissed) dismissRecipe(chat);
    }
    expect(forget).not.toHaveBeenCalled();
    handleSend(chat);
    await until(() => textsOf(chat).includes(recipe.prompt));
    expect(forget).toHaveBeenCalledTimes(1);
  });

  test('what the device has kept of a recipe’s fields goes with its message after a restart, too', async () => {
    const { chat } = await start();
    const inputs = recipeInputs(recipe.metadata.id);
    inputs.change({ values: { what: 'tide' } }, { values: {} });
    patch(chat.next, { recipe: { ...recipe, values: { what: 'tide' } } });
    handleSend(chat);
    await until(() => textsOf(chat).includes(recipe.prompt));
    // The test registers no callback of its own here, so the recipe's id alone has to lead to the
    // kept inputs. They are cleared some time after the message shows, so the test ends in a wait
    // for `changes.values` to go.
    await until(() => !inputs.store.snapshot().changes.values);
  });

  test('a chosen suggestion goes alone: the recipe waits on, and so does what is being written, with its file', async () => {
    const { chat, sentTo } = await start();
    const attachments = [pickFile()];
    patch(chat.next, { recipe, attachments });
    chat.draft.type('and the moon');
    // A suggestion brings its own text, so it passes the composer by. Had the recipe joined in,
    // the message would begin with "Repeat: tide", as in the first test; recipe, file and draft
    // are compared afterwards with what was set here.
    chooseSuggestion(chat, { id: 's1', type: 'send', label: 'Ebb', text: 'When is the ebb?' });
    await until(() => sentTo(TURNS).length > 0);
    await untilSettled(chat);

    expect(sentTo(TURNS)).toEqual([expect.objectContaining({ message: 'When is the ebb?' })]);
    expect(chat.next.snapshot()).toMatchObject({ recipe, attachments });
    expect(chat.draft.text()).toBe('and the moon');
  });

  test('a video that couldn’t be made is no longer being made', async () => {
    const { chat } = await start({ pace: 0.05 });
    // The marker stands in the reply only for a while, so each look of `until` notes the last
    // text. A single look at the end would find the final words alone and couldn't tell whether
    // the marker had ever been there.
    const seen: string[] = [];
    void say(chat, 'foggy');
    await until(() => {
      seen.push(textsOf(chat).at(-1) ?? '');
      return seen.at(-1)?.includes('fog');
    });
    expect(seen).toContainEqual(expect.stringContaining('[MEDIA_GENERATING:video'));
    expect(seen.at(-1)).not.toContain('MEDIA_GENERATING');
    await untilSettled(chat);
  });

  // Both turns run in the same chat, and the first settles before the second is said, so each
  // `plans` belongs to its own turn. The plain echo has to say `false`: for `toEqual`, a missing
  // value isn't the same inside an array.
  test('only the reply of a turn that plans may bring a plan', async () => {
    const { chat } = await start();
    for (const text of ['Repeat: one', 'shaky']) {
      await say(chat, text);
      await untilSettled(chat);
    }
    const replies = chat.messages.getMessages().filter(({ role }) => role === 'assistant');
    expect(replies.map(({ plans }) => plans)).toEqual([false, true]);
  });

  // The last column is the number of alerts. A stop is the user's own doing and brings none; a
  // failed upload or a chat that can't be made brings one.
  test.each([
    ['stopped during the upload', { path: '/api/attachments', delay: 300 }, 0],
    ['stopped while its chat is made', { path: '/api/chats', delay: 300 }, 0],
    ['whose upload fails', { path: '/api/attachments', status: 400 }, 1],
    ['whose chat can’t be made', { path: '/api/chats', status: 500 }, 1],
  ])('%s gives text, files and recipe back', async (_, fault, alertCount) => {
    const { chat, alerts, sentTo } = await start();
    await session.fault(fault);
    const attachments = [pickFile()];
    // A plain first turn makes no request to `/api/chats`, as the first test shows. Agent mode is
    // set so that there is one to delay or to refuse.
    setAgentMode(chat, true);
    patch(chat.next, { recipe, attachments });
    chat.draft.type('and the moon ');

    const sending = say(chat);
    if ('delay' in fault) {
      // For the upload the condition holds at the first look, so the stop comes at once. For the
      // delayed chat it waits until question and reply both stand in the conversation, so the stop
      // meets a message that shows already and has to take it back.
      await until(() => fault.path !== '/api/chats' || textsOf(chat).length === 2);
      stopTurn(chat);
    }
    expect(await sending).toBe(false);
    // This is longer than the delay of 300 ms, so whatever the held request might still set off
    // after the stop has had its time before the state is compared.
    await wait(400);
    // The space at the end belongs to the check: the words come back as they were typed, and not
    // trimmed.
    expect(chat.draft.text()).toBe('and the moon ');
    expect(chat.next.snapshot()).toMatchObject({ recipe, attachments });
    expect([textsOf(chat), sentTo(/\/api\/agent|cancel/), isBusy(chat), chatIdOf(chat)]).toEqual([
      [],
      [],
      false,
      null,
    ]);
    expect(alerts).toHaveLength(alertCount);
  });

  test('leaves behind what is taken out while it uploads, and what comes meanwhile waits', async () => {
    const { chat, sentTo, fault } = await start();
    // The delay is longer than a test may last here, 30 seconds against 60. The send can therefore
    // finish only if it no longer waits for the large file once that is taken out.
    await fault({ path: '/api/attachments/signed-url', delay: 60_000 });
    const [kept, wrong, late] = ['kept', 'wrong', 'late'].map((id) => ({ ...pickFile(), id, name: id }));
    if (!kept || !wrong || !late) throw new Error('There are no files.');
    // A large one has the line to itself, and asks for its place first.
    patch(chat.next, { recipe, attachments: [{ ...wrong, size: 5_000_000 }, kept] });
    // Going by the expectations below, entry 0 is the preset `image` and entry 4 is `research`.
    // The one armed before the send goes with it; the one armed during the upload stays behind.
    armPreset(chat.next, HARNESS_PRESETS[0] ?? null);
    armSkill(chat.next, { id: 's1', name: 'Sums' });
    setScope(chat, { contexts: [reef, cove] });
    chat.draft.type('Repeat: only this');
    const sending = say(chat);
    // Nobody waits for its upload either.
    await until(() => jest.mocked(fetch).mock.calls.some(([url]) => /attachments/.test(String(url))));
    // What changes from here on falls into two groups. Things taken out (the file `wrong`, the
    // recipe, the skill `s1`, the context `cove`) must also leave the message that is on its way.
    // Things added (`late`, the other preset, `s2`, the recipe `r2`) must wait in the composer for
    // the next one.
    removeAttachments(chat.next, [wrong]);
    dismissRecipe(chat);
    disarmSkill(chat.next, 's1');
    removeFromScope(chat, 'contexts', 'cove');
    addAttachments(chat.next, [late]);
    armPreset(chat.next, HARNESS_PRESETS[4] ?? null);
    armSkill(chat.next, { id: 's2', name: 'Maps' });
    pendingRecipe.set({ ...recipe, metadata: { ...recipe.metadata, id: 'r2' }, settings: {} });
    applyPendingRecipe(chat);
    await sending;
    await untilSettled(chat);

    expect(sentTo(TURNS)).toEqual([
      expect.objectContaining({
        message: 'Repeat: only this',
        attachments: [expect.objectContaining({ name: 'kept' })],
        selectedProjectIds: ['reef'],
        presetId: 'image',
      }),
    ]);
    // The field may be missing or be an empty list; both pass. Any id in it fails, be it the
    // disarmed `s1` or the later `s2`.
    expect(sentTo(TURNS)[0]).not.toMatchObject({ skillIds: expect.arrayContaining([expect.any(String)]) });
    expect(chat.next.snapshot()).toMatchObject({
      attachments: [{ id: 'late' }],
      recipe: { metadata: { id: 'r2' } },
      preset: { id: 'research' },
      skills: [{ id: 's2' }],
    });
  });

  test('keeps its files while an earlier message is edited', async () => {
    const { chat, sentTo, fault } = await start();
    await say(chat, 'Repeat: one');
    await untilSettled(chat);
    await fault({ path: '/api/attachments', delay: 300 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: with a file');
    const sending = say(chat);
    const [asked] = chat.messages.getMessages();
    // The edit puts the first message into the composer while the second is still uploading. That
    // one holds its own text and file by now, so it leaves with `boats.csv`, and the composer ends
    // with "Repeat: one" and no file.
    if (asked) editAndResend(chat, asked);
    await sending;
    await untilSettled(chat);
    expect(sentTo(TURNS)[1]).toMatchObject({
      message: 'Repeat: with a file',
      attachments: [{ name: 'boats.csv' }],
    });
    expect([chat.draft.text(), chat.next.snapshot().attachments]).toEqual(['Repeat: one', []]);
  });

  test('of which everything is taken out meanwhile doesn’t begin', async () => {
    const { chat, sentTo, fault } = await start();
    await fault({ path: '/api/attachments', delay: 200 });
    patch(chat.next, { attachments: [pickFile()] });
    const sending = say(chat);
    // Nothing was typed, so the file is the whole message. With the file gone there is nothing to
    // send: `say` resolves to false, and neither a turn nor a text nor an entry in the outbox may
    // remain.
    setAttachments(chat.next, []);
    expect([await sending, sentTo(TURNS), textsOf(chat), isBusy(chat)]).toEqual([false, [], [], false]);
    expect([outbox.snapshot(), chat.next.snapshot().attachments]).toEqual([[], []]);
  });

  test('another answer takes along what the first one had, and nothing that waits in the composer', async () => {
    const { chat, sentTo } = await start();
    armPreset(chat.next, HARNESS_PRESETS[0] ?? null);
    armSkill(chat.next, { id: 's0', name: 'Kites' });
    await say(chat, 'A red kite');
    await untilSettled(chat);
    const attachments = [pickFile()];
    patch(chat.next, { attachments });
    armSkill(chat.next, { id: 's1', name: 'Sums' });
    // The preset `image` and the skill `s0` left with the first message; the file and `s1` came
    // afterwards. Another answer repeats the first set, so the new request has no `attachments` at
    // all, and the later things are still in the composer.
    regenerateLastReply(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS)[1]).toMatchObject({ presetId: 'image', skillIds: ['s0'] });
    expect(sentTo(TURNS)[1]).not.toHaveProperty('attachments');
    expect(chat.next.snapshot()).toMatchObject({ attachments, preset: null, skills: [{ id: 's1' }] });
    // Editing brings the message's own choices back into a composer that holds no words: its
    // preset fills the empty place, and its skill is added behind the one that waits, which gives
    // `s1`, then `s0`.
    const asked = chat.messages.getMessages().findLast(({ role }) => role === 'user');
    if (asked) editAndResend(chat, asked);
    expect(chat.next.snapshot()).toMatchObject({
      preset: { id: 'image' },
      skills: [{ id: 's1' }, { id: 's0' }],
    });
  });

  test('an edited message keeps its kind of work, beside another one of words that wait', async () => {
    const { chat, sentTo } = await start();
    const arm = (preset: number, ...skillIds: string[]) => {
      armPreset(chat.next, HARNESS_PRESETS[preset] ?? null);
      for (const id of skillIds) armSkill(chat.next, { id, name: id });
    };
    arm(0, 's1', 's2');
    await say(chat, 'A red kite');
    await untilSettled(chat);
    // Here words are waiting when the edit begins, other than in the test before. They step aside
    // as a set with preset 4, `s3` and `s4`, so the edited message goes out with `image`, `s1` and
    // `s2` alone, and the set is back once it has gone.
    chat.draft.type('and the moon');
    arm(4, 's3', 's4');
    const [asked] = chat.messages.getMessages();
    if (asked) editAndResend(chat, asked);
    handleSend(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS)[1]).toMatchObject({
      message: 'A red kite',
      presetId: 'image',
      skillIds: ['s1', 's2'],
    });
    expect(chat.next.snapshot()).toMatchObject({
      preset: { id: 'research' },
      skills: [{ id: 's3' }, { id: 's4' }],
    });
  });

  test('into a chat that is there already shows its message once, and not before it has left', async () => {
    const { chat, fault } = await start();
    await say(chat, 'Repeat: one');
    await untilSettled(chat);
    await fault({ path: '/api/attachments', delay: 200 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('approval');
    const sending = say(chat);
    // 50 ms fall within the 200 ms that the upload is held, so this looks at the chat while the
    // file is on its way: nothing but the first exchange may show.
    await wait(50);
    expect(textsOf(chat)).toEqual(['Repeat: one', 'one']);
    await sending;
    await until(() => firstApproval(chat.interaction.snapshot()));
    // The first two entries are the earlier exchange and the third is the new question. Just one
    // message, its reply, may follow; a second copy of the question would make `others` longer.
    const [, , asked, ...others] = chat.messages.getMessages();
    expect(asked).toMatchObject({ content: 'approval' });
    expect([asked?.harnessSteer, others.length]).toEqual([undefined, 1]);
  });

  test('of a stored message leaves out the document that went with it, and gives back what was being typed, with its file', async () => {
    const { chat, sentTo } = await start();
    // Rows are written straight into the database and their ids come back in order. The session
    // knows nothing of them until it opens the chat, so what it shows afterwards has really been
    // loaded.
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    const content = 'Repeat: shorter\n\n[CANVAS_CONTEXT type="code"]\nold document\n[/CANVAS_CONTEXT]';
    await storeRows('messages', [
      { chat_id: chatId, role: 'user', content },
      { chat_id: chatId, role: 'assistant', content: 'shorter' },
    ]);
    openConversation(chat, chatId);
    await until(() => textsOf(chat).length === 2);
    chat.draft.type('half a thought');
    setAttachments(chat.next, [pickFile()]);
    // Text and number of files are read together, so each step is checked as a pair: "Repeat:
    // shorter" with 0 files while the old message is edited, then "half a thought" with 1 file
    // after it has gone. The waiting file must not slip into the edited message.
    const shown = () => [chat.draft.text(), chat.next.snapshot().attachments.length];
    regenerateLastReply(chat);
    await untilSettled(chat);
    const [asked] = chat.messages.getMessages();
    if (asked) editAndResend(chat, asked);
    expect(shown()).toEqual(['Repeat: shorter', 0]);
    handleSend(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS).map(({ message }) => message)).toEqual(['Repeat: shorter', 'Repeat: shorter']);
    expect(shown()).toEqual(['half a thought', 1]);
  });

  // A message that had a file and no words is stored with the sentence "Please review the attached
  // files." In the first case an edit has to show an empty draft instead, while both turns still
  // go out with the sentence. Words of the user's own are the same in both places.
  test.each([
    ['', 'Please review the attached files.'],
    ['Repeat: two boats', 'Repeat: two boats'],
  ])('of a stored message with a file and the words "%s" takes the file along', async (words, content) => {
    const { chat, sentTo } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    const boats = {
      type: 'file',
      url: 'https://files.test/boats.csv',
      name: 'boats.csv',
      mimeType: 'text/csv',
    };
    await storeRows('messages', [
      { chat_id: chatId, role: 'user', content, attachments: [boats] },
      { chat_id: chatId, role: 'assistant', content: 'Two' },
    ]);
    openConversation(chat, chatId);
    await until(() => textsOf(chat).length === 2);
    regenerateLastReply(chat);
    await until(() => sentTo(TURNS).length === 1);
    await untilSettled(chat);
    const [asked] = chat.messages.getMessages();
    if (asked) editAndResend(chat, asked);
    expect([chat.draft.text(), chat.next.snapshot().attachments]).toMatchObject([
      words,
      [{ name: boats.name }],
    ]);
    handleSend(chat);
    await untilSettled(chat);
    // The list must have just these two entries, one for the repeated and one for the edited
    // message. Both name the file with its stored address, so the old file goes along rather than
    // a new upload.
    expect(sentTo(TURNS)).toMatchObject(Array(2).fill({ message: content, attachments: [boats] }));
  });

  test.each(['/api/attachments', '/api/chat/harness'])(
    'whose token is refused at %s renews it and goes out once',
    async (path) => {
      const { chat, fault, alerts } = await start();
      // The first path meets the upload and the second the turn itself, where a careless repeat
      // would show the question twice. The empty list of alerts says that the renewal stays out of
      // the user's sight.
      await fault({ method: 'POST', path, expireToken: true });
      patch(chat.next, { attachments: [pickFile()] });
      chat.draft.type('Repeat: late clock');
      await say(chat);
      await untilSettled(chat);
      expect([textsOf(chat), alerts]).toEqual([['Repeat: late clock', 'late clock'], []]);
    },
  );

  test('before its chat has loaded stands behind the past, however late the device’s clock is', async () => {
    const { chat } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    await storeRows('messages', [{ chat_id: chatId, role: 'user', content: 'Before' }]);
    const now = Date.now;
    // The real function was set aside one line earlier, since the mock has to call it. The device
    // then reads one day less, 86 400 000 ms, so by its own time the new message would be older
    // than the stored one.
    const lateClock = jest.spyOn(Date, 'now').mockImplementation(() => now() - 86_400_000);
    openConversation(chat, chatId);
    // `finally` gives the real clock back even if the send fails, so later tests aren't a day
    // behind.
    await say(chat, 'questions').finally(() => lateClock.mockRestore());
    await until(() => textsOf(chat).includes('Before'));

    const [first, second] = chat.messages.getMessages();
    expect([first?.content, second?.content]).toEqual(['Before', 'questions']);
    // The times have to agree with the order in the list, or any later sort by time would move the
    // new message in front of the past.
    expect(first?.createdAt).toBeLessThanOrEqual(second?.createdAt ?? 0);
  });

  // The columns are what is typed, the turns that go out, the words left in the composer and the
  // preset left armed. Each case begins with a bare "/image", which arms `image` and sends
  // nothing. "/nothing here" is no known command and stays as it is, unsent; "/research Repeat:
  // this" sends the rest under `research` and leaves nothing armed.
  test.each([
    ['/image', [], '', 'image'],
    ['/nothing here', [], '/nothing here', 'image'],
    ['/research Repeat: this', [['Repeat: this', 'research']], '', undefined],
  ])('of "%s"', async (typed, sent, left, armed) => {
    const { chat, sentTo } = await start();
    chat.draft.type('/image');
    handleSend(chat);
    chat.draft.type(typed);
    handleSend(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS).map(({ message, presetId }) => [message, presetId])).toEqual(sent);
    expect([chat.draft.text(), chat.next.snapshot().preset?.id]).toEqual([left, armed]);
  });
});

describe('until the service has a message', () => {
  // Asks the database itself, past the app's caches, so a text that merely shows on the screen
  // doesn't count. It gives undefined if the query brings no data.
  const contentsOf = async (chatId: string | null) =>
    (await supabase.from('messages').select('content').eq('chat_id', chatId)).data?.map(
      ({ content }) => content,
    );

  test.each([
    ['while its file goes up', { path: '/api/attachments', delay: 200 }],
    ['while its turn is on the line', { path: '/api/chat/harness', method: 'POST', delay: 200 }],
  ])('leaving its chat %s lets it go on, and leaves the next chat alone', async (_, fault) => {
    const { chat, sentTo } = await start();
    const [other = ''] = await storeRows('chats', [{ title: 'Other' }]);
    await session.fault(fault);
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: on my way');
    void say(chat);
    // Only the second case has to wait for the turn to be on the line. In the first, the chat must
    // be left right away, while the file is still going up.
    if ('method' in fault) await until(() => runningOf(chat)?.status === 'streaming');
    openConversation(chat, other);
    expect([textsOf(chat), chat.draft.text(), chat.next.snapshot().attachments]).toEqual([[], '', []]);
    expect(await say(chat, 'Repeat: here')).toBe(true);
    await untilSettled(chat);
    await until(() => outbox.snapshot().length === 0);

    // The turn of the other chat is in the same record, so this one is found by its words. It also
    // tells the id of the chat that was minted for it, by which the database can be asked.
    const sent = sentTo(TURNS).find(({ message }) => message === 'Repeat: on my way');
    await until(() => sentTo(/title$/).length > 0);
    expect([textsOf(chat), await contentsOf(sent.chatId)]).toEqual([
      ['Repeat: here', 'here'],
      expect.arrayContaining(['Repeat: on my way']),
    ]);
  });

  test('a failure leaves it in its chat, also after a restart, and it goes out again as the same one', async () => {
    const { chat, fault, sentTo, restart } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => detailOf(chat));
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: ahoy');
    await say(chat);
    await until(() => !isBusy(chat));
    chat.draft.type('half a thought');
    openConversation(chat, null);

    const next = await restart();
    openConversation(next, chatId);
    await until(() => textsOf(next).length === 2);
    // The service refused the message, so both entries come from what the device has kept. The
    // reply carries the mark `unsent`, and it's the reply's id that `retryReply` takes.
    const [asked, failed] = next.messages.getMessages();
    expect([asked, failed]).toMatchObject([
      { content: 'Repeat: ahoy', attachments: [{ name: 'boats.csv' }] },
      { outgoing: 'unsent' },
    ]);
    retryReply(next, failed?.id ?? '');
    await untilSettled(next);

    const [first, again] = sentTo(TURNS);
    // The whole requests are compared, with ids, words and file. Going out as the same message is
    // what lets the service store it once, as the contents below show.
    expect(again).toEqual(first);
    expect([textsOf(next), await contentsOf(chatId)]).toEqual([
      ['Repeat: ahoy', 'ahoy'],
      ['Repeat: ahoy', 'ahoy'],
    ]);
  });

  test.each([
    ['waited for a connection when the app ended goes out', false, 'at sea'],
    ['was stopped before the app ended doesn’t go out', true, 'Not sent.'],
  ])('one that %s at the next start', async (_, isStopped, reply) => {
    const { chat, fault, restart, sentTo } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip', selected_projects: [reef] }]);
    openConversation(chat, chatId);
    await until(() => detailOf(chat));
    await fault({ path: '/api/chat/harness/runs', status: 503 });
    // Two faults together keep the message waiting: the turn is cut before it arrives, and the
    // list of runs can't be read, so the app can't learn whether it came through. That leaves the
    // turn `interrupted` instead of unsent.
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => runningOf(chat)?.status === 'interrupted');
    if (isStopped) stopTurn(chat);
    const next = await restart();
    // The message has to go out before its chat is opened, so the start itself must see to the
    // outbox. A stopped one is given no such wait, and the comparison at the end finds no second
    // turn for it.
    if (!isStopped) await until(() => sentTo(TURNS).length === 2 && outbox.snapshot().length === 0);
    openConversation(next, chatId);
    await until(() => textsOf(next)[1] === reply);
    const [first, ...others] = sentTo(TURNS);
    expect([textsOf(next), others]).toEqual([['Repeat: at sea', reply], isStopped ? [] : [first]]);
  });

  test.each([
    ['that is refused once its chat was left', false],
    ['whose file was still going up when the app ended', true],
  ])('one %s is told of where its user is', async (_, isRestart) => {
    const { chat, fault, restart, alerts } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => detailOf(chat));
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 200, status: 503 });
    void say(chat, 'Repeat: at sea');
    await until(() => runningOf(chat)?.status === 'streaming');
    // The entry is taken while the turn is on the line, because the case with a restart needs a
    // full record to put back after the refusal.
    const [message] = outbox.snapshot() as [OutgoingMessage];
    openConversation(chat, null);
    if (isRestart) {
      await until(() => alerts.length > 0);
      // Puts the message back with a file, so the outbox looks as if the app had ended during the
      // upload. The restart then meets a message on its way, not one that was refused before.
      noteOutgoing({ ...message, attachments: [pickFile()], copies: [''] });
    }
    const now = isRestart ? await restart() : chat;
    // With a restart, the refusal has already brought one alert, so a second one is awaited:
    // `Number(isRestart)` is 1 there and 0 in the other case.
    await until(() => alerts.length > Number(isRestart));
    const alert = alerts.at(-1);
    expect(alert).toMatchObject({ title: 'A message wasn’t sent', message: '“Repeat: at sea”' });
    openConversation(now, chatId);
    // Opening the chat shows the message in its place, so the alert's signal is aborted at once
    // and the alert has nothing left to tell.
    expect(alert?.options?.until?.aborted).toBe(true);
    await until(() => textsOf(now)[1] === 'Not sent.');
  });

  test('one that never had a chat returns to the composer of a new one', async () => {
    const { chat, fault, restart } = await start();
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: first words');
    await say(chat);
    await until(() => !isBusy(chat));
    expect(chat.messages.getMessages()[1]).toMatchObject({ outgoing: 'unsent' });

    // The chat was minted along with the message and was never stored, so the next start has no
    // chat to show it in. Words and file go back to the composer, and the outbox lets go of them;
    // otherwise the message would exist twice.
    const next = await restart();
    await until(() => next.draft.text());
    expect([next.draft.text(), next.next.snapshot().attachments]).toEqual([
      'Repeat: first words',
      [expect.objectContaining({ name: 'boats.csv' })],
    ]);
    expect(outbox.snapshot()).toEqual([]);
  });

  test('one that returns goes before what was being written, whose file waits with its words', async () => {
    const { chat, fault, restart } = await start();
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    await say(chat, 'Repeat: first words');
    await until(() => !isBusy(chat));
    chat.draft.type('What is in it?');
    setAttachments(chat.next, [pickFile()]);
    // The pause gives what has just been written time to be kept, since the restart has to bring
    // it back behind the message that returns.
    await wait(1100);

    const next = await restart();
    const shown = () => [next.draft.text(), next.next.snapshot().attachments.length];
    // The second condition waits until the later words are set aside too. They have their file
    // with them, so the composer shows the returned message with no file, and "What is in it?"
    // with one after the send.
    await until(() => next.draft.text() === 'Repeat: first words' && next.next.snapshot().words.waiting);
    expect(shown()).toEqual(['Repeat: first words', 0]);
    handleSend(next);
    await untilSettled(next);
    expect(shown()).toEqual(['What is in it?', 1]);
  });

  test('a first message that is sent again after a restart makes one chat, however late the first try arrives', async () => {
    const { chat, fault, restart, sentTo } = await start();
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 2500 });
    armPreset(chat.next, HARNESS_PRESETS[4] ?? null);
    chat.draft.type('Repeat: once');
    void say(chat);
    await until(() => sentTo(TURNS).length === 1);

    const next = await restart();
    await until(() => next.draft.text());
    handleSend(next);
    await untilSettled(next);
    // The first try is held for 2.5 seconds, so it comes in after the second has been answered.
    // This wait lets it arrive; the query of all chats then has to find just one.
    await wait(2500);
    const [first, second] = sentTo(TURNS);
    expect(second).toEqual(first);
    expect((await supabase.from('chats').select('id')).data).toEqual([{ id: chatIdOf(next) }]);
    expect(first.presetId).toBe('research');
  });

  // The columns are the number of cuts, the texts shown at the end and the number of sends. One
  // cut is followed by a silent second try. With 20 cuts the app gives up after the third send,
  // long before the fault is used up.
  test.each([
    ['once goes out again by itself, as the same one', 1, ['Repeat: at sea', 'at sea'], 2],
    ['each time is unsent after the third', 20, ['Repeat: at sea', 'Not sent.'], 3],
  ])('one that is lost on its way %s', async (_, times, shown, sends) => {
    const { chat, fault, sentTo } = await start();
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0, times });
    await say(chat, 'Repeat: at sea');
    await until(() => !isBusy(chat));
    const sent = sentTo(TURNS);
    // Filling a list with the first request demands that each further try is equal to it. The
    // database then has two rows, question and reply, if the second try came through, and none if
    // all were lost.
    expect([sent, textsOf(chat)]).toEqual([Array(sends).fill(sent[0]), shown]);
    expect(await contentsOf(chatIdOf(chat))).toHaveLength(times === 1 ? 2 : 0);
  });

  test('one that waits for a connection goes out although its chat is left', async () => {
    const { chat, fault } = await start();
    await fault({ path: '/api/chat/harness/runs', status: 503, times: 20 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => runningOf(chat)?.status === 'interrupted');
    // The id is read before the chat is left, because `chatIdOf` speaks of the open conversation,
    // and that is a new one afterwards.
    const chatId = chatIdOf(chat);
    openConversation(chat, null);
    await until(() => outbox.snapshot().length === 0);
    expect(await contentsOf(chatId)).toContain('Repeat: at sea');
  });

  test.each([
    ['whose chat stays open, is there', () => {}, ['Repeat: at sea'], ''],
    // Its chat was to be made with it.
    [
      'whose chat is left, is in the new one’s composer',
      (chat: ChatSession) => openConversation(chat, null),
      [],
      'Repeat: at sea',
    ],
  ])('one that has waited for hours, and %s for its user to send', async (_, goOn, unsent, written) => {
    const { chat, fault } = await start();
    await fault({ path: '/api/chat/harness/runs', status: 503 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => runningOf(chat)?.status === 'interrupted');
    const { now } = Date;
    // Moves the clock four hours on, 4 × 3 600 000 ms, without waiting. `now` was taken out of
    // `Date` before the spy was set, so the mock calls the real function and not itself.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 4 * 3_600_000);
    const chatId = chatIdOf(chat);
    goOn(chat);
    void recoverInterruptedTurn(chat);
    // In the first case one entry has to remain and be no longer `sending`; in the second the
    // outbox has to be empty, and then the missing entry passes the second condition as well.
    await until(
      () => outbox.snapshot().length === unsent.length && outbox.snapshot()[0]?.status !== 'sending',
    );
    clock.mockRestore();
    expect(outbox.snapshot().map(({ text }) => text)).toEqual(unsent);
    // The database has nothing of the message in either case: after hours it's up to the user, who
    // finds it in the chat or in the composer.
    expect([chat.draft.text(), await contentsOf(chatId)]).toEqual([written, []]);
  });

  /** The service acts, and the answer gets lost; until `returns`, the line with it. Runs that end are forgotten. */
  function loseLineAfterSend() {
    // Keeps the session's own mock, so every call that isn't faked below still reaches the test
    // service.
    const realFetch = jest.mocked(fetch).getMockImplementation();
    let sends = 0;
    let isOffline = false;
    const isTurn = (url: unknown) => TURNS.test(String(url));
    jest.mocked(fetch).mockImplementation(async (...call) => {
      if (isOffline) throw new TypeError('Failed to fetch');
      // This comes behind the check for the lost line, so the list fails too while that is gone.
      // An empty list afterwards gives the app no run to join, and it has to find out by the
      // stored messages that its own has arrived.
      if (/harness\/runs/.test(String(call[0]))) return Response.json({ runs: [] });
      const answer = await realFetch?.(...call);
      if (!answer || !isTurn(call[0])) return answer as Response;
      sends += 1;
      if (sends > 1) return answer;
      // The answer is read to its end before the line goes, so the service has finished the reply
      // and has it ready when the app asks again.
      await answer.text();
      isOffline = true;
      throw new TypeError('Failed to fetch');
    });
    // The count is given out as a function because it goes on changing; a plain number would stay
    // at 0.
    return {
      sends: () => sends,
      returns() {
        isOffline = false;
      },
    };
  }

  test.each([
    ['goes on in its chat', (chat: ChatSession) => void recoverInterruptedTurn(chat)],
    ['was left with its chat', (chat: ChatSession) => openConversation(chat, null)],
  ])('one that had arrived isn’t sent again once it %s', async (_, goOn) => {
    const { chat } = await start();
    const line = loseLineAfterSend();
    await say(chat, 'Repeat: once');
    await until(() => runningOf(chat)?.status === 'interrupted');
    const chatId = chatIdOf(chat);
    line.returns();
    goOn(chat);
    // The outbox has to empty without another send. The chat is then opened by its id, since in
    // the second case it was left, and both texts have to come from the service.
    await until(() => outbox.snapshot().length === 0 && !isBusy(chat));
    openConversation(chat, chatId);
    await until(() => textsOf(chat).length === 2);
    expect([line.sends(), textsOf(chat)]).toEqual([1, ['Repeat: once', 'once']]);
  });

  test('one that had arrived, and was stopped without a connection, isn’t sent as another one', async () => {
    const { chat, alerts } = await start();
    const line = loseLineAfterSend();
    await say(chat, 'Repeat: once');
    await until(() => runningOf(chat)?.status === 'interrupted');
    stopTurn(chat);
    // Without a line the stop can only say "Not sent.", although message and reply are both
    // stored. The short wait makes sure that this stays so without an alert. Once the line is
    // back, asking for another answer brings the stored one, and the count of turns stays at 1.
    expect(textsOf(chat)).toEqual(['Repeat: once', 'Not sent.']);
    await wait(100);
    expect([textsOf(chat), alerts]).toEqual([['Repeat: once', 'Not sent.'], []]);
    line.returns();
    regenerateLastReply(chat);
    await until(() => textsOf(chat)[1] === 'once');
    expect([line.sends(), textsOf(chat)]).toEqual([1, ['Repeat: once', 'once']]);
  });

  test('an agent’s that says the same as the one before isn’t taken for that', async () => {
    const { chat, fault } = await start();
    setAgentMode(chat, true);
    await say(chat, 'Repeat: go on');
    await untilSettled(chat);
    await fault({ path: '/api/agent', cut: 0 });
    // The same words as before are said on purpose of telling both apart: if the app looked for
    // its lost message by text alone, it would find the first one, count the second as arrived and
    // never say "Not sent."
    await say(chat, 'Repeat: go on');
    await until(() => !isBusy(chat));
    expect(textsOf(chat)).toEqual(['Repeat: go on', 'go on', 'Repeat: go on', 'Not sent.']);
  });

  test('an agent’s that is lost on the way can be sent again', async () => {
    const { chat, fault, sentTo } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    setAgentMode(chat, true);
    await fault({ path: '/api/agent', cut: 0 });
    await say(chat, 'Repeat: to the apps');
    await until(() => chat.messages.getMessages()[1]?.outgoing === 'unsent');
    retryReply(chat, chat.messages.getMessages()[1]?.id ?? '');
    await untilSettled(chat);
    // The two requests are the lost one and the user's retry. A plain turn would have gone out
    // again by itself after one cut; an agent's becomes unsent at once.
    expect([sentTo(/agent$/).length, textsOf(chat)]).toEqual([2, ['Repeat: to the apps', 'to the apps']]);
  });

  test('a stop before it has arrived leaves it with another try, which the service answers', async () => {
    // `mockClear` returns the mock and drops the announcements of earlier tests, so the last call
    // read below comes from this one.
    const said = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear();
    const { chat, fault } = await start();
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: once more');
    stopTurn(chat);
    await until(() => chat.messages.getMessages()[1]?.outgoing === 'unsent');
    expect(said.mock.lastCall?.[0]).toBe('Not sent.');
    regenerateLastReply(chat);
    await until(() => textsOf(chat)[1] === 'once more');
    expect(textsOf(chat)).toEqual(['Repeat: once more', 'once more']);
  });

  test('a stop before it has arrived leaves it with another try, also if it arrives unanswered after that', async () => {
    const { chat } = await start();
    const realFetch = jest.mocked(fetch).getMockImplementation();
    // Holds the turn's request back until the stop has made the message unsent, and only then
    // sends it on. `signal: null` takes the place of the signal that the stop may have aborted by
    // then, or the late arrival would be cancelled as well.
    jest.mocked(fetch).mockImplementationOnce(async (url, request) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      await until(() => chat.messages.getMessages()[1]?.outgoing === 'unsent');
      return fetch(url, { ...request, signal: null });
    });
    await say(chat, 'Repeat: once more');
    stopTurn(chat);
    // The retry may come only when the service has the late message, since this is the case under
    // test: stored, but shown as unsent. The condition is a promise, so `until` has to wait for
    // its result.
    await until(async () => (await contentsOf(chatIdOf(chat)))?.length);
    retryReply(chat, chat.messages.getMessages()[1]?.id ?? '');
    await until(() => textsOf(chat)[1] === 'once more');
    await untilSettled(chat);
    expect([textsOf(chat), outbox.snapshot()]).toEqual([['Repeat: once more', 'once more'], []]);
  });
});

describe('a turn', () => {
  // A stream that breaks off leaves its text, with a `failure` beside it. One that ends in an
  // error has the error as its text, and the empty object asks for nothing further.
  test.each([
    ['break off', /^The island has three beaches/, { failure: expect.any(String) }],
    ['error', /^Error: The model is overloaded/, {}],
  ])('that fails ("%s") keeps what there is, and says so', async (word, text, failure) => {
    const { chat, alerts } = await start();
    await say(chat, word);
    await untilSettled(chat);
    expect(chat.messages.getMessages()[1]).toMatchObject({
      content: expect.stringMatching(text),
      isStreaming: false,
      ...failure,
    });
    expect(alerts).toHaveLength(1);

    // It may have to wait until nobody writes. By then they may be trying again.
    expect(alerts[0]?.options?.until?.aborted).toBe(false);
    // The retry aborts the alert's signal by itself, with nothing awaited in between, so an alert
    // that still waits can't appear over the new try.
    retryReply(chat, chat.messages.getMessages()[1]?.id ?? '');
    expect(alerts[0]?.options?.until?.aborted).toBe(true);
  });

  test('that runs out of time says so, and isn’t called complete', async () => {
    const said = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear();
    const { chat } = await start();
    await say(chat, 'timeout');
    await untilSettled(chat);
    const failure = 'Time ran out before the answer was complete.';
    expect(chat.messages.getMessages()[1]).toMatchObject({
      content: expect.stringMatching(/^I’m comparing/),
      failure,
    });
    // The whole list of announcements is compared, so a word about a finished answer before or
    // after the failure would break the test.
    expect(said.mock.calls.map(([text]) => text)).toEqual([failure]);
  });

  test('that another tab keeps waiting says why, and can be sent afterwards', async () => {
    const { chat, alerts } = await start();
    await say(chat, 'Repeat: first');
    await untilSettled(chat);
    const body = { chatId: chatIdOf(chat), message: 'approval' };
    // Starts a turn in the same chat with a bare request, past the session. Its run waits for an
    // approval that nobody gives, so the chat is taken at the service while this session knows
    // nothing of it.
    const elsewhere = await fetchAsUser(apiPath`chat/harness`, { body });
    await say(chat, 'Repeat: second');
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ message: expect.stringMatching(/^A reply is still being written/) }]);
    expect(outbox.snapshot()).toMatchObject([{ text: 'Repeat: second', status: 'unsent' }]);
    // The body was never read, so its stream is closed by hand and doesn't outlast the test.
    await elsewhere.body?.cancel();
  });

  test('whose stream has just broken twice is followed at once when its go-ahead is given', async () => {
    const { chat, fault } = await start();
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 500 });
    // The first fault breaks the turn's own stream, this one the stream by which it's joined
    // again, and that leaves the turn `interrupted`. The decision then has to bring a further
    // join, or the end of the reply wouldn't show.
    await fault({ path: '/api/chat/harness/stream', cut: 500 });
    await say(chat, 'approval');
    await until(() => runningOf(chat)?.status === 'interrupted');
    await decide(chat, 'deny');
    await untilSettled(chat);
    expect(textsOf(chat)[1]).toContain('There will be buns.');
  });

  test('that brings a document which was closed, as it was, opens it again', async () => {
    const { chat } = await start();
    const { chatCanvas } = canvasCode.store();
    await say(chat, 'Repeat: good morning');
    // The canvas needs the chat's id, which a new conversation gets with its first message. That's
    // why a plain message goes before the documents.
    chatCanvas.showChat(chatIdOf(chat));
    for (const order of ['document', 'document, once more']) {
      await untilSettled(chat);
      await say(chat, order);
      await until(() => chatCanvas.state.snapshot().workspace.isOpen);
      // Closing after each round means that the second has to open the workspace from closed. A
      // check for a change in the document alone would keep it shut.
      chatCanvas.close();
    }
    chatCanvas.showChat(null);
  });

  test('that is cut before its run is known is found by its reply, and its chat confirmed', async () => {
    const { chat, sentTo } = await start();
    const realFetch = jest.mocked(fetch).getMockImplementation();
    jest.mocked(fetch).mockImplementationOnce(async (...call) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      // The request goes through and its answer is read to the end, and then the call fails all
      // the same. The service has done the whole turn while the app hasn't received as much as a
      // run id, so it has to look for the reply.
      await (await fetch(...call)).text();
      throw new TypeError('Failed to fetch');
    });
    await say(chat, 'Repeat: still here');
    await untilSettled(chat);

    expect(textsOf(chat)).toEqual(['Repeat: still here', 'still here']);
    // The lost answer would have confirmed the minted chat. Finding the reply has to do the same,
    // and the request for a title, which goes to the chat's own address, has to follow once.
    expect(chat.conversation.snapshot().isMinted).toBe(false);
    await until(() => sentTo(new RegExp(`${chatIdOf(chat)}/title$`)).length === 1);
  });

  test('whose stream the service has forgotten by the time it is joined again has its stored reply', async () => {
    const { chat, fault, alerts } = await start({ pace: 0.5 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 100 });
    // The 404 is held back for a second, so the short reply has ended and been stored by the time
    // the app hears that there's no stream left. It has to take the stored reply without an alert.
    await fault({ path: '/api/chat/harness/stream', status: 404, delay: 1000 });
    await say(chat, 'Repeat: still here');
    await untilSettled(chat);
    expect([textsOf(chat), alerts]).toEqual([['Repeat: still here', 'still here'], []]);
  });

  test('that is stopped before its first word shows the reply that the service had finished by then', async () => {
    const { chat } = await start();
    const realFetch = jest.mocked(fetch).getMockImplementation();
    let isFinished = false;
    jest.mocked(fetch).mockImplementationOnce(async (...call) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      await (await fetch(...call)).text();
      isFinished = true;
      // This promise never settles: for the app the turn is still waiting for its first word,
      // though the service has finished. So it's the stop, and no late answer, that has to lead to
      // the stored reply.
      return new Promise(() => {});
    });
    void say(chat, 'Repeat: in time');
    await until(() => isFinished);
    stopTurn(chat);
    await until(() => textsOf(chat)[1] === 'in time');
    expect(textsOf(chat)).toEqual(['Repeat: in time', 'in time']);
  });

  test('that is stopped is cancelled, by its message while the run is unknown, and never joined again', async () => {
    const { chat, sentTo, fault } = await start();
    await say(chat, 'questions');
    await until(() => runningOf(chat)?.runId);
    const runId = runningOf(chat)?.runId ?? '';
    stopTurn(chat);
    // Tries to join the stopped run by its id. The chat must stay free, so the session has to
    // remember which run its user has stopped.
    attachHarnessRun(chat, runId);
    expect(isBusy(chat)).toBe(false);
    const runs = () => listHarnessRuns(chatIdOf(chat) ?? '');
    // `every` is true for an empty list as well, so a run that the service no longer names counts
    // as stopped too.
    await until(async () => (await runs()).every(({ status }) => status !== 'running'));

    await fault({ path: '/api/chat/harness/cancel', cut: 0 });
    // The turn is held for two seconds, so the stop comes before a run id is known, and the cancel
    // has to name the message instead. The first such cancel is lost on the line, which is why
    // it's sent twice: with the one by `runId` that makes three.
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 2000 });
    await say(chat, 'questions');
    await until(() => runningOf(chat)?.status === 'streaming');
    stopTurn(chat);
    await until(() => sentTo(/cancel$/).length === 3);
    // The first exchange has the places 0 and 1, so 2 is the second question.
    const again = { clientUserMessageId: chat.messages.getMessages()[2]?.id };
    expect(sentTo(/cancel$/)).toEqual([{ runId }, again, again]);
  });

  test('may follow the one that has just been stopped, however long the service takes to stop that', async () => {
    const { chat, fault, alerts } = await start();
    await say(chat, 'questions');
    await until(() => runningOf(chat)?.runId);
    // The cancel takes 1.2 seconds and the next message follows the stop directly, so it's said
    // while the service may still hold the old run. It must neither be lost nor bring an alert.
    await fault({ path: '/api/chat/harness/cancel', delay: 1200 });
    stopTurn(chat);
    await say(chat, 'Repeat: corrected');
    await untilSettled(chat);
    expect([textsOf(chat).at(-1), alerts]).toEqual(['corrected', []]);
  });

  test('that is left goes on, and is joined when its chat is opened again', async () => {
    const { chat } = await start();
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    const chatId = chatIdOf(chat);
    openConversation(chat, null);
    // Nothing is awaited after leaving, so texts, busy state and approval have to be gone at once
    // and can't appear in the new conversation.
    expect([textsOf(chat), isBusy(chat), firstApproval(chat.interaction.snapshot())]).toEqual([
      [],
      false,
      null,
    ]);

    openConversation(chat, chatId);
    await until(() => firstApproval(chat.interaction.snapshot()));
    await decide(chat, 'deny');
    await untilSettled(chat);
    expect(textsOf(chat)).toEqual([
      'approval',
      expect.stringMatching(/^I’ve written.*There will be buns\.\s*$/s),
    ]);
    // The reply that was followed and the stored one have the same id, so the two can be matched
    // when the chat is read again and don't stand side by side.
    expect(chat.messages.getMessages()[1]?.id).toBe(detailOf(chat)?.messages[1]?.id);
  });

  test('of an agent gets the whole past, and is followed to its end when its stream is lost', async () => {
    const { chat, sentTo, alerts } = await start({ pace: 0.1 });
    const [chatId = ''] = await storeRows('chats', [{ title: 'Long' }]);
    const past = Array.from({ length: 60 }, (_, index) => ({
      chat_id: chatId,
      role: 'user',
      content: `${index}`,
    }));
    await storeRows('messages', past);
    openConversation(chat, chatId);
    // Of the 60 stored messages just 50 show after opening. The agent's request must not stop at
    // what is shown: it has the 60 old ones and the new one, 61 in all.
    await until(() => textsOf(chat).length === 50);
    setAgentMode(chat, true);
    await say(chat, 'lost connection');
    await until(() => runningOf(chat)?.status === 'recovering');
    await untilSettled(chat);

    expect(sentTo(/\/api\/agent$/)[0].messages).toHaveLength(61);
    expect(textsOf(chat).slice(-3)).toEqual([
      '59',
      'lost connection',
      expect.stringMatching(/both of you\.\s*$/),
    ]);
    expect(alerts).toEqual([]);
  });

  test.each([
    ['breaks', { cut: 400 }],
    ['is lost before the answer', { loseAnswer: true }],
  ])('of an agent is followed when its stream %s and the service reads late', async (_, line) => {
    const { chat, fault, sentTo } = await start({ pace: 1, readsLag: 1000 });
    setAgentMode(chat, true);
    await fault({ method: 'POST', path: '/api/agent', ...line });
    const realFetch = jest.mocked(fetch).getMockImplementation() ?? fetch;
    // Counts the questions for the active run, so that the first alone gets an empty answer. An
    // app that took this for the end of the run would stop following it.
    let readings = 0;
    // The run comes up later than its message.
    jest
      .mocked(fetch)
      .mockImplementation(async (...call) =>
        /active-run/.test(String(call[0])) && ++readings === 1 ? Response.json({}) : realFetch(...call),
      );
    await say(chat, '300 words at 30');
    await until(() => runningOf(chat)?.status === 'recovering');
    // The service stores the reply only at its end.
    await until(() => (textsOf(chat)[1]?.length ?? 0) > 100);
    // The chat is still busy with more than 100 characters shown, so the text comes from the run
    // while it works. The single request says that the lost answer didn't make the app send again.
    expect([isBusy(chat), sentTo(/\/api\/agent$/).length]).toEqual([true, 1]);
  });

  test('of an agent that is stopped works on, and its chat says so until it has ended', async () => {
    const { chat } = await start({ pace: 0.3, readsLag: 1000 });
    setAgentMode(chat, true);
    await say(chat, 'What is in my inbox?');
    await until(() => runningOf(chat)?.runId);
    stopTurn(chat);
    // Two waits are needed, first for true and then for false; with the second alone, a flag that
    // was never set would pass. Afterwards the stored reply has to show, without becoming a third
    // message.
    const isBusyThere = () => chat.conversation.snapshot().hasBusyAgent;
    await until(isBusyThere);
    await until(() => !isBusyThere());
    await until(() => textsOf(chat)[1]?.includes('Fourteen new mails'));
    expect(textsOf(chat)).toHaveLength(2);
  });

  test('of an agent that is stopped before it has answered isn’t called unsent while it works', async () => {
    const { chat, fault } = await start({ pace: 1, readsLag: 1000 });
    setAgentMode(chat, true);
    await fault({ method: 'POST', path: '/api/agent', loseAnswer: true });
    await say(chat, '100 words at 30');
    await until(() => runningOf(chat)?.status === 'recovering');
    stopTurn(chat);
    // Waits until the entry is settled in one way or the other. An unsent message would still be
    // in the outbox, so the empty list below says that the app found it had arrived.
    await until(() => outbox.snapshot()[0]?.status !== 'sending');
    expect(outbox.snapshot()).toEqual([]);
    await until(() => chat.conversation.snapshot().hasBusyAgent);
  });

  test('of an agent that is stopped on its way isn’t mistaken for the next one', async () => {
    const { chat, fault } = await start({ pace: 1 });
    setAgentMode(chat, true);
    await say(chat, 'Repeat: zero');
    await untilSettled(chat);
    // Held for a minute, this message can't reach the service within the test. The stop leaves the
    // app looking for a run of its own that doesn't exist.
    await fault({ method: 'POST', path: '/api/agent', delay: 60_000 });
    await say(chat, 'Repeat: frist');
    await wait(200);
    stopTurn(chat);
    await say(chat, '900 words at 30');
    // Gives that search eight seconds to come upon the next message's run. If it took it for the
    // stopped one, the chat would be marked as having a busy agent, or the new turn would end.
    await wait(8000);
    expect([isBusy(chat), chat.conversation.snapshot().hasBusyAgent]).toEqual([true, false]);
  });

  test('of an agent that has ended as it is stopped leaves the chat free for the next', async () => {
    const { chat } = await start({ pace: 0.3, readsLag: 1000 });
    setAgentMode(chat, true);
    await say(chat, 'Repeat: first');
    await until(() => runningOf(chat)?.runId);
    stopTurn(chat);
    await wait(600);
    await say(chat, '900 words at 30');
    await until(() => runningOf(chat)?.runId);
    // This is longer than the second by which the service reads late, so old news of the first run
    // has had time to come in. It must neither end the second turn nor mark the chat as busy with
    // a stopped agent.
    await wait(2200);
    expect([isBusy(chat), chat.conversation.snapshot().hasBusyAgent]).toEqual([true, false]);
  });

  test('that ends before it has read a follow-up is followed by that', async () => {
    const { chat, fault } = await start();
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    // A text said during a run is handed to it at `/harness/answer`. The 409 refuses that, so the
    // text has to wait and become a turn of its own once the run has ended.
    await fault({ path: '/api/chat/harness/answer', status: 409 });
    await say(chat, 'Repeat: next');
    await wait(100);
    // The words typed during the wait tell the two places apart: the follow-up leaves from the
    // queue, and the composer is neither emptied nor sent.
    chat.draft.type('typed meanwhile');
    await decide(chat, 'deny');
    await until(() => textsOf(chat).at(-1) === 'next');
    expect(textsOf(chat)).toEqual(['approval', expect.any(String), 'Repeat: next', 'next']);
    expect(chat.draft.text()).toBe('typed meanwhile');
  });
});

describe('a text written while a run works', () => {
  // Brings a chat into the state that most of these tests begin with: a run waits for an approval,
  // and "Repeat: next" has been said meanwhile. The fault is set between the two, so it can only
  // meet the second. The run stays open until a test decides the approval or cancels it. The
  // chat's id is read here, while the chat is still open.
  async function writeDuringRun(fault?: object) {
    await start();
    const { chat } = session;
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    if (fault) await session.fault({ path: '/api/chat/harness/answer', ...fault });
    await say(chat, 'Repeat: next');
    await wait(100);
    return { ...session, chatId: chatIdOf(chat) };
  }

  test('whose answer is lost stays queued, and is in the conversation once', async () => {
    const { chat, alerts } = await writeDuringRun({ loseAnswer: true });
    expect([textsOf(chat)[1], chat.draft.text(), alerts]).toEqual(['Repeat: next', '', []]);
    await decide(chat, 'deny');
    await untilSettled(chat);
    await until(() => outbox.snapshot().length === 0);
    // The service took the text although its answer was lost, so a queued and a stored copy could
    // both show. Counting the matches rules that out.
    expect(textsOf(chat).filter((text) => text === 'Repeat: next')).toHaveLength(1);
  });

  test('and taken in after its chat was left is no longer unsent after a restart', async () => {
    const { chat, chatId, restart } = await writeDuringRun();
    openConversation(chat, null);
    const [{ id, text: content }] = outbox.snapshot() as [OutgoingMessage];
    // Writes the row as if the run had taken the text in, under the id of the outbox's entry. By
    // this id the next start can tell that the message has arrived and isn't to be sent or
    // offered.
    await storeRows('messages', [{ id, chat_id: chatId, role: 'user', content }]);
    // It is there for a few milliseconds only.
    const lengths: number[] = [];
    // Each change notes the length. The wait below asks that 1 was seen and that the outbox is
    // empty now, so an outbox that was simply never read back wouldn't pass.
    outbox.subscribe(() => lengths.push(outbox.snapshot().length));
    await restart();
    await until(() => lengths.includes(1) && outbox.snapshot().length === 0);
  });

  test.each([
    ['is refused', 'A message wasn’t sent'],
    ['has lost its chat', 'This chat was deleted'],
  ])('an order that outlasts its call, and %s, is told of in another chat', async (what, title) => {
    const { alerts, fault } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Call' }]);
    const id = randomUuid();
    // The steps of an order are made by hand under one id: it's accepted with its words, placed in
    // a stored chat, and left only when the service is set to refuse it or the chat is gone. The
    // session has another conversation open, so an alert has to tell of it.
    voiceOrders.accept(id, 'Invite the crew', { conversation: [] });
    voiceOrders.place(id, chatId);
    if (what === 'is refused') await fault({ method: 'POST', path: '/api/chat/harness', status: 402 });
    else await supabase.from('chats').delete().eq('id', chatId).throwOnError();
    voiceOrders.leave(id);
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ title, message: expect.stringContaining('“Invite the crew”') }]);
  });

  test('hours ago, in a chat that was left, is for its user to send', async () => {
    const { chat, alerts, sentTo } = await writeDuringRun({ status: 409 });
    // The run is read before the chat is left, since it belongs to the open conversation.
    // `cancelRun` then ends it at the service without the session stopping anything, so the text
    // is left over.
    const run = runOf(chat);
    const { now } = Date;
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 4 * 3_600_000);
    openConversation(chat, null);
    await cancelRun(run?.runId ?? '');
    const [other = ''] = await storeRows('chats', [{ title: 'Another' }]);
    openConversation(chat, other);
    await until(() => outbox.snapshot()[0]?.status !== 'sending');
    clock.mockRestore();
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ title: 'A message wasn’t sent', message: '“Repeat: next”' }]);
    // The one turn is "approval", which began the run. The text from hours ago isn't sent by
    // itself.
    expect(sentTo(TURNS)).toHaveLength(1);
  });

  test('goes out at the next start, if its run ended without it', async () => {
    const { chat, chatId, restart, sentTo } = await writeDuringRun({ status: 409 });
    const run = runOf(chat);
    openConversation(chat, null);
    await cancelRun(run?.runId ?? '');
    await wait(100);
    const next = await restart();
    // The outbox has to empty before the chat is opened, so the start alone sends the text. The
    // two turns at the end are "approval" and this one.
    await until(() => outbox.snapshot().length === 0);
    openConversation(next, chatId);
    await until(() => textsOf(next).at(-1) === 'next');
    expect(textsOf(next).filter((text) => text === 'Repeat: next')).toHaveLength(1);
    expect(sentTo(TURNS)).toHaveLength(2);
  });

  test('whose chat is deleted elsewhere while the app is closed is offered at the next start', async () => {
    const { chat, chatId, restart, alerts } = await writeDuringRun();
    openConversation(chat, null);
    // The chat is deleted in the database and not through the session, so the device still has the
    // text for it and learns of the loss at the next start.
    await supabase.from('chats').delete().eq('id', chatId).throwOnError();
    await restart();
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ message: 'Not saved yet: “Repeat: next”' }]);
  });

  test('and is then edited stands in the composer once', async () => {
    const { chat } = await writeDuringRun();
    const waiting = chat.messages.getMessages().find(({ content }) => content === 'Repeat: next');
    chat.draft.type('half a thought');
    if (waiting) editAndResend(chat, waiting);
    const shown = chat.draft.text();
    // Lets go of the text that is shown. Had "half a thought" also been set aside, it would come
    // back now; the empty draft says that it stood in the composer once, joined to the edited
    // words.
    chat.draft.handOver().leave();
    expect([shown, chat.draft.text()]).toEqual(['Repeat: next\n\nhalf a thought', '']);
    await untilSettled(chat);
  });

  test.each([
    ['still works, goes to it', true],
    ['has ended without it, is the next turn', false],
  ])('in a chat that is left, and whose run %s', async (_, isRunning) => {
    const { chat, chatId } = await writeDuringRun({ status: 409 });
    const run = runOf(chat);
    openConversation(chat, null);
    if (!isRunning && run) {
      await cancelRun(run.runId);
      await wait(100);
    }
    openConversation(chat, chatId);
    // A working run goes on once its approval is denied, and then takes the text in. A cancelled
    // one takes nothing, so opening the chat has to send the text as a turn. Either way it may
    // stand in the chat just once.
    if (isRunning) {
      await until(() => firstApproval(chat.interaction.snapshot()));
      await decide(chat, 'deny');
    }
    await until(() => textsOf(chat).at(-1) === 'next');
    expect(textsOf(chat).slice(-2)).toEqual(['Repeat: next', 'next']);
    expect(textsOf(chat).filter((text) => text === 'Repeat: next')).toHaveLength(1);
  });
});

describe('a questionnaire', () => {
  async function ask(word: string, user = {}) {
    const { chat } = await start(user);
    await say(chat, word);
    await until(() => openQuestionnaireOf(chat)?.requestId);
    // A parked questionnaire outlives its run, so this waits for the run to end. With `questions`
    // the run itself is waiting for the answers and wouldn't settle.
    if (word === 'parked') await untilSettled(chat);
    return session;
  }
  const file = { type: 'file', url: '/boats.csv', name: 'boats.csv', mimeType: 'text/csv' } as const;

  // The number tells how the answer went. Within the run it stays at 2 messages, the question and
  // its reply. An answer by a new turn adds a message and a reply, which makes 4, and a file leads
  // to that even while the run is still waiting.
  test.each([
    ['is answered within its run', 'questions', [], 2, {}],
    ['is parked by an answer with a file', 'questions', [file], 4, {}],
    ['is parked by an answer with a file, and read late', 'questions', [file], 4, { readsLag: 1500 }],
    ['that is parked is answered by a new turn', 'parked', [], 4, {}],
  ])('%s, once', async (_, word, attachments, messageCount, user) => {
    const { chat } = await ask(word, user);
    const answer = () => answerCurrentQuestionnaire(chat, { island: 'Far Holm' }, { attachments });
    const answering = answer();
    // The second call comes while the first is under way. It has to be refused and not queued, or
    // the same answers would go out twice.
    await expect(answer()).rejects.toThrow('already being submitted');
    await answering;
    await untilSettled(chat);

    expect(textsOf(chat)).toHaveLength(messageCount);
    expect(textsOf(chat).at(-1)).toContain('**Far Holm** it is');
    expect(openQuestionnaireOf(chat)).toBeNull();
  });

  test('stays open when the turn with its answers is refused, which is sent again under the same ids', async () => {
    const { chat, fault, sentTo } = await ask('parked');
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    await expect(answerCurrentQuestionnaire(chat, { island: 'Lunna' })).rejects.toMatchObject({
      httpStatus: 503,
    });
    expect(textsOf(chat)).toHaveLength(2);

    await answerCurrentQuestionnaire(chat, { island: 'Lunna' });
    // The first turn is the word "parked" itself and is passed over. The other two have to be
    // equal, so the service can tell that the second try is the same message.
    const [, refused, accepted] = sentTo(TURNS);
    expect(accepted).toEqual(refused);
  });

  test('of a chat that was deleted elsewhere is no longer current', async () => {
    const { chat } = await start();
    await say(chat, 'What now?');
    await until(() => openQuestionnaireOf(chat)?.parked);
    await untilSettled(chat);
    // The deletion passes the session by, which still shows the questionnaire. The attempt to
    // answer has to find out, and to fail with words for the user instead of starting a turn in a
    // chat that is gone.
    await supabase.from('chats').delete().eq('id', chatIdOf(chat)).throwOnError();
    await expect(answerCurrentQuestionnaire(chat, { next: 'Write to the crew' })).rejects.toThrow(
      'This questionnaire is no longer current.',
    );
  });

  test('that another device answers gives back what was being written in it', async () => {
    const { chat, alerts } = await ask('questions');
    const questionnaire = openQuestionnaireOf(chat);
    const run = runOf(chat);
    if (!questionnaire || !run) throw new Error('Nothing is asked');
    const { requestId, questions } = questionnaire;
    const draft = { ...newDraft(questions), other: { island: 'The one with the lighthouse' } };
    writeQuestionnaireDraft(requestId, draft);
    // Answers at the service directly with the ids of the run and the request, past the session.
    // What was being written under "other" can no longer be sent there, so it moves to the
    // composer and isn't lost.
    await answerQuestions({ ...run, requestId, answers: { island: 'Lunna' } });
    await until(() => alerts.length > 0);
    expect([chat.draft.text(), alerts]).toMatchObject([
      'The one with the lighthouse',
      [{ title: 'Too late' }],
    ]);
  });

  test('whose screen is left is still open, and nobody says otherwise', async () => {
    const { chat, alerts } = await ask('questions');
    const questionnaire = openQuestionnaireOf(chat);
    if (!questionnaire) throw new Error('Nothing is asked');
    const { requestId, questions } = questionnaire;
    writeQuestionnaireDraft(requestId, {
      ...newDraft(questions),
      other: { island: 'The one with the lighthouse' },
    });
    session.leave();
    // A session that wrongly took the questionnaire for answered elsewhere would speak up in this
    // time: the words would move to the composer with the alert "Too late", as in the test before.
    await wait(3500);
    expect([chat.draft.text(), alerts]).toEqual(['', []]);
  });

  test('takes the composer’s text as its note', async () => {
    const { chat, sentTo } = await ask('questions');
    chat.draft.type('No boats before nine');
    handleSend(chat);
    await until(() => chat.draft.text() === '');
    // `*` stands where a question's id would be, so the words count as a note on the whole and not
    // as the answer to one question. Elsewhere such a note reads as `question: null`.
    expect(sentTo(/answer$/)).toMatchObject([{ answers: { '*': 'No boats before nine' } }]);
  });

  test('that another device has raised is answered with its message, not with one refused meanwhile', async () => {
    const { chat, fault } = await start();
    await say(chat, 'Repeat: first');
    await untilSettled(chat);
    const body = { chatId: chatIdOf(chat), message: 'questions' };
    const elsewhere = await fetchAsUser(apiPath`chat/harness`, { body });
    // Both who sees to the refused one and who joins the run read the chat again.
    await fault({ path: '/backend/sg/rest/v1/messages', delay: 100, times: 9 });
    // The run of the other device holds the chat, so this message is refused, and the session then
    // joins that run and its questions.
    await say(chat, 'Repeat: second');
    await until(() => openQuestionnaireOf(chat)?.requestId);
    await answerCurrentQuestionnaire(chat, { island: 'Far Holm' });
    const asked = () => chat.messages.getMessages().find(({ content }) => content === 'questions');
    await until(asked);
    // Given answers are filed under the id of the message that asked. The only key has to be that
    // of "questions"; "Repeat: second" was written later, but its turn never began.
    expect(Object.keys(givenAnswers.snapshot())).toEqual([asked()?.id]);
    await elsewhere.body?.cancel();
  });

  test.each([
    ['questions', {}],
    ['questions', { path: '/api/chat/harness/answer', loseAnswer: true }],
    ['parked', {}],
  ])(
    '("%s", %j) is answered for good: the words stand in the chat, also after a restart',
    async (word, lost) => {
      const { chat, restart, fault, sentTo } = await ask(word);
      if ('path' in lost) await fault(lost);
      chat.draft.type('No boats before nine');
      handleSend(chat);
      await until(() => chat.draft.text() === '' && !openQuestionnaireOf(chat));
      await untilSettled(chat);
      const chatId = chatIdOf(chat);
      const next = await restart();
      // Nothing is there before a chat is opened, so the words found afterwards were read for this
      // chat from what was kept, and aren't left over from before the restart.
      expect(givenAnswers.snapshot()).toEqual({});
      openConversation(next, chatId);
      await until(() => textsOf(next).length > 0 && Object.keys(givenAnswers.snapshot()).length > 0);
      const asked = next.messages.getMessages().findLast(({ role }) => role === 'user');
      expect(givenAnswers.snapshot()).toEqual({
        [asked?.id ?? '']: expect.arrayContaining([{ question: null, answer: 'No boats before nine' }]),
      });
      // At most one request goes to the run, even if the answer to it was lost: the words must not
      // be handed in twice. A parked questionnaire is answered by a turn instead.
      expect(sentTo(/answer$/).length).toBeLessThan(2);
    },
  );
});

test('what another tab has answered shows as soon as its message comes', async () => {
  const { chat } = await start();
  const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
  openConversation(chat, chatId);
  await until(() => detailOf(chat));
  const answers = { m1: [{ question: null, answer: 'No boats before nine' }] };
  // Writes the record under the chat's id past the session, which has already opened the chat. The
  // message `m1` that is appended next has to make it look again.
  await keptRecords('given-answers:', { days: 365 }).at(chatId).write({ answers });
  chat.messages.append([{ id: 'm1', role: 'user', content: 'Continue the task using my answers.' }]);
  await until(() => givenAnswers.snapshot().m1);
  expect(givenAnswers.snapshot()).toEqual(answers);
});

describe('what was chosen for a new conversation', () => {
  // Leaves a new conversation with a folder, a context and words, but nothing sent, beside a
  // stored chat. The order counts: the folder is selected before the conversation is begun in it,
  // and words and scope are set afterwards, so that they belong to it.
  const choose = async () => {
    const { chat, sentTo, restart } = await start();
    const made = await callApi(apiPath`chat-folders`, { method: 'POST', body: { name: 'Trips' } });
    const folderId = String(asRecord(made.folder ?? made).id);
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    selectFolder(chat, folderId);
    startFolderChat(chat);
    chat.draft.type('Repeat: which papers?');
    setScope(chat, { contexts: [reef] });
    return { chat, sentTo, restart, folderId, chatId };
  };

  test('is there again with its words after a look elsewhere and a restart, and goes with them', async () => {
    const { chat, restart, folderId, chatId } = await choose();
    await wait(1100);
    openConversation(chat, chatId);
    // The words follow their user into the other chat, while the contexts stay with the new
    // conversation they were chosen for. After the restart they are together again.
    expect([chat.draft.text(), chat.scope.snapshot().contexts]).toEqual(['Repeat: which papers?', []]);
    const next = await restart();
    await until(() => next.draft.text());
    expect(next.scope.snapshot().contexts).toEqual([reef]);
    handleSend(next);
    await untilSettled(next);
    await until(() => detailOf(next)?.selected_projects?.length);
    expect(detailOf(next)).toMatchObject({ folder_id: folderId, selected_projects: [reef] });
    openConversation(next, null);
    // The choice was used up by the send, so the next new conversation begins without folder and
    // contexts.
    expect(next.next.snapshot()).toMatchObject({ newChat: { folderId: null, scope: { contexts: [] } } });
  });

  test('goes with the words that are sent in another chat', async () => {
    const { chat, chatId } = await choose();
    openConversation(chat, chatId);
    handleSend(chat);
    await untilSettled(chat);
    openConversation(chat, null);
    // The words were what the new conversation had to send. Once they have gone out elsewhere, its
    // folder and contexts go too, or they would turn up in an unrelated chat.
    expect(chat.next.snapshot().newChat).toMatchObject({ folderId: null, scope: { contexts: [] } });
  });

  test('a recipe waits beside every conversation, and has its settings in a new one', async () => {
    const { chat, chatId } = await choose();
    pendingRecipe.set({ ...recipe, settings: { mode: 'agent' } });
    applyPendingRecipe(chat);
    // The way through a stored chat and back shows that agent mode comes with the waiting recipe
    // again, and wasn't merely left on from the moment it was applied.
    openConversation(chat, chatId);
    openConversation(chat, null);
    expect([chat.next.snapshot().recipe?.prompt, chat.selection.snapshot().isAgentMode]).toEqual([
      recipe.prompt,
      true,
    ]);
  });

  // "/weekly" is nothing but a search and is emptied. "/image a kite" is a command with its words
  // and stays. The third is a message that happens to begin with a slash; it's kept with a space
  // in front, so it no longer reads as a command.
  test.each([
    ['/weekly', ''],
    ['/image a kite', '/image a kite'],
    ['/tides at noon, tell Maria', ' /tides at noon, tell Maria'],
  ])('a recipe ends the search for it, and no message: “%s”', async (typed, left) => {
    const { chat } = await start();
    chat.draft.type(typed);
    pendingRecipe.set({ ...recipe, settings: {} });
    applyPendingRecipe(chat);
    expect(chat.draft.text()).toBe(left);
  });

  test('a second recipe goes first, and the one that waited comes back after it', async () => {
    const { chat, sentTo } = await start();
    const second = { metadata: { ...recipe.metadata, id: 'r2' }, prompt: 'Repeat: ebb' };
    // The first two have the same id, so the corrected prompt takes the place of "Repeat:
    // mistyped". The third has another id and goes in front. Two recipes are left, not three:
    // "Repeat: ebb" is sent first, then "Repeat: tide", and then there's none.
    for (const one of [{ ...recipe, prompt: 'Repeat: mistyped' }, recipe, second]) {
      pendingRecipe.set({ ...one, settings: {} });
      applyPendingRecipe(chat);
    }
    for (const prompt of [second.prompt, recipe.prompt]) {
      expect(chat.next.snapshot().recipe?.prompt).toBe(prompt);
      handleSend(chat);
      await until(() => sentTo(TURNS).at(-1)?.message === prompt);
      await untilSettled(chat);
    }
    expect(chat.next.snapshot().recipe).toBeNull();
  });

  test('a prompt is known to be asked for where the app has brought it, and not a link', async () => {
    const { chat } = await start();
    const params = { chatId: 'new', initialPrompt: 'Add it up' };
    const isUnasked = () => {
      // The params are decoded anew at each call, so the second one can see what `fromApp` has
      // noted about them in between.
      openEntry(chat, decodeChatRouteEntry(params) as ChatRouteEntry);
      return chat.draft.isUnasked();
    };
    expect(isUnasked()).toBe(true);
    fromApp(params);
    expect(isUnasked()).toBe(false);
  });

  test('a prompt from a link goes before the recipe that waits, and alone', async () => {
    const { chat, sentTo } = await start();
    patch(chat.next, { recipe });
    const entry = { chatId: null, prompt: 'Repeat: the link', settings: {} };
    openEntry(chat, entry);
    finishEntry(chat, entry);
    handleSend(chat);
    await untilSettled(chat);
    // Had the recipe joined in, its prompt would stand in front of these words, as in the first
    // test. It's still in the composer afterwards, untouched.
    expect(sentTo(TURNS)).toEqual([expect.objectContaining({ message: entry.prompt })]);
    expect(chat.next.snapshot()).toMatchObject({ recipe });
  });
});

describe('the scope', () => {
  test('is restored with its chat, and saved once after the user’s last change', async () => {
    const { chat, sentTo } = await start();
    const meeting = { id: 'm1', title: 'Crew' };
    const [chatId = ''] = await storeRows('chats', [
      { title: 'A', selected_projects: [reef], selected_meetings: [meeting] },
    ]);
    openConversation(chat, chatId);
    await until(() => chat.scope.snapshot().contexts.length === 1);
    // Both changes follow each other directly and have to end in one request with the whole scope.
    // Restoring the scope when the chat was opened isn't a change by the user, so it mustn't be
    // saved either.
    toggleContext(chat, cove);
    toggleMeeting(chat, ALL_MEETINGS_SENTINEL);
    await until(() => sentTo(SETTINGS).length > 0);

    expect(sentTo(SETTINGS)).toEqual([
      {
        selected_projects: [reef, cove],
        selected_meetings: [ALL_MEETINGS_SENTINEL],
        selected_meeting_people: [],
      },
    ]);
  });

  test('stays as the user left it, however late the service gets it, also after a restart', async () => {
    const { chat, restart, fault } = await start();
    const [chatId = ''] = await storeRows('chats', [{ title: 'A', selected_projects: [reef, cove] }]);
    openConversation(chat, chatId);
    await until(() => chat.scope.snapshot().contexts.length === 2);
    // The service refuses the save four times, so for a while it still has both contexts, while
    // the device has just `cove`.
    await fault({ method: 'PATCH', path: `/api/chats/${chatId}/settings`, status: 503, times: 4 });
    removeFromScope(chat, 'contexts', reef.id);
    openConversation(chat, null);
    await wait(1200);
    // Without its cache the app has to read the chat again, and gets the old scope with `reef` in
    // it. The change that hasn't been saved yet must win over that, here and once more after the
    // restart.
    queryClient.clear();
    openConversation(chat, chatId);
    await until(() => detailOf(chat));
    expect(chat.scope.snapshot().contexts).toEqual([cove]);

    queryClient.clear();
    const next = await restart();
    openConversation(next, chatId);
    await until(() => detailOf(next));
    expect(next.scope.snapshot().contexts).toEqual([cove]);
    const stored = async () => (await supabase.from('chats').select('selected_projects').single()).data;
    // Looks for the id anywhere in the stored scope until it's gone, which means that the save was
    // made up for after the restart. The exact value is compared afterwards.
    await until(async () => !JSON.stringify(await stored()).includes(reef.id));
    expect(await stored()).toEqual({ selected_projects: [cove] });
  });

  test('of a folder goes to its new chats, but not to a stored one that has its own, nor where it is cleared', async () => {
    const { chat, sentTo, fault } = await start();
    const made = await callApi(apiPath`chat-folders`, { method: 'POST', body: { name: 'Trips' } });
    const folderId = String(asRecord(made.folder ?? made).id);
    await callApi(apiPath`chat-folders/${folderId}/defaults`, {
      method: 'PATCH',
      body: { default_contexts: [reef] },
    });
    const [chatId = ''] = await storeRows('chats', [{ title: 'Own', selected_projects: [cove] }]);
    selectFolder(chat, folderId);
    openConversation(chat, chatId);
    await until(() => detailOf(chat));
    // Gives the folder's defaults time to come in by mistake. The stored chat has a scope of its
    // own, which they must not replace.
    await wait(200);
    expect(chat.scope.snapshot().contexts).toEqual([cove]);

    startFolderChat(chat);
    expect(chatIdOf(chat)).toBeNull();
    await until(() => chat.scope.snapshot().contexts.length > 0);
    // The keys tell which contexts came from the folder, by kind and id. Once the chat is made the
    // contexts are its own, so the list is empty afterwards although `reef` is still selected.
    expect(chat.scope.snapshot()).toMatchObject({ contexts: [reef], folderDefaultKeys: ['personal:reef'] });
    await say(chat, 'Repeat: inside');
    await untilSettled(chat);
    expect(detailOf(chat)).toMatchObject({ folder_id: folderId, selected_projects: [reef] });
    expect(chat.scope.snapshot().folderDefaultKeys).toEqual([]);
    await until(() => detailOf(chat)?.title === 'An echo');

    selectFolder(chat, folderId);
    startFolderChat(chat);
    await until(() => chat.scope.snapshot().contexts.length > 0);
    // Clearing is a choice too: the second turn names no contexts, and the new chat's stored scope
    // stays empty rather than being filled from the folder again.
    clearFolderDefaults(chat);
    await say(chat, 'Repeat: without');
    await untilSettled(chat);
    expect([chat.scope.snapshot().contexts, detailOf(chat)?.selected_projects]).toEqual([[], []]);

    // The defaults can't be read at first, and the user sets only meetings. The last turn has to
    // name `reef` all the same, so the send must not go out with a scope that lacks what the
    // folder would have given.
    await fault({ path: `/api/chat-folders/${folderId}/defaults`, status: 500 });
    selectFolder(chat, folderId);
    startFolderChat(chat);
    setScope(chat, { meetings: [ALL_MEETINGS_SENTINEL] });
    await say(chat, 'Repeat: before they were known');
    await untilSettled(chat);
    expect(sentTo(TURNS).map((turn) => turn.selectedProjectIds)).toEqual([['reef'], undefined, ['reef']]);
  });
});

test('a chat begun in a folder that another device has deleted is made outside it, and its user hears of that', async () => {
  const { chat, alerts } = await start();
  selectFolder(chat, 'deleted-elsewhere');
  await say(chat, 'Repeat: outside');
  await untilSettled(chat);
  expect([textsOf(chat)[0], detailOf(chat)?.folder_id]).toEqual(['Repeat: outside', null]);
  expect(alerts.map(({ title }) => title)).toEqual(['This folder was deleted']);
  openConversation(chat, null);
  // The folder is let go of after the first failure, so the next new chat isn't begun in it again
  // with another alert.
  expect(folderForNewChat(chat)).toBeNull();
});
