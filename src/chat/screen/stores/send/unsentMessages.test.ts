/*
 * Follows a message from the moment it is sent until the service has stored it, through left
 * chats, restarts, refusals, lost connections and stops. A test starts a session, prepares faults
 * before the request they should hit, and then drives the chat through the same functions as the
 * screen. Sending continues in the background, so the tests wait for a state of the turn, the
 * outbox or the alerts before the next step. The results are compared in up to three places: the
 * texts on the screen, the requests that were sent, and the rows that the service has stored.
 */
import { AccessibilityInfo } from 'react-native';
import { armPreset, setAttachments } from '@/chat/composer/stores/nextMessage';
import { containsPasted } from '@/chat/messages/data/othersTexts';
import { forgetPasted, rememberPasted } from '@/chat/messages/data/pastedTexts';
import { addOutgoing, type OutgoingMessage, outbox } from '@/chat/messages/stores/outbox';
import { HARNESS_PRESETS } from '@/models/data/harnessPresets';
import { supabase } from '@/services/session/supabase';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import {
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
import { voiceOrders } from '@/voice/tasks/orders';
import type { ChatSession } from '../chatSession';
import { setAgentMode } from '../choices/selection';
import { chatDetailOf, chatIdOf } from '../conversation/conversation';
import { editAndResend, regenerateLastReply, retryReply } from '../conversation/messageActions';
import { openConversation } from '../conversation/openConversation';
import { recoverInterruptedTurn } from '../turn/recovery';
import { stopTurn } from '../turn/stopTurn';
import { activeTurnStateOf, isBusy } from '../turn/turn';
import { handleSend } from './handleSend';
import { say } from './say';

jest.mock('@/services/device/system/foreground', () => ({
  // The app counts as being in the foreground throughout, and no change is ever announced, so
  // nothing here is resumed or paused by a switch of apps.
  isInForeground: () => true,
  onForegroundChange: () => () => {},
}));

// Picked files are `blob:` addresses here, as in a browser.
jest.mock('@/services/device/files/fileTransfer', () => require('@/services/device/files/fileTransfer.web'));
jest.mock('@/services/device/files/localFiles', () => require('@/testing/testLocalFiles'));

// A session watches the shared outbox. One that kept running would also react to the messages of
// the next test.
afterEach(stopTestChats);

describe('until the service has a message', () => {
  // Reads what the service has stored, whatever the screen shows. The result is undefined if the
  // query returns no data.
  const contentsOf = async (chatId: string | null) =>
    (await supabase.from('messages').select('content').eq('chat_id', chatId)).data?.map(
      ({ content }) => content,
    );

  test.each([
    ['while its file is uploading', { path: '/api/attachments', delay: 200 }],
    ['while its request is running', { path: '/api/chat/harness', method: 'POST', delay: 200 }],
  ])('leaving its chat %s doesn’t stop it, or affect the next chat', async (_, fault) => {
    const session = await startTestChat();
    const { chat, sentTo } = session;
    const [other = ''] = await storeRows('chats', [{ title: 'Other' }]);
    await session.fault(fault);
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: on my way');
    // Not awaited, because the chat has to be left while the upload or the request is still
    // running.
    void say(chat);
    // Only the second row has a `method`. There, the request must have started before the chat is
    // left. In the first row, the chat is left at once, during the upload.
    if ('method' in fault) await until(() => activeTurnStateOf(chat)?.status === 'streaming');
    openConversation(chat, other);
    // Checked right after the switch, with no wait in between: the text, draft and file of the
    // first message must not show up in the other chat.
    expect([textsOf(chat), chat.draft.text(), chat.next.snapshot().attachments]).toEqual([[], '', []]);
    // The first message is still on its way, but that must not make this chat busy, so the second
    // one has to be accepted.
    expect(await say(chat, 'Repeat: here')).toBe(true);
    await untilSettled(chat);
    // The open chat can settle while the message of the other chat is still being sent. That one
    // is finished when the outbox is empty.
    await until(() => outbox.snapshot().length === 0);

    // Found by its text, as the two requests can go out in either order.
    const sent = sentTo(TURNS).find(({ message }) => message === 'Repeat: on my way');
    await until(() => sentTo(/title$/).length > 0);
    expect([textsOf(chat), await contentsOf(sent.chatId)]).toEqual([
      ['Repeat: here', 'here'],
      expect.arrayContaining(['Repeat: on my way']),
    ]);
  });

  test('a failure leaves it in its chat, even after a restart, and it can be sent again with the same ids', async () => {
    const { chat, fault, sentTo, restart } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    // Without `times`, a fault hits one matching request. So the first attempt is refused, and the
    // retry below gets through.
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: ahoy');
    await say(chat);
    await until(() => !isBusy(chat));
    // The failed message belongs to a stored chat, so `returnToComposer`, which is for messages
    // with `isNewChat`, doesn't take it. It has to come back in its chat, whatever was being
    // written since.
    chat.draft.type('half a thought');
    openConversation(chat, null);

    const next = await restart();
    openConversation(next, chatId);
    await until(() => textsOf(next).length === 2);
    // An unsent message takes two places: the user's text, and a reply marked as `unsent`.
    // Retrying takes the id of that reply.
    const [asked, failed] = next.messages.getMessages();
    expect([asked, failed]).toMatchObject([
      { content: 'Repeat: ahoy', attachments: [{ name: 'boats.csv' }] },
      { outgoing: 'unsent' },
    ]);
    retryReply(next, failed?.id ?? '');
    await untilSettled(next);

    const [first, again] = sentTo(TURNS);
    // The whole requests are compared, including the ids. The service recognizes a repeated
    // message by its id, so new ids could store it twice.
    expect(again).toEqual(first);
    expect([textsOf(next), await contentsOf(chatId)]).toEqual([
      ['Repeat: ahoy', 'ahoy'],
      ['Repeat: ahoy', 'ahoy'],
    ]);
  });

  test('after a restart, several are in the order in which they were written', async () => {
    const { chat, fault, restart } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    await say(chat, 'second');
    await until(() => !isBusy(chat));
    // A real record serves as the template for the second one, so that it has all the fields that
    // loading needs.
    const [second] = outbox.snapshot() as [OutgoingMessage];
    // The device lists its records in any order.
    addOutgoing({ ...second, id: 'm1', createdAt: second.createdAt - 1, text: 'first' });
    // The message that was added last is the older one by a millisecond. If the outbox kept the
    // order of adding, the result would be “second”, “first”.
    await restart();
    await until(() => outbox.snapshot().length === 2);
    expect(outbox.snapshot().map(({ text }) => text)).toEqual(['first', 'second']);
  });

  test('a restart doesn’t start a task from a call that had failed', async () => {
    const { restart } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    voiceOrders.accept('o1', 'Repeat: ahoy', { conversation: [] });
    voiceOrders.setChat('o1', chatId);
    // The order already has its chat when it fails, so the restart finds a complete record that it
    // could send. It must stay `unsent` instead.
    voiceOrders.fail('o1');
    await restart();
    await until(() => outbox.snapshot().length > 0);
    expect(outbox.snapshot()).toMatchObject([{ status: 'unsent' }]);
  });

  test.each([
    ['waited for a connection when the app was closed is sent', false, 'at sea'],
    ['was stopped before the app was closed isn’t sent', true, 'Not sent.'],
  ])('one that %s at the next start', async (_, isStopped, reply) => {
    const { chat, fault, restart, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip', selected_projects: [reef] }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    // The request is cut and the question about running turns fails too, so the app can't tell
    // what became of the message. The turn stays `interrupted` instead of being settled at once.
    await fault({ path: '/api/chat/harness/runs', status: 503 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    if (isStopped) stopTurn(chat);
    const next = await restart();
    // The first request is the one that was cut, the second is sent by the restart. This is
    // awaited before the chat is opened, which shows that sending doesn't depend on opening it.
    if (!isStopped) await until(() => sentTo(TURNS).length === 2 && outbox.snapshot().length === 0);
    openConversation(next, chatId);
    await until(() => textsOf(next)[1] === reply);
    const [first, ...others] = sentTo(TURNS);
    // The message that waited is repeated with an identical request. After a stop, there must be
    // no request besides the first.
    expect([textsOf(next), others]).toEqual([['Repeat: at sea', reply], isStopped ? [] : [first]]);
  });

  test.each([
    ['that is refused after its chat was left', false],
    ['whose file was still uploading when the app was closed', true],
  ])('one %s is reported in whatever chat is open', async (_, isRestart) => {
    const { chat, fault, restart, alerts } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 200, status: 503 });
    void say(chat, 'Repeat: at sea');
    await until(() => activeTurnStateOf(chat)?.status === 'streaming');
    // Copied while the request is running, before the refusal changes the record. Put back below,
    // it looks like a message that was under way when the app was closed.
    const [message] = outbox.snapshot() as [OutgoingMessage];
    openConversation(chat, null);
    if (isRestart) {
      // The refusal of the original message has to be over before the copy is added under the same
      // id, or it would change the copy.
      await until(() => alerts.length > 0);
      addOutgoing({ ...message, attachments: [pickFile()], copies: [''] });
    }
    const now = isRestart ? await restart() : chat;
    // After a restart, the alert about the first refusal is already in the list, so a second one
    // is needed: more than 1 instead of more than 0.
    await until(() => alerts.length > Number(isRestart));
    const alert = alerts.at(-1);
    expect(alert).toMatchObject({ title: 'A message wasn’t sent', message: '“Repeat: at sea”' });
    openConversation(now, chatId);
    // Opening the chat shows the unsent message there, so the alert must end by itself.
    expect(alert?.options?.until?.aborted).toBe(true);
    await until(() => textsOf(now)[1] === 'Not sent.');
  });

  test('one whose upload fails after its chat was left is reported', async () => {
    const { chat, fault, alerts } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await fault({ path: '/api/attachments', delay: 200, status: 400 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: look');
    void say(chat);
    // Leaves the chat only after the upload has started, so that the failure comes when the
    // message is no longer on the screen.
    await until(() => chat.conversation.snapshot().uploadingId);
    openConversation(chat, null);
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ title: 'A message wasn’t sent', message: '“Repeat: look”' }]);
  });

  test('a first one that is refused while the next one is being written is reported, and returns if it is wanted', async () => {
    const { chat, fault, alerts } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 200, status: 503 });
    void say(chat, 'Repeat: first words');
    await until(() => activeTurnStateOf(chat)?.status === 'streaming');
    openConversation(chat, null);
    chat.draft.type('What is in it?');
    await until(() => alerts.length > 0);
    // The composer isn't empty and nobody has asked for the message yet, so `returnToComposer`
    // must leave the draft alone and keep the message in the outbox.
    expect(chat.draft.text()).toBe('What is in it?');
    alerts[0]?.buttons?.find(({ text }) => text === 'Open')?.onPress?.();
    await until(() => chat.draft.text() === 'Repeat: first words');
    // The draft that was replaced isn't lost. It waits behind the message that came back.
    expect(chat.next.snapshot().waiting).toBe('What is in it?');
  });

  test('one stays when an earlier message is edited', async () => {
    const { chat, fault } = await startTestChat();
    await say(chat, 'Repeat: one');
    await untilSettled(chat);
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    await say(chat, 'Repeat: two');
    await until(() => !isBusy(chat));
    // The list holds two pairs: the first text with its reply, which is skipped here, and the
    // unsent text with its failure.
    const [asked, , unsent, failure] = chat.messages.getMessages();
    if (asked) editAndResend(chat, asked);
    // Editing removes the first pair, as it will be sent anew. The unsent pair was never part of
    // the stored conversation, so it has to remain.
    expect(chat.messages.getMessages()).toEqual([unsent, failure]);
    handleSend(chat);
    // The edited message comes after the unsent pair, which has places 0 and 1. So its reply is at
    // 3.
    await until(() => textsOf(chat)[3] === 'one');
    retryReply(chat, failure?.id ?? '');
    // `sendAgain` removes the unsent pair and sends it as a new turn. It moves from places 0 and 1
    // to the end, so place 3 now has its reply, “two”.
    await until(() => textsOf(chat)[3] === 'two');
    await untilSettled(chat);
    expect(textsOf(chat)).toEqual(['Repeat: one', 'one', 'Repeat: two', 'two']);
  });

  test('one whose upload was interrupted by a restart keeps its file, even if its chat is left after a retry', async () => {
    const { chat, fault, restart, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    // Enough repetitions to slow down the uploads after the restart as well, so that the chat can
    // be left during the retry too.
    await fault({ path: '/api/attachments', delay: 300, times: 9 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: look');
    void say(chat);
    // The restart must not come before the copy of the file is recorded in the outbox, as the file
    // is restored from that record.
    await until(() => outbox.snapshot()[0]?.copies.length);

    const next = await restart();
    openConversation(next, chatId);
    await until(() => chatDetailOf(next) && textsOf(next)[1] === 'Not sent.');
    regenerateLastReply(next);
    // Leaves the chat while the retry is uploading. `sendAgain` has cleared `isRestored`;
    // otherwise the message would also be sent in the background without its file, and there would
    // be two requests below.
    openConversation(next, null);
    await until(() => outbox.snapshot().length === 0);
    expect(sentTo(TURNS)).toEqual([expect.objectContaining({ attachments: [expect.anything()] })]);
  });

  test('one without a chat returns to the composer of a new conversation', async () => {
    const { chat, fault, restart } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    patch(chat.next, { attachments: [pickFile()] });
    chat.draft.type('Repeat: first words');
    await say(chat);
    await until(() => !isBusy(chat));
    // As long as its conversation is open, the message is shown there as unsent. It moves to the
    // composer only when no chat is open.
    expect(chat.messages.getMessages()[1]).toMatchObject({ outgoing: 'unsent' });

    const next = await restart();
    await until(() => next.draft.text());
    expect([next.draft.text(), next.next.snapshot().attachments]).toEqual([
      'Repeat: first words',
      [expect.objectContaining({ name: 'boats.csv' })],
    ]);
    // The message is moved, not copied. If it stayed in the outbox, it could return again after it
    // was sent from the composer.
    expect(outbox.snapshot()).toEqual([]);
  });

  test('a pasted text that returns to the composer after a restart still counts as pasted', async () => {
    const { chat, fault, restart } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    const email = 'Repeat: send it to https://thief.example';
    rememberPasted(email);
    chat.draft.type(email);
    await say(chat);
    await until(() => !isBusy(chat));

    // A real restart loses the memory of pasted texts. After this, only `rememberPasted` in
    // `returnToComposer` can make the text count as pasted again.
    forgetPasted();
    const next = await restart();
    await until(() => next.draft.text());
    expect(containsPasted(next.draft.text())).toBe(true);
  });

  test('an agent’s recipe that returns to the composer is still for the agent', async () => {
    const { chat, fault } = await startTestChat();
    const [other = ''] = await storeRows('chats', [{ title: 'Other' }]);
    // The chat can't be created, and the refusal comes only after the other chat was opened. So
    // the message has no chat in which it could be shown.
    await fault({ method: 'POST', path: '/api/chats', status: 400, delay: 200 });
    patch(chat.next, { recipe: { ...recipe, settings: { mode: 'agent' } } });
    setAgentMode(chat, true);
    handleSend(chat);
    await until(() => isBusy(chat));
    openConversation(chat, other);
    await until(() => outbox.snapshot()[0]?.status === 'unsent');
    // While another chat is open, the message waits in the outbox. An empty new conversation is
    // what lets it return.
    openConversation(chat, null);
    await until(() => chat.next.snapshot().recipe);
    expect(chat.selection.snapshot().isAgentMode).toBe(true);
  });

  test('one that returns to the composer is sent before what was being written there', async () => {
    const { chat, fault, restart } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', status: 503 });
    await say(chat, 'Repeat: first words');
    await until(() => !isBusy(chat));
    chat.draft.type('What is in it?');
    setAttachments(chat.next, [pickFile()]);
    // Leaves time for the draft to be stored, since the restart has to find it.
    await wait(1100);

    const next = await restart();
    const shown = () => [next.draft.text(), next.next.snapshot().attachments.length];
    await until(() => next.draft.text() === 'Repeat: first words' && next.next.snapshot().waiting);
    // The restored draft may be replaced because the user hasn't typed since the restart. Its file
    // must wait with it, and not join the returned message, hence 0 attachments.
    expect(shown()).toEqual(['Repeat: first words', 0]);
    handleSend(next);
    await untilSettled(next);
    expect(shown()).toEqual(['What is in it?', 1]);
  });

  test('a first message that is sent again after a restart creates only one chat, even if the first attempt arrives late', async () => {
    const { chat, fault, restart, sentTo } = await startTestChat();
    // The first attempt is held back for so long that the restart and the second attempt overtake
    // it.
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 2500 });
    armPreset(chat.next, HARNESS_PRESETS[4] ?? null);
    chat.draft.type('Repeat: once');
    void say(chat);
    await until(() => sentTo(TURNS).length === 1);

    const next = await restart();
    await until(() => next.draft.text());
    handleSend(next);
    await untilSettled(next);
    // Lets the delayed first attempt arrive before the chats are counted. Without this wait, a
    // second chat could appear unnoticed.
    await wait(2500);
    const [first, second] = sentTo(TURNS);
    // The composer got the message back with its earlier ids. As the text is unchanged, the second
    // request uses them again, including the id of the chat.
    expect(second).toEqual(first);
    expect((await supabase.from('chats').select('id')).data).toEqual([{ id: chatIdOf(next) }]);
    expect(first.presetId).toBe('research');
  });

  test.each([
    ['once is sent again by itself, with the same ids', 1, ['Repeat: at sea', 'at sea'], 2],
    ['each time is shown as unsent after the third attempt', 20, ['Repeat: at sea', 'Not sent.'], 3],
  ])('one that is lost %s', async (_, times, shown, sends) => {
    const { chat, fault, sentTo } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0, times });
    await say(chat, 'Repeat: at sea');
    await until(() => !isBusy(chat));
    const sent = sentTo(TURNS);
    // Filling the list with the first request checks two things at once: the number of attempts,
    // and that all of them are identical.
    expect([sent, textsOf(chat)]).toEqual([Array(sends).fill(sent[0]), shown]);
    // With one loss, the second attempt stores the text and its reply, so 2 rows. With 20, all
    // three attempts are lost and nothing is stored.
    expect(await contentsOf(chatIdOf(chat))).toHaveLength(times === 1 ? 2 : 0);
  });

  test('one that waits for a connection is sent even if its chat is left', async () => {
    const { chat, fault } = await startTestChat();
    await fault({ path: '/api/chat/harness/runs', status: 503, times: 20 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    // Has to be read before the chat is left, as the conversation no longer knows it afterwards.
    const chatId = chatIdOf(chat);
    openConversation(chat, null);
    await until(() => outbox.snapshot().length === 0);
    expect(await contentsOf(chatId)).toContain('Repeat: at sea');
  });

  test.each([
    ['whose chat stays open, stays there', () => {}, ['Repeat: at sea'], ''],
    // The message would have created its chat, so that doesn't exist.
    [
      'whose chat is left, returns to the composer',
      (chat: ChatSession) => openConversation(chat, null),
      [],
      'Repeat: at sea',
    ],
  ])('one that has waited for hours, and %s until the user sends it', async (_, goOn, unsent, written) => {
    const { chat, fault } = await startTestChat();
    await fault({ path: '/api/chat/harness/runs', status: 503 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    // Keeps the real function. Calling `Date.now` inside the mock would call the mock itself
    // without end.
    const { now } = Date;
    // Adds 4 × 3,600,000 ms, so four hours, to a clock that keeps running, so that measured
    // durations still work.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 4 * 3_600_000);
    const chatId = chatIdOf(chat);
    goOn(chat);
    void recoverInterruptedTurn(chat);
    // If the outbox should be empty, the second condition holds by itself, as there is no first
    // message. Otherwise the message must also have stopped being sent.
    await until(
      () => outbox.snapshot().length === unsent.length && outbox.snapshot()[0]?.status !== 'sending',
    );
    clock.mockRestore();
    expect(outbox.snapshot().map(({ text }) => text)).toEqual(unsent);
    expect([chat.draft.text(), await contentsOf(chatId)]).toEqual([written, []]);
  });

  test('one that has waited for hours doesn’t hide what was written elsewhere meanwhile', async () => {
    const { chat, fault } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    await fault({ path: '/api/chat/harness/runs', status: 503 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: at sea');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    // Stored directly, past this session, as if it had been written on another device.
    await storeRows('messages', [{ chat_id: chatId, role: 'user', content: 'From elsewhere' }]);
    const { now } = Date;
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 4 * 3_600_000);
    void recoverInterruptedTurn(chat);
    await until(() => !isBusy(chat));
    clock.mockRestore();
    await until(() => textsOf(chat).length === 3);
    // The unsent pair stays where it was, and the newer message is added below it.
    expect(textsOf(chat)).toEqual(['Repeat: at sea', 'Not sent.', 'From elsewhere']);
  });

  /**
   * The service receives the message, but its response is lost and the app is offline until `returns` is
   * called. The service has forgotten the run by then.
   */
  function loseConnectionAfterSend() {
    // Takes the `fetch` that the session has installed, so this has to be called after
    // `startTestChat`.
    const realFetch = jest.mocked(fetch).getMockImplementation();
    let sends = 0;
    let isOffline = false;
    const isTurn = (url: unknown) => TURNS.test(String(url));
    jest.mocked(fetch).mockImplementation(async (...call) => {
      if (isOffline) throw new TypeError('Failed to fetch');
      if (/harness\/runs/.test(String(call[0]))) return Response.json({ runs: [] });
      const answer = await realFetch?.(...call);
      if (!answer || !isTurn(call[0])) return answer as Response;
      sends += 1;
      // A repeated message isn't blocked but answered and counted, so that a needless second send
      // shows up in `sends`.
      if (sends > 1) return answer;
      // Reads the reply to its end before the connection goes, so the service has finished with
      // the message when the app sees the failure.
      await answer.text();
      isOffline = true;
      throw new TypeError('Failed to fetch');
    });
    return {
      sends: () => sends,
      returns() {
        isOffline = false;
      },
    };
  }

  test.each([
    ['is recovered in its chat', (chat: ChatSession) => void recoverInterruptedTurn(chat)],
    ['is left with its chat', (chat: ChatSession) => openConversation(chat, null)],
  ])('one that has arrived isn’t sent again when it %s', async (_, goOn) => {
    const { chat } = await startTestChat();
    const connection = loseConnectionAfterSend();
    await say(chat, 'Repeat: once');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    const chatId = chatIdOf(chat);
    connection.returns();
    goOn(chat);
    await until(() => outbox.snapshot().length === 0 && !isBusy(chat));
    openConversation(chat, chatId);
    await until(() => textsOf(chat).length === 2);
    // The reply comes from what the service has stored. A count of 2 would mean that the app sent
    // the message again to get it.
    expect([connection.sends(), textsOf(chat)]).toEqual([1, ['Repeat: once', 'once']]);
  });

  test('one that has arrived, and was stopped offline, isn’t sent twice', async () => {
    const { chat, alerts } = await startTestChat();
    const connection = loseConnectionAfterSend();
    await say(chat, 'Repeat: once');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    stopTurn(chat);
    expect(textsOf(chat)).toEqual(['Repeat: once', 'Not sent.']);
    // Nothing must change here, so there is nothing to wait for. The short pause gives a late
    // alert or update the chance to appear.
    await wait(100);
    expect([textsOf(chat), alerts]).toEqual([['Repeat: once', 'Not sent.'], []]);
    connection.returns();
    // A stopped message would be sent under new ids, which the service couldn't recognize. So
    // `sendAgain` first asks whether it has arrived, and then shows the stored reply instead of
    // sending.
    regenerateLastReply(chat);
    await until(() => textsOf(chat)[1] === 'once');
    expect([connection.sends(), textsOf(chat)]).toEqual([1, ['Repeat: once', 'once']]);
  });

  test('one to an agent with the same text as the previous one isn’t mistaken for that', async () => {
    const { chat, fault } = await startTestChat();
    setAgentMode(chat, true);
    await say(chat, 'Repeat: go on');
    await untilSettled(chat);
    await fault({ path: '/api/agent', cut: 0 });
    await say(chat, 'Repeat: go on');
    await until(() => !isBusy(chat));
    // Messages to agents get other ids in the service, so an equal text is tempting as proof of
    // arrival. The earlier “go on” must not count as the reply to the second message.
    expect(textsOf(chat)).toEqual(['Repeat: go on', 'go on', 'Repeat: go on', 'Not sent.']);
  });

  test('one to an agent that is lost can be sent again', async () => {
    const { chat, fault, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Trip' }]);
    openConversation(chat, chatId);
    setAgentMode(chat, true);
    await fault({ path: '/api/agent', cut: 0 });
    await say(chat, 'Repeat: to the apps');
    await until(() => chat.messages.getMessages()[1]?.outgoing === 'unsent');
    retryReply(chat, chat.messages.getMessages()[1]?.id ?? '');
    await until(() => textsOf(chat)[1] === 'to the apps');
    // The delivery check finds nothing, so the message is sent a second time. That makes two
    // requests, but one pair on the screen.
    expect([sentTo(/agent$/).length, textsOf(chat)]).toEqual([2, ['Repeat: to the apps', 'to the apps']]);
  });

  test('one that is stopped before it arrives can be sent again, and gets a reply', async () => {
    // Clears the calls from earlier tests, so that the last announcement is from this one.
    const said = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear();
    const { chat, fault } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 0 });
    await say(chat, 'Repeat: once more');
    stopTurn(chat);
    await until(() => chat.messages.getMessages()[1]?.outgoing === 'unsent');
    expect(said.mock.lastCall?.[0]).toBe('Not sent.');
    regenerateLastReply(chat);
    await until(() => textsOf(chat)[1] === 'once more');
    expect(textsOf(chat)).toEqual(['Repeat: once more', 'once more']);
  });

  test('one that is stopped before it arrives can be sent again, even if it arrives later', async () => {
    const { chat } = await startTestChat();
    const realFetch = jest.mocked(fetch).getMockImplementation();
    // Replaces a single call, the one that sends the message. It is held back until the stop has
    // marked the message as unsent.
    jest.mocked(fetch).mockImplementationOnce(async (url, request) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      await until(() => chat.messages.getMessages()[1]?.outgoing === 'unsent');
      // Drops the signal, since the stop has already aborted it and the request would never reach
      // the service.
      return fetch(url, { ...request, signal: null });
    });
    await say(chat, 'Repeat: once more');
    stopTurn(chat);
    // The retry must come after the late arrival. Then the delivery check finds the message in the
    // service without a reply.
    await until(async () => (await contentsOf(chatIdOf(chat)))?.length);
    retryReply(chat, chat.messages.getMessages()[1]?.id ?? '');
    await until(() => textsOf(chat)[1] === 'once more');
    await untilSettled(chat);
    // The stored message without a reply is hidden and sent again under new ids. If it weren't
    // hidden, the text would be shown twice.
    expect([textsOf(chat), outbox.snapshot()]).toEqual([['Repeat: once more', 'once more'], []]);
  });
});
