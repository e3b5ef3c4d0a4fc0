/*
 * Turns what a page asks for into requests with the user's session, and the responses into plain
 * fields for the bridge to post back. Text and pictures go through `postAi`, lists through `get`,
 * and both need a token first. Their failures are thrown, and the bridge makes an error reply of
 * them, whereas `runStorageCommand` returns a failure as a result. Only the requests to the AI can
 * be cancelled by a signal.
 */
import { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { streamedFetch } from '@/services/device/network/streamedFetch';
import { fetchAsUser, NotAuthenticatedError } from '@/services/fetchAsUser';
import { asRecord, asRecords, asText, parseJson } from '@/services/parse';
import { readLines } from '@/services/readLines';
import { type ApiPath, apiPath, buildAppApiUrl, clientHeaders, type Query } from '@/services/requests';
import { getCurrentSession } from '@/services/session/session';

// Sends the requests of pages in the canvas to the service.

export type Fields = Record<string, unknown>;

/** A failure with the error code that the page gets. */
export class PageError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

/**
 * Throws a `PageError`, because the bridge reports any other error as `NETWORK_ERROR`.
 */
async function requireToken() {
  const session = await getCurrentSession();
  if (!session) throw new PageError('NO_AUTH', 'Not authenticated');
  return session.access_token;
}

/**
 * Returns a successful response with its body unread. Otherwise the body's text becomes the error
 * message, or for example "HTTP 500" if it is empty or can't be read.
 */
async function postAi(body: Fields, signal: AbortSignal) {
  const url = buildAppApiUrl(apiPath`canvas/ai`);
  const headers = {
    ...clientHeaders(url),
    'Content-Type': 'application/json',
    Authorization: `Bearer ${await requireToken()}`,
  };
  const response = await streamedFetch({ url, method: 'POST', headers, body: JSON.stringify(body) }, signal);
  if (response.ok) return response;
  throw new Error((await response.text().catch(() => '')) || `HTTP ${response.status}`);
}

/**
 * An empty list, a string or a missing field gives undefined, which JSON leaves out. The bridge
 * chooses the permissions with the same function, so the user is asked about contexts exactly when
 * their ids are sent.
 */
export const undefinedIfEmpty = (list: unknown) =>
  Array.isArray(list) && list.length > 0 ? list : undefined;

/** Only sends the fields that are named here. */
export async function askForText(
  requestId: string,
  { model, messages, stream, maxTokens, temperature, contextIds, meetingIds }: Fields,
  onChunk: (chunk: string) => void,
  signal: AbortSignal,
): Promise<Fields> {
  const scope = { contextIds: undefinedIfEmpty(contextIds), meetingIds: undefinedIfEmpty(meetingIds) };
  const body = { requestId, model, messages, stream: stream !== false, maxTokens, temperature, ...scope };
  const response = await postAi(body, signal);
  // An answer that comes as one JSON object is passed on as a single chunk, because the page
  // builds its text from chunks alone.
  if (!response.body || response.headers.get('Content-Type')?.includes('application/json')) {
    const { text, usage } = asRecord(await response.json());
    onChunk(typeof text === 'string' ? text : '');
    return { usage: usage ?? null };
  }

  // Settles as soon as the usage arrives, even if the connection stays open. A promise settles
  // only once, so a connection that is lost after that is no failure. If the stream ends without
  // usage, the result has null, and if it is lost before, the page gets an error.
  return new Promise((resolve, reject) => {
    let usage: unknown;
    const readEvents = (lines: string[]) => {
      for (const line of lines) {
        // The event with the `usage` is the last one that counts.
        if (usage || !line.startsWith('data: ')) continue;
        // For example {"choices":[{"delta":{"content":"Hello"}}]}.
        const event = asRecord(parseJson(line.slice('data: '.length)));
        // Only the first choice counts. An event without text adds no chunk, but can still bring
        // the usage.
        const [chunk] = asRecords(event.choices, ({ delta }) => asRecord(delta).content);
        if (chunk && typeof chunk === 'string') onChunk(chunk);
        usage = event.usage;
        if (usage) resolve({ usage });
      }
    };
    readLines(response, readEvents).then(
      ({ isLost }) => (isLost ? reject(networkError()) : resolve({ usage: null })),
      reject,
    );
  });
}

const networkError = () => new Error(currentIosUiText(canvasTexts, 'Network error'));

export async function askForImage(
  requestId: string,
  { prompt, aspectRatio, image }: Fields,
  signal: AbortSignal,
) {
  // An empty `aspectRatio` counts as missing, and so does an empty `image`, which is then left out
  // of the JSON.
  const body = {
    requestId,
    mode: 'image',
    prompt,
    aspectRatio: aspectRatio || '1:1',
    image: image || undefined,
  };
  const { usage = null, url = null } = asRecord(await (await postAi(body, signal)).json());
  return { usage, url };
}

const get = async (path: ApiPath, query?: Query) =>
  fetchAsUser(path, { query, accessToken: await requireToken() });

/**
 * A refused list counts as empty, so the other one is still shown. If a request itself fails,
 * `listContexts` fails as a whole.
 */
const readIfOk = async (response: Response) => (response.ok ? asRecord(await response.json()) : {});

/**
 * The id is separate, because an entry of the second list has it beside the project, as
 * `project_id`.
 */
const contextItem = (id: unknown, { name, icon, color, document_count }: Fields) => ({
  id,
  name,
  icon,
  color,
  documentCount: document_count,
});

/** Lists the user's own contexts, which the service calls projects, and those of others that they have added. */
export async function listContexts(): Promise<Fields[]> {
  const [{ projects }, { equipped }] = await Promise.all([
    get(apiPath`projects`).then(readIfOk),
    get(apiPath`contexts/equipped`).then(readIfOk),
  ]);
  const own = asRecords(projects, (project) => contextItem(project.id, project));
  const others = asRecords(equipped, (entry) => contextItem(entry.project_id, asRecord(entry.project)));
  // A context in both lists appears once, as the user's own: a, b and b, c give a, b, c.
  return [...own, ...others.filter(({ id }) => !own.some((item) => item.id === id))];
}

export async function listMeetings(): Promise<Fields[]> {
  const response = await get(apiPath`meetings`, { status: 'done', limit: 50 });
  // Unlike in `listContexts`, a refused request is an error here and not an empty list.
  if (!response.ok) throw new PageError('API_ERROR', `HTTP ${response.status}`);
  const { meetings } = asRecord(await response.json());
  // Copies only these fields, so whatever else the service returns about a meeting doesn't reach
  // the page.
  return asRecords(meetings, ({ id, title, platform, created_at }) => ({
    id,
    title,
    platform,
    date: created_at,
  }));
}

/** Used if the response has no error code. */
const STORAGE_CODES: Partial<Record<number, string>> = {
  401: 'unauthorized',
  403: 'unauthorized',
  404: 'not_found',
  429: 'rate_limited',
};

export const failedResult = (code: string, message: string, more?: Fields) => ({
  ok: false,
  error: { code, message, ...more },
});

/** Reads or changes the stored data of a published page. Never throws. */
export async function runStorageCommand(artifactToken: string | null, command: Fields): Promise<Fields> {
  if (!artifactToken)
    return failedResult('not_published', 'marrowtide.storage requires a published canvas artifact.');
  try {
    const path = apiPath`canvas/artifacts/${artifactToken}/storage`;
    // biome-ignore lint/plugin: the page that has sent the command decides what to do after a failure.
    const response = await fetchAsUser(path, { body: command });
    // A body that isn't JSON counts as empty, so the status alone decides below.
    const answer = asRecord(await response.json().catch(() => null));
    // Needs both signs of success: a good status without `ok: true` in the body is reported as a
    // failure.
    if (response.ok && answer.ok === true) return { ok: true, result: answer.result ?? {} };

    const { status, headers } = response;
    const { code, message, current } = asRecord(answer.error);
    const retryAfter = status === 429 ? Number.parseInt(headers.get('Retry-After') ?? '60', 10) : undefined;
    // The service's own code comes first, then the one for the status. An empty 404 gives
    // `not_found` and "HTTP 404", an empty 500 gives `internal`.
    return failedResult(
      asText(code) ?? STORAGE_CODES[status] ?? 'internal',
      asText(message) ?? `HTTP ${status}`,
      {
        current,
        retryAfter,
      },
    );
  } catch (error) {
    // No token was required above, so a missing session is handled here.
    if (error instanceof NotAuthenticatedError) return failedResult('unauthorized', error.message);
    return failedResult('network_error', (error instanceof Error && error.message) || networkError().message);
  }
}
