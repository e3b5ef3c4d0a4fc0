/*
 * Drives one canvas controller through whole user stories and checks both its state and what the
 * service has stored. A test usually stores a draft as another device would, opens the chat, waits
 * until it is loaded, and then edits, receives replies, restores versions or switches chats. The
 * controller, the queue of alerts and the current chat ids are shared by the tests, so the hooks
 * give each test new chats, close the open chat afterwards and require that no question is left
 * unanswered. Slow or failing requests are arranged per chat, and the saving delays are cut to
 * milliseconds.
 */
import { waitFor } from '@testing-library/react-native';
import { appendActiveCanvasContextToMessages } from '@/canvas/data/edits/editRuntime';
import { restoreVersion } from '@/canvas/data/panel/restoreVersion';
import { acceptReviewSuggestion } from '@/canvas/data/panel/review';
import { listCanvasSnapshots } from '@/canvas/data/panel/snapshots';
import {
  artifactOfCodeBlock,
  findArtifactOfReply,
  findDirectArtifact,
} from '@/canvas/data/replies/openReply';
import { suggestMissedEdit, syncReplyToCanvas } from '@/canvas/data/replies/replyEdits';
import {
  fetchServerDraft,
  loadCanvasDraftState,
  putServerDraft,
  saveCanvasDraft,
} from '@/canvas/data/workspace/canvasDrafts';
import type { CanvasArtifact } from '@/canvas/data/workspace/canvasTabs';
import { normalizeCanvasWorkspace } from '@/canvas/data/workspace/canvasWorkspace';
import { draftTimings } from '@/canvas/data/workspace/draftSync';
import { sendDraftsOfClosedChats } from '@/canvas/data/workspace/sendDraftsOfClosedChats';
import { storePicture } from '@/canvas/data/workspace/storePicture';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { busySnapshot } from '@/services/busyStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { signedInUserId } from '@/services/session/userChange';
import { digest } from '@/services/textDigest';
import { wait } from '@/services/timing';
import { storeRows } from '@/testing/testChats';
import { setOnline } from '@/testing/testReachability';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { createCanvasController } from './canvasController';

// Jest lifts this call above the imports, so the controller is created with the replaced module.
// For the same reason the factory loads its module with require instead of using an import, which
// wouldn't be ready yet. The replacement is what lets setOnline pretend that the connection is
// gone.
jest.mock('@/services/device/network/reachability', () => require('@/testing/testReachability'));

/**
 * The text defaults to the id, so tab('a') contains "a". Expectations such as codes() being ['a',
 * 'New.'] rely on that: the "a" there is the untouched text of the first tab.
 */
const tab = (id: string, code = id): CanvasArtifact => ({ id, type: 'markdown', title: id, code });
const canvas = createCanvasController();
/**
 * A function, not a value: call it again after every action. A result that was kept earlier shows
 * the state of that moment, which the test about leaving a page uses for its comparison.
 */
const state = canvas.state.snapshot;
const codes = () => state().workspace.tabs.map(({ code }) => code);
/**
 * Questions wait here in the order in which they were asked. The host registered in beforeAll adds
 * them, answerAlert takes the first one off, and afterEach fails if one remains.
 */
const alerts: AlertRequest[] = [];
let [userId, chatId, otherChatId] = ['', '', ''];

/** Subscribes, because a poll might miss a short-lived state. */
const reached = (isReached: () => boolean) =>
  new Promise<void>((resolve) => {
    // Later notifications may call resolve again, which has no effect on a promise that is already
    // settled.
    const check = () => isReached() && resolve();
    canvas.state.subscribe(check);
    // Covers a state that was reached before the subscription. Without this check the promise
    // would wait for another change, which may not come.
    check();
  });
/**
 * Resolves at once if the status is already the wanted one. To wait for the end of a second save,
 * wait for "saving" first, as the first test does, or an older "saved" would be taken for the new
 * one.
 */
const statusBecomes = (status: string) => reached(() => state().saveStatus === status);
/**
 * Only meaningful after showChat, because it also resolves at once when nothing is being loaded.
 * It says that loading has ended, not that the stored tabs have arrived: after failed reads the
 * tabs can come later.
 */
const loaded = () => reached(() => !state().isLoading);
/**
 * Gives undefined, not an empty list, if the service has no draft of the chat. Some tests depend
 * on that difference.
 */
const savedCodes = async () => (await fetchServerDraft(chatId))?.workspace.tabs.map(({ code }) => code);
/**
 * Disturbs requests of one method to the canvas of the current chat only. The chat id is read at
 * the time of the call, so a fault has to be set before the test moves on if it is meant for this
 * chat.
 */
const fault = (method: string, how: object) =>
  prepareService('/local/faults', { for: userId, method, path: `/api/chats/${chatId}/canvas`, ...how });

/** Saves a draft as another device does. */
async function saveElsewhere(...tabs: CanvasArtifact[]) {
  // A save has to name the version that it builds on, and 0 stands for a chat without a draft.
  // Reading the version right before saving makes this write succeed, while the controller still
  // knows the older version. That is how the tests produce conflicts.
  const version = (await fetchServerDraft(chatId))?.version ?? 0;
  const saved = await putServerDraft(chatId, { workspace: normalizeCanvasWorkspace({ tabs }), version });
  expect(saved.status).toBe('saved');
}

/**
 * The draft must be stored before the chat is shown, so that the controller loads it instead of
 * starting empty. This uses up version 1 of the draft. Without arguments it stores a draft that
 * has no tabs.
 */
async function openChatWith(...tabs: CanvasArtifact[]) {
  await saveElsewhere(...tabs);
  canvas.showChat(chatId);
  await loaded();
}

async function answerAlert(title: string, choice: string) {
  await waitFor(() => expect(alerts[0]?.title).toBe(title));
  // Taking the alert off the queue makes the next question the first one, and lets afterEach find
  // the queue empty. The choice must be the exact label of a button.
  alerts
    .shift()
    ?.buttons?.find(({ text }) => text === choice)
    ?.onPress?.();
}

beforeAll(async () => {
  prepareQueries();
  // Changes the shared object in place, so code that holds the same object sees the short delays.
  // The fixed waits of 50 ms further down are longer than each of these, so a save that shouldn't
  // happen would have had time to start.
  Object.assign(draftTimings, { localSaveMs: 10, serverSaveMs: 30, readAgainMs: 30 });
  registerHost((alert) => alerts.push(alert));
  userId = (await signInNewUser()).id;
});
// New chats for every test keep drafts, versions and faults of one test out of the next. Both
// belong to the same user, so switching between them is an ordinary change of chat.
beforeEach(async () => {
  [chatId = '', otherChatId = ''] = await storeRows('chats', [{ user_id: userId }, { user_id: userId }]);
});
afterEach(() => {
  canvas.showChat(null);
  // Removes whatever is left and compares it in one step. An unexpected question therefore fails
  // the test that caused it, but doesn't confuse the next one. Tests that promise "without a
  // question" rely on this line.
  expect(alerts.splice(0)).toEqual([]);
});

