import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/contexts/screens/OwnContextScreen'), 'OwnContextScreen');

export default function ProjectRoute() {
  const { id = '', tab, openedAt } = useLocalSearchParams<{ id?: string; tab?: string; openedAt?: string }>();
  return <Screen key={`${id} ${openedAt}`} id={id} startTab={tab} />;
}
