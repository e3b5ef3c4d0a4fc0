export type RecordingStatus =
  | 'idle'
  | 'preparing'
  | 'recording'
  | 'stopping'
  | 'review'
  | 'uploading'
  | 'upload_failed'
  | 'processing'
  | 'error';

/** The app's one meeting recording. */
export type RecordingSession = {
  status: RecordingStatus;
  /** An upload still has to run. */
  pendingUpload: boolean;
  /** The recorded file, while it is kept on the device. */
  audioUri: string | null;
};

export const IDLE_RECORDING: RecordingSession = { status: 'idle', pendingUpload: false, audioUri: null };

/** Whether a restart of the app could lose recorded sound. */
export function recordingIsBusy({ session, hydrated }: { session: RecordingSession; hydrated: boolean }) {
  if (!hydrated) return true;
  if (session.status !== 'idle' && session.status !== 'error') return true;
  return session.pendingUpload || session.audioUri !== null;
}