describe('drafts', () => {
  test('a change of layout is saved silently, and an edit during a slow save is saved after it', async () => {
    await openChatWith(tab('a'), tab('b'));
    canvas.switchTab('a');
    // Version 1 came from openChatWith, and the switch of tabs makes version 2. The status stays
    // "idle" because such a change is saved without telling the user.
    await waitFor(async () => expect((await fetchServerDraft(chatId))?.version).toBe(2));
    expect(state().saveStatus).toBe('idle');

    // Keeps the next save under way for 300 ms, so the second edit certainly arrives while the
    // first one is being sent.
    await fault('PUT', { delay: 300 });
    canvas.updateCode('a', 'first');
    await statusBecomes('saving');
    canvas.updateCode('a', 'second');
    await statusBecomes('saved');
    // The layout was version 2, "first" is version 3 and "second" version 4. A lower number would
    // mean that the edit made during the slow save was dropped or had to be sent by chance with
    // the first.
    expect(await fetchServerDraft(chatId)).toMatchObject({
      version: 4,
      workspace: { tabs: [{ code: 'second' }, {}] },
    });
    // Versions are listed from newest to oldest. The change of layout has none, though it did
    // raise the number of the draft.
    expect((await listCanvasSnapshots(chatId)).map(({ reason }) => reason)).toEqual([
      'manual_edit',
      'draft_created',
    ]);
  });

  test('each device gets the pages that others have published from a document, with their visibility', async () => {
    const page = (token: string, at: number, visibility: 'unlisted' | 'private' = 'unlisted') => ({
      token,
      visibility,
      at,
    });
    await openChatWith({ ...tab('a'), madePages: [page('old', 1)] }, tab('b'));
    // The page "old" is known here with time 1 and there with time 2, so the later entry has to
    // win and its visibility becomes private. "laptop" is known only there and "phone" only here,
    // and both must survive the merge.
    const others = [page('old', 2, 'private'), page('laptop', 3)];
    await saveElsewhere({ ...tab('a'), madePages: others }, tab('b'));
    canvas.notePublishedPages({ ...tab('a'), madePages: [page('phone', 4)] });
    expect(await canvas.saveNow()).toBe(true);

    const known = expect.arrayContaining([...others, page('phone', 4)]);
    expect(state().workspace.tabs).toMatchObject([{ madePages: known }, {}]);
    expect((await fetchServerDraft(chatId))?.workspace.tabs).toMatchObject([{ madePages: known }, {}]);
  });

  test('the fields of newer clients stay as they were', async () => {
    const first = { notes: 0 };
    await openChatWith({ ...tab('a'), ...first }, { ...tab('b'), ...first });
    // The three numbers are the field in the workspace and in its two tabs, in the order of the
    // stored text. In the last round left[0] is undefined, which JSON leaves out, so the field
    // must stay removed and not come back from this device's older copy.
    for (const left of [[1, 1, 1], [2, 2, 2], []]) {
      const { workspace = state().workspace, version } = (await fetchServerDraft(chatId)) ?? {};
      const changed = { notes: left[0] };
      const tabs = workspace.tabs.map((one) => ({ ...one, ...changed }));
      await putServerDraft(chatId, { workspace: { ...workspace, ...changed, tabs }, version: version ?? 0 });
      // Gives saveNow something to send. The controller still has the draft from before the other
      // client's save, so this also goes through the merge.
      canvas.toggleMaximized();
      expect(await canvas.saveNow()).toBe(true);
      const stored = JSON.stringify((await fetchServerDraft(chatId))?.stored);
      expect(Array.from(stored.matchAll(/"notes":(\d)/g), ([, notes]) => Number(notes))).toEqual(left);
    }
  });

  test('a newer draft is merged if nothing gets lost, and otherwise the user is asked', async () => {
    await openChatWith(tab('a'), tab('b'));
    await saveElsewhere(tab('a', 'theirs'), tab('b'));
    // One side changed the text of "a" and the other closed "b". These changes don't touch each
    // other, so both are kept and nobody is asked.
    canvas.closeTab('b');
    await statusBecomes('saved');
    expect(codes()).toEqual(['theirs']);
    await canvas.saveNow();

    await saveElsewhere(tab('a', 'theirs again'));
    canvas.updateCode('a', 'ours');
    await waitFor(() => expect(alerts).toHaveLength(1));
    // The question is already on screen, and asking to review must not queue a second one. A
    // duplicate would still be in the queue at a later answer or in afterEach.
    canvas.reviewConflict();
    await answerAlert('Review Canvas changes', 'Keep local edits');
    expect([await canvas.saveNow(), await savedCodes()]).toEqual([true, ['ours']]);

    await saveElsewhere(tab('a', 'theirs at last'));
    canvas.updateCode('a', 'ours again');
    await answerAlert('Review Canvas changes', 'Use saved version');
    await reached(() => codes()[0] === 'theirs at last');
    expect([await canvas.saveNow(), await savedCodes()]).toEqual([true, ['theirs at last']]);
    // Whichever side the user chooses, the other text isn't lost: "theirs again" was overruled by
    // the first answer and "ours again" by the second, and both are found among the versions.
    const versions = (await listCanvasSnapshots(chatId)).map(({ preview }) => preview);
    expect(versions).toEqual(expect.arrayContaining(['theirs again', 'ours again']));
  });

  test.each([
    ['rewritten', true],
    ['rewritten or restored, without a note about it', false],
  ])('an edit doesn’t silently replace a text that was %s on another device', async (_, isRewritten) => {
    await openChatWith(tab('a'));
    // The digest belongs to the very text that is stored, so the text is as it was delivered and
    // not edited by hand. It still differs from the "a" that was loaded here, so the edit "ours"
    // leads to a question with and without the note about a rewrite.
    await saveElsewhere({ ...tab('a', 'new'), given: digest('new'), isRewritten });
    canvas.updateCode('a', 'ours');
    await answerAlert('Review Canvas changes', 'Use saved version');
    await reached(() => codes()[0] === 'new');
  });

  test('a new delivery doesn’t replace the user’s edits on another device, even after a rewrite', async () => {
    await openChatWith({ ...tab('a', 'rewritten'), given: digest('rewritten'), isRewritten: false });
    // Here the digest is that of "delivered", but the text goes on with "and mine". The difference
    // shows that the user has edited it there. Delivering "delivered" again must leave that text
    // alone, although the copy on this device is unedited.
    await saveElsewhere({ ...tab('a', 'delivered, and mine'), given: digest('delivered') });
    canvas.openArtifact(tab('a', 'delivered'));
    expect(await canvas.saveNow()).toBe(true);
    expect(codes()).toEqual(['delivered, and mine']);
  });

  test('the device keeps a draft until the service has it, however long that takes', async () => {
    const key = `marrowtide-canvas-state:${chatId}`;
    const draft = {
      workspace: { tabs: [tab('old')] },
      userId: signedInUserId(),
      savedAt: Date.now() - 8 * 86_400_000,
    };
    await keyValueStore.setItem(key, JSON.stringify(draft));
    // The two failures are used up before the draft gets through. After the first call the service
    // has nothing and the device still has its copy. Only when the service has the text is the
    // copy removed, although it is eight days old.
    await fault('PUT', { status: 503, times: 2 });
    await sendDraftsOfClosedChats();
    expect([await savedCodes(), await keyValueStore.getItem(key)]).toEqual([undefined, expect.any(String)]);
    await sendDraftsOfClosedChats();
    expect([await savedCodes(), await keyValueStore.getItem(key)]).toEqual([['old'], null]);
  });

  test('what a closed browser tab has left waits until its chat is no longer open here', async () => {
    await openChatWith(tab('a'));
    const workspace = { tabs: [tab('a'), tab('b', 'mine')] };
    const draft = { workspace, userId: signedInUserId(), savedAt: Date.now() };
    await keyValueStore.setItem(`marrowtide-canvas-state:${chatId}:7`, JSON.stringify(draft));
    // Does nothing for this chat yet, because it is open here and the controller is the one that
    // saves it. Sending the other tab's draft now would compete with its saves.
    await sendDraftsOfClosedChats();
    canvas.toggleMaximized();
    await canvas.saveNow();
    canvas.showChat(null);
    await waitFor(async () => {
      // Repeated on each try, because the chat that was just closed may still be finishing its own
      // save when this first runs.
      await sendDraftsOfClosedChats();
      expect(await savedCodes()).toContain('mine');
    });
  });

  test('a chat that is opened while its left draft is read is saved as usual', async () => {
    const key = `marrowtide-canvas-state:${chatId}`;
    const draft = { workspace: { tabs: [tab('a')] }, userId: signedInUserId(), savedAt: Date.now() };
    await keyValueStore.setItem(key, JSON.stringify(draft));
    const { getItem } = keyValueStore;
    // Opens the chat in the middle of sendDraftsOfClosedChats, between finding its draft and using
    // it. Jest counts the current call too, so the condition holds during the second read. The
    // original getItem was taken before the spy was set, or this would call itself.
    const read = jest.spyOn(keyValueStore, 'getItem').mockImplementation((key) => {
      // The first read only lists the drafts.
      if (read.mock.calls.length === 2) canvas.showChat(chatId);
      return getItem(key);
    });
    await sendDraftsOfClosedChats();
    read.mockRestore();
    await loaded();
    canvas.updateCode('a', 'edited');
    await waitFor(async () => expect(await savedCodes()).toEqual(['edited']));
  });

  test('a chat whose stored tabs load late still opens as it was left', async () => {
    await putServerDraft(chatId, {
      workspace: normalizeCanvasWorkspace({ tabs: [tab('a')], isOpen: true }),
      version: 0,
    });
    // Outlasts the first attempt to load. The chat then counts as loaded without any tabs, and a
    // later attempt has to bring both the tabs and the open state of the canvas.
    await fault('GET', { cut: 0, times: 5 });
    canvas.showChat(chatId);
    await loaded();
    expect(codes()).toEqual([]);
    await reached(() => codes()[0] === 'a');
    expect(state().workspace.isOpen).toBe(true);
  });

  test('what another device has saved is shown once the connection is back', async () => {
    await openChatWith(tab('a'));
    setOnline(false);
    // Reaches the service even now: setOnline changes only what the app believes about its
    // connection, and this helper calls the service directly.
    await saveElsewhere(tab('a', 'edited there'));
    setOnline(true);
    await reached(() => codes()[0] === 'edited there');
  });

  test('a document that was closed on another device isn’t saved as open from here', async () => {
    await openChatWith(tab('a'), tab('b'));
    await saveElsewhere(tab('a'));
    await canvas.refresh();
    await canvas.saveNow();
    // The two lists differ on purpose. The user may go on reading "b" here, but saving must not
    // open it again for the other device.
    expect([codes(), await savedCodes()]).toEqual([['a', 'b'], ['a']]);
  });

  test('an edit made just before leaving a chat is saved, and is there when the user returns', async () => {
    await openChatWith(tab('a'));
    canvas.updateCode('a', 'edited');
    canvas.showChat(otherChatId);
    expect(codes()).toEqual([]);
    await waitFor(async () => expect(await savedCodes()).toEqual(['edited']));
    canvas.showChat(chatId);
    await loaded();
    expect(codes()).toEqual(['edited']);
  });

  test('pasted pictures get their URLs in any tab and chat, and refused ones keep their names', async () => {
    await openChatWith(tab('a'), tab('b'), tab('c'));
    // Holds the unfinished uploads, so the test decides when each one ends and how. An address
    // means that the picture was stored, and null that it was refused.
    const store: ((address: string | null) => void)[] = [];
    for (const number of [0, 1, 2])
      storePicture(`pasted:${number}`, 'data:', () => new Promise((resolve) => store.push(resolve)));
    // Without this wait an upload might not have begun, and answering it through the optional call
    // would silently do nothing.
    await waitFor(() => expect(store).toHaveLength(3));
    canvas.updateCode('a', 'a ![](pasted:0)');
    canvas.updateCode('b', 'b ![](pasted:1)![x](pasted:2 "y")');
    canvas.closeTab('b');
    store[0]?.('https://a.example');
    await waitFor(() => expect(codes()).toEqual(['a ![](https://a.example)', 'c']));
    await canvas.saveNow();
    const versions = (await listCanvasSnapshots(chatId)).map(({ preview }) => preview);
    // The text with the temporary name must not show up as a version of its own. Only the one with
    // the final URL is listed.
    expect(versions.filter((text) => text.startsWith('a '))).toEqual(['a ![](https://a.example)']);
    canvas.showChat(otherChatId);
    store[1]?.(null);
    store[2]?.('https://b.example');
    // By now "b" is a closed tab in a chat that isn't on screen, and its text is still updated.
    // The refused picture keeps "pasted:1", and the other one gets its URL without losing the
    // title "y".
    await waitFor(async () =>
      expect((await fetchServerDraft(chatId))?.workspace.closedTabs[0]?.code).toBe(
        'b ![](pasted:1)![x](https://b.example "y")',
      ),
    );
  });

  test.each(['pasted:4', 'pasted:5'])(
    'a picture gets its URL in a text that another device has edited meanwhile, without a question: %s',
    async (name) => {
      await openChatWith(tab('a', `![](${name})`));
      const stored = storePicture(name, 'data:', async () => {
        // Saves from elsewhere while the upload is running, so the URL arrives when this device's
        // copy is already outdated. The result must have both the URL and the word "theirs".
        await saveElsewhere(tab('a', `![](${name}) theirs`));
        return 'https://a.example';
      });
      // Splits the two cases: with "pasted:4" the chat is still open when the URL arrives, with
      // "pasted:5" the user has left it.
      if (name === 'pasted:5') canvas.showChat(otherChatId);
      await stored;
      await waitFor(async () => expect(await savedCodes()).toEqual(['![](https://a.example) theirs']));
    },
  );

  test('returning to a chat at once doesn’t duplicate the versions that were still being sent', async () => {
    await openChatWith(tab('a', 'on its way'));
    await fault('PUT', { delay: 50, times: 9 });
    // The different message ids make each text a version of its own. Leaving and returning at once
    // happens while the slow saves are still sending them, so sending them again would show as
    // repeated entries.
    for (const text of ['1', '2', '3']) canvas.updateCode('a', text, { sourceMessageId: text });
    canvas.showChat(null);
    canvas.showChat(chatId);
    await loaded();
    expect(await canvas.saveNow()).toBe(true);
    const versions = (await listCanvasSnapshots(chatId)).map(({ preview }) => preview);
    expect(versions.filter((text) => text !== 'on its way')).toEqual(['3', '2', '1']);
  });

  test('returning to a chat at once loses nothing if the device has no room for a draft', async () => {
    await openChatWith(tab('a'));
    await fault('PUT', { delay: 100, times: 9 });
    // No draft can be kept on the device, so the edits exist only in memory and in the requests
    // under way. Reopening the chat must not replace them with the older draft of the service.
    const full = jest.spyOn(keyValueStore, 'setItem').mockRejectedValue(new Error('full'));
    const warned = jest.spyOn(console, 'warn').mockImplementation(() => {});
    for (const text of ['1', '2']) canvas.updateCode('a', text, { sourceMessageId: text });
    canvas.showChat(null);
    canvas.showChat(chatId);
    await waitFor(async () => expect(await savedCodes()).toEqual(['2']));
    for (const spy of [full, warned]) spy.mockRestore();
  });

  test('a late response changes nothing in the next chat', async () => {
    await openChatWith(tab('a'));
    await saveElsewhere(tab('a', 'theirs'));
    await fault('PUT', { delay: 200 });
    canvas.updateCode('a', 'ours');
    // Not awaited here, because the chat has to change while the request is under way. Its answer
    // concerns a conflict with "theirs", and afterEach makes sure that no question about it
    // appears in the other chat.
    const saving = canvas.saveNow();
    await statusBecomes('saving');
    canvas.showChat(otherChatId);
    await saving;
    expect([state().saveStatus, codes()]).toEqual(['idle', []]);
  });

  test('nothing is saved while loading, and documents opened meanwhile join the stored tabs without replacing edits', async () => {
    await saveElsewhere(tab('reply', 'edited earlier'));
    // One delay for each of the two visits. The first visit ends before its tabs arrive, so
    // "hasty" must not be stored, neither on the device nor later with the second visit.
    await fault('GET', { delay: 300, times: 2 });
    canvas.showChat(chatId);
    canvas.openArtifact(tab('hasty'));
    canvas.showChat(null);
    await wait(50);
    expect(await loadCanvasDraftState(chatId)).toBeNull();

    canvas.showChat(chatId);
    canvas.openArtifact(tab('reply', 'as the reply has it'));
    canvas.openArtifact(tab('new'));
    await statusBecomes('saved');
    // "reply" exists in the stored draft, so its earlier edits win over the text opened during
    // loading. "new" isn't there and is added behind it.
    expect(await savedCodes()).toEqual(['edited earlier', 'new']);
  });

  test('a visit without changes stores nothing', async () => {
    canvas.showChat(chatId);
    await loaded();
    canvas.showChat(null);
    await wait(50);
    expect([await fetchServerDraft(chatId), await loadCanvasDraftState(chatId)]).toEqual([null, null]);
  });

  test('a new chat keeps its open document when it gets its id, and another chat doesn’t get it', async () => {
    canvas.showChat(null, 1);
    canvas.openArtifact(tab('new'));
    canvas.showChat(chatId, 1);
    await statusBecomes('saved');
    expect([await savedCodes(), codes(), state().workspace.isOpen]).toEqual([['new'], ['new'], true]);

    // The number decides whether an open document moves along. Above it stayed 1 while the chat
    // got its id, so the document was kept. Here it goes from 2 to 3, which makes it another chat,
    // and "left behind" must not appear there.
    canvas.showChat(null, 2);
    canvas.openArtifact(tab('left behind'));
    canvas.showChat(otherChatId, 3);
    await loaded();
    expect(codes()).toEqual([]);
  });

  test('an edit delays an update of the app until the service has it', async () => {
    canvas.showChat(chatId);
    await loaded();
    canvas.openArtifact(tab('new'));
    expect(busySnapshot().composing).toBe(true);
    await waitFor(() => expect(busySnapshot().composing).toBe(false));
    expect(await savedCodes()).toEqual(['new']);
  });

  test('a draft on the device is not shown to another user', async () => {
    const workspace = normalizeCanvasWorkspace({ tabs: [tab('private')] });
    await saveCanvasDraft(
      chatId,
      { workspace, known: { held: [], sent: [] }, replaced: [] },
      'somebody else',
    );
    canvas.showChat(chatId);
    await loaded();
    expect(codes()).toEqual([]);
  });
});

