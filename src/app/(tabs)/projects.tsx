/*
 * Shows the projects tab with the contexts screen, and sets `opensOnCreation` only if the address
 * has `new=1`.
 */
import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/contexts/screens/ContextsScreen'), 'ContextsScreen');

export default function ProjectsRoute() {
  return <Screen opensOnCreation={useLocalSearchParams<{ new?: string }>().new === '1'} />;
}
