/*
 * Opens the artifact for the token in the address. The token is also the key, so another token
 * mounts a new screen without the old state.
 */
import { useLocalSearchParams } from 'expo-router';
import { asText } from '@/services/parse';
import { lazyScreen } from '@/shell/lazyScreen';

const ArtifactEntry = lazyScreen(() => import('@/sharing/screens/ArtifactEntry'), 'ArtifactEntry');

export default function ArtifactRoute() {
  const token = asText(useLocalSearchParams().token) ?? '';
  return <ArtifactEntry key={token} token={token} />;
}
