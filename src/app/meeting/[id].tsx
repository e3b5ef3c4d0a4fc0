import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/meetings/screens/MeetingDetailScreen'), 'MeetingDetailScreen');

export default function MeetingRoute() {
  const { id = '' } = useLocalSearchParams<{ id?: string }>();
  return <Screen id={id} />;
}
