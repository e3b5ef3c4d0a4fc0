import { ApiError, failFromRefusal, parseApiErrorResponse, type Refusal, readRefusal } from './apiErrors';
import { type ApiRequest, type ApiTarget, fetchAsUser } from './fetchAsUser';
import { noteMadeIn } from './justMade';
import { asRecord, parseJson, stripLoneSurrogates } from './parse';
import { READING_DEADLINE_MS, requestCancelled, withRequestDeadline } from './requests';

export type ApiCall = ApiRequest & {
  /**
   * Limits the whole call, from reading the session to the end of the answer. By default a read has a limit,
   * and a change has none.
   */
  deadlineMs?: number;
  /**
   * If this is given, a refusal fails with the service's own `error` text, or with this message if there is
   * none.
   */
  fallbackMessage?: string | ((status: number) => string);
  /** Turns a refusal into an error of the caller's own. If it returns none, the call fails as usual. */
  toError?: (refusal: Refusal) => Error | null | undefined;
};

/**
 * Makes a JSON request as the signed-in user. A refusal throws an `ApiError` whose message may be shown.
 * `parse` receives the answer, or undefined if the answer has no content.
 */
export function callApi<Result>(
  target: ApiTarget,
  call: ApiCall & { parse: (answer: unknown) => Result },
): Promise<Result>;
/** Without `parse`, resolves to the answer as a record, which is empty if the answer has no content. */
export function callApi(target: ApiTarget, call?: ApiCall): Promise<Record<string, unknown>>;
export function callApi(target: ApiTarget, call: ApiCall & { parse?: (answer: unknown) => unknown } = {}) {
  const { deadlineMs = deadlineOf(call), fallbackMessage, toError, parse = asRecord, ...request } = call;

  async function run(signal?: AbortSignal) {
    const response = await fetchAsUser(target, { ...request, signal });
    if (response.ok) {
      const answer = await readAnswer(response, isReading(call), signal);
      if (mayCreateRecords(call)) noteMadeIn(answer);
      return parse(answer);
    }

    const refusal = await readRefusal(response);
    // The caller has stopped waiting, so a late refusal must not trigger any events.
    if (signal?.aborted) throw requestCancelled();
    const ownError = toError?.(refusal);
    // A caller that may retry needs the status: it shows that the service refused, and so changed nothing.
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
const mayCreateRecords = (call: ApiCall) => methodOf(call) === 'POST' && !call.asks;
const deadlineOf = (call: ApiCall) => (isReading(call) ? READING_DEADLINE_MS : undefined);

/** Half an emoji can only come from an escape in the JSON text: UTF-8 can't encode it. */
const MAY_HOLD_HALF_EMOJI = /\\ud[89a-f]/i;
const withWholeEmoji = (_: string, value: unknown) =>
  typeof value === 'string' ? stripLoneSurrogates(value) : value;

async function readAnswer(response: Response, isRead: boolean, signal?: AbortSignal) {
  const text = await response.text().catch((error) => {
    throw signal?.aborted ? requestCancelled() : error;
  });
  const answer = parseJson(text, MAY_HOLD_HALF_EMOJI.test(text) ? withWholeEmoji : undefined);
  if (answer !== undefined || !text.trim()) return answer;
  // The change has been made, even if the service only answers with a plain "OK".
  if (!isRead && !/^\s*</.test(text)) return undefined;

  // This isn't the service's answer, but for example a hotel's login page. Read as an empty record, it would
  // look like an empty list.
  const { message } = parseApiErrorResponse({ status: 502 });
  throw new ApiError(message, { status: response.status, text, body: {}, code: null, error: null }, true);
}
