import { getChatSetupCopy } from '@/i18n/chatSetup.copy';
import type { UiLocale } from '@/i18n/locales';
import { getUploadMediaCopy, type UploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { emitAppEvent } from './appEvents';
import { asRecord, asText, parseJson } from './parse';

/** A failed response: a text to show, never the service's own wording, and the service's code. */
export type ParsedApiError = { message: string; code: string | null };

/** An error whose message may be shown to the user. */
export type UserSafeApiError = Error & { userSafe: true; code: string | null; httpStatus?: number };

type MessageOf = (locale: string) => string;

const apiText =
  (key: keyof UploadMediaCopy['api']): MessageOf =>
  (locale) =>
    getUploadMediaCopy(locale).api[key];

/** The codes this app knows. Those without a text of their own are described by the HTTP status. */
const messageByCode = new Map<string, MessageOf | null>([
  ['ENTERPRISE_POLICY_BLOCKED', apiText('enterprisePolicyBlocked')],
  ['SSO_REQUIRED', apiText('ssoRequired')],
  ['PUBLIC_SHARING_ENTERPRISE_BLOCKED', apiText('publicSharingBlocked')],
  ['UNLISTED_SHARING_ENTERPRISE_BLOCKED', apiText('unlistedSharingBlocked')],
  ['ENTERPRISE_TENANT_RATE_LIMIT', apiText('tenantRateLimited')],
  ['HISTORY_UNAVAILABLE', (locale) => getChatSetupCopy(locale).historyUnavailable],
  ['ATTACHMENT_SCOPE_UNAVAILABLE', (locale) => getChatSetupCopy(locale).attachmentScopeUnavailable],
  ['ATTACHMENT_EXTRACTION_FAILED', null],
  ['EXTRACTION_ALREADY_PROCESSING', null],
  ['DOCUMENT_LIMIT_REACHED', null],
  ['FILE_TOO_LARGE', null],
  ['INVALID_FILE', null],
  ['UNSUPPORTED_FILE_TYPE', null],
  ['NO_IMAGE_OUTPUT', null],
]);

const messageByStatus = new Map<number, MessageOf>([
  [401, apiText('sessionExpired')],
  [403, apiText('permissionDenied')],
  [429, apiText('rateLimited')],
]);

const POLICY_CODES = [
  'ENTERPRISE_POLICY_BLOCKED',
  'PUBLIC_SHARING_ENTERPRISE_BLOCKED',
  'UNLISTED_SHARING_ENTERPRISE_BLOCKED',
];

let errorLocale: string = 'en';

export function setApiErrorLocale(locale: UiLocale) {
  errorLocale = locale;
}

export function parseApiErrorResponse(failure: {
  status: number;
  body?: string | null;
  locale?: string;
}): ParsedApiError {
  const { status, body, locale = errorLocale } = failure;
  const code = asText(asRecord(parseJson(body)).code)?.trim() ?? null;
  const messageOf =
    messageByCode.get(code ?? '') ??
    messageByStatus.get(status) ??
    apiText(status >= 500 ? 'serverFailure' : 'requestFailed');
  return { message: messageOf(locale), code };
}

export const isSsoRequiredError = ({ code }: Pick<ParsedApiError, 'code'>) => code === 'SSO_REQUIRED';

export const isEnterprisePolicyBlocked = ({ code }: Pick<ParsedApiError, 'code'>) =>
  code !== null && POLICY_CODES.includes(code);

export const createUserSafeApiError = ({ message, code }: ParsedApiError): UserSafeApiError =>
  Object.assign(new Error(message), { userSafe: true as const, code });

/** A response outside 200-299, read. */
export type Refusal = {
  status: number;
  text: string;
  /** Empty unless the text is a JSON object. */
  body: Record<string, unknown>;
  /** The body's `code`. */
  code: string | null;
  /** The body's `error`: the service's own wording. */
  error: string | null;
};

export async function readRefusal(response: Response): Promise<Refusal> {
  const text = await response.text().catch(() => '');
  const body = asRecord(parseJson(text));
  const code = asText(body.code)?.trim() ?? null;
  return { status: response.status, text, body, code, error: asText(body.error) };
}

/** The service refused a call. */
export class ApiError extends Error {
  readonly httpStatus: number;
  readonly code: string | null;
  /** Whether the message is one of the app's own texts for the user. */
  readonly userSafe: boolean;
  readonly #body: Record<string, unknown>;

  constructor(message: string, { status, code, body }: Refusal, userSafe = false) {
    super(message);
    this.httpStatus = status;
    this.code = code;
    this.#body = body;
    this.userSafe = userSafe;
  }

  /** The name by which the platform client's errors tell it. */
  get status() {
    return this.httpStatus;
  }

  /** No plain field: it may quote the user, and must not get into logs and reports with the error. */
  get body() {
    return this.#body;
  }
}

export const hasStatus = (error: unknown, ...statuses: number[]): error is ApiError =>
  error instanceof ApiError && statuses.includes(error.httpStatus);

/**
 * How every call ends that the service refused: organisation rules that changed are told to the app
 * first. With a fallback, the message is the service's own wording, or else the fallback.
 */
export function failFromRefusal(refusal: Refusal, fallbackMessage?: string): never {
  if (isSsoRequiredError(refusal)) emitAppEvent('enterprise-sso-required');
  if (isEnterprisePolicyBlocked(refusal)) emitAppEvent('enterprise-policy-changed');
  if (fallbackMessage !== undefined) throw new ApiError(refusal.error ?? fallbackMessage, refusal);
  const { message } = parseApiErrorResponse({ status: refusal.status, body: refusal.text });
  throw new ApiError(message, refusal, true);
}

export const failFromResponse = async (response: Response): Promise<never> =>
  failFromRefusal(await readRefusal(response));

/** The error's own text when it was written for the user, else the caller's. */
export function getUserFacingErrorMessage(error: unknown, fallback: string): string {
  const isUserSafe = error instanceof Error && 'userSafe' in error && error.userSafe === true;
  return (isUserSafe && error.message.trim()) || fallback;
}
