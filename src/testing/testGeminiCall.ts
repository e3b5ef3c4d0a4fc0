/*
 * Runs the real Gemini engine in a simulated world, where the microphone, player, socket, service
 * and clock are all test doubles. What the engine does is recorded in `seen`, and what happens to
 * it comes from the returned functions, which act as the model, the user or the network. Steps can
 * be held back or made to fail through `gates`. Time stands still until the test calls
 * `clock.pass`.
 */
import type { LiveServerMessage } from '@google/genai';
import { createStore } from '@/services/createStore';
import type { MicrophoneOptions } from '@/services/device/liveAudio/pcmMicrophone.types';
import type { SocketListeners } from '@/services/device/network/openSocket';
import type { LiveActivityContent } from '@/services/liveActivity/liveActivity';
import { createLiveMeters } from '@/voice/engine/liveVoice';
import { createGeminiEngine } from '@/voice/gemini/geminiEngine';
import type { GeminiWorld } from '@/voice/gemini/geminiWorld';
import type { ClientMessage } from '@/voice/gemini/messages/clientMessages';
import type { LiveSavePayload, LiveTokenRequest } from '@/voice/gemini/session/liveSessionApi';
import { createTestClock, settle } from './testClock';

/** Silence in the model's format: 24,000 two-byte samples a second. The microphone has 16,000. */
export const speechOf = (milliseconds: number) => Buffer.alloc(milliseconds * 48).toString('base64');

/**
 * 16,000 two-byte samples a second make 3,200 bytes in a tenth of a second. The bytes are silent,
 * as `speak` passes the loudness separately.
 */
const TENTH_OF_A_SECOND = Buffer.alloc(3200).toString('base64');
const nothing = () => {};

type Step = 'token' | 'setup' | 'audio' | 'microphone' | 'context' | 'save';
/**
 * A test can set `buffered` to simulate data that the connection hasn't sent yet.
 */
type ServiceSocket = SocketListeners & { url: string; isClosed: boolean; buffered: number };

