import { useTurnToOpen } from '@/ui/overlay/AppWindow';
import { isCapturing } from '../data/recordingSession';
import { useMeetingRecording } from '../stores/recordings';
import { FullScreen } from './FullScreen';
import { RecordingSessionView } from './RecordingSessionView';

/** Wherever the user is while the microphone is open: over the screen from which it was opened, or after a new sign-in. */
export function RecorderWindow() {
  const { status, title } = useMeetingRecording().session;
  if (!useTurnToOpen(isCapturing(status))) return null;
  return (
    <FullScreen label={title}>
      <RecordingSessionView />
    </FullScreen>
  );
}
