import { putServerDraft } from './canvasDrafts';
import { withTab } from './canvasReducer';
import { type CanvasTab, recreateDocument } from './canvasTabs';
import { activeTabOf, type CanvasWorkspace } from './canvasWorkspace';
import { isLayoutOnlyChange } from './compareWorkspaces';
import type { DraftSession } from './draftSession';
import { mergeDraft } from './mergeDraft';
import type { PendingVersion } from './pendingVersions';
import { reloadVersionList } from './reloadVersionList';
import { withUnknownFields } from './withUnknownFields';

/** How often one save merges another device's newer draft. */
const MAX_MERGES = 3;

/**
 * Sends the canvas, and all versions that are due. The service lists a version under the active document, so for each
 * version this first sends the canvas with that document active.
 */
export async function sendAll(session: DraftSession) {
  const { versions, deviceDraft } = session;
  for (let merges = 0; session.isIn('syncing') && !session.isSaved() && merges < MAX_MERGES; ) {
    // The user has opened the chat again, and its new sync sends these changes.
    if (deviceDraft.isSentByNewerSync()) return session.dispatch({ type: 'ENDED' });
    const dueVersion = versions.nextDue();
    const current = session.canvas.workspace();
    const workspace = dueVersion ? withActiveTab(current, dueVersion.tab) : current;
    const outcome = await send(session, workspace, dueVersion);
    if (outcome === 'stale') merges++;
    // The next save sends what the user has typed meanwhile.
    else if (outcome === 'failed' || (workspace === current && !versions.nextDue())) return;
  }
}

function withActiveTab(workspace: CanvasWorkspace, tab: CanvasTab) {
  const active = activeTabOf(workspace);
  if (active?.id === tab.id && active.code === tab.code) return workspace;
  // The id of a deleted document can't be used again.
  return withTab(workspace, workspace.deletedDocumentIds?.includes(tab.id) ? recreateDocument(tab) : tab);
}

async function send(session: DraftSession, workspace: CanvasWorkspace, dueVersion?: PendingVersion) {
  const { chatId, versions, deviceDraft } = session;
  const { saved, failures } = session.state;
  // A change of layout is saved silently. But after a failure, any success shows that saving works again.
  const isSilent = failures === 0 && isLayoutOnlyChange(saved.workspace, workspace);
  if (!isSilent) {
    session.canvas.setStatus('saving');
    session.dispatch({ type: 'SENDING', workspace });
    await deviceDraft.storeOrDelete();
  }
  const { reason, sourceMessageId = null } = dueVersion ?? {};
  const outcome = await putServerDraft(chatId, {
    workspace: saved.stored ? withUnknownFields(workspace, saved.stored) : workspace,
    version: saved.version ?? 0,
    snapshot: reason && { reason, sourceMessageId },
  });
  // The sync has ended during the request, or has read a newer draft, such as a restored version.
  if (!session.isIn('syncing') || session.state.saved !== saved) return 'stale';

  if (outcome.status === 'failed') {
    session.dispatch({ type: 'FAILED', isChatGone: outcome.isChatGone });
    session.canvas.setStatus('error');
  }
  if (outcome.status === 'stale') mergeDraft(session, outcome.draft);
  if (outcome.status !== 'saved') return outcome.status;

  session.dispatch({ type: 'SAVED', workspace, version: outcome.version });
  // The service makes a version from a chat's first draft by itself.
  const tabOfNewVersion = dueVersion?.tab ?? (saved.version === null && activeTabOf(workspace));
  if (tabOfNewVersion) {
    versions.markSaved(tabOfNewVersion, dueVersion);
    void reloadVersionList(chatId);
  }
  // After further edits, the next save ends the status "saving". But a change of layout is saved silently.
  if (!isSilent)
    session.canvas.setStatus(isLayoutOnlyChange(workspace, session.canvas.workspace()) ? 'saved' : 'saving');
  return outcome.status;
}
