/*
 * Shows the brand kit of the context in the address. As the id is also the key, no state carries
 * over between contexts.
 */
import { useLocalSearchParams } from 'expo-router';
import { asText } from '@/services/parse';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/brand-kit/screens/BrandKitScreen'), 'BrandKitScreen');

export default function BrandKitRoute() {
  const id = asText(useLocalSearchParams().id) ?? '';
  return <Screen key={id} contextId={id} />;
}
