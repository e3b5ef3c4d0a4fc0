/*
 * Builds the objects that the app sends to Gemini Live as JSON, and sends none of them itself. A
 * link begins with the setup message from `buildGeminiLiveSetup`. What follows is realtime input
 * (sound, typed text, pictures), client turns or tool responses. The builders keep no state
 * between calls, so the order of the messages is up to the caller.
 */
import type * as Api from '@google/genai';
import type { LiveFunctionDeclaration } from '@/voice/engine/liveVoice';
import { GEMINI_LIVE_MODEL } from '@/voice/engine/voiceCatalogue';

/** The API's types as JSON, where an enum is a string. Importing only types keeps the package out of the app. */
export type OnWire<Value> = Value extends string
  ? `${Value}`
  : Value extends object
    ? { [Key in keyof Value]: OnWire<Value[Key]> }
    : Value;

export type ClientMessage = OnWire<Api.LiveClientMessage>;

/**
 * Goes into the setup for both kinds of endpoint. The user's speech interrupts the model's answer,
 * and a pause has to last 600 ms before the user's turn counts as ended, so a shorter pause for
 * thought doesn't cut it off.
 */
const LIVE_VOICE_ACTIVITY_CONFIG: OnWire<Api.RealtimeInputConfig> = {
  activityHandling: 'START_OF_ACTIVITY_INTERRUPTS',
  turnCoverage: 'TURN_INCLUDES_ONLY_ACTIVITY',
  automaticActivityDetection: {
    disabled: false,
    startOfSpeechSensitivity: 'START_SENSITIVITY_LOW',
    endOfSpeechSensitivity: 'END_SENSITIVITY_LOW',
    prefixPaddingMs: 256,
    silenceDurationMs: 600,
  },
};

type Setup = {
  wsUrl: string;
  voice: string;
  instruction: string;
  searchEnabled: boolean;
  declarations: LiveFunctionDeclaration[];
  /**
   * Null begins a new session. The setup then still contains an empty `sessionResumption`, which
   * asks the server for handles to resume with later.
   */
  resumptionHandle: string | null;
};

/**
 * On a constrained endpoint `voice` has no effect here, while the instruction, the tools and the
 * resumption handle still count.
 */
export function buildGeminiLiveSetup(setup: Setup): ClientMessage {
  const { wsUrl, voice, instruction, searchEnabled, declarations, resumptionHandle } = setup;
  // The token for a constrained endpoint has already set the model and the voice.
  const isConstrained = wsUrl.includes('Constrained');
  // Each kind of tool gets its own entry, and an unused kind gets none. Search with two
  // declarations gives two entries, not three.
  const tools = [
    ...(searchEnabled ? [{ googleSearch: {} }] : []),
    ...(declarations.length > 0 ? [{ functionDeclarations: declarations }] : []),
  ];
  // Fields that are undefined disappear when the message is turned into JSON, so the server sees
  // them as not set. Without any tools, an unconstrained setup names an empty list, but a
  // constrained one leaves the field out.
  return {
    setup: {
      model: isConstrained ? undefined : GEMINI_LIVE_MODEL,
      generationConfig: isConstrained
        ? undefined
        : {
            responseModalities: ['AUDIO'],
            mediaResolution: 'MEDIA_RESOLUTION_MEDIUM',
            speechConfig: { voiceConfig: { prebuiltVoiceConfig: { voiceName: voice } } },
          },
      inputAudioTranscription: {},
      outputAudioTranscription: {},
      realtimeInputConfig: LIVE_VOICE_ACTIVITY_CONFIG,
      sessionResumption: { handle: resumptionHandle ?? undefined },
      contextWindowCompression: { triggerTokens: '25600', slidingWindow: { targetTokens: '12800' } },
      tools: isConstrained && tools.length === 0 ? undefined : tools,
      systemInstruction: instruction ? { parts: [{ text: instruction }] } : undefined,
    },
  };
}

/**
 * `data` has to be base64 of raw PCM at 16,000 samples a second. The type is only a label, so
 * sound at another rate would be heard at the wrong speed.
 */
export const microphoneAudio = (data: string): ClientMessage => ({
  realtimeInput: { audio: { mimeType: 'audio/pcm;rate=16000', data } },
});

export const KEEPALIVE = microphoneAudio('');

/** Sent when the user mutes the microphone, or releases the button that they hold to talk. */
export const END_OF_AUDIO: ClientMessage = { realtimeInput: { audioStreamEnd: true } };

/**
 * Has no `turnComplete`, unlike `clientTurn`, so the caller can't use it to add text without
 * inviting an answer.
 */
export const typedText = (text: string): ClientMessage => ({ realtimeInput: { text } });

export const videoFrame = (data: string): ClientMessage => ({
  realtimeInput: { video: { mimeType: 'image/jpeg', data } },
});

/** The model answers only if `turnComplete` is true. */
export const clientTurn = (texts: string[], { turnComplete }: { turnComplete: boolean }): ClientMessage => ({
  clientContent: { turns: [{ role: 'user', parts: texts.map((text) => ({ text })) }], turnComplete },
});

/**
 * The turn is complete, as otherwise the model would wait for more input instead of speaking
 * first.
 */
export const GREETING = clientTurn(
  [
    'The session has just started and you are speaking first. Open now with your opening line exactly as described in your instructions. Do not wait for the user.',
  ],
  { turnComplete: true },
);

/**
 * Returns only the text, for the caller to send. It is in the first person because `clientTurn`
 * gives its texts the role "user".
 */
export function videoStoppedNote(kind: 'camera' | 'screen') {
  const answer = kind === 'camera' ? 'the camera is turned off' : 'screen sharing has ended';
  return `[System note: I stopped sharing my ${kind}. Earlier ${kind} images are no longer current, and there is no live view now. If I ask what is on the camera or screen, or what you can see, answer that ${answer} rather than describe an old image.]`;
}

/**
 * `id` has to repeat the id of the model's function call, as that is how the API matches a result
 * to its call.
 */
export type ToolResult = { id: string; name: string; response: object };

/**
 * The cast is needed because a plain `object` isn't assignable to the API's record type. Nothing
 * is checked at run time.
 */
export const toolResults = (results: ToolResult[]): ClientMessage => ({
  toolResponse: { functionResponses: results as OnWire<Api.FunctionResponse>[] },
});
