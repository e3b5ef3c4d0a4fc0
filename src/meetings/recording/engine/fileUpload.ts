import { invalidateMeetings } from '@/meetings/data/meetings';
import { keptPath } from '@/services/device/files/keptAddress';
import { keepFile } from '@/services/device/files/localFiles';
import { haptics } from '@/services/device/system/haptics';
import { deleteStoredMeetingRecording, pickedFilePath } from '../data/recordingDraft';
import {
  createEmptySession,
  createSessionId,
  getDefaultTitle,
  isOccupied,
  MEETING_RECORDING_ERROR_CODES,
} from '../data/recordingSession';
import { createMeetingFromRecording, findMeetingOfRecording } from '../data/recordingUploads';
import type { SessionStore } from './sessionStore';

export type UploadCapture = { audioUri: string; title: string; fileName?: string; mimeType?: string };

const { generic, uploadFailed } = MEETING_RECORDING_ERROR_CODES;

/** One whole audio file on its way to become a meeting. */
export function createFileUpload(store: SessionStore) {
  const { session } = store;

  /** A picked file lies where the system may clear it, and a browser's is gone with the page. */
  async function keepPickedFile(uri: string) {
    if (keptPath(uri) !== null) return uri;
    try {
      const audioUri = await keepFile(uri, pickedFilePath(session()));
      store.change({ audioUri });
      return audioUri;
    } catch (error) {
      console.warn('[MeetingRecording] The file could not be kept:', error);
      return uri;
    }
  }

  async function makeMeeting(uri: string) {
    const { fileName, mimeType, attempt } = session();
    const title = session().title.trim() || getDefaultTitle();
    const made = attempt && (await findMeetingOfRecording(attempt));
    if (made) return made;
    return createMeetingFromRecording(store.userId, { uri, fileName, mimeType }, title, (begun) =>
      store.change({ attempt: begun }),
    );
  }

  async function upload() {
    const { status, audioUri } = session();
    if (isOccupied(status)) return;
    const shown = { statusMessage: null, uiVisible: true };
    if (!audioUri)
      return store.change({ ...shown, status: 'error', errorMessage: generic, pendingUpload: false });

    store.change({
      status: 'uploading',
      pendingUpload: true,
      errorMessage: null,
      statusMessage: 'full.uploading',
      uiVisible: true,
    });
    try {
      const uri = await keepPickedFile(audioUri);
      const { id } = await makeMeeting(uri);
      const delivered = { audioUri: null, attempt: null, pendingUpload: false, createdMeetingId: id };
      store.change({ ...delivered, status: 'processing', statusMessage: 'full.generating' });
      void invalidateMeetings();
      await deleteStoredMeetingRecording(uri);
    } catch (error) {
      console.warn('[MeetingRecording] Upload failed:', error);
      store.change({ ...shown, status: 'upload_failed', errorMessage: uploadFailed });
    }
  }

  return {
    /** Sends the session's file, for the first time or again. */
    save: upload,

    /** Returns at once: the outcome arrives through the session. */
    startUploadCapture({ title, ...file }: UploadCapture) {
      if (!file.audioUri || isOccupied(session().status)) return;
      store.show({
        ...createEmptySession(),
        ...file,
        sessionId: createSessionId(),
        title: title.trim() || getDefaultTitle(),
      });
      haptics.mediumImpact();
      void upload();
    },

    retryAfterError() {
      const noError = { errorMessage: null, statusMessage: null };
      if (session().audioUri) store.change({ ...noError, status: 'review', uiVisible: true });
      else store.change({ ...noError, status: 'idle', pendingUpload: false, uiVisible: false });
    },
  };
}
