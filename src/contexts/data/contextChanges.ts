// The service calls a context a project, and so do `projectId` and `queryKeys.projects`.

import { type QueryKey, useMutation } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { fetchAsUser } from '@/services/fetchAsUser';
import type { ContextId } from '@/services/ids';
import { makeSure } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asRecord, asText, isRecord } from '@/services/parse';
import { forgetRecord, queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { showChange, showNew } from '@/services/showChange';
import { deleteContextUntilComplete } from './contextDeletion';
import { readContext } from './contextRecord';
import { projectPath, readOwnContexts } from './ownContexts';

/**
 * Marks the queries whose keys start with one of these as stale and refetches those in use. It
 * doesn't wait for the responses, so the caller goes on while the old data is still shown.
 */
export function invalidateQueries(...keys: QueryKey[]) {
  for (const queryKey of keys) void queryClient.invalidateQueries({ queryKey });
}

export type NewContext = { name: string; description?: string; icon: string; color: string };

export const NEW_CONTEXT_COLOR = '#6366f1';

const publishPath = (projectId: ContextId) => apiPath`projects/${projectId}/publish`;

const CREATE_FAILED = 'Failed to create context';

export const useCreateContext = () =>
  useMutation({
    // The key contains the body's JSON, so two attempts with the same fields share it, and a
    // change of one letter makes another. In the search for a lost context, a missing description
    // equals an empty one, as both become ''. A context without a valid `updated_at` never
    // matches, because comparing NaN with `firstTriedAt` is false.
    mutationFn: (body: NewContext) =>
      makeOnceAcrossRestarts(
        `context ${JSON.stringify(body)}`,
        async () => {
          const { project } = await callApi(apiPath`projects`, { body, fallbackMessage: CREATE_FAILED });
          // A successful response without a project object counts as a failure, with the same
          // message as a refused request.
          if (!isRecord(project)) throw new Error(CREATE_FAILED);
          return readContext(project);
        },
        // After a lost response, looks for the new context by its fields. Contexts that others have shared have
        // "direct" access.
        async (firstTriedAt) =>
          (await readOwnContexts()).find(
            ({ name, description, icon, color, access_source, document_count, updated_at }) =>
              name === body.name &&
              (description ?? '') === (body.description ?? '') &&
              icon === body.icon &&
              color === body.color &&
              access_source !== 'direct' &&
              document_count === 0 &&
              Date.parse(updated_at ?? '') >= firstTriedAt,
          ),
      ),
    onSuccess(context) {
      // The record from the response goes to the list first, so the list needn't wait for the
      // reload that the next line starts.
      showNew(queryKeys.projects.list(), context, 'last');
      invalidateQueries(queryKeys.projects.all);
    },
  });

export const useDeleteContext = () =>
  useMutation({
    mutationFn(projectId: ContextId) {
      const path = projectPath(projectId);
      // biome-ignore lint/plugin: The request is repeated until nothing is left.
      return deleteContextUntilComplete(() => fetchAsUser(path, { method: 'DELETE' }));
    },
    // Runs only once the repeated requests have ended with success or a 404, not after a single
    // step of the deletion.
    onSuccess(_nothing, projectId) {
      showChange(projectId, null);
      // The context is gone, so its details are dropped instead of being invalidated: a refetch
      // would request something that no longer exists.
      forgetRecord(queryKeys.projects.detail(projectId), queryKeys.contexts.detail(projectId));
      invalidateQueries(queryKeys.projects.all, queryKeys.contexts.equipped());
    },
  });

/**
 * A publication can only ask for these two visibilities, but the one in the response is read as
 * any text.
 */
export type Publication = {
  visibility: 'private' | 'unlisted';
  description?: string;
  tagline?: string;
  category: string;
  tags?: string[];
  source_visibility: 'open' | 'closed';
};

export const usePublishContext = () =>
  useMutation({
    async mutationFn({ projectId, body }: { projectId: ContextId; body: Publication }) {
      const { project, shareUrl } = await makeSure(() =>
        callApi(publishPath(projectId), {
          method: 'PATCH',
          body,
          fallbackMessage: 'Failed to publish project',
        }),
      );
      // The service's visibility takes precedence over the requested one. If 'unlisted' was
      // requested and the response names none, the result is 'unlisted'.
      return {
        visibility: asText(asRecord(project).visibility) ?? body.visibility,
        shareUrl: asText(shareUrl),
      };
    },
    onSuccess({ visibility }, { projectId, body }) {
      // `visibility` comes after the spread, so that the confirmed value replaces the requested
      // one.
      showChange(projectId, { ...body, visibility });
      // Publishing can also affect what the sharing settings show, and these have a query of their
      // own.
      invalidateQueries(queryKeys.projects.all, queryKeys.contexts.share(projectId));
    },
  });
