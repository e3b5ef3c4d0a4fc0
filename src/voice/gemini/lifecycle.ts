import { getUserFacingErrorMessage } from '@/services/apiErrors';
import { patch, stopAll } from '@/services/watchStores';
import type { LiveConnectOptions, LiveEngineState } from '@/voice/engine/liveVoice';
import { playDisconnectFeedback } from './audio/connectionFeedback';
import { beginCall, runCall } from './call';
import { awaitAnswer, isFloorFree } from './floor';
import { type Call, type Debt, errorText, type Gemini, type Link, send, showError } from './gemini';
import { ABNORMAL_CLOSE, createLink, type LinkEndings, openLink, releaseLink, Superseded } from './link';
import { typedText } from './messages/clientMessages';
import { queueNote } from './notes/notes';
import { saveLiveConversation } from './session/saveConversation';
import { finishTurns } from './turns';
import { releaseVideo } from './video';

/** The pauses before the attempts. */
const RECONNECT_DELAYS_MS = {
  goAway: [500, 1000, 2000],
  drop: [500, 1000, 2000, 4000, 8000, 8000],
};
const ATTEMPT_TIMEOUT_MS = 8000;
/** As long as most tunnels. */
const WAITS_FOR_LINE_MS = 60_000;
const FLOOR_CHECK_MS = 100;
/** Before the service closes the connection itself. */
const GO_AWAY_MARGIN_MS = 1000;

const CUT_OFF_NOTE =
  'The connection was lost for a moment, in the middle of your last answer. Go on from where it stopped, without apology.';

const NORMAL_CLOSE = 1000;

const NO_LAST_SESSION = { lastBootstrappedChat: null, lastSavedChat: null };

/** Never fails: what went wrong stands in the state. */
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
    sessionChatId: call.place.chatId,
    sessionElapsed: 0,
    turns: [],
  });

  const failure = await attempt(gemini, call, link);
  if (!failure) return;
  const message = getUserFacingErrorMessage(failure, '');
  if (message) console.warn('[GeminiLive] Session unavailable:', failure);
  else console.error('[GeminiLive] Connect failed:', failure);
  tearDown(gemini, { connectionState: 'error', error: message || errorText('connectionFailed') });
  void endSession(gemini, call);
}

/** Gives the failure of an attempt that still counts. One that was overtaken has no say in anything. */
async function attempt(gemini: Gemini, call: Call, link: Link): Promise<unknown> {
  try {
    if (gemini.link === link) await openLink(gemini, call, link, endingsOf(gemini, call));
  } catch (error) {
    if (gemini.link === link) return error ?? new Error('Connect failed');
    if (!(error instanceof Superseded))
      console.warn('[GeminiLive] Superseded connect attempt failed after being abandoned — ignoring:', error);
  }
  if (gemini.link !== link) return null;
  runCall(gemini, call);
  patch(gemini.state, { connectionState: 'connected', isMicActive: true });
  return null;
}

/** Waits for a moment in which nobody is cut off, for as long as the service lets it. */
function onceFloorIsFree({ world: { clock } }: Gemini, link: Link, limitMs: number, go: () => void) {
  const end = clock.now() + limitMs;
  const isTime = () => clock.now() >= end || isFloorFree(link);
  if (isTime()) return go();
  const stop = clock.every(FLOOR_CHECK_MS, () => {
    if (!isTime()) return;
    stop();
    go();
  });
  link.stops.push(stop);
}

function debtOf({ state }: Gemini, { floor, playback }: Link): Debt | null {
  if (floor.holder === 'model' || playback.isDraining()) return { is: 'rest' };
  const said = state.snapshot().turns.filter(({ transcript }) => transcript);
  const unanswered = said.slice(said.findLastIndex(({ role }) => role === 'model') + 1);
  if (floor.holder !== 'answer' || unanswered.length === 0) return null;
  // In one text: a second would interrupt the answer to the first.
  return { is: 'answer', to: unanswered.map(({ transcript }) => transcript).join('\n') };
}

/** The new link knows what was said, but does nothing by itself. */
function payDebt(gemini: Gemini, call: Call, link: Link) {
  const { debt } = call;
  call.debt = null;
  if (debt?.is === 'rest') queueNote(call, 'spoken', CUT_OFF_NOTE, 'connection');
  if (debt?.is !== 'answer') return;
  send(gemini, typedText(debt.to));
  awaitAnswer(gemini, link);
}

