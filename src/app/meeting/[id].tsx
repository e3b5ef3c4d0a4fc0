/*
 * Turns the route's parameters into props for a lazily loaded meeting screen; a repeated `quote`,
 * which arrives as an array, is dropped.
 */
import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/meetings/screens/MeetingDetailScreen'), 'MeetingDetailScreen');

export default function MeetingRoute() {
  const { id = '', quote } = useLocalSearchParams<{ id?: string; quote?: string }>();
  return <Screen id={id} quote={typeof quote === 'string' ? quote : undefined} />;
}
