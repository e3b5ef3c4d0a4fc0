import { showAlert } from '@/services/alerts';
import { publishBusy, releaseBusy } from '@/services/busyStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { signedInUserId } from '@/services/session/userChange';
import {
  type CanvasServerDraft,
  type CanvasSnapshotRequest,
  fetchServerDraft,
  loadCanvasDraftState,
  putServerDraft,
  saveCanvasDraft,
} from './canvasDrafts';
import type { CanvasWorkspace } from './canvasWorkspace';
import { findUnsyncedLocalTabs, isLayoutOnlyChange, preserveCanvasLayout } from './compareWorkspaces';

export type CanvasSaveStatus = 'idle' | 'saving' | 'saved' | 'error' | 'conflict';

export const draftTimings = { localSaveMs: 1000, serverSaveMs: 3000, snapshotGapMs: 5000 };

type Canvas = {
  workspace: () => CanvasWorkspace;
  setWorkspace: (workspace: CanvasWorkspace) => void;
  setStatus: (status: CanvasSaveStatus) => void;
  /** With the stored workspace, if there is one. */
  onLoaded: (workspace: CanvasWorkspace | null) => void;
};

export type DraftSync = ReturnType<typeof startDraftSync>;

/** Keeps one chat's workspace on the device and on the service, from now until `leave`. */
export function startDraftSync(chatId: string, canvas: Canvas) {
  // In a conflict only the device's draft is written; after leaving, late answers change nothing.
  let phase: 'loading' | 'syncing' | 'conflict' | 'left' = 'loading';
  let saved: { workspace?: CanvasWorkspace; version: number | null } = { version: null };
  let saveInFlight: Promise<void> | null = null;
  let pendingSnapshot: CanvasSnapshotRequest | undefined;
  const snapshotTimes = new Map<string, number>();
  let localTimer: ReturnType<typeof setTimeout> | undefined;
  let serverTimer: ReturnType<typeof setTimeout> | undefined;

  // The last write may come after the sign-out.
  const userId = signedInUserId();
  const busySource = `canvas ${chatId}`;

  const hasLeft = () => phase === 'left';

  async function load() {
    const [server, local] = await Promise.all([fetchServerDraft(chatId), loadCanvasDraftState(chatId)]);
    if (hasLeft()) return;
    const isLocalAhead = server
      ? local && findUnsyncedLocalTabs(server.workspace, local.workspace, local.baseline).length > 0
      : local?.workspace.tabs.length;
    // Without a version the first save is refused, and `meetNewerDraft` decides between the two.
    if (local && isLocalAhead) saved = { workspace: local.baseline, version: null };
    else if (server) saved = server;
    phase = 'syncing';
    canvas.onLoaded((isLocalAhead ? local?.workspace : server?.workspace) ?? null);
  }

  function saveLocally() {
    clearTimeout(localTimer);
    localTimer = undefined;
    return saveCanvasDraft(chatId, { workspace: canvas.workspace(), baseline: saved.workspace }, userId);
  }

  function scheduleServerSave() {
    clearTimeout(serverTimer);
    serverTimer = setTimeout(saveOnServer, draftTimings.serverSaveMs);
  }

  function saveOnServer() {
    const sent = canvas.workspace();
    if (sent === saved.workspace) releaseBusy(busySource);
    // Saving what the service has just given would only put the user's other devices out of date.
    if (saveInFlight || phase !== 'syncing' || sent === saved.workspace) return saveInFlight;
    saveInFlight = send(sent).finally(() => {
      saveInFlight = null;
      if (phase !== 'syncing') return;
      if (canvas.workspace() !== sent) scheduleServerSave();
      else releaseBusy(busySource);
    });
    return saveInFlight;
  }

  async function send(workspace: CanvasWorkspace, snapshot = takeSnapshotRequest()): Promise<void> {
    const before = saved;
    const isSilent = isLayoutOnlyChange(before.workspace, workspace);
    if (!isSilent) canvas.setStatus('saving');
    const outcome = await putServerDraft(chatId, { workspace, version: before.version ?? 0, snapshot });
    // A draft adopted meanwhile, such as a restored one, is newer than this answer.
    if (hasLeft() || saved !== before) return;

    if (outcome.status === 'failed') return canvas.setStatus('error');
    if (outcome.status === 'stale') return meetNewerDraft(outcome.draft, snapshot);
    saved = { workspace, version: outcome.version ?? before.version };
    if (snapshot) queryClient.invalidateQueries({ queryKey: queryKeys.canvas.snapshots(chatId) });
    saveLocally();
    // A change of layout meanwhile is saved silently, and so would never end the "saving".
    if (!isSilent) canvas.setStatus(isLayoutOnlyChange(workspace, canvas.workspace()) ? 'saved' : 'saving');
  }

  function takeSnapshotRequest() {
    const request = pendingSnapshot;
    pendingSnapshot = undefined;
    if (!request || Date.now() - (snapshotTimes.get(request.reason) ?? 0) < draftTimings.snapshotGapMs)
      return;
    snapshotTimes.set(request.reason, Date.now());
    return request;
  }

  async function meetNewerDraft(draft: CanvasServerDraft, snapshot?: CanvasSnapshotRequest) {
    if (findUnsyncedLocalTabs(draft.workspace, canvas.workspace(), saved.workspace).length === 0)
      return adopt(draft, preserveCanvasLayout(draft.workspace, canvas.workspace()));

    // Only the version differs: nobody else has edited, so this device's edits overwrite nothing.
    if (draft.version !== saved.version && isLayoutOnlyChange(saved.workspace, draft.workspace)) {
      saved = draft;
      return send(canvas.workspace(), snapshot);
    }
    phase = 'conflict';
    await saveLocally();
    if (phase !== 'conflict') return;
    canvas.setStatus('conflict');
    reviewConflict();
  }

  function adopt(draft: CanvasServerDraft, shown = draft.workspace) {
    phase = 'syncing';
    saved = { workspace: draft.workspace, version: draft.version ?? saved.version };
    canvas.setWorkspace(shown);
    canvas.setStatus('saved');
  }

  function reviewConflict() {
    if (phase !== 'conflict') return;
    showAlert(
      'Review Canvas changes',
      'The saved project has changed. Your edits are kept on this device. Keep them to review, or replace them with the current saved version.',
      [
        { text: 'Keep local edits', style: 'cancel' },
        { text: 'Use saved version', style: 'destructive', onPress: takeSavedVersion },
      ],
    );
  }

  async function takeSavedVersion() {
    const draft = await fetchServerDraft(chatId);
    if (draft && phase === 'conflict')
      adopt(draft, preserveCanvasLayout(draft.workspace, canvas.workspace()));
  }

  load();

  return {
    reviewConflict,
    noteChange() {
      if (phase === 'loading' || hasLeft()) return;
      publishBusy(busySource, { composing: true });
      clearTimeout(localTimer);
      localTimer = setTimeout(saveLocally, draftTimings.localSaveMs);
      scheduleServerSave();
    },
    queueSnapshot(request: CanvasSnapshotRequest) {
      pendingSnapshot = request;
    },
    applyServerDraft(draft: CanvasServerDraft, shown?: CanvasWorkspace) {
      if (!hasLeft()) adopt(draft, shown);
    },
    /** Whether the service holds every edit afterwards. */
    async saveNow() {
      const isSaved = () => isLayoutOnlyChange(saved.workspace, canvas.workspace());
      await saveInFlight;
      if (!isSaved()) await saveOnServer();
      return isSaved();
    },
    /** For when the app may be ended without notice. */
    saveWaitingEdits() {
      if (localTimer) saveLocally();
    },
    leave() {
      if (phase !== 'loading' && (localTimer || canvas.workspace().tabs.length > 0)) saveLocally();
      clearTimeout(serverTimer);
      releaseBusy(busySource);
      phase = 'left';
    },
  };
}
