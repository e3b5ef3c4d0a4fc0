import type { MicrophoneChunk } from '@/services/device/liveAudio/pcmMicrophone.types';
import { handleLoudSound } from './dialoguePhase';
import { type Gemini, type Link, send, warnSparingly } from './gemini';
import { microphoneAudio } from './messages/clientMessages';
import { addSound, getOpenTurn } from './turns';

/** More than four seconds of sound. */
const MAX_BUFFERED_BYTES = 196_608;
/** How long the speaker's echo can still be heard after it has fallen silent. */
const ECHO_TAIL_MS = 250;

const isSpeech = ({ rms, peak }: MicrophoneChunk) => rms >= 0.04 || peak >= 0.12;

const isValidChunk = ({ base64, rms, peak }: MicrophoneChunk) =>
  base64 !== '' && Number.isFinite(rms) && Number.isFinite(peak);

/**
 * The model would interrupt itself if it heard its own voice. While it speaks, only a tap or a typed text interrupts
 * it.
 */
function wouldModelHearItself({ world }: Gemini, { dialogue, playback }: Link) {
  // After interrupting the model, the user may speak at once.
  if (dialogue.phase === 'userSpeaks') return false;
  if (dialogue.phase === 'modelSpeaks' || playback.isDraining()) return true;
  return world.clock.now() - playback.getLastDrainEndAt() < ECHO_TAIL_MS;
}

export function handleMicrophoneChunk(gemini: Gemini, link: Link, chunk: MicrophoneChunk) {
  const { state, peaks, meters } = gemini;
  if (gemini.link !== link || !isValidChunk(chunk)) return;
  // `peaks` falls slowly, `voiceOrbMicRef` has the latest level.
  const level = Math.max(chunk.rms * 2.4, chunk.peak * 0.9);
  peaks.input = Math.max(peaks.input, level);
  meters.voiceOrbMicRef.current = level;

  if (!link.socket?.isOpen()) return;
  const buffered = link.socket.bufferedAmount();
  if (buffered > MAX_BUFFERED_BYTES)
    return warnSparingly(
      gemini,
      'microphone',
      '[GeminiLive] Mic backpressure: dropping chunk (buffered=%s)',
      buffered,
    );
  if (state.snapshot().isMicMuted || wouldModelHearItself(gemini, link)) return;

  if (isSpeech(chunk)) handleLoudSound(gemini, link);
  addSound(getOpenTurn(gemini, link, 'user'), chunk.base64);
  send(gemini, microphoneAudio(chunk.base64));
}
