import { useWaitForOtherModals } from '@/ui/overlay/AppWindow';
import { isLive } from '../data/recordingSession';
import { useMeetingRecording } from '../stores/recordings';
import { FullScreenWindow } from './FullScreenWindow';
import { RecordingSessionView } from './RecordingSessionView';

/** Shows the running recording on top of any screen, also after its user has signed in again. */
export function RecorderWindow() {
  const { session, recording } = useMeetingRecording();
  const isOpen = useWaitForOtherModals(isLive(session));
  if (!isOpen || !isLive(session)) return null;
  return (
    <FullScreenWindow label={session.title}>
      <RecordingSessionView session={session} recording={recording} />
    </FullScreenWindow>
  );
}
