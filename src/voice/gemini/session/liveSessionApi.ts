/*
 * Makes the service's requests over the life of a call: create a session, describe the selection,
 * save the turns and end the session. Responses are read field by field with the parse helpers, so
 * callers get nulls or defaults where a text is missing. The session's id and scope token come
 * from the first request and go back with the context requests, which may return a newer token
 * that the caller has to keep.
 */
import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import type { SelectedMeeting, SelectedMeetingPerson } from '@/chat/data/chatScope';
import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { asFlag, asOneOf, asRecord, asRecords, asText, isRecord } from '@/services/parse';
import { apiPath, withRequestDeadline } from '@/services/requests';
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { readChat } from '@/voice/engine/bootstrapLiveChat';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { LiveFunctionDeclaration, LiveSavedMessage } from '@/voice/engine/liveVoice';
import type { ThinkingLevel } from '@/voice/engine/voiceCatalogue';

// The service's requests for a call with Gemini Live. The sound goes directly to Gemini.

/** After this time, a save is tried again later, and the next change of the selection is sent. */
const DEADLINE_MS = 30_000;

export type LiveTokenRequest = {
  chatId?: string;
  voice?: string;
  systemInstruction: string;
  thinkingLevel: ThinkingLevel;
  projectIds?: readonly string[];
  selectedMeetings?: readonly SelectedMeeting[];
  selectedMeetingPeople?: readonly SelectedMeetingPerson[];
  timezone?: string;
  searchEnabled: boolean;
  /**
   * Either true or left out, so there is no explicit false to send.
   */
  suppressRetrievalTools?: true;
  attachments?: readonly MessageAttachment[];
  customFunctionDeclarations?: readonly LiveFunctionDeclaration[];
};

export type ToolCapabilities = { searchContexts: boolean; searchMeetings: boolean };

/**
 * Follows from what the function returns, so a field added there appears here too.
 */
export type LiveSession = Awaited<ReturnType<typeof createGeminiLiveSession>>;

/**
 * A response without `wsUrl` or `token` doesn't throw but gives empty texts, so the caller has to
 * check them before it connects.
 */
export async function createGeminiLiveSession(body: LiveTokenRequest) {
  const response = await makeSure(() => callApi(apiPath`gemini-live/token`, { body }));
  const tools = asRecord(response.toolCapabilities);
  return {
    sessionId: asText(response.sessionId),
    sessionScopeToken: asText(response.sessionScopeToken),
    voice: asText(response.voice),
    wsUrl: asText(response.wsUrl) ?? '',
    token: asText(response.token) ?? '',
    toolCapabilities: {
      searchContexts: asFlag(tools.searchContexts),
      searchMeetings: asFlag(tools.searchMeetings),
    },
    contextInstruction: asText(response.contextInstruction),
  };
}

/** `projectIds` and `meetingIds` were just added. The fields below them contain the whole selection. */
export async function fetchGeminiLiveContext(request: {
  sessionId: string | null;
  sessionScopeToken: string | null;
  /**
   * `updateScope` leaves out both lists of additions when it wants the whole selection described.
   */
  projectIds?: string[];
  meetingIds?: string[];
  sessionProjectIds: string[];
  sessionMeetingIds: string[];
  /**
   * Stands for the "all meetings" entry, which `updateScope` takes out of `sessionMeetingIds`, as
   * it isn't the id of a meeting.
   */
  searchAllMeetings: boolean;
  selectedMeetingPeople: SelectedMeetingPerson[];
}) {
  // The spread comes first so that the fields below it replace the raw ones. Ids that are null or
  // empty are left out of the JSON. `sessionProjectIds` and `sessionMeetingIds` are sent even if
  // empty, so the service can see that the selection was cleared.
  const response = await callApi(apiPath`gemini-live/context`, {
    changesNothing: true,
    deadlineMs: DEADLINE_MS,
    body: {
      ...request,
      sessionId: request.sessionId || undefined,
      sessionScopeToken: request.sessionScopeToken || undefined,
      projectIds: undefinedIfEmpty(request.projectIds),
      meetingIds: undefinedIfEmpty(request.meetingIds),
      selectedMeetingPeople: undefinedIfEmpty(request.selectedMeetingPeople),
    },
  });
  // The token is null if the response has none, and `updateScope` then keeps the one it has.
  return { contextText: asText(response.contextText), sessionScopeToken: asText(response.sessionScopeToken) };
}

export type LiveSavedTurn = Pick<LiveTurn, 'role' | 'transcript' | 'durationMs'> & {
  /**
   * These have to stay the same when a save is repeated, or the service would take the turn for a
   * new one.
   */
  clientTurnIds: string[];
  timestamp: string;
};

export type LiveSavePayload = {
  chatId?: string;
  sessionId?: string;
  promptTokens?: number;
  responseTokens?: number;
  totalTokens?: number;
  sessionDurationSeconds?: number;
  turns: LiveSavedTurn[];
};

/**
 * Any role other than "user" is read as "assistant". A missing id becomes an empty text, which
 * `saveGeminiLiveSession` then filters out.
 */
const readSavedMessage = (message: Record<string, unknown>): LiveSavedMessage => ({
  id: asText(message.id) ?? '',
  role: asOneOf(['user'] as const, message.role) ?? 'assistant',
  content: asText(message.content) ?? '',
  createdAt: asText(message.createdAt) ?? '',
  voiceMetadata: isRecord(message.voiceMetadata) ? message.voiceMetadata : null,
  modelName: asText(message.modelName),
  liveTurnKey: asText(message.liveTurnKey),
});

/**
 * The deadline surrounds `makeSure`, so all attempts share the 30 seconds, and the signal lets it
 * stop the request that is running. A failure reaches the caller, who still has the turns to save
 * later.
 */
export async function saveGeminiLiveSession(body: LiveSavePayload) {
  // The service recognises the turns by their ids, so repeating the request is safe.
  const response = await withRequestDeadline(
    (signal) => makeSure(() => callApi(apiPath`gemini-live/save`, { body, signal })),
    DEADLINE_MS,
  );
  // `messages` comes after the spread, so this checked list wins over a field of the same name
  // from `readChat`.
  return {
    ...readChat(response),
    messages: asRecords(response.messages, readSavedMessage).filter(({ id }) => id),
  };
}

/** Never rejects: a session that isn't ended expires by itself. */
export async function endGeminiLiveSession(sessionId: string | null) {
  // Without a session there is nothing to end, so no request is made.
  if (!sessionId) return;
  // Here the deadline belongs to each request and not to all attempts together, unlike in
  // `saveGeminiLiveSession`.
  await makeSure(() =>
    callApi(apiPath`gemini-live/end`, { body: { sessionId }, deadlineMs: DEADLINE_MS }),
  ).catch(() => {});
}
