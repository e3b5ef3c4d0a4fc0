import { type ReactNode, useEffect } from 'react';
import { publishBusy, releaseBusy } from '@/services/busyStore';
import { useStore } from '@/services/createStore';
import { lazyModule, useLazyModule } from '@/services/lazyModule';
import { useAuth } from '@/services/session/AuthProvider';
import { lazyPart } from '@/ui/lazyPart';
import { microphoneStore } from '../stores/microphoneStore';

const RecorderWindow = lazyPart(() => import('./RecorderWindow'), 'RecorderWindow');
const RecordingBar = lazyPart(() => import('./RecordingBar'), 'RecordingBar');
const recordingsModule = lazyModule(() => import('../stores/recordings'));

/** Keeps recordings running and visible on every screen. Their code is loaded once a user is signed in. */
export function MeetingRecordingProvider({ children }: { children: ReactNode }) {
  const { session } = useAuth();
  const recordings = useLazyModule(recordingsModule, { isNeeded: session !== null });
  const userId = session?.user.id ?? null;
  const token = session?.access_token;
  const isRecording = useStore(microphoneStore);

  // Until the code is loaded, there may be unsent audio. So the app counts as busy, and updates wait.
  const isCodeMissing = userId !== null && !recordings;
  useEffect(() => {
    if (!isCodeMissing) return;
    publishBusy('meeting-recording-code', { recording: true });
    return () => releaseBusy('meeting-recording-code');
  }, [isCodeMissing]);

  useEffect(() => recordings?.watchDevice(), [recordings]);
  useEffect(() => recordings?.updateAccount(token ? userId : null), [recordings, userId, token]);

  return (
    <>
      {children}
      {isRecording && userId !== null ? <RecorderWindow /> : null}
      {/* After a sign-out, only this button remains, which stops the recording. */}
      {isRecording && userId === null ? <RecordingBar /> : null}
    </>
  );
}
