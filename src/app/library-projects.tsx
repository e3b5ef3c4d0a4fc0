/*
 * Shows the library's projects, for managing them only if `mode` is `manage`. The key joins both
 * parameters, so a change of either one mounts a new screen.
 */
import { useLocalSearchParams } from 'expo-router';

import { asText } from '@/services/parse';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(() => import('@/library/screens/LibraryProjectsScreen'), 'LibraryProjectsScreen');

export default function LibraryProjectsRoute() {
  const { chatId, mode } = useLocalSearchParams();
  return <Screen key={`${chatId} ${mode}`} chatId={asText(chatId)} manages={mode === 'manage'} />;
}
