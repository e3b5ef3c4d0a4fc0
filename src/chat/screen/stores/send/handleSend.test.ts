/*
 * Runs whole sends through the real stores against a test server and checks three things: which
 * requests were made, what the message list shows, and what is left in the composer. A test fills
 * `chat.next` and `chat.draft`, sends with `handleSend` or `say`, and then waits for a visible
 * change before it compares. `say` is used where the test needs its promise, which resolves to
 * false when nothing was sent. Faults have to be set before the send they are meant to delay or
 * break. Many tests act while an upload is still running, as that is when the composer, the
 * pending message and the open chat can get mixed up.
 */
import { putServerDraft } from '@/canvas/data/workspace/canvasDrafts';
import { normalizeCanvasWorkspace } from '@/canvas/data/workspace/canvasWorkspace';
import { chatCanvas } from '@/canvas/stores/chatCanvas';
import {
  addAttachments,
  armPreset,
  armSkill,
  disarmSkill,
  removeAttachments,
  setAttachments,
} from '@/chat/composer/stores/nextMessage';
import { ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { outbox } from '@/chat/messages/stores/outbox';
import { HARNESS_PRESETS } from '@/models/data/harnessPresets';
import { discardOnceSent, pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { recipeInputs } from '@/recipes/stores/recipeInputs';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import {
  cove,
  pickFile,
  recipe,
  reef,
  startTestChat,
  stopTestChats,
  TURNS,
  textsOf,
  until,
  untilSettled,
} from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { removeFromScope, setScope } from '../choices/scope';
import { setAgentMode } from '../choices/selection';
import { applyPendingRecipe, dismissRecipe } from '../conversation/arrivals';
import { chatDetailOf, chatIdOf } from '../conversation/conversation';
import {
  chooseSuggestion,
  editAndResend,
  openMessageActions,
  regenerateLastReply,
} from '../conversation/messageActions';
import { openConversation } from '../conversation/openConversation';
import { firstApproval } from '../turn/interaction';
import { stopTurn } from '../turn/stopTurn';
import { isBusy } from '../turn/turn';
import { handleSend } from './handleSend';
import { say } from './say';

// Picked files are `blob:` addresses here, as in a browser.
jest.mock('@/services/device/files/fileTransfer', () => require('@/services/device/files/fileTransfer.web'));
// Jest lifts these calls above the imports, so each factory has to `require` its replacement: an
// imported binding wouldn't be ready yet.
jest.mock('@/services/device/files/localFiles', () => require('@/testing/testLocalFiles'));

// This also runs after a test that failed halfway, unlike cleanup at the end of a test's body.
afterEach(stopTestChats);

// Many of the names below continue this one, as in “a send keeps its files while an earlier
// message is edited”.
describe('a send', () => {
  test('sends everything in the composer, once, and saves the selection in the new chat', async () => {
    const { chat, sentTo } = await startTestChat();
    patch(chat.next, { recipe, attachments: [pickFile()] });
    setScope(chat, { contexts: [reef, cove] });
    chat.draft.type('see @meetings');
    // The second call comes before the first has had time to finish. The expected list below has
    // exactly one turn, so a double press that started a second one would fail there.
    handleSend(chat);
    handleSend(chat);
    // The selection is saved apart from the turn's own request, so its arrival in the chat's
    // details is awaited separately.
    await until(() => chatDetailOf(chat)?.selected_projects);
    await untilSettled(chat);

    // The recipe's prompt comes first and the typed text follows below the separator. The one list
    // of contexts is split by kind: reef goes into `selectedProjectIds` and cove into
    // `communityContextIds`.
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
    // The turn itself brings the new chat's id, marked `chatMinted`, so no separate request may
    // create the chat. The pattern ends after `chats`, so requests about one particular chat don't
    // count here.
    expect(sentTo(/\/api\/chats$/)).toEqual([]);
    expect(chatDetailOf(chat)).toMatchObject({
      selected_projects: [reef, cove],
      selected_meetings: [ALL_MEETINGS_SENTINEL],
    });
    expect(chat.next.snapshot()).toMatchObject({ recipe: null, attachments: [] });
    expect(textsOf(chat)).toHaveLength(2);
  });

  test('a recipe’s file is stored with its uploaded address, as other devices can’t open the one on this device', async () => {
    const { chat, sentTo } = await startTestChat();
    const file = pickFile();
    // The variable has the same local address as the attached file. That is how the two belong
    // together, and the address to be replaced before sending.
    const variables = [{ name: 'boats', value: file.uri, type: 'file' as const }];
    patch(chat.next, {
      recipe: { ...recipe, metadata: { ...recipe.metadata, variables } },
      attachments: [file],
    });
    handleSend(chat);
    await until(() => sentTo(TURNS).length > 0);
    await untilSettled(chat);
    // The expected value is read from the attachment of the same request, so the test holds
    // whatever address the upload returns.
    const [{ attachments, recipeMetadata }] = sentTo(TURNS);
    expect(recipeMetadata.variables).toEqual([{ ...variables[0], value: attachments[0].url }]);
  });

  test('what was entered for a recipe is discarded when its message is sent, but not when it is dismissed', async () => {
    const { chat } = await startTestChat();
    const forget = jest.fn();
    discardOnceSent(recipe.metadata.id, forget);
    // The first round applies the recipe and dismisses it, the second leaves it in the composer
    // for `handleSend`. `forget` is registered once, before both rounds, so it has to survive the
    // dismissal and then run exactly once.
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

  test('what the device has stored of a recipe’s fields is discarded too when its message is sent', async () => {
    const { chat } = await startTestChat();
    const inputs = recipeInputs(recipe.metadata.id);
    inputs.change({ values: { what: 'tide' } }, { values: {} });
    patch(chat.next, { recipe: { ...recipe, values: { what: 'tide' } } });
    handleSend(chat);
    await until(() => textsOf(chat).includes(recipe.prompt));
    // The stored fields may be cleared a little after the message appears, so this waits instead
    // of comparing at once. The wait is the check: if the values stayed, it could not succeed.
    await until(() => !inputs.store.snapshot().changes.values);
  });

  test('a chosen suggestion is sent alone: the recipe, the text and its file stay in the composer', async () => {
    const { chat, sentTo } = await startTestChat();
    const attachments = [pickFile()];
    patch(chat.next, { recipe, attachments });
    // With the recipe and this text both in the composer, an ordinary send would join them into
    // one message. The exact message expected below shows that neither was taken.
    chat.draft.type('and the moon');
    chooseSuggestion(chat, { id: 's1', type: 'send', label: 'Ebb', text: 'When is the ebb?' });
    await until(() => sentTo(TURNS).length > 0);
    await untilSettled(chat);

    expect(sentTo(TURNS)).toEqual([expect.objectContaining({ message: 'When is the ebb?' })]);
    expect(chat.next.snapshot()).toMatchObject({ recipe, attachments });
    expect(chat.draft.text()).toBe('and the moon');
  });

  test('the placeholder of a video that couldn’t be made is removed', async () => {
    const { chat } = await startTestChat({ pace: 0.05 });
    const seen: string[] = [];
    // The promise isn't awaited, as the placeholder has to be caught while the reply is still
    // arriving.
    void say(chat, 'foggy');
    // The condition also records the last message's text at each check. That way a placeholder
    // that is shown only for a while can still be found in `seen` after it has been replaced.
    await until(() => {
      seen.push(textsOf(chat).at(-1) ?? '');
      return seen.at(-1)?.includes('fog');
    });
    expect(seen).toContainEqual(expect.stringContaining('[MEDIA_GENERATING:video'));
    expect(seen.at(-1)).not.toContain('MEDIA_GENERATING');
    await untilSettled(chat);
  });

  test('only the reply of a planning turn may contain a plan', async () => {
    const { chat } = await startTestChat();
    // Each turn settles before the next begins, so the replies are in the order of these texts:
    // “Repeat: one” has to give false and “shaky” true. An undefined `makesPlan` would fail as
    // well.
    for (const text of ['Repeat: one', 'shaky']) {
      await say(chat, text);
      await untilSettled(chat);
    }
    const replies = chat.messages.getMessages().filter(({ role }) => role === 'assistant');
    expect(replies.map(({ makesPlan }) => makesPlan)).toEqual([false, true]);
  });

  // Rows with a `delay` are stopped by the test while the request hangs; rows with a `status` fail
  // by themselves. The last number is how many alerts are expected: none when the user stopped the
  // send, one when it failed.
  test.each([
    ['stopped during the upload', { path: '/api/attachments', delay: 300 }, 0],
    ['stopped while its chat is created', { path: '/api/chats', delay: 300 }, 0],
    ['whose upload fails', { path: '/api/attachments', status: 400 }, 1],
    ['whose chat can’t be created', { path: '/api/chats', status: 500 }, 1],
  ])('%s returns text, files and recipe to the composer', async (_, fault, alertCount) => {
    const session = await startTestChat();
    const { chat, alerts, sentTo } = session;
    await session.fault(fault);
    const attachments = [pickFile()];
    // Agent mode makes the send create its chat with a request of its own. An ordinary send makes
    // no request to `/api/chats`, so two of the rows would have nothing to delay or break.
    setAgentMode(chat, true);
    patch(chat.next, { recipe, attachments });
    chat.draft.type('and the moon ');

    const sending = say(chat);
    if ('delay' in fault) {
      // For the upload the condition is true at once, so the stop comes early. For the chat's
      // creation it waits until the question and its reply are both shown, as the stop would
      // otherwise hit the upload that comes before.
      await until(() => fault.path !== '/api/chats' || textsOf(chat).length === 2);
      stopTurn(chat);
    }
    expect(await sending).toBe(false);
    // This is longer than the delay of 300, so an answer that arrives after the stop has had its
    // chance to start something by the time of the checks.
    await wait(400);
    // The space at the end has to come back too: the text returns as it was typed, not trimmed.
    expect(chat.draft.text()).toBe('and the moon ');
    expect(chat.next.snapshot()).toMatchObject({ recipe, attachments });
    // No trace of the attempt may remain: no message, no agent or cancel request, no running turn
    // and no chat id. With an id left behind, the next send would go to a chat that doesn't exist
    // for the user.
    expect([textsOf(chat), sentTo(/\/api\/agent|cancel/), isBusy(chat), chatIdOf(chat)]).toEqual([
      [],
      [],
      false,
      null,
    ]);
    expect(alerts).toHaveLength(alertCount);
  });

  test('leaves out what is removed during its upload, and what is added then waits', async () => {
    const { chat, sentTo, fault } = await startTestChat();
    await fault({ path: '/api/attachments/signed-url', delay: 60_000 });
    // The id is also the name, as the request is compared by name and the composer by id.
    const [kept, wrong, late] = ['kept', 'wrong', 'late'].map((id) => ({ ...pickFile(), id, name: id }));
    // This narrows the types: the destructured elements may be undefined for the compiler.
    if (!kept || !wrong || !late) throw new Error('There are no files.');
    // A large file is uploaded alone, so the next one waits for it.
    patch(chat.next, { recipe, attachments: [{ ...wrong, size: 5_000_000 }, kept] });
    // Going by the expectations below, preset 0 has the id “image” and preset 4 “research”.
    armPreset(chat.next, HARNESS_PRESETS[0] ?? null);
    armSkill(chat.next, { id: 's1', name: 'Sums' });
    setScope(chat, { contexts: [reef, cove] });
    chat.draft.type('Repeat: only this');
    const sending = say(chat);
    // This also checks that removing a file cancels its upload, which would take a minute here.
    await until(() => jest.mocked(fetch).mock.calls.some(([url]) => /attachments/.test(String(url))));
    // These four removals concern the message that is being uploaded, so they still have to change
    // what is sent. Its preset isn't removed and has to stay “image”.
    removeAttachments(chat.next, [wrong]);
    dismissRecipe(chat);
    disarmSkill(chat.next, 's1');
    removeFromScope(chat, 'contexts', 'cove');
    // From here on, things are added while the message is on its way. They belong to the next
    // message, even where they have the same kind as something just removed, like the recipe “r2”.
    addAttachments(chat.next, [late]);
    armPreset(chat.next, HARNESS_PRESETS[4] ?? null);
    armSkill(chat.next, { id: 's2', name: 'Maps' });
    pendingRecipe.set({ ...recipe, metadata: { ...recipe.metadata, id: 'r2' }, settings: {} });
    applyPendingRecipe(chat);
    await sending;
    await untilSettled(chat);

    // The message is the bare typed text, without the dismissed recipe's prompt. “research” was
    // armed before this request was made, yet the request still has “image”.
    expect(sentTo(TURNS)).toEqual([
      expect.objectContaining({
        message: 'Repeat: only this',
        attachments: [expect.objectContaining({ name: 'kept' })],
        selectedProjectIds: ['reef'],
        presetId: 'image',
      }),
    ]);
    // This passes both if `skillIds` is absent and if it is an empty list; a single id in it would
    // fail.
    expect(sentTo(TURNS)[0]).not.toMatchObject({ skillIds: expect.arrayContaining([expect.any(String)]) });
    expect(chat.next.snapshot()).toMatchObject({
      attachments: [{ id: 'late' }],
      recipe: { metadata: { id: 'r2' } },
      preset: { id: 'research' },
      skills: [{ id: 's2' }],
    });
  });

  test('keeps its files while an earlier message is edited', async () => {
    const { chat, sentTo, fault } = await startTestChat();
    await say(chat, 'Repeat: one');
    await untilSettled(chat);
    await fault({ path: '/api/attachments', delay: 300 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: with a file');
    const sending = say(chat);
    // The first message is the one that was already answered, not the one being uploaded.
    const [asked] = chat.messages.getMessages();
    // The condition is for the types. If there were no message, the draft wouldn't hold “Repeat:
    // one” below and the test would fail.
    if (asked) editAndResend(chat, asked);
    await sending;
    await untilSettled(chat);
    expect(sentTo(TURNS)[1]).toMatchObject({
      message: 'Repeat: with a file',
      attachments: [{ name: 'boats.csv' }],
    });
    // The composer now has the edited message, which had no file. The picked file went with the
    // send that was under way and may not appear here as well.
    expect([chat.draft.text(), chat.next.snapshot().attachments]).toEqual(['Repeat: one', []]);
  });

  // The first value completes the test's name, the second decides whether the chat is left and
  // opened again before the edit.
  test.each([
    ['', false],
    [', even after its chat was left', true],
  ])('returns to the composer when it is edited during its upload%s', async (_, leaves) => {
    const { chat, sentTo, fault } = await startTestChat();
    // The chat is stored beforehand so that it has an id to come back to.
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    await fault({ path: '/api/attachments', delay: 300 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: a tpyo');
    const sending = say(chat);
    // `uploadingId` is set while a message uploads, so the steps after this fall within the delay.
    await until(() => chat.conversation.snapshot().uploadingId);
    // Text typed in the meantime may not keep the message from returning. The check below
    // therefore asks only that the draft contains the returned text.
    chat.draft.type('And');
    if (leaves) openConversation(chat, null);
    if (leaves) openConversation(chat, chatId);
    await until(() => textsOf(chat).length > 0);
    const [shown] = chat.messages.getMessages();
    if (shown) editAndResend(chat, shown);
    // False means that the edit took the message back before any turn was requested, as the empty
    // lists below confirm.
    expect(await sending).toBe(false);
    expect([chat.draft.text(), chat.next.snapshot().attachments.length]).toEqual([
      expect.stringContaining('Repeat: a tpyo'),
      1,
    ]);
    expect([textsOf(chat), sentTo(TURNS)]).toEqual([[], []]);
  });

  test('returns with its file if its menu was opened during the upload, and “Edit” is pressed later', async () => {
    const { chat, fault } = await startTestChat();
    await fault({ path: '/api/attachments', delay: 200 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: a tpyo');
    const sending = say(chat);
    await until(() => chat.conversation.snapshot().uploadingId);
    chat.draft.type('And');
    await until(() => textsOf(chat).length > 0);
    // The message is read before the send has finished and used only after the turn has settled,
    // like a menu that stayed open. `editAndResend` gets this older object and still has to find
    // the file.
    const [shown] = chat.messages.getMessages();
    await sending;
    await untilSettled(chat);
    if (shown) editAndResend(chat, shown);
    expect(chat.next.snapshot()).toMatchObject({
      userText: 'Repeat: a tpyo',
      attachments: [{ name: 'boats.csv' }],
    });
  });

  test('keeps its file when its chat is left during the upload', async () => {
    const { chat, sentTo } = await startTestChat();
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: with a file');
    handleSend(chat);
    await until(() => chat.conversation.snapshot().uploadingId);
    // Leaving during an upload lets the send go on. Leaving while `handleSend` still waits for a
    // photo to load is different: a later test expects an alert and no turn then.
    openConversation(chat, null);
    await until(() => sentTo(TURNS).length > 0);
    expect(sentTo(TURNS)).toMatchObject([{ attachments: [{ name: 'boats.csv' }] }]);
  });

  test('that fails returns with its own file, and a text written since then waits with its own', async () => {
    const { chat, fault } = await startTestChat();
    // An agent needs a stored chat first.
    setAgentMode(chat, true);
    // The delay leaves time to write the second message before the first one fails.
    await fault({ method: 'POST', path: '/api/chats', delay: 300, status: 503, times: 3 });
    setAttachments(chat.next, [pickFile()]);
    chat.draft.type('First');
    const sending = say(chat);
    await until(() => textsOf(chat).length === 2);
    chat.draft.type('Second');
    addAttachments(chat.next, [{ ...pickFile(), id: 'late' }]);
    expect(await sending).toBe(false);
    // The failed message takes the composer back, and the newer one is set aside: its text in
    // `waiting`, its file in `later`. Neither file may end up with the other text; “f1” is the id
    // that `pickFile` gives.
    expect(chat.next.snapshot()).toMatchObject({
      userText: 'First',
      waiting: 'Second',
      attachments: [{ id: 'f1' }],
      later: { attachments: [{ id: 'late' }] },
    });
  });

  test('waits for a photo from iCloud until the user presses stop, and not again after that', async () => {
    const { chat, sentTo } = await startTestChat();
    // This promise never settles, so a send that waits for it can end only by being stopped.
    const reading = [new Promise(() => {})];
    chat.draft.type('Repeat: without it');
    handleSend(chat, reading);
    // The chat has to be busy as soon as `handleSend` returns, before anything is loaded, or there
    // would be nothing to stop.
    expect(isBusy(chat)).toBe(true);
    stopTurn(chat);
    // The same unfinished promise is passed again. The message can only go out if the second send
    // no longer waits for it.
    handleSend(chat, reading);
    await until(() => sentTo(TURNS).length > 0);
    await untilSettled(chat);
  });

  test('says so if another chat is opened before its photo has loaded', async () => {
    const { chat, alerts, sentTo } = await startTestChat();
    chat.draft.type('Repeat: not for everybody');
    handleSend(chat, [wait(50)]);
    openConversation(chat, null);
    // The alert has to be there as soon as the other chat is opened, not only when the photo has
    // loaded.
    expect(alerts).toMatchObject([{ title: 'A message wasn’t sent' }]);
    // The photo is ready after 50, so by now a send that had merely been waiting would have gone
    // out, in the wrong chat.
    await wait(100);
    expect([sentTo(TURNS), chat.draft.text()]).toEqual([[], 'Repeat: not for everybody']);
  });

  test('of which everything is removed meanwhile doesn’t begin', async () => {
    const { chat, sentTo, fault } = await startTestChat();
    await fault({ path: '/api/attachments', delay: 200 });
    patch(chat.next, { attachments: [pickFile()] });
    const sending = say(chat);
    // There is neither text nor recipe, so the file is the whole message, and without it nothing
    // is left to send.
    setAttachments(chat.next, []);
    expect([await sending, sentTo(TURNS), textsOf(chat), isBusy(chat)]).toEqual([false, [], [], false]);
    // The outbox has to be empty too, or the abandoned message could still be waiting there to be
    // sent.
    expect([outbox.snapshot(), chat.next.snapshot().attachments]).toEqual([[], []]);
  });

  test('a regenerated reply uses what was sent with its message, and nothing from the composer', async () => {
    const { chat, sentTo } = await startTestChat();
    armPreset(chat.next, HARNESS_PRESETS[0] ?? null);
    armSkill(chat.next, { id: 's0', name: 'Kites' });
    await say(chat, 'A red kite');
    await untilSettled(chat);
    const attachments = [pickFile()];
    patch(chat.next, { attachments });
    // This skill is armed after the message was sent, so it belongs to the next one: the new reply
    // has to use “s0” and not “s1”.
    armSkill(chat.next, { id: 's1', name: 'Sums' });
    regenerateLastReply(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS)[1]).toMatchObject({ presetId: 'image', skillIds: ['s0'] });
    expect(sentTo(TURNS)[1]).not.toHaveProperty('attachments');
    expect(chat.next.snapshot()).toMatchObject({ attachments, preset: null, skills: [{ id: 's1' }] });
    const asked = chat.messages.getMessages().findLast(({ role }) => role === 'user');
    if (asked) editAndResend(chat, asked);
    // Editing brings the message's own skill back behind the one already armed. Where a text is
    // waiting in the composer, the two sets are kept apart instead, as a test further down shows.
    expect(chat.next.snapshot()).toMatchObject({
      preset: { id: 'image' },
      skills: [{ id: 's1' }, { id: 's0' }],
    });
  });

  test('a message keeps its preset and skills if it is sent again after a restart', async () => {
    const { chat, restart, sentTo } = await startTestChat();
    armPreset(chat.next, HARNESS_PRESETS[0] ?? null);
    armSkill(chat.next, { id: 's0', name: 'Kites' });
    await say(chat, 'A red kite');
    await untilSettled(chat);
    const chatId = chatIdOf(chat);
    // `next` is the chat after the restart and replaces `chat` from here on. `sentTo` keeps
    // counting across both, so the new turn is at index 1.
    const next = await restart();
    openConversation(next, chatId);
    await until(() => textsOf(next).length === 2);
    const [asked, reply] = next.messages.getMessages();
    if (reply) openMessageActions(next, reply);
    // After the restart, the question's `chosen` is filled in only once the reply's actions have
    // been opened. Regenerating before that could miss the preset and the skills.
    await until(() => next.messages.getMessage(asked?.id ?? '')?.chosen);
    regenerateLastReply(next);
    await untilSettled(next);
    expect(sentTo(TURNS)[1]).toMatchObject({ presetId: 'image', skillIds: ['s0'] });
  });

  test('a regenerated reply answers its question again, with the recipe, and not a later remark', async () => {
    const { chat, sentTo } = await startTestChat();
    const recipeMetadata = { id: 'r', name: 'Offers', icon: '', color: '', variables: [] };
    // The messages are put in directly, without a turn, so the regenerated one is the first
    // request. The user message nearest to the reply is a remark, marked by `harnessSteer`, and
    // has to be passed over to reach the question.
    chat.messages.replaceAll([
      { id: 'question', role: 'user', content: 'Compare the offers', createdAt: 1, recipeMetadata },
      { id: 'remark', role: 'user', content: 'in euros', createdAt: 2, harnessSteer: 'delivered' },
      { id: 'reply', role: 'assistant', content: 'The first', createdAt: 3 },
    ]);
    regenerateLastReply(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS)[0]).toMatchObject({ message: 'Compare the offers', recipeMetadata });
  });

  test('an edited message keeps its preset, and so does the text that waits meanwhile', async () => {
    const { chat, sentTo } = await startTestChat();
    const arm = (preset: number, ...skillIds: string[]) => {
      armPreset(chat.next, HARNESS_PRESETS[preset] ?? null);
      for (const id of skillIds) armSkill(chat.next, { id, name: id });
    };
    arm(0, 's1', 's2');
    await say(chat, 'A red kite');
    await untilSettled(chat);
    chat.draft.type('and the moon');
    // These are armed for the text that is being typed, after the first message has taken “s1” and
    // “s2” with it.
    arm(4, 's3', 's4');
    const [asked] = chat.messages.getMessages();
    // Editing sets the typed text aside together with its preset and skills. `handleSend` then
    // sends only the edited message's own set, and the other set is back once that turn has
    // settled.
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

  test('in an existing chat shows its message once, and only after the upload', async () => {
    const { chat, fault } = await startTestChat();
    await say(chat, 'Repeat: one');
    await untilSettled(chat);
    await fault({ path: '/api/attachments', delay: 200 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('approval');
    const sending = say(chat);
    // This is well within the delay of 200, so the upload is still running and only the earlier
    // question and reply may be visible.
    await wait(50);
    expect(textsOf(chat)).toEqual(['Repeat: one', 'one']);
    await sending;
    // The turn now waits for the user's approval, so this waits for the approval and not for the
    // turn to settle.
    await until(() => firstApproval(chat.interaction.snapshot()));
    const [, , asked, ...others] = chat.messages.getMessages();
    expect(asked).toMatchObject({ content: 'approval' });
    // One message after the question means just the reply, so the question wasn't added twice.
    // Without `harnessSteer` it is a question that began its own turn, not a remark within
    // another.
    expect([asked?.harnessSteer, others.length]).toEqual([undefined, 1]);
  });

  test('of a stored message leaves out its old document, and then restores what was being typed', async () => {
    const { chat, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    // The stored text includes a document that was open at the time. Both ways of sending it
    // again, regenerating and editing, have to drop the block and keep only “Repeat: shorter”.
    const content = 'Repeat: shorter\n\n[CANVAS_CONTEXT type="code"]\nold document\n[/CANVAS_CONTEXT]';
    await storeRows('messages', [
      { chat_id: chatId, role: 'user', content },
      { chat_id: chatId, role: 'assistant', content: 'shorter' },
    ]);
    openConversation(chat, chatId);
    await until(() => textsOf(chat).length === 2);
    chat.draft.type('half a thought');
    setAttachments(chat.next, [pickFile()]);
    // This is a function so that each call reads the composer as it is then, during the edit and
    // after the send.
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

  // The first row's content stands in for a message that had a file but no text. Editing it gives
  // an empty draft, and sending that again has to produce the same sentence.
  test.each([
    ['', 'Please review the attached files.'],
    ['Repeat: two boats', 'Repeat: two boats'],
  ])('of a stored message with a file and the text "%s" includes the file', async (words, content) => {
    const { chat, sentTo } = await startTestChat();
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
    // One turn comes from regenerating and one from the edit. Both carry the stored file with the
    // address it already had.
    expect(sentTo(TURNS)).toMatchObject(Array(2).fill({ message: content, attachments: [boats] }));
  });

  // The token is refused once during the upload and once at the turn itself, as the send has to
  // recover at either step. Exactly two texts show that the repeated request added no second
  // message.
  test.each(['/api/attachments', '/api/chat/harness'])(
    'whose token is refused at %s renews it and arrives once',
    async (path) => {
      const { chat, fault, alerts } = await startTestChat();
      await fault({ method: 'POST', path, expireToken: true });
      patch(chat.next, { attachments: [pickFile()] });
      chat.draft.type('Repeat: late clock');
      await say(chat);
      await untilSettled(chat);
      expect([textsOf(chat), alerts]).toEqual([['Repeat: late clock', 'late clock'], []]);
    },
  );

  test('before its chat has loaded is shown below the earlier messages, even if the device’s clock is slow', async () => {
    const { chat } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    await storeRows('messages', [{ chat_id: chatId, role: 'user', content: 'Before' }]);
    // The real function is kept before it is replaced; otherwise the mock would call itself
    // without end.
    const now = Date.now;
    // 86,400,000 milliseconds are one day, so the new message gets yesterday's time while “Before”
    // was stored before the clock was set back. Sorted by the device's time alone, it would land
    // above the earlier message.
    const lateClock = jest.spyOn(Date, 'now').mockImplementation(() => now() - 86_400_000);
    openConversation(chat, chatId);
    // The clock is restored even if the send fails, so nothing after this runs with the wrong
    // time.
    await say(chat, 'questions').finally(() => lateClock.mockRestore());
    await until(() => textsOf(chat).includes('Before'));

    const [first, second] = chat.messages.getMessages();
    expect([first?.content, second?.content]).toEqual(['Before', 'questions']);
    expect(first?.createdAt).toBeLessThanOrEqual(second?.createdAt ?? 0);
  });

  test('before its canvas has loaded still includes the open document', async () => {
    const { chat, sentTo, fault } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    const tabs = [{ id: 'log', type: 'markdown', title: 'Log', code: 'Fog until noon.' }];
    const workspace = normalizeCanvasWorkspace({ tabs, activeTabId: 'log' });
    await putServerDraft(chatId, { workspace, version: 0 });
    // The canvas takes 1500 to load and nothing here waits for it. The send itself has to, or the
    // document would be missing from its message.
    await fault({ method: 'GET', path: `/api/chats/${chatId}/canvas`, delay: 1500 });
    openConversation(chat, chatId);
    chatCanvas.showChat(chatId);
    await say(chat, 'Repeat: shorter');
    expect(sentTo(TURNS)[0].message).toContain('Fog until noon.');
    await untilSettled(chat);
    // `chatCanvas` is a store of its own, shared by the tests here, so it is told to show no chat
    // again.
    chatCanvas.showChat(null);
  });

  test('to an agent before its chat has loaded includes the earlier messages', async () => {
    const { chat, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    await storeRows('messages', [{ chat_id: chatId, role: 'user', content: 'Before' }]);
    openConversation(chat, chatId);
    setAgentMode(chat, true);
    patch(chat.next, { attachments: [pickFile()] });
    await say(chat, 'Repeat: after');
    // The agent's request carries a list of messages. A send that didn't wait for the chat to load
    // would have only the new one in it.
    const texts = sentTo(/api\/agent$/)[0].messages.map(({ content }: { content: string }) => content);
    expect(texts).toEqual(['Before', expect.stringContaining('Repeat: after')]);
    await untilSettled(chat);
  });

  // Each row gives the typed text, the turns sent, the draft left over and the preset still armed.
  // An unknown command such as “/nothing here” is not sent and stays in the draft, while
  // “/research Repeat: this” sends just the part after the command.
  test.each([
    ['/image', [], '', 'image'],
    ['/nothing here', [], '/nothing here', 'image'],
    ['/research Repeat: this', [['Repeat: this', 'research']], '', undefined],
  ])('of "%s"', async (typed, sent, left, armed) => {
    const { chat, sentTo } = await startTestChat();
    // A bare command arms its preset and sends nothing, so every row starts with “image” armed.
    // Typing “/image” again leaves it armed, while “/research” with a text uses its own preset for
    // that message and leaves none armed afterwards.
    chat.draft.type('/image');
    handleSend(chat);
    chat.draft.type(typed);
    handleSend(chat);
    await untilSettled(chat);
    expect(sentTo(TURNS).map(({ message, presetId }) => [message, presetId])).toEqual(sent);
    expect([chat.draft.text(), chat.next.snapshot().preset?.id]).toEqual([left, armed]);
  });
});
