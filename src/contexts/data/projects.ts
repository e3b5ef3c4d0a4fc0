/*
 * Loads the list of projects or a single one and keeps them in React Query's cache. Both hooks
 * pass on the query's signal, so an abandoned read can be cancelled, and share one retry rule.
 * Records are converted by `readContext` before they are cached.
 */
import { useQuery } from '@tanstack/react-query';
import { asRecords, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { readContext } from './contextRecord';
import { readProjectResource, retryProjectRead } from './projectReads';

export async function readProjects(signal?: AbortSignal) {
  const { projects } = await readProjectResource(apiPath`projects`, 'Failed to load contexts', signal);
  return asRecords(projects, readContext);
}

/** The user's own contexts, and those shared with them. */
export const useProjects = () =>
  useQuery({
    queryKey: queryKeys.projects.list(),
    queryFn: ({ signal }) => readProjects(signal),
    retry: retryProjectRead,
  });

export const projectPath = (projectId: string) => apiPath`projects/${projectId}`;

/** Null where the service answers without one. */
export const useProject = (projectId: string) =>
  useQuery({
    queryKey: queryKeys.projects.detail(projectId),
    async queryFn({ signal }) {
      const path = projectPath(projectId);
      // Asks for the project without its documents.
      const { project } = await readProjectResource(path, 'Failed to load context', signal, { documents: 0 });
      // React Query treats an undefined result as a failure, so a missing project has to be null.
      return isRecord(project) ? readContext(project) : null;
    },
    enabled: projectId !== '',
    retry: retryProjectRead,
  });
