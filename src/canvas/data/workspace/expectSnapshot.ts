import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { readUntil } from '@/services/showChange';

type Versions = { id: string }[];

/** The service has just made a version, and lists it in its own time. */
export function expectSnapshot(chatId: string) {
  const queryKey = queryKeys.canvas.snapshots(chatId);
  const known = queryClient.getQueryData<Versions>(queryKey)?.[0]?.id;
  return readUntil<Versions>(queryKey, (state) => state?.data?.[0]?.id !== known);
}
