import { CANVAS_DRAFTS } from '@/canvas/data/canvasDraftPrefix';
import { ApiError, hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { asNumber, asRecord, asText, asTexts } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { newest, noteWrite } from '@/services/recentWrites';
import { recordsOfTabs } from '@/services/recordsOfTabs';
import { apiPath } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import { createTaskQueue } from '@/services/taskQueue';
import { pollUntil } from '@/services/timing';
import { type CanvasWorkspace, normalizeCanvasWorkspace, validTabs } from './canvasWorkspace';
import { fingerprintsOf, joinDrafts, type LocalDraft, type StoredDraft } from './compareWorkspaces';

// The draft of a chat is the content of its canvas. It is stored on the device and on the service.
const LOAD_DEADLINE_MS = 10_000;
const SAVE_DEADLINE_MS = 60_000;

export type CanvasServerDraft = {
  workspace: CanvasWorkspace;
  version: number | null;
  /** The workspace with fields that this version of the app doesn't know. The next save must keep them. */
  stored?: CanvasWorkspace;
};

export type CanvasSnapshotRequest = {
  reason: 'assistant_update' | 'manual_edit';
  sourceMessageId: string | null;
};

/**
 * Each draft has its user's id: the next user can open the same chat through the browser's history, and must not see
 * the draft.
 */
const storedDrafts = recordsOfTabs(CANVAS_DRAFTS, { days: 1000, separator: ':' });
const inOrder = createTaskQueue();
const recordOf = (chatId: string, userId = signedInUserId()) => storedDrafts.at(chatId, userId ?? '');

/** Returns false if the device has no room for the draft. */
export const saveCanvasDraft = (chatId: string, draft: LocalDraft, userId: string | null) =>
  inOrder(() => recordOf(chatId, userId).write({ ...draft, userId, savedAt: Date.now() }));

export const removeCanvasDraft = (chatId: string) =>
  inOrder(async () => {
    const record = recordOf(chatId);
    // Another user's draft is parsed as null, and stays.
    if (parseStoredDraft(await record.read())) await record.remove();
  });

/** Includes the drafts of all users. */
export const listCanvasDrafts = storedDrafts.ids;

/** Loads this browser tab's draft, merged with those that closed browser tabs have left. */
export const loadCanvasDraftState = (chatId: string): Promise<LocalDraft | null> =>
  inOrder(async () => {
    const record = recordOf(chatId);
    let draft = parseStoredDraft(await record.read());
    await record.takeOverAll((stored) => {
      const leftDraft = parseStoredDraft(stored);
      if (!leftDraft) return null;
      draft = draft ? joinDrafts(draft, leftDraft) : leftDraft;
      // Becomes this browser tab's draft.
      return { ...draft, userId: signedInUserId() };
    });
    return draft;
  });

function parseStoredDraft(stored: Record<string, unknown> | null): StoredDraft | null {
  if (!stored || asText(stored.userId) !== signedInUserId()) return null;
  const { held, sent } = asRecord(stored.known);
  return {
    workspace: normalizeCanvasWorkspace(stored.workspace),
    known: {
      // Earlier versions of the app stored the service's whole workspace.
      held: stored.baseline ? fingerprintsOf(normalizeCanvasWorkspace(stored.baseline)) : asTexts(held),
      sent: asTexts(sent),
    },
    replaced: validTabs(stored.replaced),
    savedAt: asNumber(stored.savedAt) ?? 0,
  };
}

export function readServerDraft(answer: unknown): CanvasServerDraft | null {
  const draft = asRecord(asRecord(answer).draft);
  if (!draft.workspace) return null;
  const workspace = normalizeCanvasWorkspace(draft.workspace);
  const stored = { ...asRecord(draft.workspace), ...workspace };
  return { workspace, version: asNumber(draft.version), stored };
}

const versionsKey = (chatId: string) => ['canvas-versions', chatId];

/** `noteWrite` merges objects, so each version is a key. */
export const noteDraftVersion = (chatId: string, version: number | null) =>
  noteWrite(versionsKey(chatId), {}, { [version ?? 0]: true });

/** After a save, the service may return an older draft for a moment. */
const isCurrent = (chatId: string, draft: CanvasServerDraft | null) =>
  Object.keys(newest(versionsKey(chatId), {})).every((version) => Number(version) <= (draft?.version ?? 0));

/** Loads the service's draft: null if there is none, undefined if the request fails. */
export const fetchServerDraft = (chatId: string) =>
  pollUntil(() => requestServerDraft(chatId), {
    isDone: (draft) => draft === undefined || isCurrent(chatId, draft),
    intervalMs: 500,
  });

const requestServerDraft = (chatId: string) =>
  makeSure(() =>
    callApi(apiPath`chats/${chatId}/canvas`, { deadlineMs: LOAD_DEADLINE_MS, parse: readServerDraft }),
  ).catch((error) => (hasStatus(error, 404) ? null : undefined));

/** The service refuses a draft if it has a newer one. */
export const newerDraftOf = (error: unknown) =>
  error instanceof ApiError && error.httpStatus === 409 ? readServerDraft(error.body) : null;

export type SaveOutcome =
  | { status: 'saved'; version: number | null }
  | { status: 'stale'; draft: CanvasServerDraft }
  | { status: 'failed'; isChatGone: boolean };

type Save = { workspace: CanvasWorkspace; version: number; snapshot?: CanvasSnapshotRequest };

export const putServerDraft = (chatId: string, body: Save): Promise<SaveOutcome> =>
  // biome-ignore lint/plugin: if the response gets lost, `draftSync` recognises its own text later.
  callApi(apiPath`chats/${chatId}/canvas`, { method: 'PUT', body, deadlineMs: SAVE_DEADLINE_MS }).then(
    (answer) => {
      const version = asNumber(asRecord(answer.draft).version);
      noteDraftVersion(chatId, version);
      return { status: 'saved', version };
    },
    (error) => {
      const draft = newerDraftOf(error);
      if (draft) return { status: 'stale', draft };
      const isChatGone = hasStatus(error, 404);
      // Lets the chat's screen find out that the chat was deleted.
      if (isChatGone) void queryClient.invalidateQueries({ queryKey: queryKeys.chats.detail(chatId) });
      return { status: 'failed', isChatGone };
    },
  );