/** Creates a Gemini Live engine with test doubles. */
export function createTestGeminiCall(changes: Partial<GeminiWorld> = {}) {
  const clock = createTestClock();
  const meters = createLiveMeters();
  const locale = createStore('en');
  const profileVoice = createStore<string | null>(null);
  const seen = {
    requests: [] as LiveTokenRequest[],
    ended: [] as string[],
    saves: [] as LiveSavePayload[],
    /** What the device stores of the call, turn by turn. */
    kept: [] as LiveSavePayload[],
    contextRequests: [] as object[],
    bootstraps: 0,
    sockets: [] as ServiceSocket[],
    sent: [] as ClientMessage[],
    microphones: new Set<MicrophoneOptions>(),
    players: new Set<{ volume: number }>(),
    /** The player's volume when each chunk was played. */
    played: [] as number[],
    stops: 0,
    activity: [] as (LiveActivityContent | 'finished')[],
    bridges: 0,
  };
  /** A step waits for its promise here, and fails if that rejects. */
  const gates: Partial<Record<Step, () => Promise<unknown>>> = {};
  // Read anew at each reachability request, so a test can change `isUp` during a call.
  const network = { isUp: true };
  // These do nothing until the engine registers its own handlers, which then replace them.
  const listeners = {
    interruption: (_phase: 'began' | 'ended') => {},
    backOnline: nothing,
    actions: new Map<string, () => void>(),
  };
  let ids = 0;

  // `changes` is spread over this object last and isn't merged deeply: a test that passes its own
  // `service` must supply all the functions of it that the engine will call.
  const world: GeminiWorld = {
    clock,
    createId: () => `turn-${++ids}`,
    microphone: {
      isAvailable: () => true,
      // The microphone is recorded only after its gate has opened, so a blocked or failed start
      // leaves the set empty. The options object itself is the key by which `stop` removes it.
      async start(options) {
        await gates.microphone?.();
        seen.microphones.add(options);
        return { stop: async () => void seen.microphones.delete(options) };
      },
    },
    openPlayer() {
      const player = { volume: 1 };
      seen.players.add(player);
      return {
        echoCancellation: 'modernAEC',
        play: () => seen.played.push(player.volume),
        stop: () => seen.stops++,
        setVolume: (volume) => Object.assign(player, { volume }),
        setMakeUpGain: nothing,
        close: () => seen.players.delete(player),
      };
    },
    openSocket(url, client) {
      // Holds the client's listeners too, so `receive` and `drop` can call them on the recorded
      // socket.
      const socket = { ...client, url, isClosed: false, buffered: 0 };
      seen.sockets.push(socket);
      // Deferred by a promise, so that the engine already holds the returned socket when `onOpen`
      // runs.
      void Promise.resolve().then(async () => {
        client.onOpen();
        await gates.setup?.();
        // The engine may have closed the socket while the setup was blocked, and then gets no
        // confirmation.
        if (!socket.isClosed) client.onMessage('{"setupComplete":{}}');
      });
      return {
        isOpen: () => !socket.isClosed,
        bufferedAmount: () => socket.buffered,
        // Messages sent after closing are dropped and don't appear in `seen.sent`.
        send: (text) => socket.isClosed || seen.sent.push(JSON.parse(text)),
        close: () => Object.assign(socket, { isClosed: true }),
      };
    },
    isServiceReachable: async () => network.isUp,
    // `Object.assign` returns its target, which is truthy, so the expression stores the handler
    // and then yields `nothing` as the function that unsubscribes.
    onBackOnline: (backOnline) => Object.assign(listeners, { backOnline }) && nothing,
    callAudio: {
      // Without a gate this resolves to false. A test that needs true sets `gates.audio` to a
      // function whose promise gives a truthy value.
      enter: async () => Boolean(await gates.audio?.()),
      reassert: async () => {},
      leave: async () => {},
      onInterruption: (interruption) => Object.assign(listeners, { interruption }) && nothing,
      onRouteChange: () => nothing,
    },
    haptics: new Proxy({} as GeminiWorld['haptics'], { get: () => nothing }),
    screenBroadcast: { isScreenBroadcastSupported: false } as GeminiWorld['screenBroadcast'],
    liveActivity: {
      isSupported: () => true,
      begin: (_kind, _target, content) => void seen.activity.push(content),
      report: (_kind, content) => void seen.activity.push(content),
      finish: () => void seen.activity.push('finished'),
      complete: nothing,
    },
    onActivityAction: (action, handler) => listeners.actions.set(action, handler) && nothing,
    onForeground: () => nothing,
    timezone: () => 'Asia/Kathmandu',
    service: {
      async createGeminiLiveSession(request) {
        // `push` returns the new length, so the ids count from `session-1`. The request is
        // recorded before the gate, and so is visible while the step is blocked.
        const sessionId = `session-${seen.requests.push(request)}`;
        await gates.token?.();
        return {
          sessionId,
          sessionScopeToken: 'scope-0',
          voice: request.voice ?? 'Kore',
          wsUrl: 'wss://live.test/v1beta/talk',
          token: 'secret',
          toolCapabilities: { searchContexts: false, searchMeetings: true },
          contextInstruction: null,
        };
      },
      bootstrapLiveChat: async () => ({
        chatId: `chat-${++seen.bootstraps}`,
        title: null,
        created: true,
      }),
      async fetchGeminiLiveContext(request) {
        // The first request gets `Context 1` and `scope-1`, which differs from the `scope-0` that
        // the session started with.
        const count = seen.contextRequests.push(request);
        await gates.context?.();
        return { contextText: `Context ${count}`, sessionScopeToken: `scope-${count}` };
      },
      endGeminiLiveSession: async (sessionId) => void (sessionId && seen.ended.push(sessionId)),
      async storeTurns(payload) {
        seen.kept.push(payload);
        return true;
      },
      async saveEndedCall(payload) {
        // Recorded before the gate, so a save that fails is still listed as an attempt.
        seen.saves.push(payload);
        await gates.save?.();
        return { chatId: payload.chatId ?? 'made', title: 'Call', created: false, savedAt: 0, messages: [] };
      },
      executeToolCall: async () => ({ status: 'ok' }),
    },
    createTaskBridge() {
      seen.bridges++;
      return {
        onCustomToolCall: async () => ({ status: 'accepted' }),
        activeTask: createStore(null),
        close: nothing,
      };
    },
    readUserId: async () => 'user',
    findClockCorrection: async () => 0,
    locale,
    profileVoice,
    ...changes,
  };

  const engine = createGeminiEngine(meters, world);
  // The newest socket, so after a reconnection the simulated messages reach the new connection. It
  // must not be used before the engine has opened one.
  const socket = () => seen.sockets.at(-1) as ServiceSocket;
  const receive = (message: Partial<LiveServerMessage>) => socket().onMessage(JSON.stringify(message));

  return {
    engine,
    meters,
    clock,
    locale,
    profileVoice,
    seen,
    gates,
    network,
    listeners,
    socket,
    receive,

    /** Blocks a step until the returned function is called. */
    block(step: Step) {
      // The promise's executor runs at once, so `release` is already the real function when
      // `block` returns.
      let release = nothing;
      const blocked = new Promise<void>((resolve) => {
        release = resolve;
      });
      gates[step] = () => blocked;
      return () => {
        // The gate is removed first, so later runs of the step pass freely. Await the result of
        // this function, as `settle` gives the released code time to continue.
        gates[step] = undefined;
        release();
        return settle();
      };
    },
    // Sends the audio first, then its transcript. The default of 200 milliseconds makes 9,600
    // bytes.
    modelSays(text: string, milliseconds = 200) {
      receive({
        serverContent: { modelTurn: { parts: [{ inlineData: { data: speechOf(milliseconds) } }] } },
      });
      receive({ serverContent: { outputTranscription: { text } } });
    },
    modelEnds: () => receive({ serverContent: { turnComplete: true } }),
    /** Simulates a tenth of a second of speech. Returns whether it was sent to the service. */
    speak(level = 0.3) {
      // Compared right after the chunks are delivered, so only messages that the engine sends
      // synchronously count. Without a running microphone the result is false.
      const before = seen.sent.length;
      for (const { onChunk } of seen.microphones)
        onChunk({ base64: TENTH_OF_A_SECOND, rms: level, peak: level });
      return seen.sent.length > before;
    },
    allowResuming: () => receive({ sessionResumptionUpdate: { resumable: true, newHandle: 'handle' } }),
    // 1006 is the WebSocket code for a connection that ended without a closing handshake.
    drop: (code = 1006) => socket().onClose(code, ''),
    /** Returns the texts of each client turn. */
    notes: () =>
      seen.sent
        .flatMap(({ clientContent }) => clientContent?.turns ?? [])
        .map(({ parts }) => parts?.map(({ text }) => text).join('|')),
  };
}
