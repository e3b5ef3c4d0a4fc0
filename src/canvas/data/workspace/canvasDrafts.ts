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

const LOAD_DEADLINE_MS = 10_000;
const SAVE_DEADLINE_MS = 60_000;

export type CanvasServerDraft = {
  workspace: CanvasWorkspace;
  version: number | null;
  /** The same with what only newer clients know. */
  stored?: CanvasWorkspace;
};

export type CanvasSnapshotRequest = {
  reason: 'assistant_update' | 'manual_edit';
  sourceMessageId: string | null;
};

/** The user who wrote it stands in each: a browser's history leads the next one to the same chat. */
const kept = recordsOfTabs(CANVAS_DRAFTS, { days: 1000, mark: ':' });
const inOrder = createTaskQueue();
const recordOf = (chatId: string, userId = signedInUserId()) => kept.at(chatId, userId ?? '');

/** False where there is no room for it. */
export const saveCanvasDraft = (chatId: string, draft: LocalDraft, userId: string | null) =>
  inOrder(() => recordOf(chatId, userId).write({ ...draft, userId, savedAt: Date.now() }));

export const removeCanvasDraft = (chatId: string) =>
  inOrder(async () => {
    const record = recordOf(chatId);
    if (readDraft(await record.read())) await record.remove();
  });

/** The chats that have a draft on the device, whoever wrote it. */
export const listCanvasDrafts = kept.ids;

/** What this tab of the app has kept, and what closed ones have left behind: that becomes this one's. */
export const loadCanvasDraftState = (chatId: string): Promise<LocalDraft | null> =>
  inOrder(async () => {
    const record = recordOf(chatId);
    let draft = readDraft(await record.read());
    await record.takeOverAll((stored) => {
      const left = readDraft(stored);
      if (!left) return null;
      draft = draft ? joinDrafts(draft, left) : left;
      return { ...draft, userId: signedInUserId() };
    });
    return draft;
  });

function readDraft(stored: Record<string, unknown> | null): StoredDraft | null {
  if (!stored || asText(stored.userId) !== signedInUserId()) return null;
  const { held, sent } = asRecord(stored.known);
  return {
    workspace: normalizeCanvasWorkspace(stored.workspace),
    known: {
      // An earlier version of the app kept the whole workspace that the service held.
      held: stored.baseline ? fingerprintsOf(normalizeCanvasWorkspace(stored.baseline)) : asTexts(held),
      sent: asTexts(sent),
    },
    replaced: validTabs(stored.replaced),
    savedAt: asNumber(stored.savedAt) ?? 0,
  };
}

/** The draft in an answer of the service, if it holds one. */
export function readServerDraft(answer: unknown): CanvasServerDraft | null {
  const draft = asRecord(asRecord(answer).draft);
  if (!draft.workspace) return null;
  const workspace = normalizeCanvasWorkspace(draft.workspace);
  const stored = { ...asRecord(draft.workspace), ...workspace };
  return { workspace, version: asNumber(draft.version), stored };
}

const versionsKey = (chatId: string) => ['canvas-versions', chatId];

/** The service has made this version of a chat's draft. */
export const noteDraftVersion = (chatId: string, version: number | null) =>
  noteWrite(versionsKey(chatId), {}, { [version ?? 0]: true });

/** An earlier version than the last that was made here is an answer from before it. */
const isCurrent = (chatId: string, draft?: CanvasServerDraft | null) =>
  draft === undefined ||
  Object.keys(newest(versionsKey(chatId), {})).every((version) => Number(version) <= (draft?.version ?? 0));

/** Null when there is none; undefined when nobody can tell, though the service was asked twice. */
export const fetchServerDraft = (chatId: string) =>
  pollUntil(() => readServersDraft(chatId), {
    isDone: (draft) => isCurrent(chatId, draft),
    intervalMs: 500,
  });

const readServersDraft = (chatId: string) =>
  makeSure(() =>
    callApi(apiPath`chats/${chatId}/canvas`, { deadlineMs: LOAD_DEADLINE_MS, parse: readServerDraft }),
  ).catch((error) => (hasStatus(error, 404) ? null : undefined));

/** The draft that the service holds, when that is why it refused. */
export const newerDraftOf = (error: unknown) =>
  error instanceof ApiError && error.httpStatus === 409 ? readServerDraft(error.body) : null;

export type SaveOutcome =
  | { status: 'saved'; version: number | null }
  | { status: 'stale'; draft: CanvasServerDraft }
  | { status: 'failed'; isChatGone: boolean };

type Save = { workspace: CanvasWorkspace; version: number; snapshot?: CanvasSnapshotRequest };

export const putServerDraft = (chatId: string, body: Save): Promise<SaveOutcome> =>
  // biome-ignore lint/plugin: `draftSync` knows its own text when it meets it.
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
      // The chat's screen is to hear of it.
      if (isChatGone) void queryClient.invalidateQueries({ queryKey: queryKeys.chats.detail(chatId) });
      return { status: 'failed', isChatGone };
    },
  );
