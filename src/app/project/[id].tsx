/*
 * Opens a context screen for the route's id. `openedAt` is part of the key, so opening the same id
 * with a new value remounts it.
 */
import { useLocalSearchParams } from 'expo-router';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/contexts/screens/OwnContextScreen'), 'OwnContextScreen');

export default function ProjectRoute() {
  const params = useLocalSearchParams<{ id?: string; tab?: string; doc?: string; openedAt?: string }>();
  const { id = '', tab, doc, openedAt } = params;
  return <Screen key={`${id} ${openedAt}`} id={id} startTab={tab} startDocumentId={doc} />;
}
