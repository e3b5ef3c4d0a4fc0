import { AppState } from 'react-native';
import { keptAddress } from '@/services/device/files/keptAddress';
import { deleteFile, getFileSize } from '@/services/device/files/localFiles';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { isDevelopmentHost } from '@/services/device/system/developmentHost';
import { asFlag, asNumber, asRecord, asText, asTexts, isRecord, parseJson } from '@/services/parse';
import {
  type FileSession,
  isFileSession,
  MEETING_RECORDING_ERROR_CODES,
  type ProcessingSession,
  type RecordingSession,
} from './recordingSession';

/**
 * After a restart, the draft restores a picked audio file that wasn't sent yet, or a meeting that is being processed.
 * Each user has their own, so that no other user can send the file.
 */
export const draftKey = (userId: string) => `marrowtide_meeting_recording_draft_v1:${userId}`;
const DEV_HOST_WARNING_KEY = 'marrowtide_meeting_recording_dev_host_warning_v1';

const warn = (what: string) => (error: unknown) =>
  console.warn(`[MeetingRecordingDraft] Failed to ${what}:`, error);

export const clearMeetingRecordingDraft = (userId: string) =>
  keyValueStore.removeItem(draftKey(userId)).catch(warn('clear draft'));

/** A recording with the microphone has no draft, as its queue contains everything. */
export const hasDraft = (session: RecordingSession): session is FileSession | ProcessingSession =>
  isFileSession(session) || session.status === 'processing';

export function saveMeetingRecordingDraft(userId: string, session: RecordingSession) {
  if (!hasDraft(session)) return clearMeetingRecordingDraft(userId);
  const stored = isFileSession(session)
    ? { ...session, audioUri: undefined, fileUri: session.audioUri }
    : { ...session, meetingId: undefined, createdMeetingId: session.meetingId };
  const draft = {
    ...stored,
    savedAt: Date.now(),
    userId,
    buildMode: isDevelopmentHost ? 'development-host' : 'native',
    lastKnownAppState: AppState.currentState,
  };
  return keyValueStore.setItem(draftKey(userId), JSON.stringify(draft)).catch(warn('save draft'));
}

/** Players need the file's extension. */
export const pickedFilePath = ({ sessionId, fileName }: Pick<FileSession, 'sessionId' | 'fileName'>) =>
  `meeting-uploads/${sessionId}${/\.\w{1,8}$/.exec(fileName ?? '')?.[0] ?? ''}`;

export async function deleteStoredMeetingRecording(uri: string | null) {
  if (uri) await deleteFile(uri).catch(warn('delete recording'));
}

export const meetingRecordingExists = async (uri: string | null) =>
  uri !== null && (await getFileSize(uri)) !== null;

/** The stored error may be a code or a text. An interrupted upload has none. */
function restoredError(status: string | null, message: string | null) {
  const { fileTooLarge, uploadFailed, generic } = MEETING_RECORDING_ERROR_CODES;
  if (message === fileTooLarge || /too large|maximum size/i.test(message ?? '')) return fileTooLarge;
  if (status === 'upload_failed') return uploadFailed;
  const wasInterrupted = status === 'review' || status === 'uploading';
  return wasInterrupted && !message ? null : generic;
}

/** Returns null if there was no session, or its file no longer exists. */
export async function restoreRecordingSession(
  userId: string,
): Promise<FileSession | ProcessingSession | null> {
  const draft = asRecord(
    parseJson((await keyValueStore.getItem(draftKey(userId)).catch(warn('load draft'))) ?? null),
  );
  const [status, title, meetingId] = [
    asText(draft.status),
    asText(draft.title),
    asText(draft.createdMeetingId),
  ];
  const uiVisible = asFlag(draft.uiVisible);
  if (status === 'processing' && meetingId) return { status, title: title ?? '', meetingId, uiVisible };

  const nameAndId = {
    sessionId: asText(draft.sessionId) ?? '',
    fileName: asText(draft.fileName) ?? undefined,
  };
  const storedUri = asText(draft.fileUri);
  // The app may have quit after moving the file, but before storing its new address.
  const audioUri =
    storedUri === null || (await meetingRecordingExists(storedUri))
      ? storedUri
      : keptAddress(pickedFilePath(nameAndId));
  if (audioUri === null || !(await meetingRecordingExists(audioUri))) {
    await clearMeetingRecordingDraft(userId);
    return null;
  }

  const file = {
    ...nameAndId,
    title: title ?? '',
    elapsedSeconds: asNumber(draft.elapsedSeconds) ?? 0,
    audioUri,
    mimeType: asText(draft.mimeType) ?? undefined,
    attempt: isRecord(draft.attempt)
      ? {
          title: asText(draft.attempt.title) ?? '',
          known: asTexts(draft.attempt.known),
          storagePath: asText(draft.attempt.storagePath),
        }
      : null,
    pendingUpload: asFlag(draft.pendingUpload),
    errorMessage: restoredError(status, asText(draft.errorMessage)),
  };
  if (status === 'upload_failed') return { ...file, status, uiVisible: true };
  // An interrupted upload stays hidden, and starts again by itself.
  const isShown = status === 'review' ? uiVisible : status !== 'uploading';
  return { ...file, status: 'review', uiVisible: isShown };
}

export const hasShownDevHostRecordingWarning = async () =>
  (await keyValueStore.getItem(DEV_HOST_WARNING_KEY).catch(() => null)) === '1';

export const markDevHostRecordingWarningShown = () =>
  keyValueStore.setItem(DEV_HOST_WARNING_KEY, '1').catch(warn('save the warning flag'));
