/*
 * Drives a controller through generated steps, and plays the other devices by writing drafts
 * straight to the service or to the device's storage. `newWord` records a unique word for each
 * typed text. After the steps, `play` reloads the chat, syncs it, and returns the words that it
 * finds in no tab or version. Runs share the signed-in user, `questions` and `choice`, so they
 * must go one after another, and `play` has to empty or set the last two itself.
 */
import fc from 'fast-check';
import { CANVAS_DRAFTS } from '@/canvas/data/canvasDraftPrefix';
import { restoreVersion } from '@/canvas/data/panel/restoreVersion';
import { acceptReviewSuggestion } from '@/canvas/data/panel/review';
import { type CanvasSnapshotSummary, listCanvasSnapshots } from '@/canvas/data/panel/snapshots';
import { applyEditToTab } from '@/canvas/data/replies/replyEdits';
import { fetchServerDraft, putServerDraft } from '@/canvas/data/workspace/canvasDrafts';
import {
  type CanvasAction,
  canvasReducer,
  emptyCanvasState,
  withTab,
} from '@/canvas/data/workspace/canvasReducer';
import { activeTabOf } from '@/canvas/data/workspace/canvasWorkspace';
import { allTabs, findLostEdits, fingerprintsOf } from '@/canvas/data/workspace/compareWorkspaces';
import { draftTimings } from '@/canvas/data/workspace/draftSync';
import { type AlertRequest, registerHost } from '@/services/alerts';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { wait } from '@/services/timing';
import { storeRows } from '@/testing/testChats';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { createCanvasController } from './canvasController';

// Plays random steps of a user with several devices and failing requests, and checks that no typed word gets lost.

const STEPS = [
  'type',
  'typeOnTablet',
  'typeInClosedTab',
  'closeOnTablet',
  'deleteOnTablet',
  'delete',
  'edit',
  'split',
  'open',
  'openAgain',
  'openNewer',
  'switch',
  'close',
  'reopen',
  'rewrite',
  'undo',
  'replace',
  'accept',
  'refuse',
  'save',
  'restore',
  'loseAnswer',
  'goOffline',
  'reload',
  'visitElsewhere',
  'pause',
] as const;

/** Steps of the user that may close the editor on screen, or open another one. */
const LEAVING: Step['do'][] = [
  'edit',
  'split',
  'switch',
  'close',
  'reopen',
  'restore',
  'reload',
  'visitElsewhere',
];

/** `pick` is a random number. Most steps choose a tab or a version by it. */
type Step = { do: (typeof STEPS)[number]; pick: number };

let userId = '';
const questions: string[] = [];
let choice = 0;

/**
 * Presses a button as soon as an alert is requested. Questions about loss get the button at index
 * 1, whatever the step. For others, `choice` 5 and two buttons give 5 % 2 = 1. Without buttons,
 * nothing is pressed.
 */
function answer({ title, buttons = [] }: AlertRequest) {
  questions.push(title);
  const isAboutLoss = title === 'Your latest edits aren’t saved' || title.startsWith('Restore');
  buttons[isAboutLoss ? 1 : choice % buttons.length]?.onPress?.();
}

beforeAll(async () => {
  prepareQueries();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // Changes the shared object in place, so that saves fall within a run. A `pause` lasts up to 20
  // ms, which is more than the 10 ms for the server and less than the 30 ms for a retry.
  Object.assign(draftTimings, { localSaveMs: 3, serverSaveMs: 10, retryMs: 30 });
  registerHost((alert) => answer(alert));
  userId = (await signInNewUser()).id;
});

