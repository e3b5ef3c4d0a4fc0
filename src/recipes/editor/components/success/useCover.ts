import { useEffect, useState } from 'react';
import { useRecipe } from '@/recipes/data/recipes';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { showChange } from '@/services/showChange';

const POLL_INTERVAL_MS = 3000;
const MAX_WAIT_MS = 30_000;

/** The service creates the cover some time after the recipe, so a new recipe is polled. */
export function useCover(recipeId: string, isNew: boolean) {
  const coverUrl = useRecipe(recipeId).data?.cover_image_url ?? null;
  const [hasTimedOut, setTimedOut] = useState(false);
  const coverPending = isNew && !coverUrl && !hasTimedOut;

  useEffect(() => {
    if (!coverPending) return;
    const start = Date.now();
    const timer = setInterval(() => {
      if (Date.now() - start >= MAX_WAIT_MS) setTimedOut(true);
      else void queryClient.invalidateQueries({ queryKey: queryKeys.recipes.detail(recipeId) });
    }, POLL_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [coverPending, recipeId]);

  // The lists were loaded before the service had made the cover.
  useEffect(() => {
    if (isNew && coverUrl) showChange(recipeId, { cover_image_url: coverUrl });
  }, [isNew, coverUrl, recipeId]);

  return { coverUrl, coverPending };
}
