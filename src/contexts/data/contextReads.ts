import { ApiError, hasStatus } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import type { ContextId } from '@/services/ids';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { ApiPath, Query } from '@/services/requests';
import { readUntil } from '@/services/showChange';

const READ_DEADLINE_MS = 20_000;

/** An error has `fallbackMessage` and the status, but never the service's own text. */
export const readContextResource = (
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

export const retryContextRead = (failures: number, error: unknown) =>
  failures < 1 && !isPermanentFailure(error);

/** Reloads the parts of a context that are on the screen. Other tabs reload theirs when they are opened. */
export const refreshContext = (contextId: ContextId) =>
  queryClient.invalidateQueries(
    { predicate: ({ queryKey }) => queryKey.includes(contextId) },
    { cancelRefetch: false },
  );

/** If the user may no longer change the context, reads it again, so that its screen shows this. */
export const reloadContextIfRefused = <Result>(contextId: ContextId, request: Promise<Result>) =>
  request.catch((error) => {
    // At first, the service may still return the context. So its own screen and its public page are read until the
    // service refuses.
    if (isContextRefused(error))
      for (const { detail } of [queryKeys.projects, queryKeys.contexts])
        void readUntil(detail(contextId), (state) => isContextRefused(state?.error));
    throw error;
  });

/** Whether the user has lost access to the context. Loaded data must then be hidden as well. */
export const isContextRefused = (error: unknown) =>
  error instanceof NotAuthenticatedError || hasStatus(error, 401, 403, 404);
