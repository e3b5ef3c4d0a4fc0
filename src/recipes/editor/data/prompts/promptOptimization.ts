import { throwResponseError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { asRecord, asRecords, asText, parseJson } from '@/services/parse';
import { readLines } from '@/services/readLines';
import { apiPath, withRequestDeadline } from '@/services/requests';

type OptimizeOptions = {
  isAgent?: boolean;
  /** Without instructions, the prompt is improved as a whole. */
  amendmentInstructions?: string;
  signal?: AbortSignal;
};

type OnDelta = (piece: string, soFar: string) => void;

export type OptimizedPrompt = { originalPrompt: string; optimizedPrompt: string };

const DEADLINE_MS = 120_000;
const OPTIMIZE = apiPath`recipes/optimize`;

const requestFor = (prompt: string, { isAgent = false, amendmentInstructions }: OptimizeOptions) => ({
  prompt,
  isAgent,
  amendmentInstructions: amendmentInstructions || undefined,
});

function resultOf(originalPrompt: string, text: unknown): OptimizedPrompt {
  const optimizedPrompt = asText(text)?.trim();
  if (!optimizedPrompt) throw new Error('No optimized prompt received from stream');
  return { originalPrompt, optimizedPrompt };
}

export async function optimizePrompt(prompt: string, options: OptimizeOptions = {}) {
  const response = await callApi(OPTIMIZE, {
    changesNothing: true,
    body: requestFor(prompt, options),
    deadlineMs: DEADLINE_MS,
    signal: options.signal,
  }).catch((error) => {
    console.warn('[Recipe API] Optimization failed:', error);
    throw error;
  });
  return resultOf(prompt, response.optimizedPrompt);
}

/**
 * Returns the text that a line of the stream adds, such as "Hi" for `data: {"choices":[{"delta":{"content":"Hi"}}]}`.
 */
function pieceOf(line: string) {
  const [, data] = /^data:(.*)$/.exec(line.trim()) ?? [];
  const [piece] = asRecords(asRecord(parseJson(data)).choices, ({ delta }) => asRecord(delta).content);
  return typeof piece === 'string' ? piece : '';
}

/** Returns the new prompt, or null if the connection was lost. */
async function readStream(body: object, onDelta: OnDelta, signal: AbortSignal) {
  const response = await fetchAsUser(OPTIMIZE, { changesNothing: true, streams: true, body, signal }).catch(
    (error) => {
      if (error instanceof NotAuthenticatedError) throw error;
      return null;
    },
  );
  if (!response) return null;
  if (!response.ok) {
    console.warn('[Recipe API] Streaming optimization failed:', response.status);
    return throwResponseError(response);
  }

  let text = '';
  function addPieces(pieces: string[]) {
    if (signal.aborted) return;
    for (const piece of pieces.filter(Boolean)) {
      text += piece;
      onDelta(piece, text);
    }
  }
  const { rest, isLost } = response.body
    ? await readLines(response, (lines) => addPieces(lines.map(pieceOf)))
    : { rest: await response.text(), isLost: false };
  if (isLost) return null;
  // A service that doesn't stream sends a record. Otherwise, `rest` is the stream's last line, or all of it if the
  // response has no `body`.
  const fullText = asText(asRecord(parseJson(rest)).optimizedPrompt);
  addPieces(fullText ? [fullText] : rest.split('\n').map(pieceOf));
  return text;
}

/**
 * Rewrites a recipe's prompt, streaming it to `onDelta`. After a lost connection, tries once more without streaming.
 */
export async function optimizePromptStream(
  prompt: string,
  { onDelta, ...options }: OptimizeOptions & { onDelta: OnDelta },
): Promise<OptimizedPrompt> {
  const body = { ...requestFor(prompt, options), stream: true };
  const text = await withRequestDeadline(
    (signal) => readStream(body, onDelta, signal),
    DEADLINE_MS,
    options.signal,
  );
  if (text !== null) return resultOf(prompt, text);

  console.warn('[Recipe API] Streaming optimization dropped, retrying without stream');
  const result = await optimizePrompt(prompt, options);
  onDelta(result.optimizedPrompt, result.optimizedPrompt);
  return result;
}
