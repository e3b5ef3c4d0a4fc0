import { router } from 'expo-router';
import { haptics } from '@/services/device/system/haptics';

export const openRecipe = (id: string) => router.push({ pathname: '/recipe/[id]', params: { id } });

/** The id "new" opens an editor for a new recipe. */
export function editRecipe(id: string) {
  haptics.lightImpact();
  router.push({ pathname: '/recipe/edit/[id]', params: { id } });
}
