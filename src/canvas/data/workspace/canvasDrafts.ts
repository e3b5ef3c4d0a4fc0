import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asNumber, asRecord, asText, isRecord, parseJson } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import { type CanvasWorkspace, normalizeCanvasWorkspace } from './canvasWorkspace';

const LOCAL_DRAFT_LIFE_MS = 7 * 24 * 3_600_000;
const LOAD_DEADLINE_MS = 15_000;
const SAVE_DEADLINE_MS = 60_000;

/** `baseline` is what the service was last known to hold: the difference are this device's edits. */
export type LocalDraft = { workspace: CanvasWorkspace; baseline?: CanvasWorkspace };

export type CanvasServerDraft = { workspace: CanvasWorkspace; version: number | null };

export type CanvasSnapshotRequest = {
  reason: 'assistant_update' | 'manual_edit';
  sourceMessageId: string | null;
};

const getStorageKey = (chatId: string) => `marrowtide-canvas-state:${chatId}`;

export const saveCanvasDraft = (chatId: string, draft: LocalDraft, userId: string | null) =>
  keyValueStore
    .setItem(getStorageKey(chatId), JSON.stringify({ ...draft, userId, savedAt: Date.now() }))
    .catch(() => {});

/** Only for the user who wrote it: a browser's history leads the next one to the same chat. */
export async function loadCanvasDraftState(chatId: string): Promise<LocalDraft | null> {
  const key = getStorageKey(chatId);
  const stored = parseJson(await keyValueStore.getItem(key).catch(() => null));
  if (!isRecord(stored)) return null;
  if (Date.now() - (asNumber(stored.savedAt) ?? Date.now()) > LOCAL_DRAFT_LIFE_MS) {
    await keyValueStore.removeItem(key).catch(() => {});
    return null;
  }
  if (asText(stored.userId) !== signedInUserId()) return null;
  return {
    workspace: normalizeCanvasWorkspace(stored.workspace),
    baseline: stored.baseline ? normalizeCanvasWorkspace(stored.baseline) : undefined,
  };
}

/** The draft in an answer of the service, if it holds one. */
export function readServerDraft(answer: unknown): CanvasServerDraft | null {
  const { workspace, version } = asRecord(asRecord(answer).draft);
  return workspace ? { workspace: normalizeCanvasWorkspace(workspace), version: asNumber(version) } : null;
}

/** Null when there is none, or nobody can tell. */
export const fetchServerDraft = (chatId: string) =>
  callApi(apiPath`chats/${chatId}/canvas`, { deadlineMs: LOAD_DEADLINE_MS, parse: readServerDraft }).catch(
    () => null,
  );

/** The draft that the service holds, when that is why it refused. */
export const newerDraftOf = (error: unknown) =>
  error instanceof ApiError && error.httpStatus === 409 ? readServerDraft(error.body) : null;

export type SaveOutcome =
  | { status: 'saved'; version: number | null }
  | { status: 'stale'; draft: CanvasServerDraft }
  | { status: 'failed' };

type Save = { workspace: CanvasWorkspace; version: number; snapshot?: CanvasSnapshotRequest };

export const putServerDraft = (chatId: string, body: Save): Promise<SaveOutcome> =>
  callApi(apiPath`chats/${chatId}/canvas`, { method: 'PUT', body, deadlineMs: SAVE_DEADLINE_MS }).then(
    (answer) => ({ status: 'saved', version: asNumber(asRecord(answer.draft).version) }),
    (error) => {
      const draft = newerDraftOf(error);
      return draft ? { status: 'stale', draft } : { status: 'failed' };
    },
  );
