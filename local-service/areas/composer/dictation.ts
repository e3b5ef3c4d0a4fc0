// Simulates speech to text: live, in the protocols of two providers, and from an audio file.

import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import { readSentFile } from '../../core/bodies';
import { type Fields, readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { originOf } from '../../records/files';

/** The transcript of every dictation. */
const SENTENCES = ['Book the morning ferry to Skerry.', 'We are two adults and a dog.'];
/** A word is recognised after each 200 ms of audio: 16,000 samples a second, with two bytes each. */
const BYTES_PER_WORD = 6400;
const START_DELAY_MS = 150;
const FINAL_DELAY_MS = 120;
const PIECE_PAUSE_MS = 450;

/** How the messages of a provider's live protocol are read and written. */
type Provider = {
  /** Whether this message starts the session. Without this function, the session starts by itself. */
  isSetup?: (frame: Fields) => boolean;
  /** Returns null if the message is neither audio nor its end. */
  read: (frame: Fields) => { audio: string; isEnd: boolean } | null;
  /** The messages to the app. A partial transcript may still change. */
  started: Fields;
  partial: (text: string) => Fields;
  final: (text: string) => Fields;
  error: (message: string) => Fields;
  encode: (json: string) => string | Buffer;
};

const PROVIDERS = {
  elevenlabs: {
    read: ({ message_type, audio_base_64, commit, sample_rate }) =>
      message_type === 'input_audio_chunk' && sample_rate === 16_000
        ? { audio: readText(audio_base_64), isEnd: commit === true }
        : null,
    started: { message_type: 'session_started' },
    partial: (text) => ({ message_type: 'partial_transcript', text }),
    final: (text) => ({ message_type: 'committed_transcript', text }),
    error: (error) => ({ message_type: 'input_error', error }),
    encode: (json) => json,
  },
  gemini: {
    isSetup: ({ setup }) => readText(readFields(setup).model).startsWith('models/'),
    read({ realtimeInput }) {
      const { audio, audioStreamEnd } = readFields(realtimeInput);
      const { data, mimeType } = readFields(audio);
      const isEnd = audioStreamEnd === true;
      return isEnd || mimeType === 'audio/pcm;rate=16000' ? { audio: readText(data), isEnd } : null;
    },
    started: { setupComplete: {} },
    partial: (text) => ({ serverContent: { interimInputTranscription: { text } } }),
    final: (text) => ({ serverContent: { inputTranscription: { text } } }),
    error: (message) => ({ error: { status: 'INVALID_ARGUMENT', message } }),
    encode: (json) => Buffer.from(json),
  },
} satisfies Record<string, Provider>;

function readFrame(data: unknown) {
  try {
    return readFields(JSON.parse(String(data)));
  } catch {
    return {};
  }
}

/**
 * Simulates one live dictation. After each word, sends the sentence so far, with the last word wrong. The last sentence
 * becomes final only after the audio has ended, in two pieces.
 */
function listen(socket: WebSocket, provider: Provider) {
  const send = (frame: Fields) => socket.send(provider.encode(JSON.stringify(frame)));
  const sentences = [...SENTENCES];
  let hasStarted = false;
  let sentenceBytes = 0;

  const start = () =>
    setTimeout(() => {
      hasStarted = true;
      send(provider.started);
    }, START_DELAY_MS);

  function receiveAudio(length: number) {
    const words = sentences[0]?.toLowerCase().slice(0, -1).split(' ') ?? [];
    const wordsBefore = Math.floor(sentenceBytes / BYTES_PER_WORD);
    sentenceBytes += length;
    const wordsNow = Math.floor(sentenceBytes / BYTES_PER_WORD);
    if (wordsNow === wordsBefore) return;
    if (wordsNow <= words.length) send(provider.partial([...words.slice(0, wordsNow - 1), 'umm'].join(' ')));
    else if (sentences.length > 1) {
      send(provider.final(sentences.shift() ?? ''));
      sentenceBytes = 0;
    }
  }

  if (!provider.isSetup) start();
  socket.on('message', (data) => {
    const frame = readFrame(data);
    if (provider.isSetup?.(frame)) return start();
    const input = provider.read(frame);
    if (!input || !hasStarted) {
      send(provider.error(input ? 'The session has not started' : 'The frame is not understood'));
      return socket.close(1008);
    }
    receiveAudio(Buffer.from(input.audio, 'base64').length);
    const lastSentence = input.isEnd && sentenceBytes > 0 && sentences.shift();
    if (!lastSentence) return;
    const middle = lastSentence.indexOf(' ', lastSentence.length / 2);
    setTimeout(() => send(provider.final(lastSentence.slice(0, middle))), FINAL_DELAY_MS);
    setTimeout(() => send(provider.final(lastSentence.slice(middle))), FINAL_DELAY_MS + PIECE_PAUSE_MS);
  });
}

const dictation: Area = (app, service) => {
  const geminiUsers = new Set<string>();
  const tokens = new Map<string, Provider>();

  service.docs.describeTestUserOption(
    'dictation: "gemini"',
    'the provider for dictation (default: "elevenlabs")',
  );
  service.onNewUser(({ id }, options) => options.dictation === 'gemini' && geminiUsers.add(id));

  app.post('/api/dictation/token', async (request) => {
    const { account } = await service.senders.requireSession(request);
    const provider = geminiUsers.has(account.id) ? 'gemini' : 'elevenlabs';
    const token = randomUUID();
    tokens.set(token, PROVIDERS[provider]);
    return { provider, url: `${originOf(request).replace(/^http/, 'ws')}/api/dictation/socket/${token}` };
  });

  app.get<{ Params: { token: string } }>(
    '/api/dictation/socket/:token',
    { websocket: true },
    (socket, { params }) => {
      const provider = tokens.get(params.token);
      tokens.delete(params.token);
      if (provider) listen(socket, provider);
      else socket.close(1008, 'The token is unknown, or was used');
    },
  );

  app.post('/api/voice/transcribe', async (request) => {
    await service.senders.requireSession(request);
    const { name, mimeType, bytes } = await readSentFile(request, 'audio');
    if (
      !mimeType.startsWith('audio/') ||
      !/\.(m4a|mp[34]|wav|webm|ogg|aac)$/.test(name) ||
      bytes.length === 0
    )
      throw new ServiceError(400, 'INVALID_AUDIO', 'This is no recording');
    return { transcript: SENTENCES.join(' ') };
  });
};

export default dictation;
