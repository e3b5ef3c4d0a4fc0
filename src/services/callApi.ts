import { ApiError, parseApiErrorResponse, type Refusal, readRefusal, throwApiError } from './apiErrors';
import { type ApiRequest, type ApiTarget, fetchAsUser } from './fetchAsUser';
import { noteCreatedRecordsIn } from './justCreated';
import { asRecord, parseJson, stripLoneSurrogates } from './parse';
import { READING_DEADLINE_MS, requestCancelled, withRequestDeadline } from './requests';

export type ApiCall = ApiRequest & {
  /** Limits the whole call, up to the end of the response. By default, only a GET has a limit. */
  deadlineMs?: number;
  /**
   * Gives the error of a refused call the service's own `error` text, or else this message. By default, the app's own
   * text is used.
   */
  fallbackMessage?: string | ((status: number) => string);
  /** Turns a refusal into the caller's own error. If it returns nothing, the call fails as usual. */
  toError?: (refusal: Refusal) => Error | null | undefined;
};

/**
 * Makes a JSON request as the signed-in user, and throws an `ApiError` if the service refuses. `parse` receives the
 * JSON of the response, or undefined if there is none.
 */
export function callApi<Result>(
  target: ApiTarget,
  call: ApiCall & { parse: (body: unknown) => Result },
): Promise<Result>;
/** Without `parse`, resolves to the JSON object of the response, which is empty if there is no content. */
export function callApi(target: ApiTarget, call?: ApiCall): Promise<Record<string, unknown>>;
export function callApi(target: ApiTarget, call: ApiCall & { parse?: (body: unknown) => unknown } = {}) {
  const { deadlineMs = deadlineOf(call), fallbackMessage, toError, parse = asRecord, ...request } = call;

  async function run(signal?: AbortSignal) {
    const response = await fetchAsUser(target, { ...request, signal });
    if (response.ok) {
      const body = await readBody(response, isGet(call), signal);
      if (mayCreateRecords(call)) noteCreatedRecordsIn(body);
      return parse(body);
    }

    const refusal = await readRefusal(response);
    // The caller has stopped waiting, so a late refusal must not trigger any events.
    if (signal?.aborted) throw requestCancelled();
    const callersError = toError?.(refusal);
    // The status shows callers that the service has refused, and so changed nothing.
    if (callersError) throw Object.assign(callersError, { httpStatus: refusal.status });
    const fallback =
      typeof fallbackMessage === 'function' ? fallbackMessage(refusal.status) : fallbackMessage;
    return throwApiError(refusal, fallback);
  }

  return deadlineMs === undefined
    ? run(request.signal)
    : withRequestDeadline(run, deadlineMs, request.signal);
}

const methodOf = ({ body, form, method = body || form ? 'POST' : 'GET' }: ApiCall) => method;
const isGet = (call: ApiCall) => methodOf(call) === 'GET';
const mayCreateRecords = (call: ApiCall) => methodOf(call) === 'POST' && !call.changesNothing;
const deadlineOf = (call: ApiCall) => (isGet(call) ? READING_DEADLINE_MS : undefined);

/** An escaped half of an emoji, such as "\ud83d". It can't arrive in any other way, because UTF-8 can't encode it. */
const HALF_EMOJI_ESCAPE = /\\ud[89a-f]/i;
const withWholeEmoji = (_: string, value: unknown) =>
  typeof value === 'string' ? stripLoneSurrogates(value) : value;

async function readBody(response: Response, isGetCall: boolean, signal?: AbortSignal) {
  const text = await response.text().catch((error) => {
    throw signal?.aborted ? requestCancelled() : error;
  });
  const body = parseJson(text, HALF_EMOJI_ESCAPE.test(text) ? withWholeEmoji : undefined);
  if (body !== undefined || !text.trim()) return body;
  // A change may be confirmed with plain text, such as "OK".
  if (!isGetCall && !/^\s*</.test(text)) return undefined;

  // The response is a page, for example a hotel's login. An empty object would look like an empty list, so this fails
  // like a server error.
  const { message } = parseApiErrorResponse({ status: 502 });
  throw new ApiError(message, { status: response.status, text, body: {}, code: null, error: null }, true);
}
