/*
 * Runs whole turns between a chat session and a test service, from sending a message to the
 * settled reply, for harness runs as well as agents. The text of a message selects what the
 * service does, and `fault` makes chosen requests fail, break off or arrive late. The tests then
 * compare what the user sees (messages, alerts, announcements) with what the service lists or was
 * sent. Because much happens in the background, they wait with `until` for a state, and use fixed
 * waits mainly where something must not happen.
 */
import { AccessibilityInfo } from 'react-native';
import { outbox } from '@/chat/messages/stores/outbox';
import { fetchAsUser } from '@/services/fetchAsUser';
import { apiPath } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import {
  decide,
  startTestChat,
  stopTestChats,
  textsOf,
  until,
  untilSettled,
} from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { prepareService } from '@/testing/testUser';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import { setAgentMode } from '../choices/selection';
import { chatDetailOf, chatIdOf } from '../conversation/conversation';
import { retryReply } from '../conversation/messageActions';
import { openConversation } from '../conversation/openConversation';
import { canvasCode } from '../features/canvasCode';
import { say } from '../send/say';
import { firstApproval } from './interaction';
import { attachHarnessRun } from './joinRun';
import { stopTurn } from './stopTurn';
import { activeTurnStateOf, isBusy } from './turn';

// The app counts as being in the foreground throughout. Subscribers hear of no change, and get a
// function to unsubscribe that does nothing.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: () => () => {},
}));

afterEach(stopTestChats);

const OUT_OF_TIME = 'Time ran out before the answer was complete.';
const UNFINISHED = 'The answer isn’t complete.';

