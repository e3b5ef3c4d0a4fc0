import { isCapturing } from '../data/recordingSession';
import { useMeetingRecording } from '../stores/recordings';
import { FullScreen } from './FullScreen';
import { ProcessingView } from './ProcessingView';
import { RecordingError, RecordingReview } from './RecordingReview';
import { StartForm } from './StartForm';

type MeetingRecorderProps = {
  /** Closes the sheet. */
  onCancel: () => void;
  /** Closes the sheet, and then does this. */
  afterClosing: (action: () => void) => void;
};

/** The record step. It has no state of its own: the session's status says what it shows. */
export function MeetingRecorder({ onCancel, afterClosing }: MeetingRecorderProps) {
  const { session, recording } = useMeetingRecording();
  const { status, title } = session;

  if (status === 'idle') return <StartForm />;
  if (status === 'review' || status === 'upload_failed')
    return <RecordingReview onCancel={onCancel} afterClosing={afterClosing} />;
  if (status === 'error') return <RecordingError onCancel={onCancel} />;
  // The recorder has a window of its own.
  if (isCapturing(status)) return null;
  return (
    <FullScreen label={title} onClose={recording.hideUi}>
      <ProcessingView isUploading={status === 'uploading'} meetingTitle={title} />
    </FullScreen>
  );
}
