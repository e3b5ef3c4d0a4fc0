import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { patch, type Stop, stopAll } from '@/services/watchStores';
import type { LiveConnectOptions, LiveEngineState } from '@/voice/engine/liveVoice';
import { playDisconnectFeedback } from './audio/connectionFeedback';
import { beginCall, onLinkOpen } from './call';
import { awaitReply, isIdle } from './dialoguePhase';
import { type Call, errorText, type Gemini, type Link, send, showError, type Unfinished } from './gemini';
import { ABNORMAL_CLOSE, createLink, openLink, releaseLink, Superseded } from './link';
import { clientTurn, typedText } from './messages/clientMessages';
import { queueNote } from './notes/notes';
import { saveLiveConversation } from './session/saveConversation';
import { finishTurns } from './turns';
import { sendHeldSound } from './uplink';
import { releaseVideo } from './video';

// How a call begins, reconnects and ends. A link is one connection of a call, with its own session at the service.
// `connectionState` is "connecting" until the first link is open, and again while a lost link is being replaced. It is
// "error" if the first link couldn't be opened.

/** `goAway`: the service has announced that it will close the link. */
const RECONNECT_DELAYS_MS = {
  goAway: [500, 1000, 2000],
  connectionLost: [500, 1000, 2000, 4000, 8000, 8000],
};
const ATTEMPT_TIMEOUT_MS = 8000;
/** For this long, attempts while the device is offline don't count. Most tunnels are shorter. */
const NETWORK_WAIT_MS = 60_000;
const PAUSE_CHECK_MS = 100;
/** After this much silence, the user probably isn't about to speak. While a link is replaced, nobody answers them. */
const PAUSE_MS = 3000;
/** The link is replaced at least this long before the service closes it. */
const GO_AWAY_MARGIN_MS = 1000;

const CONTINUE_REPLY_NOTE =
  'The connection was lost for a moment, in the middle of your last answer. Go on from where it stopped, without apology.';

/** The model may have started a task just before the link was lost, and not remember it. */
const CHECK_TASKS_NOTE =
  'The connection was lost for a moment. A task may already have been started for the words that follow: call get_task_status before you start anything, and never start it twice.';

const NORMAL_CLOSE = 1000;

const NO_LAST_SESSION = { lastBootstrappedChat: null, lastSavedChat: null };

/** Never rejects: the state shows a failure. */
export async function connect(gemini: Gemini, options: LiveConnectOptions = {}) {
  const { world, state } = gemini;
  if (gemini.call) void disconnect(gemini);
  if (!world.microphone.isAvailable())
    return patch(state, { connectionState: 'disconnected', error: errorText('liveDevBuildRequired') });

  const call = beginCall(gemini, options);
  const link = createLink(gemini);
  gemini.link = link;
  patch(state, {
    ...NO_LAST_SESSION,
    connectionState: 'connecting',
    error: null,
    sessionChatId: call.conversation.chatId,
    sessionElapsed: 0,
    turns: [],
  });

  const failure = await tryToOpen(gemini, call, link);
  if (!failure) return;
  const message = getUserFacingErrorMessage(failure, '');
  if (message) console.warn('[GeminiLive] Session unavailable:', failure);
  else console.error('[GeminiLive] Connect failed:', failure);
  tearDown(gemini, { connectionState: 'error', error: message || errorText('connectionFailed') });
  void endSession(gemini, call);
}

/** Returns the error, or null if the link is open or was replaced meanwhile. */
async function tryToOpen(gemini: Gemini, call: Call, link: Link): Promise<unknown> {
  try {
    if (gemini.link === link)
      await openLink(gemini, call, link, (code, reason) => handleClose(gemini, call, code, reason));
  } catch (error) {
    if (gemini.link === link) return error ?? new Error('Connect failed');
    if (!(error instanceof Superseded))
      console.warn('[GeminiLive] Superseded connect attempt failed after being abandoned — ignoring:', error);
  }
  if (gemini.link !== link) return null;
  onLinkOpen(gemini, call);
  link.stops.push(renewInPause(gemini, call, link));
  patch(gemini.state, { connectionState: 'connected', isMicActive: true });
  return null;
}

