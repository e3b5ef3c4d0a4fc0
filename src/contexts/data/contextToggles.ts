import { type InfiniteData, useMutation } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { cacheEdit, optimistically } from '@/services/optimistic';
import { asFlag } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import type { ContextDetail } from './communityContext';
import { type CommunityContextsPage, flattenCommunityContexts } from './communityContexts';
import { invalidate } from './contextChanges';

/** The call doesn't say what it wants: the service flips what it has. */
const toggle = (contextId: string, what: 'equip' | 'favorite') =>
  callApi(apiPath`contexts/${contextId}/${what}`, {
    method: 'POST',
    fallbackMessage: (status) => `Failed to toggle ${what}: ${status}`,
  });

const { detail, equipped, communityAll } = queryKeys.contexts;

/** It stays pending until the new state can be seen, since a second press would flip it back. */
export const useToggleEquipContext = () =>
  useMutation({
    mutationFn: (contextId: string) => toggle(contextId, 'equip'),
    onSuccess(_answer, contextId) {
      invalidate(communityAll());
      return Promise.all(
        [equipped(), detail(contextId)].map((queryKey) => queryClient.invalidateQueries({ queryKey })),
      );
    },
  });

type Pages = InfiniteData<CommunityContextsPage>;

function findCached(contextId: string) {
  const listed = queryClient
    .getQueriesData<Pages>({ queryKey: communityAll() })
    .flatMap(([, pages]) => flattenCommunityContexts(pages));
  return (
    queryClient.getQueryData<ContextDetail | null>(detail(contextId)) ??
    listed.find(({ id }) => id === contextId)
  );
}

function flipFavorite(contextId: string) {
  const is_favorited = !findCached(contextId)?.is_favorited;
  return [
    cacheEdit<ContextDetail | null>(detail(contextId), (context) => context && { ...context, is_favorited }),
    cacheEdit<Pages>(communityAll(), (list) => ({
      ...list,
      pages: list.pages.map((page) => ({
        ...page,
        data: page.data.map((context) => (context.id === contextId ? { ...context, is_favorited } : context)),
      })),
    })),
  ];
}

export const useToggleFavoriteContext = () =>
  useMutation({
    mutationFn: (contextId: string) => toggle(contextId, 'favorite'),
    ...optimistically(flipFavorite),
    onSuccess({ is_favorited }, contextId) {
      queryClient.setQueryData<ContextDetail | null>(
        detail(contextId),
        (context) => context && { ...context, is_favorited: asFlag(is_favorited) },
      );
    },
  });
