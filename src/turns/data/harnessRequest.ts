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
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { openHarnessEventStream } from './eventStream';
import type { ChatSendRequest, StreamCallbacks, StreamHandle, WireMessage } from './turnTypes';

export const sendHarnessChatStream = (request: ChatSendRequest, callbacks: StreamCallbacks): StreamHandle =>
  openHarnessEventStream(callbacks, (accessToken) =>
    withClientCaps(newTurnRequest(accessToken, buildHarnessChatBody(request, getEffortDial()))),
  );

/** Joins a run, which may have ended. The service sends all its events again. */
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

/** `from` is the number of the first event to send. By default, all are sent. */
export const runStreamRequest = (accessToken: string, runId: string, from?: number): StreamedRequest => ({
  url: buildAppApiUrl(apiPath`chat/harness/stream/${runId}`, { from }),
  headers: turnHeaders(accessToken),
  // Otherwise, a reloaded page in Firefox would wait for the stream that it had requested before.
  cache: 'no-store',
});

const turnHeaders = (accessToken: string) => ({
  [UI_LOCALE_HEADER]: getRequestUiLocale(),
  Authorization: `Bearer ${accessToken}`,
});

/** Tells the service which of its features this app can handle. */
export const withClientCaps = (request: StreamedRequest): StreamedRequest => ({
  ...request,
  headers: { ...request.headers, [CLIENT_CAPS_HEADER]: CLIENT_CAPS },
});

/** The message to the assistant for files without text. */
const textForFiles = () => currentIosUiText(chatTexts, 'Please review the attached files.');

/** `benchEffort` says how much the turn may cost. Fields that are undefined are left out of the JSON. */
export function buildHarnessChatBody(request: ChatSendRequest, benchEffort: EffortLevel) {
  const userMessage = request.messages.findLast(({ role }) => role === 'user');
  const attachments = undefinedIfEmpty(readAttachments(userMessage));
  const text = userMessage?.content.trim() ?? '';
  return {
    message: text || !attachments ? text : textForFiles(),
    chatId: undefinedIfEmpty(request.chatId),
    chatMinted: request.chatMinted || undefined,
    clientUserMessageId: undefinedIfEmpty(request.clientUserMessageId),
    clientAssistantMessageId: undefinedIfEmpty(request.clientAssistantMessageId),
    questionnaireAnswer: request.questionnaireAnswer,
    // `clientKind` is "ios" on all platforms. The versions say which questionnaires and closing notes the app can show.
    clientKind: 'ios',
    questionnaireVersion: 1,
    closingNoteVersion: 1,
    benchEffort,
    attachments,
    recipeMetadata: userMessage?.recipeMetadata,
    selectedProjectIds: undefinedIfEmpty(request.selectedProjectIds),
    communityContextIds: undefinedIfEmpty(request.communityContextIds),
    selectedMeetingIds: undefinedIfEmpty(request.selectedMeetingIds),
    selectedMeetingPeople: undefinedIfEmpty(request.selectedMeetingPeople),
    brandKitId: request.brandKitId,
    presetId: undefinedIfEmpty(request.presetId),
    skillIds: undefinedIfEmpty(request.skillIds),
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
