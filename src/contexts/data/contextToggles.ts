import { type InfiniteData, useMutation } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { makeOnce } from '@/services/makeOnce';
import { cacheEdit, optimistically } from '@/services/optimistic';
import { asFlag, asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { newest, noteWrite } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { showChange } from '@/services/showChange';
import { type ContextDetail, fetchContextDetail } from './communityContext';
import { type CommunityContextsPage, flattenCommunityContexts } from './communityContexts';
import { invalidateQueries } from './contextChanges';
import { type EquippedContext, fetchEquippedContexts } from './equippedContexts';

/** Equipping a context means adding it to one's own contexts. */
const FLAGS = { equip: 'is_equipped', favorite: 'is_favorited' } as const;

/**
 * The service only flips the flag, so a second request would undo the first. After a lost response, it is only sent if
 * `readAgain` returns the old state.
 */
const toggle = (
  contextId: ContextId,
  flag: keyof typeof FLAGS,
  wanted: boolean,
  readAgain: () => Promise<boolean | undefined>,
) =>
  makeOnce(
    `${flag} ${contextId} ${wanted}`,
    () =>
      callApi(apiPath`contexts/${contextId}/${flag}`, {
        method: 'POST',
        fallbackMessage: (status) => `Failed to toggle ${flag}: ${status}`,
        parse: (response) => asFlag(asRecord(response)[FLAGS[flag]]),
      }),
    async () => ((await readAgain()) === wanted ? wanted : undefined),
  );

const { detail, equipped, communityAll } = queryKeys.contexts;

const includesContext = (list: EquippedContext[] = [], contextId: ContextId) =>
  list.some(({ project_id }) => project_id === contextId);

/** Shows the new state at once, as a press on the old one would flip it back. */
export function showEquipped(contextId: ContextId, is_equipped: boolean) {
  showChange(contextId, { is_equipped });
  const entry = { id: contextId, project_id: contextId, project: findCached(contextId) };
  // Changes the cached list, even while it is loading. Only a cached context can be added.
  if (entry.project || !is_equipped) {
    const [removed, added] = is_equipped ? [[], [entry]] : [[entry], []];
    noteWrite(equipped(), removed, added);
    queryClient.setQueryData<EquippedContext[]>(equipped(), (list) => list && newest(equipped(), list));
  }
  invalidateQueries(communityAll(), equipped(), detail(contextId));
}

export const useToggleEquipContext = () =>
  useMutation({
    mutationFn(contextId: ContextId) {
      const isEquipped =
        findCached(contextId)?.is_equipped ??
        includesContext(queryClient.getQueryData(equipped()), contextId);
      return toggle(contextId, 'equip', !isEquipped, async () =>
        includesContext(await fetchEquippedContexts(), contextId),
      );
    },
    onSuccess: (is_equipped, contextId) => showEquipped(contextId, is_equipped),
  });

type Pages = InfiniteData<CommunityContextsPage>;

function findCached(contextId: ContextId) {
  const listed = queryClient
    .getQueriesData<Pages>({ queryKey: communityAll() })
    .flatMap(([, pages]) => flattenCommunityContexts(pages));
  return (
    queryClient.getQueryData<ContextDetail | null>(detail(contextId)) ??
    listed.find(({ id }) => id === contextId)
  );
}

function flipFavorite(contextId: ContextId) {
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
    mutationFn: (contextId: ContextId) =>
      // `optimistically` has already called `flipFavorite`, so the cached state is the wanted one. Without one, adds
      // the favorite.
      toggle(
        contextId,
        'favorite',
        findCached(contextId)?.is_favorited ?? true,
        async () => (await fetchContextDetail(contextId))?.is_favorited,
      ),
    ...optimistically(flipFavorite),
    onSuccess: (is_favorited, contextId) => showChange(contextId, { is_favorited }),
  });
