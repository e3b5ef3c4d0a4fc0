import { onForegroundChange } from '@/services/device/system/foreground';
import { signedInUserId } from '@/services/session/userChange';
import { debounce } from '@/services/timing';
import { onBackOnline } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';
import { fieldBeingEdited } from '@/ui/controls/typing';
import { type CanvasServerDraft, fetchServerDraft, loadCanvasDraftState } from './canvasDrafts';
import { fingerprint } from './canvasTabs';
import { addPublishedPages } from './canvasWorkspace';
import { allTabs, compareWorkspaces, type LocalDraft } from './compareWorkspaces';
import { openDraftSession } from './draftSession';
import { mergeDraft, reviewConflict } from './mergeDraft';
import { withPictureUrls } from './newPictures';
import { sendAll } from './sendDraft';
import { storePictures } from './storePicture';
import { createHiddenCanvas, type SyncedCanvas } from './syncedCanvas';

export const draftTimings = {
  localSaveMs: 1000,
  serverSaveMs: 3000,
  /** The pause after a failed read of the draft, which grows up to `retryMs`. */
  readAgainMs: 1500,
  retryMs: 30_000,
};

const growingPause = (firstMs: number, earlierFailures: number) =>
  Math.min(firstMs * 2 ** Math.max(0, earlierFailures), draftTimings.retryMs);

export type DraftSync = ReturnType<typeof startDraftSync>;

/**
 * Saves the canvas of one chat, whose content is called the draft.
 * 1. `load` reads the draft from the device, where it may have unsent changes, and from the service.
 * 2. Each change is stored on the device after a second, and sent after three.
 * 3. `refresh` merges what other devices have saved. If two have edited the same document, the user chooses a text.
 * `versions` are texts for the documents' histories.
 */
