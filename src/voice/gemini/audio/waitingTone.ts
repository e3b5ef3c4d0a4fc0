/*
 * Plays a repeating melody of four sine notes until the function that it returns is called. The
 * notes are computed as 16-bit samples on first use and then shared by later calls of
 * `playWaitingTone`, while each call has its own player and its own place in the melody.
 */
import {
  type OpenPcmPlayer,
  PLAYER_SAMPLE_RATE,
  type PlayerOutput,
} from '@/services/device/liveAudio/pcmPlayer.types';
import type { Stop } from '@/services/watchStores';
import type { Clock } from '@/voice/engine/clock';
import { tryTo } from './playback';

/** G4, B4, D5 and F sharp 5. */
const FREQUENCIES = [392, 493.88, 587.33, 739.99];
const NOTE_MS = 520;
const QUIET = 0.0001;
const LOUD = 0.35;

/** The volume of a note: it rises quickly, then fades. */
function envelope(seconds: number) {
  // An exponential curve can't start from 0, so it climbs from 0.0001 to 0.35 at 35 ms and falls
  // back to 0.0001 at 260 ms. From 300 ms on, the rest of the 520 ms is silence.
  if (seconds <= 0.035) return QUIET * (LOUD / QUIET) ** (seconds / 0.035);
  if (seconds <= 0.26) return LOUD * (QUIET / LOUD) ** ((seconds - 0.035) / 0.225);
  return seconds < 0.3 ? QUIET : 0;
}

function synthesise(frequency: number) {
  const samples = (NOTE_MS * PLAYER_SAMPLE_RATE) / 1000;
  const note = new DataView(new ArrayBuffer(samples * 2));
  for (let at = 0; at < samples; at++) {
    const seconds = at / PLAYER_SAMPLE_RATE;
    const sample = Math.sin(2 * Math.PI * frequency * seconds) * envelope(seconds);
    note.setInt16(at * 2, Math.round(sample * 0x7fff), true);
  }
  return new Uint8Array(note.buffer);
}

let notes: Uint8Array[] | undefined;

/** Repeats four soft notes. If they can't be played, it stays silent. */
export function playWaitingTone(openPlayer: OpenPcmPlayer, clock: Clock): Stop {
  let player: PlayerOutput | undefined;
  let played = 0;

  function playNote() {
    const hasPlayed = tryTo(() => {
      notes ??= FREQUENCIES.map(synthesise);
      player ??= openPlayer();
      player.play(notes[played++ % notes.length] as Uint8Array);
    });
    if (!hasPlayed) stop();
  }

  function stop() {
    stopRepeating();
    tryTo(() => player?.close());
    player = undefined;
  }

  // The timer must exist before the first note: if that note fails, `playNote` calls `stop` at
  // once, which needs `stopRepeating`.
  const stopRepeating = clock.every(NOTE_MS, playNote);
  playNote();
  return stop;
}
