import { fetchMessagePage } from '@/chat/data/chatDetail';
import type { SelectedMeetingPerson } from '@/chat/data/chatScope';
import { readRefusal } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { makeOnce, makeSure, mayHaveActed } from '@/services/makeOnce';
import { asAnyText, asRecord, asText, parseJson } from '@/services/parse';
import { readLines } from '@/services/readLines';
import { apiPath } from '@/services/requests';
import { type LiveMonitorFrame, parseMonitorFrame } from './monitorFrames';

// The requests of a voice call with GPT-Live. Its sound goes over WebRTC.

export type GptLiveSessionRequest = {
  admissionId: string;
  chatId: string;
  sdp: string;
  searchEnabled: boolean;
  systemInstruction: string;
  timezone: string;
  projectIds: string[];
  selectedMeetings: { id: string; title: string }[];
  selectedMeetingPeople: SelectedMeetingPerson[];
  toolNames: string[];
};

/** Resolves when the call's stream of frames (events) ends. Rejects if the service refuses the call. */
export async function openGPTLiveSession(
  request: GptLiveSessionRequest,
  onFrame: (frame: LiveMonitorFrame) => void,
  signal: AbortSignal,
): Promise<void> {
  // biome-ignore lint/plugin: The user sees that it failed, and starts a call anew.
  const response = await fetchAsUser(apiPath`gpt-live/sessions`, {
    body: request,
    streams: true,
    signal,
  }).catch((error) => {
    if (error instanceof NotAuthenticatedError) throw error;
    // A lost connection counts as the end of the stream.
  });
  if (!response) return;
  if (!response.ok) throw new Error((await readRefusal(response)).error ?? '');

  function readFrames(lines: string[]) {
    for (const line of lines) {
      const frame = parseMonitorFrame(parseJson(line));
      if (frame && !signal.aborted) onFrame(frame);
    }
  }
  const { rest } = await readLines(response, readFrames);
  readFrames([rest]);
}

/** The call's screen may stay open until this request has ended. */
const END_DEADLINE_MS = 5000;

/** Never rejects: the service also ends a call whose stream has closed. */
export async function endGPTLiveSession(sessionId: string) {
  // biome-ignore lint/plugin: Whoever hangs up waits for it, and the service also ends a call whose stream has gone.
  await callApi(apiPath`gpt-live/end`, { body: { sessionId }, deadlineMs: END_DEADLINE_MS }).catch(() => {});
}

type Selection = {
  projectIds: string[];
  meetingIds: string[];
  selectedMeetingPeople: SelectedMeetingPerson[];
};

/** Until the response arrives, a typed text stays in its field. */
const CONTEXT_DEADLINE_MS = 15_000;

/** Resolves to what the model should be told about the new text or selection, if anything. */
const postContext = (body: { sessionId: string } & (Selection | { text: string })) =>
  // biome-ignore lint/plugin: Its callers make sure of it, each in its own way.
  callApi(apiPath`gpt-live/context`, {
    body,
    deadlineMs: CONTEXT_DEADLINE_MS,
    parse: (response) => asText(asRecord(response).context),
  });

export const postGPTLiveSources = (body: { sessionId: string } & Selection) =>
  makeSure(() => postContext(body));

type TypedText = {
  sessionId: string;
  chatId: string | null;
  text: string;
  /** In epoch milliseconds, by the service's clock. */
  typedAt: number;
};

const CLOCK_SLACK_MS = 1000;

/** The service also stores the text in the chat, where `findStored` looks for it after a lost response. */
export function postTypedText({ sessionId, chatId, text, typedAt }: TypedText) {
  async function findStored() {
    const { messages } = await fetchMessagePage(chatId ?? '', null);
    const isStored = messages.some(
      ({ role, content, created_at }) =>
        role === 'user' && content === text && Date.parse(created_at) >= typedAt - CLOCK_SLACK_MS,
    );
    return isStored ? `The user has typed: ${text}` : undefined;
  }
  const send = () =>
    makeOnce(`typed ${sessionId} ${text}`, () => postContext({ sessionId, text }), findStored);
  // If the response was lost, tries once more.
  return send().catch((error) => {
    if (!mayHaveActed(error)) throw error;
    return send();
  });
}

/** `name` is "lookup_result" (the service has looked it up), "clarify" (a question to the user) or a task tool. */
export type DelegationDecision = { name: string; args: Record<string, unknown> };

/** Lets the service decide how to do what the model has asked for (a "delegation"). */
export const decideGPTLiveDelegation = (
  body: { sessionId: string; delegationId: string; taskContext: string },
  signal: AbortSignal,
): Promise<DelegationDecision> =>
  callApi(apiPath`gpt-live/delegate`, {
    changesNothing: true,
    body,
    signal,
    toError: ({ error }) => new Error(error ?? 'The lookup could not finish. Please try again.'),
    parse: (response) => ({
      name: asAnyText(asRecord(response).name) ?? '',
      args: asRecord(asRecord(response).args),
    }),
  });
