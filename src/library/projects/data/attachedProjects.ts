/*
 * Reads and changes the links between a chat and its projects. Loading, attaching, changing and
 * detaching share one path per chat, and a change counts as done only when the response confirms
 * it. The loaded list and `showAttached` use the same query key, so a project shown early appears
 * in the list that screens already read.
 */
import { queryOptions } from '@tanstack/react-query';
import type { LibraryProjectId } from '@/services/ids';
import { makeSure } from '@/services/makeOnce';
import { asRecord, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { showNew } from '@/services/showChange';
import type { LibraryProject } from './libraryProjects';
import {
  ALWAYS_REFETCH,
  type LibraryProjectSite,
  projectFailure,
  requestProjects,
  sanitizeSite,
} from './projectRequest';

export type AttachedProject = {
  id: LibraryProjectId;
  title: string | null;
  /** Whether the chat's new work goes into this project. */
  is_primary: boolean;
  /**
   * Null unless the site is live and has a web address.
   */
  site: LibraryProjectSite | null;
};

export const ATTACH_FAILED =
  'The project could not be attached. Wait for the current response to finish, then retry.';
export const CHANGE_FAILED =
  'The project could not be updated. Wait for the current response to finish, then retry.';

/**
 * The operations on this path differ only in their method and body.
 */
const linksPath = (chatId: string) => apiPath`chats/${chatId}/project-links`;

/**
 * One entry without a text id or a boolean `is_primary` fails the whole list. A missing title or
 * site is accepted and becomes null.
 */
export async function listAttachedLibraryProjects(
  chatId: string,
  signal?: AbortSignal,
): Promise<AttachedProject[]> {
  const { projects } = await requestProjects(linksPath(chatId), { signal });
  const invalidResponse = projectFailure('Attached projects could not be loaded. Please retry.');
  if (!Array.isArray(projects)) throw invalidResponse;
  return projects.map(asRecord).map(({ id, title, is_primary, site }) => {
    if (typeof id !== 'string' || typeof is_primary !== 'boolean') throw invalidResponse;
    return { id, is_primary, title: asText(title), site: sanitizeSite(site) };
  });
}

/**
 * Passing on `signal` lets the query cancel a request that is no longer needed.
 */
export const attachedProjectsQuery = (chatId: string) =>
  queryOptions({
    ...ALWAYS_REFETCH,
    queryKey: queryKeys.library.attached(chatId),
    queryFn: ({ signal }) => listAttachedLibraryProjects(chatId, signal),
  });

/**
 * Resolves only for `attached: true`. A response such as `{ attached: false }` rejects, even
 * though the request itself went through.
 */
export async function attachLibraryProject(chatId: string, projectId: LibraryProjectId) {
  const { attached } = await makeSure(() =>
    requestProjects(linksPath(chatId), { body: { projectId }, failure: ATTACH_FAILED }),
  );
  if (attached !== true) throw projectFailure('The project attachment could not be confirmed. Please retry.');
}

/** Shows a newly attached project before the service lists it. */
export const showAttached = (
  chatId: string,
  { id, title, site = null }: Pick<LibraryProject, 'id' | 'title' | 'site'>,
  is_primary = false,
) => showNew<AttachedProject>(queryKeys.library.attached(chatId), { id, title, site, is_primary }, 'last');

/**
 * Each action has its own proof: "primary" must return this project's id as `primaryProjectId`,
 * and "detach" must return `attached: false`. A response that lacks the field counts as
 * unconfirmed.
 */
export async function changeLibraryProjectLink(
  chatId: string,
  projectId: LibraryProjectId,
  action: 'primary' | 'detach',
) {
  const response = await makeSure(() =>
    requestProjects(linksPath(chatId), {
      method: action === 'primary' ? 'PATCH' : 'DELETE',
      body: { projectId },
      failure: CHANGE_FAILED,
    }),
  );
  const isConfirmed =
    action === 'primary' ? response.primaryProjectId === projectId : response.attached === false;
  if (!isConfirmed) throw projectFailure('The project change could not be confirmed. Please reload.');
}
