import { useTurnToOpen } from '@/ui/overlay/AppWindow';
import { isLive } from '../data/recordingSession';
import { useMeetingRecording } from '../stores/recordings';
import { FullScreen } from './FullScreen';
import { RecordingSessionView } from './RecordingSessionView';

/** Wherever the user is while the microphone is open: over the screen from which it was opened, or after a new sign-in. */
export function RecorderWindow() {
  const { session, recording } = useMeetingRecording();
  const isOpen = useTurnToOpen(isLive(session));
  if (!isOpen || !isLive(session)) return null;
  return (
    <FullScreen label={session.title}>
      <RecordingSessionView session={session} recording={recording} />
    </FullScreen>
  );
}
