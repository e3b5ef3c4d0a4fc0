/*
 * Makes, opens and closes a single connection. A caller stores the result of `createLink` as
 * `gemini.link` and then awaits `openLink`, which gets a session, sets up the socket, prepares the
 * sound and at last starts the timers. `gemini.link` also marks who is current: after an await,
 * code compares it with its own link and gives up if they differ. Whatever must end with the link
 * goes into `link.stops`, which `releaseLink` runs. What has to survive a reconnect, such as the
 * microphone and the resumption handle, is kept on the call.
 */
import { patch, type Stop, stopAll } from '@/services/watchStores';
import { playConnectionFeedback } from './audio/connectionFeedback';
import { createGeminiAudioPlayback } from './audio/playback';
import { handleContent } from './conversation';
import { setPhase } from './dialoguePhase';
import { type Call, changeSettings, type Gemini, type Link, send, showError } from './gemini';
import { KEEPALIVE } from './messages/clientMessages';
import { parseGeminiServerMessage, type ServerMessage } from './messages/serverMessages';
import { openMicrophone } from './microphone';
import type { LiveSession } from './session/liveSessionApi';
import { buildSetup, buildTokenRequest, socketAddress } from './sessionRequest';
import { cancelToolCalls, handleToolCall } from './tools/toolCalls';

// A link is one connection of a call to Gemini, which reconnecting replaces. `gemini` is the engine, and `gemini.world`
// is what tests replace.

const SETUP_TIMEOUT_MS = 15_000;
const KEEPALIVE_INTERVAL_MS = 8000;
/**
 * Both the interval of the checks and the silence they allow. With a last message at 10,000 ms, a
 * check at 11,900 passes, and the one at 13,900 asks whether the network works.
 */
const MAX_SERVER_SILENCE_MS = 2000;

/**
 * The WebSocket code for a connection that ended without a closing handshake. `detectHang` passes
 * it too, so a hang is handled like a lost connection.
 */
export const ABNORMAL_CLOSE = 1006;

/**
 * Called only once the link is set up. If the socket closes earlier, `openLink` rejects instead.
 */
type OnClose = (code: number, reason: string) => void;

/** Thrown when a link is released while it is being opened. */
export class Superseded extends Error {
  constructor() {
    super('superseded connect attempt');
  }
}

export function createLink(gemini: Gemini): Link {
  const { world, peaks, meters, state } = gemini;
  const playback = createGeminiAudioPlayback({
    openPlayer: world.openPlayer,
    clock: world.clock,
    onLevel(level) {
      // Keeps the highest level, so a quieter moment doesn't hide a loud one before it is read.
      // The meter below takes the latest level.
      peaks.output = Math.max(peaks.output, level);
      meters.voiceOrbOutRef.current = level;
    },
    onUnsupported(error) {
      console.warn('[GeminiLive] No player:', error);
      showError(gemini, 'liveDevBuildRequired');
    },
  });
  // Each link has its own player, so without this a reconnect would make a muted model audible
  // again.
  playback.setMuted(state.snapshot().isMuted);
  return {
    socket: null,
    isSetUp: false,
    closesAt: Infinity,
    playback,
    openTurns: { user: null, model: null },
    dialogue: { phase: 'quiet', since: 0 },
    lastAliveAt: 0,
    notesToSay: [],
    interruptedReply: null,
    interruptedAt: Number.NEGATIVE_INFINITY,
    lastLoudSoundAt: 0,
    wordsExpectedSince: 0,
    runningTools: new Map(),
    answeredTools: new Set(),
    stops: [],
  };
}

/** Closes the link. An attempt that is still opening it gives up. */
export function releaseLink(gemini: Gemini) {
  const { link } = gemini;
  if (!link) return;
  // Comes first, so that whatever the following steps set off already finds that this link is no
  // longer the current one.
  gemini.link = null;
  // Runs before the socket closes: a pending setup is then rejected with `Superseded`, and the
  // close event that follows can't turn this into a connection error.
  stopAll(link.stops)();
  link.socket?.close();
  link.playback.cleanup();
  setPhase(gemini, link, 'quiet');
  patch(gemini.state, { isMicActive: false });
}