describe('replies', () => {
  // Has to come before a reply: it notes which tab and which text the model was shown, and the
  // edits in the reply are applied on that basis. The options come last, so a test can send for
  // another chat.
  const send = (options = {}) =>
    appendActiveCanvasContextToMessages([{ role: 'user', content: 'Go' }], { chatId, ...options })[0]
      ?.content ?? '';
  // Passes a finished response on as one piece. Many tests send several replies under the same id
  // "m", so their edits count as coming from one message.
  const reply = (response: string, id = 'm') =>
    syncReplyToCanvas(canvas, {
      assistantMessageId: id,
      response,
      userPrompt: 'Go',
      aiMode: null,
    });
  const REWRITE = '[CANVAS_REWRITE]New.[/CANVAS_REWRITE]';

  test('a rewrite has to wait while the user is using the document’s page', async () => {
    await openChatWith({ ...tab('a'), type: 'html' });
    send();
    canvas.notePageUse('entered');
    reply(REWRITE);
    expect([codes(), state().reviewSuggestions.a?.newCode]).toEqual([['a'], 'New.']);
  });

  test('a marker in a thought isn’t an edit', async () => {
    await openChatWith(tab('a'));
    send();
    // The marker stands only in the thought. It must neither be applied nor be noted as an edit
    // that failed.
    reply(`<think>I could use [CANVAS_PATCH].</think>Done.`);
    expect(state().failedEdits).toEqual({});
    reply(`<think>I’ll use [CANVAS_REWRITE].</think>${REWRITE}`);
    expect(codes()).toEqual(['New.']);
  });

  test('an edit is applied to the tab that the model saw, or not at all if that is closed', async () => {
    await openChatWith(tab('a'), tab('b'));
    send();
    canvas.switchTab('a');
    // A message in another chat must not overwrite what was noted for this one. The reply still
    // goes to "b", which the model saw, and not to "a", which is on screen by now.
    send({ chatId: otherChatId });
    reply(REWRITE);
    expect([codes(), state().workspace.activeTabId]).toEqual([['a', 'New.'], 'b']);

    send();
    canvas.closeTab('b');
    reply(REWRITE);
    expect(codes()).toEqual(['a']);
  });

  test('rewrites can be undone one by one, and after an edit they are in the history', async () => {
    await openChatWith({ ...tab('a'), given: digest('a') });
    const rewrite = (text: string) => {
      send();
      reply(`[CANVAS_REWRITE]${text}[/CANVAS_REWRITE]`);
    };
    // Returns the text, whether the tab is marked as rewritten, and whether the newest rewrite is
    // the text on screen. The last one turns false as soon as the user types, while the mark stays
    // until it is dismissed, even after the chat is reopened.
    const notice = () => {
      const { workspace, rewrites } = state();
      const [{ code = '', isRewritten = false } = {}] = workspace.tabs;
      return [code, isRewritten, rewrites.a?.[0]?.code === code];
    };
    rewrite('b');
    rewrite('c');
    expect(notice()).toEqual(['c', true, true]);
    canvas.undoRewrite('a');
    expect(notice()).toEqual(['b', true, true]);
    canvas.updateCode('a', 'b and mine');
    expect(notice()).toEqual(['b and mine', true, false]);
    rewrite('d');
    // Goes back to the text before the latest rewrite, "b and mine", and not to the last text that
    // a rewrite had written.
    canvas.undoRewrite('a');
    expect(notice()).toEqual(['b and mine', true, false]);

    await canvas.saveNow();
    const versions = (await listCanvasSnapshots(chatId)).map(({ preview }) => preview);
    expect(versions).toEqual(expect.arrayContaining(['a', 'b', 'c', 'd']));
    canvas.showChat(null);
    canvas.showChat(chatId);
    await loaded();
    expect(notice()).toEqual(['b and mine', true, false]);
    canvas.dismissRewriteNotice('a');
    expect(notice()).toEqual(['b and mine', false, false]);
  });

  test('edits build on each other, and a rewrite has to wait if the user has edited the document meanwhile', async () => {
    await openChatWith(tab('a', 'one\ntwo'));
    send();
    const change = (from: string, to: string) =>
      reply(`[CANVAS_UPDATE][SEARCH]${from}[/SEARCH][REPLACE]${to}[/REPLACE][/CANVAS_UPDATE]`);
    change('one', '1');
    // Finds its place in the suggestion that already contains "1", while the document is still
    // unchanged. Both edits therefore become one suggestion, and accepting it once gives "1" and
    // "2".
    change('two', '2');
    expect(codes()).toEqual(['one\ntwo']);
    acceptReviewSuggestion(canvas, 'a');
    expect(codes()).toEqual(['1\n2']);

    canvas.updateCode('a', '1\n2\nmine');
    reply(REWRITE);
    expect(codes()).toEqual(['1\n2\nmine']);
    // The user finishes their sentence before they accept the new text.
    canvas.updateCode('a', '1\n2\nmine too');
    acceptReviewSuggestion(canvas, 'a');
    expect(codes()).toEqual(['New.']);
    await canvas.saveNow();
    const versions = (await listCanvasSnapshots(chatId)).map(({ preview }) => preview);
    // A preview shows line breaks as spaces, so "one two" is the original document. The user's
    // last sentence is replaced by the rewrite, but stays available as a version.
    expect(versions).toEqual(expect.arrayContaining(['one two', '1 2 mine too']));
  });

  test('another edit of a line replaces only the pending one of that line, and a repeated one shows it', async () => {
    await openChatWith(tab('a', 'one\ntwo'));
    send();
    const pair = (from: string, to: string) => `[SEARCH]${from}[/SEARCH][REPLACE]${to}[/REPLACE]`;
    const change = (...pairs: string[]) => reply(`[CANVAS_UPDATE]${pairs.join('')}[/CANVAS_UPDATE]`);
    change(pair('one', 'one fish'), pair('two', '2'));
    // Replaces "one fish" in the pending suggestion, but leaves the edit of the other line.
    // Repeating it after the canvas was closed changes no text and only opens the canvas again.
    change(pair('one', 'one tern'));
    canvas.close();
    change(pair('one', 'one tern'));
    expect([state().workspace.isOpen, state().reviewSuggestions.a?.newCode]).toEqual([true, 'one tern\n2']);
  });

  test('an edit of the old text doesn’t replace a pending rewrite', async () => {
    await openChatWith(tab('a', 'one\ntwo'));
    send();
    canvas.updateCode('a', 'mine\ntwo');
    reply('[CANVAS_REWRITE]I\nII\nIII[/CANVAS_REWRITE]');
    canvas.close();
    // "two" is still in the document, but not in the pending rewrite. The edit is noted as failed,
    // because building on the old text would throw the rewrite away.
    reply('[CANVAS_UPDATE][SEARCH]two[/SEARCH][REPLACE]2[/REPLACE][/CANVAS_UPDATE]');
    expect([state().reviewSuggestions.a?.newCode, state().failedEdits.m?.tabId]).toEqual(['I\nII\nIII', 'a']);
  });

  test('an edit builds on the current text, and not on a pending rewrite that may be incomplete', async () => {
    await openChatWith(tab('a', 'one\ntwo'));
    send();
    // Without its closing marker the rewrite may have been cut off, here to "on". The next edit
    // starts from the document itself, so the result is "one" and "2".
    reply('[CANVAS_REWRITE]on');
    reply('[CANVAS_UPDATE][SEARCH]two[/SEARCH][REPLACE]2[/REPLACE][/CANVAS_UPDATE]');
    acceptReviewSuggestion(canvas, 'a');
    expect(codes()).toEqual(['one\n2']);
  });

  test('a patch that was stopped halfway says so, and the next edit replaces only that', async () => {
    await openChatWith(tab('cut', 'one\ntwo'));
    send();
    reply('[CANVAS_PATCH]\n@@ -2,1 +2,2 @@\n two\n+three\n[/CANVAS_PATCH]');
    // The patch ends within a word, so the suggestion is marked as possibly incomplete. The full
    // patch then replaces "and a ha", while "three" from the first patch stays.
    reply('[CANVAS_PATCH]\n@@ -1,1 +1,2 @@\n one\n+and a ha');
    expect(state().reviewSuggestions.cut?.mayBeIncomplete).toBe(true);
    reply('[CANVAS_PATCH]\n@@ -1,1 +1,2 @@\n one\n+and a half\n[/CANVAS_PATCH]');
    expect(state().reviewSuggestions.cut).toMatchObject({
      newCode: 'one\nand a half\ntwo\nthree',
      mayBeIncomplete: false,
    });
  });

  test('an accepted rewrite keeps what the user has written meanwhile, and counts as edited', async () => {
    await openChatWith(tab('a', 'one\ntwo'));
    send();
    canvas.updateCode('a', 'mine\none\ntwo');
    reply('[CANVAS_REWRITE]one\n2[/CANVAS_REWRITE]');
    // The user added a line at the top and the rewrite changed the last one. These don't overlap,
    // so accepting combines them. The later delivery "newer" becomes a suggestion because the text
    // now contains the user's own line.
    acceptReviewSuggestion(canvas, 'a');
    canvas.openArtifact(tab('a', 'newer'));
    expect([codes(), state().reviewSuggestions.a?.newCode]).toEqual([['mine\none\n2'], 'newer']);
  });

  test('an edit still finds its place if the user has changed the line next to it', async () => {
    await openChatWith(tab('a', 'one'));
    send();
    canvas.updateCode('a', 'one and mine');
    reply('[CANVAS_PATCH]\n@@ -1,1 +1,2 @@\n one\n+two\n[/CANVAS_PATCH]');
    expect([codes(), state().reviewSuggestions.a?.newCode]).toEqual([['one and mine'], 'one and mine\ntwo']);
  });

  test('an example beside a failed edit never replaces the document automatically', async () => {
    await openChatWith(tab('a'));
    send();
    // The patch looks for "x", which the document doesn't have. The long code block beside it
    // could be meant as the new text or only as an example, so it is offered for review and not
    // applied.
    reply(`[CANVAS_PATCH]\n-x\n+y\n[/CANVAS_PATCH]\n\`\`\`\n${'example '.repeat(9)}\n\`\`\``);
    expect([codes(), state().reviewSuggestions.a?.mode]).toEqual([['a'], 'full_code']);
  });

  test('the edit of a missed reply is offered until the user has accepted or rejected it', async () => {
    await openChatWith({ ...tab('a', 'one'), given: 'x' });
    const missed = { messageId: 'm', content: 'Done.[CANVAS_REWRITE]1[/CANVAS_REWRITE]' };
    suggestMissedEdit(canvas, missed);
    expect([codes(), state().reviewSuggestions.a?.newCode]).toEqual([['one'], '1']);
    canvas.rejectReviewSuggestion('a');
    suggestMissedEdit(canvas, missed);
    expect(state().reviewSuggestions.a).toBeUndefined();

    // Offers the edit of one message twice, as its text grows. The same message id lets the longer
    // text take the place of the unfinished one.
    const continued = (text: string) => {
      suggestMissedEdit(canvas, { messageId: 'stopped', content: `Done.[CANVAS_REWRITE]${text}` });
      const { newCode, mayBeIncomplete } = state().reviewSuggestions.a ?? {};
      return [newCode, mayBeIncomplete];
    };
    expect(continued('1. Ha')).toEqual(['1. Ha', true]);
    // The run has continued, and the reply is complete.
    expect(continued('1. Half.[/CANVAS_REWRITE]')).toEqual(['1. Half.', false]);
  });

  test('a deleted reply’s edit is withdrawn, and an earlier one stays until it is accepted, once', async () => {
    await openChatWith({ ...tab('list', 'one'), given: 'x' });
    send();
    const add = (text: string) => `[CANVAS_PATCH]\n@@ -1,1 +1,2 @@\n one\n+${text}\n[/CANVAS_PATCH]`;
    reply(add('sunscreen'), 'first');
    reply(add('hat'), 'second');
    canvas.withdrawSuggestions(['second']);
    expect(state().reviewSuggestions.list?.newCode).toBe('one\nsunscreen');
    reply(add('cap'), 'third');
    acceptReviewSuggestion(canvas, 'list');
    const accepted = codes();
    suggestMissedEdit(canvas, { messageId: 'first', content: add('sunscreen') });
    // Both patches insert below "one", so the one applied later, "cap", stands above "sunscreen".
    // Accepting settles both, which is why the first reply's edit isn't offered again.
    expect([accepted, state().reviewSuggestions.list]).toEqual([['one\ncap\nsunscreen'], undefined]);
  });

  test('an edit that was accepted on another device is no longer offered here', async () => {
    await openChatWith({ ...tab('a', 'one'), given: 'x' });
    suggestMissedEdit(canvas, { messageId: 'm', content: '[CANVAS_REWRITE]1[/CANVAS_REWRITE]' });
    // The other device stores the key of the edit that it has handled. This device recognizes its
    // own suggestion by that key and withdraws it.
    await saveElsewhere({ ...tab('a', '1'), handledEdit: state().reviewSuggestions.a?.edit });
    await canvas.refresh();
    expect([codes(), state().reviewSuggestions.a]).toEqual([['1'], undefined]);
  });

  test('of two suggested edits, only the one that was accepted on another device disappears here', async () => {
    const document = { ...tab('a', 'one\ntwo'), given: 'x' };
    await openChatWith(document);
    send();
    reply('[CANVAS_PATCH]\n@@ -1,1 +1,1 @@\n-one\n+1\n[/CANVAS_PATCH]');
    reply('[CANVAS_PATCH]\n@@ -2,1 +2,1 @@\n-two\n+2\n[/CANVAS_PATCH]');
    expect(state().reviewSuggestions.a?.newCode).toBe('1\n2');
    await saveElsewhere({ ...document, code: 'one\n2', handledEdit: state().reviewSuggestions.a?.edit });
    // Not awaited, so that the suggestion is accepted as soon as the new text appears. Already at
    // that moment it must contain only the edit of "one", since "2" is in the text.
    void canvas.refresh();
    await reached(() => codes()[0] === 'one\n2');
    acceptReviewSuggestion(canvas, 'a');
    expect(codes()).toEqual(['1\n2']);
  });

  test('a document of which the model only saw excerpts isn’t replaced without the user’s consent', async () => {
    await openChatWith(tab('a', 'A line.\n'.repeat(4000)));
    // The text has 32,000 characters. In the first round the model gets only excerpts, so its
    // rewrite waits and is marked as possibly incomplete. In the second round it gets the whole
    // text, the rewrite is applied, and no suggestion is left, hence undefined.
    for (const otherContextHeavy of [true, false]) {
      send({ otherContextHeavy });
      reply(REWRITE);
      expect(state().reviewSuggestions.a?.mayBeIncomplete).toBe(otherContextHeavy || undefined);
    }
    expect(codes()).toEqual(['New.']);
  });

  test('an edit that finds no place is noted with its reply', async () => {
    await openChatWith(tab('a'));
    send();
    const DONE = 'Done![CANVAS_UPDATE][SEARCH]b[/SEARCH][REPLACE]c[/REPLACE][/CANVAS_UPDATE]';
    reply(DONE);
    expect(state().failedEdits.m?.why).toBe('Canvas update did not change the document.');
    expect(findDirectArtifact(canvas, { content: DONE, messageId: 'm' })?.id).toBe('a');
  });

  test('a reply opens the document that it has rewritten, also after the next rewrite', async () => {
    await openChatWith(tab('a'), tab('b'));
    canvas.switchTab('a');
    const rewrites = ['b', 'c'].map((text) => `I changed it.[CANVAS_REWRITE]${text}[/CANVAS_REWRITE]`);
    for (const content of rewrites) {
      send();
      reply(content);
    }
    canvas.switchTab('b');
    // The id "older" belongs to no reply that was handled here, so the document can only be found
    // through the content. For the first reply that has to work although its text "b" has since
    // been replaced by "c".
    const opened = rewrites.map((content) => findDirectArtifact(canvas, { content, messageId: 'older' })?.id);
    expect(opened).toEqual(['a', 'a']);
  });

  test('a reply opens its document, also after another reply has delivered it again', async () => {
    await openChatWith();
    for (const messageId of ['first', 'second', 'third'])
      canvas.openArtifact({ ...tab('harness-doc:c:list', messageId), messageId });
    const opened = (messageId: string) => findDirectArtifact(canvas, { content: 'Done.', messageId })?.code;
    // The three deliveries share one document, so each of their messages leads to its latest text.
    // A message that delivered nothing finds nothing.
    expect(['first', 'second', 'third', 'other'].map(opened)).toEqual(['third', 'third', 'third', undefined]);
  });

  test('a reply opens the document that another device has made of it since', async () => {
    await openChatWith();
    await saveElsewhere({ ...tab('list'), messageId: 'm' });
    const found = await findArtifactOfReply(canvas, { content: 'The list is ready.', messageId: 'm' });
    expect(found?.id).toBe('list');
  });

  test('the model is told about failed edits until the user’s next edit, even after others were accepted', async () => {
    await openChatWith({ ...tab('a', 'one\ntwo'), title: 'A "b"' });
    expect(send()).toMatch(
      /^Go\n\n\[CANVAS_CONTEXT type="markdown" language="markdown" title="A &quot;b&quot;"\]\n.*\n```markdown\none\ntwo\n```\n\[\/CANVAS_CONTEXT\]$/s,
    );
    reply(
      '[CANVAS_UPDATE][SEARCH]two[/SEARCH][REPLACE]2[/REPLACE][SEARCH][three][/SEARCH][REPLACE]3[/REPLACE]',
    );
    expect(codes()).toEqual(['one\ntwo']);
    acceptReviewSuggestion(canvas, 'a');
    expect(codes()).toEqual(['one\n2']);
    expect(send()).toContain(
      '{"missedCount":1,"omittedCount":0,"misses":[{"code":"SEARCH_MISSED","anchor":null,"preview":"［three］"',
    );
    canvas.updateCode('a', 'mine');
    expect(send()).not.toContain('missedCount');
  });

  test('the model gets both ends of a large document, and the place of the last edit', async () => {
    const code = Array.from({ length: 1000 }, (_, line) => `${line}`.padEnd(59, '.')).join('\n');
    await openChatWith(tab('a'));
    canvas.updateCode('a', code, { sourceMessageId: 'm', changeLine: 500 });
    expect(send()).toContain(code);
    const excerpts = send({ otherContextHeavy: true });
    expect(excerpts).toContain('Artifact excerpt around recent edit lines 477-525:');
    for (const end of [code.slice(0, 9000), code.slice(-9000)])
      expect(excerpts).toContain(`\n${end}\n\`\`\``);
    // Each emoji takes two code units, and the leading "-" shifts them by one. A cut after exactly
    // 9000 units, from either end, would therefore split an emoji. With the "u" flag the pattern
    // matches only such halves.
    canvas.updateCode('a', `-${'😀'.repeat(20_000)}-`);
    expect(send({ otherContextHeavy: true })).not.toMatch(/\p{Surrogate}/u);
  });

  test('a code block that is opened again has the user’s edits', async () => {
    await openChatWith();
    const openBlock = () =>
      canvas.openArtifact(artifactOfCodeBlock(canvas, { code: 'print(1)', language: 'py' }));
    openBlock();
    canvas.updateCode(state().workspace.activeTabId ?? '', 'print(2)');
    openBlock();
    expect(codes()).toEqual(['print(2)']);

    // If the block is the reply's document, the reply opens it too, but not in place of a longer text.
    const openReply = (text: string) =>
      findDirectArtifact(canvas, { content: `\`\`\`py\nprint(1)\n\`\`\`\n${text}`, messageId: 'm' })?.code;
    expect(openReply('')).toBe('print(2)');
    expect(openReply('Words. '.repeat(99))).toContain('Words.');
  });

  test('the user’s edits in a deleted document stay as a closed tab, which the reply opens', async () => {
    await openChatWith();
    for (const id of ['edited', 'untouched']) canvas.openArtifact({ ...tab(id), messageId: `of ${id}` });
    canvas.updateCode('edited', 'mine');
    // Both documents are deleted, but only the one with the user's edits stays as a closed tab.
    // The untouched one disappears, because it holds nothing that the user has written.
    canvas.applyDocumentChange({ action: 'deleted', ids: ['edited', 'untouched'] });
    expect([codes(), state().workspace.closedTabs.map(({ code }) => code)]).toEqual([[], ['mine']]);

    const found = findDirectArtifact(canvas, { content: '', messageId: 'of edited' });
    if (found) canvas.openArtifact(found);
    await statusBecomes('saved');
    expect([codes(), await savedCodes()]).toEqual([['mine'], ['mine']]);
  });

  test('a project’s file becomes a suggestion if its tab has edits, even if the tab is still loading', async () => {
    await saveElsewhere(tab('harness-doc:c:plan', 'mine'));
    canvas.showChat(chatId);
    // The path of the file and the document's id lead to the same tab. It is opened before the
    // stored tabs have arrived, so whether it has edits can only be decided after loading.
    canvas.openArtifact(tab('harness-file:c:docs/plan.md', 'theirs'));
    await loaded();
    expect(codes()).toEqual(['mine']);
    acceptReviewSuggestion(canvas, 'harness-doc:c:plan');
    expect(codes()).toEqual(['theirs']);
  });

  test('a delivered document keeps the user’s edits, or waits for review where they overlap', async () => {
    await openChatWith(tab('harness-doc:c:d', 'a\nmine'));
    const deliver = (code: string, documentBaseCode: string) =>
      canvas.openArtifact({ ...tab('harness-doc:c:d', code), documentBaseCode });
    deliver('A\nb', 'a\nb');
    expect(codes()).toEqual(['A\nmine']);
    deliver('A\nB', 'A\nb');
    expect([codes(), state().reviewSuggestions['harness-doc:c:d']?.newCode]).toEqual([['A\nmine'], 'A\nB']);
  });
});