function hasPaused({ world: { clock } }: Gemini, link: Link) {
  const silentSince = Math.max(link.dialogue.since, link.lastLoudSoundAt, link.playback.getLastDrainEndAt());
  return isIdle(link) && clock.now() - silentSince >= PAUSE_MS;
}

function findUnfinished({ state }: Gemini, { dialogue, playback }: Link): Unfinished | null {
  if (dialogue.phase === 'modelSpeaks' || playback.isDraining()) return { kind: 'restOfReply' };
  const spoken = state.snapshot().turns.filter(({ transcript }) => transcript);
  const unanswered = spoken.slice(spoken.findLastIndex(({ role }) => role === 'model') + 1);
  if (dialogue.phase !== 'awaitingReply' || unanswered.length === 0) return null;
  // One text, as a second one would interrupt the answer to the first.
  return { kind: 'unansweredWords', words: unanswered.map(({ transcript }) => transcript).join('\n') };
}

/** The model remembers what was said before a reconnect, but doesn't continue by itself. */
function resumeUnfinished(gemini: Gemini, call: Call, link: Link) {
  const { unfinished } = call;
  call.unfinished = null;
  if (unfinished?.kind === 'restOfReply') queueNote(call, 'spoken', CONTINUE_REPLY_NOTE, 'connection');
  if (unfinished?.kind !== 'unansweredWords') return;
  if (gemini.state.snapshot().voiceActiveTask)
    send(gemini, clientTurn([CHECK_TASKS_NOTE], { turnComplete: false }));
  send(gemini, typedText(unfinished.words));
  awaitReply(gemini, link);
}

/**
 * Replaces the link if the service will soon close it, if the model needs other tools, which only a new link has, or if
 * the device was offline. In a pause of the conversation, nobody notices.
 */
function renewInPause(gemini: Gemini, call: Call, link: Link): Stop {
  const { clock, onBackOnline } = gemini.world;
  // If the device is now in another network, the link is dead, but a browser may take minutes to report that.
  let mayBeDead = false;
  const stopListening = onBackOnline(() => {
    mayBeDead = true;
  });
  const stopChecking = clock.every(PAUSE_CHECK_MS, () => {
    const isTooLate = clock.now() >= link.closesAt - GO_AWAY_MARGIN_MS;
    // On a dead link, users soon repeat what they have said, so this doesn't wait for a longer pause.
    const isPause = mayBeDead ? isIdle(link) : hasPaused(gemini, link);
    if (!isTooLate && !isPause) return;
    if (link.closesAt < Infinity) reconnectOrEnd(gemini, call, 'goAway');
    else if ((call.needsNewTools || mayBeDead) && call.resumptionHandle)
      reconnectOrEnd(gemini, call, 'connectionLost');
  });
  return stopAll([stopListening, stopChecking]);
}

function reconnectOrEnd(gemini: Gemini, call: Call, reason: keyof typeof RECONNECT_DELAYS_MS) {
  // The call can't be resumed, or the new link was lost before it was ready.
  if (!call.resumptionHandle || call.isReconnecting)
    return void endWithError(gemini, reason === 'goAway' ? 'liveSessionExpired' : reason);
  call.isReconnecting = true;
  call.unfinished = gemini.link && findUnfinished(gemini, gemini.link);
  finishTurns(gemini);
  releaseLink(gemini);
  patch(gemini.state, { connectionState: 'connecting' });
  reconnect(gemini, call, RECONNECT_DELAYS_MS[reason], 0, gemini.world.clock.now());
}

