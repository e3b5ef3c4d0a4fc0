import { useQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import type { ContextId } from '@/services/ids';
import { asRecord, asRecords, asText } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { type ContextRecord, readContext } from './contextRecord';
import type { ALWAYS_STALE } from './ownContexts';

/** A community context that the user has added to those they work with. */
export type EquippedContext = {
  /** The same as `project_id`. Functions that update cached lists find an entry by its `id`. */
  id: ContextId;
  project_id: ContextId;
  project: ContextRecord;
};

export async function fetchEquippedContexts(): Promise<EquippedContext[]> {
  const { equipped } = await callApi(apiPath`contexts/equipped`, {
    fallbackMessage: (status) => `Failed to fetch equipped contexts: ${status}`,
  });
  return asRecords(equipped, (entry) => ({
    id: asText(entry.project_id) ?? '',
    project_id: asText(entry.project_id) ?? '',
    project: readContext(asRecord(entry.project)),
  })).filter(({ project }) => project.id);
}

export const useEquippedContexts = (options?: typeof ALWAYS_STALE) =>
  useQuery({ ...options, queryKey: queryKeys.contexts.equipped(), queryFn: fetchEquippedContexts });