/**
 * Lists only versions that were made for the given tab, newest first, each with its reason. This
 * shows whether an edit was filed under the right document.
 */
const versionsOf = async (tabId: string) =>
  (await listCanvasSnapshots(chatId))
    .filter(({ activeTabId }) => activeTabId === tabId)
    .map(({ reason, preview }) => `${reason}: ${preview}`);

describe('versions', () => {
  test('an edit becomes a version of its own document, even if another one is on screen by then', async () => {
    await openChatWith(tab('a'), tab('b'));
    canvas.updateCode('a', 'mine');
    canvas.updateCode('a', 'mine too');
    // The save begins only after this, with "b" on screen. The version must still belong to "a",
    // and the two quick edits give one version with the last text.
    canvas.switchTab('b');
    expect(await canvas.saveNow()).toBe(true);
    expect([await versionsOf('a'), await versionsOf('b')]).toEqual([
      ['manual_edit: mine too'],
      ['draft_created: b'],
    ]);
    expect((await fetchServerDraft(chatId))?.workspace.activeTabId).toBe('b');
  });

  test.each<[string, () => void]>([
    ['a rewrite', () => canvas.updateCode('b', 'new', { sourceMessageId: 'm', isRewrite: true })],
    ['a new delivery', () => canvas.openArtifact(tab('b', 'new'))],
    [
      'the user’s typing',
      () => {
        for (const code of ['n', 'ne', 'new']) canvas.updateCode('b', code);
      },
    ],
  ])('a delivered text that %s replaces becomes a version', async (_, replace) => {
    await openChatWith(tab('a'));
    canvas.openArtifact(tab('b', 'as delivered'));
    await canvas.saveNow();
    // A delivered text isn't a version as long as nothing replaces it. This also proves that the
    // version found below was made by the replacement.
    expect(await versionsOf('b')).toEqual([]);
    replace();
    await canvas.saveNow();
    expect(await versionsOf('b')).toContain('assistant_update: as delivered');
    // Matters mostly for typing: its three edits must not leave a version for each keystroke.
    expect((await versionsOf('b')).length).toBeLessThan(3);
  });

  test('a text that is delivered again with new signatures doesn’t become a version', async () => {
    const picture = (signature: string) =>
      tab('b', `https://x.example/storage/v1/object/sign/p.png?token=${signature}`);
    await openChatWith(tab('a'));
    // The addresses differ only in their signature, so the deliveries count as the same text and
    // none of them replaces another.
    for (const signature of ['1', '2', '3']) canvas.openArtifact(picture(signature));
    await canvas.saveNow();
    expect(await versionsOf('b')).toEqual([]);
  });
});

