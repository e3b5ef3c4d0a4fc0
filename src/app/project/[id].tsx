import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/contexts/screens/OwnContextScreen'), 'OwnContextScreen');

export default function ProjectRoute() {
  const { id = '', tab } = useLocalSearchParams<{ id?: string; tab?: string }>();
  return <Screen key={id} id={id} startTab={tab} />;
}
