import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { readUntil } from '@/services/showChange';

type Versions = { id: string }[];

/** Returns the newest version's id, "" without any version, or undefined while the list isn't loaded. */
const newestIdIn = (versions?: Versions) => versions && (versions[0]?.id ?? '');

/** Reloads the list of versions until it has the one that the service is just creating. */
export function reloadVersionList(chatId: string) {
  const queryKey = queryKeys.canvas.snapshots(chatId);
  let previousId = newestIdIn(queryClient.getQueryData<Versions>(queryKey));
  return readUntil<Versions>(queryKey, (state) => {
    previousId ??= newestIdIn(state?.data);
    return newestIdIn(state?.data) !== previousId;
  });
}