function handleClose(gemini: Gemini, call: Call, code: number, reason: string) {
  if (code === NORMAL_CLOSE) return void disconnect(gemini);
  if (code === ABNORMAL_CLOSE) console.warn('[GeminiLive] WebSocket closed abnormally (network?)');
  else console.error(`[GeminiLive] WebSocket closed: code=${code} reason="${reason}"`);
  reconnectOrEnd(gemini, call, 'connectionLost');
}

/** Opens a new link after a pause, as often as `delays` allows. */
function reconnect(gemini: Gemini, call: Call, delays: number[], failures: number, lostAt: number) {
  const { clock, isServiceReachable } = gemini.world;
  const delay = delays[failures];
  if (gemini.call !== call) return;
  if (delay === undefined) return void endWithError(gemini, 'reconnectFailed');

  function tryAgain(failure: unknown) {
    console.error(`[GeminiLive] Reconnect attempt ${failures + 1} of ${delays.length} failed:`, failure);
    releaseLink(gemini);
    // The next attempt begins a new session.
    void endSession(gemini, call);
    reconnect(gemini, call, delays, failures + 1, lostAt);
  }

  call.stops.push(
    clock.after(delay, async () => {
      if (clock.now() - lostAt < NETWORK_WAIT_MS && !(await isServiceReachable()))
        return reconnect(gemini, call, delays, failures, lostAt);
      if (gemini.call !== call) return;
      const link = createLink(gemini);
      gemini.link = link;
      const stopTimer = clock.after(ATTEMPT_TIMEOUT_MS, () =>
        tryAgain(new Error(`connect() exceeded ${ATTEMPT_TIMEOUT_MS}ms`)),
      );
      link.stops.push(stopTimer);
      const failure = await tryToOpen(gemini, call, link);
      stopTimer();
      if (failure) return tryAgain(failure);
      if (gemini.link !== link) return;
      resumeUnfinished(gemini, call, link);
      sendHeldSound(gemini, call);
    }),
  );
}

async function endSession({ world }: Gemini, call: Call) {
  if (call.isSessionEnded) return;
  call.isSessionEnded = true;
  await world.service.endGeminiLiveSession(call.sessionId);
}

/** Keeps the call's turns, chat and duration in the state. */
function tearDown(gemini: Gemini, outcome: Partial<LiveEngineState>) {
  const { call, state } = gemini;
  gemini.call = null;
  // The service may have chosen this call's voice. Now the one from the user's profile applies again.
  if (!gemini.voiceSource.isChosenByUser) gemini.voiceSource.fromProfile = null;
  releaseVideo(gemini);
  releaseLink(gemini);
  void call?.microphone?.stop();
  stopAll(call?.stops ?? [])();
  patch(state, {
    isMicMuted: false,
    isMuted: false,
    videoMode: 'off',
    voiceActiveTask: null,
    settings: { ...state.snapshot().settings, attachments: [] },
    ...outcome,
  });
}

function endWithError(gemini: Gemini, error: Parameters<typeof showError>[1]) {
  showError(gemini, error);
  return disconnect(gemini);
}

export async function disconnect(gemini: Gemini, { queueOnFailure = true } = {}) {
  finishTurns(gemini);
  // A listener of `finishTurns` may have ended and saved the call.
  const { call, state } = gemini;
  // Reads the turns before `tearDown`, whose listeners may move the engine to another chat.
  const saving = call && saveLiveConversation(gemini, call, queueOnFailure);
  tearDown(gemini, { connectionState: 'disconnected' });
  if (!call) return;
  playDisconnectFeedback(gemini.world);

  const saved = await saving;
  if (saved && gemini.lastCall === call) {
    patch(state, { lastSavedChat: saved, sessionChatId: saved.chatId });
    // Removes the captions after the listeners have added the saved messages to the chat.
    patch(state, { turns: [] });
  } else if (saved) {
    // The next call has begun meanwhile.
    patch(state, { lastSavedChat: { ...saved, isLate: true } });
  }
  await endSession(gemini, call);
}
