import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { readUntil } from '@/services/showChange';

type Versions = { id: string }[];

/** Returns "" if there is no version, and undefined while the list isn't loaded. */
const newestIdIn = (versions?: Versions) => versions && (versions[0]?.id ?? '');

/** Reloads the list for some seconds, until it has the version that was just created. */
export function reloadVersionList(chatId: string) {
  const queryKey = queryKeys.canvas.snapshots(chatId);
  let previousId = newestIdIn(queryClient.getQueryData<Versions>(queryKey));
  return readUntil<Versions>(queryKey, (state) => {
    previousId ??= newestIdIn(state?.data);
    return newestIdIn(state?.data) !== previousId;
  });
}
