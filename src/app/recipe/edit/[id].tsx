/*
 * Opens the recipe editor, with the id `new` if the route has none; another id remounts it.
 */
import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/recipes/editor/screens/RecipeEditScreen'), 'RecipeEditScreen');

export default function RecipeEditRoute() {
  const { id = 'new' } = useLocalSearchParams<{ id?: string }>();
  return <Screen key={id} id={id} />;
}
