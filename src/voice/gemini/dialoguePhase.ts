import { patch, type Stop } from '@/services/watchStores';
import type { Gemini, Link } from './gemini';
import { requeueNotes } from './notes/injectionQueue';
import { finishTurn } from './turns';

/**
 * Who is speaking, or will speak next:
 * - "userSpeaks": the user makes sounds that may be words, or has interrupted the model.
 * - "awaitingReply": the model should speak, for example about the user's words, a tool's result or a note.
 */
export type DialoguePhase = 'quiet' | 'userSpeaks' | 'awaitingReply' | 'modelSpeaks';

const CHECK_INTERVAL_MS = 100;
const SHOW_WAITING_AFTER_MS = 1200;
const SHORT_SILENCE_MS = 600;
const REPLY_TIMEOUT_MS = 20_000;
/** How long after the speech its transcript may arrive. */
const TRANSCRIPT_TIMEOUT_MS = 2500;
/** Sounds without a transcript for this long are noise. */
const NOISE_AFTER_MS = 5000;

/** Nothing else may change the phase. */
export function setPhase(gemini: Gemini, link: Link, phase: DialoguePhase) {
  const { call, world } = gemini;
  link.dialogue = { phase, since: world.clock.now() };
  // Unless the model now speaks about these notes, they are queued again.
  if (call && phase !== 'modelSpeaks') call.noteQueue = requeueNotes(call.noteQueue, link.notesToSay);
  link.notesToSay = [];
  finishTurn(gemini, link, phase === 'modelSpeaks' ? 'user' : 'model');
  patch(gemini.state, { isModelSpeaking: phase === 'modelSpeaks', isWaiting: false });
}

/** Waits for the model to speak. If called again, restarts the time limit. */
export function awaitReply(gemini: Gemini, link: Link) {
  const { phase } = link.dialogue;
  if (phase === 'awaitingReply') link.dialogue = { phase, since: gemini.world.clock.now() };
  else if (phase !== 'modelSpeaks') setPhase(gemini, link, 'awaitingReply');
}

/** Called when the user has interrupted the model. */
export function letUserSpeak(gemini: Gemini, link: Link) {
  link.wordsExpectedSince = gemini.world.clock.now();
  setPhase(gemini, link, 'userSpeaks');
}

export function handleLoudSound(gemini: Gemini, link: Link) {
  const now = gemini.world.clock.now();
  // A sound after a long silence begins new speech.
  if (now - link.lastLoudSoundAt > TRANSCRIPT_TIMEOUT_MS) link.wordsExpectedSince = now;
  link.lastLoudSoundAt = now;
  patch(gemini.state, { isWaiting: false });
  if (link.dialogue.phase === 'quiet') setPhase(gemini, link, 'userSpeaks');
}

export const isIdle = ({ dialogue, playback, runningTools }: Link) =>
  dialogue.phase === 'quiet' && !playback.isDraining() && runningTools.size === 0;

export const hasUnansweredWords = ({ state }: Gemini, { openTurns }: Link) =>
  Boolean(state.snapshot().turns.findLast(({ id }) => id === openTurns.user?.id)?.transcript);

/** Ends a wait that takes too long, and shows when the user is waiting. */
export const watchDialogue = (gemini: Gemini): Stop =>
  gemini.world.clock.every(CHECK_INTERVAL_MS, () => {
    const { link, state, world } = gemini;
    if (!link) return;
    const now = world.clock.now();
    const unchangedMs = now - link.dialogue.since;
    const silentMs = now - link.lastLoudSoundAt;

    if (link.dialogue.phase === 'awaitingReply') {
      if (unchangedMs >= REPLY_TIMEOUT_MS && link.runningTools.size === 0) setPhase(gemini, link, 'quiet');
      else if (
        unchangedMs >= SHOW_WAITING_AFTER_MS &&
        silentMs >= SHORT_SILENCE_MS &&
        hasUnansweredWords(gemini, link)
      )
        patch(state, { isWaiting: true });
    } else if (link.dialogue.phase === 'userSpeaks') {
      // Without a transcript, silence ends this phase: a short one is enough once the sounds count as noise.
      const wordsAwaitedMs = now - link.wordsExpectedSince;
      const neededSilenceMs = wordsAwaitedMs < NOISE_AFTER_MS ? TRANSCRIPT_TIMEOUT_MS : SHORT_SILENCE_MS;
      if (Math.min(wordsAwaitedMs, silentMs) >= neededSilenceMs) setPhase(gemini, link, 'quiet');
    }
  });
