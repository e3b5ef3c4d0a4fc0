import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { readUntil } from '@/services/showChange';

type Versions = { id: string }[];

/** Undefined until the list has been read. */
const newestIn = (versions?: Versions) => versions && (versions[0]?.id ?? '');

/** The service has just made a version, and lists it in its own time. A list that is first read now may lack it too. */
export function expectSnapshot(chatId: string) {
  const queryKey = queryKeys.canvas.snapshots(chatId);
  let known = newestIn(queryClient.getQueryData<Versions>(queryKey));
  return readUntil<Versions>(queryKey, (state) => {
    known ??= newestIn(state?.data);
    return newestIn(state?.data) !== known;
  });
}
