/*
 * Returns true for cancelled requests, missing sign-in and 4xx statuses except 408 and 429; any
 * other error counts as status 0.
 */
import { ApiError } from './apiErrors';
import { NotAuthenticatedError } from './fetchAsUser';
import { isRequestCancelled } from './requests';

export function isPermanentFailure(error: unknown) {
  if (isRequestCancelled(error) || error instanceof NotAuthenticatedError) return true;
  const status = error instanceof ApiError ? error.httpStatus : 0;
  return status >= 400 && status < 500 && status !== 408 && status !== 429;
}
