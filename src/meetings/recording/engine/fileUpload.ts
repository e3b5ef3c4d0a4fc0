import { currentCopy } from '@/i18n/copy';
import { pollNewMeeting } from '@/meetings/data/meetings';
import { deleteMeeting } from '@/meetings/data/meetingsApi';
import { showAlert } from '@/services/alerts';
import { keptPath } from '@/services/device/files/keptAddress';
import { keepFile } from '@/services/device/files/localFiles';
import { haptics } from '@/services/device/system/haptics';
import { deleteStoredMeetingRecording, pickedFilePath } from '../data/recordingDraft';
import {
  createSessionId,
  type FileSession,
  getDefaultTitle,
  isFileSession,
  isRecordingOrUploading,
  MEETING_RECORDING_ERROR_CODES,
  type RecordingSession,
} from '../data/recordingSession';
import { createMeetingFromRecording, sendTitle } from '../data/recordingUploads';
import { getMeetingCreationCopy } from '../meetingCreation.copy';
import type { SessionStore } from './sessionStore';

export type PickedAudio = { audioUri: string; title: string; fileName?: string; mimeType?: string };

/** Gives a sheet time to open and show the failure. */
const ALERT_DELAY_MS = 500;

/** After a discard, the session may already be another file's. */
const isOf =
  ({ sessionId }: FileSession) =>
  (session: RecordingSession): session is FileSession =>
    isFileSession(session) && session.sessionId === sessionId;

/** Uploads a picked audio file, from which the service creates a meeting. */
export function createFileUpload(store: SessionStore, isSheetOpen: () => boolean) {
  const { session } = store;
  let openAlert = new AbortController();

  /** The system may delete the picked file, or the browser lose it. */
  async function keepPickedFile(file: FileSession) {
    const isKept = keptPath(file.audioUri) !== null;
    if (isKept) return file.audioUri;
    try {
      const audioUri = await keepFile(file.audioUri, pickedFilePath(file));
      store.changeSession(isOf(file), { audioUri });
      return audioUri;
    } catch (error) {
      console.warn('[MeetingRecording] The file could not be kept:', error);
      return file.audioUri;
    }
  }

  async function makeMeeting(uri: string, file: FileSession) {
    const { fileName, mimeType, attempt } = file;
    const title = session().title.trim() || getDefaultTitle();
    const meeting = await createMeetingFromRecording(
      store.userId,
      { uri, fileName, mimeType },
      title,
      attempt,
      (newAttempt) => store.changeSession(isOf(file), { attempt: newAttempt }),
    );
    // If an earlier `attempt` got no response, this may be its meeting, with the title from then.
    if (attempt) await sendTitle(store.userId, { meetingId: meeting.id, title, sentTitle: attempt.title });
    return meeting;
  }

  async function upload(file: FileSession, { uiVisible = true } = {}) {
    // The upload may start again by itself, and the alert's "Cancel" wouldn't stop it.
    openAlert.abort();
    store.setSession({ ...file, status: 'uploading', pendingUpload: true, errorMessage: null, uiVisible });
    try {
      const uri = await keepPickedFile(file);
      const { id: meetingId } = await makeMeeting(uri, file);
      if (!isOf(file)(session()))
        return void (await Promise.all([deleteMeeting(meetingId), deleteStoredMeetingRecording(uri)]));
      store.setSession({
        status: 'processing',
        title: session().title,
        uiVisible: session().uiVisible,
        meetingId,
      });
      void pollNewMeeting(meetingId);
      await deleteStoredMeetingRecording(uri);
    } catch (error) {
      console.warn('[MeetingRecording] Upload failed:', error);
      const { uploadFailed } = MEETING_RECORDING_ERROR_CODES;
      store.changeSession(isOf(file), {
        status: 'upload_failed',
        errorMessage: uploadFailed,
        uiVisible: true,
      });
      setTimeout(alertFailure, ALERT_DELAY_MS);
    }
  }

  /** Does nothing if a sheet shows the failure. */
  function alertFailure() {
    const { status, title } = session();
    if (status !== 'upload_failed' || isSheetOpen()) return;
    // The file waits in the state "review". When the user signs in, `meetingRecording` uploads it again.
    if (!store.state.snapshot().isSignedIn)
      return store.changeSession(isFileSession, { status: 'review', errorMessage: null, uiVisible: false });
    const { text } = currentCopy(getMeetingCreationCopy);
    const buttons = [
      {
        text: text('action.cancel'),
        style: 'cancel' as const,
        // Otherwise, the next return to the app would send the whole file again.
        onPress: () => store.changeSession(isFileSession, { pendingUpload: false }),
      },
      { text: text('action.retry'), onPress: sendInBackground },
    ];
    openAlert = new AbortController();
    showAlert(text('alert.failedUpload'), title, buttons, { isUnexpected: true, until: openAlert.signal });
  }

  async function save() {
    const file = session();
    if (isRecordingOrUploading(file)) return;
    if (isFileSession(file)) await upload(file);
    else store.setSession({ status: 'error', title: file.title, uiVisible: true });
  }

  /** Like `save`, but hides the session. */
  async function sendInBackground() {
    const file = session();
    if (isFileSession(file) && !isRecordingOrUploading(file)) await upload(file, { uiVisible: false });
  }

  return {
    save,
    sendInBackground,

    /** Despite its name, this uploads a picked file. The session reports the result. */
    startUploadCapture({ title, ...file }: PickedAudio) {
      if (!file.audioUri || isRecordingOrUploading(session())) return;
      haptics.mediumImpact();
      void upload({
        ...file,
        status: 'uploading',
        sessionId: createSessionId(),
        title: title.trim() || getDefaultTitle(),
        uiVisible: true,
        pendingUpload: true,
        attempt: null,
        errorMessage: null,
        elapsedSeconds: 0,
      });
    },
  };
}
