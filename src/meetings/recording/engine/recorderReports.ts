import { isLive } from '../data/recordingSession';
import { updateService } from './audioSession';
import type { LiveSignals } from './liveSignals';
import type { RecorderSnapshot } from './recorderSnapshot';
import type { SessionStore } from './sessionStore';

/** Updates the session with what the recorder reports. */
export function applySnapshot(store: SessionStore, snapshot: RecorderSnapshot) {
  const { chunksPending, chunksUploaded, errorMessage, delay, noAudioCaptured, soundLostAt } = snapshot;
  const now = store.session();
  if (!isLive(now)) return;
  if (errorMessage && !now.delay) console.warn('[MeetingRecording] Chunk upload warning:', errorMessage);
  store.changeMicrophone({ noAudioCaptured, soundLostAt });
  store.change(isLive, {
    delay: delay ?? (errorMessage ? 'failing' : null),
    isSending: now.isSending || chunksPending + chunksUploaded > 0,
  });
  if (soundLostAt !== now.microphone.soundLostAt) updateService(store.session());
}

/** Subtracts the time for which the device has slept from the recording's duration, like a pause. */
export function leaveOutSleep(store: SessionStore, signals: LiveSignals, ms: number) {
  const now = store.session();
  if (!isLive(now)) return;
  const to = Date.now();
  store.changeMicrophone({ slept: { from: to - ms, to } });
  store.change(isLive, { pausedAccumMs: now.pausedAccumMs + ms });
  signals.resumed();
  updateService(store.session());
}