describe('a turn', () => {
  // Message 0 is the user's and message 1 the reply. The text that arrived before the break must
  // survive, with the failure stored beside it. For "error", the text itself names the failure, so
  // the row demands no `failure` field.
  test.each([
    ['break off', /^The island has three beaches/, { failure: expect.any(String) }],
    ['error', /^Error: The model is overloaded/, {}],
  ])('that fails ("%s") keeps its text, and shows the failure', async (word, text, failure) => {
    const { chat, alerts } = await startTestChat();
    await say(chat, word);
    await untilSettled(chat);
    expect(chat.messages.getMessages()[1]).toMatchObject({
      content: expect.stringMatching(text),
      isStreaming: false,
      ...failure,
    });
    expect(alerts).toHaveLength(1);

    // The alert waits until the user stops typing. If they try again first, it isn't shown any more.
    expect(alerts[0]?.options?.until?.aborted).toBe(false);
    // The retry aborts the alert's `until` signal synchronously, as nothing is awaited between the
    // two checks.
    retryReply(chat, chat.messages.getMessages()[1]?.id ?? '');
    expect(alerts[0]?.options?.until?.aborted).toBe(true);
  });

  // If there is some text, the reason goes into `failure` beside it. Without a word of reply, the
  // notice becomes the content itself.
  test.each([
    ['timeout', { content: expect.stringMatching(/^I’m comparing/), failure: OUT_OF_TIME }, OUT_OF_TIME],
    ['speechless', { content: UNFINISHED }, UNFINISHED],
  ])('that ends early ("%s") says so, and isn’t called complete', async (word, reply, announced) => {
    const said = jest.mocked(AccessibilityInfo.announceForAccessibilityWithOptions).mockClear();
    const { chat } = await startTestChat();
    await say(chat, word);
    await untilSettled(chat);
    expect(chat.messages.getMessages()[1]).toMatchObject(reply);
    // Comparing the whole list also catches a second announcement, such as one that calls the
    // reply complete.
    expect(said.mock.calls.map(([text]) => text)).toEqual([announced]);
  });

  test('that is refused because another tab has a turn says why, also at the next try', async () => {
    const { chat, alerts } = await startTestChat();
    await say(chat, 'Repeat: first');
    await untilSettled(chat);
    const body = { chatId: chatIdOf(chat), message: 'approval' };
    // This request goes round the chat session, so the session doesn't know of the run when it
    // sends its next message. The body stays unread, and is cancelled at the end of the test.
    const otherTab = await fetchAsUser(apiPath`chat/harness`, { body });
    await say(chat, 'Repeat: second');
    await until(() => alerts.length > 0);
    expect(alerts).toMatchObject([{ message: expect.stringMatching(/^A reply is still being written/) }]);
    expect(outbox.snapshot()).toMatchObject([{ text: 'Repeat: second', status: 'unsent' }]);
    // The other tab's reply is shown here, too.
    await until(() => isBusy(chat));
    retryReply(chat, outbox.snapshot()[0]?.replyId ?? '');
    // Nothing is awaited after the retry, so the second alert must come at once, from what the
    // session already knows about the joined run.
    expect(alerts.map(({ message }) => message)).toEqual([alerts[0]?.message, alerts[0]?.message]);
    await otherTab.body?.cancel();
  });

  test('whose stream has just broken twice is joined at once when the user decides its approval', async () => {
    const { chat, fault } = await startTestChat();
    // The first fault breaks the turn's own stream, the second the attempt to join it again. That
    // leaves the turn "interrupted" while its run waits for the approval.
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 500 });
    await fault({ path: '/api/chat/harness/stream', cut: 500 });
    await say(chat, 'approval');
    await until(() => activeTurnStateOf(chat)?.status === 'interrupted');
    await decide(chat, 'deny');
    await untilSettled(chat);
    expect(textsOf(chat)[1]).toContain('There will be buns.');
  });

  // A new turn that delivers a document counts as a new event, unlike a joined stream that repeats
  // an old one. So closing the canvas after the first turn must not suppress the second.
  test('that delivers the same document again opens it, even if the user has closed it', async () => {
    const { chat } = await startTestChat();
    const { chatCanvas } = canvasCode.store();
    await say(chat, 'Repeat: good morning');
    chatCanvas.showChat(chatIdOf(chat));
    for (const order of ['document', 'document, once more']) {
      // The previous turn has to end first. A message sent during a run would be a follow-up to
      // it, not a new turn.
      await untilSettled(chat);
      await say(chat, order);
      await until(() => chatCanvas.state.snapshot().workspace.isOpen);
      chatCanvas.close();
    }
    // The canvas store outlives this chat, so the next test should not find the chat still
    // selected there.
    chatCanvas.showChat(null);
  });

  test('whose stream breaks before its run is known is found by its reply, and its chat is confirmed', async () => {
    const { chat, sentTo } = await startTestChat();
    const realFetch = jest.mocked(fetch).getMockImplementation();
    // Reading the response to its end lets the service finish the run. The chat then gets a
    // network error instead, so it has the message's and the reply's ids to go by, but no run id.
    jest.mocked(fetch).mockImplementationOnce(async (...call) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      await (await fetch(...call)).text();
      throw new TypeError('Failed to fetch');
    });
    await say(chat, 'Repeat: still here');
    await untilSettled(chat);

    expect(textsOf(chat)).toEqual(['Repeat: still here', 'still here']);
    expect(chat.conversation.snapshot().isChatUnconfirmed).toBe(false);
    // The title request depends on the chat being known to exist. Exactly one shows that recovery
    // neither skipped nor repeated this step.
    await until(() => sentTo(new RegExp(`${chatIdOf(chat)}/title$`)).length === 1);
  });

  // The first stream is cut and the one that should replace it answers 404. This must lead to the
  // stored reply, without an alert, as the run itself did not fail.
  test('whose stream no longer exists when it is joined again shows the stored reply', async () => {
    const { chat, fault, alerts } = await startTestChat({ pace: 0.5 });
    await fault({ method: 'POST', path: '/api/chat/harness', cut: 100 });
    await fault({ path: '/api/chat/harness/stream', status: 404, delay: 1000 });
    await say(chat, 'Repeat: still here');
    await untilSettled(chat);
    expect([textsOf(chat), alerts]).toEqual([['Repeat: still here', 'still here'], []]);
  });

  test('that is stopped before its first word shows the reply if the service has finished it', async () => {
    const { chat } = await startTestChat();
    const realFetch = jest.mocked(fetch).getMockImplementation();
    let isFinished = false;
    // The service completes the reply, but the promise for its response stays pending. At the
    // stop, the chat thus has no text, and gets the reply from the sync that
    // `resolveStoppedMessage` does at its end.
    jest.mocked(fetch).mockImplementationOnce(async (...call) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      await (await fetch(...call)).text();
      isFinished = true;
      return new Promise(() => {});
    });
    void say(chat, 'Repeat: in time');
    await until(() => isFinished);
    stopTurn(chat);
    await until(() => textsOf(chat)[1] === 'in time');
    expect(textsOf(chat)).toEqual(['Repeat: in time', 'in time']);
  });

  test('that is stopped is cancelled, even if its run isn’t known yet, and never joined again', async () => {
    const { chat, sentTo, fault } = await startTestChat();
    await say(chat, 'questions');
    await until(() => activeTurnStateOf(chat)?.runId);
    const runId = activeTurnStateOf(chat)?.runId ?? '';
    stopTurn(chat);
    // Joining a run that the user has stopped must have no effect, even though the service may
    // still list it as running.
    attachHarnessRun(chat, runId);
    expect(isBusy(chat)).toBe(false);
    const runs = () => listHarnessRuns(chatIdOf(chat) ?? '');
    await until(async () => (await runs()).every(({ status }) => status !== 'running'));

    // The cancel request fails once here, and the delayed response keeps the run's id unknown.
    // `confirmStop` then cancels a second time, as the device is online. With the one from the
    // first turn, that makes three requests.
    await fault({ path: '/api/chat/harness/cancel', cut: 0 });
    await fault({ method: 'POST', path: '/api/chat/harness', delay: 2000 });
    await say(chat, 'questions');
    await until(() => activeTurnStateOf(chat)?.status === 'streaming');
    stopTurn(chat);
    await until(() => sentTo(/cancel$/).length === 3);
    // Message 2 is the second question, after the first one and its reply. Without a run id, its
    // id tells the service which turn to cancel.
    const again = { clientUserMessageId: chat.messages.getMessages()[2]?.id };
    expect(sentTo(/cancel$/)).toEqual([{ runId }, again, again]);
  });

  test('that is stopped before the service has named its run doesn’t come back while that ends', async () => {
    const { chat } = await startTestChat();
    const realFetch = jest.mocked(fetch).getMockImplementation() ?? fetch;
    let hasBegun = false;
    // The service has begun the run and answered, but the answer is kept from the chat. `stopTurn`
    // therefore marks the reply's id as settled in place of a run id.
    jest.mocked(fetch).mockImplementationOnce(async (...call) => {
      jest.mocked(fetch).mockImplementation(realFetch);
      await realFetch(...call);
      hasBegun = true;
      return new Promise(() => {});
    });
    void say(chat, 'questions');
    await until(() => hasBegun);
    stopTurn(chat);
    // Stays true once the chat has been busy, so even a short return of the stopped turn is
    // noticed.
    let comesBack = false;
    chat.turn.subscribe(() => {
      comesBack ||= isBusy(chat);
    });
    await until(async () => {
      const runs = await listHarnessRuns(chatIdOf(chat) ?? '');
      // `every` is true for an empty list, so the length check makes sure that the run has been
      // listed at all.
      return runs.length > 0 && runs.every(({ status }) => status !== 'running');
    });
    expect(comesBack).toBe(false);
  });

  test('can be started while the service is still stopping the previous one', async () => {
    const { chat, alerts } = await startTestChat();
    await say(chat, 'questions');
    await until(() => activeTurnStateOf(chat)?.runId);
    stopTurn(chat);
    // Sent without waiting for the cancelled run to end. `sendTurn` waits for `stopping`, which
    // covers the cancel request and then polls until no run is active. Otherwise, the service
    // could refuse the message because of the earlier run.
    await say(chat, 'Repeat: corrected');
    await untilSettled(chat);
    expect([textsOf(chat).at(-1), alerts]).toEqual(['corrected', []]);
  });

  test('goes on when its chat is left, and is joined when that is opened again', async () => {
    const { chat } = await startTestChat();
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    const chatId = chatIdOf(chat);
    openConversation(chat, null);
    // Leaving clears the messages, the turn and the approval synchronously. The run itself goes on
    // at the service.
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
    // The joined reply must have the id of the stored one, or the two would count as different
    // messages.
    expect(chat.messages.getMessages()[1]?.id).toBe(chatDetailOf(chat)?.messages[1]?.id);
  });

  test('of an agent gets the whole history, and is polled when its stream is lost', async () => {
    const { chat, sentTo, alerts } = await startTestChat({ pace: 0.1 });
    const [chatId = ''] = await storeRows('chats', [{ title: 'Long' }]);
    const past = Array.from({ length: 60 }, (_, index) => ({
      chat_id: chatId,
      role: 'user',
      content: `${index}`,
    }));
    await storeRows('messages', past);
    openConversation(chat, chatId);
    // The screen has loaded 50 of the 60 stored messages. The agent must still get all of them
    // plus the new one, which makes 61.
    await until(() => textsOf(chat).length === 50);
    setAgentMode(chat, true);
    await say(chat, 'lost connection');
    await until(() => activeTurnStateOf(chat)?.status === 'recovering');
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
    ['is lost before the response', { loseAnswer: true }],
  ])('of an agent is polled when its stream %s and the service lags', async (_, line) => {
    const { chat, fault, sentTo } = await startTestChat({ pace: 1, readsLag: 1000 });
    setAgentMode(chat, true);
    await fault({ method: 'POST', path: '/api/agent', ...line });
    const realFetch = jest.mocked(fetch).getMockImplementation() ?? fetch;
    // Counts just the requests for the active run, since the pattern is tested before the
    // increment. The first gets an empty answer, which must not be taken for the end of the run.
    let readings = 0;
    // The service lists the run a moment later than its message.
    jest
      .mocked(fetch)
      .mockImplementation(async (...call) =>
        /active-run/.test(String(call[0])) && ++readings === 1 ? Response.json({}) : realFetch(...call),
      );
    await say(chat, '300 words at 30');
    await until(() => activeTurnStateOf(chat)?.status === 'recovering');
    // The service stores the reply only at its end.
    await until(() => (textsOf(chat)[1]?.length ?? 0) > 100);
    // The chat must still be busy while the text grows, and must have posted the message once.
    // Sending it again would start a second run.
    expect([isBusy(chat), sentTo(/\/api\/agent$/).length]).toEqual([true, 1]);
  });

  test('of an agent can follow a first message that the service has refused', async () => {
    const { chat, fault } = await startTestChat();
    await fault({ method: 'POST', path: '/api/chat/harness', status: 400 });
    await say(chat, 'Repeat: first');
    // Waits for both, as the next message should start its own turn in a chat whose first message
    // was refused.
    await until(() => outbox.snapshot()[0]?.status === 'unsent' && !isBusy(chat));
    setAgentMode(chat, true);
    await say(chat, 'Repeat: second');
    await until(() => textsOf(chat).at(-1) === 'second');
  });

  test('of an agent goes on after a stop, and its chat says so until it has ended', async () => {
    const { chat } = await startTestChat({ readsLag: 1000, lingersAt: ['GMAIL_FETCH_EMAILS'] });
    setAgentMode(chat, true);
    await say(chat, 'What is in my inbox?');
    await until(() => activeTurnStateOf(chat)?.runId);
    // An agent's run can't be cancelled, so this ends the turn on the screen while the run lingers
    // at its tool. The chat reports it through `hasBusyAgent` until the service is told to go on.
    stopTurn(chat);
    const isBusyThere = () => chat.conversation.snapshot().hasBusyAgent;
    await until(isBusyThere);
    await prepareService('/local/go-on', { for: signedInUserId() });
    await until(() => !isBusyThere());
    await until(() => textsOf(chat)[1]?.includes('Fourteen new mails'));
    // The late reply must fill the existing message. A third entry would mean that it was added
    // twice.
    expect(textsOf(chat)).toHaveLength(2);
  });

  test.each(['a look at another chat', 'a reload'])(
    'of an agent is seen to go on after %s, and its reply appears',
    async (interruption) => {
      const { chat, restart } = await startTestChat({ readsLag: 1000, lingersAt: ['GMAIL_FETCH_EMAILS'] });
      setAgentMode(chat, true);
      await say(chat, 'What is in my inbox?');
      await until(() => activeTurnStateOf(chat)?.runId);
      // Read before leaving, because afterwards the session is in no conversation. A reload
      // continues with a new session, the other case with the same one.
      const chatId = chatIdOf(chat);
      openConversation(chat, null);
      const next = interruption === 'a reload' ? await restart() : chat;
      openConversation(next, chatId);
      const isBusyThere = () => next.conversation.snapshot().hasBusyAgent;
      await until(isBusyThere);
      await prepareService('/local/go-on', { for: signedInUserId() });
      await until(() => !isBusyThere());
      await until(() => textsOf(next)[1]?.includes('Fourteen new mails'));
    },
  );

  test('of an agent that is stopped before its response isn’t shown as unsent while it works', async () => {
    const { chat, fault } = await startTestChat({ readsLag: 1000, lingersAt: ['GMAIL_FETCH_EMAILS'] });
    setAgentMode(chat, true);
    await fault({ method: 'POST', path: '/api/agent', loseAnswer: true });
    await say(chat, 'What is in my inbox?');
    await until(() => activeTurnStateOf(chat)?.status === 'recovering');
    stopTurn(chat);
    // This also ends when the outbox is empty. The next check tells the two outcomes apart:
    // delivered messages are removed, while "unsent" ones would remain.
    await until(() => outbox.snapshot()[0]?.status !== 'sending');
    expect(outbox.snapshot()).toEqual([]);
    await until(() => chat.conversation.snapshot().hasBusyAgent);
  });

  test('of an agent that is stopped before it arrives isn’t mistaken for the next one', async () => {
    const { chat, fault } = await startTestChat({ pace: 1 });
    setAgentMode(chat, true);
    await say(chat, 'Repeat: zero');
    await untilSettled(chat);
    // Delayed far beyond the test's waits, so no run for this message exists while the test looks.
    // The stop has no run id either, which makes `mayAppearUntil` 0.
    await fault({ method: 'POST', path: '/api/agent', delay: 60_000 });
    await say(chat, 'Repeat: frist');
    await wait(200);
    stopTurn(chat);
    await say(chat, '900 words at 30');
    await wait(8000);
    // The second reply is long enough to be still in progress after the wait. Its run belongs to
    // the current turn, so the watch left by the stopped one must not report it as a busy agent.
    expect([isBusy(chat), chat.conversation.snapshot().hasBusyAgent]).toEqual([true, false]);
  });

  test('of an agent that ends just as it is stopped doesn’t block the next one', async () => {
    const { chat } = await startTestChat({ pace: 0.3, readsLag: 1000 });
    setAgentMode(chat, true);
    await say(chat, 'Repeat: first');
    await until(() => activeTurnStateOf(chat)?.runId);
    // The run's id is known here, so the watch allows for a run that is listed late, until
    // `startedAt + STALE_FOR_MS`. The short reply ends meanwhile, and the next run must not be
    // taken for it.
    stopTurn(chat);
    await wait(600);
    await say(chat, '900 words at 30');
    await until(() => activeTurnStateOf(chat)?.runId);
    await wait(2200);
    expect([isBusy(chat), chat.conversation.snapshot().hasBusyAgent]).toEqual([true, false]);
  });

  test('that ends without taking in a follow-up is followed by a turn with that', async () => {
    const { chat, fault } = await startTestChat();
    await say(chat, 'approval');
    await until(() => firstApproval(chat.interaction.snapshot()));
    // The service turns the follow-up down with 409, so it has to wait for the end of the run and
    // become a turn of its own.
    await fault({ path: '/api/chat/harness/answer', status: 409 });
    await say(chat, 'Repeat: next');
    await wait(100);
    chat.draft.type('typed meanwhile');
    await decide(chat, 'deny');
    await until(() => textsOf(chat).at(-1) === 'next');
    expect(textsOf(chat)).toEqual(['approval', expect.any(String), 'Repeat: next', 'next']);
    // Sending the waiting follow-up must not take or clear what the user has typed since.
    expect(chat.draft.text()).toBe('typed meanwhile');
  });
});
