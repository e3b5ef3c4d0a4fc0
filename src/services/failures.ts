import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { isEnterprisePolicyBlocked, isSsoRequiredError, parseApiErrorResponse } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { asRecord, asText } from './parse';
import { isNotFound } from './queryClient';
import { DeadlineError } from './requests';

/** What a failure means to the user. "offline": the service couldn't be reached. "unclear": any other cause. */
export type FailureMeaning = 'gone' | 'notAllowed' | 'signedOut' | 'offline' | 'unclear';

export function classifyFailure(error: unknown): FailureMeaning {
  if (isNotFound(error)) return 'gone';
  const { httpStatus, status, code } = asRecord(error);
  // The errors of Supabase's table client have a Postgres code instead of a status: 42501 is "insufficient privilege".
  if (httpStatus === 403 || code === '42501') return 'notAllowed';
  if (httpStatus === 401 || error instanceof NotAuthenticatedError) return 'signedOut';
  // `fetch` fails with a `TypeError`, which the Supabase clients turn into an error with an empty code or the status 0.
  const hasNoAnswer = !httpStatus && !code && (error instanceof TypeError || code === '' || status === 0);
  return hasNoAnswer || error instanceof DeadlineError ? 'offline' : 'unclear';
}

export const isRetryPointless = (error: unknown) => ['gone', 'notAllowed'].includes(classifyFailure(error));

/** Returns undefined if the cause is unclear. */
export function explainFailure(error: unknown): string | undefined {
  const meaning = classifyFailure(error);
  const code = asText(asRecord(error).code);
  // An organisation's rules have a more exact message.
  if (meaning === 'notAllowed' && (isEnterprisePolicyBlocked({ code }) || isSsoRequiredError({ code })))
    return parseApiErrorResponse({ status: 403, body: JSON.stringify({ code }) }).message;
  return meaning === 'unclear' ? undefined : currentCopy(getFailuresCopy)[meaning];
}
