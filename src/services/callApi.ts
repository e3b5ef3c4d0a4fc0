import { ApiError, failFromRefusal, parseApiErrorResponse, type Refusal, readRefusal } from './apiErrors';
import { type ApiRequest, type ApiTarget, fetchAsUser } from './fetchAsUser';
import { noteMadeIn } from './justMade';
import { asRecord, parseJson, stripLoneSurrogates } from './parse';
import { READING_DEADLINE_MS, requestCancelled, withRequestDeadline } from './requests';

export type ApiCall = ApiRequest & {
  /** For all of it, from reading the session to the end of the answer. Without one a change waits. */
  deadlineMs?: number;
  /** A refusal then fails with the service's own `error` text, or with this where it sent none. */
  fallbackMessage?: string | ((status: number) => string);
  /** Makes the caller's own error of a refusal. Where it makes none, the call fails as usual. */
  toError?: (refusal: Refusal) => Error | null | undefined;
};

/**
 * A JSON call by the signed-in user. A refusal fails with an `ApiError` whose message may be shown.
 * `parse` reads the answer, which is undefined where there is no content.
 */
export function callApi<Result>(
  target: ApiTarget,
  call: ApiCall & { parse: (answer: unknown) => Result },
): Promise<Result>;
/** Without `parse` the answer is a record, an empty one where there is no content. */
export function callApi(target: ApiTarget, call?: ApiCall): Promise<Record<string, unknown>>;
export function callApi(target: ApiTarget, call: ApiCall & { parse?: (answer: unknown) => unknown } = {}) {
  const { deadlineMs = deadlineOf(call), fallbackMessage, toError, parse = asRecord, ...request } = call;

  async function run(signal?: AbortSignal) {
    const response = await fetchAsUser(target, { ...request, signal });
    if (response.ok) {
      const answer = await readAnswer(response, isReading(call), signal);
      if (mayMake(call)) noteMadeIn(answer);
      return parse(answer);
    }

    const refusal = await readRefusal(response);
    // Nobody waits for a late refusal, and it must set nothing off.
    if (signal?.aborted) throw requestCancelled();
    const ownError = toError?.(refusal);
    // Whoever may send it again asks for the status: a refusal changed nothing.
    if (ownError) throw Object.assign(ownError, { httpStatus: refusal.status });
    const fallback =
      typeof fallbackMessage === 'function' ? fallbackMessage(refusal.status) : fallbackMessage;
    return failFromRefusal(refusal, fallback);
  }

  return deadlineMs === undefined
    ? run(request.signal)
    : withRequestDeadline(run, deadlineMs, request.signal);
}

const methodOf = ({ body, form, method = body || form ? 'POST' : 'GET' }: ApiCall) => method;
const isReading = (call: ApiCall) => methodOf(call) === 'GET';
const mayMake = (call: ApiCall) => methodOf(call) === 'POST' && !call.asks;
const deadlineOf = (call: ApiCall) => (isReading(call) ? READING_DEADLINE_MS : undefined);

/** Only an escape can bring one: UTF-8 has no half emoji. */
const MAY_HOLD_HALF_EMOJI = /\\ud[89a-f]/i;
const withWholeEmoji = (_: string, value: unknown) =>
  typeof value === 'string' ? stripLoneSurrogates(value) : value;

async function readAnswer(response: Response, isRead: boolean, signal?: AbortSignal) {
  const text = await response.text().catch((error) => {
    throw signal?.aborted ? requestCancelled() : error;
  });
  const answer = parseJson(text, MAY_HOLD_HALF_EMOJI.test(text) ? withWholeEmoji : undefined);
  if (answer !== undefined || !text.trim()) return answer;
  // A change is made, even if the service only says "OK" to it.
  if (!isRead && !/^\s*</.test(text)) return undefined;

  // Such as a hotel's login page: read as an empty record, it would pass for an empty list.
  const { message } = parseApiErrorResponse({ status: 502 });
  throw new ApiError(message, { status: response.status, text, body: {}, code: null, error: null }, true);
}