async function play(steps: Step[]) {
  // A chat of its own keeps one run's drafts and versions out of the next, also when fast-check
  // repeats a failing list in shorter forms.
  const [chatId = ''] = await storeRows('chats', [{ user_id: userId }]);
  const words: string[] = [];
  let wordCount = 0;
  let closedTabs = 0;
  questions.length = 0;
  let canvas = createCanvasController();
  canvas.showChat(chatId);
  await canvas.loaded(chatId);
  // Asks about conflicts, as the header of the canvas does.
  const answering = setInterval(() => {
    if (canvas.state.snapshot().saveStatus === 'conflict') canvas.reviewConflict();
  }, 5);

  const workspace = () => canvas.state.snapshot().workspace;
  // Wraps the number around the list: 7 with three items gives index 1. An empty list gives
  // undefined, which the callers must handle.
  const from = <Item>(items: Item[], pick: number) => items[pick % (items.length || 1)];
  const newWord = () => {
    // The final dot keeps the search exact: `w1.` isn't found in `w10.`.
    words.push(`w${wordCount++}.`);
    return `\n${words.at(-1)}`;
  };
  const open = (id: number, text = '') =>
    canvas.openArtifact({ id: `d${id}`, type: 'markdown', title: `d${id}`, code: `d${id}${text}` });
  const reply = (text: string) => {
    const tab = activeTabOf(workspace());
    const seen = { code: tab?.code ?? '', isWhole: true };
    if (tab) applyEditToTab(canvas, tab, text, 'm', { seen, isLate: false });
  };
  const fault = (how: object) =>
    prepareService('/local/faults', {
      for: userId,
      method: 'PUT',
      path: `/api/chats/${chatId}/canvas`,
      ...how,
    });

  async function actOnTablet(pick: number, act: (tabId: string) => CanvasAction) {
    const draft = await fetchServerDraft(chatId);
    const tab = draft && from(draft.workspace.tabs, pick);
    if (!tab) return;
    const { workspace: next } = canvasReducer(
      { ...emptyCanvasState, workspace: draft.workspace },
      act(tab.id),
    );
    // The tablet also saves the texts that this removes from the closed tabs.
    const snapshot = { reason: 'manual_edit', sourceMessageId: null } as const;
    const lost = findLostEdits(draft.workspace, next).map((one) => ({
      workspace: withTab(draft.workspace, one),
      snapshot,
    }));
    let version = draft.version ?? 0;
    // Texts that would get lost are saved first, and the tablet's result last. Each save sends the
    // version number that the previous one returned. A failed save ends the loop, so nothing is
    // removed before its text is kept.
    for (const save of [...lost, { workspace: next }]) {
      const outcome = await putServerDraft(chatId, { ...save, version });
      if (outcome.status !== 'saved') return;
      version = outcome.version ?? 0;
    }
  }

  // Describes the editor on screen, if there is one. The text is left out, because a step may
  // change it, while a new `viewKey` counts as another editor.
  function findEditor() {
    const { editing, viewMode, viewKey, workspace: shown } = canvas.state.snapshot();
    const tab = shown.isOpen && (editing || viewMode === 'split') ? activeTabOf(shown) : null;
    return tab && { title: tab.title, viewMode, isEditing: editing !== null, viewKey };
  }
  function typeOn() {
    const tab = activeTabOf(workspace());
    if (tab) canvas.updateCode(tab.id, tab.code + newWord());
  }

  const deletionOf = (id: string) => ({ action: 'deleted' as const, ids: [id] });
  const acts: Record<Step['do'], (pick: number) => unknown> = {
    type(pick) {
      const tab = from(workspace().tabs, pick);
      if (tab) canvas.updateCode(tab.id, tab.code + newWord());
    },
    async typeOnTablet(pick) {
      const draft = await fetchServerDraft(chatId);
      const tab = draft && from(draft.workspace.tabs, pick);
      if (!tab) return;
      const typed = { ...tab, code: tab.code + newWord() };
      const tabs = draft.workspace.tabs.map((other) => (other === tab ? typed : other));
      // `newWord` has already recorded the word. Steps run one at a time, so the last word is
      // still this one when a failed save removes it.
      const outcome = await putServerDraft(chatId, {
        workspace: { ...draft.workspace, tabs, activeTabId: tab.id },
        version: draft.version ?? 0,
      });
      // If the tablet couldn't save the word, this device can't know it.
      if (outcome.status !== 'saved') words.pop();
    },
    /** Simulates a second browser tab that was closed while offline, and has left its own draft. */
    async typeInClosedTab(pick) {
      const draft = await fetchServerDraft(chatId);
      const tab = draft && from(draft.workspace.tabs, pick);
      if (!tab) return;
      const typed = { ...tab, code: tab.code + newWord() };
      const tabs = draft.workspace.tabs.map((other) => (other === tab ? typed : other));
      // `known` has the fingerprints from before the word was typed, so the word shows up as a
      // change that was never sent.
      const left = {
        workspace: { ...draft.workspace, tabs },
        known: { held: fingerprintsOf(draft.workspace), sent: [] },
        replaced: [],
      };
      // The counter gives each closed browser tab its own entry, so a later one doesn't overwrite
      // the words of an earlier one.
      await keyValueStore.setItem(
        `${CANVAS_DRAFTS}:${chatId}:${++closedTabs}`,
        JSON.stringify({ ...left, userId, savedAt: Date.now() - pick }),
      );
    },
    closeOnTablet: (pick) => actOnTablet(pick, (tabId) => ({ type: 'CLOSE_TAB', tabId })),
    deleteOnTablet: (pick) =>
      actOnTablet(pick, (id) => ({ type: 'DOCUMENT_CHANGE', change: deletionOf(id) })),
    delete: (pick) => canvas.applyDocumentChange(deletionOf(from(workspace().tabs, pick)?.id ?? '')),
    edit: () => canvas.toggleEditing(),
    split: () => canvas.setViewMode('split'),
    open: (pick) => open(pick),
    // With only `d0` to `d2` to choose from, documents that exist are hit often. Pick 7 opens `d1`
    // with the text `d1` here, and with `d1 as of 7` in `openNewer`.
    openAgain: (pick) => open(pick % 3),
    openNewer: (pick) => open(pick % 3, ` as of ${pick}`),
    switch: (pick) => canvas.switchTab(from(workspace().tabs, pick)?.id ?? ''),
    close: (pick) => canvas.closeTab(from(workspace().tabs, pick)?.id ?? ''),
    reopen: (pick) => canvas.restoreClosedTab(from(workspace().closedTabs, pick)?.id ?? ''),
    // The new text contains none of the typed words, so once it is applied, they depend on the
    // version or on `undo`.
    rewrite: (pick) => reply(`[CANVAS_REWRITE]New ${pick}.[/CANVAS_REWRITE]`),
    undo: (pick) => canvas.undoRewrite(from(workspace().tabs, pick)?.id ?? ''),
    // Finds a match in the text of a fresh document, such as `d1`, but none after a rewrite to
    // `New 7.`, so edits that don't fit are played, too.
    replace: () => reply('[CANVAS_UPDATE][SEARCH]d[/SEARCH][REPLACE]D[/REPLACE][/CANVAS_UPDATE]'),
    accept: (pick) => acceptReviewSuggestion(canvas, from(workspace().tabs, pick)?.id ?? ''),
    refuse: (pick) => canvas.rejectReviewSuggestion(from(workspace().tabs, pick)?.id ?? ''),
    save: () => canvas.saveNow(),
    async restore(pick) {
      const isDeleted = ({ activeTabId: id }: CanvasSnapshotSummary) =>
        id !== null && workspace().deletedDocumentIds?.includes(id);
      const offered = (await listCanvasSnapshots(chatId)).filter((snapshot) => !isDeleted(snapshot));
      const snapshot = from(offered, pick);
      if (snapshot?.activeTabId)
        await restoreVersion(canvas, { chatId, snapshotId: snapshot.id, tabId: snapshot.activeTabId });
    },
    loseAnswer: () => fault({ loseAnswer: true }),
    goOffline: (pick) => fault({ status: 503, times: 1 + (pick % 3) }),
    async reload() {
      canvas.showChat(null);
      canvas = createCanvasController();
      canvas.showChat(chatId);
      await canvas.loaded(chatId);
    },
    async visitElsewhere() {
      // `showChat` ignores the id that is already shown, so the chat must be left first. Unlike
      // after `reload`, suggestions and rewrites stay in memory.
      canvas.showChat(null);
      canvas.showChat(chatId);
      await canvas.loaded(chatId);
    },
    pause: (pick) => wait(pick),
  };

  for (const { do: name, pick } of steps) {
    choice = pick;
    const editor = findEditor();
    await acts[name](pick);
    if (!editor || LEAVING.includes(name)) continue;
    // Replies, new documents and the tablet's changes mustn't swap or close the editor while the
    // user is typing in it.
    expect(findEditor()).toEqual(editor);
    typeOn();
  }
  // Drops what is only in memory, so a word counts only if it was stored or sent.
  await acts.reload(0);
  // When the user returns to the app, it loads what the tablet has done.
  for (let tries = 0; tries < 10 && !(await canvas.saveNow()); tries++) await wait(10);
  // Merging the service's draft may change the tabs again, hence the second round of saving.
  await canvas.refresh();
  for (let tries = 0; tries < 10 && !(await canvas.saveNow()); tries++) await wait(10);

  const versions = (await listCanvasSnapshots(chatId)).map(({ preview }) => preview);
  const texts = [...allTabs(workspace()).map(({ code }) => code), ...versions].join(' ');
  const lost = words.filter((word) => !texts.includes(word));
  canvas.showChat(null);
  clearInterval(answering);
  return { lost, wasAsked: questions.includes('Review Canvas changes') };
}

const step = fc.record<Step>({ do: fc.constantFrom(...STEPS), pick: fc.nat({ max: 20 }) });

test('whatever happens, the next key changes the document on screen, and every typed word is in a tab, a closed tab or a version', async () => {
  await fc.assert(
    fc.asyncProperty(fc.array(step, { minLength: 5, maxLength: 30, size: 'max' }), async (steps) => {
      // Starts with a document and the word `w0.`, so each run has something to lose.
      const { lost, wasAsked } = await play([{ do: 'open', pick: 0 }, { do: 'type', pick: 0 }, ...steps]);
      expect(lost).toEqual([]);
      // Without steps of another device, the user must never be asked about a conflict, even after
      // lost answers, failed saves or reloads.
      const isAlone = !steps.some((one) => /Tablet$|InClosedTab$/.test(one.do));
      if (isAlone) expect(wasAsked).toBe(false);
    }),
    { numRuns: 60 },
  );
}, 600_000);
