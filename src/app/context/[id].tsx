/*
 * Shows the context with the id in the address, or with '' if there is none. The key mounts a new
 * screen for each id.
 */
import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(
  () => import('@/contexts/screens/CommunityContextScreen'),
  'CommunityContextScreen',
);

export default function ContextRoute() {
  const { id = '' } = useLocalSearchParams<{ id?: string }>();
  return <Screen key={id} id={id} />;
}
