/**
 * Requests that turn audio into a meeting. A recording is sent in chunks while it is being made (`initChunkedMeeting`,
 * `uploadAndRegisterChunk`, `finalizeChunkedMeeting`), and a picked file in one piece (`createMeetingFromRecording`).
 */

import { currentCopy } from '@/i18n/copy';
import { readMeeting, readMeetingResponse } from '@/meetings/data/meeting';
import { isPermanentMeetingsError } from '@/meetings/data/meetingsApi';
import { findMeetingOf, listMeetingIds, type MeetingAttempt } from '@/meetings/data/newMeetings';
import { getLostMeetingCopy } from '@/meetings/lostMeeting.copy';
import { hasStatus } from '@/services/apiErrors';
import { type ApiCall, callApi } from '@/services/callApi';
import { postForm } from '@/services/device/files/fileTransfer';
import type { FileToSend } from '@/services/device/files/fileTransfer.types';
import { SPEECH_RECORDING_MIME_TYPE } from '@/services/device/media/speech';
import { randomUuid } from '@/services/device/system/randomUuid';
import { deletion, makeOnce, makeSure, mayHaveActed } from '@/services/makeOnce';
import { asRecord, asText } from '@/services/parse';
import { type ApiPath, apiPath, DeadlineError, withRequestDeadline } from '@/services/requests';
import { type AuthSession, getCurrentSession, refreshSession } from '@/services/session/session';
import { assertRecordingFileSizeWithinLimit, recordingTooLarge } from './recordingSize';

/** The user who recorded the audio isn't signed in, so the audio waits for them on the device. */
export class ChunkUploadAuthError extends Error {
  override name = 'ChunkUploadAuthError';

  constructor() {
    super("Your session expired and the recording isn't being saved. Sign in again to keep recording.");
  }
}

export const isChunkUploadAuthError = (error: unknown) => asRecord(error).name === 'ChunkUploadAuthError';

/** With another user's token, the audio would end up in that user's account. */
function tokenOf(session: AuthSession | null, userId: string) {
  if (!session?.access_token || session.user.id !== userId) throw new ChunkUploadAuthError();
  return session.access_token;
}

const getUploadAccessToken = async (userId: string) =>
  tokenOf((await getCurrentSession()) ?? (await refreshSession()), userId);

/** Without a response for this long, the connection counts as stalled. */
const RESPONSE_DEADLINE_MS = 15_000;
/** The slowest connection that can still send audio: 16 kB a second. */
const BYTES_PER_MS = 16;
/** How fast the service checks an uploaded file. */
const BYTES_CHECKED_PER_MS = 2000;

/**
 * Repeats the request if the user's token has expired, so it must be safe to repeat. After other failures, the caller
 * retries.
 */
async function callAsOwner(
  userId: string,
  path: ApiPath,
  request: Pick<ApiCall, 'method' | 'body' | 'deadlineMs'>,
) {
  const send = (accessToken: string) =>
    // Streamed, because Android holds back other responses in the background.
    callApi(path, { deadlineMs: RESPONSE_DEADLINE_MS, ...request, accessToken, streams: true });
  try {
    return await send(await getUploadAccessToken(userId));
  } catch (error) {
    if (!hasStatus(error, 401)) throw error;
    return send(tokenOf(await refreshSession(), userId));
  }
}

const post = (userId: string, path: ApiPath, body?: object) =>
  callAsOwner(userId, path, { method: 'POST', body });

/** The service has refused what was sent, so sending the same again can't help. */
export const isRefusal = (error: unknown) => hasStatus(error, 400, 409, 410, 413, 415, 422);

export type StagedRecordingUpload = { storagePath: string; mimeType: string };

/** How far each chunk's upload has come. If only a later step has failed, its bytes aren't sent again. */
type Upload = { uploadId: string; size: number; confirmed?: StagedRecordingUpload };
const uploads = new Map<string, Upload>();
const MAX_REMEMBERED = 128;

async function sendBytes(userId: string, file: FileToSend, meetingId?: string): Promise<Upload> {
  const size = await assertRecordingFileSizeWithinLimit(file.uri);
  if (!size) throw new Error("Couldn't read the recording size. Please try again.");

  const announcement = { filename: file.name, mimeType: file.mimeType, size, meetingId };
  const offer = await post(userId, apiPath`meetings/uploads`, announcement);
  const [signedUrl, uploadId, mimeType] = [offer.signedUrl, offer.uploadId, offer.mimeType].map(asText);
  if (!signedUrl || !uploadId || !mimeType) throw new Error('Recording upload unavailable');

  const response = await withRequestDeadline(
    (signal) =>
      postForm(signedUrl, { method: 'PUT', headers: {}, fields: { file: { ...file, mimeType } }, signal }),
    RESPONSE_DEADLINE_MS + size / BYTES_PER_MS,
  );
  if (!response.ok) throw new Error('Recording upload failed');
  return { uploadId, size };
}

