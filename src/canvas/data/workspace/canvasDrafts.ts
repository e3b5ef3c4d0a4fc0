import { CANVAS_DRAFT_PREFIX } from '@/chat/data/canvasDraftPrefix';
import { ApiError, hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asNumber, asRecord, asText, asTexts, isRecord, parseJson } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import type { CanvasTab } from './canvasTabs';
import { type CanvasWorkspace, normalizeCanvasWorkspace, validTabs } from './canvasWorkspace';
import { fingerprintsOf, type KnownTexts } from './compareWorkspaces';

const LOAD_DEADLINE_MS = 15_000;
const SAVE_DEADLINE_MS = 60_000;

/** What the service doesn't have yet, or has and didn't say so. */
export type LocalDraft = {
  workspace: CanvasWorkspace;
  known: KnownTexts;
  /** Texts that were replaced, and are still to be saved as versions. */
  replaced: CanvasTab[];
};

export type CanvasServerDraft = { workspace: CanvasWorkspace; version: number | null };

export type CanvasSnapshotRequest = {
  reason: 'assistant_update' | 'manual_edit';
  sourceMessageId: string | null;
};

const getStorageKey = (chatId: string) => CANVAS_DRAFT_PREFIX + chatId;

export const saveCanvasDraft = (chatId: string, draft: LocalDraft, userId: string | null) =>
  keyValueStore
    .setItem(getStorageKey(chatId), JSON.stringify({ ...draft, userId, savedAt: Date.now() }))
    .catch((error) => console.warn('[canvas] could not keep a draft on the device', error));

/** Only the user's own: the browser's history may have led them to somebody else's chat. */
export async function removeCanvasDraft(chatId: string) {
  if (await loadCanvasDraftState(chatId))
    await keyValueStore.removeItem(getStorageKey(chatId)).catch(() => {});
}

/** The chats that have a draft on the device, whoever wrote it. */
export const listCanvasDrafts = async () =>
  (await keyValueStore.getAllKeys().catch(() => []))
    .filter((key) => key.startsWith(CANVAS_DRAFT_PREFIX))
    .map((key) => key.slice(CANVAS_DRAFT_PREFIX.length));

/** Only for the user who wrote it: a browser's history leads the next one to the same chat. */
export async function loadCanvasDraftState(chatId: string): Promise<LocalDraft | null> {
  const stored = parseJson(await keyValueStore.getItem(getStorageKey(chatId)).catch(() => null));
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
  };
}

/** The draft in an answer of the service, if it holds one. */
export function readServerDraft(answer: unknown): CanvasServerDraft | null {
  const { workspace, version } = asRecord(asRecord(answer).draft);
  return workspace ? { workspace: normalizeCanvasWorkspace(workspace), version: asNumber(version) } : null;
}

/** Null when there is none; undefined when nobody can tell. */
export const fetchServerDraft = (chatId: string) =>
  callApi(apiPath`chats/${chatId}/canvas`, { deadlineMs: LOAD_DEADLINE_MS, parse: readServerDraft }).catch(
    (error) => (hasStatus(error, 404) ? null : undefined),
  );

/** The draft that the service holds, when that is why it refused. */
export const newerDraftOf = (error: unknown) =>
  error instanceof ApiError && error.httpStatus === 409 ? readServerDraft(error.body) : null;

export type SaveOutcome =
  | { status: 'saved'; version: number | null }
  | { status: 'stale'; draft: CanvasServerDraft }
  | { status: 'failed'; isChatGone: boolean };

type Save = { workspace: CanvasWorkspace; version: number; snapshot?: CanvasSnapshotRequest };

export const putServerDraft = (chatId: string, body: Save): Promise<SaveOutcome> =>
  callApi(apiPath`chats/${chatId}/canvas`, { method: 'PUT', body, deadlineMs: SAVE_DEADLINE_MS }).then(
    (answer) => ({ status: 'saved', version: asNumber(asRecord(answer.draft).version) }),
    (error) => {
      const draft = newerDraftOf(error);
      return draft ? { status: 'stale', draft } : { status: 'failed', isChatGone: hasStatus(error, 404) };
    },
  );
