// Simulates the service's side of a Gemini Live call, over a WebSocket. It doesn't recognise speech: each time the user
// speaks, the next of the `linesToHear` counts as their words. A script writes the answer to each "cue": the user's
// words, or a note from the app.

import { randomUUID } from 'node:crypto';
import { setTimeout as wait } from 'node:timers/promises';
import type { LiveClientMessage, LiveClientSetup, LiveServerContent, LiveServerMessage } from '@google/genai';
import type { WebSocket } from 'ws';
import { type Fields, readFields, readList, readText } from '../../core/read';
import { THINKING_MS, withNetworkDelay } from '../delays';
import { type Cue, chooseScript, type LiveCall } from '../liveScript';
import { createSpeechDetector } from '../speechDetector';
import { speechSound, WORD_MS } from '../speechSound';
import type { LiveSession, liveSessions } from './liveSessions';

const SETUP_MS = 120;
/** The speech is sent up to this long before the user hears it. */
const AHEAD_MS = 1500;
/** The WebSocket close code for invalid data. */
const INVALID_MESSAGE = 1007;
/** The transcript of the user's words arrives late. By then, the model may already be answering. */
const TRANSCRIPT_MS = THINKING_MS + 300;
/** From the warning until the connection closes. */
const NOTICE_MS = 10_000;

type Sessions = ReturnType<typeof liveSessions>;
type Send = (message: Partial<LiveServerMessage>) => void;

/** Sends a transcript in pieces that may end in the middle of a word, as the real service does. */
function sendInPieces(send: (text: string) => void) {
  let rest = '';
  return {
    add(text: string) {
      const unsent = rest + text;
      rest = unsent.slice(-2);
      if (unsent.length > 2) send(unsent.slice(0, -2));
    },
    end() {
      if (rest) send(rest);
      rest = '';
    },
  };
}

/** A message that the real service would refuse closes the socket. */
export function serveLiveSocket(socket: WebSocket, session: LiveSession, sessions: Sessions) {
  // Sends binary frames, as the real service does.
  const send: Send = withNetworkDelay((message) => socket.send(Buffer.from(JSON.stringify(message))));
  let model: ReturnType<typeof startModel> | 'starting' | undefined;

  function goAway() {
    send({ goAway: { timeLeft: `${NOTICE_MS / 1000}s` } });
    const timer = setTimeout(() => socket.terminate(), NOTICE_MS);
    socket.on('close', () => clearTimeout(timer));
  }

  session.faults = { goAway, drop: () => socket.terminate() };
  socket.on('close', () => {
    session.faults = undefined;
    if (typeof model === 'object') model.stop();
  });

  async function receive(message: LiveClientMessage) {
    if (typeof model === 'object') return model.receive(message);
    // Until the model has started, only one message is allowed: the setup.
    if (model || !message.setup?.model?.startsWith('models/'))
      throw new Error('The setup must be complete first');
    model = 'starting';
    const testSetup = sessions.testSetupOf(session.userId);
    if (testSetup.silentSetups > 0) return void testSetup.silentSetups--;
    await wait(SETUP_MS);
    model = startModel(message.setup, send, session, sessions);
  }

  socket.on(
    'message',
    withNetworkDelay(async (data) => {
      try {
        await receive(JSON.parse(String(data)));
      } catch (error) {
        socket.close(INVALID_MESSAGE, String(error).slice(0, 100));
      }
    }),
  );
}

