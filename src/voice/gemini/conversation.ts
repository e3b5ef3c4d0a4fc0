import { patch } from '@/services/watchStores';
import { awaitReply, hasUnansweredWords, letUserSpeak, setPhase } from './dialoguePhase';
import { type Gemini, isOpen, type Link, send } from './gemini';
import { END_OF_AUDIO, GREETING, typedText } from './messages/clientMessages';
import type { ServerContent } from './messages/serverMessages';
import { restartMicrophone } from './microphone';
import { addLateText, addSound, addText, addTypedTurn, findEndedTurn, getOpenTurn } from './turns';

// What the user and the model say, and how they interrupt each other. A link is one connection of the call. Its
// `dialogue.phase` usually goes quiet → userSpeaks → awaitingReply → modelSpeaks → quiet.
// After a tap or a typed text, the rest of the interrupted reply still arrives, and is dropped. Meanwhile,
// `link.interruptedReply` goes null → stillArriving → hasArrived → null.

/** Saying and transcribing something takes at least this long. */
const FASTEST_TRANSCRIPT_MS = 700;

function playSpeech(gemini: Gemini, link: Link, base64: string) {
  // Plays the sound first, as the changes below re-render screens.
  link.playback.scheduleChunk(base64);
  link.interruptedReply = null;
  if (link.dialogue.phase !== 'modelSpeaks') setPhase(gemini, link, 'modelSpeaks');
  addSound(getOpenTurn(gemini, link, 'model'), base64);
}

export function handleContent(gemini: Gemini, link: Link, content: ServerContent) {
  if (content.interrupted) {
    // The service sends no more of this reply.
    link.interruptedReply = 'hasArrived';
    link.playback.stopAll();
    // If the interrupting words have arrived already, they need a reply.
    if (link.dialogue.phase === 'awaitingReply') awaitReply(gemini, link);
    else letUserSpeak(gemini, link);
  } else if (link.interruptedReply !== 'stillArriving') {
    for (const base64 of content.audio) playSpeech(gemini, link, base64);
  }

  // So soon after a tap or a typed text, nothing new can have been transcribed.
  const hasJustInterrupted = gemini.world.clock.now() - link.interruptedAt < FASTEST_TRANSCRIPT_MS;
  const belongsToEarlierTurn =
    hasJustInterrupted && !hasUnansweredWords(gemini, link) && findEndedTurn(gemini, 'user') !== undefined;
  const isUsersTurn = link.openTurns.user || link.dialogue.phase === 'userSpeaks' || content.interrupted;
  if (content.userText && isUsersTurn && !belongsToEarlierTurn) {
    // If the reply has begun to arrive, `awaitReply` keeps the model's turn open.
    if (link.openTurns.model) awaitReply(gemini, link);
    else setPhase(gemini, link, 'awaitingReply');
    addText(gemini, getOpenTurn(gemini, link, 'user'), content.userText);
  } else if (content.userText) addLateText(gemini, 'user', content.userText);

  if (content.modelText && !link.interruptedReply) {
    // A reply's words may arrive before its sound, or, if the phase is "quiet" again, after its end.
    const isNewReply = !link.openTurns.model;
    if (isNewReply && link.dialogue.phase === 'quiet') addLateText(gemini, 'model', content.modelText);
    else {
      if (isNewReply) awaitReply(gemini, link);
      addText(gemini, getOpenTurn(gemini, link, 'model'), content.modelText);
    }
  }

  if (content.turnComplete) {
    // After an interrupted reply, the model still has to reply to what the user said instead.
    if (!link.interruptedReply && link.dialogue.phase !== 'userSpeaks') setPhase(gemini, link, 'quiet');
    link.interruptedReply = null;
  }
}

/** Speech arrives faster than it plays, so a turn that has ended may still be playing. */
function interruptModel(link: Link) {
  if (link.dialogue.phase === 'modelSpeaks') link.interruptedReply = 'stillArriving';
  if (link.dialogue.phase === 'modelSpeaks' || link.playback.isDraining()) link.playback.stopAll();
}

/** If the link is lost before the reply, the next one sends the text again. */
export function sendText(gemini: Gemini, text: string) {
  const { link } = gemini;
  if (!link || !isOpen(gemini) || !text.trim()) return false;
  interruptModel(link);
  setPhase(gemini, link, 'awaitingReply');
  addTypedTurn(gemini, link, text);
  link.interruptedAt = gemini.world.clock.now();
  send(gemini, typedText(text));
  return true;
}

export function triggerGreeting(gemini: Gemini) {
  const { link } = gemini;
  if (!link || !isOpen(gemini)) return;
  send(gemini, GREETING);
  awaitReply(gemini, link);
}

export function tapToInterrupt(gemini: Gemini) {
  const { link, state } = gemini;
  if (
    !link ||
    !(link.dialogue.phase === 'modelSpeaks' || state.snapshot().isWaiting || link.playback.isDraining())
  )
    return;
  interruptModel(link);
  letUserSpeak(gemini, link);
  link.interruptedAt = gemini.world.clock.now();
}

/** During a reconnect, both mute switches apply to the next link. */
export function toggleMic(gemini: Gemini) {
  const { call, state } = gemini;
  if (!call) return;
  const isMicMuted = !state.snapshot().isMicMuted;
  call.isMutedBySystem = false;
  patch(state, { isMicMuted });
  if (!isMicMuted && call.isMicrophoneDead) restartMicrophone(gemini);
  if (isMicMuted && state.snapshot().isMicActive) send(gemini, END_OF_AUDIO);
}

export function toggleMute({ call, link, state }: Gemini) {
  if (!call) return;
  const isMuted = !state.snapshot().isMuted;
  link?.playback.setMuted(isMuted);
  patch(state, { isMuted });
}
