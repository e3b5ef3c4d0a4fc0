// `readRefusal` reads the response to a refused request, and `throwApiError` turns it into an `ApiError`.

import { getChatSetupCopy } from '@/i18n/chatSetup.copy';
import type { UiLocale } from '@/i18n/locales';
import { getUploadMediaCopy, type UploadMediaCopy } from '@/i18n/uploadMedia.copy';
import { emitAppEvent } from './appEvents';
import { asRecord, asText, parseJson } from './parse';

/** `message` is one of the app's own texts, `code` the service's error code. */
export type ParsedApiError = { message: string; code: string | null };

/** An error with one of the app's own texts for the user. */
export type UserSafeApiError = Error & { userSafe: true; code: string | null; httpStatus?: number };

type MessageOf = (locale: string) => string;

const apiText =
  (key: keyof UploadMediaCopy['api']): MessageOf =>
  (locale) =>
    getUploadMediaCopy(locale).api[key];

/** For codes with null, the HTTP status decides the text. */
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

/** A response with a status outside 200-299. */
export type Refusal = {
  status: number;
  text: string;
  /** The parsed `text`. Empty if that isn't a JSON object. */
  body: Record<string, unknown>;
  code: string | null;
  /** The service's own wording. */
  error: string | null;
};

export async function readRefusal(response: Response): Promise<Refusal> {
  const text = await response.text().catch(() => '');
  const body = asRecord(parseJson(text));
  const code = asText(body.code)?.trim() ?? null;
  return { status: response.status, text, body, code, error: asText(body.error) };
}

export class ApiError extends Error {
  readonly httpStatus: number;
  readonly code: string | null;
  readonly userSafe: boolean;
  /** Private, so that it isn't logged with the error: it may quote the user. */
  readonly #body: Record<string, unknown>;

  constructor(message: string, { status, code, body }: Refusal, userSafe = false) {
    super(message);
    this.httpStatus = status;
    this.code = code;
    this.#body = body;
    this.userSafe = userSafe;
  }

  /** The name of `httpStatus` in Supabase's errors. */
  get status() {
    return this.httpStatus;
  }

  get body() {
    return this.#body;
  }
}

export const hasStatus = (error: unknown, ...statuses: number[]): error is ApiError =>
  error instanceof ApiError && statuses.includes(error.httpStatus);

/**
 * By default, the message is one of the app's own texts (`userSafe`). With `fallbackMessage`, it is the service's text,
 * or else the fallback. A refusal by the organisation's rules also emits an app event.
 */
export function throwApiError(refusal: Refusal, fallbackMessage?: string): never {
  if (isSsoRequiredError(refusal)) emitAppEvent('enterprise-sso-required');
  if (isEnterprisePolicyBlocked(refusal)) emitAppEvent('enterprise-policy-changed');
  if (fallbackMessage !== undefined) throw new ApiError(refusal.error ?? fallbackMessage, refusal);
  const { message } = parseApiErrorResponse({ status: refusal.status, body: refusal.text });
  throw new ApiError(message, refusal, true);
}

export const throwResponseError = async (response: Response): Promise<never> =>
  throwApiError(await readRefusal(response));

export function getUserFacingErrorMessage(error: unknown, fallback: string): string {
  const isUserSafe = error instanceof Error && 'userSafe' in error && error.userSafe === true;
  return (isUserSafe && error.message.trim()) || fallback;
}