async function confirmUpload(userId: string, { uploadId, size }: Upload): Promise<StagedRecordingUpload> {
  const response = await callAsOwner(userId, apiPath`meetings/uploads/${uploadId}/finalize`, {
    method: 'POST',
    deadlineMs: RESPONSE_DEADLINE_MS + size / BYTES_CHECKED_PER_MS,
  });
  const [storagePath, mimeType] = [response.storagePath, response.mimeType].map(asText);
  if (!storagePath || !mimeType) throw new Error('Recording validation failed');
  return { storagePath, mimeType };
}

/** If the file is a chunk, pass its `meetingId`. */
export async function uploadRecordingUri(userId: string, file: FileToSend, meetingId?: string) {
  const key = [userId, meetingId, file.uri].join(':');
  const upload = uploads.get(key) ?? (await sendBytes(userId, file, meetingId));
  if (meetingId) uploads.set(key, upload);
  for (const oldest of [...uploads.keys()].slice(0, -MAX_REMEMBERED)) uploads.delete(oldest);

  upload.confirmed ??= await confirmUpload(userId, upload).catch((error) => {
    // The service has lost or refused the bytes. After any other failure, it still has them.
    if (isRefusal(error) || isPermanentMeetingsError(error)) uploads.delete(key);
    throw error;
  });
  return upload.confirmed;
}

const CREATE_DEADLINE_MS = 900_000;
const TIMED_OUT = 'Upload timed out. The recording may be too large for your current network. Please try on';

export type AudioFile = { uri: string; fileName?: string; mimeType?: string };

export type RecordingAttempt = MeetingAttempt & {
  title: string;
  /** The file's path in the service's storage. Null in attempts of older versions. */
  storagePath: string | null;
};

const findMeetingOfRecording = (attempt: RecordingAttempt) =>
  findMeetingOf(
    attempt,
    ({ platform, recording_url: url }) => {
      // Meetings from recordings and audio files have the platform "local".
      if (platform !== 'local') return false;
      const path = attempt.storagePath;
      return url && path ? url.includes(path) || url.includes(encodeURI(path)) : undefined;
    },
    currentCopy(getLostMeetingCopy).hasAppearedForRecording,
  );

/**
 * Creates a meeting from an audio file, unless an earlier attempt has already done so. `onAttempt` receives this
 * attempt: pass it as `earlier` when you try again with the same file.
 */
export async function createMeetingFromRecording(
  userId: string,
  audio: AudioFile,
  title: string,
  earlier: RecordingAttempt | null = null,
  onAttempt: (attempt: RecordingAttempt) => void = () => {},
) {
  const findEarlier = async () => (earlier ? findMeetingOfRecording(earlier) : undefined);
  const earlierMeeting = await findEarlier();
  if (earlierMeeting) return earlierMeeting;

  const { storagePath, mimeType } = await uploadRecordingUri(userId, {
    uri: audio.uri,
    name: audio.fileName ?? 'recording.m4a',
    mimeType: audio.mimeType ?? SPEECH_RECORDING_MIME_TYPE,
  });
  const accessToken = await getUploadAccessToken(userId);
  const deleteUpload = () =>
    deletion(() =>
      callApi(apiPath`meetings/uploads`, { method: 'DELETE', accessToken, body: { storagePath } }),
    ).catch(() => {});
  // The earlier attempt may have succeeded long after its request timed out.
  const meetingMadeMeanwhile = await findEarlier();
  if (meetingMadeMeanwhile) {
    await deleteUpload();
    return meetingMadeMeanwhile;
  }

  const attempt = { title, known: await listMeetingIds(), storagePath };
  onAttempt(attempt);
  try {
    return await makeOnce(
      storagePath,
      () =>
        callApi(apiPath`meetings`, {
          accessToken,
          body: { audio_storage_path: storagePath, title, mime_type: mimeType },
          deadlineMs: CREATE_DEADLINE_MS,
          parse: readMeetingResponse,
          toError({ status, error }) {
            if (status === 502 || status === 504) return new Error(`${TIMED_OUT} a faster connection.`);
            return status === 413 ? new Error(error ?? recordingTooLarge()) : null;
          },
        }),
      () => findMeetingOfRecording(attempt),
    );
  } catch (error) {
    // Unless the service has refused the request, it may still be processing the file.
    if (asRecord(error).httpStatus && !mayHaveActed(error)) await deleteUpload();
    throw error instanceof DeadlineError ? new Error(`${TIMED_OUT} Wi-Fi.`) : error;
  }
}

