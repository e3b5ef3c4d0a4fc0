/*
 * Checks where a text ends up when the user sends it while a harness run is still working. Most
 * cases start with `writeDuringRun`, which brings a run to an open approval, so that it stands
 * still, and then sends a second text, if wanted with a fault on the answer path. From there the
 * cases leave the chat, cancel the run, edit the text or restart, and look at the messages, the
 * composer, the outbox and the alerts. The outbox doesn't belong to one chat, so a text can still
 * be followed there after its chat was left.
 */
import { act, renderHook } from '@testing-library/react-native';
import { type OutgoingMessage, outbox } from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { supabase } from '@/services/session/supabase';
import { wait } from '@/services/timing';
import {
  decide,
  startTestChat,
  stopTestChats,
  TURNS,
  textsOf,
  until,
  untilSettled,
} from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { cancelRun } from '@/turns/data/harnessControls';
import { voiceOrders } from '@/voice/tasks/orders';
import { chatIdOf } from '../conversation/conversation';
import { editAndResend } from '../conversation/messageActions';
import { openConversation } from '../conversation/openConversation';
import { handleSend } from '../send/handleSend';
import { say } from '../send/say';
import { runAcceptingMessages, useCanSendWhileStreaming } from './followUps';
import { firstApproval } from './interaction';

afterEach(stopTestChats);