function startModel(setup: LiveClientSetup, send: Send, session: LiveSession, sessions: Sessions) {
  const { received, userId } = session;
  const tools = (setup.tools ?? [])
    .flatMap((tool) => readList(readFields(tool).functionDeclarations))
    .map((declaration) => readText(readFields(declaration).name));
  const handle = setup.sessionResumption?.handle ?? randomUUID();
  received.isResumed = setup.sessionResumption?.handle !== undefined;
  const script = chooseScript(tools);
  // After a lost connection, the app sends its handle to continue the same conversation.
  const conversation = received.isResumed
    ? sessions.conversations.get(userId + handle)
    : { writeAnswer: script.begin(), linesToHear: [...script.linesToHear] };
  if (!conversation) throw new Error('The handle is unknown');
  sessions.conversations.set(userId + handle, conversation);

  const sendContent = (serverContent: LiveServerContent) => send({ serverContent });
  const userTranscript = sendInPieces((text) => {
    setTimeout(() => sendContent({ inputTranscription: { text } }), TRANSCRIPT_MS);
  });
  const pendingToolCalls = new Map<string, (response: Fields) => void>();
  /** The answer that the model is preparing or speaking. A new object means a new answer. */
  let currentAnswer: { speaksSince?: number } | null = null;
  let tokens = 0;

  const call: LiveCall = {
    instruction: readList(readFields(setup.systemInstruction).parts)
      .map((part) => readText(readFields(part).text))
      .join('\n'),
    tools,
    pictureCount: () => received.frames,
    callTool: (name, args) =>
      new Promise((resolve) => {
        const id = randomUUID();
        pendingToolCalls.set(id, resolve);
        send({ toolCall: { functionCalls: [{ id, name, args }] } });
      }),
  };

  function interrupt() {
    if (!currentAnswer) return;
    currentAnswer = null;
    if (pendingToolCalls.size > 0) send({ toolCallCancellation: { ids: [...pendingToolCalls.keys()] } });
    pendingToolCalls.clear();
    sendContent({ interrupted: true });
    sendContent({ turnComplete: true });
  }

  const speakAnswer = async (cue: Cue) => {
    interrupt();
    const thisAnswer: typeof currentAnswer = {};
    currentAnswer = thisAnswer;
    await wait(THINKING_MS);
    if (currentAnswer !== thisAnswer) return;
    const words = (await conversation.writeAnswer(cue, call)).split(/\s+/);
    const start = Date.now();
    const modelTranscript = sendInPieces((text) => sendContent({ outputTranscription: { text } }));
    thisAnswer.speaksSince = start;
    for (const [at, word] of words.entries()) {
      await wait(Math.max(0, start + at * WORD_MS - AHEAD_MS - Date.now()));
      if (currentAnswer !== thisAnswer) return;
      const data = speechSound(word, session.voice).toString('base64');
      modelTranscript.add(` ${word}`);
      sendContent({ modelTurn: { parts: [{ inlineData: { mimeType: 'audio/pcm;rate=24000', data } }] } });
    }
    modelTranscript.end();
    // The model's turn lasts until the user has heard all of it.
    sendContent({ generationComplete: true });
    await wait(Math.max(0, start + words.length * WORD_MS - Date.now()));
    if (currentAnswer !== thisAnswer) return;
    currentAnswer = null;
    tokens += words.length;
    send({
      serverContent: { turnComplete: true },
      usageMetadata: { responseTokenCount: tokens, totalTokenCount: tokens },
    });
  };

  /**
   * An answer can't be interrupted before the user has heard its beginning. Otherwise a browser test's microphone,
   * which is never silent, would interrupt it at once.
   */
  const isInterruptible = () => {
    if (!currentAnswer) return true;
    const { speaksSince } = currentAnswer;
    return speaksSince !== undefined && Date.now() - speaksSince > AHEAD_MS;
  };

  const detector = createSpeechDetector(
    setup.realtimeInputConfig?.automaticActivityDetection?.silenceDurationMs ?? 800,
    {
      // Lines that a test has chosen replace those of the script. Without a line, the sound counts as noise.
      nextLine: () =>
        isInterruptible()
          ? (sessions.testSetupOf(userId).linesToHear ?? conversation.linesToHear).shift()
          : undefined,
      onStart: interrupt,
      onWords: userTranscript.add,
      onEnd(text) {
        userTranscript.end();
        void speakAnswer({ from: 'user', text });
      },
    },
  );

  send({ setupComplete: {} });
  send({ sessionResumptionUpdate: { resumable: true, newHandle: handle } });

  return {
    stop() {
      currentAnswer = null;
    },
    receive({ realtimeInput, clientContent, toolResponse }: LiveClientMessage) {
      const { audio, video, text, audioStreamEnd } = realtimeInput ?? {};
      if (audio?.mimeType === 'audio/pcm;rate=16000') {
        if (audio.data) received.sounds++;
        detector.hear(Buffer.from(audio.data ?? '', 'base64'));
      } else if (audioStreamEnd) detector.end();
      else if (text) void speakAnswer({ from: 'user', text });
      // In base64, every JPEG begins with "/9j/".
      else if (video?.mimeType === 'image/jpeg' && video.data?.startsWith('/9j/')) received.frames++;
      else if (clientContent?.turns) {
        const notes = clientContent.turns.flatMap(({ parts = [] }) => parts.map((part) => part.text ?? ''));
        received.notes.push(...notes);
        // This always interrupts the model, but the model only responds if the turn is complete.
        interrupt();
        if (clientContent.turnComplete) void speakAnswer({ from: 'app', text: notes.at(-1) ?? '' });
      } else if (toolResponse?.functionResponses) {
        for (const { id = '', response } of toolResponse.functionResponses) {
          pendingToolCalls.get(id)?.(readFields(response));
          pendingToolCalls.delete(id);
        }
      } else throw new Error('The message is not understood');
    },
  };
}
