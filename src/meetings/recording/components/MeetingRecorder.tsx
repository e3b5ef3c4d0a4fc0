import { isFileSession, isLive } from '../data/recordingSession';
import { useMeetingRecording } from '../stores/recordings';
import { FullScreenWindow } from './FullScreenWindow';
import { ProcessingView } from './ProcessingView';
import { RecordingError, RecordingReview } from './RecordingReview';
import { StartForm } from './StartForm';

type MeetingRecorderProps = {
  /** Closes the sheet. */
  onCancel: () => void;
  /** Closes the sheet, and then runs the action. */
  afterClosing: (action: () => void) => void;
};

/** The part of the sheet for a new meeting in which the user records it. Also shows the upload of an audio file. */
export function MeetingRecorder({ onCancel, afterClosing }: MeetingRecorderProps) {
  const { session, recording } = useMeetingRecording();
  const { status, title } = session;

  if (status === 'idle') return <StartForm />;
  if (status === 'error') return <RecordingError onCancel={onCancel} />;
  if (isFileSession(session) && status !== 'uploading')
    return <RecordingReview file={session} onCancel={onCancel} afterClosing={afterClosing} />;
  // `RecorderWindow` shows a running recording on top of every screen.
  if (isLive(session)) return null;
  return (
    <FullScreenWindow label={title} onClose={recording.hideUi}>
      <ProcessingView isUploading={status === 'uploading'} meetingTitle={title} />
    </FullScreenWindow>
  );
}