describe('a text written while a run works', () => {
  // The order matters: the fault is set once the approval is open and before the second text, so
  // it meets that text's request and not the start of the run.
  async function writeDuringRun(fault?: object) {
    const session = await startTestChat();
    const { chat } = session;
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    if (fault) await session.fault({ path: '/api/chat/harness/answer', ...fault });
    await say(chat, 'Repeat: next');
    await wait(100);
    return { ...session, chatId: chatIdOf(chat) };
  }

  // With the preset set and no questionnaire open, `useCanSendWhileStreaming` goes from true to
  // false: there is a run, but `isAnswering || !needsOwnTurn` is now false.
  test('for a preset waits in the composer, as the run would ignore the preset', async () => {
    const { chat, sentTo } = await startTestChat();
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    const { result } = renderHook(() => useCanSendWhileStreaming(chat));
    expect(result.current).toBe(true);
    act(() => {
      chat.draft.type('/image a red kite');
      handleSend(chat);
    });
    await until(() => chat.next.snapshot().preset);
    // The next check is that nothing was sent. Without this pause it would pass before a wrong
    // request had a chance to go out.
    await wait(100);
    expect([chat.draft.text(), result.current, sentTo(/answer$/)]).toEqual(['a red kite', false, []]);
  });

  // The service may have the text although the app got no response, so the text can come back from
  // two sides: the queue and the run. The count of 1 at the end proves that both are recognised as
  // one message.
  test('whose response is lost stays queued, and is shown once', async () => {
    const { chat, alerts } = await writeDuringRun({ loseAnswer: true });
    expect([textsOf(chat)[1], chat.draft.text(), alerts]).toEqual(['Repeat: next', '', []]);
    await decide(chat, 'deny');
    await untilSettled(chat);
    await until(() => outbox.snapshot().length === 0);
    expect(textsOf(chat).filter((text) => text === 'Repeat: next')).toHaveLength(1);
  });

  test('and taken in after its chat was left isn’t shown as unsent after a restart', async () => {
    const { chat, chatId, restart } = await writeDuringRun();
    openConversation(chat, null);
    const [{ id, text: content }] = outbox.snapshot() as [OutgoingMessage];
    // Plays the run's part: a stored message with the id of the outbox entry means that the text
    // was taken in. With another id the two couldn't be matched.
    await storeRows('messages', [{ id, chat_id: chatId, role: 'user', content }]);
    // The message is in the outbox for a few milliseconds only, so record each change.
    const lengths: number[] = [];
    outbox.subscribe(() => lengths.push(outbox.snapshot().length));
    await restart();
    // An empty outbox alone would prove nothing, as it could be seen before the stored entry is
    // loaded. A recorded length of 1 shows that the entry was there first.
    await until(() => lengths.includes(1) && outbox.snapshot().length === 0);
  });

  test.each([
    ['is refused', 'A message wasn’t sent'],
    ['has lost its chat', 'This chat was deleted'],
  ])('a task from an ended voice call that %s is reported in another chat', async (what, title) => {
    const { alerts, fault } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Call' }]);
    const id = randomUuid();
    voiceOrders.accept(id, 'Invite the crew', { conversation: [] });
    voiceOrders.setChat(id, chatId);
    // The refusal or the deletion has to be in place before `release`, the last step before the
    // alert is awaited.
    if (what === 'is refused') await fault({ method: 'POST', path: '/api/chat/harness', status: 402 });
    else await supabase.from('chats').delete().eq('id', chatId).throwOnError();
    voiceOrders.release(id);
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ title, message: expect.stringContaining('“Invite the crew”') }]);
  });

  test('hours ago, in a chat that was left, isn’t sent by itself', async () => {
    const { chat, alerts, sentTo } = await writeDuringRun({ status: 409 });
    // Read before the chat is left: `runAcceptingMessages` needs the current chat id and the
    // active turn, and returns null without them.
    const run = runAcceptingMessages(chat);
    // Keeps the real function. The replacement would call itself if it used `Date.now` here.
    const { now } = Date;
    // Moves the clock only after the text was queued, so the text keeps its real time and looks 4
    // × 3,600,000 ms, or four hours, old.
    const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + 4 * 3_600_000);
    openConversation(chat, null);
    await cancelRun(run?.runId ?? '');
    const [other = ''] = await storeRows('chats', [{ title: 'Another' }]);
    openConversation(chat, other);
    await until(() => outbox.snapshot()[0]?.status !== 'sending');
    // The clock may go back only when the entry has left `sending`. Earlier, the text could be
    // judged as fresh and be sent.
    clock.mockRestore();
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ title: 'A message wasn’t sent', message: '“Repeat: next”' }]);
    expect(sentTo(TURNS)).toHaveLength(1);
  });

  test('is sent at the next start if its run ended without it', async () => {
    const { chat, chatId, restart, sentTo } = await writeDuringRun({ status: 409 });
    const run = runAcceptingMessages(chat);
    openConversation(chat, null);
    await cancelRun(run?.runId ?? '');
    await wait(100);
    // `restart` returns a new chat session, so the checks below use `next` and no longer `chat`.
    const next = await restart();
    await until(() => outbox.snapshot().length === 0);
    openConversation(next, chatId);
    await until(() => textsOf(next).at(-1) === 'next');
    expect(textsOf(next).filter((text) => text === 'Repeat: next')).toHaveLength(1);
    // One turn for “approval” and one for the follow-up. A third would mean that the text was sent
    // twice.
    expect(sentTo(TURNS)).toHaveLength(2);
  });

  test('whose chat is deleted while the app is closed can be saved at the next start', async () => {
    const { chat, chatId, restart, alerts } = await writeDuringRun();
    openConversation(chat, null);
    await restart(() => supabase.from('chats').delete().eq('id', chatId).throwOnError());
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ message: 'Not saved yet: “Repeat: next”' }]);
  });

  test('and then edited is in the composer once', async () => {
    const { chat } = await writeDuringRun();
    const waiting = chat.messages.getMessages().find(({ content }) => content === 'Repeat: next');
    chat.draft.type('half a thought');
    if (waiting) editAndResend(chat, waiting);
    const shown = chat.draft.text();
    // Empties the field as sending does. If the edit had put the text in twice, a rest of it would
    // stay behind.
    chat.draft.beginSending().removeFromField();
    expect([shown, chat.draft.text()]).toEqual(['Repeat: next\n\nhalf a thought', '']);
    await untilSettled(chat);
  });

  test.each([
    ['still works, is taken in by that', true],
    ['has ended without it, starts the next turn', false],
  ])('in a chat that was left, and whose run %s', async (_, isRunning) => {
    const { chat, chatId } = await writeDuringRun({ status: 409 });
    const run = runAcceptingMessages(chat);
    openConversation(chat, null);
    // Cancelled while the chat is closed, so that on opening it again there is a waiting text but
    // no run to take it in.
    if (!isRunning && run) {
      await cancelRun(run.runId);
      await wait(100);
    }
    openConversation(chat, chatId);
    if (isRunning) {
      // Opening the chat again has to bring back the run's approval. The run goes on only after
      // the decision, and can then take in the text.
      await until(() => firstApproval(chat.interaction.snapshot()));
      await decide(chat, 'deny');
    }
    await until(() => textsOf(chat).at(-1) === 'next');
    expect(textsOf(chat).slice(-2)).toEqual(['Repeat: next', 'next']);
    expect(textsOf(chat).filter((text) => text === 'Repeat: next')).toHaveLength(1);
  });
});
