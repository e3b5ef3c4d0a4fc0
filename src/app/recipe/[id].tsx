/*
 * Shows the recipe with the route's id; another id remounts the screen, so none of the previous
 * state remains.
 */
import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/recipes/screens/RecipeDetailScreen'), 'RecipeDetailScreen');

export default function RecipeRoute() {
  const { id = '' } = useLocalSearchParams<{ id?: string }>();
  return <Screen key={id} id={id} />;
}