/** If this fails, the caller has to release the link. */
export async function openLink(gemini: Gemini, call: Call, link: Link, onClose: OnClose) {
  const { world } = gemini;
  // `undo` gives back what the last await has just obtained, as nothing else knows of it yet.
  const throwIfReleased = (undo?: () => unknown) => {
    if (gemini.link === link) return;
    undo?.();
    throw new Superseded();
  };

  const session = await world.service.createGeminiLiveSession(buildTokenRequest(gemini, call));
  throwIfReleased(() => world.service.endGeminiLiveSession(session.sessionId));
  call.sessionId = session.sessionId;
  // An earlier attempt may have set this to true, and `endSession` would then skip the new
  // session.
  call.isSessionEnded = false;
  call.sessionScopeToken = session.sessionScopeToken;
  call.tools = session.toolCapabilities;
  // Otherwise `renewInPause` would replace the new link too, at the next pause.
  call.needsNewTools = false;

  const setUp = setUpSocket(gemini, call, link, session, onClose);
  if (session.voice) changeSettings(gemini, { voice: session.voice });
  await setUp;
  // A release just after the setup has succeeded can't reject that promise any more, so it is
  // noticed here.
  throwIfReleased();

  // While a link is replaced, the microphone stays open. Setting up the audio again could interrupt it.
  if (!call.microphone) {
    // Registered before entering, so the call's end also leaves the audio mode if a later step
    // fails. It belongs to the call, as a new link goes on using the same audio.
    call.stops.push(() => void world.callAudio.leave());
    await world.callAudio.enter();
    throwIfReleased();
  }
  playConnectionFeedback(world);
  link.playback.init();

  if (!call.microphone) {
    const microphone = await openMicrophone(gemini, call);
    throwIfReleased(microphone.stop);
    call.microphone = microphone;
  }
  link.stops.push(
    world.clock.every(KEEPALIVE_INTERVAL_MS, () => send(gemini, KEEPALIVE)),
    detectHang(gemini, link, () => onClose(ABNORMAL_CLOSE, '')),
  );
}

/**
 * Detects a connection that hangs without closing. If Gemini is silent when it should speak, asks our own service
 * whether the network works: twice, as a response may get lost.
 */
const detectHang = (gemini: Gemini, link: Link, onHang: () => void): Stop =>
  gemini.world.clock.every(MAX_SERVER_SILENCE_MS, async () => {
    const { clock, isServiceReachable } = gemini.world;
    // `lastAliveAt` is copied to be compared after the requests: if a message has arrived
    // meanwhile, the link isn't dead.
    const { lastAliveAt, dialogue, playback, runningTools } = link;
    // While a tool runs, the server waits for the app.
    const shouldServerSpeak = dialogue.phase !== 'quiet' && !playback.isDraining() && runningTools.size === 0;
    if (!shouldServerSpeak || clock.now() - lastAliveAt < MAX_SERVER_SILENCE_MS) return;
    // If the network works, the silence is allowed to start anew. The second request is sent only
    // if the first fails.
    if ((await isServiceReachable()) || (await isServiceReachable())) link.lastAliveAt = clock.now();
    else if (gemini.link === link && link.lastAliveAt === lastAliveAt) onHang();
  });

function setUpSocket(gemini: Gemini, call: Call, link: Link, session: LiveSession, onClose: OnClose) {
  const { clock, openSocket } = gemini.world;

  return new Promise<void>((resolve, reject) => {
    const stopTimer = clock.after(SETUP_TIMEOUT_MS, () => reject(new Error('Setup timeout')));
    // Once the promise is settled, this rejection has no effect, so it can stay among the stops of
    // an open link.
    link.stops.push(stopTimer, () => reject(new Superseded()));

    function read(text: string) {
      try {
        return parseGeminiServerMessage(text);
      } catch (error) {
        console.warn(`[GeminiLive] ${link.isSetUp ? 'Message' : 'Setup'} parse error:`, error);
        // An unreadable message counts as an empty one. During the setup, the wait simply goes on
        // until the timeout.
        return {};
      }
    }

    link.socket = openSocket(socketAddress(session), {
      onOpen: () => send(gemini, buildSetup(gemini, call, session)),
      onMessage(text) {
        // Set before parsing, as even an unreadable message shows that the connection is alive.
        link.lastAliveAt = clock.now();
        const message: ServerMessage = read(text);
        if (!message.setupComplete) return handleMessage(gemini, call, link, message);
        link.isSetUp = true;
        stopTimer();
        resolve();
      },
      onError(message) {
        // After the setup, an error alone doesn't end the link. That is left to `onClose` and
        // `detectHang`.
        if (link.isSetUp) console.warn('[GeminiLive] WebSocket error after setup:', message);
        else reject(new Error(`WebSocket connection failed: ${message || 'unknown error'}`));
      },
      onClose(code, reason) {
        if (link.isSetUp) return onClose(code, reason);
        console.warn(`[GeminiLive] WebSocket closed during setup: code=${code} reason="${reason}"`);
        reject(new Error(reason || `WebSocket closed (${code})`));
      },
    });
  });
}

function handleMessage(gemini: Gemini, call: Call, link: Link, message: ServerMessage) {
  // Not awaited, so messages that arrive while a tool runs, such as cancellations, are still
  // handled.
  if (message.toolCalls) return void handleToolCall(gemini, call, link, message.toolCalls);
  if (message.cancelledCallIds?.length) cancelToolCalls(call, link, message.cancelledCallIds);
  // The latest handle is kept for the next link. Without one, `reconnectOrEnd` ends the call.
  if (message.resumptionHandle) call.resumptionHandle = message.resumptionHandle;
  // Turns the remaining time into a point on the app's clock: 10,000 ms left at 50,000 gives
  // 60,000, and `renewInPause` then acts by about 59,000, even without a pause.
  if (message.goAway) link.closesAt = gemini.world.clock.now() + message.goAway.timeLeftMs;
  Object.assign(call.tokens, message.tokens);
  if (message.content) handleContent(gemini, link, message.content);
}
