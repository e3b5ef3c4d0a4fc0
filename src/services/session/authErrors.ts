/*
 * Tells a session that has ended from a service that can't be reached, by an error's name, code,
 * status or message. The first calls for a new sign-in, the second says nothing about the session.
 */
import { asRecord } from '../parse';

const MISSING_SESSION_CODES = [
  'refresh_token_not_found',
  'refresh_token_already_used',
  'session_not_found',
  'session_expired',
  // The refresh token is malformed.
  'validation_failed',
];

/**
 * Case-sensitive. A missing message becomes 'undefined', which contains none of the parts used
 * here.
 */
const hasMessage = (message: unknown, ...parts: string[]) =>
  parts.some((part) => String(message).includes(part));

/** Whether the session is gone for good, so that the user has to sign in again. */
export function isMissingSessionError(error: unknown): boolean {
  const { name, code, message } = asRecord(error);
  return (
    name === 'AuthSessionMissingError' ||
    MISSING_SESSION_CODES.includes(String(code)) ||
    hasMessage(message, 'Auth session missing', 'Refresh Token Not Found', 'Invalid Refresh Token')
  );
}

/**
 * Narrower than `isMissingSessionError`: the codes `session_expired` and `validation_failed` alone
 * don't count.
 */
export function isRefreshTokenRevokedError(error: unknown): boolean {
  const { code, message } = asRecord(error);
  return (
    code === 'refresh_token_not_found' ||
    hasMessage(message, 'Invalid Refresh Token', 'Refresh Token Not Found', 'refresh_token_not_found')
  );
}

/**
 * A `TokenNotRenewedError` counts too, as it keeps the name 'TypeError' and has the message
 * 'Network request failed'.
 */
export function isUnreachableAuthError(error: unknown): boolean {
  const { name, status, message } = asRecord(error);
  return (
    name === 'AuthRetryableFetchError' ||
    status === 0 ||
    (name === 'TypeError' && message === 'Network request failed')
  );
}
