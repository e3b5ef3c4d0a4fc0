/*
 * Shows the recipes tab, whose screen is imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/recipes/screens/RecipesScreen'), 'RecipesScreen');
