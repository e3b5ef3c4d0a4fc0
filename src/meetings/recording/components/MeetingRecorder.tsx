import { isFile, isLive } from '../data/recordingSession';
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
  if (status === 'error') return <RecordingError onCancel={onCancel} />;
  if (isFile(session) && status !== 'uploading')
    return <RecordingReview file={session} onCancel={onCancel} afterClosing={afterClosing} />;
  // The recorder has a window of its own.
  if (isLive(session)) return null;
  return (
    <FullScreen label={title} onClose={recording.hideUi}>
      <ProcessingView isUploading={status === 'uploading'} meetingTitle={title} />
    </FullScreen>
  );
}
