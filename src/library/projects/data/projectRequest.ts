import type { UiText } from '@/i18n/uiText';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';
import { ApiError } from '@/services/apiErrors';
import { type ApiCall, callApi } from '@/services/callApi';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { asRecord } from '@/services/parse';
import type { ApiPath } from '@/services/requests';

export type ProjectText = UiText<typeof libraryProjectTexts>;

export const LOAD_FAILED = 'Projects could not be loaded. Please retry.';

/**
 * Creates an error with one of the `libraryProjectTexts`, which screens translate. `userSafe` means that it may be
 * shown.
 */
export const projectFailure = (text: ProjectText) =>
  Object.assign(new Error(text), { userSafe: true as const });

/** `failure` is the text of the error. `conflict` is thrown instead if the project has changed (409). */
type ProjectCall = ApiCall & { failure?: ProjectText; conflict?: Error };

export function requestProjects(
  path: ApiPath,
  { failure = LOAD_FAILED, conflict, ...call }: ProjectCall = {},
) {
  const parse = (response: unknown) => {
    if (typeof response !== 'object' || response === null) throw projectFailure(LOAD_FAILED);
    return asRecord(response);
  };
  return callApi(path, { ...call, parse }).catch((error) => {
    if (error instanceof NotAuthenticatedError) throw projectFailure('Please sign in again.');
    if (!(error instanceof ApiError)) throw error;
    const { httpStatus } = error;
    if (httpStatus === 409 && conflict) throw Object.assign(conflict, { httpStatus });
    const isOutdated = httpStatus === 409 && call.method === 'PATCH';
    const text = isOutdated
      ? 'This project changed. Cancel and reload the list before trying again.'
      : failure;
    throw Object.assign(projectFailure(text), { httpStatus });
  });
}

export type LibraryProjectSite = { url: string };

/** Returns null unless the site is live and has a web address. */
export function sanitizeSite(site: unknown): LibraryProjectSite | null {
  const { url, status = 'live' } = asRecord(site);
  return status === 'live' && typeof url === 'string' && /^https?:\/\//i.test(url) ? { url } : null;
}

/** The assistant edits projects in chats all the time, so every screen loads them again. */
export const ALWAYS_REFETCH = { staleTime: 0, gcTime: 0, retry: false } as const;
