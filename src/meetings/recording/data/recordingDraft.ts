import { AppState } from 'react-native';
import { keptAddress } from '@/services/device/files/keptAddress';
import { deleteFile, getFileSize } from '@/services/device/files/localFiles';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { isDevelopmentHost } from '@/services/device/system/developmentHost';
import { asFlag, asNumber, asOneOf, asRecord, asText, asTexts, isRecord, parseJson } from '@/services/parse';
import {
  createEmptySession,
  isCapturing,
  MEETING_RECORDING_ERROR_CODES,
  RECORDING_STATUSES,
  type RecordingSession,
  recordingErrorKey,
} from './recordingSession';

/** One for each user, so that nobody's audio goes to, or gives way to, the next account on this device. */
export const draftKey = (userId: string) => `marrowtide_meeting_recording_draft_v1:${userId}`;
const DEV_HOST_WARNING_KEY = 'marrowtide_meeting_recording_dev_host_warning_v1';

const warn = (what: string) => (error: unknown) =>
  console.warn(`[MeetingRecordingDraft] Failed to ${what}:`, error);

export const clearMeetingRecordingDraft = (userId: string) =>
  keyValueStore.removeItem(draftKey(userId)).catch(warn('clear draft'));

/** An idle session has no draft. */
export function saveMeetingRecordingDraft(userId: string, session: RecordingSession) {
  if (session.status === 'idle' || session.sessionId === null) return clearMeetingRecordingDraft(userId);
  const { audioUri: fileUri, authExpired: _, ...rest } = session;
  const buildMode = isDevelopmentHost ? 'development-host' : 'native';
  const draft = {
    ...rest,
    savedAt: Date.now(),
    userId,
    fileUri,
    buildMode,
    lastKnownAppState: AppState.currentState,
  };
  return keyValueStore.setItem(draftKey(userId), JSON.stringify(draft)).catch(warn('save draft'));
}

/** Where a picked file outlives the app. Players go by its ending. */
export const pickedFilePath = ({ sessionId, fileName }: Pick<RecordingSession, 'sessionId' | 'fileName'>) =>
  `meeting-uploads/${sessionId}${/\.\w{1,8}$/.exec(fileName ?? '')?.[0] ?? ''}`;

export async function deleteStoredMeetingRecording(uri: string | null) {
  if (uri) await deleteFile(uri).catch(warn('delete recording'));
}

export const meetingRecordingExists = async (uri: string | null) =>
  uri !== null && (await getFileSize(uri)) !== null;

function restoredErrorMessage(stored: Pick<RecordingSession, 'status' | 'errorMessage'>) {
  const { fileTooLarge, uploadFailed, generic } = MEETING_RECORDING_ERROR_CODES;
  const key = recordingErrorKey(stored);
  if (!key) return null;
  if (key === 'record.fileTooLarge') return fileTooLarge;
  return stored.status === 'upload_failed' ? uploadFailed : generic;
}

/** The session that the last run left behind, as it goes on in this one. Null when nothing is left of it. */
export async function restoreRecordingSession(userId: string): Promise<RecordingSession | null> {
  const draft = asRecord(
    parseJson((await keyValueStore.getItem(draftKey(userId)).catch(warn('load draft'))) ?? null),
  );
  const status = asOneOf(RECORDING_STATUSES, draft.status);
  if (!status) return null;

  const named = { sessionId: asText(draft.sessionId), fileName: asText(draft.fileName) ?? undefined };
  const storedUri = asText(draft.fileUri);
  // The app may have ended just after moving the file, before it noted the new address.
  const audioUri =
    storedUri === null || (await meetingRecordingExists(storedUri))
      ? storedUri
      : keptAddress(pickedFilePath(named));
  // A recording that was cut off has no file: its segments are completed from their queue.
  if (audioUri ? !(await meetingRecordingExists(audioUri)) : isCapturing(status)) {
    await clearMeetingRecordingDraft(userId);
    return null;
  }

  const session: RecordingSession = {
    ...createEmptySession(),
    ...named,
    title: asText(draft.title) ?? '',
    elapsedSeconds: asNumber(draft.elapsedSeconds) ?? 0,
    audioUri,
    mimeType: asText(draft.mimeType) ?? undefined,
    createdMeetingId: asText(draft.createdMeetingId),
    attempt: isRecord(draft.attempt)
      ? {
          title: asText(draft.attempt.title) ?? '',
          known: asTexts(draft.attempt.known),
          storagePath: asText(draft.attempt.storagePath),
        }
      : null,
  };
  if (isCapturing(status)) {
    return {
      ...session,
      status: 'review',
      errorMessage: MEETING_RECORDING_ERROR_CODES.generic,
      uiVisible: true,
    };
  }

  const goingOn = {
    ...session,
    startedAt: asNumber(draft.startedAt),
    pendingUpload: asFlag(draft.pendingUpload),
    errorMessage: restoredErrorMessage({ status, errorMessage: asText(draft.errorMessage) }),
  };
  // Out of sight it starts again by itself.
  if (status === 'uploading') return { ...goingOn, status: 'review', statusMessage: 'full.uploading' };
  return {
    ...goingOn,
    status,
    statusMessage: status === 'processing' ? 'full.generating' : null,
    uiVisible: status === 'upload_failed' || asFlag(draft.uiVisible),
  };
}

export const hasShownDevHostRecordingWarning = async () =>
  (await keyValueStore.getItem(DEV_HOST_WARNING_KEY).catch(() => null)) === '1';

export const markDevHostRecordingWarningShown = () =>
  keyValueStore.setItem(DEV_HOST_WARNING_KEY, '1').catch(warn('save the warning flag'));
