import { patch } from '@/services/watchStores';
import { awaitAnswer, giveWay, hasUnansweredWords, moveFloor } from './floor';
import { type Gemini, isOpen, type Link, send } from './gemini';
import { END_OF_AUDIO, GREETING, typedText } from './messages/clientMessages';
import type { ServerContent } from './messages/serverMessages';
import { restartMicrophone } from './microphone';
import { addLateText, addSound, addText, addTypedTurn, findEndedTurn, openTurn } from './turns';

/** Saying something and transcribing it takes at least this long. */
const LEAST_FOR_WORDS_MS = 700;

function playSpeech(gemini: Gemini, link: Link, base64: string) {
  // Plays the sound first, as the changes below re-render screens.
  link.playback.scheduleChunk(base64);
  link.cutOffTurn = null;
  if (link.floor.holder !== 'model') moveFloor(gemini, link, 'model');
  addSound(openTurn(gemini, link, 'model'), base64);
}

export function takeContent(gemini: Gemini, link: Link, content: ServerContent) {
  if (content.interrupted) {
    link.cutOffTurn = 'over';
    link.playback.stopAll();
    // If the user's words have arrived already, they still need an answer. Otherwise the words will follow.
    if (link.floor.holder === 'answer') awaitAnswer(gemini, link);
    else giveWay(gemini, link);
  } else if (link.cutOffTurn !== 'arriving') {
    for (const base64 of content.audio) playSpeech(gemini, link, base64);
  }

  // A transcript that arrives right after a tap or a typed text belongs to what was said before.
  const isFromBefore =
    gemini.world.clock.now() - link.cutInAt < LEAST_FOR_WORDS_MS &&
    !hasUnansweredWords(gemini, link) &&
    findEndedTurn(gemini, 'user') !== undefined;
  const isNews = link.turns.user || link.floor.holder === 'user' || content.interrupted;
  if (content.heard && isNews && !isFromBefore) {
    // If the answer's first words have arrived already, its turn stays open. `moveFloor` would end it.
    if (link.turns.model) awaitAnswer(gemini, link);
    else moveFloor(gemini, link, 'answer');
    addText(gemini, openTurn(gemini, link, 'user'), content.heard);
  } else if (content.heard) addLateText(gemini, 'user', content.heard);

  if (content.said && !link.cutOffTurn) {
    // The words of an answer may arrive before their sound.
    const isNew = !link.turns.model;
    if (isNew && link.floor.holder === 'quiet') addLateText(gemini, 'model', content.said);
    else {
      if (isNew) awaitAnswer(gemini, link);
      addText(gemini, openTurn(gemini, link, 'model'), content.said);
    }
  }

  if (content.turnComplete) {
    // If the turn that ends was interrupted, the model still has to answer what the user said instead.
    if (!link.cutOffTurn && link.floor.holder !== 'user') moveFloor(gemini, link, 'quiet');
    link.cutOffTurn = null;
  }
}

/** Speech arrives faster than it plays, so a turn that has ended may still be playing. */
function silenceModel(link: Link) {
  if (link.floor.holder === 'model') link.cutOffTurn = 'arriving';
  if (link.floor.holder === 'model' || link.playback.isDraining()) link.playback.stopAll();
}

/** Returns false if no link is open. If the link is lost before the answer, the next one sends the text again. */
export function sendText(gemini: Gemini, text: string) {
  const { link } = gemini;
  if (!link || !isOpen(gemini) || !text.trim()) return false;
  silenceModel(link);
  moveFloor(gemini, link, 'answer');
  addTypedTurn(gemini, link, text);
  link.cutInAt = gemini.world.clock.now();
  send(gemini, typedText(text));
  return true;
}

export function triggerGreeting(gemini: Gemini) {
  const { link } = gemini;
  if (!link || !isOpen(gemini)) return;
  send(gemini, GREETING);
  awaitAnswer(gemini, link);
}

export function tapToInterrupt(gemini: Gemini) {
  const { link, state } = gemini;
  if (!link || !(link.floor.holder === 'model' || state.snapshot().isWaiting || link.playback.isDraining()))
    return;
  silenceModel(link);
  giveWay(gemini, link);
  link.cutInAt = gemini.world.clock.now();
}

/** Both mute switches also work during a reconnect, and then apply to the next link. */
export function toggleMic(gemini: Gemini) {
  const { call, state } = gemini;
  if (!call) return;
  const isMicMuted = !state.snapshot().isMicMuted;
  call.isAutoMuted = false;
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
