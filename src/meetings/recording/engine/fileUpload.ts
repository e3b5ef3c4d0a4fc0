import { invalidateMeetings } from '@/meetings/data/meetings';
import { haptics } from '@/services/device/system/haptics';
import { deleteStoredMeetingRecording } from '../data/recordingDraft';
import {
  createEmptySession,
  createSessionId,
  getDefaultTitle,
  isOccupied,
  MEETING_RECORDING_ERROR_CODES,
} from '../data/recordingSession';
import { createMeetingFromRecording } from '../data/recordingUploads';
import type { SessionStore } from './sessionStore';

export type UploadCapture = { audioUri: string; title: string; fileName?: string; mimeType?: string };

const { generic, uploadFailed } = MEETING_RECORDING_ERROR_CODES;

/** One whole audio file on its way to become a meeting. */
export function createFileUpload(store: SessionStore) {
  const { session } = store;

  async function upload() {
    const { status, audioUri: uri, fileName, mimeType, title } = session();
    if (isOccupied(status)) return;
    const shown = { statusMessage: null, uiVisible: true };
    if (!uri) return store.change({ ...shown, status: 'error', errorMessage: generic, pendingUpload: false });

    store.change({
      ...shown,
      errorMessage: null,
      status: 'uploading',
      pendingUpload: true,
      statusMessage: 'full.uploading',
    });
    try {
      const { id } = await createMeetingFromRecording(
        store.userId,
        { uri, fileName, mimeType },
        title.trim() || getDefaultTitle(),
      );
      const delivered = { audioUri: null, pendingUpload: false, createdMeetingId: id };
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
