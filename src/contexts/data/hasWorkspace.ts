import type { ContextId } from '@/services/ids';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { wait } from '@/services/timing';
import type { ContextRecord } from './contextRecord';
import { ownContextQuery } from './ownContexts';

const MAX_WAIT_MS = 3000;

/** A context that is the user's own or shared with them has a workspace as well as a public page. */
export async function hasWorkspace(id: ContextId): Promise<boolean> {
  const cachedContexts = queryClient.getQueryData<ContextRecord[]>(queryKeys.projects.list());
  if (cachedContexts?.some((context) => context.id === id)) return true;
  const isFound = queryClient.fetchQuery(ownContextQuery(id)).then(Boolean, () => false);
  return Promise.race([isFound, wait(MAX_WAIT_MS).then(() => false)]);
}
