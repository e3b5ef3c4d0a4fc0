import { patch, type Stop } from '@/services/watchStores';
import type { Gemini, Link } from './gemini';
import { repeatInjections } from './notes/injectionQueue';
import { finishTurn } from './turns';

/**
 * Who speaks, or is to speak next.
 * "user": makes a sound that may be words, or has cut the model off.
 * "answer": the model owes one, to words, to a tool's result, or to a note that it is to say.
 */
export type Floor = 'quiet' | 'user' | 'answer' | 'model';

const CHECK_INTERVAL_MS = 100;
const AFTER_WORDS_MS = 1200;
const AFTER_SPEECH_MS = 600;
/** An answer that hasn't come by then won't come any more. */
const ANSWER_LIMIT_MS = 20_000;
/** The words of a sound are told later than it was made. */
const WORDS_LIMIT_MS = 2500;
/** A room that goes on for so long without a word is only loud. */
const NOISE_LIMIT_MS = 5000;

/** The one way by which it changes hands. */
export function moveFloor(gemini: Gemini, link: Link, holder: Floor) {
  const { call, world } = gemini;
  link.floor = { holder, since: world.clock.now() };
  if (call && holder !== 'model') call.notes = repeatInjections(call.notes, link.unheard);
  link.unheard = [];
  finishTurn(gemini, link, holder === 'model' ? 'user' : 'model');
  patch(gemini.state, { isModelSpeaking: holder === 'model', isWaiting: false });
}

/** The model has been given something to answer that the user didn't say. */
export function awaitAnswer(gemini: Gemini, link: Link) {
  const { holder } = link.floor;
  if (holder === 'answer') link.floor = { holder, since: gemini.world.clock.now() };
  else if (holder !== 'model') moveFloor(gemini, link, 'answer');
}

/** The user has cut in, and will say why. */
export function giveWay(gemini: Gemini, link: Link) {
  link.wordsDueSince = gemini.world.clock.now();
  moveFloor(gemini, link, 'user');
}

export function takeLoudSound(gemini: Gemini, link: Link) {
  const now = gemini.world.clock.now();
  if (now - link.lastSpeechAt > WORDS_LIMIT_MS) link.wordsDueSince = now;
  link.lastSpeechAt = now;
  patch(gemini.state, { isWaiting: false });
  if (link.floor.holder === 'quiet') moveFloor(gemini, link, 'user');
}

/** Nobody speaks, and nobody is expected to. */
export const isFloorFree = ({ floor, playback, runningTools }: Link) =>
  floor.holder === 'quiet' && !playback.isDraining() && runningTools.size === 0;

export const hasUnansweredWords = ({ state }: Gemini, { turns }: Link) =>
  Boolean(state.snapshot().turns.findLast(({ id }) => id === turns.user?.id)?.transcript);

/** What time alone does to the floor. */
export const keepFloor = (gemini: Gemini): Stop =>
  gemini.world.clock.every(CHECK_INTERVAL_MS, () => {
    const { link, state, world } = gemini;
    if (!link) return;
    const now = world.clock.now();
    const heldMs = now - link.floor.since;
    const silentMs = now - link.lastSpeechAt;

    if (link.floor.holder === 'answer') {
      if (heldMs >= ANSWER_LIMIT_MS && link.runningTools.size === 0) moveFloor(gemini, link, 'quiet');
      else if (heldMs >= AFTER_WORDS_MS && silentMs >= AFTER_SPEECH_MS && hasUnansweredWords(gemini, link))
        patch(state, { isWaiting: true });
    } else if (link.floor.holder === 'user') {
      const dueMs = now - link.wordsDueSince;
      const pauseMs = dueMs < NOISE_LIMIT_MS ? WORDS_LIMIT_MS : AFTER_SPEECH_MS;
      if (Math.min(dueMs, silentMs) >= pauseMs) moveFloor(gemini, link, 'quiet');
    }
  });
