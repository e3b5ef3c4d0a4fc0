import {
  asAnyText,
  asFlag,
  asNumber,
  asRecord,
  asRecords,
  asText,
  asTexts,
  isRecord,
} from '@/services/parse';

export type LiveFunctionCall = { id: string; name: string; args: Record<string, unknown> };

export type ServerContent = {
  interrupted?: boolean;
  /** Pieces of speech, as base64. */
  audio: string[];
  userText?: string;
  modelText?: string;
  turnComplete?: boolean;
};

export type TokenCounts = { promptTokens?: number; responseTokens?: number; totalTokens?: number };

export type ServerMessage = {
  setupComplete?: boolean;
  toolCalls?: LiveFunctionCall[];
  cancelledCallIds?: string[];
  resumptionHandle?: string | null;
  goAway?: { timeLeftMs: number };
  tokens?: TokenCounts;
  content?: ServerContent;
};

const FAST_PARSE_MIN_LENGTH = 2048;
/** Matches `{"serverContent":{"modelTurn":{"parts":[{"inlineData":{"data":"`, the text before a piece of speech. */
const AUDIO_OPENING =
  /^\{"serverContent":\{"modelTurn":\{"parts":\[\{"inlineData":\{(?:"mimeType":"[\w/;=.-]+",)?"data":"/;

/**
 * Most messages contain only speech, and cutting it out is faster than parsing the JSON. Returns null for other
 * messages, and for short ones.
 */
export function fastParseModelAudio(text: string): ServerMessage | null {
  if (text.length < FAST_PARSE_MIN_LENGTH) return null;
  const start = AUDIO_OPENING.exec(text)?.[0].length;
  if (!start) return null;
  const end = text.indexOf('"', start);
  // Only closing brackets may follow the speech.
  if (end <= start || !/^[}\]\s]*$/.test(text.slice(end + 1))) return null;
  const data = text.slice(start, end);
  // Escaped characters need the real parser.
  return data.includes('\\') ? null : { content: { audio: [data] } };
}

/** Throws if the text isn't JSON. */
export function parseGeminiServerMessage(text: string): ServerMessage {
  if (!text) return {};
  return fastParseModelAudio(text) ?? readMessage(asRecord(JSON.parse(text)));
}

function readMessage(message: Record<string, unknown>): ServerMessage {
  const { toolCall, usageMetadata, serverContent } = message;
  const resumption = asRecord(message.sessionResumptionUpdate);
  return {
    setupComplete: Boolean(message.setupComplete),
    toolCalls: isRecord(toolCall) ? asRecords(toolCall.functionCalls, readCall) : undefined,
    cancelledCallIds: asTexts(asRecord(message.toolCallCancellation).ids),
    resumptionHandle: asFlag(resumption.resumable) ? asText(resumption.newHandle) : null,
    goAway: message.goAway ? { timeLeftMs: readSeconds(asRecord(message.goAway).timeLeft) } : undefined,
    tokens: isRecord(usageMetadata) ? readTokens(usageMetadata) : undefined,
    content: isRecord(serverContent) ? readContent(serverContent) : undefined,
  };
}

/** "9.5s" gives 9500. */
const readSeconds = (duration: unknown) => (Number.parseFloat(asText(duration) ?? '') || 0) * 1000;

const readCall = ({ id, name, args }: Record<string, unknown>): LiveFunctionCall => ({
  id: asText(id) ?? '',
  name: asText(name) ?? '',
  args: asRecord(args),
});

/** Leaves out counts that are missing or 0, so that the call keeps its earlier ones. */
function readTokens(usage: Record<string, unknown>): TokenCounts {
  const counts = {
    promptTokens: asNumber(usage.promptTokenCount),
    responseTokens: asNumber(usage.responseTokenCount),
    totalTokens: asNumber(usage.totalTokenCount),
  };
  return Object.fromEntries(Object.entries(counts).filter(([, count]) => count));
}

const readContent = (content: Record<string, unknown>): ServerContent => ({
  interrupted: asFlag(content.interrupted),
  audio: asTexts(asRecords(asRecord(content.modelTurn).parts, ({ inlineData }) => asRecord(inlineData).data)),
  userText: asAnyText(asRecord(content.inputTranscription).text),
  modelText: asAnyText(asRecord(content.outputTranscription).text),
  turnComplete: asFlag(content.turnComplete),
});
