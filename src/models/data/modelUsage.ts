import { useMutation } from '@tanstack/react-query';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { makeSure } from '@/services/makeOnce';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { getCurrentSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import type { UserInitPayload } from '@/services/user/userInitPayload';

// The service stores each user's favourite models (with a star) and recently used ones.

type Star = { modelId: string; isFavorite: boolean };

const TOGGLE_MUTATIONS = { mutationKey: ['model-favorite'] };
const USER_INIT_QUERY = { queryKey: queryKeys.userInit };
/** The database's error for an existing row. */
const DUPLICATE_ROW = '23505';

/** The latest toggle of each model. Earlier ones no longer change the cache or roll it back. */
const latestToggles = new Map<string, symbol>();

export const useToggleModelFavorite = () =>
  useMutation({
    ...TOGGLE_MUTATIONS,
    mutationFn: saveStar,
    async onMutate({ modelId, isFavorite }) {
      const token = Symbol();
      const isLatest = () => latestToggles.get(modelId) === token;
      latestToggles.set(modelId, token);
      await queryClient.cancelQueries(USER_INIT_QUERY);
      const before = { entry: cacheEntry(), isFavorite: cachedStar(modelId) };
      if (isLatest()) cacheStar({ modelId, isFavorite });
      return { before, isLatest };
    },
    onError(_error, { modelId, isFavorite }, toggle) {
      if (!toggle?.isLatest() || toggle.before.isFavorite === undefined) return;
      // Changes nothing after another sign-in (another cache entry), or if the star has changed since.
      if (cacheEntry() !== toggle.before.entry || cachedStar(modelId) !== isFavorite) return;
      cacheStar({ modelId, isFavorite: toggle.before.isFavorite });
    },
    onSettled(_star, _error, { modelId }, toggle) {
      if (toggle?.isLatest()) latestToggles.delete(modelId);
      // Only the last toggle reloads, as an earlier response would lack stars that are being saved. `isMutating`
      // includes this toggle.
      if (queryClient.isMutating(TOGGLE_MUTATIONS) === 1) queryClient.invalidateQueries(USER_INIT_QUERY);
    },
  });

const cacheEntry = () => queryClient.getQueryCache().find(USER_INIT_QUERY);

const cachedStar = (modelId: string) =>
  queryClient.getQueryData<UserInitPayload>(queryKeys.userInit)?.models.find(({ id }) => id === modelId)
    ?.is_favorite;

const cacheStar = ({ modelId, isFavorite }: Star) =>
  queryClient.setQueryData<UserInitPayload>(
    queryKeys.userInit,
    (payload) =>
      payload && {
        ...payload,
        models: payload.models.map((model) =>
          model.id === modelId ? { ...model, is_favorite: isFavorite } : model,
        ),
      },
  );

async function saveStar(star: Star) {
  const session = await getCurrentSession();
  if (!session) throw new NotAuthenticatedError();

  const row = { model_id: star.modelId, user_id: session.user.id };
  return makeSure(async () => {
    const stars = supabase.from('user_favorite_models');
    const { error } = await (star.isFavorite ? stars.insert(row) : stars.delete().match(row));
    if (error && error.code !== DUPLICATE_ROW) throw error;
    return star;
  });
}

/** Never rejects, as nothing depends on it. */
export async function trackModelUsage(modelId: string) {
  const session = await getCurrentSession().catch(() => null);
  if (!session) return;

  const use = {
    user_id: session.user.id,
    model_id: modelId,
    used_at: new Date().toISOString(),
    use_count: 1,
  };
  await makeSure(async () => {
    const recent = supabase.from('user_recent_models');
    await recent.upsert(use, { onConflict: 'user_id,model_id' }).throwOnError();
  }).catch((error) => console.warn('[trackModelUsage] Upsert failed:', error));
  queryClient.invalidateQueries(USER_INIT_QUERY);
}
