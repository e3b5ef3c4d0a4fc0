/*
 * Moves a live call between the user's turn and the model's. What the server sends goes through
 * takeContent, which plays audio, adds transcripts and ends turns; typed texts and taps change the
 * same link from the user's side. Two flags on the link steer this: hasUserFloor holds from an
 * interruption until a new reply begins to play, and dropsLateAudio from a tap until the server
 * reports an interruption or a complete turn.
 */
import { patch } from '@/services/watchStores';
import { END_OF_AUDIO, typedText } from '../messages/clientMessages';
import type { ServerContent } from '../messages/serverMessages';
import { addDeferredContext } from '../notes/notes';
import { type Gemini, isOpen, type Link, send } from './gemini';
import { addSound, addText, finishTurn, openTurn } from './turns';

const AFTER_WORDS_MS = 1200;
const AFTER_SPEECH_MS = 600;
const SHORTEST_CHECK_MS = 100;

export function clearWaiting({ state }: Gemini, link: Link) {
  link.stopWaitingTimer?.();
  link.stopWaitingTimer = null;
  patch(state, { isWaiting: false });
}

/** The user waits once their words have stopped coming and the microphone has been quiet. */
function checkWaitingIn(milliseconds: number, gemini: Gemini, link: Link) {
  const { state, world } = gemini;
  link.stopWaitingTimer = world.clock.after(milliseconds, () => {
    const { isModelSpeaking, turns } = state.snapshot();
    const userTurn = turns.findLast(({ id }) => id === link.turns.user?.id);
    if (isModelSpeaking || !userTurn) return;
    // If the last loud chunk came 200 ms ago, 400 ms are left, and the check runs again after
    // them. With only 20 ms left it still waits 100, so the timer doesn't fire in tiny steps.
    const restMs = link.lastSpeechAt + AFTER_SPEECH_MS - world.clock.now();
    if (restMs > 0) checkWaitingIn(Math.max(restMs, SHORTEST_CHECK_MS), gemini, link);
    else if (userTurn.transcript) patch(state, { isWaiting: true });
  });
}

function giveUserTheFloor(gemini: Gemini, link: Link) {
  link.hasUserFloor = true;
  link.playback.stopAll();
  clearWaiting(gemini, link);
  finishTurn(gemini, link, 'model');
}

function playSpeech(gemini: Gemini, link: Link, base64: string) {
  // First of all: what follows wakes the screens.
  link.playback.scheduleChunk(base64);
  // Without an open model turn, this chunk begins a reply: the user's turn ends and the floor goes
  // back to the model. Later chunks only add their sound.
  if (!link.turns.model) {
    finishTurn(gemini, link, 'user');
    link.hasUserFloor = false;
    clearWaiting(gemini, link);
    patch(gemini.state, { isModelSpeaking: true });
  }
  addSound(openTurn(gemini, link, 'model'), base64);
}

export function takeContent(gemini: Gemini, link: Link, content: ServerContent) {
  if (content.interrupted) {
    link.isAwaitingReply = false;
    link.dropsLateAudio = false;
    giveUserTheFloor(gemini, link);
  } else if (!link.dropsLateAudio) {
    for (const base64 of content.audio) playSpeech(gemini, link, base64);
  }

  // Without this condition, a late transcript would open a new user turn in the middle of the
  // model's reply.
  if (content.heard && (link.turns.user || link.hasUserFloor)) {
    clearWaiting(gemini, link);
    // Each new piece of transcript starts the 1200 ms again. The old timer has to be stopped
    // first, because its stop function is overwritten here.
    checkWaitingIn(AFTER_WORDS_MS, gemini, link);
    addText(gemini, openTurn(gemini, link, 'user'), content.heard);
  }

  if (content.said && link.turns.model) {
    clearWaiting(gemini, link);
    addText(gemini, link.turns.model, content.said);
  }

  if (content.turnComplete) {
    link.isAwaitingReply = false;
    link.dropsLateAudio = false;
    clearWaiting(gemini, link);
    finishTurn(gemini, link, 'model');
    if (!link.hasUserFloor) addDeferredContext(gemini);
  }
}

export function sendText(gemini: Gemini, text: string) {
  const { link } = gemini;
  if (!link || !isOpen(gemini) || !text.trim()) return;
  // Speech arrives faster than it is spoken: a turn that is over may be heard for long yet.
  if (link.turns.model || link.playback.isDraining()) link.playback.stopAll();
  // Both turns end before the text gets one of its own. Otherwise it would be added to speech that
  // is still open.
  finishTurn(gemini, link, 'model');
  finishTurn(gemini, link, 'user');
  addText(gemini, openTurn(gemini, link, 'user'), text);
  finishTurn(gemini, link, 'user');
  send(gemini, typedText(text));
}

export function tapToInterrupt(gemini: Gemini) {
  const { link, state } = gemini;
  const { isModelSpeaking, isWaiting } = state.snapshot();
  if (!link || !(isModelSpeaking || isWaiting || link.playback.isDraining())) return;
  // Not set if the model's turn is over and only its sound still plays: no turnComplete would come
  // to clear the flag before the next reply, whose audio would then be dropped.
  link.dropsLateAudio ||= isModelSpeaking;
  giveUserTheFloor(gemini, link);
}

/** Both switches also work between two links, and hold for the next. */
export function toggleMic(gemini: Gemini) {
  const { call, state } = gemini;
  if (!call?.hasRun) return;
  const isMicMuted = !state.snapshot().isMicMuted;
  call.isAutoMuted = false;
  patch(state, { isMicMuted });
  // While muted, no more chunks are sent, so the server is told that the audio ends here.
  if (isMicMuted && state.snapshot().isMicActive) send(gemini, END_OF_AUDIO);
}

export function toggleMute({ call, link, state }: Gemini) {
  if (!call?.hasRun) return;
  const isMuted = !state.snapshot().isMuted;
  link?.playback.setMuted(isMuted);
  patch(state, { isMuted });
}
