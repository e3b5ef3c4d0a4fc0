import { fetchAsUser } from '@/services/fetchAsUser';
import { asRecord, asText, asTexts } from '@/services/parse';
import { type ApiPath, apiPath, DeadlineError, withRequestDeadline } from '@/services/requests';
import { deviceIdHeaders } from './deviceId';

export type PasswordAuthResult =
  /** `status` is "signed_in" or "confirmation_sent", for example. */
  | { ok: true; status: string | null }
  | {
      ok: false;
      code: string;
      /** 0 if there was no response. */
      httpStatus: number;
      /** Why the password is too weak. */
      reasons: string[];
      field: string | null;
      /** The providers with which the address signs in instead. */
      providers: string[];
      /** The service's own message, which users don't see. */
      error: string | null;
    };

const DEADLINE_MS = 20_000;
/** The page to which the link in an email leads after the confirmation. */
const next = '/';

export const signUpWithEmail = (email: string, password: string, captchaToken: string | null) =>
  post(apiPath`auth/password/signup`, { email, password, next }, captchaToken);

export const requestPasswordReset = (email: string, captchaToken: string | null) =>
  post(apiPath`auth/password/forgot`, { email }, captchaToken);

export const resendConfirmation = (email: string, captchaToken: string | null) =>
  post(apiPath`auth/password/resend`, { email, next }, captchaToken);

/**
 * Returns the providers with which an address signs in. Empty if it has a password or is unknown, and after a failure.
 */
export async function accountHint(email: string): Promise<string[]> {
  const { reply } = await send(apiPath`auth/password/account-hint`, { email });
  return asTexts(reply.providers);
}

/** Returns whether the address must use single sign-on. After a failed request, the user may try their password. */
export async function ssoEnforcedFor(email: string): Promise<boolean> {
  const { httpStatus, reply } = await send(apiPath`auth/check-sso`, { email });
  return isSuccess(httpStatus) && reply.enforce_sso === true;
}

async function post(path: ApiPath, body: object, captchaToken: string | null): Promise<PasswordAuthResult> {
  const { httpStatus, reply } = await send(path, captchaToken ? { ...body, captchaToken } : body);
  if (reply.ok === true) return { ok: true, status: asText(reply.status) };
  return {
    ok: false,
    code: failureCode(httpStatus, asText(reply.code)),
    httpStatus,
    reasons: asTexts(reply.reasons),
    field: asText(reply.field),
    providers: asTexts(reply.providers),
    error: asText(reply.error),
  };
}

const isSuccess = (httpStatus: number) => httpStatus >= 200 && httpStatus < 300;

const failureCode = (httpStatus: number, code: string | null) =>
  // "email_rate_limited" has a message of its own.
  httpStatus === 429 && code !== 'email_rate_limited' ? 'rate_limited' : (code ?? 'auth_failed');

type ServiceReply = { httpStatus: number; reply: Record<string, unknown> };

/** Never rejects: if there is no response, the reply's code says why. */
async function send(path: ApiPath, body: object): Promise<ServiceReply> {
  try {
    return await withRequestDeadline(async (signal) => {
      const headers = { Accept: 'application/json', ...(await deviceIdHeaders()) };
      // biome-ignore lint/plugin: Before the sign-in, the app can't ask whether the request has succeeded.
      const response = await fetchAsUser(path, { body, headers, accessToken: null, signal });
      return { httpStatus: response.status, reply: asRecord(await response.json().catch(() => undefined)) };
    }, DEADLINE_MS);
  } catch (error) {
    return { httpStatus: 0, reply: { code: error instanceof DeadlineError ? 'timeout' : 'network' } };
  }
}
