import { onForegroundChange } from '@/services/device/system/foreground';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { signedInUserId } from '@/services/session/userChange';
import { isOnline, watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';
import { writtenField } from '@/ui/controls/typing';
import { askWhichToKeep } from './askWhichToKeep';
import {
  type CanvasServerDraft,
  type CanvasSnapshotRequest,
  fetchServerDraft,
  loadCanvasDraftState,
  putServerDraft,
} from './canvasDrafts';
import { withTab } from './canvasReducer';
import { type CanvasTab, fingerprint } from './canvasTabs';
import { activeTabOf, type CanvasWorkspace } from './canvasWorkspace';
import {
  allTabs,
  compareWorkspaces,
  findDroppedTabs,
  findLostTabs,
  fingerprintsOf,
  isLayoutOnlyChange,
  type KnownTexts,
  mergeWorkspaces,
} from './compareWorkspaces';
import { keepDeviceDraft } from './deviceDraft';
import { createPendingVersions } from './pendingVersions';
import { type SyncedCanvas, unseen } from './syncedCanvas';

export const draftTimings = {
  localSaveMs: 1000,
  serverSaveMs: 3000,
  /** After an opening to which no answer came. */
  readAgainMs: 1500,
  /** What fails is tried again ever later, up to this. */
  retryMs: 30_000,
};

/** So often in a row another device may be ahead before the next save waits its turn. */
const MOST_MEETINGS = 3;

type Phase =
  | { name: 'loading' | 'syncing' | 'ended' }
  /** Only the device's draft is written until the user has chosen. */
  | { name: 'conflict'; theirs: CanvasServerDraft };

export type DraftSync = ReturnType<typeof startDraftSync>;

/**
 * Keeps one chat's workspace on the service, and on the device until the service has it. After `leave` it only
 * sends what is left to send.
 */
export function startDraftSync(chatId: string, shown: SyncedCanvas) {
  let canvas = shown;
  let phase: Phase = { name: 'loading' };
  /** The service's draft as this device last knew it. */
  let saved: { workspace?: CanvasWorkspace; version: number | null } = { version: null };
  let known: KnownTexts = { held: [], sent: [] };
  let hasReadDraft = false;
  let failedReadings = 0;
  let isChatGone = false;
  const versions = createPendingVersions();
  let saving: Promise<void> | null = null;
  /** In a row. */
  let failures = 0;
  let serverTimer: ReturnType<typeof setTimeout> | undefined;

  const userId = signedInUserId();

  const isIn = (name: Phase['name']) => phase.name === name;
  const isSaved = () => versions.replaced().length === 0 && canvas.workspace() === saved.workspace;
  const deviceDraft = keepDeviceDraft(chatId, userId, () =>
    isSaved()
      ? null
      : {
          workspace: canvas.workspace(),
          known,
          replaced: versions.replaced(),
          isDisputed: isIn('conflict'),
        },
  );

  async function load() {
    // In this order: a draft that is being sent leaves the device only once the service has it.
    const local = await loadCanvasDraftState(chatId);
    const server = await fetchServerDraft(chatId);
    if (!isIn('loading')) return;
    phase = { name: 'syncing' };
    hasReadDraft = server !== undefined;
    if (local) {
      versions.keep(local.replaced);
      // An earlier run, or one that was left a moment ago, may have sent its texts without noting it here.
      const mine = [...allTabs(local.workspace), ...local.replaced].map(fingerprint);
      known = { held: local.known.held, sent: [...local.known.sent, ...mine] };
    }

    const isAhead =
      local &&
      (!server ||
        local.replaced.length > 0 ||
        compareWorkspaces(server.workspace, local.workspace, known).edited.length > 0);
    if (!isAhead) {
      // Who writes nothing leaves nothing: an empty workspace counts as saved.
      if (server) know(server);
      else saved = { workspace: canvas.workspace(), version: null };
      if (!hasReadDraft) readAgainLater();
      canvas.onLoaded(server?.workspace ?? null);
      if (local) deviceDraft.update();
      return;
    }
    canvas.onLoaded(local.workspace);
    if (server) meet(server);
    void saveOnServer();
  }

  /** What was sent may still arrive, until the service has taken something later. */
  function know(draft: CanvasServerDraft, sent = known.sent) {
    saved = { workspace: draft.workspace, version: draft.version ?? saved.version };
    known = { held: fingerprintsOf(draft.workspace), sent };
  }

  function scheduleServerSave(delayMs = draftTimings.serverSaveMs) {
    clearTimeout(serverTimer);
    serverTimer = setTimeout(saveOnServer, delayMs);
  }

  function saveOnServer(): Promise<void> {
    clearTimeout(serverTimer);
    if (saving) return saving;
    // What is left goes out when this user is back.
    if (!isIn('syncing') || signedInUserId() !== userId) return Promise.resolve();
    saving = sendAll().then(() => {
      saving = null;
      if (!isIn('syncing')) return;
      if (isSaved()) deviceDraft.update();
      else {
        const { serverSaveMs, retryMs } = draftTimings;
        scheduleServerSave(Math.min(serverSaveMs * 2 ** Math.max(0, failures - 1), retryMs));
      }
    });
    return saving;
  }

  /** Replaced texts first, each as a version of its own. */
  async function sendAll() {
    for (let meetings = 0; isIn('syncing') && !isSaved() && meetings < MOST_MEETINGS; ) {
      const [tab] = versions.replaced();
      const outcome = tab
        ? await send(withTab(canvas.workspace(), tab), { reason: 'manual_edit', sourceMessageId: null })
        : await send(canvas.workspace(), versions.takeWish());
      if (outcome === 'stale') meetings++;
      else if (outcome === 'failed' || !tab) return;
      else versions.noteMade(tab.code, tab);
    }
  }

  async function send(workspace: CanvasWorkspace, snapshot?: CanvasSnapshotRequest) {
    const before = saved;
    // After a failure the user hears that all is well again, whatever it is that arrives.
    const isSilent = failures === 0 && isLayoutOnlyChange(before.workspace, workspace);
    if (!isSilent) {
      canvas.setStatus('saving');
      // Noted first: should the answer be lost, the app still knows this text for its own.
      known = { ...known, sent: [...new Set([...known.sent, ...fingerprintsOf(workspace)])] };
      await deviceDraft.update();
    }
    const outcome = await putServerDraft(chatId, { workspace, version: before.version ?? 0, snapshot });
    // A draft that was met meanwhile, such as a restored one, is newer than this answer.
    if (!isIn('syncing') || saved !== before) return 'stale';

    if (outcome.status === 'failed') {
      failures++;
      canvas.setStatus('error');
      isChatGone = outcome.isChatGone;
    }
    // The chat is open again, and its new sync has taken everything over from the device.
    if (outcome.status === 'stale' && !deviceDraft.isOurs()) phase = { name: 'ended' };
    else if (outcome.status === 'stale') {
      versions.askAgain(snapshot);
      meet(outcome.draft);
    }
    if (outcome.status !== 'saved') return outcome.status;

    failures = 0;
    know({ workspace, version: outcome.version }, []);
    if (snapshot) {
      versions.noteMade(activeTabOf(workspace)?.code ?? '');
      queryClient.invalidateQueries({ queryKey: queryKeys.canvas.snapshots(chatId) });
    }
    // A change of layout meanwhile is saved silently, and so would never end the "saving".
    if (!isSilent) canvas.setStatus(isLayoutOnlyChange(workspace, canvas.workspace()) ? 'saved' : 'saving');
    return outcome.status;
  }

  /** Brings together what the service holds and what was written here. Only one document's two texts need the user. */
  function meet(draft: CanvasServerDraft) {
    const { ours, edited, isOursAlone, isDisputed } = compareWorkspaces(
      draft.workspace,
      canvas.workspace(),
      known,
    );
    if (isDisputed) {
      phase = { name: 'conflict', theirs: draft };
      deviceDraft.update();
      canvas.setStatus('conflict');
      canvas.onConflict?.();
      return;
    }
    phase = { name: 'syncing' };
    know(draft);
    if (isOursAlone) return;
    const merged = mergeWorkspaces(draft.workspace, ours, edited);
    versions.keep(findDroppedTabs([...allTabs(draft.workspace), ...edited], merged));
    canvas.setWorkspace(merged);
    if (edited.length === 0) canvas.setStatus('saved');
  }

  function reviewConflict() {
    if (phase.name !== 'conflict') return;
    const { theirs } = phase;
    askWhichToKeep({
      keepLocal: () => settleConflict(theirs, 'ours'),
      useSaved: async () => settleConflict(await fetchServerDraft(chatId), 'theirs'),
    });
  }

  /** The text that isn't chosen becomes a version. */
  function settleConflict(draft: CanvasServerDraft | null | undefined, chosen: 'ours' | 'theirs') {
    if (!draft || !isIn('conflict')) return;
    const { ours, edited } = compareWorkspaces(draft.workspace, canvas.workspace(), known);
    const next = mergeWorkspaces(draft.workspace, ours, chosen === 'ours' ? edited : []);
    phase = { name: 'syncing' };
    know(draft);
    versions.keep([...findLostTabs(draft.workspace, next), ...findLostTabs(ours, next)]);
    canvas.setWorkspace(next);
    canvas.setStatus(chosen === 'ours' ? 'saving' : 'saved');
    void saveOnServer();
  }

  function readAgainLater() {
    clearTimeout(serverTimer);
    const { readAgainMs, retryMs } = draftTimings;
    serverTimer = setTimeout(refresh, Math.min(readAgainMs * 2 ** failedReadings++, retryMs));
  }

  /** Takes over what another device has saved. True when there was something. */
  async function refresh() {
    const draft = await fetchServerDraft(chatId);
    const isFirst = !hasReadDraft;
    hasReadDraft ||= draft !== undefined;
    if (!hasReadDraft && isIn('syncing') && isSaved()) readAgainLater();
    if (!draft || draft.version === saved.version || !isIn('syncing') || saving) return false;
    // The chat opens as it was left, if late: but nothing covers what the user is writing.
    if (isFirst && isSaved() && writtenField.snapshot() === null) {
      know(draft);
      canvas.onLoaded(draft.workspace);
    } else meet(draft);
    return true;
  }

  const saveNow = () => {
    if (!isIn('loading')) deviceDraft.update();
    return saveOnServer();
  };
  const stopWatching = shown.onConflict
    ? stopAll([
        onForegroundChange((isActive) => void (isActive && isSaved() ? refresh() : saveNow())),
        watchNetworkStatus((status) => {
          if (!isOnline(status) || !isIn('syncing')) return;
          if (!isSaved()) void saveOnServer();
          else if (!hasReadDraft) void refresh();
        }),
      ])
    : () => {};

  load();

  return {
    reviewConflict,
    refresh,
    meet,
    /** Texts that stand nowhere else any more. */
    keepVersions: (tabs: CanvasTab[]) => versions.keep(tabs),
    noteVersion: (code: string) => versions.noteMade(code),
    queueSnapshot: (request: CanvasSnapshotRequest) => versions.ask(request),
    noteChange() {
      if (isIn('loading') || isIn('ended') || isSaved()) return;
      deviceDraft.updateSoon(draftTimings.localSaveMs);
      scheduleServerSave();
    },
    /** Whether the service holds everything afterwards. */
    async saveNow() {
      await saving;
      await saveOnServer();
      return isSaved();
    },
    isChatGone: () => isChatGone,
    /** What is left to send has gone elsewhere. */
    abandon() {
      stopWatching();
      clearTimeout(serverTimer);
      phase = { name: 'ended' };
      deviceDraft.end();
    },
    async leave() {
      stopWatching();
      canvas = unseen(canvas.workspace());
      if (isIn('loading')) phase = { name: 'ended' };
      else {
        await deviceDraft.update();
        await saving;
        await saveOnServer();
      }
      phase = { name: 'ended' };
      clearTimeout(serverTimer);
      deviceDraft.end();
    },
  };
}