function endingsOf(gemini: Gemini, call: Call): LinkEndings {
  function resumeOr(giveUp: 'liveSessionExpired' | 'connectionLost', delays: number[]) {
    if (!call.resumptionHandle || call.isReconnecting) return void endWith(gemini, giveUp);
    call.isReconnecting = true;
    call.debt = gemini.link && debtOf(gemini, gemini.link);
    finishTurns(gemini);
    releaseLink(gemini);
    patch(gemini.state, { connectionState: 'connecting' });
    reconnect(gemini, call, delays, 0, gemini.world.clock.now());
  }

  return {
    onGoAway(timeLeftMs) {
      const renew = () => resumeOr('liveSessionExpired', RECONNECT_DELAYS_MS.goAway);
      if (gemini.link) onceFloorIsFree(gemini, gemini.link, timeLeftMs - GO_AWAY_MARGIN_MS, renew);
    },
    onClose(code, reason) {
      if (code === NORMAL_CLOSE) return void disconnect(gemini);
      if (code === ABNORMAL_CLOSE) console.warn('[GeminiLive] WebSocket closed abnormally (network?)');
      else console.error(`[GeminiLive] WebSocket closed: code=${code} reason="${reason}"`);
      resumeOr('connectionLost', RECONNECT_DELAYS_MS.drop);
    },
  };
}

/** The call stays "connecting" throughout, with its switches, tasks and notes. */
function reconnect(gemini: Gemini, call: Call, delays: number[], failures: number, lostAt: number) {
  const { clock, isLineUp } = gemini.world;
  const delay = delays[failures];
  if (gemini.call !== call) return;
  if (delay === undefined) return void endWith(gemini, 'reconnectFailed');

  function tryAgain(failure: unknown) {
    console.error(`[GeminiLive] Reconnect attempt ${failures + 1} of ${delays.length} failed:`, failure);
    releaseLink(gemini);
    void endSession(gemini, call);
    reconnect(gemini, call, delays, failures + 1, lostAt);
  }

  call.stops.push(
    clock.after(delay, async () => {
      // No attempt is spent where there is no line.
      if (clock.now() - lostAt < WAITS_FOR_LINE_MS && !(await isLineUp()))
        return reconnect(gemini, call, delays, failures, lostAt);
      if (gemini.call !== call) return;
      const link = createLink(gemini);
      gemini.link = link;
      const stopTimer = clock.after(ATTEMPT_TIMEOUT_MS, () =>
        tryAgain(new Error(`connect() exceeded ${ATTEMPT_TIMEOUT_MS}ms`)),
      );
      link.stops.push(stopTimer);
      const failure = await attempt(gemini, call, link);
      stopTimer();
      if (failure) tryAgain(failure);
      else if (gemini.link === link) payDebt(gemini, call, link);
    }),
  );
}

async function endSession({ world }: Gemini, call: Call) {
  if (call.isSessionEnded) return;
  call.isSessionEnded = true;
  await world.service.endGeminiLiveSession(call.sessionId);
}

/** Keeps the turns, the chat and the time. */
function tearDown(gemini: Gemini, outcome: Partial<LiveEngineState>) {
  const { call, state } = gemini;
  gemini.call = null;
  // A voice that the service chose gives way to the profile's; one that the user chose stays.
  if (!gemini.voiceSource.isUsers) gemini.voiceSource.fromProfile = null;
  releaseVideo(gemini);
  releaseLink(gemini);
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

function endWith(gemini: Gemini, error: Parameters<typeof showError>[1]) {
  showError(gemini, error);
  return disconnect(gemini);
}

export async function disconnect(gemini: Gemini, { queueOnFailure = true } = {}) {
  finishTurns(gemini);
  // Only now: whoever heard of the finished turns may have ended the call, which is saved once.
  const { call, state } = gemini;
  // Before anybody hears of the end, and tells the engine of another chat.
  const saving = call && saveLiveConversation(gemini, call, queueOnFailure);
  tearDown(gemini, { connectionState: 'disconnected' });
  if (!call) return;
  playDisconnectFeedback(gemini.world);

  const saved = await saving;
  if (saved && gemini.lastCall === call) {
    patch(state, { lastSavedChat: saved, sessionChatId: saved.chatId });
    patch(state, { turns: [] });
  } else if (saved) {
    patch(state, { lastSavedChat: { ...saved, isLate: true } });
  }
  await endSession(gemini, call);
}
