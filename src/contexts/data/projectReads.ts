/*
 * Reads project resources with a shared deadline and error type, and decides which failed reads
 * are worth another try.
 */
import { ApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { type ApiPath, isRequestCancelled, type Query } from '@/services/requests';

const READ_DEADLINE_MS = 20_000;

/** A refusal fails with `fallbackMessage` and its status, never with the service's text. */
export const readProjectResource = (
  path: ApiPath,
  fallbackMessage: string,
  signal?: AbortSignal,
  query?: Query,
) =>
  callApi(path, {
    query,
    signal,
    deadlineMs: READ_DEADLINE_MS,
    toError: (refusal) => new ApiError(fallbackMessage, refusal, false),
  });

export function isPermanentProjectReadError(error: unknown) {
  if (isRequestCancelled(error) || error instanceof NotAuthenticatedError) return true;
  const status = error instanceof ApiError ? error.httpStatus : 0;
  // For example, 403 and 404 are permanent, while 408, 429, 500 and errors without a status may
  // pass.
  return status >= 400 && status < 500 && status !== 408 && status !== 429;
}

/**
 * React Query passes 0 after the first failure, so a read is tried twice at most.
 */
export const retryProjectRead = (failures: number, error: unknown) =>
  failures < 1 && !isPermanentProjectReadError(error);