export function startDraftSync(chatId: string, canvas: SyncedCanvas) {
  const session = openDraftSession(chatId, canvas);
  const { versions, deviceDraft, isIn, isSaved } = session;
  const { localSaveMs } = draftTimings;
  const storeSoon = debounce(() => void deviceDraft.storeOrDelete(), localSaveMs, {
    withinMs: 5 * localSaveMs,
  });
  let saving: Promise<void> | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;
  // Also true if the service has no draft.
  let hasReadDraft = false;
  let failedReads = 0;

  function schedule(act: () => unknown, delayMs: number) {
    clearTimeout(timer);
    timer = setTimeout(act, delayMs);
  }

  function save(): Promise<void> {
    clearTimeout(timer);
    if (saving) return saving;
    // If another user has signed in, the rest is sent when this one signs in again.
    if (!isIn('syncing') || signedInUserId() !== session.userId) return Promise.resolve();
    saving = sendAll(session).then(() => {
      saving = null;
      if (!isIn('syncing')) return;
      // This deletes the device's draft.
      if (isSaved()) deviceDraft.storeOrDelete();
      if (!isSaved() || !versions.isEmpty())
        schedule(save, growingPause(draftTimings.serverSaveMs, session.state.failures - 1));
    });
    return saving;
  }

  async function load() {
    // Reads the device's draft first, because it is deleted as soon as the service has it.
    const local = await loadCanvasDraftState(chatId);
    const server = await fetchServerDraft(chatId);
    if (!isIn('loading')) return;
    hasReadDraft = server !== undefined;
    if (local) continueDraft(local);
    if (local && hasUnsentWork(local, server)) {
      session.canvas.onLoaded(local.workspace);
      if (server) mergeDraft(session, server);
      void save();
      return;
    }
    // Without a draft on the service, the empty workspace counts as saved, so that opening a chat stores nothing.
    session.dispatch({
      type: 'READ',
      draft: server ?? { workspace: session.canvas.workspace(), version: null },
    });
    if (!hasReadDraft) readAgainLater();
    session.canvas.onLoaded(server?.workspace ?? null);
    // Usually deletes the device's draft, which has nothing new.
    if (local) deviceDraft.storeOrDelete();
  }

  /** The draft's texts may have been sent before the app was closed, so they don't count as another device's. */
  function continueDraft({ workspace, replaced, known }: LocalDraft) {
    const possiblySent = [...allTabs(workspace), ...replaced].map(fingerprint);
    session.dispatch({
      type: 'FOUND_ON_DEVICE',
      known: { held: known.held, sent: [...known.sent, ...possiblySent] },
    });
    versions.addReplacedTexts(replaced);
  }

  const hasUnsentWork = ({ workspace, replaced }: LocalDraft, server?: CanvasServerDraft | null) =>
    !server ||
    replaced.length > 0 ||
    // If the service knows all published pages, this returns the same object.
    addPublishedPages(server.workspace, allTabs(workspace)) !== server.workspace ||
    compareWorkspaces(server.workspace, workspace, session.state.known).editedHere.length > 0;

  const readAgainLater = () => schedule(refresh, growingPause(draftTimings.readAgainMs, failedReads++));

  /** Returns whether the service had a newer draft. */
  async function refresh() {
    const draft = await fetchServerDraft(chatId);
    const isFirstReading = !hasReadDraft;
    hasReadDraft ||= draft !== undefined;
    if (!hasReadDraft && isIn('syncing') && isSaved()) readAgainLater();
    const isKnown = draft?.version === session.state.saved.version;
    if (!draft || isKnown || !isIn('syncing') || saving) return false;
    // After failed attempts, the canvas still opens as it was left, unless the user is already writing.
    if (isFirstReading && isSaved() && fieldBeingEdited.snapshot() === null) {
      session.dispatch({ type: 'READ', draft });
      session.canvas.onLoaded(draft.workspace);
    } else mergeDraft(session, draft);
    return true;
  }

  function sendNow() {
    // Versions usually wait for some seconds, but the app may be closed now.
    versions.makeAllDue();
    if (!isIn('loading')) deviceDraft.storeOrDelete();
    return save();
  }
  /** Saves twice, because the first call may only wait for a running save that lacks the latest changes. */
  const saveAll = () => sendNow().then(save);

  // Only a canvas on screen can ask the user about a conflict. A hidden one is saved once.
  const isOnScreen = Boolean(canvas.onConflict);
  const stopWatching = isOnScreen
    ? stopAll([
        onForegroundChange((isActive) => void (isActive && isSaved() ? refresh() : sendNow())),
        onBackOnline(() => void (isIn('syncing') && (isSaved() ? refresh() : save()))),
      ])
    : () => {};

  function end() {
    session.dispatch({ type: 'ENDED' });
    clearTimeout(timer);
    storeSoon.cancel();
    deviceDraft.end();
  }

  load();

  return {
    versions,
    refresh,
    reviewConflict: () => reviewConflict(session, save),
    merge: (draft: CanvasServerDraft) => mergeDraft(session, draft),
    noteChange() {
      // Changes from the service are already saved.
      if (isIn('loading') || isIn('ended') || isSaved()) return;
      deviceDraft.noteChange();
      storeSoon();
      schedule(save, draftTimings.serverSaveMs);
    },
    async saveNow() {
      await saveAll();
      return isSaved();
    },
    isChatGone: () => session.state.isChatGone,
    /** Stops without sending the rest, because the chat was deleted. */
    abandon() {
      stopWatching();
      end();
    },
    async leave() {
      stopWatching();
      // The canvas on screen will show another chat, so the sync continues with a copy.
      const hiddenCanvas = createHiddenCanvas(session.canvas.workspace());
      session.canvas = hiddenCanvas;
      if (isIn('loading')) return end();
      await saveAll();
      // Pictures are uploaded afterwards, because the caller only waits for the text.
      void storePictures(hiddenCanvas.workspace()).then(async () => {
        const withUrls = withPictureUrls(hiddenCanvas.workspace());
        if (withUrls !== hiddenCanvas.workspace()) {
          versions.updatePictures(hiddenCanvas.workspace(), withUrls);
          hiddenCanvas.setWorkspace(withUrls);
          await saveAll();
        }
        end();
      });
    },
  };
}
