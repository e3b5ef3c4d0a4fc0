/*
 * Keeps the list of turns that the call shows, from the first sound or text of a turn to its end.
 * The link holds at most one open turn per role, with an id and a sample count, while the turn
 * with that id in the state holds the words. Sound adds to the count, and `finishTurn` converts it
 * into a duration. Words may still be added after that, by `addLateText`. Both ways lead to
 * `storeWords`, which saves the conversation.
 */
import { patch } from '@/services/watchStores';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import type { LiveSpokenProgress } from '@/voice/engine/liveVoice';
import type { Gemini, Link, OpenTurn } from './gemini';
import { ensureChatId, storeOnDevice } from './session/saveConversation';

type Role = LiveTurn['role'];

/**
 * The rates differ by direction: 48,000 samples are 3000 ms of the user, but 2000 ms of the model.
 */
const SAMPLES_PER_MS = { user: 16, model: 24 };

/**
 * Copies the list and the changed turn instead of writing to the snapshot's objects.
 */
function changeTurn({ state }: Gemini, id: string, change: (turn: LiveTurn) => Partial<LiveTurn>) {
  const turns = state.snapshot().turns.map((turn) => (turn.id === id ? { ...turn, ...change(turn) } : turn));
  patch(state, { turns });
}

const timeOfTurn = ({ call }: Gemini, time: number) => time + (call?.clockCorrectionMs ?? 0);

/**
 * The same id goes into the link and the state, which is how later changes find the turn. Its
 * `durationMs` stays 0 while it is open.
 */
export function getOpenTurn(gemini: Gemini, link: Link, role: Role): OpenTurn {
  const { state, world } = gemini;
  const current = link.openTurns[role];
  if (current) return current;
  const openTurn = { id: world.createId(), samples: 0 };
  link.openTurns[role] = openTurn;
  const turn = {
    id: openTurn.id,
    role,
    transcript: '',
    interimTranscript: '',
    isActive: true,
    timestamp: timeOfTurn(gemini, world.clock.now()),
    durationMs: 0,
  };
  patch(state, { turns: [...state.snapshot().turns, turn] });
  return openTurn;
}

/**
 * For example, 1280 characters are 960 bytes or 480 samples, which is 30 ms of the user's sound.
 */
export function addSound(turn: OpenTurn, base64: string) {
  // Four characters of base64 contain three bytes, and each sample has two.
  turn.samples += Math.floor((base64.length * 3) / 4) / 2;
}

/** Transcripts arrive in pieces, which may be cut within a word and contain their own spaces. */
export const addText = (gemini: Gemini, { id }: { id: string }, text: string) =>
  changeTurn(gemini, id, ({ role, isActive, transcript, timestamp }) => {
    // The microphone opens the user's turn, and they may have been silent for minutes before they spoke.
    const isBeginning = role === 'user' && isActive && !transcript;
    // Applies until the turn has its first words. If it was opened at 1000 and words are expected
    // since 61,000, it moves to 61,000. Later pieces get 0 here, so `Math.max` keeps the time.
    const spokenSince = isBeginning ? timeOfTurn(gemini, gemini.link?.wordsExpectedSince ?? 0) : 0;
    return {
      transcript: (transcript + text).trimStart(),
      timestamp: Math.max(timestamp, spokenSince),
    };
  });

/**
 * Without an open turn, the id to exclude is undefined, so the last spoken turn of the role is
 * found.
 */
export const findEndedTurn = ({ state, link }: Gemini, role: Role) =>
  state
    .snapshot()
    .turns.findLast((turn) => turn.role === role && !turn.isTyped && turn.id !== link?.openTurns[role]?.id);

/** A transcript may arrive after the end of its turn. */
export function addLateText(gemini: Gemini, role: Role, text: string) {
  const turn = findEndedTurn(gemini, role);
  if (!turn) return;
  addText(gemini, turn, text);
  storeWords(gemini);
}

/**
 * Ends a spoken turn first, as the typed text would otherwise replace its transcript.
 */
export function addTypedTurn(gemini: Gemini, link: Link, text: string) {
  finishTurn(gemini, link, 'user');
  changeTurn(gemini, getOpenTurn(gemini, link, 'user').id, () => ({
    transcript: text.trim(),
    isTyped: true,
  }));
  finishTurn(gemini, link, 'user');
}

/** If the call has no chat yet, the user's words create one. */
function storeWords(gemini: Gemini) {
  const { call, state } = gemini;
  if (!call) return;
  // Searches for the user's words because a turn of the model can also lead here. If the user has
  // none yet, no chat is created, but the conversation is still stored on the device.
  const lastUserTurn = state.snapshot().turns.findLast((turn) => turn.role === 'user' && turn.transcript);
  if (lastUserTurn) void ensureChatId(gemini, call, lastUserTurn.transcript.trim());
  void storeOnDevice(gemini, call);
}

/**
 * May be called again without harm: with no open turn, no id matches below, and nothing is stored.
 */
export function finishTurn(gemini: Gemini, link: Link, role: Role) {
  const openTurn = link.openTurns[role];
  link.openTurns[role] = null;
  if (openTurn)
    changeTurn(gemini, openTurn.id, () => ({
      isActive: false,
      durationMs: openTurn.samples / SAMPLES_PER_MS[role],
    }));
  const hasWords = gemini.state
    .snapshot()
    .turns.some(({ id, transcript }) => id === openTurn?.id && transcript);
  if (hasWords) storeWords(gemini);
}

/** Measures the whole reply, even if the speech paused or the call reconnected. */
export function spokenProgress({ state, link }: Gemini): LiveSpokenProgress {
  const { turns } = state.snapshot();
  // User turns without words don't split a reply. If no user turn has words, the index is -1, and
  // the reply starts at 0.
  const reply = turns.slice(turns.findLastIndex(({ role, transcript }) => role === 'user' && transcript) + 1);
  // The sum starts with the open turn's samples, since its `durationMs` is still 0. So no sound
  // counts twice.
  const soundMs = reply.reduce(
    (sum, { role, durationMs }) => sum + (role === 'model' ? durationMs : 0),
    (link?.openTurns.model?.samples ?? 0) / SAMPLES_PER_MS.model,
  );
  const queuedMs = link?.playback.getSpokenProgress().queuedMs ?? 0;
  // With 3000 ms in ended turns, 48,000 open samples (2000 ms) and 1500 ms queued, 3500 ms have
  // been played.
  return { playedMs: Math.max(0, soundMs - queuedMs), queuedMs };
}

export function finishTurns(gemini: Gemini) {
  const { link } = gemini;
  if (!link) return;
  finishTurn(gemini, link, 'user');
  finishTurn(gemini, link, 'model');
}
