import { type InfiniteData, keepPreviousData, useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { createStore } from '@/services/createStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import {
  fetchWorkspaceSite,
  type LibraryProject,
  type LibraryProjectPage,
  listLibraryProjects,
} from './libraryProjects';
import { ALWAYS_REFETCH } from './projectRequest';

type ProjectPages = InfiniteData<LibraryProjectPage, number>;

const ALL_LISTS = { queryKey: queryKeys.library.projectLists };

export function useLibraryProjects(search: string, { enabled = true, keepsPrevious = false } = {}) {
  const query = useInfiniteQuery({
    ...ALWAYS_REFETCH,
    queryKey: queryKeys.library.projects(search),
    queryFn: ({ pageParam, signal }) => listLibraryProjects(search, pageParam, signal),
    initialPageParam: 0,
    getNextPageParam: (page) => page.nextOffset,
    placeholderData: keepsPrevious ? keepPreviousData : undefined,
    enabled,
  });
  return { query, projects: joinProjects(query.data) };
}

/** Joins the pages. A project that appears twice keeps its first position, with its newest data. */
function joinProjects(data?: { pages: LibraryProjectPage[] }) {
  const newest = new Map(
    data?.pages.flatMap(({ projects }) => projects.map((project) => [project.id, project] as const)),
  );
  return [...newest.values()];
}

/** Changes with every reload, so that screens can show the beginning of the list again. */
export const projectReloads = createStore(0);

export function reloadProjects() {
  projectReloads.set((count) => count + 1);
  queryClient.setQueriesData<ProjectPages>(
    ALL_LISTS,
    (data) => data && { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) },
  );
  return queryClient.invalidateQueries(ALL_LISTS);
}

/** Fetches the project's website if the list doesn't contain it. A failure isn't shown. */
export function useProjectSite({ site, workspace_project_id: workspaceId }: LibraryProject) {
  const { data } = useQuery({
    queryKey: queryKeys.library.site(workspaceId),
    queryFn: ({ signal }) => fetchWorkspaceSite(workspaceId ?? '', signal),
    enabled: site === undefined && workspaceId !== null,
    retry: false,
  });
  return site === undefined ? (data ?? null) : site;
}
