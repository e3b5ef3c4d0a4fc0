import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { type EffortLevel, getEffortDial } from '@/models/stores/effortDial';
import type { StreamedRequest } from '@/services/device/network/streamedFetch.types';
import { deviceTimezone } from '@/services/device/system/timezone';
import {
  apiPath,
  buildAppApiUrl,
  CLIENT_CAPS,
  CLIENT_CAPS_HEADER,
  getRequestUiLocale,
  UI_LOCALE_HEADER,
} from '@/services/requests';
import { unlessEmpty } from '@/services/unlessEmpty';
import { openHarnessEventStream } from './eventStream';
import type { ChatSendRequest, StreamCallbacks, StreamHandle, WireMessage } from './turnTypes';

/** Starts a turn and follows it. */
export const sendHarnessChatStream = (request: ChatSendRequest, callbacks: StreamCallbacks): StreamHandle =>
  openHarnessEventStream(callbacks, (accessToken) =>
    withClientCaps(newTurnRequest(accessToken, buildHarnessChatBody(request, getEffortDial()))),
  );

/** Follows a run that is under way; the service tells it again from its beginning. */
export const reattachHarnessChatStream = (runId: string, callbacks: StreamCallbacks): StreamHandle =>
  openHarnessEventStream(
    callbacks,
    (accessToken) => withClientCaps(runStreamRequest(accessToken, runId)),
    runId,
  );

export const newTurnRequest = (
  accessToken: string,
  body: object,
  path = apiPath`chat/harness`,
): StreamedRequest => ({
  url: buildAppApiUrl(path),
  method: 'POST',
  headers: { ...turnHeaders(accessToken), 'Content-Type': 'application/json' },
  body: JSON.stringify(body),
});

/** `from` is the first event that is wanted; without it the run is told from its beginning. */
export const runStreamRequest = (accessToken: string, runId: string, from?: number): StreamedRequest => ({
  url: buildAppApiUrl(apiPath`chat/harness/stream/${runId}`, { from }),
  headers: turnHeaders(accessToken),
  // Through its cache, Firefox has a reloaded page wait for the stream that the page before had asked for.
  cache: 'no-store',
});

const turnHeaders = (accessToken: string) => ({
  [UI_LOCALE_HEADER]: getRequestUiLocale(),
  Authorization: `Bearer ${accessToken}`,
});

export const withClientCaps = (request: StreamedRequest): StreamedRequest => ({
  ...request,
  headers: { ...request.headers, [CLIENT_CAPS_HEADER]: CLIENT_CAPS },
});

/** What is said to the assistant with files that have no words. */
export const wordsForFiles = () => currentIosUiText(chatTexts, 'Please review the attached files.');

/** What is undefined here is left out of the JSON. */
export function buildHarnessChatBody(request: ChatSendRequest, benchEffort: EffortLevel) {
  const userMessage = request.messages.findLast(({ role }) => role === 'user');
  const attachments = unlessEmpty(readAttachments(userMessage));
  const text = userMessage?.content.trim() ?? '';
  return {
    message: text || !attachments ? text : wordsForFiles(),
    chatId: unlessEmpty(request.chatId),
    chatMinted: request.chatMinted || undefined,
    clientUserMessageId: unlessEmpty(request.clientUserMessageId),
    clientAssistantMessageId: unlessEmpty(request.clientAssistantMessageId),
    questionnaireAnswer: request.questionnaireAnswer,
    clientKind: 'ios',
    questionnaireVersion: 1,
    closingNoteVersion: 1,
    benchEffort,
    attachments,
    recipeMetadata: userMessage?.recipeMetadata,
    selectedProjectIds: unlessEmpty(request.selectedProjectIds),
    communityContextIds: unlessEmpty(request.communityContextIds),
    selectedMeetingIds: unlessEmpty(request.selectedMeetingIds),
    selectedMeetingPeople: unlessEmpty(request.selectedMeetingPeople),
    brandKitId: request.brandKitId,
    presetId: unlessEmpty(request.presetId),
    skillIds: unlessEmpty(request.skillIds),
    timezone: deviceTimezone(),
  };
}

const readAttachments = (message?: WireMessage) =>
  (message?.attachments ?? [])
    .filter(({ url }) => url)
    .map((attachment) => ({
      ...attachment,
      name: attachment.name || 'attachment',
      mimeType: attachment.mimeType || 'application/octet-stream',
    }));