describe('restoring', () => {
  async function askToRestore() {
    // The list starts with the newest version, so the last entry is the oldest one, from before
    // the test's edits.
    const snapshotId = (await listCanvasSnapshots(chatId)).at(-1)?.id ?? '';
    const outcome = restoreVersion(canvas, { chatId, snapshotId, tabId: 'a' });
    await answerAlert('Restore this version?', 'Restore');
    // The promise is wrapped in an object because an async function would otherwise wait for it
    // before returning. Some restores ask a second question, which the caller can only answer once
    // it has got control back.
    return { outcome };
  }

  test.each([
    ['Cancel', 'unsaved'],
    ['Restore anyway', 'a'],
  ])('edits that can’t be backed up are only replaced with the user’s consent: %s', async (choice, code) => {
    await openChatWith(tab('a'));
    // Makes saving fail, so "unsaved" can't be stored as a version before it is replaced. That
    // leads to the second question, and cancelling it must leave the text as it is.
    await fault('PUT', { status: 503, times: 9 });
    canvas.updateCode('a', 'unsaved');
    const { outcome } = await askToRestore();
    await answerAlert('Your latest edits aren’t saved', choice);
    await outcome;
    expect(codes()).toEqual([code]);
  });

  test('the text of a closed tab becomes a version, even if another device saves meanwhile', async () => {
    await openChatWith(tab('a'), tab('b'));
    canvas.updateCode('a', 'mine');
    canvas.closeTab('a');
    await canvas.saveNow();
    const { workspace, version } = (await fetchServerDraft(chatId)) ?? {};
    // Saves on top of the controller's last version, so the controller is outdated when the
    // restore begins. The closed tabs are passed on unchanged, and only the open ones are
    // replaced.
    if (workspace)
      await putServerDraft(chatId, {
        workspace: { ...workspace, tabs: [tab('b', 'theirs')] },
        version: version ?? 0,
      });
    const { outcome } = await askToRestore();
    expect([await outcome, await canvas.saveNow()]).toEqual([true, true]);
    expect((await listCanvasSnapshots(chatId)).map(({ preview }) => preview)).toContain('mine');
  });

  test('a version from before its picture was stored comes back with the picture', async () => {
    await openChatWith(tab('a', '![](pasted:3)'));
    // The oldest version still has the temporary name. Restoring it has to put in the URL that
    // became known afterwards, or the picture would be missing.
    await storePicture('pasted:3', 'data:', async () => 'https://a.example');
    canvas.updateCode('a', 'edited');
    const { outcome } = await askToRestore();
    expect([await outcome, await canvas.saveNow()]).toEqual([true, true]);
    expect(await savedCodes()).toEqual(['![](https://a.example)']);
  });

  test('nothing is restored while the user has to choose between two texts', async () => {
    await openChatWith(tab('a'));
    await saveElsewhere(tab('a', 'theirs'));
    canvas.open();
    canvas.updateCode('a', 'ours');
    await statusBecomes('conflict');
    // The restore is confirmed while the conflict is unsettled, so it gives way to the question
    // about the two texts and reports false. The text that loses there, "theirs", is kept as a
    // version.
    const { outcome } = await askToRestore();
    await answerAlert('Review Canvas changes', 'Keep local edits');
    expect([await outcome, await canvas.saveNow(), codes()]).toEqual([false, true, ['ours']]);
    expect(await versionsOf('a')).toContain('manual_edit: theirs');
  });

  test('a new text and a new tab have to wait while the user is using a page', async () => {
    await openChatWith(tab('a'));
    canvas.openArtifact({ ...tab('form'), type: 'html' });
    canvas.notePageUse('entered');
    canvas.openArtifact({ ...tab('form', 'renewed'), type: 'html' });
    canvas.openArtifact(tab('b'));
    // The page stays on screen with its old text. "b" is added behind it without being shown and
    // is noted as new, and "renewed" waits as a suggestion.
    expect([codes(), state().workspace.activeTabId, state().newTabIds]).toEqual([
      ['a', 'form', 'b'],
      'form',
      ['b'],
    ]);
    acceptReviewSuggestion(canvas, 'form');
    expect(codes()).toEqual(['a', 'renewed', 'b']);
  });

  test('the user is asked before they leave a page in which they have written', async () => {
    await openChatWith(tab('a'));
    canvas.openArtifact({ ...tab('form'), type: 'html' });
    // Each of these would take away the page on screen. While it is marked as "written",
    // askBeforeLeaving runs them only after the user agrees.
    const leave = [
      () => canvas.restoreClosedTab('a'),
      () => canvas.closeTab('form'),
      () => canvas.setViewMode('code'),
      canvas.toggleEditing,
      canvas.close,
    ];
    canvas.notePageUse('written');
    // Closes a tab that isn't on screen, so nothing is asked. It also gives restoreClosedTab
    // something to reopen.
    canvas.closeTab('a');
    // An automatic save could change the state between the checks.
    await canvas.saveNow();
    const before = state();
    expect(before.pageUse).toBe('written');
    for (const press of leave) {
      press();
      await answerAlert('Discard changes?', 'Keep editing');
    }
    // Refusing five times must leave no trace in the state, not even in the layout or the list of
    // closed tabs.
    expect(state()).toEqual(before);
    canvas.close();
    await answerAlert('Discard changes?', 'Discard');
    expect(state()).toMatchObject({ pageUse: 'none', workspace: { isOpen: false } });
  });

  test('a rewrite that was undone by a restore isn’t offered again', async () => {
    await openChatWith({ ...tab('a'), given: 'x' });
    const missed = { messageId: 'm', content: '[CANVAS_REWRITE]new[/CANVAS_REWRITE]' };
    suggestMissedEdit(canvas, missed);
    acceptReviewSuggestion(canvas, 'a');
    expect(codes()).toEqual(['new']);
    const { outcome } = await askToRestore();
    expect([await outcome, codes()]).toEqual([true, ['a']]);
    await canvas.saveNow();
    canvas.showChat(null);
    canvas.showChat(chatId);
    await loaded();
    // The reply still contains its rewrite and the text is the old one again, which looks like an
    // edit that was missed. That the user has already handled it must survive both the restore and
    // reopening the chat.
    suggestMissedEdit(canvas, missed);
    expect(state().reviewSuggestions.a).toBeUndefined();
  });

  test('restoring a version doesn’t take the user away from another tab in which they are writing', async () => {
    await openChatWith(tab('a'), tab('b'));
    canvas.updateCode('a', 'mine');
    const realFetch = globalThis.fetch;
    // Acts at the moment when the restore is requested, which is after the user's consent but
    // before the answer. The real fetch was taken beforehand, so the request itself still goes
    // out.
    const requests = jest.spyOn(globalThis, 'fetch').mockImplementation((url, options) => {
      if (String(url).endsWith('/restore')) {
        canvas.switchTab('b');
        canvas.setViewMode('code');
        canvas.updateCode('b', 'written meanwhile');
      }
      return realFetch(url, options);
    });
    const { outcome } = await askToRestore();
    await outcome.finally(() => requests.mockRestore());
    const { workspace, viewMode } = state();
    expect([codes(), workspace.activeTabId, viewMode]).toEqual([['a', 'written meanwhile'], 'b', 'code']);
  });

  test('restoring a version changes nothing in another chat', async () => {
    await openChatWith(tab('a'));
    const realFetch = globalThis.fetch;
    const requests = jest.spyOn(globalThis, 'fetch').mockImplementation((url, options) => {
      // Leaves the chat while the restore is on its way. The answer then belongs to a chat that is
      // no longer shown, so the restore reports false and the other chat stays empty.
      if (String(url).endsWith('/restore')) canvas.showChat(otherChatId);
      return realFetch(url, options);
    });
    const { outcome } = await askToRestore();
    await outcome.finally(() => requests.mockRestore());
    expect([await outcome, codes()]).toEqual([false, []]);
  });
});
