import { ApiError, parseApiErrorResponse, type Refusal, readRefusal, throwApiError } from './apiErrors';
import { type ApiRequest, type ApiTarget, fetchAsUser } from './fetchAsUser';
import { noteCreatedRecordsIn } from './justCreated';
import { asRecord, parseJson, stripLoneSurrogates } from './parse';
import { READING_DEADLINE_MS, requestCancelled, WRITING_DEADLINE_MS, withRequestDeadline } from './requests';

export type ApiCall = ApiRequest & {
  /** Limits the whole call. By default, files and streams have no limit. */
  deadlineMs?: number;
  /**
   * A refused call's error gets the service's own `error` text, or else this message. Without this, it gets the app's
   * own text.
   */
  fallbackMessage?: string | ((status: number) => string);
  /** Turns a refusal into the caller's own error. */
  toError?: (refusal: Refusal) => Error | null | undefined;
};

/**
 * Makes a JSON request as the signed-in user, and throws an `ApiError` if the service refuses. `parse` receives the
 * response's JSON, or undefined.
 */
export function callApi<Result>(
  target: ApiTarget,
  call: ApiCall & { parse: (body: unknown) => Result },
): Promise<Result>;
/** Without `parse`, resolves to the response's JSON object, or to an empty one. */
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
    // After the caller has stopped waiting, a refusal must not trigger any events.
    if (signal?.aborted) throw requestCancelled();
    const callersError = toError?.(refusal);
    // By the status, callers see whether the service may have made the change.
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
const deadlineOf = (call: ApiCall) =>
  isGet(call) ? READING_DEADLINE_MS : call.form || call.streams ? undefined : WRITING_DEADLINE_MS;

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

  // A page, such as a hotel's login, fails like a server error, as an empty object would look like an empty list.
  const { message } = parseApiErrorResponse({ status: 502 });
  throw new ApiError(message, { status: response.status, text, body: {}, code: null, error: null }, true);
}