/** How long a start can be reused. Later, the service may have closed its recording. */
const REUSE_START_MS = 300_000;
type Start = { chunked_session_id: string; title: string; project_id?: string; recording_started_at: string };
/**
 * Each user's last start of a recording that got no response. If the service has created a meeting for it, the next
 * start uses that, or else it is deleted.
 */
const unansweredStarts = new Map<string, { body: Start; at: number }>();

/**
 * Creates the meeting of a new recording. After a start without a response, it uses the same id to avoid a second
 * meeting.
 */
export async function initChunkedMeeting(userId: string, start: { title: string; projectId?: string }) {
  const unanswered = unansweredStarts.get(userId);
  const isReusable = unanswered && Date.now() - unanswered.at < REUSE_START_MS;
  if (isReusable) unansweredStarts.delete(userId);
  const chunkedSessionId = isReusable ? unanswered.body.chunked_session_id : randomUuid();
  const body = {
    chunked_session_id: chunkedSessionId,
    title: start.title,
    project_id: start.projectId,
    recording_started_at: new Date().toISOString(),
  };
  try {
    const response = await makeSure(() => post(userId, apiPath`meetings/init`, body));
    // The meeting of an earlier start still has its old title.
    const { id: meetingId, title: sentTitle } = readMeetingResponse(response);
    return { chunkedSessionId, meetingId, sentTitle, storagePrefix: asText(response.storage_prefix) ?? '' };
  } catch (error) {
    // The service may have created the meeting although the request failed.
    if (mayHaveActed(error)) unansweredStarts.set(userId, { body, at: Date.now() });
    throw error;
  }
}

export const hasUnansweredStart = (userId: string) => unansweredStarts.has(userId);

/**
 * Deletes the meeting that a start without a response may have created. Returns its id, or null if there was no such
 * start.
 */
export async function deleteMeetingOfUnansweredStart(userId: string) {
  const start = unansweredStarts.get(userId);
  if (!start) return null;
  unansweredStarts.delete(userId);
  try {
    // The same request again returns the meeting that it has created.
    const { id } = readMeetingResponse(await post(userId, apiPath`meetings/init`, start.body));
    await removeUnbegunMeeting(userId, id);
    return id;
  } catch (error) {
    if (mayHaveActed(error) && !unansweredStarts.has(userId)) unansweredStarts.set(userId, start);
    throw error;
  }
}

export type Chunk = {
  audioUri: string;
  meetingId: string;
  chunkIndex: number;
  durationMs: number;
  /** The duration of all chunks before this one. */
  startOffsetMs: number;
  mimeType: string;
};

export async function uploadAndRegisterChunk(userId: string, chunk: Chunk) {
  const name = chunk.mimeType.includes('webm') ? 'chunk.webm' : 'chunk.m4a';
  const file = { uri: chunk.audioUri, name, mimeType: chunk.mimeType };
  const { storagePath, mimeType } = await uploadRecordingUri(userId, file, chunk.meetingId);
  await post(userId, apiPath`meetings/${chunk.meetingId}/chunks`, {
    chunk_index: chunk.chunkIndex,
    storage_path: storagePath,
    duration_ms: Math.round(chunk.durationMs),
    start_offset_ms: Math.round(chunk.startOffsetMs),
    mime_type: mimeType,
  }).catch((error) => {
    throw hasStatus(error, 401) ? new ChunkUploadAuthError() : error;
  });
}

type Ending = { meetingId: string; expectedChunks: number; durationSeconds?: number };

export async function finalizeChunkedMeeting(userId: string, ending: Ending) {
  await post(userId, apiPath`meetings/${ending.meetingId}/finalize`, {
    expected_chunks: ending.expectedChunks,
    duration_seconds: ending.durationSeconds,
    recording_stopped_at: new Date().toISOString(),
  });
}

export async function isProcessing(userId: string, meetingId: string) {
  const { status } = await callAsOwner(userId, apiPath`meetings/${meetingId}/status`, {});
  return ['processing', 'finalising', 'done'].includes(asText(status) ?? '');
}

/** Deletes the meeting instead of closing it: without audio, it would show as failed. */
export const removeUnbegunMeeting = (userId: string, meetingId: string) =>
  deletion(() => callAsOwner(userId, apiPath`meetings/${meetingId}`, { method: 'DELETE' }));

/** Renames the meeting to `title`, unless it was renamed elsewhere since it got `sentTitle`. */
export async function sendTitle(
  userId: string,
  { meetingId, title, sentTitle }: { meetingId: string; title: string; sentTitle: string },
) {
  if (title === sentTitle) return;
  const path = apiPath`meetings/${meetingId}`;
  const { meeting } = await callAsOwner(userId, path, {});
  if (readMeeting(meeting).title.trim() !== sentTitle.trim()) return;
  await callAsOwner(userId, path, { method: 'PATCH', body: { title } });
}
