import { currentCopy } from '@/i18n/copy';
import { getFailuresCopy } from '@/i18n/failures.copy';
import { isEnterprisePolicyBlocked, isSsoRequiredError, parseApiErrorResponse } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { asRecord, asText } from './parse';
import { isGone } from './queryClient';
import { DeadlineError } from './requests';

/** What a failure means to its reader. An "unclear" one is something to try again. */
export type FailureMeaning = 'gone' | 'notAllowed' | 'signedOut' | 'noLine' | 'unclear';

export function meaningOf(error: unknown): FailureMeaning {
  if (isGone(error)) return 'gone';
  const { httpStatus, code } = asRecord(error);
  // The platform's tables refuse with a code in place of the status.
  if (httpStatus === 403 || code === '42501') return 'notAllowed';
  if (httpStatus === 401 || error instanceof NotAuthenticatedError) return 'signedOut';
  const hasNoAnswer = !httpStatus && !code && (error instanceof TypeError || code === '');
  return hasNoAnswer || error instanceof DeadlineError ? 'noLine' : 'unclear';
}

/** Whether asking again can't change it: the record is gone, or this user may not have it. */
export const isFinal = (error: unknown) => ['gone', 'notAllowed'].includes(meaningOf(error));

/** A sentence that says what has happened, where the failure tells. */
export function explainFailure(error: unknown): string | undefined {
  const meaning = meaningOf(error);
  const code = asText(asRecord(error).code);
  // The rules of an organisation have words of their own.
  if (meaning === 'notAllowed' && (isEnterprisePolicyBlocked({ code }) || isSsoRequiredError({ code })))
    return parseApiErrorResponse({ status: 403, body: JSON.stringify({ code }) }).message;
  return meaning === 'unclear' ? undefined : currentCopy(getFailuresCopy)[meaning];
}
