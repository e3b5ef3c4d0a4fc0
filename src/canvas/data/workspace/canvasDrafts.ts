import { CANVAS_DRAFT_PREFIX } from '@/canvas/data/canvasDraftPrefix';
import { ApiError, hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { makeSure } from '@/services/makeOnce';
import { asNumber, asRecord, asText, asTexts, isRecord, parseJson } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { newest, noteWrite } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import { numberTabs } from '@/services/tabNumber';
import { createTaskQueue } from '@/services/taskQueue';
import { pollUntil } from '@/services/timing';
import { type CanvasWorkspace, normalizeCanvasWorkspace, validTabs } from './canvasWorkspace';
import { fingerprintsOf, joinDrafts, type LocalDraft, type StoredDraft } from './compareWorkspaces';

const LOAD_DEADLINE_MS = 10_000;
const SAVE_DEADLINE_MS = 60_000;

export type CanvasServerDraft = { workspace: CanvasWorkspace; version: number | null };

export type CanvasSnapshotRequest = {
  reason: 'assistant_update' | 'manual_edit';
  sourceMessageId: string | null;
};

/** The drafts of the first tab lie under the chat's id alone. */
const pages = numberTabs(`${CANVAS_DRAFT_PREFIX}page`);

const inOrder = createTaskQueue();

const getStorageKey = (chatId: string, page: number) =>
  CANVAS_DRAFT_PREFIX + chatId + (page > 0 ? `:${page}` : '');

const getOwnKey = async (chatId: string) => getStorageKey(chatId, await pages.own());

const write = async (chatId: string, draft: LocalDraft, userId: string | null) =>
  keyValueStore.setItem(await getOwnKey(chatId), JSON.stringify({ ...draft, userId, savedAt: Date.now() }));
function warn(error: unknown) {
  console.warn('[canvas] could not keep a draft on the device', error);
  return false;
}

/** False where there is no room for it. */
export const saveCanvasDraft = (...draft: Parameters<typeof write>) =>
  inOrder(() => write(...draft)).then(() => true, warn);

/** Only the user's own: the browser's history may have led them to somebody else's chat. */
export const removeCanvasDraft = (chatId: string) =>
  inOrder(async () => {
    const key = await getOwnKey(chatId);
    if (await readDraft(key)) await keyValueStore.removeItem(key).catch(() => {});
  });

const listDrafts = async () =>
  (await keyValueStore.getAllKeys().catch(() => []))
    .filter((key) => key.startsWith(CANVAS_DRAFT_PREFIX))
    .map((key) => {
      const [chatId = '', page = 0] = key.slice(CANVAS_DRAFT_PREFIX.length).split(':');
      return { key, chatId, page: Number(page) };
    });

/** The chats that have a draft on the device, whoever wrote it. */
export const listCanvasDrafts = async () => [...new Set((await listDrafts()).map(({ chatId }) => chatId))];

/** What this tab of the app has kept, and what closed ones have left behind: that becomes this one's. */
export const loadCanvasDraftState = (chatId: string): Promise<LocalDraft | null> =>
  inOrder(async () => {
    const own = await getOwnKey(chatId);
    let draft = await readDraft(own);
    for (const { key, page } of (await listDrafts()).filter((other) => other.chatId === chatId)) {
      const release = key === own ? null : await pages.take(page);
      const left = release && (await readDraft(key));
      if (left) {
        draft = draft ? joinDrafts(draft, left) : left;
        await write(chatId, draft, signedInUserId())
          .then(() => keyValueStore.removeItem(key))
          .catch(warn);
      }
      release?.();
    }
    return draft;
  });

/** Only for the user who wrote it: a browser's history leads the next one to the same chat. */
async function readDraft(key: string): Promise<StoredDraft | null> {
  const stored = parseJson(await keyValueStore.getItem(key).catch(() => null));
  if (!isRecord(stored) || asText(stored.userId) !== signedInUserId()) return null;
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
  const { workspace, version } = asRecord(asRecord(answer).draft);
  return workspace ? { workspace: normalizeCanvasWorkspace(workspace), version: asNumber(version) } : null;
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
