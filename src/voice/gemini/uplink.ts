import type { MicrophoneChunk } from '@/services/device/liveAudio/pcmMicrophone.types';
import { handleLoudSound } from './dialoguePhase';
import { type Call, type Gemini, type Link, send, warnSparingly } from './gemini';
import { microphoneAudio } from './messages/clientMessages';
import { addSound, getOpenTurn } from './turns';

/** More than four seconds of sound. */
const MAX_BUFFERED_BYTES = 196_608;
/** Four seconds. More wouldn't fit into the socket's buffer at once. */
const MAX_HELD_CHUNKS = 40;
/** A word may begin more quietly than `isSpeech` notices. */
const CHUNKS_BEFORE_SPEECH = 3;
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

/** In a pause of the conversation, the link may be replaced just when the user begins to speak. */
function holdSound(call: Call, chunk: MicrophoneChunk) {
  const held = call.heldSound;
  if (!held) return;
  held.push(chunk);
  if (held.length > CHUNKS_BEFORE_SPEECH && !held.some(isSpeech)) held.shift();
  // By now, the user has seen that the call is reconnecting, and will say it again.
  if (held.length > MAX_HELD_CHUNKS) call.heldSound = null;
}

export function sendHeldSound(gemini: Gemini, call: Call) {
  const held = call.heldSound ?? [];
  call.heldSound = [];
  if (held.some(isSpeech)) for (const chunk of held) handleMicrophoneChunk(gemini, call, chunk);
}

export function handleMicrophoneChunk(gemini: Gemini, call: Call, chunk: MicrophoneChunk) {
  const { link, state, peaks, meters } = gemini;
  if (gemini.call !== call || !isValidChunk(chunk)) return;
  if (call.isReconnecting) {
    // If the model still owes an answer, it is asked for that first.
    if (!state.snapshot().isMicMuted && !call.unfinished) holdSound(call, chunk);
    return;
  }
  if (!link) return;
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
