/*
 * Opens a project's files from the route parameters, reading them with `asText`. The key remounts
 * the session when the project changes, so no state carries over.
 */
import { useLocalSearchParams } from 'expo-router';

import { asText } from '@/services/parse';
import { lazyScreen } from '@/shell/lazyScreen';

const Screen = lazyScreen(
  () => import('@/library/projects/components/ProjectFilesSession'),
  'ProjectFilesSession',
);

export default function ProjectFilesRoute() {
  const { projectId, title, open } = useLocalSearchParams();
  const id = asText(projectId) ?? '';
  return <Screen key={id} projectId={id} title={asText(title)} autoOpenEntry={open === 'entry'} />;
}
