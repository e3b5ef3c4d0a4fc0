import { fetchAsUser } from '@/services/fetchAsUser';
import { asRecord, asText, asTexts } from '@/services/parse';
import { type ApiPath, apiPath, DeadlineError, withRequestDeadline } from '@/services/requests';
import { deviceIdHeaders } from './deviceId';

/** What became of a request about an account that signs in with a password. */
export type PasswordAuthResult =
  | { ok: true; status: string | null }
  | {
      ok: false;
      code: string;
      /** 0 when no answer came. */
      httpStatus: number;
      /** Why a password is too weak. */
      reasons: string[];
      /** Which part of the request was wrong. */
      field: string | null;
      /** Through whom the address signs in instead. */
      providers: string[];
      /** The service's own words, for the log. */
      error: string | null;
    };

const DEADLINE_MS = 20_000;
/** The page that a mail's link leads to in the end. */
const next = '/';

export const signUpWithEmail = (email: string, password: string, captchaToken: string | null) =>
  post(apiPath`auth/password/signup`, { email, password, next }, captchaToken);

export const requestPasswordReset = (email: string, captchaToken: string | null) =>
  post(apiPath`auth/password/forgot`, { email }, captchaToken);

export const resendConfirmation = (email: string, captchaToken: string | null) =>
  post(apiPath`auth/password/resend`, { email, next }, captchaToken);

/** The providers through which an address signs in; none when it has a password, is unknown, or nobody answers. */
export async function accountHint(email: string): Promise<string[]> {
  const { reply } = await send(apiPath`auth/password/account-hint`, { email });
  return asTexts(reply.providers);
}

/** Whether the address must use single sign-on. Without an answer it may try its password: the backend decides. */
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
  httpStatus === 429 && code !== 'email_rate_limited' ? 'rate_limited' : (code ?? 'auth_failed');

type Answer = { httpStatus: number; reply: Record<string, unknown> };

/** Never fails: where no answer comes, the reply's code says why. */
async function send(path: ApiPath, body: object): Promise<Answer> {
  try {
    return await withRequestDeadline(async (signal) => {
      const headers = { Accept: 'application/json', ...(await deviceIdHeaders()) };
      // Whatever the status, it is the reply that says how it went.
      // biome-ignore lint/plugin: Nobody is signed in yet who could ask what came of it.
      const response = await fetchAsUser(path, { body, headers, accessToken: null, signal });
      return { httpStatus: response.status, reply: asRecord(await response.json().catch(() => undefined)) };
    }, DEADLINE_MS);
  } catch (error) {
    return { httpStatus: 0, reply: { code: error instanceof DeadlineError ? 'timeout' : 'network' } };
  }
}
