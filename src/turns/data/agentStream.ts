import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { createUserSafeApiError, throwResponseError } from '@/services/apiErrors';
import { deviceTimezone } from '@/services/device/system/timezone';
import { noteCreatedRecord } from '@/services/justCreated';
import { asRecord, asText, parseJson } from '@/services/parse';
import { readLines } from '@/services/readLines';
import { apiPath } from '@/services/requests';
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { type AgentEvent, reportAgentEvent } from './agentEvents';
import { busyChatError } from './busyChat';
import { newTurnRequest, withClientCaps } from './harnessRequest';
import { createMarkerFilter } from './marks/markerFilter';
import { streamAsUser, tokenForStream } from './streamAsUser';
import type { ChatSendRequest, StreamCallbacks, StreamHandle } from './turnTypes';

/** A turn that can use the user's connected apps. Unlike other turns, it sends the whole conversation. */
export type AgentSendRequest = Pick<
  ChatSendRequest,
  | 'messages'
  | 'chatId'
  | 'selectedProjectIds'
  | 'communityContextIds'
  | 'selectedMeetingIds'
  | 'selectedMeetingPeople'
> & {
  agentModel: string;
  searchAllContexts?: true;
  searchAllMeetings?: true;
  timezone?: string;
};

/** The stream is silent while a tool works. */
const SILENCE_LIMIT_MS = 300_000;

/** The caller recognises a lost connection by this text. */
const CONNECTION_LOST = 'Network error';

/** A proxy responds with these, although the service may have received the turn. */
const PROXY_ERRORS = [502, 504, 520, 521, 522, 523, 524];

/** These contain the conversation's summary and the system prompt, which must never be visible. */
const HIDDEN_MARKERS = ['CONTEXT_SUMMARY', 'CONTEXT_DEBUG'];

/** A lost stream can't be joined again: the caller polls the run instead. */
export function sendAgentMessageStream(
  turn: AgentSendRequest,
  initialCallbacks: StreamCallbacks,
): StreamHandle {
  let callbacks = initialCallbacks;
  const connection = new AbortController();
  const hideMarkers = createMarkerFilter(HIDDEN_MARKERS);
  let textWithMarkers = '';
  let runId: string | null = null;
  let isOver = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Returns false if the turn has already ended. */
  function end() {
    if (isOver) return false;
    isOver = true;
    clearTimeout(timer);
    connection.abort();
    return true;
  }

  function fail(error: unknown) {
    if (end()) callbacks.onError(error instanceof Error ? error : new Error('Unknown error'));
  }

  function restartSilenceTimer() {
    clearTimeout(timer);
    timer = setTimeout(() => fail(new Error(CONNECTION_LOST)), SILENCE_LIMIT_MS);
  }

  function handleEvent(event: AgentEvent) {
    if (event.type === 'done') {
      if (end()) callbacks.onComplete(textWithMarkers);
    } else if (event.type === 'error') fail(agentError(event));
    else if (event.type === 'text_delta' && typeof event.content === 'string') {
      textWithMarkers += event.content;
      const shown = hideMarkers(event.content);
      if (shown) callbacks.onToken(shown);
    } else reportAgentEvent(event, callbacks);
  }

  function handleLine(line: string) {
    if (!line.startsWith('data:')) return;
    const data = line.slice(5);
    try {
      handleEvent(asRecord(JSON.parse(data)));
    } catch (error) {
      // The reply continues without an event that can't be parsed or shown.
      console.warn('[Agent API] Failed to parse event:', data.slice(0, 200), error);
    }
  }

  async function readStream() {
    restartSilenceTimer();
    const token = await tokenForStream();
    if (isOver) return;
    if (!token) throw new Error(CONNECTION_LOST);

    const start = (accessToken: string) => newAgentRequest(turn, accessToken);
    const response = await streamAsUser(token, start, connection.signal).catch(() => null);
    if (isOver) return;
    if (!response || PROXY_ERRORS.includes(response.status)) throw new Error(CONNECTION_LOST);
    runId = response.headers.get('x-run-id');
    // Lets requests for the run retry after a 404, as the service may not find it at once.
    if (runId) noteCreatedRecord(runId);
    if (response.status === 409) throw busyChatError();
    if (!response.ok) return throwResponseError(response);
    callbacks.onServerIds?.({ chatId: turn.chatId ?? null, assistantMessageId: null, runId });

    const { rest } = await readLines(response, (lines) => {
      if (isOver) return;
      restartSilenceTimer();
      for (const line of lines) if (!isOver) handleLine(line);
    });
    // If the last line was cut off, the JSON after its "data:" is invalid.
    const isIncomplete = parseJson(rest.slice(5)) === undefined;
    if (!isOver && !isIncomplete) handleLine(rest);
    // Without "done", the connection was lost.
    if (!isOver) throw new Error(CONNECTION_LOST);
  }

  readStream().catch((error) => {
    if (isOver) console.warn('[Agent API] Failed after its end:', error);
    else fail(error);
  });

  return {
    abort: () => void end(),
    getRunId: () => runId,
    setCallbacks(next) {
      callbacks = next;
    },
  };
}

function newAgentRequest(turn: AgentSendRequest, accessToken: string) {
  const body = {
    ...turn,
    selectedProjectIds: undefinedIfEmpty(turn.selectedProjectIds),
    communityContextIds: undefinedIfEmpty(turn.communityContextIds),
    selectedMeetingIds: undefinedIfEmpty(turn.selectedMeetingIds),
    selectedMeetingPeople: undefinedIfEmpty(turn.selectedMeetingPeople),
    timezone: turn.timezone ?? deviceTimezone(),
    mobile: true,
  };
  // The service gets "gpt-5.4" from OpenAI itself, but not "openai/gpt-5.4-mini".
  const path = /^gpt-/i.test(turn.agentModel) ? apiPath`agent/openai` : apiPath`agent`;
  return withClientCaps(newTurnRequest(accessToken, body, path));
}

const agentError = ({ message }: AgentEvent) =>
  createUserSafeApiError({
    message:
      asText(message) ??
      currentIosUiText(chatTexts, 'Something went wrong. Please try again or switch to a different model.'),
    code: null,
  });
