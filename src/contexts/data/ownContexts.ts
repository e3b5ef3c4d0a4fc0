import { queryOptions, useQuery } from '@tanstack/react-query';
import type { ContextId } from '@/services/ids';
import { asRecords, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { readContextResource, retryContextRead } from './contextReads';
import { readContext } from './contextRecord';

// The service calls a context a project, as in `projectId`.

export async function readOwnContexts(signal?: AbortSignal) {
  const { projects } = await readContextResource(apiPath`projects`, 'Failed to load contexts', signal);
  return asRecords(projects, readContext);
}

/** For components that show other people's latest changes: reloads whenever the user opens them or returns to them. */
export const ALWAYS_STALE = { staleTime: 0 } as const;

/** The user's own contexts, and those shared with them. */
export const useOwnContexts = (options?: typeof ALWAYS_STALE) =>
  useQuery({
    ...options,
    queryKey: queryKeys.projects.list(),
    queryFn: ({ signal }) => readOwnContexts(signal),
    retry: retryContextRead,
  });

export const projectPath = (projectId: ContextId) => apiPath`projects/${projectId}`;

export async function readOwnContext(projectId: ContextId, signal?: AbortSignal) {
  const path = projectPath(projectId);
  // `documents: 0` leaves out the documents, which are loaded separately.
  const { project } = await readContextResource(path, 'Failed to load context', signal, { documents: 0 });
  return isRecord(project) ? readContext(project) : null;
}

export const ownContextQuery = (projectId: ContextId) =>
  queryOptions({
    queryKey: queryKeys.projects.detail(projectId),
    queryFn: ({ signal }) => readOwnContext(projectId, signal),
    retry: retryContextRead,
  });

export const useOwnContext = (projectId: ContextId, options?: typeof ALWAYS_STALE) =>
  useQuery({ ...options, ...ownContextQuery(projectId), enabled: projectId !== '' });
