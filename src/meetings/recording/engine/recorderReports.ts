import { isLive } from '../data/recordingSession';
import { updateNotification } from './audioSession';
import type { LiveSignals } from './liveSignals';
import type { RecorderSnapshot } from './recorderSnapshot';
import type { SessionStore } from './sessionStore';

export function applySnapshot(store: SessionStore, snapshot: RecorderSnapshot) {
  const { chunksPending, chunksUploaded, errorMessage, delay, noAudioCaptured, soundLostAt } = snapshot;
  const current = store.session();
  if (!isLive(current)) return;
  // Logs only the first failure, as `delay` is set after that.
  if (errorMessage && !current.delay) console.warn('[MeetingRecording] Chunk upload warning:', errorMessage);
  store.changeMicrophone({ noAudioCaptured, soundLostAt });
  store.changeSession(isLive, {
    delay: delay ?? (errorMessage ? 'failing' : null),
    hasFinishedChunk: current.hasFinishedChunk || chunksPending + chunksUploaded > 0,
  });
  if (soundLostAt !== current.microphone.soundLostAt) updateNotification(store.session());
}

/** Subtracts the device's sleep from the recording's duration, like a pause. */
export function leaveOutSleep(store: SessionStore, signals: LiveSignals, ms: number) {
  const current = store.session();
  if (!isLive(current)) return;
  const to = Date.now();
  store.changeMicrophone({ slept: { from: to - ms, to } });
  store.changeSession(isLive, { pausedAccumMs: current.pausedAccumMs + ms });
  // The time asleep doesn't count as silence.
  signals.handleResume();
  updateNotification(store.session());
}
