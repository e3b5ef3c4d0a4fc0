import { SPEECH_SAMPLE_RATE } from '@/services/device/media/speech';
import { asRecord, parseJson } from '@/services/parse';

export const DICTATION_PROVIDERS = ['elevenlabs', 'gemini'] as const;
export type DictationProvider = (typeof DICTATION_PROVIDERS)[number];

export type DictationMessage =
  /** "started": audio can be sent. "ending": the provider is about to close the connection. */
  | { kind: 'started' | 'ending' | 'ignored' }
  /** "partial": a guess that may still change. "committed": the final text of a part of the speech. */
  | { kind: 'partial' | 'committed'; text: string }
  | { kind: 'error'; type: string; message: string };

type Protocol = {
  /** The app ends a dictation after this time. */
  maxSeconds: number;
  opening: object[];
  /** `previousText`, the field's text, is empty after the first chunk. */
  audio: (base64: string, previousText: string) => object;
  finish: object;
  read: (frame: Record<string, unknown>) => DictationMessage;
};

const MAX_PREVIOUS_TEXT_CHARS = 500;
const GEMINI_MODEL = 'gemini-3.5-transcribe-live';
/** Matches the error types of "Scribe", the model of ElevenLabs, such as "commit_throttled". */
const SCRIBE_ERROR_TYPE = /error|exceeded|limited|throttled|exhausted|overflow|unaccepted|invalid/;

/** Unlike `asText`, accepts a blank text. */
const textOr = <Otherwise>(value: unknown, otherwise: Otherwise) =>
  typeof value === 'string' ? value : otherwise;

const scribeChunk = (audio_base_64: string, commit: boolean) => ({
  message_type: 'input_audio_chunk',
  audio_base_64,
  commit,
  sample_rate: SPEECH_SAMPLE_RATE,
});

const elevenlabs: Protocol = {
  maxSeconds: 3600,
  opening: [],
  audio: (base64, previousText) => ({
    ...scribeChunk(base64, false),
    previous_text: previousText.slice(-MAX_PREVIOUS_TEXT_CHARS).trim() || undefined,
  }),
  // An empty chunk with `commit` asks for the final text.
  finish: scribeChunk('', true),
  read(frame) {
    const type = textOr(frame.message_type, '');
    const text = textOr(frame.text, '');
    if (type === 'session_started') return { kind: 'started' };
    if (type === 'partial_transcript') return { kind: 'partial', text };
    if (type === 'committed_transcript') return { kind: 'committed', text };
    if (typeof frame.error !== 'string' && !SCRIBE_ERROR_TYPE.test(type)) return { kind: 'ignored' };
    return { kind: 'error', type: type || 'error', message: textOr(frame.error, type) };
  },
};

const gemini: Protocol = {
  maxSeconds: 570,
  opening: [{ setup: { model: `models/${GEMINI_MODEL}` } }],
  audio: (data) => ({ realtimeInput: { audio: { data, mimeType: `audio/pcm;rate=${SPEECH_SAMPLE_RATE}` } } }),
  finish: { realtimeInput: { audioStreamEnd: true } },
  read({ setupComplete, goAway, serverContent, error }) {
    if (setupComplete) return { kind: 'started' };
    if (goAway) return { kind: 'ending' };
    const content = asRecord(serverContent);
    const final = textOr(asRecord(content.inputTranscription).text, null);
    if (final !== null) return final.trim() ? { kind: 'committed', text: final } : { kind: 'ignored' };
    const guess = textOr(asRecord(content.interimInputTranscription).text, null);
    if (guess !== null) return { kind: 'partial', text: guess };
    if (!error) return { kind: 'ignored' };
    const { status, message } = asRecord(error);
    return { kind: 'error', type: textOr(status, 'error'), message: textOr(error, textOr(message, 'error')) };
  },
};

export const DICTATION_PROTOCOLS: Record<DictationProvider, Protocol> = { elevenlabs, gemini };

export function parseDictationMessage(provider: DictationProvider, data: unknown): DictationMessage {
  const text =
    typeof data === 'string' ? data : new TextDecoder().decode(new Uint8Array(data as ArrayBuffer));
  return DICTATION_PROTOCOLS[provider].read(asRecord(parseJson(text)));
}
