// Simulates the routes that save a chat's canvas (its documents and tabs) as a "draft", with snapshots of earlier
// drafts.

import type { FastifyRequest } from 'fastify';
import { readFields, readNumber, readText, readTexts } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { type CanvasSnapshot, canvasDrafts, tabsOf } from '../../records/canvasDrafts';
import { conversations } from '../../records/conversations';

/**
 * Shared by all routes here, though only the restore route has a snapshotId in its path.
 */
type Route = { Params: { chatId: string; snapshotId: string } };

const drafts: Area = (app, service) => {
  const { find, save, snapshotsOf, takeSnapshot } = canvasDrafts(service);

  // Each route awaits this before it reads or changes a draft, so the chat is looked up for the
  // signed-in account and not by its id alone.
  async function ownChatId(request: FastifyRequest<Route>) {
    const { account } = await service.senders.requireSession(request);
    return conversations(service).requireChat(account.id, request.params.chatId).id;
  }

  // Includes the stored draft, so the app can show or merge the newer state without asking again.
  const draftConflict = (chatId: string) =>
    new ServiceError(409, 'DRAFT_CONFLICT', 'The draft has changed', { draft: find(chatId) });

  app.get<Route>('/api/chats/:chatId/canvas', async (request) => ({ draft: find(await ownChatId(request)) }));

  app.put<Route>('/api/chats/:chatId/canvas', async (request) => {
    const chatId = await ownChatId(request);
    const body = readFields(request.body);
    const workspace = readFields(body.workspace);
    if (!Array.isArray(workspace.tabs))
      throw new ServiceError(400, 'INVALID_WORKSPACE', 'A workspace has a list of tabs');
    const storedDraft = find(chatId);
    // Keeps one device from overwriting the work of another. If version 3 is stored, a save based
    // on version 2 is refused. The first save has nothing to compare with, so its version is
    // ignored.
    if (storedDraft && readNumber(body.version, 0) !== storedDraft.version) throw draftConflict(chatId);

    const { version } = save(chatId, workspace);
    // Takes a snapshot if the app gives a reason for one, and of the first draft.
    const reason = readText(readFields(body.snapshot).reason) || (!storedDraft && 'draft_created');
    if (reason) takeSnapshot(chatId, reason);
    // Returns only the version, which the app needs for its next save. It has just sent the
    // workspace itself.
    return { draft: { version } };
  });

  app.get<Route>('/api/chats/:chatId/canvas/snapshots', async (request) => ({
    snapshots: snapshotsOf(await ownChatId(request)).map(summarize),
  }));

  app.post<Route>('/api/chats/:chatId/canvas/snapshots/:snapshotId/restore', async (request) => {
    const chatId = await ownChatId(request);
    const tabId = readText(readFields(request.body).tabId);
    const snapshot = snapshotsOf(chatId).find(({ id }) => id === request.params.snapshotId);
    const earlierTab = snapshot && tabsOf(snapshot.workspace).find(({ id }) => id === tabId);
    const workspace = find(chatId)?.workspace;
    // Covers an unknown snapshot, a snapshot without this tab among its open ones, and a chat that
    // has no draft yet.
    if (!earlierTab || !workspace)
      throw new ServiceError(404, 'SNAPSHOT_NOT_FOUND', 'No such snapshot holds this tab');
    // The user has deleted this document since the snapshot was taken.
    if (readTexts(workspace.deletedDocumentIds).includes(tabId)) throw draftConflict(chatId);

    // Must come before the save, so that the state being replaced can itself be restored. The
    // snapshot after the save records the result.
    takeSnapshot(chatId, 'restore_backup');
    const openTabs = tabsOf(workspace);
    // An open tab is replaced in its place, and another is added at the end. With a and b open,
    // restoring b keeps the order a, b, while restoring c gives a, b, c.
    const tabs = openTabs.some(({ id }) => id === tabId)
      ? openTabs.map((tab) => (tab.id === tabId ? earlierTab : tab))
      : [...openTabs, earlierTab];
    // Otherwise the restored tab would be listed as open and closed at once.
    const closedTabs = tabsOf(workspace, 'closedTabs').filter(({ id }) => id !== tabId);
    const draft = save(chatId, { ...workspace, tabs, closedTabs, activeTabId: tabId });
    takeSnapshot(chatId, 'restore_applied');
    return { draft };
  });
};

/**
 * Gives the list of snapshots a short preview instead of whole documents: "# Tides\nHigh  at six"
 * becomes "High at six". The heading must go before the spaces are joined, because it is
 * recognised by its line break.
 */
function summarize({ id, reason, createdAt, workspace }: CanvasSnapshot) {
  // Stays undefined if the active tab isn't among the open ones. The JSON then lacks the three
  // fields about it.
  const active = tabsOf(workspace).find((tab) => tab.id === workspace.activeTabId);
  return {
    ...{ id, reason, createdAt },
    tabCount: tabsOf(workspace).length,
    // The beginning of the text, without a heading in the first line.
    preview: readText(active?.code)
      .replace(/^#.*\n/, '')
      .replace(/\s+/g, ' ')
      .trim()
      .slice(0, 160),
    activeTabId: active?.id,
    activeTabType: active?.type,
    activeTabTitle: active?.title,
  };
}

export default drafts;
