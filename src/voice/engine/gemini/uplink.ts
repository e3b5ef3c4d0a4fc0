/*
 * Brings the microphone's sound to the server while the user may speak. A valid chunk of the
 * current link first updates the level meters, even if it goes no further. It is then dropped if
 * the socket is closed or too full, the microphone is muted or the model holds the floor;
 * otherwise it joins the user's turn and is sent.
 */
import type { MicrophoneChunk } from '@/services/device/liveAudio/pcmMicrophone.types';
import { microphoneAudio } from '../messages/clientMessages';
import { clearWaiting } from './conversation';
import { type Gemini, type Link, send, warnSparingly } from './gemini';
import { addSound, finishTurn, openTurn } from './turns';

const MAX_BUFFERED_BYTES = 196_608;
/** The room still rings for so long after the speaker has fallen silent. */
const ECHO_TAIL_MS = 250;

/**
 * Either value is enough: a short click with an rms of 0.01 and a peak of 0.15 counts as speech.
 */
const isSpeech = ({ rms, peak }: MicrophoneChunk) => rms >= 0.04 || peak >= 0.12;

const isSound = ({ base64, rms, peak }: MicrophoneChunk) =>
  base64 !== '' && Number.isFinite(rms) && Number.isFinite(peak);

/** Through an open speaker the model would hear itself, and interrupt itself: so only a tap or a text interrupts. */
function modelHoldsFloor({ state, world }: Gemini, { hasUserFloor, playback }: Link) {
  // Comes first, because after a tap the playback ended only just now, and the echo tail would
  // swallow the user's first words.
  if (hasUserFloor) return false;
  if (state.snapshot().isModelSpeaking || playback.isDraining()) return true;
  return world.clock.now() - playback.getLastDrainEndAt() < ECHO_TAIL_MS;
}

export function takeMicrophoneChunk(gemini: Gemini, link: Link, chunk: MicrophoneChunk) {
  const { state, peaks, meters, world } = gemini;
  if (gemini.link !== link || !isSound(chunk)) return;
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
  if (state.snapshot().isMicMuted || modelHoldsFloor(gemini, link)) return;

  if (isSpeech(chunk)) {
    link.lastSpeechAt = world.clock.now();
    if (state.snapshot().isWaiting) clearWaiting(gemini, link);
  }
  if (!link.turns.user) finishTurn(gemini, link, 'model');
  addSound(openTurn(gemini, link, 'user'), chunk.base64);
  send(gemini, microphoneAudio(chunk.base64));
}
